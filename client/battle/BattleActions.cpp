/*
 * Plays cards, skills and effect scripts in two steps: their powers work on a DealPowerResultModel
 * at once, and the screen then shows what it has gathered. PlayCard does not call CheckPlayCard,
 * so a caller that needs the verdict asks first. Cards and animated skills show their result
 * through an ActorAttackInfo, hit by hit; the other skills and the effects call UpdateHudInfo
 * themselves, as a single hit. The dodge is rolled before the powers run, since they receive the
 * result that holds it.
 */
#include "client/battle/BattleActions.h"

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/attacks/ActorAttackInfo.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }

// A card that costs nothing can be played even with negative energy. TouZhi lets a side overdraw,
// but only from zero or above: for a cost of 3, energy 1 is then enough, energy -1 is not.
bool CanPayFor(const Ref<BattleActorCtr>& side, JsonCardModel& card) {
    const int cost = card.GetUseValueHaveActor(side, false);
    const int energy = side->Energy().GetLan();
    return cost == 0 || energy >= cost || (energy >= 0 && card.HaveBattleEffect(eCardSpecialPower::TouZhi));
}

// With all places taken, a card whose id is already among the summons still passes.
bool HasRoomForSummon(const BattleActorCtr& side, int cardId) {
    const std::vector<int> summons = side.GetTrigger().getPetList();
    return std::ssize(summons) < TplCardSummon::MaxCount || Contains(summons, cardId);
}

void RollDodge(DealPowerResultModel& result) { result.SetDodge(result.other->CheckDodge()); }

// The sides are relative to the result: Self is whoever acts, be it the left or the right actor.
const Ref<BattleActorCtr>& GetSide(const DealPowerResultModel& result, eActorType side) {
    return side == eActorType::Self ? result.attacker : result.other;
}

void ShowHit(const Shared<DealPowerResultModel>& result, int comboCount, int comboIndex) {
    BattleActions::UpdateHudInfo(result, comboCount, comboIndex);
}

}  // namespace

// The first test that applies decides the code, so their order matters: a XianJin card that costs
// too much gives PowerLimit, not XianJinNoPlay.
ePlayCardErrorCode BattleActions::CheckPlayCard(const Ref<BattleActorCtr>& ctr, const Shared<JsonCardModel>& card) {
    using enum ePlayCardErrorCode;
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    if (battle.BattleIsOver() || !battle.IsBattling()) return BattleEnd;
    if (battle.Left()->Health().GetCurHp() < 1) return PlayerDead;
    if (battle.Right()->Health().GetCurHp() < 1) return NpcDead;
    const bool isUser = ctr->IsUser();
    if (!battle.IsGameState(isUser ? eBattleState::LeftCtr : eBattleState::RightCtr)) return NoCtr;
    if (isUser && ctr.As<LeftBAC>()->IsWantToEnd()) return WantToEnd;
    if (card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice)) return IceLimit;
    if (card->isPlaying) return Playing;
    if (isUser && battle.Right()->IsChangingState()) return AIChanging;
    if (ctr->Cards().GetListHandCount() == 0) return HandCardLimit;
    if (!CanPayFor(ctr, *card)) return PowerLimit;
    if (card->GetCardType() == eCardType::ZhaoHuan && !HasRoomForSummon(*ctr, card->GetTid())) return SummonLimit;
    if (card->GetCardType() == eCardType::XianJin) return XianJinNoPlay;
    // Reached only when nothing else stands in the way, so WaitChanging means a card that is
    // playable but for EndRoundNow.
    return ctr->HaveSpecialEffect(eBattleSpecialType::EndRoundNow) ? WaitChanging : Sus;
}

void BattleActions::PlayCard(const Ref<BattleActorCtr>& actor, Shared<JsonCardModel> card, PlayKind kind) {
    if (Battle().BattleIsOver() || card->isPlaying) return;
    // Cleared as the card leaves the hand.
    card->isPlaying = true;
    const Shared<DealPowerResultModel> result = PlayCardOnData(actor, card, kind);
    // The card has already been played on the data by now; without a positive id it merely gets no
    // attack animation.
    if (card->GetTid() <= 0) return;

    const auto onBack = [](const Shared<DealPowerResultModel>& played) { played->AttackEnd(); };
    const auto attack = MakeShared<ActorAttackInfo>(result, &ShowHit, onBack);
    // Health already counts what this card did, before any hit is shown, so the last attack is
    // known in advance.
    if (result->other->Health().GetCurHp() < 1) attack->SetLastAtk();
    result->attacker->Figures().PlayAttack(attack);
}

Shared<DealPowerResultModel> BattleActions::PlayCardOnData(const Ref<BattleActorCtr>& actor, Shared<JsonCardModel> card,
                                                           PlayKind kind) {
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    if (battle.BattleIsOver()) return nullptr;
    if (actor->IsUser()) DreamPlayerMng::Instance().history.RecordPlayCard(card);
    const bool hasDamage = card->HaveDamage();
    const auto result = MakeShared<DealPowerResultModel>(actor);
    result->isPlayCard = true;
    // A card that is going to be cancelled costs the other side no dodge.
    if (result->other->Buffs().GetBuffNowValue(BuffType::kCancel, BuffUse::Peek) <= 0 && card->ToOtherDamge()) {
        RollDodge(*result);
    }
    const Ref<ICardView> view = card->GetCardUICtr();

    actor->Plays().PlayCard(card, kind, result);
    actor->GetNode()->MoveToFront();
    result->SetState(hasDamage ? eAnimState::Attack : eAnimState::Buff);
    battle.UICtr()->StartPlayCard(actor, card, view, result->isNeedRemove, kind == PlayKind::Queued);
    return result;
}

