#pragma once

#include <map>
#include <string>
#include <string_view>

namespace selvarn::packer {

/// The values that a drawing is made with, by name.
using Parameters = std::map<std::string, std::string, std::less<>>;

/// With each "{...}" replaced by the parameter, or the result of the arithmetic, between the braces.
std::string FillIn(std::string_view text, const Parameters& parameters);

}  // namespace selvarn::packer
