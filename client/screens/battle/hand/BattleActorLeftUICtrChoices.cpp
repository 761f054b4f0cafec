// The choices among the cards of the hand.

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/SelectCardUICtr.h"
#include "client/tables/EffectEnums.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

bool Refuse(const std::string& reason) {
    KMoveInfoMng::Instance().ShowInfo(reason);
    return false;
}

/// What one card sets off may take the next out of the hand, which is then passed over.
template <class Apply>
void ForEachInHand(const BattleActorLeftUICtr::Views& chosen, const Apply& apply) {
    for (const Ref<BattleCardUICtr>& view : chosen) {
        if (view->IsInHand()) apply(view->Card());
    }
}

}  // namespace

void BattleActorLeftUICtr::StartSelectCard(eSelectCardType type, int filter) { RequestChoice({type, filter, nullptr}); }

void BattleActorLeftUICtr::SelectCardAddPower(int filter, const Shared<BattleEffectModel>& power) {
    RequestChoice({eSelectCardType::AddPower, filter, power});
}

void BattleActorLeftUICtr::SelectHandCard(const Value& info) {
    // A stunned player asks again whenever a figure comes back.
    if (endsRoundAfterChoices) return;
    const int kind = KTool::TranToInt(info);
    if (kind != LeftBAC::kChooseCardToKeep && kind != LeftBAC::kChooseCardToRemove) return;
    // Set before StartSelectCard, because with nothing to choose from that call runs straight
    // through to EndSelectCard, and this flag is what makes EndSelectCard end the round.
    endsRoundAfterChoices = true;
    // A stunned player has not pressed it.
    ShowEndRound(false);
    StartSelectCard(kind == LeftBAC::kChooseCardToKeep ? eSelectCardType::Save : eSelectCardType::EndRoundRemoveCard,
                    0);
}

eSelectCardType BattleActorLeftUICtr::GetSelectType() const { return selectType; }

// One choice is open at a time. A request made meanwhile waits in queWaitTypeInfo, and
// EndSelectCard passes the oldest back in here: with A open, requests B and C queue up, the end of
// A opens B, and the end of B opens C.
void BattleActorLeftUICtr::RequestChoice(const Choice& request) {
    if (selectType != eSelectCardType::None) return queWaitTypeInfo.push_back(request);
    selectType = request.selectType;
    cardType = request.cardType;
    addPower = request.addPower;
    // With nothing to choose from, the choice ends before the panel opens for it, and
    // EndSelectCard goes on to the next in the queue.
    if (root->leftCtr()->Cards().GetListHaneCountNOZero() < 1) return EndSelectCard();

    SetCardSelect(nullptr);
    select->ShowInfo(selectType, {this, &BattleActorLeftUICtr::ClickSelectCard});
    // Has to follow ShowInfo, which writes the general prompt that the power's name then replaces.
    if (addPower) select->AddPower(addPower);
    for (const View& view : listNow) CheckSelectCardEvent(view);
}

// Sets a view for playing or for choosing by selectType, so callers change selectType first.
// Arrive calls it too, which lets a card that lands during a choice be chosen. A view that has
// left the hand can still be in listNow while it burns away, and keeps its settings.
void BattleActorLeftUICtr::CheckSelectCardEvent(const View& view) {
    if (!view->IsInHand()) return;
    if (selectType == eSelectCardType::None) {
        view->SetDragInfo(BattleCardUICtr::kPlay);
        view->SetClickInfo(nullptr);
    } else {
        view->SetDragInfo(BattleCardUICtr::kTap);
        view->SetClickInfo({this, &BattleActorLeftUICtr::ClickHandCard});
    }
}

