/*
 * Runs a card view through its life on the battle screen. ShowInfo dresses it, the update methods
 * redraw its light and cost from the actor's state, and ClearInfo strips it for its next use.
 * Touches are sorted by clickState and passed to the hand through onSelect and onDisselect. A drag
 * is measured from the points saved at pick-up. Requests that arrive while the card is still
 * flying wait in a queue, which MoveFinsh works off one at a time.
 */
#include "client/screens/battle/BattleCardUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/tables/EffectEnums.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/input/Input.h"
#include "engine/render/Image.h"
#include "engine/render/Material.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Screen.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kExitScale = 0.6f;
constexpr float kLightDimAlpha = 0.5f;
constexpr float kLightPulseSeconds = 1.5f;
constexpr float kBurnSeconds = 1;
constexpr char kBurnAmount[] = "_Destroyer_Value_1";
/// Until this step of the tutorial, releasing a card opens its text.
constexpr int kReadCardStep = 11;

bool IsPlayersTurn() { return DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr); }

/// A touch also exits as it lifts, which is a release and not a slide.
bool IsStillDown(int pointerId) {
    // A pointer that is no longer in the list counts as lifted.
    return std::ranges::any_of(Input::Touches(), [pointerId](const Touch& touch) {
        return touch.id == pointerId && touch.phase == TouchPhase::Held;
    });
}

}  // namespace

SELVARN_COMPONENT(BattleCardUICtr);

void BattleCardUICtr::Init() {
    CardUICtr::Init();
    KTool::DoImgFade(imgColorNormal, kLightDimAlpha, kLightPulseSeconds);
    burn = MakeShared<Material>("Burn", MaterialTool::GetMaterial(eCustomMaterial::Burn)->GetShading(), kBurnAmount);
    skelEffect = MakeFlash(GetNode());
}

void BattleCardUICtr::Exit() {
    CardUICtr::Exit();
    GetNode()->SetLocalScale(kExitScale);
}

bool BattleCardUICtr::IsBattleCard() const { return true; }

void BattleCardUICtr::ShowInfo(const Shared<JsonCardModel>& shown, const Ref<BattleActorCtr>& side) {
    // Undoes an earlier burn. It also blanks the name and type, so it has to come before the base
    // call; afterwards it would wipe what that had written.
    SetOtherInfo(true);
    IceShowInfo(false);
    CardUICtr::ShowInfo(shown, side);
    // The finger that drags a card out by a tag would tap the tag in the end.
    for (const Ref<Image>& tag : position_genre->GetComponentsInChildren<Image>(Search::All)) tag->SetHitTarget(false);
}

void BattleCardUICtr::UpdateUIInfo() {
    if (!card) return;
    UpdateLeftInfo();
    UpdateQuaStar(ToInt(card->GetQuality()), card->GetStar());
    UpdateUse();
}

void BattleCardUICtr::UpdateLeftInfo() {
    CardUICtr::UpdateLeftInfo();
    // CanPlay is false without an actor, so a lit card has one and the lookup below can use it.
    const bool lit = IsPlayersTurn() && CanPlay();
    imgColorNormal->SetEnabled(lit);
    if (!lit) return;
    // The sprite depends on whether the card's special condition is met at present.
    const char* light = actor->Conditions().HaveSpecialCondition(card) ? "cardCheng" : "cardLan";
    imgColorNormal->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, light));
}

int BattleCardUICtr::UpdateUse() {
    const int cost = CardUICtr::UpdateUse();
    // Energy equal to the cost is enough: a cost of 3 passes with 3 and fails with 2. A card with
    // the TouZhi effect passes with any amount, but outside the player's turn no card does.
    HaveColor(IsPlayersTurn() && actor &&
              (card->HaveBattleEffect(eCardSpecialPower::TouZhi) || actor->Energy().GetLan() >= cost));
    DealPriceColor(card->GetExtraUse());
    return cost;
}

void BattleCardUICtr::ClearInfo() {
    StopMoving();
    // A second kill, because StopMoving covers the tweens on the node alone; the burn and others
    // belong to the view itself.
    Tweens::KillByTarget(this);
    // Has to happen while card still points at the card that was shown.
    LeaveCard();
    delClick = nullptr;
    onSelect = nullptr;
    onDisselect = nullptr;
    clickState = kTap;
    queFinshInfo.clear();
    SetGameName();
    IceShowInfo(false);
    skelEffect->ShowOrHide(false);
    HideInfo();
}

