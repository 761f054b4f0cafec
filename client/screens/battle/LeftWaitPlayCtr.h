#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class BattleCardUICtr;
class GridLayout;
class MapBattlingUICtr;

/// The row in which cards that were played for the player pause to be seen. Its node has a grid layout.
class LeftWaitPlayCtr : public KUIBase {
public:
    void Init(const Ref<MapBattlingUICtr>& screen);
    /// Ignores none.
    void AddCard(const Ref<BattleCardUICtr>& view);
    /// Only forgets the view, which is then the caller's to give back.
    void RemoveCard(const Ref<BattleCardUICtr>& view);
    /// Gives those that still wait back to the pool.
    void End();

private:
    /// The width of a cell.
    static constexpr float normalSize = 160;

    void UpdateSize();

    Ref<MapBattlingUICtr> root;
    Ref<GridLayout> grid;
    std::vector<Ref<BattleCardUICtr>> cards;
};

}  // namespace selvarn
