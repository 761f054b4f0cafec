#pragma once

#include <vector>

// The pieces of a machine's equipment: how they are made, and what they melt into.

namespace selvarn::server {

class Dice;
class Tables;
struct MachinePiece;

/// The kinds of extra property that the rules name; those from 4 to `kExtraKinds` add to one property each.
inline constexpr int kExtraHealth = 1;
inline constexpr int kExtraHealthShare = 2;
inline constexpr int kExtraAttackShare = 3;
inline constexpr int kExtraKinds = 11;

inline constexpr int kMeltingStones = 30001;
/// Turns a machine's id into that of the goods that raise its star.
inline constexpr int kStarItemOffset = 32000;

/// The id of the best piece of a system that a machine of that level may wear.
int FindBestPiece(const Tables& tables, int system, int level);

/// A new piece, mostly a plain one.
MachinePiece DrawPiece(const Tables& tables, int equipId, Dice& dice);
/// As many extra properties as its quality, no two alike.
std::vector<std::vector<float>> DrawExtras(const Tables& tables, const MachinePiece& piece, Dice& dice);
int CountMeltingStones(const Tables& tables, const MachinePiece& piece);

}  // namespace selvarn::server
