/*
 * Runs the enemy's side of a battle without input. SkillTimming sends its own battle start to
 * OpenBattle, its own round start to TakeTurn, and other timings that the skill watches to React.
 * NormalAttackEnd and PlayNextCard then work through the hand, one card per finished attack, until
 * it is empty and control passes over. The field state carries a rage from CutHpTrigger, which
 * marks it, to RealChangeState, which swaps skill and deck. The flag for flight silences the
 * timings and starts a repeated wait that ends in the escape.
 */
#include "client/battle/actors/RightBAC.h"

#include <algorithm>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Log.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr int kFirstNamelessCard = 5001;
constexpr int kLastNamelessCard = 5029;
/// Cards that draw each other would keep its round going for ever. No round without such a ring comes near this.
constexpr int kMaxPlaysInRound = 30;
constexpr float kRageHealth = 0.5f;
constexpr char kFlightWaitId[] = "npcwaitinfo";
constexpr float kFlightWaitSeconds = 1;
constexpr float kIntentRowHeight = 50;
constexpr float kIntentGap = 10;

/// The affixes with which each of its hits leaves a buff on the player.
constexpr std::pair<int, int> kAilmentsOnHit[] = {{MapAffix::kBurningHits, TplBuff::Fire},
                                                  {MapAffix::kFreezingHits, TplBuff::Ice},
                                                  {MapAffix::kPoisoningHits, TplBuff::Drug}};

float GetAffix(int type) { return DreamMapMng::Instance().GetAffixes().GetMapAffixValue(type); }

int RaiseByAffix(int amount, int type) {
    // A value of 0.25 turns 10 into 12.5 and so 13; a value of 0 changes nothing.
    return KTool::FloatCelling((1 + GetAffix(type)) * static_cast<float>(amount));
}

/// A side has fallen, and the attack that will show it is still running.
bool IsDeathOnItsWay() {
    const BattleActorCtr& player = *DreamBattleMng::Instance().Left();
    const BattleActorCtr& enemy = *DreamBattleMng::Instance().Right();
    // The smaller health tells whether either side is down. Once both figures have stopped
    // attacking this is false, even with a side at 0.
    return std::min(player.Health().GetCurHp(), enemy.Health().GetCurHp()) < 1 &&
           (player.Figures().IsAttacking() || enemy.Figures().IsAttacking());
}

void BeginFirstRound() { DreamBattleMng::Instance().ChangeGameState(eBattleState::LeftStartRound, true); }

}  // namespace

void RightBAC::Init(const Shared<BattleActorModel>& newModel) {
    BattleActorCtr::Init(newModel);
    // CutHpTrigger marks a rage from Normal alone, and nothing else sets Normal, so a rage comes
    // once per Init.
    state = eNpcState::Normal;
    // The action is bound to this object, so End has to take it off again with an equal one.
    KEventSingleton::Instance().AddEvent(KEventName::NpcChangeStart, Action<>(this, &RightBAC::ChangeState));
}

void RightBAC::End() {
    KEventSingleton::Instance().RemoveEvent(KEventName::NpcChangeStart, Action<>(this, &RightBAC::ChangeState));
    BattleActorCtr::End();
}

Shared<SkillModel> RightBAC::GetSkill() const { return model->skills.empty() ? nullptr : model->skills.front(); }

bool RightBAC::haveRun() const { return HaveSpecialEffect(eBattleSpecialType::NpcReadRun); }

bool RightBAC::IsUser() const { return false; }

// In a later round than rageRound the rage may still be due, but it no longer counts as breaking
// the running one.
bool RightBAC::IsChangingState() const { return IsRageDue() && DreamBattleMng::Instance().GetCurRound() == rageRound; }

bool RightBAC::IsRageDue() const { return state == eNpcState::ChangingTrigger || state == eNpcState::ChangeStart; }

bool RightBAC::GetNeedShuffle() const { return false; }

Vec2 RightBAC::GetLocalScale() const { return {-1, 1}; }

Vec2 RightBAC::GetBBPos(int slot) const { return DreamMapMng::Instance().GetScreen().GetBBPos(false, slot); }

