#pragma once

#include <memory>
#include <string>

#include "tools/translate/TranslationRows.h"

namespace opencc {
class SimpleConverter;
}

namespace selvarn {

/// Writes simplified Chinese as the region TW reads it. The texts of code, templates and tables all go through here,
/// so a word is the same wherever it shows.
class TraditionalConverter {
public:
    explicit TraditionalConverter(TranslationRows rows);
    ~TraditionalConverter();

    /// The hand-kept row of the whole text; else the text with the region's terms, in traditional characters.
    std::string Convert(const std::string& text) const;

private:
    TranslationRows rows;
    std::unique_ptr<opencc::SimpleConverter> characters;
    /// What `characters` makes of a term's wording that is right as it stands, such as the surname 岳.
    TranslationRows::Rows changedWordings;
};

}  // namespace selvarn
