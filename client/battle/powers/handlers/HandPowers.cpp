/*
 * Carries out the powers that discard, remove, evolve, upgrade or enrich hand cards. Each deal
 * collects its candidates without the power's own card, then either opens a card selection and
 * returns, or lets `HandPicker` choose at random and applies the change at once. Two local
 * predicates decide between these ways, and they differ for losses and gains. The candidates are
 * filtered before that decision, so a selection is not opened for a gain that no card could take.
 */
#include "client/battle/powers/handlers/HandPowers.h"

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/battle/powers/values/OwnValues.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"

namespace selvarn {
namespace {

/// A loss is the player's to choose only when it is the player's own doing.
bool PlayerChoosesLoss(const Ref<BattleActorCtr>& actor, const Ref<BattleActorCtr>& side, const CardList& candidates,
                       int count) {
    // With a single candidate there is nothing to choose, so it is lost at once; with none, the
    // random pick comes out empty. A count of 2 or more is left to chance even for the player.
    return count == 1 && candidates.size() > 1 && side->IsUser() && actor->IsUser();
}

// Unlike a loss, a single candidate still opens the selection, and it does not matter whose action
// grants the gain.
bool PlayerChoosesGain(const Ref<BattleActorCtr>& side, const CardList& candidates, int count) {
    return count == 1 && !candidates.empty() && side->IsUser();
}

}  // namespace

std::string DealCardPower14::getRealDescInfo() {
    // The wording for a whole hand drops both the subject and the number.
    if (GetIsAllHandCard()) return PowerTexts::Keyword("丢弃") + I18n::GetText("所有手牌");
    return GetSubjectDesc() + PowerTexts::Keyword("丢弃") + getNumDesc() + I18n::GetText("张手牌");
}

std::string DealCardPower14::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, PowerTexts::ExplainDiscard());
}

void DealCardPower14::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const int count = GetNumInt();
    const CardList candidates = side->Cards().GetListHandUnLessCard(cardInfo);
    if (PlayerChoosesLoss(attack, side, candidates, count)) {
        DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::GiveUp, 0);
        // The selection makes the discard itself. Going on from here would discard a further card
        // at random.
        return;
    }
    HandPicker::Discard(side, HandPicker::Pick(candidates, count));
}

std::string DealCardPower38::getRealDescInfo() {
    if (GetIsAllHandCard()) return PowerTexts::Keyword("移除") + I18n::GetText("所有手牌");
    return GetSubjectDesc() + PowerTexts::Keyword("移除") + getNumDesc() + I18n::GetText("张手牌");
}

std::string DealCardPower38::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, PowerTexts::ExplainRemove());
}

void DealCardPower38::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const int count = GetNumInt();
    const CardList candidates = side->Cards().GetListHandUnLessCard(cardInfo);
    if (PlayerChoosesLoss(attack, side, candidates, count)) {
        DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::RemoveCard, 0);
        return;
    }
    for (const auto& card : HandPicker::Pick(candidates, count)) {
        // The cards are picked before the first one is removed, so each must be looked up again in
        // case it has left the hand meanwhile.
        if (side->Cards().Holds(card)) side->Cards().RemoveHandCard(card, {.mayEmptyHand = true, .leavesBattle = true});
    }
}

CardList DealCardPower44::GetCanCard(CardList cards) const {
    // `Deal` passes the whole hand, so the power's own card has to be dropped here. The list is
    // taken by value, which leaves the caller's untouched.
    std::erase_if(cards, [&](const auto& card) {
        return card == cardInfo || !card->HaveNumType(ToInt(eEffectValueType::Jinhua));
    });
    return cards;
}

std::string DealCardPower44::getRealDescInfo() {
    return I18n::GetText("使") + GetNormalNumDesc() + I18n::GetText("手牌") + PowerTexts::Keyword("进化");
}

std::string DealCardPower44::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, CardPowerEV34::GetExplainInfoReal());
}

void DealCardPower44::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const CardList candidates = GetCanCard(side->Cards().GetListHand());
    const int count = GetNumInt();
    if (PlayerChoosesGain(side, candidates, count)) {
        DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::PlayCount, 0);
        return;
    }
    for (const auto& card : HandPicker::Pick(candidates, count)) BattleSuitEffectCtr::CardJinHua(side, card, true);
}

CardList DealCardPower45::GetCanCard(CardList cards) {
    // Works on its own copy of the list and does not know the power's card; `Deal` leaves that one
    // out beforehand.
    std::erase_if(cards,
                  [](const auto& card) { return card->GetHaveLevel() || card->GetCardType() == eCardType::XianJin; });
    return cards;
}

std::string DealCardPower45::getRealDescInfo() {
    return I18n::GetText("使") + GetNormalNumDesc() + I18n::GetText("手牌升级");
}

void DealCardPower45::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const CardList candidates = GetCanCard(side->Cards().GetListHandUnLessCard(cardInfo));
    const int count = GetNumInt();
    if (PlayerChoosesGain(side, candidates, count)) {
        DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::Upgrade, 0);
        return;
    }
    for (const auto& card : HandPicker::Pick(candidates, count)) card->UpgradeLevel();
}

// Null without a card, which the texts and the deal each have to allow for.
Shared<BattleEffectModel> DealCardPower46::GetAddPower() const { return cardInfo ? cardInfo->GetAddPower() : nullptr; }

std::string DealCardPower46::GetEffectDescName() {
    // The effect's line is worded by its own handler, so it reads here as it would on a card that
    // has the effect itself.
    const auto handler = BindAddPower();
    return handler ? PowerTexts::Highlight(handler->GetRealDescInfo()) : "";
}

std::string DealCardPower46::getRealDescInfo() {
    return I18n::GetText("使") + GetNormalNumDesc() + GetVariableName() + I18n::GetText("手牌获得效果:") +
           GetEffectDescName();
}

std::string DealCardPower46::GetExplainInfo(const std::string& previous) {
    const auto handler = BindAddPower();
    return handler ? ExplainWith(previous, handler->GetExplainInfo(previous)) : "";
}

void DealCardPower46::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const auto power = GetAddPower();
    // Checked before anything else, so the player is not asked to choose a card when there is no
    // effect to give.
    if (!power) return;
    const int count = GetNumInt();
    const CardList candidates = HandPicker::Find(side, *curPowerInfo, cardInfo);
    // The selection is told a card type, not the candidates. A variable that names cards by id
    // therefore goes to the random pick, even for the player and a count of 1.
    if (GetCardVariable() == eVariType::CardType && PlayerChoosesGain(side, candidates, count)) {
        DreamBattleMng::Instance().PlayerSelectCardAddPower(curPowerInfo->VariValue, power);
        return;
    }
    for (const auto& card : HandPicker::Pick(candidates, count)) card->AddPower(power);
}

Shared<DealCardPower> DealCardPower46::BindAddPower() const {
    // Bound to the side that acts with this power, so both texts are worked out for that side.
    const auto power = GetAddPower();
    return power ? DealCardPowerFactroy::Bind(power, attack) : nullptr;
}

}  // namespace selvarn
