/*
 * Holds card views in a grid while they wait, and hands those left to the screen at the end. Init
 * comes first, as it finds the grid and the screen that the rest use.
 */
#include "client/screens/battle/LeftWaitPlayCtr.h"

#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/layout/GridLayout.h"

namespace selvarn {

SELVARN_COMPONENT(LeftWaitPlayCtr);

void LeftWaitPlayCtr::Init(const Ref<MapBattlingUICtr>& screen) {
    root = screen;
    grid = GetNode()->GetComponent<GridLayout>();
}

void LeftWaitPlayCtr::AddCard(const Ref<BattleCardUICtr>& view) {
    if (!view) return;
    // The view keeps its place in the world as it changes parent, so it does not jump.
    view->GetNode()->SetParent(GetNode(), Keep::World);
    view->GetNode()->SetLocalRotation(0);
    cards.push_back(view);
    UpdateSize();
}

void LeftWaitPlayCtr::RemoveCard(const Ref<BattleCardUICtr>& view) {
    std::erase(cards, view);
    UpdateSize();
}

// The list is emptied before the screen gets the views, so a RemoveCard made during the clearing
// finds nothing to erase.
void LeftWaitPlayCtr::End() { root->ClearCardUI(std::exchange(cards, {})); }

void LeftWaitPlayCtr::UpdateSize() {
    if (!cards.empty()) grid->SetCellSize({normalSize, grid->GetCellSize().y});
}

}  // namespace selvarn
