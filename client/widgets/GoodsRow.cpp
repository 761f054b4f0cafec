/*
 * Hands the list a prefab and a setup callback that gives a cell its tap action and scale; filling
 * happens later through the header's template.
 */
#include "client/widgets/GoodsRow.h"

#include "client/assets/KLoad.h"

namespace selvarn {

void GoodsRow::Init(Ref<Node> parent, float cellScale) {
    cells.Init(std::move(parent), KLoad::LoadGo(eABType::UnlessLoginPrefab, "GoodUICtr"),
               Unowned([cellScale](GoodUICtr& cell, int) {
                   cell.Init(&GoodUICtr::NormalShowInfo);
                   cell.GetNode()->SetLocalScale(cellScale);
               }));
}

void GoodsRow::ScrollToStart() { cells.ScrollToStart(); }

}  // namespace selvarn
