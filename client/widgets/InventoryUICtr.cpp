/*
 * Fills a grid from cells that are kept between fills: a fill reuses listUI from the front,
 * instantiates what is lacking and empties the rest. The routine spreads the instantiation over
 * frames, while the other two fills go through InsItem and are done within the call. Each stops
 * the running routine first, since two fills would write to the same cells. Init has to come
 * before them, as it supplies the prefab, the holder and the tap callback.
 */
#include "client/widgets/InventoryUICtr.h"

#include "client/assets/KLoad.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/ui/KExtend.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/layout/GridLayout.h"

namespace selvarn {

SELVARN_COMPONENT(InventoryUICtr);

void InventoryUICtr::Init(GoodUICtr::Callback callback, int rowLength) {
    oneRowLength = rowLength;
    listUI.clear();
    prefab = KLoad::LoadGo(eABType::UnlessLoginPrefab, "GoodUICtr");
    parent = GetTra("Parent");
    group = GetGo<GridLayout>("Parent");
    del = std::move(callback);
}

void InventoryUICtr::SetNoChangeParent() { noChange = true; }

void InventoryUICtr::UpdateGood(Goods goods, Action<> finish) {
    cor.Stop();
    // A fill that ends at once may have started the next one from its callback.
    const RoutineHandle fill = StartRoutine(Fill(std::move(goods), std::move(finish)));
    // Storing a finished handle would overwrite that of the newer fill, and the next Stop would
    // miss it.
    if (fill.IsRunning()) cor = fill;
}

Routine InventoryUICtr::Fill(Goods goods, Action<> finish) {
    const int count = static_cast<int>(goods.size());
    UpdateParentInfo(count);
    for (int i = 0; i < count; ++i) {
        if (i >= std::ssize(listUI)) {
            InsOneItem();
            // Waits only after making a cell: with 3 cells kept and 5 goods, the first 3 are
            // filled in one go and the other 2 cost a frame each.
            co_await EndOfFrame();
        }
        listUI[i]->ShowInfo(goods[i], GoodUICtr::kOwnCount);
    }
    HideFrom(count);
    UpdatePos();
    finish();
}

void InventoryUICtr::UpdateGood(const std::vector<Shared<JsonItemModel>>& goods, const std::vector<int>& counts) {
    const Cells cells = InsItem(static_cast<int>(goods.size()));
    // There must be a count for each good, as at() throws when counts is shorter.
    for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->ShowInfo(goods[i], counts.at(i));
}

void InventoryUICtr::UpdateGood(const OrderedMap<int, Shared<JsonWeaponModel>>& weapons) {
    const Cells cells = InsItem(static_cast<int>(weapons.size()));
    auto cell = cells.begin();
    for (const auto& [id, weapon] : weapons) (*cell++)->ShowInfo(weapon, GoodUICtr::kOwnCount);
}

InventoryUICtr::Cells InventoryUICtr::InsItem(int count) {
    cor.Stop();
    while (std::ssize(listUI) < count) InsOneItem();
    HideFrom(count);
    UpdateParentInfo(count);
    UpdatePos();
    return {listUI.begin(), listUI.begin() + count};
}

void InventoryUICtr::ClearGood() {
    cor.Stop();
    HideFrom(0);
}

const InventoryUICtr::Cells& InventoryUICtr::GetGoodUIs() const { return listUI; }

void InventoryUICtr::BtnItemClick(Ref<GoodUICtr> cell) { del(cell); }

Ref<GoodUICtr> InventoryUICtr::InsOneItem() {
    const Ref<GoodUICtr> cell = prefab->Instantiate(parent)->GetComponent<GoodUICtr>();
    cell->Init({this, &InventoryUICtr::BtnItemClick});
    listUI.push_back(cell);
    return cell;
}

void InventoryUICtr::HideFrom(int first) {
    for (int i = first; i < std::ssize(listUI); ++i) listUI[i]->RemoveGood(true);
}

void InventoryUICtr::UpdateParentInfo(int count) {
    if (noChange) return;
    // Rounds up: 9 goods in rows of 4 give (9 + 3) / 4 = 3 rows, and no goods give a height of 0.
    const int rows = (count + oneRowLength - 1) / oneRowLength;
    parent->SetHeight(group->GetCellSize().y * static_cast<float>(rows));
}

void InventoryUICtr::UpdatePos() {
    parent->SetLocalPosition({});
    KExtend::ForceRebuildLayoutImmediate(parent);
}

}  // namespace selvarn
