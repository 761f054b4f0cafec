/*
 * Spends souls on heroes and changes what an owned hero has: his star, war soul level and skin,
 * besides paying out story rewards. The handlers edit the player's data in place through
 * references, then reply with the new values. Star and war soul are raised before the limit is
 * checked and the cost is charged, so both depend on a refusal discarding the changed player.
 */
#include <algorithm>

#include "server/features/Features.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// The rows above this id are enemies.
constexpr int kLastCollectableHero = 1000;

/// Recruits a hero whom the player lacks, and gives any other his next star.
void UpgradeHeroStar(Request& request) {
    const int heroId = request.body.Get<int>("HeroId");
    const Json* row = request.tables.Find("hero", heroId);
    if (!row || heroId > kLastCollectableHero) throw Refusal("没有这位武侠");

    Ledger ledger(request);
    auto& heroes = request.GetPlayer().Heroes;
    const int souls = heroId + kSoulOffset;
    if (const auto owned = heroes.find(heroId); owned != heroes.end()) {
        // The new star picks both the limit and the price: going from 2 to 3 passes while maxStar
        // is at least 3, and costs what row 3 of upgrade_star says.
        const int star = ++owned->second.Star;
        if (star > row->GetOr("maxStar", Hero::kHighestStar)) throw Refusal("已达最高星级");
        ledger.Charge({{.Tid = souls, .Num = request.tables.Get("upgrade_star", star).GetOr("hero", 0)}});
    } else {
        ledger.Charge({{.Tid = souls, .Num = ledger.GetStarCost("hero", row->GetOr("quality", 1))}});
        ledger.GrantHero(heroId);
    }
    // Looked up afresh, since the hero may have been granted just now; at() throws if he is
    // missing.
    request.Send(CallBack::UpgradeHeroStarRes, Json::Object({{"HeroId", heroId}, {"Star", heroes.at(heroId).Star}}));
}

// Returns a reference into the map, so callers change the player's own hero.
Hero& GetOwned(Player& player, int heroId) {
    const auto owned = player.Heroes.find(heroId);
    if (owned == player.Heroes.end()) throw Refusal("未拥有武侠");
    return owned->second;
}

void UpgradeWarSoul(Request& request) {
    const int heroId = request.body.Get<int>("HeroId");
    const int level = ++GetOwned(request.GetPlayer(), heroId).ZhanHunLevel;
    const Json* row = request.tables.Find("zhanhun_upgrade", level);
    // The lookup uses the level already raised, so a missing row means that the hero was at the
    // top.
    if (!row) throw Refusal("已经满级");
    Ledger(request).Charge({{.Tid = heroId + kSoulOffset, .Num = row->GetOr("num", 0)}});
    request.Send(CallBack::UpgradeZhanHunLevelRes, Json::Object({{"HeroId", heroId}, {"HeroLevel", level}}));
}

/// A skin belongs to one hero, and is the player's while its goods are in the bag. 0 is the hero's own look.
void ChangeSkin(Request& request) {
    const int heroId = request.body.Get<int>("HeroId");
    const int skinId = request.body.Get<int>("SkinId");
    Hero& hero = GetOwned(request.GetPlayer(), heroId);
    const auto isHis = [&](const Json& row) {
        return row.GetOr("itemId", 0) == skinId && row.GetOr("heroId", 0) == heroId;
    };
    // Skin 0 skips both checks, so an owned hero can go back to his own look. Any other must be in
    // the bag and be listed for this very hero.
    if (skinId != 0 &&
        (Ledger(request).Count(skinId) == 0 || std::ranges::none_of(request.tables.GetAll("hero_skin"), isHis))) {
        throw Refusal("未拥有这件时装");
    }
    hero.CurrentSkin = skinId;
    request.Send(CallBack::ChangeHeroSkinRes, Json::Object({{"HeroId", heroId}, {"SkinId", skinId}}));
}

/// An account has the stories of its heroes only.
void FetchStoryAward(Request& request) {
    const int storyId = request.body.Get<int>("StoryId");
    auto& stories = request.GetPlayer().StoryInfo;
    const auto found = stories.find(storyId);
    if (found == stories.end() || found->second.FinishNum < found->second.TargetNum) throw Refusal("故事尚未完成");
    Ledger::Claim(found->second.Fetch);
    Ledger(request).Award(ReadGoods(request.tables.Get("story", storyId)["reward"]));
    request.Send(CallBack::FetchStoryAwardRes, Json::Object({{"Result", 1}, {"StoryId", storyId}}));
}

}  // namespace

void AddHeroRoutes(Routes& routes) {
    routes.On(Require::UpgradeHeroStarReq, UpgradeHeroStar);
    routes.On(Require::UpgradeZhanHunLevelReq, UpgradeWarSoul);
    routes.On(Require::ChangeHeroSkinReq, ChangeSkin);
    routes.On(Require::FetchStoryAwardReq, FetchStoryAward);
}

}  // namespace selvarn::server
