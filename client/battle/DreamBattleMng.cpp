/*
 * Runs a battle as a state machine, from the opening through the rounds to a win, a loss, an
 * escape or a revive. `ChangeGameState` stores the new state and raises it as an event, and the
 * handler registered in `Init` does the work on the two sides and the screen, often moving on to
 * the next state itself. `ChangeCtr` ends a turn, `StartRoundAnim` announces the next one and
 * `AnotherStartRound` begins it. Delayed steps remember `epoch`, which a revive and the end of the
 * battle raise, so that steps left over from before do nothing.
 */
#include "client/battle/DreamBattleMng.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/actors/RightBAC.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/BlackMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/panels/KUIName.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {
namespace {

/// The seconds that one card needs to move in the hand.
constexpr float kCardMoveSeconds = 0.1f;
/// The loser lies on the ground that long before the result shows.
constexpr float kResultSeconds = 1;
// How long the fleeing enemy's figure keeps moving before `End` takes the battle down.
constexpr float kFlightSeconds = 0.5f;
/// The player's third.
constexpr int kRescueRound = 5;

// The kinds of revive.
constexpr int kReviveByItem = 1;
// The kind for a fall before the guide is over, when neither the item nor the lesson applies.
constexpr int kReviveByGuide = 2;
/// In the fight that teaches a card. It starts over, with both sides healed.
constexpr int kReviveForLesson = 3;
// Compared for equality, so the lesson comes at a count of exactly 2 and not at a later one.
constexpr int kFightsBeforeLesson = 2;

std::string GetReviveLine(int kind) {
    switch (kind) {
        case kReviveByItem:
            return I18n::GetText("当少年倒地时，当初他选择的道具起了作用，少年复活了。");
        case kReviveByGuide:
            return I18n::GetText("Selvarn险恶，少年似乎需要更多的磨砺。");
        case kReviveForLesson:
            return I18n::GetText("少年必须快速领悟") + KTool::ChangeStrColor(I18n::GetText("谭腿"), ColorConst::Red) +
                   I18n::GetText("的精髓");
        default:
            return {};
    }
}

/// Nothing when the player's death is final.
std::optional<int> GetReviveKind() {
    const DreamPlayerMng& team = DreamPlayerMng::Instance();
    // Asked before the guide, so the item is what revives the player, and is used up, even while
    // the guide still runs.
    if (team.bag.HaveDreamItem(TplItem::shiziJia)) return kReviveByItem;
    if (KGuideManager::Instance().GetCurProgress() >= GuideStage::kOver) return std::nullopt;
    return team.history.GetFightingCount() == kFightsBeforeLesson ? kReviveForLesson : kReviveByGuide;
}

// A value that is empty or holds something other than a bool counts as false, so a state may be
// entered without an argument.
bool IsTrue(const Value& flag) { return flag.TryAs<bool>().value_or(false); }

}  // namespace

// Must have run before the first `ChangeGameState`, which only raises events: without these
// handlers the state would change and nothing would follow.
void DreamBattleMng::Init() {
    using enum eBattleState;
    KEventSingleton::ResEvent(InitBattle, {this, &DreamBattleMng::InitBattleInfo});
    KEventSingleton::ResEvent(LeftBattleStart, {this, &DreamBattleMng::OnLeftBattleStart});
    KEventSingleton::ResEvent(RightBattleStart, {this, &DreamBattleMng::OnRightBattleStart});
    KEventSingleton::ResEvent(LeftStartRound, {this, &DreamBattleMng::OnLeftStartRound});
    KEventSingleton::ResEvent(LeftCtr, {this, &DreamBattleMng::OnLeftCtr});
    KEventSingleton::ResEvent(LeftEndRound, {this, &DreamBattleMng::OnLeftEndRound});
    KEventSingleton::ResEvent(RightStartRound, {this, &DreamBattleMng::OnRightStartRound});
    KEventSingleton::ResEvent(RightCtr, {this, &DreamBattleMng::OnRightCtr});
    KEventSingleton::ResEvent(RightEndRound, {this, &DreamBattleMng::OnRightEndRound});
    KEventSingleton::ResEvent(BattleResult, {this, &DreamBattleMng::OnBattleResult});
    KEventSingleton::ResEvent(ExitBattle, {this, &DreamBattleMng::OnExitBattle});
    KEventSingleton::ResEvent(Escaping, {this, &DreamBattleMng::OnEscaping});
    KEventSingleton::ResEvent(StartRevive, {this, &DreamBattleMng::OnStartRevive});
    KEventSingleton::ResEvent(LeftReviving, {this, &DreamBattleMng::OnLeftReviving});
}

