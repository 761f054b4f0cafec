/*
 * Fills a strip with one small card for each trigger of a side, reusing its slots. UpdateCardBuff
 * sets the number of slots, fills them in order and forces the layout, so that GetNextPos can read
 * true positions at once. Init must load the template first.
 */
#include "client/screens/battle/TopCardInfoUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/ui/KExtend.h"
#include "client/ui/KeepWidgets.h"
#include "client/widgets/cards/BaseCardUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(TopCardInfoUICtr);

void TopCardInfoUICtr::Init() { cardTemplate = KLoad::LoadGo(eABType::DreamPrefab, "useCardItem"); }

void TopCardInfoUICtr::BattleStart() { UpdateCardBuff({}); }

void TopCardInfoUICtr::UpdateCardBuff(const std::vector<Shared<IOtherCard>>& cards) {
    updateTopInfo(cards.size());
    for (std::size_t i = 0; i < cards.size(); ++i) listCardBuff[i]->ShowInfo(cards[i]);
    KExtend::ForceRebuildLayoutImmediate(GetNode());
}

Vec2 TopCardInfoUICtr::GetNextPos() {
    // Shown slots lead the list, so with three shown the last is at index 2.
    if (const int shown = GetShowCount(); shown > 0) return listCardBuff[shown - 1]->GetNode()->GetWorldPosition();
    // The layout places only what shows.
    updateTopInfo(1);
    const Ref<Node> first = listCardBuff.front()->GetNode();
    // Shown just long enough for the layout to place it, then hidden again within the same call.
    first->SetActive(true);
    KExtend::ForceRebuildLayoutImmediate(GetNode());
    first->SetActive(false);
    return first->GetWorldPosition();
}

void TopCardInfoUICtr::updateTopInfo(std::size_t count) { KeepWidgets(listCardBuff, count, cardTemplate, GetNode()); }

// Active in the hierarchy means that slots under a hidden parent do not count.
int TopCardInfoUICtr::GetShowCount() const {
    const auto shows = [](const Ref<BaseCardUICtr>& slot) { return slot->GetNode()->IsActiveInHierarchy(); };
    return static_cast<int>(std::ranges::count_if(listCardBuff, shows));
}

}  // namespace selvarn
