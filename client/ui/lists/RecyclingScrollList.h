#pragma once

#include <vector>

#include "client/ui/lists/RecyclingScrollCellSource.h"
#include "engine/base/Value.h"
#include "engine/widgets/RecyclingList.h"

namespace selvarn {

/// The game's long lists: `<scroll class="RecyclingScrollList" cell="110 110" spacing="8"/>`. Its cells are pooled
/// copies of one template, which it talks to by the messages of `ScrollCell`.
///
///     loop->cellSource.SetInfo(eABType::UnlessLoginPrefab, "GoodUICtr", 5);  // Once.
///     loop->Fill(goods.size(), {goods, onClick});
class RecyclingScrollList : public RecyclingList {
public:
    RecyclingScrollCellSource cellSource;

    /// Shows that many entries from the first one on. Its cells get `args` with `ScrollCellInit`.
    void Fill(std::size_t count, std::vector<Value> args);

    /// What the cells made from now on get with `ScrollCellInit`. Until it is called, that is a single 0.
    void ScrollCellInitSendMessage(std::vector<Value> args);

    /// Asks every present cell to refresh itself from the data that it holds.
    void UpdateItemInfo();

    /// Counted among the cells that exist now, which is not the entry once the list has scrolled.
    Ref<Node> GetItemByIndex(int index) const;

protected:
    Ref<Node> TakeCell() override;
    void ShowEntry(const Ref<Node>& cell, int entry) override;
    void ReturnCell(const Ref<Node>& cell) override;

private:
    Value cellArgs;
};

}  // namespace selvarn
