#pragma once

#include <stdexcept>
#include <string>
#include <typeinfo>

#include <fmt/format.h>

namespace selvarn {

/// The exception of the engine and the game. Its message names what was wrong.
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& message) : runtime_error(message) {}

    template <class First, class... Rest>
    Error(fmt::format_string<const First&, const Rest&...> format, const First& first, const Rest&... rest)
        : runtime_error(fmt::vformat(format, fmt::make_format_args(first, rest...))) {}
};

/// A type's name as the source spells it, without the project's namespace.
std::string TypeName(const std::type_info& type);

/// Reports the use of an empty or expired handle. `pointerType` is `typeid(T*)`, which needs no complete `T`.
[[noreturn]] void ThrowNullAccess(const std::type_info& pointerType, bool wasDestroyed = false);

}  // namespace selvarn
