/*
 * Runs the game from start-up through its changes of scene, and answers questions about the build
 * and the screen. StartUp prepares the downloader, loading screen, canvases and clock, then calls
 * InitGame; the update's outcome leads either to DownFinsh, which opens the Login scene, or to a
 * dialog. EnterScene passes control from one ISceneCtr to the next. Clean-up hangs on
 * KResourceMng's onSceneLeft, so JoinLayers has to run before the first change of scene. Update
 * watches the window's size and the back key.
 */
#include "client/core/KApp.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/update/KDownHelp.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/robot/RobotMng.h"
#include "client/screens/login/LoginMng.h"
#include "client/screens/menu/GameMng.h"
#include "client/screens/tutorial/TutorialGuide.h"
#include "client/store/draw/DrawMng.h"
#include "client/tables/KLangeage.h"
#include "client/tables/TplTool.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/dialogs/KCommonViewMng.h"
#include "client/ui/lists/RecyclingScrollCellPools.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/input/Input.h"
#include "engine/platform/CrashReporter.h"
#include "engine/platform/Platform.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

constexpr int kFramesPerSecond = 30;
/// Two presses of the back key closer than this quit the game.
constexpr float kDoublePressSeconds = 1;

// Width to height.
constexpr float kPadRatio = 1.5f;
// Slightly below 16:9, which is about 1.778, so a screen of 1920 by 1080 already counts as wide.
constexpr float kWideRatio = 1.775f;

float GetScreenRatio() { return Screen::Size().x / Screen::Size().y; }

// Null means that the scene has no controller of its own; EnterScene relies on that to keep the
// current one.
ISceneCtr* FindController(eSceneType scene) {
    switch (scene) {
        case eSceneType::Login:
            return &LoginMng::Instance();
        case eSceneType::Game:
            return &GameMng::Instance();
        case eSceneType::Dream:
            return &DreamMapMng::Instance();
        case eSceneType::Robot:
            return &RobotMng::Instance();
        case eSceneType::Draw:
            return &DrawMng::Instance();
        case eSceneType::TutorialBattling:
            return &TutorialLevelMng::Instance();
        default:
            return nullptr;
    }
}

}  // namespace

// Starting from the device's clock gives GetNowTimeLong a usable answer even before StartClock
// runs.
KApp::KApp() : curTimer(Clock::Now()) {}

eRegionType KApp::GetRegionType() { return AppSettings::Current().region; }

bool KApp::IsRegionType(eRegionType region) { return GetRegionType() == region; }

eGameType KApp::GetGameType() { return AppSettings::Current().gameType; }

bool KApp::IsGameType(eGameType gameType) { return GetGameType() == gameType; }

eUserType KApp::GetUseType() { return AppSettings::Current().useType; }

// Platform and build type must both fit: a Dev build on Android still gets false.
bool KApp::HaveSdk() {
    if (!KPlatform::IsAndroid() && !KPlatform::IsIOS()) return false;
    using enum eGameType;
    return IsGameType(ZhengShi) || IsGameType(XianFeng) || IsGameType(AndroidChannel) || IsGameType(PingCe) ||
           IsGameType(Partner);
}

bool KApp::HasLaterContent() {
    if (IsRegionType(eRegionType::TW)) return IsGameType(eGameType::Dev);
    return IsRegionType(eRegionType::CN);
}

std::string KApp::GetHttpUrl() {
    const RegionHosts& hosts = AppSettings::Current().GetHosts();
    return fmt::format("http://{}:{}/", hosts.serviceHost, hosts.servicePort);
}

// Version and Local builds take their folder from the settings, so a folder "abc" gives "/abc/". A
// type without a case yields an empty string.
std::string KApp::GetUpdateUrl() {
    using enum eGameType;
    switch (GetGameType()) {
        case Dev:
            return "/selvarn/Dev/";
        case Version:
        case Local:
            return "/" + AppSettings::Current().testUpdateFolder + "/";
        case ZhengShi:
            return "/selvarn/ZhengShi/";
        case AndroidChannel:
        case Partner:
            return "/selvarn/AndroidChannel/";
        case XianFeng:
            return "/selvarn/Xianfeng/";
        case PingCe:
            return "/selvarn/PingCe/";
        default:
            return {};
    }
}

bool KApp::IsReviewing() { return Instance().isReviewing; }

void KApp::SetIsReviewing(bool reviewing) { Instance().isReviewing = reviewing; }

bool KApp::IsPad() { return GetScreenRatio() < kPadRatio; }

bool KApp::IsWidthSuit() { return GetScreenRatio() < kWideRatio; }

// Covers ratios from 1.5 up to, but not including, 1.775: 960 by 640 is exactly 1.5 and belongs
// here, while 1024 by 768 is about 1.33 and counts as a pad.
bool KApp::IsIPhone4() { return !IsPad() && IsWidthSuit(); }

// On a wide screen the canvas matches the height, so its width becomes the reference height times
// the ratio. With a reference of 1920 by 1080 and a ratio of 2, that is 2160, and the scale is
// 2160 / 1920 = 1.125 on both axes.
Vec2 KApp::GetSuitScale() {
    if (IsWidthSuit()) return Vec2(1);
    const Vec2 reference = KTool::GetRootScaler()->GetReferenceResolution();
    return Vec2(reference.y * GetScreenRatio() / reference.x);
}

