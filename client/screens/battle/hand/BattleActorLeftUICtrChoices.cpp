// The choices among the cards of the hand.

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/SelectCardUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// The power that makes its card cheaper, from the moment in which it is given.
constexpr int kResonancePower = 29;
/// The kind of value that grows as its card evolves.
constexpr int kEvolvingValue = 34;

bool Refuse(const std::string& reason) {
    KMoveInfoMng::Instance().ShowInfo(reason);
    return false;
}

}  // namespace

void BattleActorLeftUICtr::StartSelectCard(eSelectCardType type, int cardType) {
    RequestChoice({type, cardType, nullptr});
}

void BattleActorLeftUICtr::SelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) {
    RequestChoice({eSelectCardType::AddPower, cardType, power});
}

void BattleActorLeftUICtr::SelectHandCard(const Value& info) {
    // A stunned player asks again whenever a figure comes back.
    if (endsRoundAfterChoices) return;
    const int kind = KTool::TranToInt(info);
    if (kind != LeftBAC::kChooseCardToKeep && kind != LeftBAC::kChooseCardToRemove) return;
    endsRoundAfterChoices = true;
    StartSelectCard(kind == LeftBAC::kChooseCardToKeep ? eSelectCardType::Save : eSelectCardType::EndRoundRemoveCard,
                    0);
}

eSelectCardType BattleActorLeftUICtr::GetSelectType() const { return choice.selectType; }

void BattleActorLeftUICtr::RequestChoice(const Choice& request) {
    if (choice.selectType != eSelectCardType::None) return queWaitTypeInfo.push_back(request);
    choice = request;
    if (root->leftCtr()->GetListHaneCountNOZero() < 1) return EndSelectCard();

    SetCardSelect(nullptr);
    select->ShowInfo(choice.selectType, {this, &BattleActorLeftUICtr::ClickSelectCard});
    if (choice.addPower) select->AddPower(choice.addPower);
    for (const View& view : listNow) CheckSelectCardEvent(view);
}

void BattleActorLeftUICtr::CheckSelectCardEvent(const View& view) {
    if (!view->IsInHand()) return;
    if (choice.selectType == eSelectCardType::None) {
        view->SetDragInfo(BattleCardUICtr::kPlay);
        view->SetClickInfo(nullptr);
    } else {
        view->SetDragInfo(BattleCardUICtr::kTap);
        view->SetClickInfo({this, &BattleActorLeftUICtr::ClickHandCard});
    }
}

void BattleActorLeftUICtr::ClickHandCard(Ref<CardUICtr> face) {
    const View view = face.As<BattleCardUICtr>();
    if (!CheckClickCardIsOk(*view->Card())) return;

    if (select->HaveCard(view)) {
        select->CancelCard(view);
        listNow.push_back(view);
    } else {
        TakeOut(view);
        if (const View pushedOut = select->SelectCard(view)) listNow.push_back(pushedOut);
        view->GetNode()->SetWorldRotation(0);
        view->GetNode()->SetLocalScale(CardUICtr::NomralScale);
        Tweens::MoveWorld(view->GetNode(), select->GetSuitPos(), adjustTime);
    }
    UpdatePosInfo(true);
}

bool BattleActorLeftUICtr::CheckClickCardIsOk(const JsonCardModel& card) const {
    if (!card.IsBelongType(choice.cardType)) {
        return Refuse(I18n::GetText("请选择:") + JsonCardModel::GetCardTypeDesc(choice.cardType));
    }
    if (choice.selectType == eSelectCardType::PlayCount && !card.HaveNumType(kEvolvingValue)) {
        return Refuse(I18n::GetText("请选择能进化的卡牌"));
    }
    if (choice.selectType == eSelectCardType::Upgrade && card.GetHaveLevel()) {
        return Refuse(I18n::GetText("请选择能升级的卡牌"));
    }
    return DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr);
}

