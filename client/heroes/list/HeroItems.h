#pragma once

#include <vector>

#include "client/heroes/list/HeroItem.h"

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
    void HideInfo();
    void UpdateRedPoint();

private:
    Ref<Image> imgTop;
    Ref<Node> parent;
    std::vector<Ref<HeroItem>> items;
};

}  // namespace selvarn
