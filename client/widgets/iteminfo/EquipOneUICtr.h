#pragma once

#include <string>

#include "client/tables/QualityEnums.h"
#include "client/ui/KUIBase.h"

namespace selvarn {

class GoodUICtr;
class IGoodUI;
class Json;
class JsonItemModel;

/// The section of the detail pane for plain goods, and the base of the richer ones: a goods cell and two texts.
///
/// A template with "imgBall" also has the ball block. A ball is a token that refreshes the tasks or finishes a stele
/// study; the block's button uses one, or plays an advert that earns one while the player has none.
class EquipOneUICtr : public KUIBase {
public:
    /// The advert that earns these goods; -1 for all but the two balls.
    static int GetAdsIndex(const Shared<JsonItemModel>& record);
    /// How many of those adverts a day offers.
    static int GetMaxCount(int goodsId);

    virtual void Init();

    EquipOneUICtr& UpdateOne(std::string text);
    /// In the quality's colour, unless that is `None`.
    EquipOneUICtr& UpdateTwo(const std::string& text, eFiveQuationType quality);
    /// Also hides the ball's button.
    void UpdateGoodUI(const Shared<IGoodUI>& good);
    EquipOneUICtr& ShowOrHide(bool show);
    void ShowOrHideCount(bool show);

    /// Shows the ball's button; `use` runs when it uses a ball.
    void SetBallSure(Action<> use);
    void BtnUseBallClick();

protected:
    /// Translates the caption, for a label that the template may lack.
    void SetCaption(std::string_view name, std::string_view caption) const;

private:
    void CheckIsBall(const Shared<IGoodUI>& good);
    /// The advert has been watched.
    void LookBack();
    void AddsRewardsRes(const Json& body);

    Ref<GoodUICtr> goodUICtr;
    Ref<Text> texOne;
    Ref<Text> texTwo;
    Ref<Image> imgBall;
    Ref<Text> texBall;
    Ref<Text> texCountDesc;
    Ref<Text> texUseCount;
    Ref<Button> BtnUseBall;
    Shared<JsonItemModel> item;
    bool isAds = false;
    /// The advert of the ball that is shown.
    int index = -1;
    Action<> delFisnh;
};

}  // namespace selvarn
