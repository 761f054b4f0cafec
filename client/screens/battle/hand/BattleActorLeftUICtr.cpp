// The hand's life, its fan, the drag and the buttons.

#include "client/screens/battle/hand/BattleActorLeftUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardInfoShowUICtr.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/LeftWaitPlayCtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/SelectCardUICtr.h"
#include "client/screens/tutorial/TutorialGuide.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/KLangeage.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/input/Input.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Screen.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kPickedScale = 0.8f;
constexpr float kPickSeconds = 0.08f;
/// The glow rests, dims and comes back.
constexpr float kGlowRestSeconds = 0.5f;
constexpr float kGlowDimAlpha = 0.5f;
constexpr float kGlowFadeSeconds = 1;

// Kept as application state because POSITION_CARDOUTUP is static and has no hand to ask.
struct DropLine {
    Ref<Node> marker;
};

DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }

}  // namespace

SELVARN_COMPONENT(BattleActorLeftUICtr);

float BattleActorLeftUICtr::POSITION_CARDOUTUP() {
    const Ref<Node>& marker = AppState<DropLine>::Get().marker;
    return marker ? Screen::WorldToScreen(marker->GetWorldPosition()).y : 0;
}

void BattleActorLeftUICtr::Init(const Ref<MapBattlingUICtr>& screen, const Ref<Button>& endButton,
                                const Ref<Button>& escapeButton, const Ref<Image>& glow) {
    root = screen;
    // The pivot sinks relative to where it stands, so a second Init on the same node would lower
    // it by another 900.
    rotatePoint->SetLocalY(rotatePoint->GetLocalPosition().y - circle);
    AppState<DropLine>::Get().marker = GetTra("Position_CardOutUp");
    select = GetGo<SelectCardUICtr>("SelectCardUICtr");
    select->Init(this);
    waitCtr = GetGo<LeftWaitPlayCtr>("WaitPlay");
    waitCtr->Init(screen);

    btnEndRound = endButton;
    btnEscape = escapeButton;
    KExtend::AddEventOnBtnHaveSound(btnEndRound, {this, &BattleActorLeftUICtr::BtnEndCurRoundClick});
    KExtend::AddEventOnBtnHaveSound(btnEscape, {this, &BattleActorLeftUICtr::BtnEscapeClick});
    btnEndRound->GetNode()->SetActive(false);
    btnEscape->GetNode()->SetActive(false);

    imgEffect = glow;
    ImgAnimInfo();

    KEventSingleton::Instance().AddEvent(KEventName::endRoundSelectEquip,
                                         KEventSingleton::ValueListener(this, &BattleActorLeftUICtr::SelectHandCard));
}

void BattleActorLeftUICtr::End() {
    KEventSingleton::Instance().RemoveEvent(
        KEventName::endRoundSelectEquip, KEventSingleton::ValueListener(this, &BattleActorLeftUICtr::SelectHandCard));
}

void BattleActorLeftUICtr::InitBattle() { CloseChoice(); }

void BattleActorLeftUICtr::BattleStart() {
    // Settled once per battle; ShowEndRound reads it whenever the buttons appear.
    canEscale = DreamPlayerMng::Instance().effects.GetAltarEffect() == eMapEventEffectType::CanEscape;
    ShowEndRound(false);
    ShowImgEffect(false);
    UpdateCardStateInfo();
}

void BattleActorLeftUICtr::ReadyStartRound(bool isUpdate) {
    ShowEndRound(true);
    ShowImgEffect(false);
    // This picks the spread and depth of the fan for the current phase, so it has to come before
    // UpdatePosInfo.
    UpdateCardStateInfo();
    UpdateCardNumInfo();
    if (isUpdate) UpdatePosInfo(true);
    // A revive may leave nothing to play.
    CheckHaveImgEffect();
}

void BattleActorLeftUICtr::EndRound() {
    ShowEndRound(false);
    ShowImgEffect(false);
    UpdateCardStateInfo();
    CloseChoice();
    UpdateCardNumInfo();
}

