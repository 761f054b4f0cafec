#include "client/store/TopupUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void TopupUICtr::Open(int) { NotBuiltYet("TopupUICtr::Open"); }

}  // namespace selvarn