// Its skill and its turn.

void RightBAC::SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    // A fleeing enemy gets no turn, so nothing here plays its hand or ends its round.
    if (haveRun()) return;
    const Shared<SkillModel> skill = GetSkill();
    const Shared<TplGeneralCard> script = skill ? skill->TplGen() : nullptr;
    if (source == eActorType::Self && timing == eTimingType::BattleStart) {
        OpenBattle(script);
    } else if (source == eActorType::Self && timing == eTimingType::RoundStart) {
        TakeTurn(script);
    } else if (script && source == script->timingTarget) {
        React(*script, timing, info, chain);
    }
}

bool RightBAC::OpensWithSkill(const Shared<TplGeneralCard>& script, eTimingType start) const {
    return script && (script->timing == start || script->timing == eTimingType::BattleOrRoundStart) &&
           script->timingTarget == eActorType::Self && !HaveSpecialEffect(eBattleSpecialType::NoSkill);
}

void RightBAC::OpenBattle(const Shared<TplGeneralCard>& script) {
    if (const int autoCard = TutorialLevelMng::Instance().GetAutoCard(false); autoCard > 0) {
        BattleActions::PlayScript(false, autoCard);
    }
    if (!OpensWithSkill(script, eTimingType::BattleStart)) {
        // Without an opening skill the first round has to start from here; with one, it starts
        // through finish, so that the skill is shown first.
        BeginFirstRound();
        return;
    }
    BattleActions::PlaySkillHaveAnim(this, GetSkill(),
                                     {.must = true, .normalAttackEnd = false, .finish = &BeginFirstRound});
    ShowHudInfo(script->GetName());
}

void RightBAC::TakeTurn(const Shared<TplGeneralCard>& script) {
    // Cleared before the rage can return early, so that a damage skill may fire again in the new
    // round.
    timingDamgeMore = false;
    if (IsRageDue()) {
        // Both due states end up as ChangeStart, which makes NormalAttackEnd close the round after
        // the change. The return leaves out the opening skill and the discards.
        state = eNpcState::ChangeStart;
        RealChangeState();
        return;
    }
    if (OpensWithSkill(script, eTimingType::RoundStart)) {
        BattleActions::PlaySkillHaveAnim(this, GetSkill(), {.must = true});
        ShowHudInfo(script->GetName());
    } else {
        NormalAttackEnd();
    }
    StartRoundAffixDeal();
}

void RightBAC::React(const TplGeneralCard& script, eTimingType timing, const Value& info, const TriggerChain& chain) {
    if (timing != script.timing) {
        if (timing != eTimingType::GetDamage || script.timing != eTimingType::DamgeMore) return;
        // With timingValue 0.3 and 55 maximum health the threshold is 16.5 rounded up to 17, so 16
        // damage in the round is not enough. timingDamgeMore then holds back further firing until
        // TakeTurn.
        const int threshold = KTool::FloatCelling(script.timingValue * static_cast<float>(Health().GetMaxHp()));
        if (timingDamgeMore || model->curRoundGetDamage < threshold) return;
        timingDamgeMore = true;
    }
    const int record = KTool::TranToInt(info);
    // Needs the exact count: a timingValue of 3 fires at 3 and not at 4.
    if (timing == eTimingType::UseHandCount && script.timingValue != static_cast<float>(record)) return;
    if (HaveSpecialEffect(eBattleSpecialType::NoSkill)) return;

    // Can't be none here, since the caller took script from this skill.
    const Shared<SkillModel> skill = GetSkill();
    skill->SetTimingRecord(record);
    BattleActions::PlaySkillNoAnim(this, skill, 0, info, chain);
    ShowHudInfo(script.GetName());
}

void RightBAC::NormalAttackEnd() {
    // ChangeStart means that the rage took the whole turn. A rage begun in PlayNextCard has
    // already moved to End, so there the new hand is played.
    if (state == eNpcState::ChangeStart) {
        EndRoundNow();
    } else {
        PlayNextCard(model->ListHand);
    }
}

