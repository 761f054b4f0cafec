#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class BattleActorCtr;
class BuffDescItem;
class Template;

/// A side's statuses in full, beside its head while that is pressed. The player's begin with the map's features.
class BuffConUICtr : public KUIPanel {
public:
    static void Open(const Ref<BattleActorCtr>& side);

    void Init() override;
    /// Takes the side.
    void Enter(const PanelArgs& args) override;

private:
    /// Leaves that many rows to fill, and hides the others.
    void InsInfo(std::size_t count);
    void PlaceBeside(bool isLeft, int width);

    Shared<Template> rowTemplate;
    Child<Node> parent{this, "parent"};
    std::vector<Ref<BuffDescItem>> list;
};

}  // namespace selvarn