void BattleCardUICtr::LeaveCard() {
    // The card may already have been given another view. Clearing the link without this test would
    // cut that one off.
    if (IsInHand()) card->SetCardUICtr(nullptr);
}

bool BattleCardUICtr::IsInHand() const { return card && card->GetCardUICtr().Get() == this; }

bool BattleCardUICtr::CanPlay() const {
    return actor && BattleActions::CheckPlayCard(actor, card) == ePlayCardErrorCode::Sus;
}

void BattleCardUICtr::HaveColor(bool affordable) {
    imgPrice->SetMaterial(MaterialTool::GetMaterial(affordable ? eCustomMaterial::None : eCustomMaterial::Mat_NoColor));
}

void BattleCardUICtr::DealPriceColor(int extra) {
    using namespace ColorConst;
    // The sign of the change picks the colours: +1 gives CardUseAdd, -1 gives CardUseCut, and 0
    // gives white with the usual outline.
    SetPriceColor(extra > 0 ? CardUseAdd : extra < 0 ? CardUseCut : White);
    const char* edge = extra > 0 ? CardUseAddOutline : extra < 0 ? CardUseCutOutline : CardAPOutline;
    if (outLine) outLine->SetColor(KExtend::HexToColor(edge));
}

void BattleCardUICtr::SetOtherInfo(bool whole) {
    // The texts are emptied in both cases, so a face made whole again has no name or type until
    // they are written anew.
    texName->SetText("");
    texType->SetText("");
    for (const Ref<Image>& mark : std::initializer_list<Ref<Image>>{imgStar1, imgStar2, imgStar3, imgPrice,
                                                                    imgColorNormal, imgBorder, imgHaveLevel}) {
        mark->GetNode()->SetActive(whole);
    }
    texPrice->GetNode()->SetActive(whole);
    for (const Ref<Node>& part : std::initializer_list<Ref<Node>>{rightParent, position_genre, shade})
        part->SetActive(whole);
    // These four pictures stay visible and share the view's burn material, so a single value burns
    // them together. A null material takes them off it again.
    for (const Ref<Image>& picture : {imgInfo, imgBg, imgBottom, imgTop}) picture->SetMaterial(whole ? nullptr : burn);
}

void BattleCardUICtr::BornCard(Callback finish) {
    SetOtherInfo(false);
    IceShowInfo(false);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::cardBorn);
    // The material is kept from use to use and stands at 1 after a finished burn, so without this
    // the pictures would start out burnt.
    burn->SetFloat(kBurnAmount, 0);
    const auto done = [this, finish] {
        SetOtherInfo(true);
        // Comes last, so that the callback meets a whole face and can change or give back the view
        // without being overruled.
        finish(this);
    };
    // The view owns the tween, so ClearInfo also stops a burn halfway. As the ease is linear, the
    // amount is 0.5 after half a second.
    Tweens::Number(this, 0, 1, kBurnSeconds, {this, [this](float amount) { burn->SetFloat(kBurnAmount, amount); }})
        .SetEase(Ease::Linear)
        .OnComplete({this, done});
}

void BattleCardUICtr::IceInfo() { IceShowInfo(true); }

void BattleCardUICtr::IceShowInfo(bool shown) { imgIce->GetNode()->SetActive(shown); }

void BattleCardUICtr::PlayFailUpdate() {
    if (!card) return;
    // Asks the card and does not simply show the ice, since a play can be refused for other
    // reasons than freezing.
    IceShowInfo(card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice));
    imgColorNormal->SetEnabled(false);
}

void BattleCardUICtr::DoUpgradeAnim() { skelEffect->PlayAnim(TplCard::SkelAnims[0], false); }

void BattleCardUICtr::UpdateLevel() {
    DoUpgradeAnim();
    UpdateUIInfo();
    imgHaveLevel->SetEnabled(card->GetHaveLevel());
}

void BattleCardUICtr::SetEffectNoIdle() { DoUpgradeAnim(); }

