#pragma once

#include "client/heroes/detail/HeroAttributesPage.h"

namespace selvarn {

class CardUICtr;
class JsonCardModel;

/// The tab with a hero's attributes, and the card that he brings to a run.
class GameHeroRightCardUICtr : public HeroAttributesPage {
public:
    void Init() override;
    void Enter(int heroId) override;

    void UpdateCardInfo(const Shared<JsonCardModel>& card);
    void BtnHelpClick();
    void BtnCardUIClick(Ref<CardUICtr> face);

private:
    void ShowOrHideCard(bool show);

    Ref<CardUICtr> cardUI;
    Child<Text> texDesInfo{this, "texDescInfo"};
    Child<Image> imgDesBg{this, "imgDescBg"};
    Ref<Button> btnHelp;
};

}  // namespace selvarn
