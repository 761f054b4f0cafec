#pragma once

// The places of a floor's grid. Its rows are offset by half a cell, so cells only touch diagonally.

#include <functional>
#include <string>

#include <fmt/format.h>

#include "engine/base/Enum.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

/// From a cell to a neighbour. "Top" is the row with the next higher number.
SELVARN_ENUM(eMapDir, None = 0, TopLeft = 1, TopRight = 2, BottomLeft = 3, BottomRight = 4);

/// The place of a cell in its floor.
struct MapItemPos {
    /// (-1, -1), which stands for no place.
    static const MapItemPos DefaultPos;

    bool operator==(const MapItemPos& other) const = default;
    int GetHashCode() const;
    /// As "2_3".
    std::string ToString() const;

    /// The row.
    int X = 0;
    /// The column within that row.
    int Y = 0;
    SELVARN_JSON(X, Y);
};

/// A line of the path, which the cell at `StartPos` has claimed to draw.
struct MapItemEdage {
    /// Whether the other is the same line claimed from its far end. An edge does not equal its own copy.
    bool operator==(const MapItemEdage& other) const;
    int GetHashCode() const;

    MapItemPos StartPos;
    MapItemPos EndPos;
};

}  // namespace selvarn

template <>
struct std::hash<selvarn::MapItemPos> {
    template <class Pos>
    std::size_t operator()(const Pos& pos) const {
        return static_cast<std::size_t>(pos.GetHashCode());
    }
};

template <>
struct fmt::formatter<selvarn::MapItemPos> : formatter<string_view> {
    template <class Context>
    auto format(const selvarn::MapItemPos& pos, Context& context) const {
        return formatter<string_view>::format(pos.ToString(), context);
    }
};
