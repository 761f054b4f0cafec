/*
 * Puts the player state into a run directly, without playing up to it. `BeginTeam` completes the
 * loaded account and sets up the party from it, while `BeginRun` first tells `DreamMapMng` about
 * the run and then does the same.
 */
#include "tests/client/support/RunState.h"

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

Shared<DreamInfo> MakeInfo(int dreamId) {
    // Fixed, so that all runs made here start from the same seed.
    constexpr std::int64_t kSeed = 638'000'000'000'000'123;
    return MakeShared<DreamInfo>(MakeShared<IDreamData>(IDreamData::kNormalRun, dreamId, 0, 1, nullptr, false), 1.0f,
                                 kSeed);
}

}  // namespace

DreamPlayerMng& BeginTeam(const std::vector<int>& heroIds, int dreamId) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    for (const int id : heroIds) {
        // Heroes the account already has keep their record, and an id given twice is added once.
        if (!account.heroes.HaveHero(id)) account.heroes.UpdateHero(MakeShared<JsonHeroModel>(*TplHero::GetTpl(id)));
    }
    if (account.model->Teams.empty()) account.model->Teams.push_back(MakeShared<JsonTeamModel>());

    DreamPlayerMng& team = DreamPlayerMng::Instance();
    team.Init(account.GetName(), heroIds, MakeInfo(dreamId));
    team.EnterDream(dreamId);
    return team;
}

DreamPlayerMng& BeginRun(const std::vector<int>& heroIds, int dreamId) {
    // Set before the team enters, so that the run is already known during `EnterDream`. The team
    // gets a separate `DreamInfo` with equal contents, not this object.
    DreamMapMng::Instance().Info = MakeInfo(dreamId);
    return BeginTeam(heroIds, dreamId);
}

}  // namespace selvarn
