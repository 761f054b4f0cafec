#include <benchmark/benchmark.h>

#include "bench/PrepareForRuns.h"
#include "bench/frame/MeasureFrames.h"
#include "client/battle/BattleActions.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/core/Application.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/Engine.h"
#include "tests/client/battle/support/AutoPlayer.h"
#include "tests/client/battle/support/BattleSetup.h"
#include "tests/client/battle/support/BattleStage.h"
#include "tests/client/battle/support/UnseenScreen.h"

namespace selvarn {
namespace {

/// Whole battles with nothing drawn, from making the decks to the end; the items are card plays.
/// The budget is 50,000 a second.
void PlayBattles(benchmark::State& state) {
    Engine engine;
    Application application(AppSettings::Load(AppSettings::GetShippedPath()));
    application.BuildMainScene();
    PrepareForRuns();
    DreamBattleMng::Instance().Init();

    AutoPlayer player(UnseenScreen::Install(), {.checks = false});
    int seed = 0;
    std::int64_t plays = 0;
    for (auto _ : state) plays += std::ssize(player.Play(++seed).plays);
    state.SetItemsProcessed(plays);
}
BENCHMARK(PlayBattles)->Name("battle/play")->Unit(benchmark::kMicrosecond);

/// The battle screen with a full hand, three heroes and their summons, buffs, and an attack always under way.
/// The budget is 1 ms and 40 draw calls.
void DrawBattle(benchmark::State& state) {
    constexpr int kStrike = 1;
    constexpr int kEndlessHp = 100'000'000;
    const std::vector<int> summons = {3001, 3002, 3006};
    Engine engine;
    Application application(AppSettings::Load(AppSettings::GetShippedPath()));
    application.BuildMainScene();
    PrepareForRuns();
    DreamBattleMng::Instance().Init();
    KUISingleton::Instance().Init();
    OpenBattleStage(1);

    SideSetup player{.hand = {1, 2, 3, 5, 8, 17, 101, 201, 301, 1001}, .figures = {1, 2, 10}};
    BeginOnStage(MakeBattle(player, {.hp = kEndlessHp, .hand = {5001, 5011, 5042}, .figures = {7}}));
    DreamBattleMng& battle = DreamBattleMng::Instance();
    while (!battle.IsGameState(eBattleState::LeftCtr)) engine.Step();
    const auto play = [&battle](int cardId) {
        BattleActions::PlayCard(battle.Left(), MakeShared<CardModel>(cardId), PlayKind::Unrecorded);
    };
    for (const int summon : summons) play(summon);
    for (const int buff : {100, 900, 1000}) BuffTool::AddBuff(buff, false);

    const auto keepAttacking = [&] {
        if (!battle.Left()->Figures().IsAttacking()) play(kStrike);
    };
    battle.Left()->CallRepeating(0, 0.01f, Unowned(keepAttacking));
    MeasureFrames(state);
}
BENCHMARK(DrawBattle)->Name("frame/battle")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
