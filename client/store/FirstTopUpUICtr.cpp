#include "client/store/FirstTopUpUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void FirstTopUpUICtr::Open() { NotBuiltYet("FirstTopUpUICtr::Open"); }

}  // namespace selvarn
