#include "client/net/KSDKManager.h"

#include "client/core/KApp.h"
#include "client/core/KPlatform.h"
#include "client/core/NotBuiltYet.h"
#include "engine/Engine.h"

namespace selvarn {

void KSDKManager::Init() { NotBuiltYet("KSDKManager::Init"); }

void KSDKManager::StartQuitGame() {
    if (KApp::IsRegionType(eRegionType::CN) && KPlatform::IsAndroid()) return NotBuiltYet("KSDKManager::StartQuitGame");
    CanQuitGame = true;
}

void KSDKManager::RealQuitGame() { Engine::Quit(); }

}  // namespace selvarn
