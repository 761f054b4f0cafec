#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class JsonEquipModel;
class JsonItemModel;
class JsonMapModel;
class Template;

/// Shows the goods that the player has just received: the first five of them. When it closes on a dreamland's map,
/// its cells fly into the run's bag.
class GetNormalRewardUICtr : public KUIPanel {
public:
    using Items = std::vector<Shared<JsonItemModel>>;
    using Maps = std::vector<Shared<JsonMapModel>>;
    using Equips = std::vector<Shared<JsonEquipModel>>;

    static void NormalShowInfo(const Items& items, const Maps& maps, const Equips& equips);
    static void DreamShowInfo(const Items& items, const Maps& maps);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void Exit() override;
    void End() override;

    /// Explains the kind of the cell's goods, if this is the first of its kind. True when it did.
    static bool CheckHaveGuideTrigger(const Ref<GoodUICtr>& cell);

private:
    static constexpr int maxCount = 5;

    /// Readies the first `count` cells, and hides the rest.
    void InsGoodUI(int count);
    /// Puts a cell back at the end of the row, wherever it has flown.
    void ResetInfo(const Ref<GoodUICtr>& cell);

    Shared<Template> cellTemplate;
    Child<Node> parent{this, "parent"};
    /// Every cell made so far. One in flight is not below this panel, and may be destroyed without it.
    std::vector<Ref<GoodUICtr>> lists;
    int showCount = 0;
};

}  // namespace selvarn
