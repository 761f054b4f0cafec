#pragma once

#include "client/widgets/cards/CardUICtr.h"

namespace selvarn {

class JsonCardModel;

/// The view of a card in a hand. The card tells it of each change.
class BattleCardUICtr : public CardUICtr {
public:
    Shared<JsonCardModel> Card() const;

    /// The card has just been frozen.
    void IceInfo();
    void IceShowInfo(bool shown);
    /// Shows the kind that has been forced on its damage.
    void SetEffectNoIdle();
    /// Its cost has changed.
    void OpExtraUse();
    /// Its marks have changed.
    void UpdateAllCardUI(bool isAllType);
    /// It has evolved.
    void PlayCard();
    /// It has been given a power.
    void DoUpgradeAnim();
    void UpdateLevel();
};

}  // namespace selvarn