// Takes effect at the next `InitBattle`; a battle that is running keeps the screen it began with.
void DreamBattleMng::UseScreen(const Ref<IBattleScreen>& screen) { otherScreen = screen; }

void DreamBattleMng::ChangeGameState(eBattleState gameState, const Value& model) {
    // Nothing gets past these two states from here. They are left by writing `curState` directly:
    // `End` sets `None`, and `DialogFinish` sets `LeftReviving`.
    if (curState == eBattleState::Escaping || curState == eBattleState::StartRevive) return;
    // Once the result stands, a late round change or a second death cannot replace it.
    if (curState == eBattleState::BattleResult && gameState != eBattleState::ExitBattle) return;
    if (gameState != eBattleState::InitBattle && !(leftCtr && rightCtr)) return;
    // Set before the event, because handlers read it and may change the state again.
    // `LeftStartRound`, for example, usually moves on to `LeftCtr` inside its own event, so the
    // state can be a later one when this call returns.
    curState = gameState;
    KEventSingleton::RunEvent(gameState, model);
}

bool DreamBattleMng::IsGameState(eBattleState state) const { return curState == state; }

eBattleState DreamBattleMng::GetGameState() const { return curState; }

eBattleState DreamBattleMng::GetCurState() const { return curState; }

int DreamBattleMng::GetCurRound() const { return curRound; }

// True from the moment the left side is made in `InitBattleInfo` until `End` drops it.
bool DreamBattleMng::IsBattling() const { return bool(leftCtr); }

bool DreamBattleMng::IsReviving() const {
    return curState == eBattleState::StartRevive || curState == eBattleState::LeftReviving;
}

// A revive counts as over because nobody may act during it; the fight goes on once the state is
// `LeftCtr` again. `Escaping` does not count.
bool DreamBattleMng::BattleIsOver() const {
    return curState == eBattleState::BattleResult || curState == eBattleState::ExitBattle || IsReviving();
}

const Ref<BattleActorCtr>& DreamBattleMng::Left() const { return leftCtr; }

const Ref<BattleActorCtr>& DreamBattleMng::Right() const { return rightCtr; }

const Ref<BattleActorCtr>& DreamBattleMng::GetActorCtr(bool isLeft) const { return isLeft ? leftCtr : rightCtr; }

Ref<BattleActorCtr> DreamBattleMng::GetAnotherCtr(const Ref<BattleActorCtr>& self) const {
    // For the left side the comparison is false and gives the right one; for the right side it is
    // true and gives the left. Null gives null.
    return self ? GetActorCtr(self != leftCtr) : nullptr;
}

const Ref<IBattleScreen>& DreamBattleMng::UICtr() const { return uiCtr; }

const Shared<MapItemData>& DreamBattleMng::MapEventData() const { return mapEventData; }

bool DreamBattleMng::IsWinType(eMapEventType type) const {
    return mapEventData && mapEventData->EventData && mapEventData->EventData->Type == type;
}

bool DreamBattleMng::IsHuoBanSave(bool needRound) const {
    // `curRound` counts the turns of both sides, so with alternating turns that the player begins,
    // 5 is reached at the player's third.
    return IsWinType(eMapEventType::SaveHuoBan) && (!needRound || curRound >= kRescueRound);
}

void DreamBattleMng::PlayerStartSelectCard(eSelectCardType type, int cardType) {
    uiCtr->PlayerStartSelectCard(type, cardType);
}

void DreamBattleMng::PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) {
    uiCtr->PlayerSelectCardAddPower(cardType, power);
}

void DreamBattleMng::ContinueAfter(float seconds, Action<> action) {
    // With `epoch` at 4 when the wait begins, a revive or an end in the meantime makes it 5, and
    // the action is dropped.
    const auto resume = [this, began = epoch, action] {
        if (epoch == began) action();
    };
    KTool::WaitTime(seconds, {this, resume});
}

