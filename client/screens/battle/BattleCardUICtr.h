#pragma once

#include <deque>

#include "client/battle/ICardView.h"
#include "client/ui/Child.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/input/PointerEvent.h"

namespace selvarn {

class KSkelNormalCtr;
class Material;

/// A card on the battle screen: the shared face, which here also lights up, freezes, flashes, burns and is dragged.
/// The card tells it of each change.
///
/// Views are lent by `BattleCardUIPool`. Make the view or its node the owner of whatever tween or wait concerns it:
/// those die when it is given back, and so never reach its next use.
class BattleCardUICtr : public CardUICtr, public ICardView, public PressHandler, public EnterHandler {
public:
    using Callback = Action<const Ref<BattleCardUICtr>&>;

    // What a touch does: nothing, the face's click, or pick the card up.
    static constexpr int kInert = 0;
    static constexpr int kTap = 1;
    static constexpr int kPlay = 2;

    void Init() override;
    void Exit() override;
    void ShowInfo(const Shared<JsonCardModel>& shown, const Ref<BattleActorCtr>& side) override;
    void UpdateUIInfo() override;
    bool IsBattleCard() const override;
    /// Also lights the card when it can be played.
    void UpdateLeftInfo() override;
    /// Also colours the cost.
    int UpdateUse() override;
    /// For the pool: hides it, and forgets its callbacks, its tweens and its deferred requests.
    void ClearInfo();
    /// Its card no longer finds it, so that a later play of that card gets a view of its own.
    void LeaveCard();
    /// Whether its card still finds it. One that burns, or is about to leave, may yet be in the fan.
    bool IsInHand() const;

    void IceInfo() override;
    void IceShowInfo(bool shown) override;
    void SetEffectNoIdle() override;
    void OpExtraUse() override;
    void UpdateAllCardUI(bool isAllType) override;
    void PlayCard() override;
    void DoUpgradeAnim() override;
    void UpdateLevel() override;

    // What the hand does with it.

    void SetDragInfo(int state);
    /// "CardItem", or with an index "CardItem_1".
    void SetGameName();
    void SetGameName(int index);
    /// The rules have refused to play it.
    void PlayFailUpdate();
    /// Burns away in a second.
    void BornCard(Callback finish);
    /// Ends its flight or slide, where it is.
    void StopMoving();

    // The drag. Points are on the screen.
    void setStartTouchPosition(Vec2 point);
    /// Follows only up and down.
    void setDraggedPositionBeforePlayCard(Vec2 point);
    void SetDraggedPosition(Vec2 point);

    /// Defers a request until the card has arrived in the hand.
    void SetMoveFinsh(Action<> request);
    bool HasDeferredRequest() const;
    /// Runs the oldest one, while a battle runs.
    void MoveFinsh();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    /// In the state `kPlay`: a touch has come onto it, or has slid off it low on the screen.
    Callback onSelect;
    Callback onDisselect;

private:
    bool CanPlay() const;
    void HaveColor(bool affordable);
    void DealPriceColor(int extra);
    /// False strips it down to the pictures that burn.
    void SetOtherInfo(bool whole);

    Child<Image> imgColorNormal{this, "imgNormal"};
    Child<Image> imgIce{this, "imgIce"};
    Child<Image> imgBorder{this, "imgBorder"};
    Child<Node> shade{this, "shade"};
    Ref<KSkelNormalCtr> skelEffect;
    /// Its own, because several cards burn at different stages.
    Shared<Material> burn;

    int clickState = kTap;
    /// Where in the world the touch and the card were when it was picked.
    Vec2 startTouchPos;
    Vec2 startPosition;
    std::deque<Action<>> queFinshInfo;
};

}  // namespace selvarn
