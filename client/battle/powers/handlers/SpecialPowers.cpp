/*
 * Applies effects that go beyond an ordinary hit: flight, outright death, a copied card, a stun,
 * scrambled damage kinds and the removal of duplicates. Each Deal gets the side it works on and
 * acts through that side's health, cards, figures or special effects, while the text methods
 * return only wording. The first power has no Deal here; its number is looked up on a card through
 * a static method.
 */
#include "client/battle/powers/handlers/SpecialPowers.h"

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "engine/base/Lists.h"

namespace selvarn {

// The card is dereferenced at once, so it must not be null. The cast drops the fraction towards
// zero: a value of 2.9 gives 2.
int DealCardPower101::GetNum(const Shared<JsonCardModel>& card) {
    const auto power = card->GetBattleEffect(ToInt(eCardSpecialPower::JiShu));
    return power ? static_cast<int>(power->NowEffectValue) : 0;
}

std::string DealCardPower102::getRealDescInfo() { return I18n::GetText("逃跑"); }

void DealCardPower102::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    side->OpSpecialEffect(eBattleSpecialType::NpcReadRun, false);
}

std::string DealCardPower103::getRealDescInfo() { return I18n::GetText("死亡"); }

void DealCardPower103::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // The health is read before it is set to 0, because the HUD needs the amount lost: a side with
    // 30 left shows -30.
    const int hp = side->Health().GetCurHp();
    // Its opponent may have fallen in the same play, and a won fight stays won.
    if (hp < 1 || DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult)) return;
    side->Health().OpCurHp(0, Change::Set);
    side->ShowHudInfo(eBattleResoultType::Hp, -hp);
}

std::string DealCardPower104::getRealDescInfo() { return I18n::GetText("复制卡牌"); }

// The copy goes to the hand of the side dealt to, whoever held the source card. Without a card
// behind the timing, or without a copy, nothing happens.
void DealCardPower104::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const Shared<CardModel> card = TimingInfo::CardOf(timingObj);
    if (!card) return;
    if (const auto copy = CardLoadMng::Instance().CopyOneCard(card))
        side->Cards().AddHandConCard(copy, SideCards::Arrival::Placed);
}

std::string DealCardPower105::getRealDescInfo() { return I18n::GetText("眩晕，并丢弃所有手牌"); }

void DealCardPower105::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // Once either side's round is ending there is nothing left to cut short, so the whole power is
    // skipped, the discard and the animation included.
    const eBattleState state = DreamBattleMng::Instance().GetCurState();
    if (state == eBattleState::LeftEndRound || state == eBattleState::RightEndRound) return;
    // The flag set at the end of this method also blocks a second stun while it stands.
    if (side->HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return;

    // The hand's size is passed as the number to give up, so a hand of 4 gives up 4. The user's
    // side discards nothing here.
    if (!side->IsUser() && side->Cards().GetListHandCount() > 0)
        side->Cards().GiveUpCard(side->Cards().GetListHandCount());
    // The animation is optional: a side without a figure still has its round ended below.
    if (const auto figure = side->Figures().GetFirstOne()) figure->PlayeStunAnim();
    side->OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
}

std::string DealCardPower106::getRealDescInfo() { return PowerTexts::Keyword("伤害混乱"); }

std::string DealCardPower106::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, getRealDescInfo() + ':' + I18n::GetText("所有手牌的伤害类型随机发生变化"));
}

void DealCardPower106::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    for (const auto& held : side->Cards().GetListHand()) {
        const auto card = held.As<CardModel>();
        // The cast gives null for a held card that is not a CardModel; such a card is skipped, as
        // is one without damage.
        if (!card || !card->HaveDamage()) continue;
        // The bounds are enum values, so reordering eHurtType changes which kinds can be drawn.
        // Each card draws for itself, and cards in one hand can end up with different kinds.
        const int kind = KTool::RandomNext(nullptr, ToInt(eHurtType::Ice), ToInt(eHurtType::None));
        card->SetHurtTypeNoIdle(static_cast<eHurtType>(kind));
    }
}

std::string DealCardPower107::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("丢弃少年重复的手牌，只保留其中一张");
}

std::string DealCardPower107::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, PowerTexts::ExplainDiscard());
}

void DealCardPower107::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    std::vector<int> ids;
    CardList needGiveUp;
    // Hand order decides which copy stays. For ids 5, 7, 5, 5 the first two cards are kept and the
    // last two are collected.
    for (const auto& card : side->Cards().GetListHand()) {
        if (Contains(ids, card->GetTid())) {
            needGiveUp.push_back(card);
        } else {
            ids.push_back(card->GetTid());
        }
    }
    // Discarding waits until the loop is over, so the hand is not changed while it is being
    // walked.
    HandPicker::Discard(side, needGiveUp);
}

}  // namespace selvarn
