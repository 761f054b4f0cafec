/*
 * Holds the identity of a run and derives its seeds by plain arithmetic. Both ways of building a
 * run end in SetFloor, which keeps the floor number and the floor's seed in step. The generators
 * are then made from the stored seeds.
 */
#include "client/dreamland/DreamInfo.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/SavedRun.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {
namespace {

constexpr int kSeedsPerFloor = 2000;

}  // namespace

DreamInfo::DreamInfo() = default;

DreamInfo::DreamInfo(const Shared<IDreamData>& data, float difficulty, std::int64_t seed)
    : IDreamData(data), diff(difficulty), DreamlandSeed(seed) {
    SetFloor(1);
}

// Copies the record field by field, so a new field that must survive a reload has to be added here
// too.
DreamInfo::DreamInfo(const Shared<CacheDreamlandMapData>& data) : diff(data->diff), DreamlandSeed(data->seed) {
    Id = data->dreamlandId;
    Type = data->dreamlandType;
    TeamIndex = data->teamIndex;
    Star = data->star;
    Map = data->Map;
    Daily = data->daily;
    progress = data->progress;
    ApRatio = data->apRatio;
    SetFloor(data->floor);
}

Shared<TplDreamland> DreamInfo::DreamlandInfo() const { return TplDreamland::GetTpl(Id); }

Shared<TplFloor> DreamInfo::FloorInfo() const { return TplFloor::GetTpl(CurFloor); }

std::string DreamInfo::GetDreamName() const { return DreamlandInfo()->name; }

int DreamInfo::GetMainHeroLength() const { return static_cast<int>(DreamlandInfo()->heroes.size()); }

DreamInfo& DreamInfo::SetFloor(int floor) {
    CurFloor = floor;
    // With a run seed of 1000, floor 1 gets 3000 and floor 2 gets 5000.
    FloorSeed = DreamlandSeed + floor * kSeedsPerFloor;
    return *this;
}

DreamInfo& DreamInfo::NextFloor() { return SetFloor(CurFloor + 1); }

std::int64_t DreamInfo::GetDreamlandSeed() const { return DreamlandSeed; }

std::int64_t DreamInfo::GetFloorSeed() const { return FloorSeed; }

// With a floor seed of 3000, draw 0 gives 9000 and draw 2 gives 9006, so neighbouring draws lie 3
// apart.
std::int64_t DreamInfo::GetFloorSeed(int draw) const { return (FloorSeed + draw) * 3; }

Shared<SeededRandom> DreamInfo::GetDreamlandRandom() const { return KTool::GetRandom(DreamlandSeed); }

Shared<SeededRandom> DreamInfo::GetFloorRandom() const { return KTool::GetRandom(FloorSeed); }

Shared<SeededRandom> DreamInfo::GetFloorRandom(int draw) const { return KTool::GetRandom(GetFloorSeed(draw)); }

}  // namespace selvarn
