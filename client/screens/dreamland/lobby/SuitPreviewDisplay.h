#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class GoodUICtr;
class JsonItemModel;

/// A row of the set preview: one set's pieces and its bonus.
class SuitPreviewDisplay : public ScrollCell {
public:
    /// Takes the set ids of the whole list.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;

    void BtnRightItemClick(Ref<GoodUICtr> cell);

private:
    void Init();
    /// Shows each piece as a run would find it now: new, or as the gain of the next level of one that it holds.
    void getSuitData();
    void UpdateText();
    /// Pieces beyond the row's icons are left out.
    void UpdateInfo(const std::vector<Shared<JsonItemModel>>& items);

    Child<Text> text_info{this, "text_info"};
    Child<Node> content{this, "content"};
    int suitId = 0;
    std::vector<int> list;
};

}  // namespace selvarn
