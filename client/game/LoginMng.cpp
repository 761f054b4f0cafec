/*
 * Brings up the login scene through a chain of loads, each step passing the next one on as its
 * callback: assets, then bundles, then sounds, then `RealEnter`. Only that last step hides the
 * loading screen, so the one-time setup, the music and `InitGame` wait until the sound loader has
 * called back.
 */
#include "client/game/LoginMng.h"

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/LuaMng.h"
#include "client/core/NotBuiltYet.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

void LoginMng::Enter(Shared<ISceneData>) { KNormalAssetMng::Instance().Init({this, &LoginMng::LoadBundles}); }

void LoginMng::LoadBundles() {
    // The bundles fill the first half of the bar, and the sounds the second.
    KResourceMng::Instance().LoadScenesRes(eSceneType::Login, {this, &LoginMng::LoadSounds}, 2);
}

void LoginMng::LoadSounds() {
    // A progress of 0.5 puts the bar at 0.75, and 1 fills it.
    const auto showProgress = [](float progress) { LoadingMng::Instance().UpdateProgress(0.5f + 0.5f * progress, ""); };
    KAudioSingleton::Instance().LoadAudio(showProgress, {this, &LoginMng::RealEnter});
}

void LoginMng::RealEnter() {
    LoadingMng::Instance().HideLoading();
    Init();
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound);
    InitGame();
}

void LoginMng::Init() {
    // `exchange` sets the flag and returns its old value, so a later login skips starting Lua and
    // the UI again.
    if (std::exchange(isInit, true)) return;
    LuaMng::Instance().Init();
    KUISingleton::Instance().Init();
    NotBuiltYet("LoginMng::Init");
}

void LoginMng::Exit() { NotBuiltYet("LoginMng::Exit"); }

void LoginMng::InitGame() { NotBuiltYet("LoginMng::InitGame"); }

Json LoginMng::GetUserInfo() const { return userInfo; }

int LoginMng::GetServerId() const {
    NotBuiltYet("LoginMng::GetServerId");
    return 0;
}

std::string LoginMng::GetServerName() const {
    NotBuiltYet("LoginMng::GetServerName");
    return " ";
}

}  // namespace selvarn