void BattleActorLeftUICtr::EndBattleInfo() {
    // The routines stop first, so that neither goes on working with views from the lists emptied
    // below.
    corAddCardInfo.Stop();
    cor.Stop();
    BattleCardInfoShowUICtr::_closeNow();
    // Cleared directly, since SetCardSelect would lay out the fan and start new movements for
    // views that are about to go back.
    cardSelect = nullptr;
    isDragOut = false;

    waitCtr->End();
    select->EndBattleInfo();
    listNow.clear();
    listMove.clear();
    que.clear();
    root->ClearCardUI(std::exchange(borrowed, {}));
    CloseChoice();
}

void BattleActorLeftUICtr::Escaping() { EndBattleInfo(); }

void BattleActorLeftUICtr::UpdateCardNumInfo() {
    for (const View& view : listNow) view->UpdateUIInfo();
}

void BattleActorLeftUICtr::DelCard(const View& view) {
    // Taking the view off `borrowed` doubles as the check: one that was already returned, or that
    // sits in the waiting row, is ignored and can't reach the pool twice from here.
    if (!view || std::erase(borrowed, view) == 0) return;
    TakeOut(view);
    root->PoolDisSpawn(view);
}

const BattleActorLeftUICtr::Views& BattleActorLeftUICtr::GetFan() const { return listNow; }

bool BattleActorLeftUICtr::IsAtRest() const {
    // A borrowed view that is neither in the fan nor chosen must be in flight. With 5 borrowed, 4
    // in the fan and none chosen, one is still on its way.
    const bool onlyInHand = borrowed.size() == listNow.size() + select->GetChosen().size();
    return !cardSelect && onlyInHand && waitCtr->GetNode()->GetChildCount() == 0 &&
           std::ranges::all_of(listNow, [](const View& view) { return view->IsInHand(); });
}

void BattleActorLeftUICtr::UpdateCardStateInfo() {
    // Index 0 is the player's turn, with 40 degrees and no sinking; index 1 is any other time,
    // with 30 degrees and a fan 40 lower.
    const std::size_t phase = Battle().IsGameState(eBattleState::LeftCtr) ? 0 : 1;
    downDistance = disTanceInfo[phase];
    allMaxAngle = maxAngle[phase];
}

void BattleActorLeftUICtr::CalculPosInfo(int extraCount) {
    allPos.clear();
    allAngle.clear();
    const int count = static_cast<int>(listNow.size()) + extraCount;
    // An empty fan has no slots, and the division below needs a count of at least 1.
    if (count < 1) return;

    // On the player's turn 4 cards would get 10 degrees each and are held to 8, so they stand at
    // -12, -4, 4 and 12. With 8 cards the step is 5.
    const float curAngle = std::min(allMaxAngle / static_cast<float>(count), oneMaxAngle);
    const float middle = static_cast<float>(count - 1) / 2;
    const Vec2 pivot = traHandCardInfo->WorldToLocal(rotatePoint->GetWorldPosition());
    for (int i = 0; i < count; ++i) CalculCardPosInfo(pivot, (static_cast<float>(i) - middle) * curAngle);
}

void BattleActorLeftUICtr::CalculCardPosInfo(Vec2 pivot, float angle) {
    // The middle slot, straight above the pivot, is swung round it. The card gets the same turn as
    // its place, so it keeps pointing away from the pivot.
    allPos.push_back(pivot + Rotated(Vec2(0, -downDistance) - pivot, -angle));
    allAngle.push_back(-angle);
}

void BattleActorLeftUICtr::UpdatePosInfo(bool updateName) {
    CalculPosInfo(0);
    for (int i = 0; i < std::ssize(listNow); ++i) {
        const View& view = listNow[i];
        if (updateName) view->SetGameName(i + 1);
        // The held card still counts in CalculPosInfo, so its slot stays open as a gap while it
        // follows the finger.
        if (view == cardSelect) continue;

        const Ref<Node> node = view->GetNode();
        node->SetParent(traHandCardInfo, Keep::World);
        // Bringing the views forward from left to right makes each lie over its left neighbour,
        // and puts a returned card back into that order.
        node->MoveToFront();
        // An earlier movement must end first, or it would pull the view against the new one.
        view->StopMoving();
        MoveCard(node, allPos[i], adjustTime);
        RotateCard(node, allAngle[i], adjustTime);
        Tweens::Scale(node, CardUICtr::NomralScale, adjustTime);
    }
}

void BattleActorLeftUICtr::MoveCard(const Ref<Node>& card, Vec2 position, float seconds) {
    Tweens::MoveLocal(card, position, seconds).SetEase(Ease::Linear);
}