void RightBAC::EndRoundNow() {
    // The rage ends with its round, also when a stun ends that: else it would bar the player's cards and come again.
    if (state == eNpcState::ChangeStart) state = eNpcState::End;
    // An empty list makes PlayNextCard pass control on, unless a rage in ChangingTrigger is
    // waiting, which then runs first.
    PlayNextCard({});
}

void RightBAC::PlayNextCard(const CardList& hand) {
    DreamBattleMng& battle = DreamBattleMng::Instance();
    if (state == eNpcState::ChangingTrigger && !battle.IsGameState(eBattleState::BattleResult)) {
        // End is set before the change, so this branch can't be entered twice and NormalAttackEnd
        // goes on with the new hand. The old hand is given up first, because RealChangeState sets
        // up another from the new deck.
        state = eNpcState::End;
        Cards().GiveUpCard(Cards().GetListHandCount());
        RealChangeState();
        return;
    }
    if (hand.empty() || Plays().GetPlayCountByType(ePowerArea::Cur, 0) >= kMaxPlaysInRound) {
        battle.ChangeCtr();
        return;
    }
    // Holds the card itself, since hand may refer to ListHand, which can change during the play.
    const Shared<JsonCardModel> card = hand.front();
    const bool isBlank = card->GetTid() <= 0;
    if (!isBlank) GetUIRoot()->RightPlayCard();
    if (battle.BattleIsOver()) return;
    BattleActions::PlayCard(this, card, PlayKind::Free);
    if (isBlank) {
        // It has no attack whose end would bring on the next card.
        PlayNextCard(model->ListHand);
    } else if (CheckShowName(card->GetTid())) {
        ShowHudInfo(card->GetName());
    }
}

// Its rage.

void RightBAC::CutHpTrigger() {
    BattleActorCtr::CutHpTrigger();
    const bool rages = model->npc && model->npc->partTiming == eNpcStateChangeTiming::HpLess50;
    if (!rages || state != eNpcState::Normal || !model->CurHpLesstham(kRageHealth)) return;
    // This just marks the rage; ChangeState, PlayNextCard or TakeTurn carries it further.
    state = eNpcState::ChangingTrigger;
    rageRound = DreamBattleMng::Instance().GetCurRound();
}

void RightBAC::ChangeState() {
    if (state != eNpcState::ChangingTrigger) return;
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    if (battle.IsGameState(eBattleState::RightStartRound) || battle.IsGameState(eBattleState::RightCtr)) {
        // In the enemy's own round the state stays ChangingTrigger, so that PlayNextCard makes the
        // change within that round.
        OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
        return;
    }
    // Outside its own round the change waits for TakeTurn. The player's round, if it is running,
    // is cut short as well.
    state = eNpcState::ChangeStart;
    if (!battle.IsGameState(eBattleState::LeftStartRound) && !battle.IsGameState(eBattleState::LeftCtr)) return;
    battle.Left()->OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("敌人气血过半而暴怒，打断了你的回合"));
    KTool::WaitTime(0, {this, &RightBAC::EndIdleRound});
}

void RightBAC::EndIdleRound() {
    // The end of an attack ends the round, but a shot may land when its archer is back already.
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    // The battle's state is looked up again, because the round may have moved on during the wait.
    if (battle.IsGameState(eBattleState::LeftCtr) && !battle.Left()->Figures().IsAttacking())
        battle.Left()->CheckEndRoundNow();
}

void RightBAC::RealChangeState() {
    if (const Ref<KSkelPeopleCtr> figure = Figures().GetFirstOne()) figure->PlayChangeStateAnim();
    ShowHudInfo(I18n::GetText("暴怒"));

    // Not tested for none, since CutHpTrigger marks a rage only when the model has this row.
    const Shared<TplNpc> npc = model->npc;
    // The old skill stays if featureCard2 is 0 or has no row; the deck likewise falls back on the
    // first one.
    if (npc->featureCard2 != 0 && TplGeneralCard::GetTpl(npc->featureCard2)) {
        model->skills = {MakeShared<SkillModel>(npc->featureCard2, 1)};
    }
    std::vector<int> deck = npc->GetDeck2();
    if (deck.empty()) deck = npc->GetDeck1();
    const Shared<DreamInfo> run = DreamMapMng::Instance().Info;
    model->InitCard(deck, model->Level, run ? run->diff : 0);
    Cards().InitHandCard();
    GetUIRoot()->UpdateAllUIInfo(BarMove::Slide);

    const Shared<CardModel> action =
        npc->partAction == 0 ? nullptr : CardLoadMng::Instance().SpawnCard(npc->partAction);
    if (!action) {
        if (npc->partAction != 0) Log::Error("enemy {} rages with the unknown card {}", npc->id, npc->partAction);
        // With no action to play, no attack end will follow, so the turn has to be carried on from
        // here.
        NormalAttackEnd();
        return;
    }
    action->OpBattlingSpeicalEffect(eCardSpeicalType::BoningUp, false);
    BattleActions::PlayCard(this, action, PlayKind::Unrecorded);
}

