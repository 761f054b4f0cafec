#pragma once

#include <vector>

#include "client/heroes/list/HeroItem.h"
#include "client/ui/Child.h"

namespace selvarn {

/// A row of the hero list: cells on a shelf.
class HeroItems : public KUIBase {
public:
    /// Makes the cells, and hands the other arguments to each.
    void Init(int oneLineCount, const HeroCellSprites& sprites, const Delegate<bool(int)>& haveColor,
              const Delegate<bool()>& showRed);
    void SetClick(const HeroItem::ClickHandler& click);
    /// Cells beyond the ids are hidden.
    void UpdateInfo(const std::vector<int>& heroIds);
    /// An enlarged row has its cells in the middle of the shelf.
    void Enlarge(float scale);
    void HideInfo();
    void UpdateRedPoint();

private:
    Child<Image> imgTop{this, "imgTop"};
    Child<Node> parent{this, "parent"};
    std::vector<Ref<HeroItem>> items;
};

}  // namespace selvarn