// The opening.

void DreamBattleMng::InitBattleInfo(const Value& data) {
    const auto battle = data.As<Shared<BattleInitData>>();
    // Before anything else, so that a battle which cannot be shown has not taken the figures.
    uiCtr = OpenScreen();
    if (!uiCtr) {
        // `ChangeGameState` has already stored `InitBattle`, which would otherwise remain as the
        // state of a battle that never began.
        curState = eBattleState::None;
        throw Error("a battle cannot begin, because its screen did not open");
    }
    KApp::EnterBattle(true);
    curRound = 0;
    // `End` does not clear it, so an extra round granted in the last turn of one battle would
    // carry over into the next.
    IsHaveExtraRound = false;
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_battling_bgsound);
    DreamPlayerMng::Instance().EnterBattle();
    mapEventData = battle->MapEventData;
    leftCtr = GenerateBattleActor(true, battle->LeftActor, battle->LeftHeroCtr);
    rightCtr = GenerateBattleActor(false, battle->RightActor, battle->RightHeroCtr);
    leftCtr->Figures().SetHome(battle->FigureHome);
    // Both sides have been made by now, so a start that asks for its opponent finds one.
    leftCtr->InitBattingStart(uiCtr->GetActorParent(), uiCtr);
    rightCtr->InitBattingStart(uiCtr->GetActorParent(), uiCtr);
    uiCtr->InitBattleInfo(battle);
}

Ref<IBattleScreen> DreamBattleMng::OpenScreen() const {
    if (otherScreen) return otherScreen;
    const Ref<KUIPanel> panel = KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::MapBattlingUICtr);
    // Null if the panel did not open or is no battle screen; `InitBattleInfo` then throws. The
    // reference is tied to the panel, as the object that owns the interface.
    auto* screen = dynamic_cast<IBattleScreen*>(panel.Get());
    return screen ? Ref<IBattleScreen>(screen, *panel) : nullptr;
}

Ref<BattleActorCtr> DreamBattleMng::GenerateBattleActor(bool isLeft, const Shared<BattleActorModel>& model,
                                                        const std::vector<Ref<KSkelPeopleCtr>>& skels) {
    const Ref<Node> node = KLoad::GetNoneUIGo(isLeft ? "ActorCtr_left" : "ActorCtr_right");
    // Before the figures come, which keep their places: the screen may be smaller than the canvas.
    node->SetParent(uiCtr->GetActorParent());
    using Side = Ref<BattleActorCtr>;
    const Side side = isLeft ? Side(node->AddComponent<LeftBAC>()) : Side(node->AddComponent<RightBAC>());
    side->Init(model);
    return side->SetAnim(skels);
}

void DreamBattleMng::RealStart() {
    ChangeGameState(eBattleState::LeftBattleStart);
    // The enemy's start waits until the player's hand has had time to move. The count is taken
    // after the left side's start, so it includes cards dealt there.
    ContinueAfter(GetWaitTimerByHandCard(), {this, [this] { ChangeGameState(eBattleState::RightBattleStart); }});
}

float DreamBattleMng::GetWaitTimerByHandCard() const {
    const auto cards = static_cast<float>(leftCtr ? leftCtr->Cards().GetListHaneCountNOZero() : 0);
    // The first card takes 0.1 seconds and each further one adds 0.15, with 0.01 on top: five
    // cards give (4 * 1.5 + 1) * 0.1 + 0.01 = 0.71.
    return ((cards - 1) * 1.5f + 1) * kCardMoveSeconds + 0.01f;
}

void DreamBattleMng::OnLeftBattleStart(const Value&) {
    leftCtr->BattleStart();
    leftCtr->Trigger(eTimingType::BattleStart, eActorType::Self, {}, false);
    uiCtr->LeftBattleStart();
}

void DreamBattleMng::OnRightBattleStart(const Value&) {
    rightCtr->BattleStart();
    // The enemy begins the first round from here, or when its opening skill is over.
    rightCtr->Trigger(eTimingType::BattleStart, eActorType::Self, {}, false);
    uiCtr->RightBattleStart();
}

// The rounds.

