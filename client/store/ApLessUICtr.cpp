#include "client/store/ApLessUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void ApLessUICtr::Show(Shared<IDreamData>, Callback, Callback) { NotBuiltYet("ApLessUICtr::Show"); }

}  // namespace selvarn
