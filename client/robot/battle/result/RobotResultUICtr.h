#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "client/widgets/GoodsRow.h"

namespace selvarn {

class CanvasGroup;

/// What the two results of a machine battle share: they fade in with a few words and what the battle has brought.
/// Only their button closes them, because it also leads out of the battle.
class RobotResultUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    bool GetCanClose() const override;
    void BtnSureClick();

protected:
    void UpdateInfo(const std::string& text, const std::vector<Shared<IGoodUI>>& goods);

private:
    Child<Text> texDesc{this, "TexDesc"};
    GoodsRow listsGood;
    Ref<CanvasGroup> group;
};

}  // namespace selvarn