void BattleActorLeftUICtr::RotateCard(const Ref<Node>& card, float rotation, float seconds) {
    Tweens::Rotate(card, rotation, seconds).SetEase(Ease::Linear);
}

// The view is taken by value: a reference to an element of `cards` could change while std::erase
// shifts the elements it compares.
void BattleActorLeftUICtr::OpListCardUI(Views& cards, View view, bool remove) {
    if (!view) return;
    if (remove) {
        view->SetGameName();
        std::erase(cards, view);
    } else if (!Contains(cards, view)) {
        cards.push_back(view);
    }
}

void BattleActorLeftUICtr::TakeOut(const View& view) {
    // Dropping a held card lays out the fan and sends the view towards its slot, so StopMoving has
    // to come later. The gap is not closed here; that takes another UpdatePosInfo.
    OnCardLeft(view);
    select->ForgetCard(view);
    view->StopMoving();
    OpListCardUI(listNow, view, true);
}

void BattleActorLeftUICtr::Update() {
    // The blow that decides the battle may also have asked for a choice.
    if (selectType != eSelectCardType::None && Battle().IsGameState(eBattleState::BattleResult)) CloseChoice();
    if (!cardSelect) return;

    const auto touches = Input::Touches();
    // A touch that vanishes or is cancelled drops the card and never plays it.
    if (touches.empty() || touches.front().phase == TouchPhase::Cancelled) return SetCardSelect(nullptr);
    // This may drop the card itself, so `isDragOut` and `cardSelect` are read only afterwards.
    FollowTouch(touches.front().position);
    if (touches.front().phase != TouchPhase::Ended) return;

    // Copied first because SetCardSelect resets both fields. The card is back in the fan's care
    // before it is played, so a refused one needs no extra way home.
    const View released = isDragOut ? cardSelect : nullptr;
    SetCardSelect(nullptr);
    if (released) PlayCardUI(released);
}

void BattleActorLeftUICtr::OnCardTouched(const View& view) {
    // A fast drag outruns its card, and must not pick up the one beneath.
    if (!isDragOut) SetCardSelect(view);
}

void BattleActorLeftUICtr::OnCardLeft(const View& view) {
    if (view == cardSelect) SetCardSelect(nullptr);
}

void BattleActorLeftUICtr::SetCardSelect(const View& view) {
    if (view == cardSelect) return;
    cardSelect = view;
    isDragOut = false;
    // With `cardSelect` already changed, this sends the previously held card back to its slot and
    // leaves the new one alone.
    UpdatePosInfo(true);
    if (!view) return BattleCardInfoShowUICtr::close();

    // Picking up a card requires a current touch, as `front` on an empty list is undefined.
    const Vec2 touch = Input::Touches().front().position;
    position_down_y = touch.y;
    view->StopMoving();
    view->GetNode()->SetParent(root->GetDragParent(), Keep::World);
    view->setStartTouchPosition(touch);
    Tweens::Scale(view->GetNode(), kPickedScale, kPickSeconds);
    BattleCardInfoShowUICtr::ShowInfo(view, 0, true);
}

void BattleActorLeftUICtr::FollowTouch(Vec2 position) {
    if (!isDragOut) cardSelect->setDraggedPositionBeforePlayCard(position);
    // A card picked at height 200 is still unplayed at 220 and comes out at 221. If it sinks back
    // to 220 it is dropped, and has to be touched again.
    if (position.y - position_down_y <= DISTANCE_CARDUSE) {
        if (isDragOut) SetCardSelect(nullptr);
        return;
    }
    // While the tutorial forbids dragging, `isDragOut` stays false, so a release won't play the
    // card.
    if (!TutorialGuide::CardCanDrag()) return;
    isDragOut = true;
    cardSelect->SetDraggedPosition(position);
    BattleCardInfoShowUICtr::close();
}

