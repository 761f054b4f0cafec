#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace selvarn {

// Where the game's source texts are found. Only texts with a character beyond ASCII count.

/// The string literals of a C++ file, as the compiler reads them: escapes resolved and neighbours joined.
std::vector<std::string> FindTextsInCode(std::string_view code);

/// The labels of a template, and the "+"-joined parts of its `key` attributes. Throws when it is not XML.
std::vector<std::string> FindTextsInTemplate(std::string_view xml);

}  // namespace selvarn
