#pragma once

#include <cstddef>
#include <string_view>
#include <utility>

namespace selvarn {

/// Turns the byte offsets that a parser reports into line numbers, in one pass over the text, which must outlive it.
class LineCounter {
public:
    explicit LineCounter(std::string_view text) : text(text) {}

    /// From 1. The offset must not be before the last one asked for.
    int AdvanceTo(std::ptrdiff_t offset) {
        for (; std::cmp_less(scanned, offset) && scanned < text.size(); ++scanned) line += text[scanned] == '\n';
        return line;
    }

private:
    std::string_view text;
    std::size_t scanned = 0;
    int line = 1;
};

}  // namespace selvarn
