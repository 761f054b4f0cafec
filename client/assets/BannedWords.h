#pragma once

#include <string_view>

namespace selvarn {

/// The words that no name and no review may contain.
class BannedWords {
public:
    BannedWords() = delete;

    /// False when the text contains one. Throws while their list is not loaded.
    static bool NameIsSuitable(std::string_view text);
};

}  // namespace selvarn
