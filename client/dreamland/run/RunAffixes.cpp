// The affixes of the run that `DreamMapMng` has loaded.

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/dreamland/TplMapEvent.h"

namespace selvarn {
namespace {

/// Null for a run without affixes, and for no run. They belong to the map or to the day.
const MapAffixes* FindAffixes(const Shared<DreamInfo>& run) {
    if (!run) return nullptr;
    if (run->Map) return &run->Map->GetMapAffix();
    return run->Daily ? &run->Daily->GetMapAffix(run->Id) : nullptr;
}

}  // namespace

bool DreamMapMng::HaveMapAffix() const { return Info && (Info->Map || Info->Daily); }

OrderedMap<int, Shared<TplMapAffix>> DreamMapMng::GetDreamAffix() const {
    const MapAffixes* affixes = FindAffixes(Info);
    return affixes ? *affixes : MapAffixes();
}

float DreamMapMng::GetMapAffixValue(int type) const {
    return HaveMapAffixValue(type) ? FindAffixes(Info)->At(type)->value : 0;
}

bool DreamMapMng::HaveMapAffixValue(int type) const {
    const MapAffixes* affixes = FindAffixes(Info);
    return affixes && affixes->Contains(type);
}

std::string DreamMapMng::GetMapMapAffixDesc() const {
    if (!HaveMapAffix()) return {};
    return Info->Map ? Info->Map->GetDesc() : JsonMapModel::GetAffixDesc(GetDreamAffix());
}

}  // namespace selvarn
