/*
 * Looks up the wording of a source text in the rows of the current region. LoadTable publishes one
 * table for the application, and GetText falls back to the source text while none is loaded, for a
 * region without rows and for a text without an entry.
 */
#include "client/i18n/I18n.h"

#include <unordered_map>

#include "client/tables/AppEnums.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"

namespace selvarn {
namespace {

// With is_transparent, find takes a string_view without first building a string.
struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Rows = std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>;

/// Never written once it is loaded, so lookups need no lock.
struct TranslationTable {
    Rows CN;
    Rows SG;
    Rows TW;
    eRegionType (*region)() = nullptr;
    SELVARN_JSON(CN, SG, TW);
};

const Rows* FindRows() {
    const TranslationTable* table = AppState<TranslationTable>::Find();
    if (!table) return nullptr;
    switch (table->region()) {
        case eRegionType::CN:
            return &table->CN;
        case eRegionType::SG:
            return &table->SG;
        case eRegionType::TW:
            return &table->TW;
        default:
            return nullptr;
    }
}

}  // namespace

std::string I18n::GetText(std::string_view text) {
    if (const Rows* rows = FindRows()) {
        if (const auto row = rows->find(text); row != rows->end()) return row->second;
    }
    return std::string(text);
}

void I18n::LoadTable(const std::filesystem::path& file, eRegionType (*region)()) {
    try {
        const auto table = std::make_shared<TranslationTable>(ParseJson<TranslationTable>(ReadFile(file)));
        // Set before Adopt, because FindRows calls it without a check and the table is not written
        // afterwards.
        table->region = region;
        AppState<TranslationTable>::Adopt(table);
    } catch (const JsonError& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

}  // namespace selvarn
