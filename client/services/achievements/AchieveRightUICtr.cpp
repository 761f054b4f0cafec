/*
 * Keeps three pools and fills and shows the one that suits the achievement type, hiding the other
 * two. Init must prepare all three before the first UpdateInfo.
 */
#include "client/services/achievements/AchieveRightUICtr.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(AchieveRightUICtr);

void AchieveRightUICtr::Init() {
    for (const Ref<AchievePoolUICtr>& pool : {hero, card, normal}) pool->Init();
}

void AchieveRightUICtr::UpdateInfo(eAchieveType type, const AchievePoolUICtr::Lines& lines) {
    // Dreamland, Weapon and TongJi all land in normal, which is refilled on each change of tab.
    const Ref<AchievePoolUICtr>& chosen = type == eAchieveType::Hero   ? hero
                                          : type == eAchieveType::Card ? card
                                                                       : normal;
    chosen->UpdateInfo(lines);
    for (const Ref<AchievePoolUICtr>& pool : {hero, card, normal}) pool->Show(pool == chosen);
}

}  // namespace selvarn
