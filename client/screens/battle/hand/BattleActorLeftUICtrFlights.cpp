// How cards fly into the hand and out of it.

#include <algorithm>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/LeftWaitPlayCtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/DiscardFlight.h"
#include "client/screens/battle/hand/SelectCardUICtr.h"
#include "engine/base/Lists.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kScaleInPile = 0.01f;
constexpr float kDrawTurnSeconds = 0.15f;
/// From a card's arrival to what was asked of it on the way.
constexpr float kDeferralSeconds = 0.05f;
// Counted from the start of one card to the start of the next, not from its arrival. If the way
// takes 0.5 seconds, the second card sets out 0.2 seconds before the first one lands.
constexpr float kShowInterval = 0.3f;

/// The card has left the hand, wherever its view still is.
void Dismiss(const Ref<BattleCardUICtr>& view) {
    view->SetDragInfo(BattleCardUICtr::kInert);
    view->SetClickInfo(nullptr);
    view->LeaveCard();
}

}  // namespace

// Puts the card in line to be drawn and returns its view, or an empty one if the pool gave none.
// The view waits in listMove, tiny and inert at the start point, until DrawCards brings it in and
// Arrive makes it usable.
BattleActorLeftUICtr::View BattleActorLeftUICtr::AddCardAnim(const Shared<JsonCardModel>& card) {
    const View view = root->PoolSpawn();
    if (!view) return {};
    borrowed.push_back(view);
    card->SetCardUICtr(view);
    view->ShowInfo(card, root->leftCtr());
    view->SetDragInfo(BattleCardUICtr::kInert);
    view->onSelect = {this, &BattleActorLeftUICtr::OnCardTouched};
    view->onDisselect = {this, &BattleActorLeftUICtr::OnCardLeft};

    const Ref<Node> node = view->GetNode();
    node->SetParent(traHandCardInfo);
    node->SetWorldPosition(root->GetCardStartPoint(Space::World));
    node->SetLocalRotation(0);
    node->SetLocalScale(kScaleInPile);

    OpListCardUI(listMove, view, false);
    // A running routine tests listMove again after each card and so picks this one up; a second
    // routine would move the same front card twice.
    if (!corAddCardInfo.IsRunning()) corAddCardInfo = StartRoutine(DrawCards());
    return view;
}

Routine BattleActorLeftUICtr::DrawCards() {
    while (!listMove.empty()) {
        KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_addhandcard);
        root->UpdatePoolCount();
        const View view = listMove.front();
        const Ref<Node> node = view->GetNode();
        node->MoveToFront();
        CalculPosInfo(1);
        MoveCard(node, GetCurTargetPos(), normalMoveTime);
        RotateCard(node, GetCurTarAngle(), kDrawTurnSeconds);
        Tweens::Scale(node, CardUICtr::NomralScale, kDrawTurnSeconds);
        co_await Seconds(normalMoveTime);
        Arrive(view);
    }
    UpdatePosInfo(true);
}

// The index of the last card in the fan. An empty hand would give -1, which at() rejects, so it is
// held at 0.
int BattleActorLeftUICtr::GetCurIndex() const { return std::max(GetNexIndex() - 1, 0); }

Vec2 BattleActorLeftUICtr::GetCurTargetPos() const { return allPos.at(GetCurIndex()); }

int BattleActorLeftUICtr::GetNexIndex() const { return static_cast<int>(listNow.size()); }

float BattleActorLeftUICtr::GetCurTarAngle() const { return allAngle.at(GetNexIndex()); }

void BattleActorLeftUICtr::Arrive(const View& view) {
    // Must leave listMove before MoveFinsh runs: a deferred PlayCardAnim or GiveupCardAnim looks
    // there, and would put itself off again.
    OpListCardUI(listMove, view, true);
    OpListCardUI(listNow, view, false);
    view->UpdateUIInfo();
    UpdatePosInfo(false);
    if (view->HasDeferredRequest()) {
        Tweens::Wait(view, kDeferralSeconds, {view, [view] { view->MoveFinsh(); }});
    } else {
        CheckSelectCardEvent(view);
    }
}

