#pragma once

#include <cstdint>

// The points that the client shows. They follow from the record, and it reckons the same.

namespace selvarn::server {

class Tables;
struct Player;

/// Of the dreamland's finished goals.
int CountGoalPoints(const Tables& tables, const Player& player, int dreamlandId);
/// Of every step that has been reached in the achievements, whatever its page.
int CountAchievementPoints(const Tables& tables, const Player& player);
/// From 0. It grows with what the player has done, as tpl_vip_exp weighs it.
int GetVipLevel(const Tables& tables, const Player& player, std::int64_t now);

}  // namespace selvarn::server
