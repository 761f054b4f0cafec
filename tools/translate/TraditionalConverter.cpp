/*
 * Converts a text in steps whose order matters: terms first, then characters, then the wordings
 * that the character step changed are put back.
 */
#include "tools/translate/TraditionalConverter.h"

#include <SimpleConverter.hpp>

#include "engine/base/Strings.h"

namespace selvarn {

TraditionalConverter::TraditionalConverter(TranslationRows rows)
    : rows(std::move(rows)), characters(std::make_unique<opencc::SimpleConverter>("s2tw.json")) {
    // The parameter has been moved from by now, so the member is read.
    for (const auto& [term, wording] : this->rows.TWTerms) {
        if (const std::string changed = characters->Convert(wording); changed != wording)
            changedWordings[changed] = wording;
    }
}

// Defined here, where SimpleConverter is complete, as deleting it requires.
TraditionalConverter::~TraditionalConverter() = default;

std::string TraditionalConverter::Convert(const std::string& text) const {
    if (const std::string* kept = rows.TW.Find(text)) return *kept;
    std::string worded = text;
    for (const auto& [term, wording] : rows.TWTerms) worded = ReplaceAll(worded, term, wording);
    std::string traditional = characters->Convert(worded);
    for (const auto& [changed, wording] : changedWordings) traditional = ReplaceAll(traditional, changed, wording);
    return traditional;
}

}  // namespace selvarn
