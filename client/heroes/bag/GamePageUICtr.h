#pragma once

#include "client/assets/eABType.h"
#include "client/tables/GoodEnums.h"
#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GameBagLeftUICtr;
class GoodUICtr;
class JsonItemModel;
class RecyclingScrollList;

/// The bag: the player's goods on five tabs, and beside them the chosen one, which some kinds let him use.
class GamePageUICtr : public KUIPanel {
public:
    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    /// Shows the tab that was shown last; the first time, the first that has goods.
    void UpdatePanel() override;

    void BtnRightItemClick(Ref<GoodUICtr> cell);

private:
    void ShowFirstTab();
    /// False when the tab has no goods.
    bool ShowItemInfo(const Ref<Button>& button, eBagType type);
    void ShowGood(const Shared<JsonItemModel>& good);
    void UseItemRes(const Json& body);

    Ref<GameBagLeftUICtr> leftUICtr;
    Ref<RecyclingScrollList> loop;
    /// For the shown tab, and for the whole bag.
    Child<Node> goEmpty{this, "goEmpty"};
    Child<Node> texInfo{this, "texNone"};
    OrderedMap<eBagType, Ref<Button>> buttons;
    TabButtons tabs{TabSize::Small};
    eBagType curType = eBagType::None;
    /// The goods id that the pane shows.
    int preTid = -1;
};

}  // namespace selvarn
