/*
 * Runs a teaching battle from loading to leaving. `Enter` keeps the battle's row and loads the
 * scene and then the map, each step continuing in a callback, until `StartBattling` sets up the
 * stage and hands the fight to `DreamBattleMng`. A defeat can go through `StartBattling` again
 * with the same figures, while a confirmed win either leaves at once or first waits for the
 * server. `awaitsAnswer` marks that wait, and whichever handler clears it carries on. `tutor` is
 * set from `Enter` to `Exit`, and the steps in between rely on it.
 */
#include "client/battle/teaching/TutorialLevelMng.h"

#include <algorithm>

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/actors/NpcLoadMng.h"
#include "client/battle/teaching/ITutorialData.h"
#include "client/core/KApp.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GameData.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/battle/popups/MapBattleWinUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// The scene's bundles fill the first half of the loading bar.
constexpr int kBarShare = 2;
/// Makes room for the battle's screen.
constexpr float kStageShift = 200;
/// Between two looks whether the reward popup has closed.
constexpr float kRewardCheckSeconds = 0.1f;

Ref<KSkelPeopleCtr> MakeTrainee(const Shared<TplHero>& hero) {
    return KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, KSkelMng::kFighter);
}

std::vector<int> ReadDeck(const std::string& text) {
    std::vector<int> cards;
    TplNpc::TranNpcAction(text, cards);
    return cards;
}

// The fight's numbers and deck come from the row, not from the account, which gives only the name.
// Each call makes a new model, so another try starts from the row's values and not from what the
// lost battle left.
Shared<BattleActorModel> MakePlayer(const TplTutorialEvent& battle) {
    const auto player = MakeShared<BattleActorModel>(GamePlayerMng::Instance().GetName(), eHeroFaction::YouXia, 1);
    player->SetMaxHandCount(DreamPlayerMng::maxHandCount).SetHeadId(battle.heroId);
    player->SetHpInfo(battle.hp, battle.maxHp).SetAtkInfo(battle.atk).SetDefInfo(battle.def);
    player->SetMpInfo(0).SetApInfo(battle.ap);
    player->InitCard(ReadDeck(battle.deck), 1, 1);
    return player;
}

// Joins three rows: the battle gives the numbers and the deck, the NPC its feature card, and the
// hero behind that NPC the name, faction and head.
Shared<BattleActorModel> MakeEnemy(const TplTutorialEvent& battle) {
    const Shared<TplNpc> row = TplNpc::GetTpl(battle.npcId);
    const Shared<TplHero> look = row->Tpl();
    const auto enemy = MakeShared<BattleActorModel>(look->GetName(), look->GetFaction(), 1);
    enemy->SetMaxHandCount(NpcLoadMng::Instance().GetMaxHandCount(eHeroFaction::HaoXia, 1)).SetHeadId(look->id);
    enemy->SetHpInfo(battle.npcHp).SetAtkInfo(battle.npcAtk).SetDefInfo(battle.npcDef);
    enemy->SetMpInfo(battle.npcAp).SetApInfo(battle.npcAp);
    enemy->SetSkillInfo(row->featureCard1, eMapEventType::Fighting);
    enemy->OpSpeicalEffect(eBattleSpecialType::NoSkill, false);
    enemy->InitCard(ReadDeck(battle.npcDeck), 1, 1);
    enemy->SetNpc(row);
    return enemy;
}

}  // namespace

void TutorialLevelMng::Init() {
    // `Enter` calls this for each battle, but the handlers stay registered after `Exit`; a second
    // registration would make each answer count twice.
    if (std::exchange(isInited, true)) return;
    KNetMng& net = KNetMng::Instance();
    net.OpEvent(KNetName::CallBack::TeachingEndRes, {this, &TutorialLevelMng::TeachingEndRes}, false);
    // A warning ends the wait as well, otherwise a refused report would keep the player in this
    // scene. Warnings that arrive outside the wait are ignored by `LeaveAfterReward`.
    net.OpEvent(KNetName::CallBack::WarningRes, {this, [this](const Json&) { LeaveAfterReward(); }}, false);
    // A broken connection has swallowed the answer, or the report itself. The account, which is fresh by now, tells.
    const KNetMng::Handler finish(this, [this](const Json&) {
        // The flag is cleared first because `BattlingFinsh` decides anew: if the account already
        // counts the win it leaves, and if not it sets the flag again and repeats the report.
        if (std::exchange(awaitsAnswer, false)) BattlingFinsh();
    });
    net.OpEvent(KNetName::CallBack::RefreshPlayerRes, finish, false);
}

