/*
 * Runs the Game scene from loading to leaving. Enter starts a chain of callbacks: bundles, then
 * LoadTables, MakePanels and RealEnterFinsh, which opens the main menu. When the scene data brings
 * a play record, network pushes are held back until MakePanels has put it in place. A dreamland
 * run passes through WantStartDream, which checks difficulty, stamina and weapons in that order
 * before RealEnterDream changes the scene. A version check may also start on entry, and its dialog
 * leads back to the login through UpdateAssets.
 */
#include "client/screens/menu/GameMng.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/update/KDownHelp.h"
#include "client/assets/update/VersionFiles.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/core/KPlatform.h"
#include "client/core/tools/KIOHelper.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IDreamData.h"
#include "client/game/GameData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/store/ApLessUICtr.h"
#include "client/tables/TplTool.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Log.h"
#include "engine/platform/Http.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// The cost of a run whose step the table lacks.
constexpr int kDefaultRunAp = 2;

/// The bundles fill half of the bar; the tables and the panels a quarter each.
constexpr float kTablesFrom = 0.5f;
constexpr float kPanelsFrom = 0.75f;

// Maps a stage's own progress of 0 to 1 onto a quarter of the bar: with from = 0.5, a progress of
// 0.4 shows as 0.6. The lambda copies the one float it needs, so it depends on no object staying
// alive.
Action<float> FillQuarterOfBar(float from) {
    return Unowned([from](float progress) { LoadingMng::Instance().UpdateProgress(from + 0.25f * progress, ""); });
}

// Both conditions must hold: the main tutorial has reached kOver, and the guide is not busy with
// the step after BossIndex[1]. Otherwise the lobby would open over a tutorial that is still using
// the menu.
bool MayReopenLobby() {
    const KGuideManager& guide = KGuideManager::Instance();
    return guide.GetCurProgress() >= GuideStage::kOver &&
           !guide.Guiding(KGuideManager::BossIndex[1] + 1, eTplType::Tutorial);
}

}  // namespace

GameMng::GameMng() = default;

void GameMng::Enter(Shared<ISceneData> sceneData) {
    // Empty when the scene was entered without data, so each use below tests it first.
    data = sceneData.As<GameData>();
    // Pushes change the record, so they wait until it is in place.
    if (data && data->play) KNetMng::Instance().SetEnabled(false);
    KResourceMng::Instance().LoadScenesRes(eSceneType::Game, {this, &GameMng::LoadTables}, 2);
}

void GameMng::LoadTables() {
    LoadingMng::Instance().StartLoading(false);
    LoadingMng::Instance().UpdateProgress(kTablesFrom, "");
    TplTool::Instance().StartLoading(FillQuarterOfBar(kTablesFrom), {this, &GameMng::MakePanels});
}

// The order matters: Init registers the push handlers and the player record is filled before the
// network is enabled again, so a waiting push finds both in place.
void GameMng::MakePanels() {
    Init();
    if (data && data->play) GamePlayerMng::Instance().Init(data->play);
    KNetMng::Instance().SetEnabled(true);
    KUISingleton::Instance().LoadABProgrss(eSceneType::Game, FillQuarterOfBar(kPanelsFrom),
                                           {this, &GameMng::RealEnterFinsh});
}

void GameMng::Init() {
    // Sets the flag and reads its old value in one step, so a second entry to the scene returns
    // here and does not register the handlers again.
    if (std::exchange(inited, true)) return;
    RegisterServerEvent();
    DreamMapMng::Instance().Init();
    DreamBattleMng::Instance().Init();
    KApp::Instance().IeStartRequre();
}

void GameMng::RealEnterFinsh() {
    uiCtr = KUISingleton::Instance().OpenWindow(KUIName_Game::MainMenuUICtr).As<MainMenuUICtr>();
    // The menu covers it, but it would still be drawn.
    LoadingMng::Instance().HideLoading();
    // Zero is a valid dreamland id; a negative one means there is no lobby to go back to.
    if (data && data->dreamid >= 0 && MayReopenLobby()) {
        DreamModelSelectUICtr::ShowInfo(data->dreamid, data->preType == eSceneType::TutorialBattling);
    }
    // The answer comes to GetDailyDreamlandRes, which Init has registered by now.
    KNetMng::Instance().RequireInfo(KNetName::Require::GetDailyDreamlandReq, {}, true);
    CheckVersion();
}

// The scene can be left while it is still loading, before MakePanels runs, so the network is
// enabled here too. The push handlers stay registered, which is why they test uiCtr before using
// it.
void GameMng::Exit() {
    KNetMng::Instance().SetEnabled(true);
    uiCtr = nullptr;
    corCheckVersion.Stop();
}

Ref<MainMenuUICtr> GameMng::GetUi() const { return uiCtr; }

