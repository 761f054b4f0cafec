/*
 * Draws the daily affixes once for each record, and tells whether a run dropped anything.
 */
#include "client/net/records/DreamlandRecords.h"

namespace selvarn {
namespace {

constexpr int kDailyDebuffs = 3;

}  // namespace

const MapAffixes& DailyDreamlandModel::GetMapAffix(int dreamId) const {
    // Seed must be filled in before the first call, because the draw is kept from then on.
    if (!dicMapAffix) dicMapAffix = JsonMapModel::DrawAffixes(dreamId, Seed, kDailyDebuffs);
    return *dicMapAffix;
}

bool JosnDreamlandReward::GetHaveReward() const { return !Items.empty() || !Maps.empty(); }

}  // namespace selvarn