// A tap toggles: a chosen card goes back to the fan, and another one moves from the fan to the
// panel. CheckClickCardIsOk has to pass in both cases.
void BattleActorLeftUICtr::ClickHandCard(Ref<CardUICtr> face) {
    const View view = face.As<BattleCardUICtr>();
    if (!view) return;
    if (!view->Card()) return GiveupCardAnim(view, /*needRemove=*/false, /*enterWait=*/false);
    if (!CheckClickCardIsOk(*view->Card())) return;

    if (select->HaveCard(view)) {
        select->CancelCard(view);
        OpListCardUI(listNow, view, false);
    } else {
        TakeOut(view);
        // A full choice gives up its oldest card. With a maximum of 1 and A chosen, a tap on B
        // returns A, which goes back to the fan.
        const View pushedOut = select->SelectCard(view);
        OpListCardUI(listNow, pushedOut, false);
        view->GetNode()->SetWorldRotation(0);
        view->GetNode()->SetLocalScale(CardUICtr::NomralScale);
        // GetSuitPos depends on the number of chosen cards, so it is asked only after SelectCard
        // has added this one.
        Tweens::MoveWorld(view->GetNode(), select->GetSuitPos(), adjustTime);
    }
    UpdatePosInfo(true);
}

// The first three tests tell the player why they refuse; the last one, on the state of the battle,
// refuses without a message.
bool BattleActorLeftUICtr::CheckClickCardIsOk(const JsonCardModel& card) const {
    if (!card.IsBelongType(cardType)) {
        return Refuse(I18n::GetText("请选择:") + JsonCardModel::GetCardTypeDesc(cardType));
    }
    if (selectType == eSelectCardType::PlayCount && !card.HaveNumType(ToInt(eEffectValueType::Jinhua))) {
        return Refuse(I18n::GetText("请选择能进化的卡牌"));
    }
    if (selectType == eSelectCardType::Upgrade && card.GetHaveLevel()) {
        return Refuse(I18n::GetText("请选择能升级的卡牌"));
    }
    // A stunned player chooses what to keep before he could act.
    return endsRoundAfterChoices || DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr);
}

void BattleActorLeftUICtr::ClickSelectCard(const Views& chosen) {
    if (DreamBattleMng::Instance().BattleIsOver()) return;
    const Ref<BattleActorCtr> side = root->leftCtr();
    if (chosen.empty()) {
        // Confirming nothing is a skip. Where the kind demands a card the choice stays open,
        // unless the count is 0 and the demand cannot be met.
        if (SelectCardUICtr::GetCanCancel(selectType) || side->Cards().GetListHaneCountNOZero() == 0) EndSelectCard();
        return;
    }

    // Reads selectType, so it runs before EndSelectCard clears it. RemoveCardEffect takes cards
    // that burn away off the panel, and ReturnChosenCards then puts whatever is still chosen back
    // into the fan.
    ApplyChoice(chosen);
    ReturnChosenCards();
    root->UpdatePoolCount();
    root->UpdateUserNormalInfo();

    // Read first, since EndSelectCard may clear the flag through CloseChoice. If it was set,
    // EndSelectCard sees to the end of the round, and the check below is left out.
    const bool roundEnds = endsRoundAfterChoices;
    EndSelectCard();
    if (!roundEnds && side) side->CheckEndRoundNow();
}

void BattleActorLeftUICtr::ApplyChoice(const Views& chosen) {
    switch (selectType) {
        case eSelectCardType::GiveUp:
            return SureSelectGiveUpCard(chosen);
        case eSelectCardType::Save:
            return SureSelectSave(chosen);
        case eSelectCardType::Copy:
            return CopyOneHand(chosen);
        case eSelectCardType::GiveUpAndAdd:
            return GiveupCardAndAddOneHand(chosen);
        case eSelectCardType::AddPower:
            return AddPower(chosen);
        case eSelectCardType::Upgrade:
            return CardUpgrade(chosen);
        case eSelectCardType::PlayCount:
            return CardPlayCount(chosen);
        case eSelectCardType::RemoveCard:
        case eSelectCardType::Burn2Cards:
            return SureSelectRemoveCard(chosen);
        case eSelectCardType::EndRoundRemoveCard:
            return SureEndRoundSelectRemoveCard(chosen);
        case eSelectCardType::None:
            return;
    }
}

void BattleActorLeftUICtr::SureSelectGiveUpCard(const Views& chosen) {
    ForEachInHand(chosen, [this](const Shared<JsonCardModel>& card) { root->leftCtr()->Cards().GiveUpCard(card); });
}

