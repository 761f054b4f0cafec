/*
 * Reads the hand-kept rows from XML and stops at the first thing that is out of place. Load makes
 * a RowsReader for one file; Read parses the text, ChooseRows picks the table for a section, and
 * ReadSection fills it. The raw text is kept beside the parsed document, because Fail counts the
 * lines in it up to the offset of the trouble.
 */
#include "tools/translate/TranslationRows.h"

#include <pugixml.hpp>

#include "engine/base/Error.h"
#include "engine/base/LineCounter.h"
#include "engine/platform/Files.h"

namespace selvarn {
namespace {

class RowsReader {
public:
    explicit RowsReader(const std::filesystem::path& file) : file(file), xml(ReadFile(file)) {}

    TranslationRows Read() {
        pugi::xml_document document;
        const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
        if (!result) Fail(result.offset, result.description());
        for (const pugi::xml_node root : document.children()) {
            if (!Is(root, "translations")) Fail(root.offset_debug(), "expected <translations>");
            for (const pugi::xml_node section : root.children()) ReadSection(section, ChooseRows(section));
        }
        // A member is not moved on return by itself. The rows are gone from the reader afterwards,
        // so Read works once.
        return std::move(all);
    }

private:
    static bool Is(pugi::xml_node element, std::string_view tag) { return element.name() == tag; }

    TranslationRows::Rows& ChooseRows(pugi::xml_node section) {
        if (Is(section, "terms")) return all.TWTerms;
        if (!Is(section, "region")) Fail(section.offset_debug(), "expected <region> or <terms>");
        const std::string_view name = section.attribute("name").value();
        if (name == "CN") return all.CN;
        if (name == "SG") return all.SG;
        if (name == "TW") return all.TW;
        Fail(section.offset_debug(), fmt::format("a region's name is CN, SG or TW, not \"{}\"", name));
    }

    void ReadSection(pugi::xml_node section, TranslationRows::Rows& rows) const {
        for (const pugi::xml_node row : section.children()) {
            const std::string from = row.attribute("from").value();
            // `to` may be empty, but the attribute must be there; `from` must have text.
            if (!Is(row, "row") || from.empty() || !row.attribute("to")) {
                Fail(row.offset_debug(), "expected <row from=\"...\" to=\"...\"/>");
            }
            // Sections of the same region fill one table, so a repeat is caught across them too.
            if (rows.Contains(from)) Fail(row.offset_debug(), fmt::format("\"{}\" already has a row", from));
            rows.Add(from, row.attribute("to").value());
        }
    }

    [[noreturn]] void Fail(std::ptrdiff_t offset, std::string_view reason) const {
        throw Error("{}:{}: {}", file.string(), LineCounter(xml).AdvanceTo(offset), reason);
    }

    const std::filesystem::path& file;
    const std::string xml;
    TranslationRows all;
};

}  // namespace

TranslationRows TranslationRows::Load(const std::filesystem::path& file) { return RowsReader(file).Read(); }

}  // namespace selvarn
