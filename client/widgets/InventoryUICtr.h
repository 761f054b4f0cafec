#pragma once

#include <vector>

#include "client/widgets/GoodUICtr.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GridLayout;
class JsonWeaponModel;
class Template;

/// A grid of goods cells. It keeps every cell that it has made, and hides those that a fill does not need.
///
/// The cells go into the grid layout "Parent" below its node. That gets the height of its rows and no more, so give it
/// large cells in place of spacing. It is put at its parent's pivot, so give both the pivot "top".
class InventoryUICtr : public KUIBase {
public:
    using Goods = std::vector<Shared<IGoodUI>>;
    using Cells = std::vector<Ref<GoodUICtr>>;

    virtual void Init(GoodUICtr::Callback callback, int rowLength);
    /// From now on the holder keeps its height.
    void SetNoChangeParent();

    // Each of these stops a fill that is under way, whose `finish` then never runs. So does hiding the grid.

    /// Fills the cells that exist at once, and makes one more in each frame.
    void UpdateGood(Goods goods, Action<> finish);
    /// At once, each good with the count at its position.
    void UpdateGood(const std::vector<Shared<JsonItemModel>>& goods, const std::vector<int>& counts);
    /// At once.
    void UpdateGood(const OrderedMap<int, Shared<JsonWeaponModel>>& weapons);
    /// Makes room for that many goods, and gives their cells.
    Cells InsItem(int count);
    void ClearGood();

    /// The hidden ones too.
    const Cells& GetGoodUIs() const;
    void BtnItemClick(Ref<GoodUICtr> cell);

private:
    Routine Fill(Goods goods, Action<> finish);
    Ref<GoodUICtr> InsOneItem();
    void HideFrom(int first);
    void UpdateParentInfo(int count);
    void UpdatePos();

    Ref<GridLayout> group;
    Ref<Node> parent;
    Cells listUI;
    Shared<Template> prefab;
    GoodUICtr::Callback del;
    int oneRowLength = 1;
    RoutineHandle cor;
    bool noChange = false;
};

}  // namespace selvarn