void KApp::JoinLayers() {
    KGameSetupSingleton::Instance().onSaveFailed.Add(
        {this, [] { KMoveInfoMng::Instance().ShowInfo(I18n::GetText("磁盘无法写入，设置没有保存")); }});
    KResourceMng::Instance().onSceneLeft.Add({this, &KApp::ClearScene});
    TutorialGuide& guide = TutorialGuide::Instance();
    KGuideManager::Instance().UseGuide(Ref<IGuide>(&guide, guide));
}

// InitGame comes last because it uses the downloader and the loading screen that are initialised
// here.
void KApp::StartUp() {
    Time::SetTargetFrameRate(kFramesPerSecond);
    KDownHelp::Instance().Init();
    LoadingMng::Instance().Init();
    MatchCanvases();
    StartClock();
    CrashReporter::CaptureExceptions(AppSettings::Current().crashReporterAppId);
    InitGame();
}

// A pad keeps the reference width and lets the height vary; other shapes keep the height and let
// the width vary. The size is recorded so that Update can tell when the fit is out of date.
void KApp::MatchCanvases() {
    matchedScreen = Screen::Size();
    const float match = IsPad() ? CanvasScaler::kMatchWidth : CanvasScaler::kMatchHeight;
    for (const Ref<CanvasScaler>& scaler : {KTool::GetRootScaler(), KTool::GetMaskScaler(), KTool::GetGuideScaler()})
        scaler->SetMatch(match);
}

void KApp::InitGame() {
    KTool::ShowOrHideMask(false);
    // Simple platforms skip the update and go straight on to the login.
    if (KPlatform::IsSimple()) return DownFinsh();
    LoadingMng::Instance().StartLoading(true);
    KDownHelp::Instance().StartDown(
        {.upToDate = {this, &KApp::DownFinsh}, .failed = &OfferUpdateAgain, .tooOld = &AskForNewApplication});
}

void KApp::OfferUpdateAgain() {
    KCommonViewMng::Instance()
        .ShowInfo(I18n::GetText("下载资源文件失败，请重新下载"))
        .SetBtnInfo(I18n::GetText("重新下载"), [] { Instance().InitGame(); });
}

// The button quits only if CanQuitGame is set once StartQuitGame has been called, the same order
// as in PressBack.
void KApp::AskForNewApplication() {
    KCommonViewMng::Instance()
        .ShowInfo(I18n::GetText("游戏版本有更新，请下载最新的版本"))
        .SetBtnInfo(I18n::GetText("退出"), [] {
            KSDKManager& sdk = KSDKManager::Instance();
            sdk.StartQuitGame();
            if (sdk.CanQuitGame) sdk.RealQuitGame();
        });
}

void KApp::DownFinsh() {
    // Every other set is loaded anew on the way to the login, but an update may have replaced this one too.
    KResourceMng::Instance().ClearAB(KResourceMng::GetCommon());
    KGameSetupSingleton::Instance().Init();
    RobotMng::Instance().Init();
    KSDKManager::Instance().Init();
    EnterScene(eSceneType::Login);
}

// The old controller exits before the new one enters, and `type` is set in between, so Enter
// already sees the new scene. A scene without a controller leaves `nowCtr` alone: going from Game
// to `None` exits GameMng, sets `type` to `None` and enters GameMng again.
void KApp::EnterScene(eSceneType scene, Shared<ISceneData> data) {
    if (ISceneCtr* current = FindController(nowCtr)) current->Exit();
    type = scene;
    if (FindController(scene)) nowCtr = scene;
    if (ISceneCtr* next = FindController(nowCtr)) next->Enter(std::move(data));
}

// KResourceMng announces the change through onSceneLeft. The tutorial, dialog and table state is
// dropped only on the way to the Login scene and otherwise lasts from scene to scene.
void KApp::ClearScene(eSceneType entered) {
    RecyclingScrollCellPools::ClearPool();
    if (entered == eSceneType::Login) {
        KGuideManager::Instance().ClearScene();
        DialogMng::Instance().ClearUI();
        TplTool::Instance().ClearInfo();
    }
    KSkelMng::Instance().ClearScene();
    KUISingleton::Instance().ClearAllGo();
}

eSceneType KApp::GetCurSceneType() const { return type; }

void KApp::EnterBattle(bool) {}

void KApp::SelfGCCollect() { Platform::ReleaseFreeMemory(); }

void KApp::Update() {
    // Unlike a phone's screen, a window changes its shape.
    if (matchedScreen && *matchedScreen != Screen::Size()) {
        // The canvases are fitted before the panels, which take their size from them.
        // MatchCanvases also stores the new size, so this does not repeat on the next frame.
        MatchCanvases();
        KUISingleton::Instance().FitScreen();
    }
    if (Input::WasPressed(Key::Back)) PressBack();
}

void KApp::PressBack() {
    KSDKManager& sdk = KSDKManager::Instance();
    sdk.StartQuitGame();
    if (!sdk.CanQuitGame) return;
    KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_ExitGame));
    if (quitTime && Time::Now() - *quitTime < kDoublePressSeconds) sdk.RealQuitGame();
    quitTime = Time::Now();
}

}  // namespace selvarn
