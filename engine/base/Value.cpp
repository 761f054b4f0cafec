/*
 * Words the error for a value read as the wrong type, with one description for each kind of
 * content.
 */
#include "engine/base/Value.h"

namespace selvarn {
namespace {

std::string Describe(std::monostate) { return "none"; }
std::string Describe(bool) { return "a bool"; }
std::string Describe(std::int64_t) { return "a whole number"; }
std::string Describe(float) { return "a fraction"; }
std::string Describe(const std::string&) { return "a text"; }
std::string Describe(const std::any& other) { return TypeName(other.type()); }
// `typeid` of the dereferenced object names its actual class, not `Object`. `Wrap` turns empty
// handles into none, so they are not stored as this alternative.
std::string Describe(const Shared<Object>& object) { return "a shared " + TypeName(typeid(*object.Get())); }
std::string Describe(const Ref<Object>& object) {
    return object ? "a reference to " + TypeName(typeid(*object.Get())) : "a destroyed object";
}

}  // namespace

void Value::ThrowNotA(const std::type_info& wanted) const {
    throw Error("expected {}, but the value is {}", TypeName(wanted),
                std::visit([](const auto& held) { return Describe(held); }, content));
}

}  // namespace selvarn
