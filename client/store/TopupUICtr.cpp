#include "client/store/TopupUICtr.h"

#include "client/core/NotBuiltYet.h"
#include "client/i18n/I18n.h"
#include "client/ui/dialogs/CommonSureUICtr.h"

namespace selvarn {

void TopupUICtr::Open(int) { NotBuiltYet("TopupUICtr::Open"); }

void TopupUICtr::CheckNoEnough() {
    CommonSureUICtr::ShowInfo(I18n::GetText("金叶子不足，是否前往商城?"), I18n::GetText("前往"),
                              Unowned([] { Open(); }));
}

}  // namespace selvarn
