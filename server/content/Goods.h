#pragma once

#include <vector>

#include "client/tables/GoodEnums.h"
#include "server/storage/Possessions.h"

namespace selvarn::server {

class Tables;

using Goods = std::vector<Stack>;

/// Gold leaves, which the record counts as `Diamond` and never keeps in the bag.
inline constexpr int kGoldLeaves = 1;
/// What a hero exchange takes, and the library hides meanwhile.
inline constexpr int kDoll = 19;
/// What buys skins.
inline constexpr int kJadeLeaves = 18;
// What the arena and the expedition pay, and a counter of the machines' shop takes.
inline constexpr int kArenaCoins = 30002;
inline constexpr int kCopperCoins = 30003;

// What turns the id of a dreamland, hero, card or machine's piece into a goods id.
inline constexpr int kMapOffset = 100;
inline constexpr int kDrawingOffset = 300;
inline constexpr int kSoulOffset = 4000;
inline constexpr int kHeroOffset = 5000;
inline constexpr int kFragmentOffset = 10000;
inline constexpr int kCardOffset = 20000;
inline constexpr int kPieceOffset = 31000;

/// The kind that its item row names; a card without one. Throws for an id that is neither an item nor a card.
eGoodType GetGoodsType(const Tables& tables, int goodsId);

/// A table's cell that holds one [goods id, count], or a list of them. An absent cell holds nothing.
Goods ReadGoods(const Json& cell);

}  // namespace selvarn::server
