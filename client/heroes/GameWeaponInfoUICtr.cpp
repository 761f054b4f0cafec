/*
 * Decides whether a weapon can gain its next star and what ore a star or a repair takes.
 * CanUpgrade finds the target star, compares the drawings with its cost, then asks GetNeedOreCount
 * about each ore.
 */
#include "client/heroes/GameWeaponInfoUICtr.h"

#include <algorithm>

#include "client/core/NotBuiltYet.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplWeapon.h"

namespace selvarn {

namespace {

// The ores on whose repairs a talent saves: three groups of three.
constexpr int kFirstDiscountedOre = 201;
constexpr int kLastDiscountedOre = 209;
constexpr int kOresPerGroup = 3;

}  // namespace

bool GameWeaponInfoUICtr::CanUpgrade(int weaponId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<TplWeapon> row = TplWeapon::GetTpl(weaponId);
    const Shared<JsonWeaponModel> owned = player.GetWeapon(weaponId);
    if (!row || (owned && owned->IsFull())) return false;

    // A weapon not yet owned aims for star 1, and one with 3 stars for star 4.
    const int star = owned ? owned->GetStar() + 1 : 1;
    const Shared<TplUpgradeStar> cost = TplUpgradeStar::GetTpl(star);
    const Shared<JsonItemModel> drawings = player.GetWeaponItem(weaponId);
    // The missing row must be caught here, because GetNeedOreCount reads it unchecked.
    if (!cost || !drawings || drawings->Num < cost->weapon) return false;
    return std::ranges::all_of(
        row->ore, [&](int oreId) { return player.GetGoodNum(oreId) >= GetNeedOreCount(star, oreId, false); });
}

int GameWeaponInfoUICtr::GetNeedOreCount(int star, int oreId, bool repair) {
    const Shared<TplUpgradeStar> cost = TplUpgradeStar::GetTpl(star);
    if (!repair) return cost->weaponOre;
    if (oreId < kFirstDiscountedOre || oreId > kLastDiscountedOre) return cost->weaponFix;
    // Ores 201 to 203 use entry 0, 204 to 206 entry 1 and 207 to 209 entry 2. A discount of 0.25
    // on 12 ores passes 9 to FloatCelling.
    const float discount = GamePlayerMng::Instance().dealWeaponCutNum.at((oreId - kFirstDiscountedOre) / kOresPerGroup);
    return KTool::FloatCelling((1 - discount) * static_cast<float>(cost->weaponFix));
}

void GameWeaponInfoUICtr::ShowInfo(const Shared<JsonWeaponModel>&) { NotBuiltYet("GameWeaponInfoUICtr::ShowInfo"); }

}  // namespace selvarn
