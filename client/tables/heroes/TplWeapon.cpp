/*
 * Backs the weapon row: it counts the table's rows, picks a weapon's sprites by id and tells from
 * a fixed list of ids whether its skill gets a button.
 */
#include "client/tables/heroes/TplWeapon.h"

#include "client/assets/SpriteGetTool.h"
#include "client/tables/TplTool.h"
#include "engine/base/Lists.h"

namespace selvarn {

SELVARN_TABLE(TplWeapon);

int TplWeapon::GetWeaponCount() { return static_cast<int>(TplTool::Instance().GetTplDatas(kTable).size()); }

std::string TplWeapon::GetTplName() const { return "weapon"; }

Shared<Sprite> TplWeapon::GetNormalIcon() const { return SpriteGetTool::GetWeaponSpr(id); }

// Weapon 6, for example, asks for sprite 306.
Shared<Sprite> TplWeapon::GetItemIcon() const { return SpriteGetTool::GetWeaponSpr(id + WeaponItemAdd); }

bool TplWeapon::IsBtnUse() const { return !Contains(noUseWeaponIds, id); }

}  // namespace selvarn
