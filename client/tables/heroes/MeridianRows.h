#pragma once

#include <array>
#include <optional>
#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

inline constexpr int kPointsPerMeridian = 10;

/// A row with a column for each of a hero's 21 meridian points: ten on each of two lines, and the last one.
template <class Row, eTplType kType, class Point>
class MeridianRow : public TplRow<Row, kType> {
public:
    /// `index` counts from 0, and the last point ignores it. None for a point that is not there.
    std::optional<Point> GetPoint(eHeroMaiType type, int index) const {
        if (type == eHeroMaiType::Lase) return lastPoint;
        if (type == eHeroMaiType::Ren && index >= 0 && index < kPointsPerMeridian) return ren[index];
        if (type == eHeroMaiType::Du && index >= 0 && index < kPointsPerMeridian) return du[index];
        return std::nullopt;
    }

    std::array<std::optional<Point>, kPointsPerMeridian> ren;
    std::array<std::optional<Point>, kPointsPerMeridian> du;
    std::optional<Point> lastPoint;
    SELVARN_JSON_DERIVED(TplData, JsonKey("ren1", ren[0]), JsonKey("du1", du[0]), JsonKey("ren2", ren[1]),
                         JsonKey("du2", du[1]), JsonKey("ren3", ren[2]), JsonKey("du3", du[2]), JsonKey("ren4", ren[3]),
                         JsonKey("du4", du[3]), JsonKey("ren5", ren[4]), JsonKey("du5", du[4]), JsonKey("ren6", ren[5]),
                         JsonKey("du6", du[5]), JsonKey("ren7", ren[6]), JsonKey("du7", du[6]), JsonKey("ren8", ren[7]),
                         JsonKey("du8", du[7]), JsonKey("ren9", ren[8]), JsonKey("du9", du[8]),
                         JsonKey("ren10", ren[9]), JsonKey("du10", du[9]), lastPoint);
};

/// What each point raises, as a code and an amount. Its id is the hero's.
///
/// The codes: 1 health, 2 the star of its card, 3 coins, 4 food, 5 the level of its skill, 6 attack, 7 defence, and
/// 8 rage, which gives a QiZong hero four times as much inner energy instead.
class TplMeridianProps : public MeridianRow<TplMeridianProps, eTplType::MeridianProps, std::vector<int>> {
public:
    /// The number of points on a line.
    static int MaxLength(eHeroMaiType type);
};

/// What opening each point takes, as pairs of a goods id and a count. Heroes share these rows.
class TplMeridianConsume
    : public MeridianRow<TplMeridianConsume, eTplType::MeridianConsume, std::vector<std::vector<int>>> {};

}  // namespace selvarn
