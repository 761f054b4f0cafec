#pragma once

#include <string>
#include <vector>

#include "tools/weaver/Clang.h"
#include "tools/weaver/Report.h"

namespace selvarn::weaver {

/// Whether the .cpp files that belong to some headers are woven, and so bind their own methods.
enum class Sources { Woven, Plain };

/// The bindings of what the headers at `paths` show to the public: classes, fields, enumerations and constants, and
/// the methods that no woven file binds. The code has to follow the includes of those headers.
Product BindHeaders(const Unit& unit, const std::vector<std::string>& paths, Sources sources);

}  // namespace selvarn::weaver
