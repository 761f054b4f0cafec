#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tools/weaver/Clang.h"

// What generated code may do with a type. The compiler cannot be asked: it answers most of these questions with an
// error. Every type here is canonical.

namespace selvarn::weaver {

/// As generated code writes it.
std::string Spell(CXType type);

/// Whether code in the class `context` can write the type's name. With a null cursor: whether any code can.
bool CanName(CXType type, CXCursor context);

/// Whether a value of the type can be moved and destroyed here, as far as incomplete types decide that.
bool CanHoldValue(CXType type);
/// Whether all that a conversion would touch is complete. A class need not be: scripts hold it by its address.
bool CanDescribe(CXType type);

/// Whether the constructors and the destructor that the compiler writes for the class would compile.
bool CanCreate(CXCursor definition);
/// Whether a copy would compile, provided that the class does not forbid it outright.
bool CanCopy(CXCursor definition);

/// The base's definition, or that of its template.
CXCursor DefinitionOfBase(CXCursor specifier);
/// The nearest public bases that are not templates.
std::vector<CXType> BasesOf(CXCursor definition);
bool DerivesFrom(CXCursor definition, std::string_view baseSpelling);

}  // namespace selvarn::weaver