void DreamBattleMng::OnLeftStartRound(const Value& isFirst) {
    // The side is told the opposite of `isFirst`. `AnotherStartRound` passes false, so for rounds
    // begun there it gets true.
    const bool endsAtOnce = leftCtr->StartRound(!IsTrue(isFirst));
    uiCtr->LeftStartRound(IsTrue(isFirst));
    // When the round ends at once the state stays `LeftStartRound` and `curRound` is not raised.
    // `ChangeCtr` still takes that state for the player's turn.
    if (!endsAtOnce) ChangeGameState(eBattleState::LeftCtr);
}

void DreamBattleMng::OnLeftCtr(const Value&) {
    // Raised once per turn of either side, so with alternating turns that the player begins, the
    // player has 1, 3, 5 and the enemy 2, 4, 6.
    ++curRound;
    uiCtr->LeftCtr();
}

void DreamBattleMng::OnLeftEndRound(const Value& isExtraRound) {
    leftCtr->EndRound(IsTrue(isExtraRound));
    uiCtr->LeftEndRound();
}

void DreamBattleMng::OnRightStartRound(const Value&) {
    // Read before the round starts, because the start itself may change the effects.
    // `RoundEndsAnyway` needs to know how the turn began.
    rightBeganStunned = rightCtr->HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    // The enemy acts from within its round's start, and may even end the round there. It is counted all the same.
    rightCtr->StartRound(true);
    uiCtr->RightStartRound();
    ChangeGameState(eBattleState::RightCtr);
}

void DreamBattleMng::OnRightCtr(const Value&) { ++curRound; }

void DreamBattleMng::OnRightEndRound(const Value& isExtraRound) {
    rightCtr->EndRound(IsTrue(isExtraRound));
    uiCtr->RightEndRound();
}

// Ends the turn of the side that is acting. False means that nothing was done, for instance
// because its figures are still attacking, and the caller has to ask again if the turn is still to
// end.
bool DreamBattleMng::ChangeCtr() {
    if (BattleIsOver() || !IsBattling()) return false;
    const bool isLeft = curState == eBattleState::LeftStartRound || curState == eBattleState::LeftCtr;
    if (GetActorCtr(isLeft)->Figures().IsAttacking()) return false;
    // A wish to flee is carried out when the turn ends, and takes the place of `LeftEndRound`: the
    // side's `EndRound` is not run.
    if (isLeft && leftCtr->GetWantEscale()) {
        ChangeGameState(eBattleState::Escaping, true);
        return true;
    }
    // The flag is only passed on here; `AnotherStartRound` uses it up.
    ChangeGameState(isLeft ? eBattleState::LeftEndRound : eBattleState::RightEndRound, IsHaveExtraRound);
    // The round's end has struck the player down, and the revive decides who acts next.
    if (IsReviving()) return true;
    if (isLeft) {
        // Measured after the left side's round has ended, so the wait fits the hand as that end
        // has left it.
        ContinueAfter(GetWaitTimerByHandCard(), {this, &DreamBattleMng::StartRoundAnim});
    } else {
        StartRoundAnim();
    }
    return true;
}

void DreamBattleMng::SetExtraRound() { IsHaveExtraRound = true; }

void DreamBattleMng::StartRoundAnim() {
    // Says who acts next without clearing the flag. After `LeftEndRound` it gives the enemy, or
    // the player again with an extra round; after `RightEndRound` the other way round.
    // `AnotherStartRound` must still find the flag to come to the same answer.
    const bool isLeft = (curState == eBattleState::RightEndRound) != IsHaveExtraRound;
    // The screen calls this back in its own time, so it needs the same check of `epoch` as
    // `ContinueAfter`.
    const auto finish = [this, began = epoch] {
        if (epoch == began) AnotherStartRound();
    };
    uiCtr->StartRoundAnim(isLeft, {this, finish});
}

void DreamBattleMng::AnotherStartRound() {
    // A result does not raise `epoch`, so an announcement that was under way can still finish
    // after it.
    if (curState == eBattleState::BattleResult) return;
    // Compared with `LeftEndRound` because an enemy turn that ended within its own start may have
    // moved on to `RightCtr`. That still leads to the player, or back to the enemy with an extra
    // round. The exchange uses up the flag, so one grant gives one round.
    const bool isLeft = (curState == eBattleState::LeftEndRound) == std::exchange(IsHaveExtraRound, false);
    ChangeGameState(isLeft ? eBattleState::LeftStartRound : eBattleState::RightStartRound, false);
}

