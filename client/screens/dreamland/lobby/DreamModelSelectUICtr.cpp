/*
 * Runs the lobby of one dreamland: it shows the team, the first goals and the kinds of run on
 * offer, and sends each button to the panel or check behind it. Enter sets the dreamland and the
 * team, then the Show methods draw from the player's records, and server replies or a change of
 * account draw parts of it again. Most of them read the dreamland without a test, so the entry
 * points stop early while it is null. Runs by map start here through getDreamData, while the plain
 * and daily ladders both pass through OpenLadder, which first asks for a usable leader.
 */
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"

#include <array>

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/settings/SdkSettings.h"
#include "client/dreamland/IDreamData.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyCommon.h"
#include "client/heroes/teams/ArmySelectUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonMapModel.h"
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/ItemSelectUICtr.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/platform/Platform.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// A map brings its own difficulty.
constexpr int kMapRunStar = 1;

// The status is set to 1 before the store opens. AskForReview asks only while it is 0, so a player
// who has come this way is not asked again.
void OpenStorePage() {
    KGuideManager::Instance().SetReviewStatus(1);
    const SdkSettings& sdk = *AppSettings::Current().sdk;
    Platform::OpenUrl(KPlatform::IsIOS() ? sdk.twIosStorePage : sdk.twAndroidStorePage);
}

}  // namespace

SELVARN_COMPONENT(DreamModelSelectUICtr);

void DreamModelSelectUICtr::ShowInfo(int dreamlandId, bool tutorPanel) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::DreamModelSelectUICtr, {dreamlandId, tutorPanel});
}

void DreamModelSelectUICtr::Init() {
    KUIPanel::Init();
    common = GetGo<ArmyCommon>("ArmyCommon");
    common->Init(false);

    btnMap = InitBtnHaveSound("btnMapModel", {this, &DreamModelSelectUICtr::BtnMapClick});
    btnTutor = InitBtnHaveSound("btnTutrialModel", {this, &DreamModelSelectUICtr::BtnTutorClick});
    btnDaily = InitBtnHaveSound("btnDailyModel", {this, &DreamModelSelectUICtr::BtnDailyClick});
    btnChangeArmy = InitBtnHaveSound("btnChangeArmy", {this, &DreamModelSelectUICtr::BtnChangeArmyClick});
    btnSuitView = InitBtnHaveSound("btnSuitView", {this, &DreamModelSelectUICtr::BtnSuiViewClick});
    InitBtnHaveSound("BtnServer", {this, &DreamModelSelectUICtr::BtnServerClick});
    InitBtnHaveSound("btnMoreEvent", {this, &DreamModelSelectUICtr::BtnMoreEventClick});
    InitBtnHaveSound("btnClose", {this, &DreamModelSelectUICtr::CloseSelf});
    // Both places are read here, before ShowModes starts to move the tutorial and daily buttons
    // between them. Read later, the tutorial button's place could already be the map's.
    localMap = btnMap->GetNode()->GetLocalPosition();
    localTutor = btnTutor->GetNode()->GetLocalPosition();

    Hear(KNetName::CallBack::GetAchieveRes, {this, &DreamModelSelectUICtr::GetAchieveRes});
    // Either reply can change which runs are on offer. Before Enter has set a dreamland there is
    // nothing to draw, and ShowModes would read through a null pointer.
    const KNetMng::Handler showModes(this, [this](const Json&) {
        if (dreamland) ShowModes();
    });
    Hear(KNetName::CallBack::AddMapRes, showModes);
    Hear(KNetName::CallBack::GetDailyDreamlandRes, showModes);
}

void DreamModelSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    curTeamIndex = KGameSetupSingleton::Instance().GetPreArmyIndex();
    // Without arguments, or with a first one that is not a number, the panel keeps the dreamland
    // it had and is only refreshed. If it never had one, Enter stops below before anything reads
    // it.
    if (const std::optional<int> id = args.empty() ? std::nullopt : args[0].TryAs<int>()) {
        dreamland = TplDreamland::GetTpl(*id);
        ShowDreamland();
        // The request for the teaching battles is honoured only if OffersTutor agrees, so it is
        // ignored while the guide is still running.
        if (OffersTutor() && args.size() > 1 && args[1].As<bool>()) BtnTutorClick();
    }
    if (!dreamland) return;

    ShowChallenges();
    UpdatePanel();
    if (KApp::IsRegionType(eRegionType::TW)) AskForReview();
}

void DreamModelSelectUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    if (!dreamland) return;
    ShowModes();
    // In the first stage of the guide the dot points a newcomer to the ladder even when no reward
    // is waiting there. Later it depends on the rewards alone.
    const bool leadsNewcomer =
        dreamland->id == TplDreamland::ShaoLin && KGuideManager::Instance().GetCurProgress() == GuideStage::kNotBegun;
    imgServerPoint->GetNode()->SetActive(leadsNewcomer || DreamlandProgressRewardUICtr::HaveInfo(dreamland->id));
    ShowTeam(curTeamIndex);
    // The challenge lines are first drawn from the records at hand. The answer arrives in
    // GetAchieveRes, which stores the new records and draws the lines again.
    KNetMng::Instance().RequireInfo(KNetName::Require::GetAchieveReq, {}, true);
}

