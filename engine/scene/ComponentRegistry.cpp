/*
 * Maps class names to factories; `Add` fills the map during static initialisation and `Find` reads
 * it.
 */
#include "engine/scene/ComponentRegistry.h"

#include <map>

namespace selvarn::ComponentRegistry {
namespace {

// A local static exists by the first call, whichever source file registers first.
std::map<std::string_view, ComponentFactory>& Factories() {
    static std::map<std::string_view, ComponentFactory> factories;
    return factories;
}

}  // namespace

bool Add(std::string_view className, ComponentFactory factory) {
    // `emplace` leaves an existing entry alone and reports false for a duplicate.
    if (!Factories().emplace(className, factory).second) throw Error("two components are called {}", className);
    return true;
}

ComponentFactory Find(std::string_view className) {
    const auto found = Factories().find(className);
    return found == Factories().end() ? nullptr : found->second;
}

}  // namespace selvarn::ComponentRegistry
