#pragma once

#include <array>

namespace selvarn::server {

class Tables;
struct Player;

/// What the talents of a player's heroes take off prices, as shares of them. The client shows prices reckoned from the
/// same values in single precision, so do the same. Of two heroes with one talent, the one with the higher id counts.
struct Discounts {
    Discounts(const Tables& tables, const Player& player);

    float mysteryShop = 0;
    float drawScroll = 0;
    /// Off the ore of a weapon's repair: for the goods 201 to 203, 204 to 206, and 207 to 209.
    std::array<float, 3> repairOre{};
};

}  // namespace selvarn::server
