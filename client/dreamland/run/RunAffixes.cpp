/*
 * Answers questions about the affixes of the loaded run by finding its table anew at each call, so
 * nothing here goes stale when the run changes.
 */
#include "client/dreamland/run/RunAffixes.h"

#include "client/dreamland/DreamInfo.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/dreamland/TplMapEvent.h"

namespace selvarn {
namespace {

/// Null for a run without affixes, and for no run. They belong to the map or to the day.
const MapAffixes* FindAffixes(const Shared<DreamInfo>& run) {
    if (!run) return nullptr;
    // A treasure map comes first; the daily table is looked up by the run's id.
    if (run->Map) return &run->Map->GetMapAffix();
    return run->Daily ? &run->Daily->GetMapAffix(run->Id) : nullptr;
}

}  // namespace

RunAffixes::RunAffixes(const Shared<DreamInfo>& run) : run(run) {}

bool RunAffixes::HaveMapAffix() const { return run && (run->Map || run->Daily); }

OrderedMap<int, Shared<TplMapAffix>> RunAffixes::GetDreamAffix() const {
    const MapAffixes* affixes = FindAffixes(run);
    // Gives a copy of the table, which the caller can keep after the run is gone.
    return affixes ? *affixes : MapAffixes();
}

float RunAffixes::GetMapAffixValue(int type) const {
    // The test comes first because FindAffixes may be null; At is then asked only for a type that
    // is present.
    return HaveMapAffixValue(type) ? FindAffixes(run)->At(type)->value : 0;
}

bool RunAffixes::HaveMapAffixValue(int type) const {
    const MapAffixes* affixes = FindAffixes(run);
    return affixes && affixes->Contains(type);
}

std::string RunAffixes::GetMapMapAffixDesc() const {
    if (!HaveMapAffix()) return {};
    return run->Map ? run->Map->GetDesc() : JsonMapModel::GetAffixDesc(GetDreamAffix());
}

}  // namespace selvarn