void BattleActions::PlaySkillHaveAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill,
                                      const SkillAttack& how) {
    if (Battle().BattleIsOver()) return;
    const bool hasDamage = skill->HaveDamage();
    const auto result = MakeShared<DealPowerResultModel>(self);
    const eAnimState plainAnim = hasDamage ? eAnimState::SkillNormal : eAnimState::Buff;
    result->SetState(skill->IsSkillExtraDeal() ? skill->GetSkillAnim() : plainAnim);
    if (hasDamage) RollDodge(*result);
    const bool wasStunned = self->HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    self->Plays().PlaySkill(skill, result, how.must, {}, {});

    const auto onBack = [normalAttackEnd = how.normalAttackEnd,
                         finish = how.finish](const Shared<DealPowerResultModel>& played) {
        if (normalAttackEnd) played->AttackEnd();
        finish();
    };
    const auto attack = MakeShared<ActorAttackInfo>(result, &ShowHit, Unowned(onBack));
    // A side that was stunned makes no attack, but one that its skill has stunned still shows what the skill has done.
    if (!wasStunned) return self->Figures().PlayAttack(attack, how.index);
    // In every other case the battle would wait for ever.
    if (!Battle().RoundEndsAnyway(self)) attack->DelBack();
}

void BattleActions::PlaySkillNoAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill, int index,
                                    const Value& timingInfo, const TriggerChain& chain) {
    if (!TriggerInfo::HaveTrigger(chain, TriggerInfo::kSkill, skill->id)) return;
    // PlaySkill gets the chain with this skill's id on it, so that whatever the skill sets off can
    // tell that it is already part of the chain.
    const TriggerChain marked = TriggerInfo::Mark(chain, TriggerInfo::kSkill, skill->id);
    self->Figures().PlaySkillAnim(index);
    const auto result = MakeShared<DealPowerResultModel>(self);
    if (skill->ToOtherDamge()) RollDodge(*result);
    self->Plays().PlaySkill(skill, result, true, timingInfo, marked);
    if (!self->IsUser()) self->Figures().PlayAnim(0, eAnimState::Buff);
    UpdateHudInfo(result, 1, 1);
}

// All effects share one result, so the screen is updated once, after the last of them. Each
// damaging effect rolls the dodge anew, which replaces the roll before.
void BattleActions::PlaySpecialBattleEffects(bool isLeft, std::vector<Shared<BattleEffectModel>> effects) {
    const Ref<BattleActorCtr> actor = Battle().GetActorCtr(isLeft);
    const auto result = MakeShared<DealPowerResultModel>(actor);
    for (const Shared<BattleEffectModel>& effect : effects) {
        if (effect->HaveDamage()) RollDodge(*result);
        // An effect type without a handler is skipped, and the effects after it still run.
        if (const auto handler = DealCardPowerFactroy::GetDeal(effect->EffectType))
            handler->Deal(actor, effect, result);
    }
    UpdateHudInfo(result, 1, 1);
}

void BattleActions::PlayScript(bool isLeft, int scriptId) {
    if (const Shared<TplGeneralCard> script = TplGeneralCard::GetTpl(scriptId)) {
        PlaySpecialBattleEffects(isLeft, script->GetBattleEffect(1, false));
    } else {
        Log::Error("the battle is to open with the unknown effect script {}", scriptId);
    }
}

// comboIndex counts from 1, and the hit at which it equals comboCount is the last. Each hit shows
// its share of the health change; the other entries and OnePlayCardEnd wait for the last, so that
// they come once per play.
void BattleActions::UpdateHudInfo(const Shared<DealPowerResultModel>& result, int comboCount, int comboIndex) {
    OpHp(*result, eActorType::Self, comboCount, comboIndex);
    OpHp(*result, eActorType::Other, comboCount, comboIndex);
    if (comboIndex != comboCount) return;

    // A dodge stays only if the attacker's WantDamage is at least 1; otherwise there was nothing
    // to dodge.
    if (result->GetDodge() && result->GetInfo(eActorType::Self, eBattleResoultType::WantDamage) < 1) {
        result->SetDodge(false);
    }
    for (const DealPowerResultModel::Entry& entry : result->GetInfo()) {
        if (entry.kind != eBattleResoultType::Hp) GetSide(*result, entry.side)->ShowHudInfo(entry.kind, entry.value);
    }
    Battle().UICtr()->OnePlayCardEnd(result->attacker, result->isPlayCard);
}

// A side whose health did not change shows nothing and raises no event. Otherwise the event comes
// with the last hit, whichever side it is, so one play can raise it twice.
void BattleActions::OpHp(const DealPowerResultModel& result, eActorType side, int comboCount, int comboIndex) {
    const int hp = result.GetInfo(side, eBattleResoultType::Hp);
    if (hp == 0) return;
    GetSide(result, side)->ShowHudInfo(eBattleResoultType::Hp, GetEachComboHp(hp, comboCount, comboIndex));
    if (comboIndex == comboCount) KEventSingleton::Instance().RunEvent(KEventName::NpcChangeStart);
}

// Splits hp over the hits without losing a remainder: each takes what is left, divided by the
// number of hits still to come. For 10 over 3 hits that is 10 / 3 = 3, then 7 / 2 = 3, then 4 / 1
// = 4. Negative values work alike: -10 gives -3, -3 and -4. With fewer points than hits the first
// ones get 0. An index above count gets the last share.
int BattleActions::GetEachComboHp(int hp, int count, int index) {
    int share = 0;
    for (int hit = 1; hit <= std::min(index, count); ++hit) {
        share = hp / (count - hit + 1);
        hp -= share;
    }
    return share;
}

}  // namespace selvarn