bool DreamBattleMng::RoundEndsAnyway(const Ref<BattleActorCtr>& side) const {
    // For the enemy this holds only during the start of a turn that began stunned; from `RightCtr`
    // on it is false, though the flag keeps its value until the next start.
    return side->IsUser() || (curState == eBattleState::RightStartRound && rightBeganStunned);
}

// Death and revival.

void DreamBattleMng::ActorDead(bool left) {
    // The first death decides. When one blow fells both sides, the second report finds the state
    // changed and is ignored.
    if (curState == eBattleState::BattleResult || IsReviving()) return;
    // Both may have fallen, whichever bar has run out first.
    const bool playerDied = left || leftCtr->Health().GetCurHp() < 1;
    if (const std::optional<int> revive = playerDied ? GetReviveKind() : std::nullopt) {
        // The kind travels as the event's argument, and `OnStartRevive` reads it back as a number.
        ChangeGameState(eBattleState::StartRevive, *revive);
    } else {
        ChangeGameState(eBattleState::BattleResult, playerDied);
    }
}

void DreamBattleMng::ShowLosses() { uiCtr->UpdateAllUIInfo(BarMove::Slide); }

void DreamBattleMng::OnStartRevive(const Value& kind) {
    // Drops waits and announcements that are still pending, so that the next round does not begin
    // behind the dialog.
    ++epoch;
    ShowLosses();
    leftCtr->AllHeroPlayAnim(eAnimState::Dead);
    // Kept in a member because `OnLeftReviving` comes after the dialog and is given no argument.
    revivingState = KTool::TranToInt(kind);
    if (revivingState == kReviveByItem) DreamPlayerMng::Instance().bag.RemoveDreamItem(TplItem::shiziJia);
    DialogMng::Instance().ShowInfo(GetReviveLine(revivingState), {this, &DreamBattleMng::DialogFinish});
}

void DreamBattleMng::DialogFinish() {
    // A repeated answer, or one that comes after `End`, finds another state and does nothing.
    if (curState != eBattleState::StartRevive) return;
    // Not by `ChangeGameState`, which refuses everything while the dialog is up.
    curState = eBattleState::LeftReviving;
    KEventSingleton::RunEvent(curState, {});
}

void DreamBattleMng::OnLeftReviving(const Value&) {
    leftCtr->Health().OpCurHp(leftCtr->Health().GetMaxHp(), Change::Set);
    if (revivingState == kReviveForLesson) rightCtr->Health().OpCurHp(rightCtr->Health().GetMaxHp(), Change::Set);
    BlackMng::Instance().Show(true);
    // The fight goes on from the callback and not from here. Until then the state is
    // `LeftReviving`, and `ChangeCtr` refuses to end a turn.
    BlackMng::Instance().Hide({this, &DreamBattleMng::ResumeAfterRevive}, {});
}

void DreamBattleMng::ResumeAfterRevive() {
    // The battle may have ended while the screen was black, and the sides used below would then be
    // gone.
    if (curState != eBattleState::LeftReviving) return;
    leftCtr.As<LeftBAC>()->DropWishes();
    leftCtr->Reviving();
    rightCtr->Reviving();
    uiCtr->LeftReviving();
    // Goes straight to the player's turn, whoever was acting at the fall. `LeftStartRound` is
    // skipped, so the side's `StartRound` is not run, but `curRound` still goes up.
    ChangeGameState(eBattleState::LeftCtr);
}

// The end.

void DreamBattleMng::OnBattleResult(const Value& playerDied) {
    ShowLosses();
    // The health is checked as well, so the player loses at 0 even if the argument is false or
    // absent.
    const bool lost = IsTrue(playerDied) || leftCtr->Health().GetCurHp() < 1;
    // `lost` also picks the side: true is the left one, the player.
    GetActorCtr(lost)->Dead();
    ContinueAfter(kResultSeconds, {this, lost ? &DreamBattleMng::BattleLost : &DreamBattleMng::BattleWon});
}

