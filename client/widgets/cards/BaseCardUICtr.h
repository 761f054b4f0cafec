#pragma once

#include "client/battle/triggers/IOtherCard.h"
#include "client/ui/Child.h"

namespace selvarn {

class BattleZhenFaCtr;
class CardModel;

/// The small face of a card on the board, with its remaining rounds. A tap opens the card's detail.
class BaseCardUICtr : public KUIBase, public IOtherCardView {
public:
    /// Once, after the template is made. It starts hidden.
    void Init();
    void ShowInfo(const Shared<IOtherCard>& shown) override;
    void HideInfo();

    void BtnInfoClick();

private:
    /// The formation that it shows, if it is one.
    Shared<BattleZhenFaCtr> GetZhenFa() const;

    Ref<Button> btnInfo;
    Child<Image> imgInfo{this, "imgCardInfo"};
    Child<Image> imgBgInfo{this, "imgCardBgInfo"};
    Child<Text> texNum{this, "texRound"};
    Ref<Text> texLin;        // Marks a formation that is only a copy.
    Shared<CardModel> card;  // Made for display.
    Shared<IOtherCard> other;
};

}  // namespace selvarn
