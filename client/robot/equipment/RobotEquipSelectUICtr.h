#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class RecyclingScrollList;

/// The choice of a piece from the bag for one of the machine's slots.
class RobotEquipSelectUICtr : public KUIPanel {
public:
    /// Offers every piece of that type. The callback gets the chosen one's slot id in the bag.
    static void SelectEquip(int type, Action<int> select);

    void Init() override;
    /// Takes those two.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;
    void SelectFinsh(Ref<GoodUICtr> cell);

private:
    Child<Text> texTitle{this, "TexTitle"};
    Child<Node> texNone{this, "texNone"};
    Ref<RecyclingScrollList> loop;
    Action<int> delFinsh;
};

}  // namespace selvarn
