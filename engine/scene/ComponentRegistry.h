#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

/// Lets templates make the component by its class name. One line in the class's .cpp file, inside the namespace.
#define SELVARN_COMPONENT(Class) \
    static const bool k##Class##Registered = ::selvarn::ComponentRegistry::Add(#Class, &::selvarn::MakeComponent<Class>)

/// The component classes that templates can name.
namespace selvarn::ComponentRegistry {

/// `className` must be a literal.
bool Add(std::string_view className, ComponentFactory factory);

/// Null for an unknown name.
ComponentFactory Find(std::string_view className);

}  // namespace selvarn::ComponentRegistry
