#pragma once

#include <string>

#include "tools/weaver/Binding.h"

namespace selvarn::weaver {

/// Where generated code stands.
enum class Scope { File, Method };

/// The code that describes the binding to the script bridge and registers it. `tag` sets it apart from the others
/// in its scope.
std::string WriteBinding(const Binding& binding, const std::string& tag, Scope scope);

/// The type as a function's signature has it.
std::string SpellInFull(const TypeUse& type);

}  // namespace selvarn::weaver
