#include "client/services/GetNormalRewardUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void GetNormalRewardUICtr::NormalShowInfo(const Items&, const Maps&, const Equips&) {
    NotBuiltYet("GetNormalRewardUICtr::NormalShowInfo");
}

void GetNormalRewardUICtr::DreamShowInfo(const Items& items, const Maps& maps) { NormalShowInfo(items, maps, {}); }

}  // namespace selvarn
