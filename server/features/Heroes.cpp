#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// The rows above this id are enemies.
constexpr int kLastCollectableHero = 1000;
constexpr int kHighestHeroStar = 5;

/// Recruits a hero whom the player lacks, and gives any other his next star.
void UpgradeHeroStar(Request& request) {
    const int heroId = request.body.Get<int>("HeroId");
    const Json* row = request.tables.Find("hero", heroId);
    if (!row || heroId > kLastCollectableHero) throw Refusal("没有这位武侠");

    Ledger ledger(request);
    auto& heroes = request.GetPlayer().Heroes;
    const int souls = heroId + kSoulOffset;
    if (const auto owned = heroes.find(heroId); owned != heroes.end()) {
        const int star = ++owned->second.Star;
        if (star > row->GetOr("maxStar", kHighestHeroStar)) throw Refusal("已达最高星级");
        ledger.Charge({{.Tid = souls, .Num = request.tables.Get("upgrade_star", star).GetOr("hero", 0)}});
    } else {
        ledger.Charge({{.Tid = souls, .Num = ledger.GetStarCost("hero", row->GetOr("quality", 1))}});
        ledger.GrantHero(heroId);
        Raise(request.GetPlayer(), Achievement::Recruits, 1);
    }
    request.Send(CallBack::UpgradeHeroStarRes, Json::Object({{"HeroId", heroId}, {"Star", heroes.at(heroId).Star}}));
}

}  // namespace

void AddHeroRoutes(Routes& routes) { routes.On(Require::UpgradeHeroStarReq, UpgradeHeroStar); }

}  // namespace selvarn::server
