#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace selvarn {

class BattleCardUICtr;
class BattleZhenFaCtr;
class GridLayout;
class MapBattlingUICtr;

/// The row in which the card of a formation that has fired is shown for a second, before it flies to the discard pile.
/// Its node has a grid layout.
class ZhenFaWaitUICtr : public Component {
public:
    void Init(const Ref<MapBattlingUICtr>& screen);
    /// Ignores a formation that was never shown in the top strip.
    void AddCard(const Shared<BattleZhenFaCtr>& formation);
    /// Gives every view back to the pool, waiting or flying.
    void End();

private:
    /// The width of a cell, and the seconds for which a card stands in it.
    static constexpr float normalSize = 160;
    static constexpr float showTime = 1;

    void UpdateSize();
    void MoveToPool(const Ref<BattleCardUICtr>& view);
    void RemoveCard(const Ref<BattleCardUICtr>& view);

    Ref<MapBattlingUICtr> root;
    Ref<GridLayout> grid;
    std::vector<Ref<BattleCardUICtr>> cards;
};

}  // namespace selvarn