void BattleActorLeftUICtr::ClickSelectCard(const Views& chosen) {
    if (DreamBattleMng::Instance().BattleIsOver()) return;
    const Ref<BattleActorCtr> side = root->leftCtr();
    if (chosen.empty()) {
        if (SelectCardUICtr::GetCanCancel(choice.selectType) || side->GetListHaneCountNOZero() == 0) EndSelectCard();
        return;
    }

    // What one card sets off may take the next out of the hand, or close the choice.
    const Choice made = choice;
    for (const View& view : chosen) {
        if (view->IsInHand()) ApplyChoice(made, side, view->Card());
    }
    if (made.selectType == eSelectCardType::GiveUpAndAdd)
        side->AddHandCardByCount(static_cast<int>(chosen.size()), true);
    ReturnChosenCards();
    root->UpdatePoolCount();
    root->UpdateUserNormalInfo();

    const bool roundEnds = endsRoundAfterChoices;
    EndSelectCard();
    if (!roundEnds && side) side->CheckEndRoundNow();
}

void BattleActorLeftUICtr::ApplyChoice(const Choice& made, const Ref<BattleActorCtr>& side,
                                       const Shared<JsonCardModel>& card) {
    switch (made.selectType) {
        case eSelectCardType::GiveUp:
        case eSelectCardType::GiveUpAndAdd:
            return SureSelectGiveUpCard(side, card);
        case eSelectCardType::Save:
            return SureSelectSave(side, card);
        case eSelectCardType::Copy:
            return CopyOneHand(side, card);
        case eSelectCardType::AddPower:
            return AddPower(card, made.addPower);
        case eSelectCardType::Upgrade:
            return CardUpgrade(card);
        case eSelectCardType::PlayCount:
            return CardPlayCount(side, card);
        case eSelectCardType::RemoveCard:
        case eSelectCardType::EndRoundRemoveCard:
        case eSelectCardType::Burn2Cards:
            return SureSelectRemoveCard(side, card);
        case eSelectCardType::None:
            return;
    }
}

void BattleActorLeftUICtr::SureSelectGiveUpCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    side->GiveUpCard(card->GetCardUICtr(), true);
}

void BattleActorLeftUICtr::SureSelectSave(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    side->EndRoundSaveHand(card);
}

void BattleActorLeftUICtr::CopyOneHand(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    const Shared<JsonCardModel> copy = CardLoadMng::Instance().CopyOneCard(card);
    if (!copy) return;
    copy->SetHaveLevel(card->GetHaveLevel());
    side->AddHandConCard(copy, BattleActorCtr::kDrawn);
}

void BattleActorLeftUICtr::AddPower(const Shared<JsonCardModel>& card, const Shared<BattleEffectModel>& power) {
    card->AddPower(power);
    if (power->EffectType == kResonancePower) card->OpExtraUse(-1);
}

void BattleActorLeftUICtr::CardUpgrade(const Shared<JsonCardModel>& card) { card->UpgradeLevel(); }

void BattleActorLeftUICtr::CardPlayCount(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    BattleSuitEffectCtr::CardJinHua(side, card, true);
}

void BattleActorLeftUICtr::SureSelectRemoveCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    side->RemoveHandCard(card, true, BattleActorCtr::kFireNoHandCard | BattleActorCtr::kFireRemoveCard);
}

void BattleActorLeftUICtr::ReturnChosenCards() {
    const Views chosen = select->GetChosen();
    for (const View& view : chosen) {
        select->ForgetCard(view);
        listNow.push_back(view);
    }
    if (!chosen.empty()) UpdatePosInfo(true);
}

void BattleActorLeftUICtr::EndSelectCard() {
    choice = {};
    if (!queWaitTypeInfo.empty()) {
        const Choice next = queWaitTypeInfo.front();
        queWaitTypeInfo.pop_front();
        return RequestChoice(next);
    }
    const bool roundEnds = endsRoundAfterChoices;
    CloseChoice();
    if (roundEnds) WantToEndRound(false);
}

void BattleActorLeftUICtr::CloseChoice() {
    choice = {};
    endsRoundAfterChoices = false;
    ReturnChosenCards();
    select->ShowOrHide(false);
    for (const View& view : listNow) CheckSelectCardEvent(view);
}

}  // namespace selvarn
