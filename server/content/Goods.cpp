/*
 * Resolves goods ids against the tables and turns a table's goods cell into stacks.
 */
#include "server/content/Goods.h"

#include "server/content/Tables.h"

namespace selvarn::server {

eGoodType GetGoodsType(const Tables& tables, int goodsId) {
    if (const Json* item = tables.Find("item", goodsId)) return item->GetOr("type", eGoodType::None);
    // With the offset 20000, goods 20005 are card 5, unless an item row has that id.
    if (tables.Find("card", goodsId - kCardOffset)) return eGoodType::Card;
    throw Error("there are no goods {}", goodsId);
}

Goods ReadGoods(const Json& cell) {
    if (cell.IsNull() || cell.GetElements().empty()) return {};
    const bool isOnePair = cell.GetElements().front().IsNumber();
    Goods goods;
    // A lone pair [1, 50] becomes [[1, 50]], so one loop serves both forms.
    for (const auto& [id, count] : (isOnePair ? Json::Array({cell}) : cell).As<std::vector<std::array<int, 2>>>()) {
        goods.push_back({id, count});
    }
    return goods;
}

}  // namespace selvarn::server
