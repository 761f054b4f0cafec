/*
 * Lists the panels as one enum per group and maps each enum to its bundle through an overload of
 * BundleOf. The overload is chosen by the enum's type at compile time, so a caller never names the
 * bundle, and moving a panel to another enum also changes where it is looked for.
 */
#pragma once

#include "client/assets/eABType.h"
#include "engine/base/Enum.h"

// The panels, in groups by the scenes that use them. A member's name is that of the panel's template and, but for
// EquipItemCommonUICtr, of its class. `BundleOf` gives the bundle that holds a group's templates.

namespace selvarn {

// Values count up from 1 and None closes the list, here as 3. A panel added before None raises
// None's value, and one inserted further up shifts all that follow.
SELVARN_ENUM(KUIName_Login, ServerSelectUICtr = 1, LoginUICtr, None);
// The parameter has no name because its value plays no part: None yields the bundle too.
constexpr eABType BundleOf(KUIName_Login) { return eABType::LoginPrefab; }

// Numbers repeat between groups: ActivityUICtr is 2 here and LoginUICtr is 2 above. A bare number
// therefore identifies a panel only together with its enum.
SELVARN_ENUM(KUIName_Common, CommonSureUICtr = 1, ActivityUICtr, ScrollMsgUICtr, InputPanelCtr, None);
constexpr eABType BundleOf(KUIName_Common) { return eABType::CommonPrefab; }

SELVARN_ENUM(KUIName_UnLessLogin, SkillInfoDescUICtr = 1, EquipItemCommonUICtr, TopupUICtr, ApLessUICtr, GiftPackUICtr,
             GetNormalRewardUICtr, None);
constexpr eABType BundleOf(KUIName_UnLessLogin) { return eABType::UnlessLoginPrefab; }

// HeroUpgradeShow has no UICtr ending, so a name cannot be built by adding that suffix.
SELVARN_ENUM(KUIName_Game, MainMenuUICtr = 1, ArmySelectUICtr, ItemSelectUICtr, DreamlandEventUICtr,
             DreamModelSelectUICtr, GameArmyUICtr, GameWeaponUICtr, MeridianOpenUICtr, GamePageUICtr, ShopUICtr,
             EmailUICtr, TaskUICtr, AchieveUICtr, GameVipUICtr, SettingUICtr, GameShiBeiUICtr, SettingChangeNameUICtr,
             SettingChangeIconUICtr, GameWeaponInfoUICtr, DreamlandProgressRewardUICtr, HeroUpgradeShow, EventUICtr,
             FirstTopUpUICtr, SeeSuitUICtr, None);
constexpr eABType BundleOf(KUIName_Game) { return eABType::GamePrefab; }

// HeroUpgradeUICtr is a different panel from HeroUpgradeShow in KUIName_Game, and comes from a
// different bundle.
SELVARN_ENUM(KUIName_DreamAndGame, BattleCardInfoUICtr = 1, EndDreamlandUICtr, HeroShowUICtr, GoodShowUICtr,
             GameHeroInfoUICtr, HeroUpgradeUICtr, ScoreUICtr, BattleCardInfoShowUICtr, None);
constexpr eABType BundleOf(KUIName_DreamAndGame) { return eABType::DreamAndGamePrefab; }

SELVARN_ENUM(KUIName_Dream, MapSelectUICtr = 1, BattlingPeopleUICtr, ZhenFaSelectUICtr, MapBattlingUICtr,
             DreamlandUICtr, MapEventTreasureBoxUICtr, MapEventSteleUICtr, MapEventTentUICtr, MapEventShopUICtr,
             MapEventAltarUICtr, DreamSpecialUICtr, MapEventCorpseUICtr, MapEventOblivionUICtr, MapForgetWaterUICtr,
             MapCaveUICtr, MapHospitalUICtr, MapMysteryManUICtr, MapHeTongUICtr, MapGuideHuoBanUICtr, MapFightingUICtr,
             MapBattleWinUICtr, MapBattleLoserUICtr, BattleFindCardUICtr, BuffConUICtr, UpgradeUICtr, SelectEquipUICtr,
             MapCardsPageUICtr, MapEquipPageUICtr, MapCommonUICtr, FirstPassDreamUICtr, SystemShowUICtr,
             LoserSelectUICtr, CardGenreDisplay, None);
constexpr eABType BundleOf(KUIName_Dream) { return eABType::DreamPrefab; }

// RobotBuffConUICtr and BuffConUICtr of KUIName_Dream are likewise separate templates in separate
// bundles.
SELVARN_ENUM(KUIName_Robot, RobotMainUICtr = 1, RobotBattlingUICtr, MachineUICtr, RobotSportsUICtr, RobotRecordUICtr,
             RobotSkillUICtr, RobotWinUICtr, RobotLoserUICtr, RobotOrderUICtr, RobotShopUICtr, ExpeditionUICtr,
             RobotBgUICtr, RobotPageUICtr, RobotEquipSelectUICtr, RobotEquipInfoUICtr, HeroWuHunUICtr,
             RobotBuffConUICtr, RobotStarShow, RobotLevelShow, MoreDecomposeUICtr, None);
constexpr eABType BundleOf(KUIName_Robot) { return eABType::RobotPrefab; }

SELVARN_ENUM(KUIName_RobotAndGame, AllHeroUICtr = 1, HeroLevelUICtr, None);
constexpr eABType BundleOf(KUIName_RobotAndGame) { return eABType::RobotAndGamePrefab; }

// None comes first here with 0, so a zero-initialised value means None and new panels can be
// appended without moving it. In the other groups 0 is no member.
SELVARN_ENUM(KUIName_Draw, None = 0, DrawUICtr, ReelBuyUICtr, SeeHeroCardUICtr, SeeDropRecordUICtr);
constexpr eABType BundleOf(KUIName_Draw) { return eABType::DrawPrefab; }

}  // namespace selvarn
