#pragma once

#include <string>
#include <string_view>

#include "tools/weaver/Clang.h"
#include "tools/weaver/Report.h"

namespace selvarn::weaver {

/// A copy of a .cpp file with a slot in each method, and with the bindings of those methods and of private fields.
/// Every line keeps its number, and errors and debuggers are sent to `shownPath`.
Product WeaveSource(const Unit& unit, const std::string& path, std::string_view text, const std::string& shownPath);

/// The copy of a file that could not be woven.
std::string CopySource(std::string_view text, const std::string& shownPath);

}  // namespace selvarn::weaver