void DreamBattleMng::BattleWon() {
    // Comes before the health is read below, so a change that this timing makes to it is carried
    // into the map.
    leftCtr->Trigger(eTimingType::BattleWin, eActorType::Self, {}, false);
    if (DreamMapMng::Instance().OnDreaming()) {
        DreamMapMng::Instance().GetFloor().BattleWin(mapEventData, leftCtr->Health().GetCurHp());
    } else {
        TutorialLevelMng::Instance().BattleWin();
    }
}

void DreamBattleMng::BattleLost() {
    // Only a defeat within a run is reported to the server; the defeat is shown either way.
    if (const Shared<DreamInfo> run = DreamMapMng::Instance().Info) {
        const Json body = Json::Object({{"DreamlandId", run->Id},
                                        {"DreamlandType", run->Type},
                                        {"Star", static_cast<int>(run->diff)},
                                        {"Floor", run->CurFloor},
                                        {"NpcId", rightCtr->Model()->npc->id}});
        KNetMng::Instance().RequireInfo(KNetName::Require::DreamlandDefeatReq, body, true);
        // It has no reply.
        KWaitSerUIMng::Instance().Hide();
    }
    uiCtr->ShowDefeat();
}

void DreamBattleMng::OnEscaping(const Value& playerEscapes) {
    // Has to come first: when the player escapes, `End` drops `leftCtr` further down.
    DreamPlayerMng::Instance().numbers.SetCurHp(leftCtr->Health().GetCurHp());
    if (IsTrue(playerEscapes)) {
        LeaveByEscape(true);
    } else {
        // The enemy's figure may be missing; the escape then takes the same time without it.
        if (const Ref<KSkelPeopleCtr> figure = rightCtr->Figures().GetFirstOne()) {
            figure->SetDir(false);
            figure->PlayAnim(eAnimState::Move);
        }
        // In the meantime the state is `Escaping`, so `ChangeGameState` lets no other step in.
        ContinueAfter(kFlightSeconds, {this, [this] { LeaveByEscape(false); }});
    }
    // When the player escapes, `End` has already run by now, but it leaves `uiCtr` set.
    uiCtr->Escaping();
}

void DreamBattleMng::LeaveByEscape(bool playerEscapes) {
    // `End` does not touch `mapEventData`, so the cell can still be settled afterwards.
    End(false);
    if (!mapEventData) return;
    // After the player's escape the event keeps the state it had; after the enemy's it is
    // finished.
    const eMapEventState state = playerEscapes ? mapEventData->EventData->State : eMapEventState::FinishSusNoClick;
    DreamMapMng::Instance().GetFloor().FinishMapEvent(mapEventData->Pos, state);
}

void DreamBattleMng::OnExitBattle(const Value& exitDream) { End(IsTrue(exitDream)); }

// Takes down the battle from whatever state it is in. A second call finds no sides and skips their
// part, and pending steps are dropped by the raised `epoch`.
void DreamBattleMng::End(bool exitDream) {
    ++epoch;
    if (leftCtr) {
        uiCtr->EndUIInfo();
        leftCtr->End();
        rightCtr->End();
    }
    leftCtr = nullptr;
    rightCtr = nullptr;
    // Written directly, since `ChangeGameState` would refuse to leave `Escaping`.
    curState = eBattleState::None;
    curRound = 0;
    KApp::EnterBattle(false);
    // The map's music returns only if the player stays in the dream.
    if (!exitDream) KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_map_bgsound);
}

DreamBattleMng::AtkDefInfo DreamBattleMng::GetRealAtkDefInfo() const {
    // Both sides must exist, so this may be asked only between the opening and `End`.
    return {leftCtr->Damage().GetAtk(false), leftCtr->Damage().GetDef(), rightCtr->Damage().GetAtk(false),
            rightCtr->Damage().GetDef()};
}

DreamBattleMng::AtkDefInfo DreamBattleMng::GetCalAtkDefInfo() const {
    const auto [leftAtk, leftDef, rightAtk, rightDef] = GetRealAtkDefInfo();
    // Each value is what remains after the opposing one, and never below 0. With 10 attack and 3
    // defence on the left against 6 and 4 on the right, the result is 6, 0, 3, 0.
    return {std::max(leftAtk - rightDef, 0), std::max(leftDef - rightAtk, 0), std::max(rightAtk - leftDef, 0),
            std::max(rightDef - leftAtk, 0)};
}

}  // namespace selvarn
