#pragma once

#include <vector>

#include "client/ui/lists/RowList.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/base/Value.h"

namespace selvarn {

/// A list of goods, each in a cell that explains it when it is tapped.
///
///     goods.Init(GetGo("rewardParent"));  // Once.
///     goods.UpdateItems(mail->ItemList);
class GoodsRow {
public:
    /// `parent` is a row or a grid of the template.
    void Init(Ref<Node> parent, float cellScale = 1);

    template <class Goods>
    void UpdateItems(const Goods& goods) {
        cells.Fill(goods, [](GoodUICtr& cell, const auto& good) { cell.ShowInfo(good, GoodUICtr::kOwnCount); });
    }

    void ScrollToStart();

private:
    RowList<GoodUICtr> cells;
};

/// Appends the goods that a panel has got as its argument `place`, a vector of `Shared<Good>`; nothing when it has
/// none.
template <class Good>
void AppendGoods(std::vector<Shared<IGoodUI>>& goods, const std::vector<Value>& args, std::size_t place) {
    if (place >= args.size()) return;
    const auto list = args[place].TryAs<std::vector<Shared<Good>>>().value_or(std::vector<Shared<Good>>());
    goods.insert(goods.end(), list.begin(), list.end());
}

}  // namespace selvarn
