#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class MoreDecomposeUICtr;
class Toggle;

/// A piece of the bag in the list of those to melt.
class MoreItem : public ScrollCell {
public:
    /// Takes the slot ids of the listed pieces, and the popup.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;
    void TogInfo(bool ticked);

private:
    void ShowInfo();

    Child<Image> imgBg{this, "imgBg"};
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Text> texName{this, "texName"};
    Child<Text> texDesc{this, "texPro"};
    Ref<Toggle> togSure;
    std::vector<int> allSlots;
    Ref<MoreDecomposeUICtr> uiCtr;
    int slot = -1;
};

}  // namespace selvarn
