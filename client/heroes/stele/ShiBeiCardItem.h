#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class JsonCardModel;

/// A card on the stele: its stars, or how far its fragments go towards the first.
class ShiBeiCardItem : public ScrollCell {
public:
    using Callback = Action<const Shared<JsonCardModel>&>;

    /// Takes the cards (a vector) and the `Callback` for a tap.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;
    void ScrollCellReturn() override;
    void UpdateItemInfo() override;
    void BtnClickInfo();

private:
    void UpdateProgress();

    Child<Text> texName{this, "TexName"};
    Child<Image> imgIcon{this, "ImgIcon"};
    Child<Image> imgCardBg{this, "imgCardBgInfo"};
    Child<Node> goStarItem{this, "StarItem"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Child<Node> goProgress{this, "goProgress"};
    Child<Image> imgNormalProgress{this, "imgNormalProgress"};
    Child<Image> imgMaxProgress{this, "imgMaxProgress"};
    Child<Text> texProgress{this, "texProgress"};
    std::vector<Ref<Image>> imgStarArray;
    /// None until the cell is first used.
    Ref<Button> btnBg;

    std::vector<Shared<JsonCardModel>> listInfo;
    Shared<JsonCardModel> model;
    Callback delClick;
};

}  // namespace selvarn
