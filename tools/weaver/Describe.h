#pragma once

#include <optional>
#include <string>

#include "tools/weaver/Binding.h"
#include "tools/weaver/Clang.h"

// Turns declarations into bindings. `context` is the class inside whose method the generated code will stand, which
// settles what it may name; a null cursor means outside any class.

namespace selvarn::weaver {

/// How scripts name a class, a namespace or an enumeration: "Outer.Inner", or "Helper@File" if it is local to a file.
std::string ScriptNameOf(CXCursor scope);
/// For the report: "Class::Method(int)".
std::string DisplayNameOf(CXCursor function);

/// Whether it is a named class or enumeration of the project that is being defined, and no template.
bool IsBindableDefinition(CXCursor cursor);

/// An empty binding of a class or a namespace.
Binding StartBinding(CXCursor scope);
/// Adds the bases, the copying, the public fields and whatever the compiler or a template writes for the class.
void DescribeClass(CXCursor definition, CXCursor context, Binding& binding);
Binding DescribeEnumeration(CXCursor definition);

/// Why generated code cannot deal with the function; empty when it can.
std::string FindObstacle(CXCursor function, CXCursor context);
Member DescribeFunction(CXCursor function, CXCursor context);

/// Nothing for any other declaration, and for a field that generated code cannot reach.
std::optional<Member> DescribeField(CXCursor cursor, CXCursor context);

/// Whether the words before the function's name include this one.
bool HasSpecifier(CXCursor function, std::string_view specifier);

}  // namespace selvarn::weaver
