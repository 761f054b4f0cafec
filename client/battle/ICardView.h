#pragma once

namespace selvarn {

/// The view of a card in a hand on the screen, as its card knows it.
class ICardView {
public:
    virtual ~ICardView() = default;

    /// It has just been frozen.
    virtual void IceInfo() = 0;
    virtual void IceShowInfo(bool shown) = 0;
    /// A kind has been forced on its damage.
    virtual void SetEffectNoIdle() = 0;
    /// Its cost has changed.
    virtual void OpExtraUse() = 0;
    /// Its marks have changed.
    virtual void UpdateAllCardUI(bool isAllType) = 0;
    /// It has evolved.
    virtual void PlayCard() = 0;
    /// The flash of any change for the better.
    virtual void DoUpgradeAnim() = 0;
    virtual void UpdateLevel() = 0;
};

}  // namespace selvarn
