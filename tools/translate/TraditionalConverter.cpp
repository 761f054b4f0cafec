#include "tools/translate/TraditionalConverter.h"

#include <SimpleConverter.hpp>

#include "engine/base/Strings.h"

namespace selvarn {

TraditionalConverter::TraditionalConverter(TranslationRows rows)
    : rows(std::move(rows)), characters(std::make_unique<opencc::SimpleConverter>("s2tw.json")) {}

TraditionalConverter::~TraditionalConverter() = default;

std::string TraditionalConverter::Convert(const std::string& text) const {
    if (const std::string* kept = rows.TW.Find(text)) return *kept;
    std::string worded = text;
    for (const auto& [term, wording] : rows.TWTerms) worded = ReplaceAll(worded, term, wording);
    std::string traditional = characters->Convert(worded);
    // It also converts what is right as it stands, such as the surname 岳.
    for (const auto& [term, wording] : rows.TWTerms) {
        traditional = ReplaceAll(traditional, characters->Convert(wording), wording);
    }
    return traditional;
}

}  // namespace selvarn
