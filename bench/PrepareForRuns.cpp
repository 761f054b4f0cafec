/*
 * Brings the client's singletons to the point where a run can start. The loads go one after
 * another: each begins only when the one before has called back, and frames are stepped in
 * between. An Engine must therefore exist before the call.
 */
#include "bench/PrepareForRuns.h"

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/AppEnums.h"
#include "client/tables/TplTool.h"
#include "engine/Engine.h"

namespace selvarn {
namespace {

/// Runs frames until the load that `start` begins has called back.
void Load(const auto& start) {
    // The callback writes to this local by reference, which holds because the function stays in
    // its loop until the flag is set. A callback made inside `start` ends the wait without a
    // frame.
    bool done = false;
    start(Action<>(Unowned([&done] { done = true; })));
    while (!done) Engine::Get().Step();
}

}  // namespace

void PrepareForRuns() {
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
}

}  // namespace selvarn