void DreamModelSelectUICtr::AccountReplaced() {
    // The picked map came from the bag of the account before, so it is dropped even when there is
    // no dreamland to redraw.
    mapSelect = nullptr;
    if (!dreamland) return;
    ShowChallenges();
    UpdatePanel();
}

// Reads the dreamland without a test, so it may be called only after Enter has set one.
Shared<IDreamData> DreamModelSelectUICtr::getDreamData() const {
    return MakeShared<IDreamData>(IDreamData::kMapRun, dreamland->id, curTeamIndex, kMapRunStar, mapSelect, false);
}

void DreamModelSelectUICtr::ShowDreamland() {
    imgPicture->SetSprite(KLoad::LoadSprite(eABType::GameSprite, fmt::format("lobby{}", dreamland->id)));
    texDreamlandName->SetText(dreamland->name);
    imgMap->SetSprite(SpriteGetTool::GetItemSpr(dreamland->id + JsonMapModel::MapAdd));
    const eFoodType food = MapSelectUICtr::GetFoodType(dreamland->id);
    for (const Ref<Image>& icon : {imgFood, imgTeamFood}) icon->SetSprite(MapSelectUICtr::GetFoodIcon(food));
    for (const Ref<Text>& name : {texFood, texTeamFood}) name->SetText(KLangeage::TranInfoToStr(food));
}

void DreamModelSelectUICtr::ShowModes() {
    // A newcomer may skip the tutorial right here.
    const bool guideIsOver = KGuideManager::Instance().GetCurProgress() == GuideStage::kOver;
    btnChangeArmy->GetNode()->SetActive(guideIsOver);
    goChangeFighting->SetActive(guideIsOver);
    btnSuitView->GetNode()->SetActive(guideIsOver);

    const bool offersTutor = OffersTutor();
    const bool hasMap = GamePlayerMng::Instance().bag.HaveDreamMap(dreamland->id);
    btnMap->GetNode()->SetActive(hasMap);
    btnTutor->GetNode()->SetActive(offersTutor);
    btnDaily->GetNode()->SetActive(!offersTutor && OffersDaily());
    // The tutorial and the daily run are never shown together, so they can share a slot. With a
    // map in the bag, the map button keeps the first slot and the other one takes the second;
    // without a map, the other one moves up into the first.
    for (const Ref<Button>& button : {btnTutor, btnDaily}) {
        button->GetNode()->SetLocalPosition(hasMap ? localTutor : localMap);
    }
}

bool DreamModelSelectUICtr::OffersTutor() const {
    return KGuideManager::Instance().GetCurProgress() == GuideStage::kOver &&
           GamePlayerMng::Instance().dreamlands.DreamlandHaveTutorial(dreamland->id);
}

// The daily record names one dreamland, so the button shows only in that one's lobby, and only
// after its progress has passed NormalProgress. The record is tested for null before it is read.
// Its status plays no part: a run already made today keeps its button, and BtnDailyClick tells the
// player.
bool DreamModelSelectUICtr::OffersDaily() const {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<DailyDreamlandModel> daily = player.dreamlands.GetDailyDreamland();
    return player.dreamlands.GetDreamlandProgress(dreamland->id) > TplDreamlandProgress::NormalProgress && daily &&
           daily->DreamlandId == dreamland->id && player.heroes.DoesSkinOpened();
}

// Keeps three things in step: the index that later runs are started with, the team on view and the
// choice in the game's set-up. UpdatePanel and the army picker both come through here.
void DreamModelSelectUICtr::ShowTeam(int teamIndex) {
    curTeamIndex = teamIndex;
    common->UpdateInfo(teamIndex);
    KGameSetupSingleton::Instance().SetArmyIndex(teamIndex);
}

void DreamModelSelectUICtr::ShowChallenges() {
    const PlayerDreamlands& progress = GamePlayerMng::Instance().dreamlands;
    const auto goals = progress.GetTpls(dreamland->id, PlayerDreamlands::GoalOrder::UnfinishedFirst);
    // It is all three lines or none: with two goals, every line is left blank. The test also keeps
    // the index below within the list.
    const bool enough = std::ssize(goals) >= eventLength;
    const std::array lines{tex1, tex2, tex3};
    for (int i = 0; i < eventLength; ++i) {
        lines[i]->SetText(enough ? goals[i]->GetDesc(progress.GetDreamlandEventInfoByEvent(*goals[i]), true) : "");
    }
    // This dot stands for rewards that can be claimed, not for the goals in the lines above.
    imgRedPoint->GetNode()->SetActive(DreamlandEventUICtr::HaveInfo(dreamland->id));
}

