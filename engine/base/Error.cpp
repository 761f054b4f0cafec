/*
 * Demangles type names for messages and uses them to word the error for a bad handle.
 */
#include "engine/base/Error.h"

#include <cstdlib>
#include <memory>
#include <string_view>

#include <cxxabi.h>

namespace selvarn {

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string name = readable ? readable.get() : type.name();
    constexpr std::string_view kNamespace = "selvarn::";
    for (auto at = name.find(kNamespace); at != std::string::npos; at = name.find(kNamespace, at)) {
        // The search resumes at the same place, since the rest has moved up; template arguments
        // may carry the prefix as well.
        name.erase(at, kNamespace.size());
    }
    return name;
}

void ThrowNullAccess(const std::type_info& pointerType, bool wasDestroyed) {
    std::string name = TypeName(pointerType);
    // Drops the `*`, so `AudioClip*` is reported as `AudioClip`.
    name.pop_back();
    throw Error("use of a {} {}", wasDestroyed ? "destroyed" : "missing", name);
}

}  // namespace selvarn
