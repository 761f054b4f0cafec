#pragma once

#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <string_view>

#include "engine/base/Error.h"

/// Begins a fuzz target: `SELVARN_FUZZ(input) { ... }`. A crash, a hang or an exception that leaves it is a finding.
#define SELVARN_FUZZ(input)                                                             \
    static void Fuzz(std::string_view input);                                           \
    extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) { \
        Fuzz({reinterpret_cast<const char*>(data), size});                              \
        return 0;                                                                       \
    }                                                                                   \
    static void Fuzz(std::string_view input)

namespace selvarn {

/// What `read` gives, or none when it turns its input down in the proper way: with an `Error`.
template <class Read>
auto UnlessRejected(Read read) -> std::optional<decltype(read())> {
    try {
        return read();
    } catch (const Error&) {
        return std::nullopt;
    }
}

/// A rule that must hold for every input.
inline void Insist(bool holds, const char* rule) {
    if (holds) return;
    std::fprintf(stderr, "broken rule: %s\n", rule);
    std::abort();
}

}  // namespace selvarn
