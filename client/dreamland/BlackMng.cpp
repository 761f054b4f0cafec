#include "client/dreamland/BlackMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BlackMng::Show(bool) { NotBuiltYet("BlackMng::Show"); }

void BlackMng::Hide(Action<> covered, Action<> finish) {
    covered();
    finish();
}

}  // namespace selvarn