void TutorialLevelMng::Enter(Shared<ISceneData> data) {
    const auto request = data.As<ITutorialData>();
    if (!request) return;
    Init();
    tutor = request->eventData;
    // The manager outlives its battles, so the mark of an earlier defeat has to be removed here.
    isAgain = false;
    const Action<> loadStage(this, [this] {
        // Both fighters' heroes are named for loading, since `LoadMapFinsh` makes their figures
        // right afterwards.
        const std::vector<int> heroes = {tutor->heroId, TplNpc::GetTpl(tutor->npcId)->heroId};
        DreamMapMng::Instance().LoadDreamMap(tutor->dreamland, heroes, {this, &TutorialLevelMng::LoadMapFinsh});
    });
    KResourceMng::Instance().LoadScenesRes(eSceneType::Dream, loadStage, kBarShare);
}

void TutorialLevelMng::Exit() {
    // The battle goes first, because it has borrowed the figures.
    DreamBattleMng::Instance().End(true);
    leftsCtr.clear();
    rightsCtr = nullptr;
    bgUICtr = nullptr;
    // From here on `GetAutoCard` answers 0, and a late call of `LeaveUnlessRewarding` does
    // nothing.
    tutor = nullptr;
    // An answer that arrives after this still updates the progress, but `LeaveAfterReward` returns
    // before it would use the view, which is gone.
    awaitsAnswer = false;
    Time::SetScale(1);
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound);
}

// The figures are made here and not in `StartBattling`, so that another try reuses them.
void TutorialLevelMng::LoadMapFinsh() {
    leftsCtr = {MakeTrainee(TplHero::GetTpl(tutor->heroId))};
    rightsCtr = MakeTrainee(TplNpc::GetTpl(tutor->npcId)->Tpl());
    LoadingMng::Instance().HideLoading();
    StartBattling();
}

void TutorialLevelMng::StartBattling() {
    // The stage has to come first, because `EnterBattling` takes the parent of the figures from
    // the view opened here.
    EnterMapSelect();
    EnterBattling();
}

void TutorialLevelMng::EnterMapSelect() {
    bgUICtr = KUISingleton::Instance().OpenWindow(KUIName_Dream::DreamlandUICtr).As<DreamlandUICtr>();
    bgUICtr->InitMapInfo(TplDreamland::GetTpl(tutor->dreamland));
    // The view keeps its shift for another try.
    if (!isAgain) bgUICtr->MoveInfo(kStageShift);

    const int count = static_cast<int>(leftsCtr.size());
    for (int index = 0; index < count; ++index) {
        // The parent is set before the scale, because a local scale of 1 is relative to it. On
        // another try this also brings back figures that the battle has moved.
        leftsCtr[index]->SetParent(bgUICtr->GetSkelParent());
        leftsCtr[index]->GetNode()->SetLocalScale(1);
        leftsCtr[index]->SetPos(bgUICtr->GetPos(ePointType::People, index, count, true), Space::World);
        leftsCtr[index]->PlayAnim(eAnimState::Standby);
    }
    rightsCtr->SetParent(bgUICtr->GetSkelParent());
    rightsCtr->GetNode()->SetLocalScale(1);
    // Index and count are read as in the loop above, from 0, so the enemy stands in the second of
    // three places.
    rightsCtr->SetPos(bgUICtr->GetPos(ePointType::People, 1, 3, false), Space::World);
    rightsCtr->SetDir(true);
    rightsCtr->PlayAnim(eAnimState::Standby);
}