void GameMng::CheckVersion() {
    if (KPlatform::IsSimple()) return;
    corCheckVersion.Stop();
    // Reads the previous entry's time and stores the present one together. The gap therefore runs
    // from the last entry, not the last check: with checkTime 5 the limit is 300, so entries at
    // 100 and 450 start a check, while entries at 100, 300 and 500 start none.
    const float sincePreviousEntry = Time::Now() - std::exchange(preExitTimer, Time::Now());
    if (sincePreviousEntry > static_cast<float>(checkTime * 60)) corCheckVersion = StartRoutine(IeCheckVersion());
}

Routine GameMng::IeCheckVersion() {
    const auto request =
        Http::Fetch(KDownHelp::Instance().GetVersionFilePath(KDownHelp::Place::Server, KDownHelp::File::Version));
    co_await Finished(request);
    // A failed request only leaves a warning; the player goes on with the present assets.
    if (request->Failed()) {
        Log::Warning("{}", request->GetError());
        co_return;
    }
    const auto published = KIOHelper::DeserializeObject<KVersionInfo>(request->GetBody());
    if (!KDownHelp::Instance().CheckIsNeedUpdate(published)) co_return;
    const auto dialog = CommonSureUICtr::ShowInfo(I18n::GetText("资源版本有更新"), I18n::GetText("更新"),
                                                  {this, &GameMng::UpdateAssets});
    if (dialog) dialog->SetNoClick();
}

// Clears the tutorial and the network state first, since InitGame starts the application's flow
// again from the login.
void GameMng::UpdateAssets() {
    // The menu stays there until the login, and the tutorial would point at it through the loading screen.
    KGuideManager::Instance().ClearScene();
    KNetMng::Instance().ClearInfo();
    KApp::Instance().InitGame();
}

void GameMng::WantStartDream(const Shared<IDreamData>& run) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int lastId = player.dreamlands.GetMaxDreamlandId();
    // Only runs above one star are held to this. The progress looked at is that of the furthest
    // dreamland the player has reached, not of the one asked for.
    if (run->Star > 1 && player.dreamlands.GetDreamlandProgress(lastId) < TplDreamlandProgress::ZhuLinDiff) {
        const std::string last = lastId == TplDreamland::GuMu ? I18n::GetText("古墓") : I18n::GetText("竹林");
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("通关简单难度") + last + I18n::GetText("后开启普通难度"));
        return;
    }
    // Stamina equal to the cost is enough: 6 in hand passes for a run that costs 6.
    if (player.model->Ap->Num < GetNeedAp(run)) return ApLessUICtr::Show(run, {this, &GameMng::RealEnterDream}, {});

    const int wornId = GetWeaponDu(run);
    if (wornId == kNoWeapon) return RealEnterDream(run);
    const std::string weapon =
        KExtend::ChangeStrColor(player.weapons.GetWeapon(wornId)->GetName(), ColorConst::GreenHigh);
    // The lambda holds its own reference to the run, which keeps it alive until the player
    // answers. Cancelling has no callback, so nothing starts.
    CommonSureUICtr::ShowInfo({.info = weapon + I18n::GetText("的耐久度不足,是否继续?"),
                               .oneInfo = I18n::GetText("继续"),
                               .delOne = {this, [this, run] { RealEnterDream(run); }},
                               .twoInfo = I18n::GetText("取消")});
}

void GameMng::RealEnterDream(const Shared<IDreamData>& run) { KApp::Instance().EnterScene(eSceneType::Dream, run); }

// A run with a map takes the map's cost. Otherwise the step's cost is multiplied by the run's
// ratio, so ap 3 at ratio 2 gives 6. The default for an unknown step is not multiplied.
int GameMng::GetNeedAp(const Shared<IDreamData>& run) const {
    if (run->Map) return run->Map->GetNeedAp();
    const Shared<TplDreamlandProgress> step = run->GetProgress();
    return step ? step->ap * run->ApRatio : kDefaultRunAp;
}

int GameMng::GetWeaponDu(const Shared<IDreamData>& run) const {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<JsonTeamModel> team = player.teams.GetTeam(run->TeamIndex);
    for (int slot = 0; slot < team->GetWeaponCount(); ++slot) {
        const int id = team->GetWeapon(slot);
        // Ids of zero or below mark a slot without a weapon.
        if (id <= 0) continue;
        const Shared<JsonWeaponModel> weapon = player.weapons.GetWeapon(id);
        // A weapon counts as worn out below 1, so one with a single point left still passes. With
        // weapons 12 at durability 5 and 15 at 0, the result is 15.
        if (weapon && weapon->GetDurability() < 1) return id;
    }
    return kNoWeapon;
}

}  // namespace selvarn