bool BattleActorLeftUICtr::PlayCardUI(const View& view) {
    // A view without a card has nothing to play. It is sent to the discard pile, and the result is
    // still true.
    const Shared<JsonCardModel> card = view->Card();
    if (!card) {
        GiveupCardAnim(view, /*needRemove=*/false, /*enterWait=*/false);
        return true;
    }

    const Ref<BattleActorCtr> side = root->leftCtr();
    if (const ePlayCardErrorCode code = BattleActions::CheckPlayCard(side, card); code != ePlayCardErrorCode::Sus) {
        Log::Info("{}{}", I18n::GetText("出牌失败,原因: "), EnumName(code));
        view->PlayFailUpdate();
        KMoveInfoMng::Instance().ShowInfo(
            KLangeage::TranInfoToStr(code, DreamPlayerMng::Instance().heroes.GetIsMpFaction()));
        return false;
    }

    // This branch doesn't go through BattleActions::PlayCard, so the energy, the card's flight and
    // the power display are handled here.
    if (Battle().IsHuoBanSave(true)) {
        side->Energy().OpLan(-card->GetUseValueHaveActor(side, false));
        PlayCardAnim(view, /*needRemove=*/false, /*enterWait=*/false);
        root->UpdatePowerInfo();
        root->SaveHuoBanPlayAnim();
    } else {
        BattleActions::PlayCard(side, card, PlayKind::Paid);
        Log::Info("play card id: {}", card->GetTid());
    }
    // The play may have used up the energy or the last playable card, so the glow and the button
    // are judged again.
    CheckHaveImgEffect();
    return true;
}

void BattleActorLeftUICtr::CheckHaveImgEffect() {
    if (!Battle().IsGameState(eBattleState::LeftCtr)) return;
    const Ref<BattleActorCtr> side = root->leftCtr();
    // An empty hand counts as nothing to play, since `none_of` is true for an empty range.
    const bool nothingToPlay =
        std::ranges::none_of(side->Cards().GetListHand(), [&side](const Shared<JsonCardModel>& card) {
            return BattleActions::CheckPlayCard(side, card) == ePlayCardErrorCode::Sus;
        });
    ShowImgEffect(nothingToPlay);
    ShowBtnEndRoundInfo(nothingToPlay);
}

void BattleActorLeftUICtr::ImgAnimInfo() {
    Sequence(imgEffect)
        .AppendInterval(kGlowRestSeconds)
        .Append(Tweens::Fade(imgEffect, kGlowDimAlpha, kGlowFadeSeconds).SetEase(Ease::Linear))
        .Append(Tweens::Fade(imgEffect, 1, kGlowFadeSeconds).SetEase(Ease::Linear))
        .SetLoop(Loop::Restart);
}

void BattleActorLeftUICtr::ShowImgEffect(bool have) { imgEffect->SetEnabled(have); }

void BattleActorLeftUICtr::ShowEndRound(bool show) {
    // The button's state is set first because ShowBtnEndRoundInfo may overrule it: in the rescue
    // it hides the button again until nothing is left to play.
    btnEndRound->GetNode()->SetActive(show);
    ShowBtnEndRoundInfo(false);
    btnEscape->GetNode()->SetActive(show && canEscale);
}

void BattleActorLeftUICtr::ShowBtnEndRoundInfo(bool nothingToPlay) {
    const Ref<Node> button = btnEndRound->GetNode();
    ShowAtNativeSize(button->GetComponent<Image>(),
                     KLoad::LoadSprite(eABType::DreamSprite, nothingToPlay ? "btnEnd" : "btnSure"));
    // In the rescue the round ends only when all has been played.
    if (nothingToPlay || Battle().IsHuoBanSave(false)) button->SetActive(nothingToPlay);
}

bool BattleActorLeftUICtr::CanLeaveRound() const {
    // An open choice blocks both buttons until it is settled.
    return Battle().IsGameState(eBattleState::LeftCtr) && selectType == eSelectCardType::None;
}

void BattleActorLeftUICtr::BtnEndCurRoundClick() {
    if (CanLeaveRound() && root->CanEndRound()) WantToEndRound(true);
}

void BattleActorLeftUICtr::BtnEscapeClick() {
    if (!CanLeaveRound()) return;
    // The wish to escape is passed on before the request to end the round, which here goes without
    // the check for saved cards.
    root->leftCtr()->WantEscape();
    WantToEndRound(false);
}

void BattleActorLeftUICtr::WantToEndRound(bool checkSaveCard) {
    root->leftCtr()->WantEndRound(checkSaveCard);
    // The buttons vanish at once, so the round can't be ended twice by a second tap.
    ShowEndRound(false);
    ShowImgEffect(false);
}

}  // namespace selvarn
