#pragma once

#include <cstdint>

#include <malloc.h>

namespace selvarn {

/// What the process has allocated and not freed. The allocator's caches make the figure waver. Under a sanitizer it is
/// 0, and that finds the leaks instead.
inline std::int64_t CountHeapBytes() {
    const auto heap = mallinfo2();
    return static_cast<std::int64_t>(heap.uordblks + heap.hblkhd);
}

}  // namespace selvarn
