/*
 * Gives grid places a hash and a text form, and path lines a hash that ignores their direction.
 */
#include "client/dreamland/floor/MapItemPos.h"

namespace selvarn {

const MapItemPos MapItemPos::DefaultPos = {-1, -1};

// Place (2, 3) gives 2 * 31 + 3 = 65.
int MapItemPos::GetHashCode() const { return X * 31 + Y; }

std::string MapItemPos::ToString() const { return fmt::format("{}_{}", X, Y); }

bool MapItemEdage::operator==(const MapItemEdage& other) const {
    const bool reversed = StartPos == other.EndPos && EndPos == other.StartPos;
    return reversed || (StartPos == other.StartPos && other.StartPos == other.EndPos);
}

// XOR is symmetric, so a line and its reverse hash alike.
int MapItemEdage::GetHashCode() const { return StartPos.GetHashCode() ^ EndPos.GetHashCode(); }

}  // namespace selvarn
