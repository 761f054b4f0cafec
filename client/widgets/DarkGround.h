#pragma once

#include <string>

namespace selvarn {

/// A rich text that was coloured for paper, with its dark colours made bright enough to read on ink.
std::string ForDarkGround(const std::string& text);

}  // namespace selvarn
