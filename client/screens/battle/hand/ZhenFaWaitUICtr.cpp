/*
 * Holds the views of fired formations on their way to the discard pile. AddCard takes a view from
 * the screen's pool and starts its wait; MoveToPool then lifts it out of the grid and flies it,
 * and RemoveCard returns it. A view stays in `cards` through the flight too, so End can reach it
 * at either stage. Init has to come first, as the others use root and grid.
 */
#include "client/screens/battle/hand/ZhenFaWaitUICtr.h"

#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/DiscardFlight.h"
#include "client/widgets/cards/BaseCardUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/layout/GridLayout.h"

namespace selvarn {

SELVARN_COMPONENT(ZhenFaWaitUICtr);

void ZhenFaWaitUICtr::Init(const Ref<MapBattlingUICtr>& screen) {
    root = screen;
    grid = GetNode()->GetComponent<GridLayout>();
}

void ZhenFaWaitUICtr::AddCard(const Shared<BattleZhenFaCtr>& formation) {
    if (!formation || !formation->GetUI()) return;
    const Ref<BattleCardUICtr> view = root->PoolSpawn();
    view->ShowInfo(formation->GetCard(), root->leftCtr());
    const Ref<Node> node = view->GetNode();
    node->SetParent(GetNode());
    node->SetLocalRotation(0);
    node->SetLocalScale(CardUICtr::NomralScale);
    cards.push_back(view);
    UpdateSize();
    Tweens::Wait(view, showTime, {this, [this, view] { MoveToPool(view); }});
}

// The exchange empties `cards` as it hands the views over, so none is listed here once ClearCardUI
// has it.
void ZhenFaWaitUICtr::End() { root->ClearCardUI(std::exchange(cards, {})); }

void ZhenFaWaitUICtr::UpdateSize() {
    if (!cards.empty()) grid->SetCellSize({normalSize, grid->GetCellSize().y});
}

void ZhenFaWaitUICtr::MoveToPool(const Ref<BattleCardUICtr>& view) {
    // The grid would pull it back whenever another card joins the row.
    view->GetNode()->SetParent(root->GetDragParent(), Keep::World);
    view->SetDragInfo(BattleCardUICtr::kInert);
    FlyToDiscardPile(*root, view->GetNode(), true, {this, [this, view] { RemoveCard(view); }});
}

void ZhenFaWaitUICtr::RemoveCard(const Ref<BattleCardUICtr>& view) {
    // Delisted along with its return to the pool, or End would hand it back a second time.
    std::erase(cards, view);
    root->PoolDisSpawn(view);
    root->UpdatePoolCount();
}

}  // namespace selvarn
