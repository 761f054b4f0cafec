#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class GoodUICtr;
class InventoryUICtr;
class JsonMapModel;
class JsonWeaponModel;

/// Lets the player pick a weapon, a treasure map or a skin. The callback gets the record of the tapped cell.
class ItemSelectUICtr : public KUIPanel {
public:
    using Callback = Action<const Value&>;
    using Weapons = OrderedMap<int, Shared<JsonWeaponModel>>;
    using Maps = std::vector<Shared<JsonMapModel>>;

    static void ShowInfo(Weapons weapons, Callback callback);
    /// Only this one stays open after a choice.
    static void ShowInfo(Maps maps, Callback callback);
    /// Offers the hero himself and each of his skins that the player owns, all as `JsonItemModel`s.
    static void ShowHeroSkins(int heroId, Callback callback);

    void Init() override;
    /// Takes the `eItemSelectType`, what there is to pick from, the callback, and whether a choice closes it.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;
    void BtnClick(Ref<GoodUICtr> cell);

private:
    Ref<InventoryUICtr> inventory;
    Child<Text> texDesc{this, "TexDesc"};
    Child<Node> goEmpty{this, "goEmpty"};
    Callback del;
    bool closeSelf = true;
};

}  // namespace selvarn
