#pragma once

#include <string>
#include <vector>

/// What the story dialog tells about the boy's search through the library, room by room.
namespace selvarn::LibraryStory {

std::vector<std::string> EnterRoom(int number);
/// All cells are open, and none held the mysterious scroll.
std::string MissScroll();
/// `late`: only after all cells had been opened. During a hero exchange he finds dolls beside it.
std::string FindScroll(bool late, bool heroExchange);
/// The rules, for a tooltip.
std::string GetRules();

}  // namespace selvarn::LibraryStory
