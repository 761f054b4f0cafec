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
    return characters->Convert(worded);
}

}  // namespace selvarn
