#pragma once

#include <map>
#include <string>
#include <string_view>

namespace selvarn::packer {

struct Element;

/// The values that a drawing is made with, by name.
using Parameters = std::map<std::string, std::string, std::less<>>;

/// With each "{...}" replaced by the parameter, or the result of the arithmetic, between the braces.
std::string FillIn(std::string_view text, const Parameters& parameters);
/// The same for the attributes and the text of one element, without its children.
void FillIn(Element& element, const Parameters& parameters);

}  // namespace selvarn::packer
