/*
 * Builds the request for a run: blank, copied from another, for a chosen type with an optional
 * map, or for the daily challenge.
 */
#include "client/dreamland/IDreamData.h"

#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {

IDreamData::IDreamData() = default;

// Reads `source` at once, so it must not be null. `nowHeros` stays empty, which leaves the choice
// of heroes to the team.
IDreamData::IDreamData(const Shared<IDreamData>& source)
    : Type(source->Type),
      Id(source->Id),
      TeamIndex(source->TeamIndex),
      Star(source->Star),
      ApRatio(source->ApRatio),
      Map(source->Map),
      Daily(source->Daily),
      progress(source->progress),
      extraCard(source->extraCard),
      extraEquip(source->extraEquip),
      extraGold(source->extraGold) {}

// The ratio is `XueZhanPower` for a hard run, else 1.
IDreamData::IDreamData(int type, int id, int teamIndex, int star, Shared<JsonMapModel> map, bool hard)
    : Type(type),
      Id(id),
      TeamIndex(teamIndex),
      Star(star),
      ApRatio(hard ? TplDreamlandProgress::XueZhanPower : 1),
      Map(std::move(map)) {}

IDreamData::IDreamData(int id, int teamIndex, int star, Shared<DailyDreamlandModel> daily)
    : Type(kDailyRun), Id(id), TeamIndex(teamIndex), Star(star), ApRatio(1), Daily(std::move(daily)) {}

void IDreamData::SetProgress(int step) { progress = step; }

// Looked up by dreamland and step together, so it follows `SetProgress`.
Shared<TplDreamlandProgress> IDreamData::GetProgress() const { return TplDreamlandProgress::GetTpl(Id, progress); }

}  // namespace selvarn
