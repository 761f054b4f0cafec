#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"
#include "client/widgets/IGoodUI.h"

namespace selvarn {

class CanvasGroup;
class GoodUICtr;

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

    /// The goods of that argument; none when it is no list of them.
    template <class Good>
    static void AddGoods(std::vector<Shared<IGoodUI>>& goods, const PanelArgs& args, std::size_t place) {
        if (place >= args.size()) return;
        const auto list = args[place].TryAs<std::vector<Shared<Good>>>().value_or(std::vector<Shared<Good>>());
        goods.insert(goods.end(), list.begin(), list.end());
    }

private:
    Child<Text> texDesc{this, "TexDesc"};
    RowList<GoodUICtr> listsGood;
    Ref<CanvasGroup> group;
};

}  // namespace selvarn
