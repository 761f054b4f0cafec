#pragma once

#include <filesystem>
#include <string>

#include "engine/base/OrderedMap.h"

namespace selvarn {

/// content/translations.xml: the rows that are kept by hand, from source text to each region's wording.
struct TranslationRows {
    using Rows = OrderedMap<std::string, std::string>;

    /// Throws an error that names the file, the line and the reason.
    static TranslationRows Load(const std::filesystem::path& file);

    Rows CN;
    Rows SG;
    Rows TW;
    /// Words that a generated TW text has in place of the simplified ones.
    Rows TWTerms;
};

}  // namespace selvarn
