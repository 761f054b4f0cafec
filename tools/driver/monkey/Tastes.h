#pragma once

#include <string>
#include <string_view>

#include "engine/base/lifetime/Ref.h"

namespace selvarn {
class Dice;
class Node;
}  // namespace selvarn

/// What the monkey knows of the game: enough to get on, while everything keeps a chance.
namespace selvarn::Tastes {

/// How much it likes the control with that path; 1 is ordinary.
float Appeal(const Ref<Node>& control, std::string_view path);

bool IsHandCard(const Node& node);
/// The portraits and figures of a battle, which tell more while they are held.
bool IsForHolding(const Node& node);

/// Mostly what the field of that name expects, and otherwise something awkward.
std::string PickText(std::string_view field, Dice& dice);

}  // namespace selvarn::Tastes