// Its flight.

void RightBAC::OpSpecialEffect(eBattleSpecialType type, bool remove) {
    // The base call comes first, so that haveRun sees the changed flag.
    BattleActorCtr::OpSpecialEffect(type, remove);
    AwaitFlight();
}

void RightBAC::AwaitFlight() {
    // Killing the old wait first keeps a single one running, and a removed flag leaves none.
    Tweens::KillById(kFlightWaitId);
    if (haveRun()) KTool::WaitTime(kFlightWaitSeconds, {this, &RightBAC::SpecialDeal}, kFlightWaitId);
}

void RightBAC::SpecialDeal() {
    if (!haveRun()) return;
    DreamBattleMng& battle = DreamBattleMng::Instance();
    // A flight that a revive refused would never come, and a fleeing enemy does not end its rounds. One that overtook
    // a killing blow would send a dead team back to the map, or rob it of its reward.
    if (battle.IsReviving() || IsDeathOnItsWay()) {
        AwaitFlight();
    } else {
        battle.ChangeGameState(eBattleState::Escaping, false);
    }
}

// The run's affixes.

void RightBAC::StartRoundAffixDeal() {
    const float discards = GetAffix(MapAffix::kDiscards);
    const Ref<BattleActorCtr> player = DreamBattleMng::Instance().Left();
    // The cast drops a fraction, and the hand size caps the count: 3 discards against 2 cards
    // gives up 2.
    if (discards > 0)
        player->Cards().GiveUpCard(std::min(static_cast<int>(discards), player->Cards().GetListHandCount()));
}

void RightBAC::ActorAttack(int value) {
    BattleActorCtr::ActorAttack(value);
    // The affixes don't exclude each other: with two of them in the run, a hit leaves both buffs,
    // whatever its value.
    for (const auto& [affix, buffId] : kAilmentsOnHit) {
        if (DreamMapMng::Instance().GetAffixes().HaveMapAffixValue(affix)) BuffTool::AddBuff(buffId, true);
    }
}

int RightBAC::ExtraOpExtraHp(int extraHp) { return RaiseByAffix(extraHp, MapAffix::kEnemyArmour); }

int RightBAC::ExtraOpCurHp(int hp) { return RaiseByAffix(hp, MapAffix::kEnemyHealing); }

float RightBAC::ExtraOpDamageAddScale() { return GetAffix(MapAffix::kEnemyDamage); }

float RightBAC::ExtraThoseScale() { return GetAffix(MapAffix::kEnemyThorns); }

// Its texts.

Ref<IBattleScreen> RightBAC::GetUIRoot() const { return DreamBattleMng::Instance().UICtr(); }

void RightBAC::ShowHudInfo(const std::string& text) {
    const Ref<KSkelPeopleCtr> figure = Figures().GetFirstOne();
    if (text.empty() || !figure) return;
    // With an action height of 2 the text floats at 2 * 50 + 10 = 110.
    figure->ShowHud(text, {0, static_cast<float>(GetUIRoot()->GetActionHeight()) * kIntentRowHeight + kIntentGap});
}

// Both ends are nameless: 5001 and 5029 give false, 5000 and 5030 true.
bool RightBAC::CheckShowName(int cardId) { return cardId < kFirstNamelessCard || cardId > kLastNamelessCard; }

}  // namespace selvarn
