#include "server/rules/Discounts.h"

#include "server/content/Tables.h"
#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

/// The ids of the talents.
constexpr int kRepairOre1 = 12, kRepairOre2 = 13, kRepairOre3 = 14, kMysteryShop = 16, kDrawScroll = 17;

/// A hero's first star, which is his quality, has the first value. A star without a value gives nothing.
float GetValue(const Tables& tables, int talentId, int level) {
    const Json* talent = tables.Find("talent", talentId);
    const auto values = talent ? talent->GetOr<std::vector<float>>("value1", {}) : std::vector<float>();
    return level >= 1 && level <= std::ssize(values) ? values[level - 1] : 0;
}

}  // namespace

Discounts::Discounts(const Tables& tables, const Player& player) {
    for (const auto& [id, hero] : player.Heroes) {
        const Json& row = tables.Get("hero", id);
        const int talentId = row.GetOr("talent", 0);
        const float value = GetValue(tables, talentId, hero.Star - row.GetOr("quality", 1) + 1);
        if (talentId >= kRepairOre1 && talentId <= kRepairOre3) repairOre[talentId - kRepairOre1] = value;
        if (talentId == kMysteryShop) mysteryShop = value;
        if (talentId == kDrawScroll) drawScroll = value;
    }
}

}  // namespace selvarn::server
