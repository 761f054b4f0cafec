#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class CardModel;
class IOtherCard;

/// The small face of a card on the board, with its remaining rounds. A tap opens the card's detail.
class BaseCardUICtr : public KUIBase {
public:
    /// Once, after the template is made. It starts hidden.
    void Init();
    void ShowInfo(const Shared<IOtherCard>& shown);
    void HideInfo();

    void BtnInfoClick();

private:
    Ref<Button> btnInfo;
    Child<Image> imgInfo{this, "imgCardInfo"};
    Child<Image> imgBgInfo{this, "imgCardBgInfo"};
    Child<Text> texNum{this, "texRound"};
    Ref<Text> texLin;        // Marks a formation that is only a copy.
    Shared<CardModel> card;  // Made for display.
    Shared<IOtherCard> other;
};

}  // namespace selvarn