void BattleCardUICtr::PlayCard() {
    DoUpgradeAnim();
    UpdateUIInfo();
}

void BattleCardUICtr::OpExtraUse() {
    UpdateUse();
    DoUpgradeAnim();
}

void BattleCardUICtr::UpdateAllCardUI(bool isAllType) {
    UpdateType(card);
    if (isAllType) DoUpgradeAnim();
}

void BattleCardUICtr::SetDragInfo(int state) { clickState = state; }

void BattleCardUICtr::SetGameName() { GetNode()->SetName("CardItem"); }

void BattleCardUICtr::SetGameName(int index) { GetNode()->SetName("CardItem_" + std::to_string(index)); }

// Flights and slides are tweens on the node. Those owned by the view, such as the burn, run on.
void BattleCardUICtr::StopMoving() { Tweens::KillByTarget(GetNode()); }

void BattleCardUICtr::setStartTouchPosition(Vec2 point) {
    startTouchPos = Screen::ScreenToWorld(point);
    // It straightens round the finger, or an outer card would slip from under that and be dropped.
    const Vec2 arm = GetNode()->GetWorldPosition() - startTouchPos;
    // Turns the arm from finger to centre back by the card's tilt, which gives the centre of the
    // upright card with the same spot under the finger. With the finger at (100, 50) and a card
    // upside down at (100, 60), the arm (0, 10) becomes (0, -10), and the start is (100, 40).
    startPosition = startTouchPos + Rotated(arm, -GetNode()->GetWorldRotation());
}

void BattleCardUICtr::setDraggedPositionBeforePlayCard(Vec2 point) {
    // Swaps the sideways part of the touch for that of the pick-up, so the difference in x comes
    // out as zero and the card keeps its column.
    SetDraggedPosition({Screen::WorldToScreen(startTouchPos).x, point.y});
}

void BattleCardUICtr::SetDraggedPosition(Vec2 point) {
    // Measured from the pick-up and not from the last move, so no error builds up. With the touch
    // starting at (5, 5) and the card at (7, 9), a touch at (6, 15) puts the card at (8, 19).
    GetNode()->SetWorldPosition(startPosition + Screen::ScreenToWorld(point) - startTouchPos);
    // startPosition was worked out for an upright card, so the tilt has to go as soon as the card
    // follows the finger.
    GetNode()->SetWorldRotation(0);
}

void BattleCardUICtr::SetMoveFinsh(Action<> request) { queFinshInfo.push_back(std::move(request)); }

bool BattleCardUICtr::HasDeferredRequest() const { return !queFinshInfo.empty(); }

void BattleCardUICtr::MoveFinsh() {
    // Outside a battle the requests stay queued; they are not dropped.
    if (queFinshInfo.empty() || DreamBattleMng::Instance().IsGameState(eBattleState::None)) return;
    // Taken out of the queue before it runs, so the request may add others or clear the queue.
    // Each call runs one, so three deferred requests need three calls.
    const Action<> request = std::move(queFinshInfo.front());
    queFinshInfo.pop_front();
    request();
}

void BattleCardUICtr::OnPointerDown(const PointerEvent&) {
    // The click acts on the press and does not wait for the release. In the state kInert neither
    // line applies.
    if (clickState == kTap) return BtnClick();
    if (clickState == kPlay && onSelect) onSelect(this);
}

void BattleCardUICtr::OnPointerUp(const PointerEvent&) {
    if (clickState == kPlay && KGuideManager::Instance().Guiding(kReadCardStep, eTplType::Tutorial)) {
        BattleCardInfoUICtr::ShowInfo(this, {.have = true});
    }
}

void BattleCardUICtr::OnPointerEnter(const PointerEvent&) {
    // A finger that slides over from a neighbouring card never presses this one, so it is picked
    // here.
    if (clickState == kPlay && onSelect) onSelect(this);
}

void BattleCardUICtr::OnPointerExit(const PointerEvent& event) {
    if (clickState != kPlay || !IsStillDown(event.pointerId)) return;
    // Above this height the finger has pulled the card out of the hand, and leaving its outline
    // must not let go of it.
    if (onDisselect && event.position.y <= BattleActorLeftUICtr::POSITION_CARDOUTUP()) onDisselect(this);
}

}  // namespace selvarn
