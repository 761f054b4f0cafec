#include "client/core/NotBuiltYet.h"
#include "client/widgets/GoodUICtr.h"

namespace selvarn {

void GoodUICtr::NormalShowInfo(Ref<GoodUICtr> cell) { NormalShowInfoByItem(cell->info); }

void GoodUICtr::NormalShowInfoByItem(const Shared<IGoodUI>&) { NotBuiltYet("GoodUICtr::NormalShowInfoByItem"); }

}  // namespace selvarn