void TutorialLevelMng::EnterBattling() {
    const auto battle = MakeShared<BattleInitData>();
    battle->SetLeftAnim(leftsCtr).SetRightAnim(rightsCtr);
    battle->FigureHome = bgUICtr->GetSkelParent();
    battle->SetLeftAcotr(MakePlayer(*tutor)).SetRightActor(MakeEnemy(*tutor));
    // The tips are passed only after a defeat; the first try gets an empty text.
    battle->SetTutor(tutor->desc, isAgain ? tutor->GetTips() : "");
    DreamBattleMng::Instance().ChangeGameState(eBattleState::InitBattle, battle);
}

int TutorialLevelMng::GetAutoCard(bool isPlayer) const {
    if (!tutor) return 0;
    return isPlayer ? tutor->card : tutor->npcCard;
}

void TutorialLevelMng::BattleWin() { MapBattleWinUICtr::OpInfo({}, false); }

void TutorialLevelMng::BattlingDefeat(bool again) {
    KNetMng::Instance().RequireInfo(KNetName::Require::TutorialDefeatReq, Json::Object({{"TutorialId", tutor->id}}),
                                    true);
    KWaitSerUIMng::Instance().Hide();  // Nothing depends on the answer.
    if (!again) return;
    // Must be set before `StartBattling`, where it prevents a second shift of the view and adds
    // the tips.
    isAgain = true;
    StartBattling();
}

void TutorialLevelMng::BattlingFinsh() {
    if (!IsFirstPass()) return Leave();
    // Set before the request goes out, so that the handler of the answer finds it.
    awaitsAnswer = true;
    KNetMng::Instance().RequireInfo(KNetName::Require::TeachingEndReq,
                                    Json::Object({{"DreamlandId", tutor->dreamland}}), true);
}

bool TutorialLevelMng::IsFirstPass() const {
    const auto battles = TplTutorialEvent::GetTpls(tutor->dreamland);
    const auto place = std::ranges::find(battles, tutor) - battles.begin();
    // The progress counts passed battles, while the place counts from 0. For the second battle, at
    // place 1, a progress of 1 means that it is new, and a progress of 2 that it has been passed
    // before.
    return GamePlayerMng::Instance().dreamlands.DreamlandGetTutorialProgress(tutor->dreamland) <= place;
}

void TutorialLevelMng::TeachingEndRes(const Json& body) {
    const auto first = [](const std::vector<int>& progress) { return progress.empty() ? 0 : progress.front(); };
    std::vector<int>& progress = GamePlayerMng::Instance().model->Teaching;
    // Has to be read before the assignment below, because `progress` refers to the account's own
    // list. An empty list counts as 0.
    const int before = first(progress);
    progress = body.Get<std::vector<int>>("TeachingProgress");
    // Tracked only when the first entry goes from 0 to 1, so later battles and repeated answers
    // don't count again.
    if (before == 0 && first(progress) == 1) KSDKManager::Instance().TrackStandardEvent(StandardEventType::ContentView);
    LeaveAfterReward();
}

void TutorialLevelMng::LeaveAfterReward() {
    // Clearing the flag lets only one answer start the repeated check, even if a result and a
    // warning both arrive.
    if (!std::exchange(awaitsAnswer, false)) return;
    // The view goes with the scene, and these calls with it.
    bgUICtr->CallRepeating(kRewardCheckSeconds, kRewardCheckSeconds, {this, &TutorialLevelMng::LeaveUnlessRewarding});
}

void TutorialLevelMng::LeaveUnlessRewarding() {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    // While the reward popup is on top, this call does nothing and the next one looks again.
    // `tutor` is tested because `Leave` reads it.
    if (tutor && !(top && top->Same(KUIName_UnLessLogin::GetNormalRewardUICtr))) Leave();
}

void TutorialLevelMng::Leave() {
    // The row is read before the change of scene, because `Exit` drops it.
    const auto data = MakeShared<GameData>();
    data->dreamid = tutor->dreamland;
    data->preType = eSceneType::TutorialBattling;
    KApp::Instance().EnterScene(eSceneType::Game, data);
}

}  // namespace selvarn
