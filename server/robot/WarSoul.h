#pragma once

#include <map>

namespace selvarn::server {

class Tables;
struct Hero;
struct Stack;

/// What a hero's war soul gives to a machine.
struct WarSoul {
    int hp = 0;
    int atk = 0;
    int ap = 0;
    int def = 0;
    /// The level of its skill.
    int skillLevel = 1;
};

/// `items` are the owner's goods, among them the hero's skins.
WarSoul WorkOutWarSoul(const Tables& tables, const Hero& hero, const std::map<int, Stack>& items);

}  // namespace selvarn::server