void DreamModelSelectUICtr::GetAchieveRes(const Json& body) {
    // A reply that comes while the panel is hidden is dropped whole, records included. UpdatePanel
    // sends a new request the next time it runs.
    if (!GetNode()->IsActiveInHierarchy() || !dreamland) return;
    GamePlayerMng::Instance().achievements.UpdtaeAchieveInfo(body.As<AchieveInfo>());
    ShowChallenges();
}

void DreamModelSelectUICtr::AskForReview() {
    KGuideManager& guide = KGuideManager::Instance();
    // Only a larger id gets past this line, so the question comes up at most once for a dreamland.
    // With 3 on record, opening 2 or 3 ends here, while opening 4 is recorded and goes on.
    if (guide.GetOpenDreamlandId() >= dreamland->id) return;
    // Recorded before the test below, so that dreamlands which never ask count as opened too.
    guide.SetOpenDreamlandId(dreamland->id);
    const bool asksHere = dreamland->id == TplDreamland::HuaShan || dreamland->id == TplDreamland::DaMo;
    if (!asksHere || guide.GetReviewStatus() != 0) return;
    CommonSureUICtr::ShowInfo(I18n::GetText("如果您喜欢Velmora，请给予我们一些宝贵的建议吧~"), I18n::GetText("前往"),
                              &OpenStorePage);
}

int DreamModelSelectUICtr::RequireLeader() const {
    const std::vector<int> heroIds = GamePlayerMng::Instance().teams.GetArmyHeros(curTeamIndex);
    // A team without heroes and a team whose first place holds 0 are both taken as having no
    // leader. For example, {0, 12} gives 0 although a second hero is there.
    const int leader = heroIds.empty() ? 0 : heroIds.front();
    if (leader == 0) KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::DreamSelect_Army));
    return leader;
}

// Serves the plain ladder, where `daily` is null, and the daily run, where it is the day's record.
// The leader is checked at this point, so a team changed since the lobby opened is judged as it is
// now.
void DreamModelSelectUICtr::OpenLadder(Shared<DailyDreamlandModel> daily) {
    const int leader = RequireLeader();
    if (leader == 0) return;
    if (!GamePlayerMng::Instance().heroes.OpenFaction(leader)) {
        KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_NoOpen));
        return;
    }
    DreamlandProgressRewardUICtr::Opendiff(dreamland->id, curTeamIndex, std::move(daily));
}

void DreamModelSelectUICtr::BtnServerClick() { OpenLadder(nullptr); }

void DreamModelSelectUICtr::BtnMapClick() {
    // Checked before the list of maps opens, so the player does not pick a map for a team that
    // cannot set out.
    if (RequireLeader() == 0) return;
    ItemSelectUICtr::ShowInfo(GamePlayerMng::Instance().bag.GetConDreamMaps(dreamland->id),
                              {this, &DreamModelSelectUICtr::ShowMap});
}

void DreamModelSelectUICtr::ShowMap(const Value& chosen) {
    mapSelect = chosen.As<Shared<JsonMapModel>>();
    // The run's data is put together when the player enters, not now, so it takes the team and the
    // map that are current at that moment.
    const Action<> start(this, [this] { GameMng::Instance().WantStartDream(getDreamData()); });
    EquipItemUIMng::Instance().ShowInfo(mapSelect).GetUI()->SetMapEnter(start);
}

void DreamModelSelectUICtr::BtnDailyClick() {
    // Fetched again rather than remembered, since the record may have changed or gone after the
    // button was shown.
    const Shared<DailyDreamlandModel> daily = GamePlayerMng::Instance().dreamlands.GetDailyDreamland();
    if (!daily) return;
    if (daily->Status != 0) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("今日已挑战"));
        return;
    }
    // OpenLadder goes along as the callback, so the leader is checked when the player goes on from
    // the daily view, not before it opens.
    EquipItemUIMng::Instance().ShowDaily(dreamland->id, daily, {this, &DreamModelSelectUICtr::OpenLadder});
}

void DreamModelSelectUICtr::BtnTutorClick() { DreamlandProgressRewardUICtr::OpenTutor(dreamland->id); }

void DreamModelSelectUICtr::BtnChangeArmyClick() {
    // The picker also hands over the heroes, but ShowTeam needs only the index.
    const ArmySelectUICtr::Callback show(this, [this](int teamIndex, const std::vector<int>&) { ShowTeam(teamIndex); });
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::ArmySelectUICtr, {show, curTeamIndex});
}

void DreamModelSelectUICtr::BtnSuiViewClick() { KUISingleton::Instance().OpenPopupNormal(KUIName_Game::SeeSuitUICtr); }

void DreamModelSelectUICtr::BtnMoreEventClick() { DreamlandEventUICtr::ShowInfo(dreamland); }

}  // namespace selvarn