void BattleActorLeftUICtr::SureSelectSave(const Views& chosen) {
    ForEachInHand(chosen,
                  [this](const Shared<JsonCardModel>& card) { root->leftCtr()->Cards().EndRoundSaveHand(card); });
}

void BattleActorLeftUICtr::CopyOneHand(const Views& chosen) {
    ForEachInHand(chosen, [this](const Shared<JsonCardModel>& card) {
        const Shared<JsonCardModel> copy = CardLoadMng::Instance().CopyOneCard(card);
        if (!copy) return;
        copy->SetHaveLevel(card->GetHaveLevel());
        root->leftCtr()->Cards().AddHandConCard(copy, SideCards::Arrival::Drawn);
    });
}

void BattleActorLeftUICtr::GiveupCardAndAddOneHand(const Views& chosen) {
    const Ref<BattleActorCtr> side = root->leftCtr();
    SureSelectGiveUpCard(chosen);
    // Counts the chosen cards, including one that was passed over because it had already left the
    // hand: three chosen ask for three new ones.
    side->Cards().AddHandCardByCount(static_cast<int>(chosen.size()));
}

void BattleActorLeftUICtr::AddPower(const Views& chosen) {
    ForEachInHand(chosen, [this](const Shared<JsonCardModel>& card) {
        card->AddPower(addPower);
        // It makes its card cheaper from the moment in which it is given.
        if (addPower->EffectType == ToInt(eCardSpecialPower::GongMing)) card->OpExtraUse(-1);
    });
}

void BattleActorLeftUICtr::CardUpgrade(const Views& chosen) {
    ForEachInHand(chosen, [](const Shared<JsonCardModel>& card) { card->UpgradeLevel(); });
}

void BattleActorLeftUICtr::CardPlayCount(const Views& chosen) {
    ForEachInHand(chosen, [this](const Shared<JsonCardModel>& card) {
        BattleSuitEffectCtr::CardJinHua(root->leftCtr(), card, true);
    });
}

void BattleActorLeftUICtr::SureSelectRemoveCard(const Views& chosen) {
    ForEachInHand(chosen, [this](const Shared<JsonCardModel>& card) {
        root->leftCtr()->Cards().RemoveHandCard(card, {.mayEmptyHand = true, .leavesBattle = true});
    });
}

// The removal is the same; that the round ends afterwards depends on endsRoundAfterChoices, not on
// the kind of choice.
void BattleActorLeftUICtr::SureEndRoundSelectRemoveCard(const Views& chosen) { SureSelectRemoveCard(chosen); }

void BattleActorLeftUICtr::ReturnChosenCards() {
    // A copy, because ForgetCard erases from the very list that GetChosen refers to, which would
    // upset the loop.
    const Views chosen = select->GetChosen();
    for (const View& view : chosen) {
        select->ForgetCard(view);
        OpListCardUI(listNow, view, false);
    }
    if (!chosen.empty()) UpdatePosInfo(true);
}

// selectType becomes None first, or RequestChoice would take a choice to be open and put the
// popped request back in the queue. endsRoundAfterChoices stays set while queued choices follow,
// so the round ends after the last of them.
void BattleActorLeftUICtr::EndSelectCard() {
    selectType = eSelectCardType::None;
    if (!queWaitTypeInfo.empty()) {
        const Choice next = queWaitTypeInfo.front();
        queWaitTypeInfo.pop_front();
        return RequestChoice(next);
    }
    const bool roundEnds = endsRoundAfterChoices;
    CloseChoice();
    if (roundEnds) WantToEndRound(false);
}

// Drops the open choice and those that wait. The chosen views return to listNow before the loop
// over it, so they are set for playing again with the rest.
void BattleActorLeftUICtr::CloseChoice() {
    selectType = eSelectCardType::None;
    queWaitTypeInfo.clear();
    endsRoundAfterChoices = false;
    ReturnChosenCards();
    select->ShowOrHide(false);
    for (const View& view : listNow) CheckSelectCardEvent(view);
}

}  // namespace selvarn
