#pragma once

#include "client/net/KNetName.h"
#include "server/Routes.h"

// Each feature is one file in this folder: its handlers, and a function that adds them.

namespace selvarn::server {

namespace Require = KNetName::Require;
namespace CallBack = KNetName::CallBack;

/// Login, role creation, reconnection, logout, the time and the rebate.
void AddLoginRoutes(Routes& routes);
/// What the login screen asks over HTTP, and the count of adverts.
void AddPortalRoutes(Routes& routes);
/// The redemption of gift codes, over HTTP.
void AddGiftCodeRoutes(Routes& routes);
/// The players' reviews of heroes and cards, over HTTP.
void AddReviewRoutes(Routes& routes);
/// The heroes and weapons of the teams.
void AddTeamRoutes(Routes& routes);
/// Recruiting heroes, their stars and war souls, their skins and their stories' rewards.
void AddHeroRoutes(Routes& routes);
/// Opening meridian points, and crafting what that takes.
void AddMeridianRoutes(Routes& routes);
/// Forging, raising and repairing weapons.
void AddWeaponRoutes(Routes& routes);
/// The library, where scrolls find heroes, and the sale of those scrolls.
void AddDrawRoutes(Routes& routes);
/// The offers of the shop in town, and their renewal.
void AddShopRoutes(Routes& routes);
/// Buying in either shop.
void AddPurchaseRoutes(Routes& routes);
/// The gifts of the VIP levels.
void AddVipRoutes(Routes& routes);
/// Learning cards, and their stars.
void AddCardRoutes(Routes& routes);
/// The stele, where heroes study cards for their fragments.
void AddSteleRoutes(Routes& routes);
/// The counters of the goals, and the rewards for a dreamland's passed steps and goal points.
void AddDreamlandRewardRoutes(Routes& routes);
/// The store's skins, and the gift for the first top-up.
void AddStoreRoutes(Routes& routes);
/// The practice store, over HTTP.
void AddPaymentRoutes(Routes& routes);
/// Buying stamina, and a machine's energy.
void AddRefillRoutes(Routes& routes);
/// The sign-in reward and the contract, which a run meets on its map.
void AddMapEventRoutes(Routes& routes);
/// The state and the rewards of the tutorial.
void AddTutorialRoutes(Routes& routes);
/// What changes with the date: the daily dreamland.
void AddCalendarRoutes(Routes& routes);
/// The board of bounties: their rewards, and the ball that changes one.
void AddBountyRoutes(Routes& routes);
/// The counts of the achievements, and the rewards for their points.
void AddAchievementRoutes(Routes& routes);
/// The time-limited events, and the claims from them.
void AddEventRoutes(Routes& routes);
/// Taking the goods of a mail.
void AddMailRoutes(Routes& routes);
/// The player's name and portrait.
void AddSettingsRoutes(Routes& routes);
/// Using goods from the bag, and the adverts that earn a ball.
void AddBagRoutes(Routes& routes);
/// A dreamland run, from its start to its end.
void AddRunRoutes(Routes& routes);
/// Robot mode, whose features are in a folder of their own.
void AddRobotRoutes(Routes& routes);

inline void AddFeatureRoutes(Routes& routes) {
    AddRunRoutes(routes);
    AddRobotRoutes(routes);
    AddBagRoutes(routes);
    AddLoginRoutes(routes);
    AddPortalRoutes(routes);
    AddGiftCodeRoutes(routes);
    AddReviewRoutes(routes);
    AddCalendarRoutes(routes);
    AddBountyRoutes(routes);
    AddAchievementRoutes(routes);
    AddEventRoutes(routes);
    AddMailRoutes(routes);
    AddSettingsRoutes(routes);
    AddTeamRoutes(routes);
    AddMapEventRoutes(routes);
    AddHeroRoutes(routes);
    AddMeridianRoutes(routes);
    AddWeaponRoutes(routes);
    AddDrawRoutes(routes);
    AddShopRoutes(routes);
    AddPurchaseRoutes(routes);
    AddVipRoutes(routes);
    AddCardRoutes(routes);
    AddSteleRoutes(routes);
    AddDreamlandRewardRoutes(routes);
    AddStoreRoutes(routes);
    AddPaymentRoutes(routes);
    AddRefillRoutes(routes);
    AddTutorialRoutes(routes);
}

}  // namespace selvarn::server
