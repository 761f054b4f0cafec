/*
 * Joins the mystery shop's parallel lists into row objects and works out their prices. The rows
 * are made on the first call of GetInfo and refilled on later ones, so a pointer to a row sees the
 * newer offer.
 */
#include "client/net/records/StoreRecords.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/tables/goods/TplItem.h"

namespace selvarn {

void JsoMysteriousItemModel::UpdateInfo(Shared<JsonItemModel> goods, double discount, int newStatus, int advert) {
    item = std::move(goods);
    Discount = discount;
    status = newStatus;
    isAdds = advert;
}

bool JsoMysteriousItemModel::IsAdds() const { return isAdds == 1; }

float JsoMysteriousItemModel::GetScaleInfo(float talentCut) const {
    // A discount of 8 with a talent cut of 0.1 gives 0.8 * 0.9 = 0.72.
    return static_cast<float>(Discount) / 10 * (1 - talentCut);
}

int JsoMysteriousItemModel::GetPrice(float talentCut) const {
    if (IsAdds()) return 0;
    return KTool::FloatFloor(item->Tpl()->price * static_cast<float>(item->Num) * GetScaleInfo(talentCut));
}

const JsonMysteriousShop::Rows& JsonMysteriousShop::GetInfo() {
    // The first call fixes the number of rows. Checking all lists before any row changes means
    // that a throw leaves the old rows whole.
    const std::size_t count = info ? info->size() : Info.size();
    if (const auto shortest = std::min({Info.size(), Discount.size(), Status.size(), IsAdds.size()});
        shortest < count) {
        throw Error("the mystery shop has {} rows, but one of its lists only {} entries", count, shortest);
    }
    if (!info) info.emplace(count);
    for (std::size_t k = 0; k < count; ++k) {
        auto& row = (*info)[k];
        if (!row) row = MakeShared<JsoMysteriousItemModel>();
        row->UpdateInfo(Info[k], Discount[k], Status[k], IsAdds[k]);
    }
    return *info;
}

}  // namespace selvarn
