/*
 * Decides whether goods may appear in the server's region, by tracing heroes, souls and card
 * fragments back to their faction.
 */
#include "server/rules/Region.h"

#include "client/tables/CardEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Enum.h"
#include "server/Request.h"
#include "server/ServerOptions.h"
#include "server/content/Goods.h"

namespace selvarn::server {
namespace {

bool IsOfQiZong(const Tables& tables, int goodsId) {
    const auto isIn = [&](std::string_view table, int id, int faction) {
        // Goods ids are the hero's or card's own id plus an offset for the type, so callers
        // subtract that offset before the lookup.
        return tables.Get(table, id).GetOr("faction", 0) == faction;
    };
    switch (GetGoodsType(tables, goodsId)) {
        case eGoodType::Hero:
            return isIn("hero", goodsId - kHeroOffset, ToInt(eHeroFaction::QiZong));
        case eGoodType::HeroItem:
            return isIn("hero", goodsId - kSoulOffset, ToInt(eHeroFaction::QiZong));
        case eGoodType::CardItem:
            return isIn("card", goodsId - kFragmentOffset, ToInt(eCardFaction::QiZong));
        default:
            // Goods of any other type have no faction here and are open in every region.
            return false;
    }
}

}  // namespace

bool IsOpenHere(const Context& context, int goodsId) {
    const eRegionType region = context.options.region;
    const bool isDev = context.options.gameType == eGameType::Dev;
    // The region is tested first, so the tables are only consulted where the faction is hidden.
    return region == eRegionType::CN || (region == eRegionType::TW && isDev) || !IsOfQiZong(context.tables, goodsId);
}

}  // namespace selvarn::server
