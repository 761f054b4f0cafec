#pragma once

#include <filesystem>
#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/json/Json.h"

namespace selvarn {

/// content/translations.json: the rows that are kept by hand, from source text to each region's wording.
struct TranslationRows {
    using Rows = OrderedMap<std::string, std::string>;

    /// Throws an error that names the file.
    static TranslationRows Load(const std::filesystem::path& file);

    Rows CN;
    Rows SG;
    Rows TW;
    /// Words that a generated TW text has in place of the simplified ones.
    Rows TWTerms;
    SELVARN_JSON(CN, SG, TW, TWTerms);
};

}  // namespace selvarn
