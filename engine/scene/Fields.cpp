/*
 * Turns attribute text into typed values and applies them to the declared fields of a component.
 * `Fields::Set` finds the entry by name and calls its stored parser, which leads to the
 * `ParseField` overload for the type. `CopyFrom` skips text and copies value by value between two
 * tables. Errors are thrown to the caller.
 */
#include "engine/scene/Fields.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/scene/PlacementText.h"

namespace selvarn {
namespace {

// Unwraps a parse result or throws before the caller assigns, so the field keeps its old value on
// bad text.
template <class T>
T Required(std::optional<T> parsed, std::string_view text, std::string_view expected) {
    if (!parsed) throw Error("\"{}\" is not {}", text, expected);
    return *parsed;
}

}  // namespace

void ParseField(std::string_view text, bool& field, FieldContext&) {
    if (text != "true" && text != "false") throw Error("\"{}\" is neither true nor false", text);
    field = text == "true";
}

void ParseField(std::string_view text, int& field, FieldContext&) {
    field = Required(ParseInt(text), text, "a whole number");
}

void ParseField(std::string_view text, float& field, FieldContext&) { field = ParseNumber(text); }

void ParseField(std::string_view text, std::string& field, FieldContext&) { field = text; }

void ParseField(std::string_view text, Vec2& field, FieldContext&) { field = ParsePoint(text); }

void ParseField(std::string_view text, Color& field, FieldContext&) {
    field = Required(Color::Parse(text), text, "a colour such as #RRGGBB or #RRGGBBAA");
}

int ParseEnumField(std::string_view text, const EnumTable& table) {
    for (const auto& member : table.GetMembers()) {
        if (EqualsIgnoringCase(member.name, text)) return member.value;
    }
    throw Error("\"{}\" is not one of {}", text, table.ListNames());
}

std::vector<std::string_view> SplitFieldList(std::string_view text) {
    auto words = SplitViews(text, " ");
    // Two blanks in a row, or one at either end, leave empty words: "a  b" splits into "a", "" and
    // "b", and only "a" and "b" remain.
    std::erase(words, "");
    return words;
}

bool Fields::Has(std::string_view name) const { return std::ranges::count(entries, name, &Entry::name) > 0; }

void Fields::Set(std::string_view name, std::string_view text, FieldContext& context) {
    const auto entry = std::ranges::find(entries, name, &Entry::name);
    if (entry == entries.end()) throw Error("there is no field {}", name);
    entry->parse(entry->address, text, context);
}

void Fields::CopyFrom(const Fields& original, const Copies& copies) {
    // Entries are paired by position, not by name. This relies on both components being of one
    // class and declaring their fields in the same order.
    for (std::size_t i = 0; i < entries.size(); ++i) {
        entries[i].copy(entries[i].address, original.entries.at(i).address, copies);
    }
}

}  // namespace selvarn
