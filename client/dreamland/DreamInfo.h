#pragma once

#include <cstdint>
#include <string>

#include "client/dreamland/IDreamData.h"

namespace selvarn {

class CacheDreamlandMapData;
class SeededRandom;
class TplDreamland;
class TplFloor;

/// Which run is in progress, on which floor, and the seeds from which all its floors and offers follow.
/// Saved runs are rebuilt from those seeds, so none of these formulas may change.
class DreamInfo : public IDreamData {
public:
    DreamInfo();
    /// A new run, on its first floor.
    DreamInfo(const Shared<IDreamData>& data, float difficulty, std::int64_t seed);
    /// A saved one. What it kept from a lost attempt is the team's by now, and is not restored here.
    explicit DreamInfo(const Shared<CacheDreamlandMapData>& data);

    // Rows; none where the table has none.

    Shared<TplDreamland> DreamlandInfo() const;
    Shared<TplFloor> FloorInfo() const;

    std::string GetDreamName() const;
    /// How many main heroes live in the dreamland.
    int GetMainHeroLength() const;

    DreamInfo& SetFloor(int floor);
    DreamInfo& NextFloor();

    std::int64_t GetDreamlandSeed() const;
    std::int64_t GetFloorSeed() const;
    /// The seed of one of the floor's separate draws.
    std::int64_t GetFloorSeed(int draw) const;

    // Each gives a fresh generator, at its start.

    Shared<SeededRandom> GetDreamlandRandom() const;
    Shared<SeededRandom> GetFloorRandom() const;
    Shared<SeededRandom> GetFloorRandom(int draw) const;

    /// The factor of difficulty that its enemies are made with.
    float diff = 0;
    /// From 1. Change it by `SetFloor`.
    int CurFloor = 0;

private:
    std::int64_t DreamlandSeed = 0;
    std::int64_t FloorSeed = 0;
};

}  // namespace selvarn
