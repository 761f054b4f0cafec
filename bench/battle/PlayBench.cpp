#include <benchmark/benchmark.h>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/AppEnums.h"
#include "client/core/Application.h"
#include "client/core/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/TplTool.h"
#include "engine/Engine.h"
#include "tests/client/battle/support/AutoPlayer.h"
#include "tests/client/battle/support/UnseenScreen.h"

namespace selvarn {
namespace {

/// Runs frames until the load that `start` begins has called back.
void Load(const auto& start) {
    bool done = false;
    start(Action<>(Unowned([&done] { done = true; })));
    while (!done) Engine::Get().Step();
}

/// The Dream scene's bundles, the tables, the sounds and a player whose tutorial is over.
void PrepareForBattles() {
    KGameSetupSingleton::Instance().Init();
    LoadingMng::Instance().Init();
    KAudioSingleton::Instance().Init();
    Load([](Action<> done) { KNormalAssetMng::Instance().Init(done); });
    Load([](Action<> done) { KResourceMng::Instance().LoadScenesRes(eSceneType::Dream, done, 1); });
    Load([](Action<> done) { TplTool::Instance().StartLoading(nullptr, done); });
    Load([](Action<> done) { KAudioSingleton::Instance().LoadAudio(nullptr, done); });
    LoadingMng::Instance().HideLoading();

    const auto player = MakeShared<JsonPlayerModel>();
    player->Guide = R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})";
    GamePlayerMng::Instance().Init(player);
    DreamBattleMng::Instance().Init();
}

/// Whole battles with nothing drawn, from making the decks to the end; the items are card plays.
/// The budget is 50,000 a second.
void PlayBattles(benchmark::State& state) {
    Engine engine;
    Application application(AppSettings::Load(AppSettings::GetShippedPath()));
    application.BuildMainScene();
    PrepareForBattles();

    AutoPlayer player(UnseenScreen::Install(), {.checks = false});
    int seed = 0;
    std::int64_t plays = 0;
    for (auto _ : state) plays += std::ssize(player.Play(++seed).plays);
    state.SetItemsProcessed(plays);
}
BENCHMARK(PlayBattles)->Name("battle/play")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace selvarn
