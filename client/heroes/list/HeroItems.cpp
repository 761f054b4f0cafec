/*
 * Runs one row of the hero list by dealing ids to its cells by position and passing the other
 * calls on to each cell. `Init` must come first, as the loops do nothing without cells. The cells
 * are then kept and refilled, not made anew.
 */
#include "client/heroes/list/HeroItems.h"

#include "client/assets/KLoad.h"
#include "client/ui/KExtend.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/layout/LayoutGroup.h"

namespace selvarn {

SELVARN_COMPONENT(HeroItems);

// Only missing cells are made, so a second call with the same count adds none and leaves the old
// ones with their first delegates.
void HeroItems::Init(int oneLineCount, const HeroCellSprites& sprites, const Delegate<bool(int)>& haveColor,
                     const Delegate<bool()>& showRed) {
    const Shared<Template> cellTemplate = KLoad::LoadGo(eABType::RobotAndGamePrefab, "HeroItem");
    while (std::ssize(items) < oneLineCount) {
        items.push_back(cellTemplate->Instantiate(parent)->GetComponent<HeroItem>());
        items.back()->Init(sprites, haveColor, showRed);
    }
}

void HeroItems::SetClick(const HeroItem::ClickHandler& click) {
    for (const Ref<HeroItem>& cell : items) cell->SetClick(click);
}

// With 6 cells and 4 ids, the last two cells are hidden. Ids beyond the cells are dropped, so the
// caller cuts its list into rows first.
void HeroItems::UpdateInfo(const std::vector<int>& heroIds) {
    imgTop->GetNode()->SetActive(true);
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (i < heroIds.size()) {
            items[i]->UpdateInfo(heroIds[i]);
        } else {
            items[i]->HideInfo();
        }
    }
    // Comes last, since showing and hiding cells changes what the layout has to place.
    KExtend::ForceRebuildLayoutImmediate(parent);
}

void HeroItems::Enlarge(float scale) {
    GetNode()->SetLocalScale(scale);
    // Any scale other than exactly 1 centres the cells, a smaller one included.
    parent->GetComponent<LayoutGroup>()->SetAlignment({{scale == 1 ? 0 : 0.5f, 0.5f}});
}

void HeroItems::HideInfo() {
    imgTop->GetNode()->SetActive(false);
    for (const Ref<HeroItem>& cell : items) cell->HideInfo();
}

void HeroItems::UpdateRedPoint() {
    for (const Ref<HeroItem>& cell : items) cell->UpdateRedPoint();
}

}  // namespace selvarn