// A card that is still flying in cannot leave yet. The call then stores itself on the view with
// the same arguments, and Arrive has it run shortly after landing; on that second pass the view is
// no longer in listMove and goes on to the waiting place or the pile.
void BattleActorLeftUICtr::PlayCardAnim(View view, bool needRemove, bool enterWait) {
    if (!view) return;
    Dismiss(view);
    if (Contains(listMove, view)) {
        return view->SetMoveFinsh({this, [=, this] { PlayCardAnim(view, needRemove, enterWait); }});
    }
    TakeOut(view);
    UpdatePosInfo(true);
    if (enterWait) return waitPlay(view, needRemove);
    MoveToPool(view);
}

void BattleActorLeftUICtr::GiveupCardAnim(View view, bool needRemove, bool enterWait) {
    if (!view) return;
    Dismiss(view);
    if (Contains(listMove, view)) {
        return view->SetMoveFinsh({this, [=, this] { GiveupCardAnim(view, needRemove, enterWait); }});
    }
    if (needRemove) return RemoveCardEffect(view);
    TakeOut(view);
    MoveToPool(view);
}

void BattleActorLeftUICtr::waitPlay(const View& view, bool needRemove) {
    // The view passes from borrowed to waitCtr for the wait, and the callback below hands it back
    // before it moves on.
    std::erase(borrowed, view);
    view->GetNode()->SetLocalScale(CardUICtr::NomralScale);
    waitCtr->AddCard(view);
    const auto leave = [this, view, needRemove] {
        waitCtr->RemoveCard(view);
        borrowed.push_back(view);
        if (needRemove) return RemovePlayCard(view);
        MoveToPool(view);
    };
    Tweens::Wait(view, waitTimer, {this, leave});
}

void BattleActorLeftUICtr::MoveToPool(const View& view) {
    // Keeping the world position avoids a jump. This comes before the flight, whose first step
    // moves the card in its parent's coordinates.
    view->GetNode()->SetParent(GetNode(), Keep::World);
    const auto landed = [this, view] {
        DelCard(view);
        UpdatePosInfo(true);
        root->ShuffleFinshAnim(false);
    };
    FlyToDiscardPile(*root, view->GetNode(), false, {this, landed});
}

void BattleActorLeftUICtr::RemovePlayCard(const View& view) {
    view->HideInfo();
    que.push_back(view);
    if (!cor.IsRunning()) cor = StartRoutine(ShowAndBurnCards());
}

Routine BattleActorLeftUICtr::ShowAndBurnCards() {
    co_await NextFrame();
    while (!que.empty()) {
        const View view = que.front();
        que.pop_front();
        const Ref<Node> node = view->GetNode();
        const Ref<Node> showPoint = root->GetCardShowTra();
        node->SetParent(showPoint, Keep::World);
        node->SetActive(true);
        node->SetLocalRotation(0);

        // The speed is fixed, so a card twice as far away takes twice as long.
        const float seconds = glm::distance(node->GetWorldPosition(), showPoint->GetWorldPosition()) / MoveCardSpeed;
        Tweens::MoveWorld(node, showPoint->GetWorldPosition(), seconds).SetEase(Ease::Linear);
        const Action<> burn(this, [this, view] { RemoveCardEffect(view); });
        // Scaling takes as long as the move, so its completion also marks the arrival, and the
        // burning starts there.
        Tweens::Scale(node, 1.0f, seconds).SetEase(Ease::Linear).OnComplete(burn);
        co_await Seconds(kShowInterval);
    }
}

void BattleActorLeftUICtr::RemoveCardEffect(const View& view) {
    // It keeps its place in the fan until it is gone.
    OnCardLeft(view);
    // Otherwise ReturnChosenCards would put the burning card back into the fan.
    select->ForgetCard(view);
    view->BornCard({this, &BattleActorLeftUICtr::BornFinsh});
}

void BattleActorLeftUICtr::BornFinsh(const View& view) {
    DelCard(view);
    UpdatePosInfo(true);
}

}  // namespace selvarn
