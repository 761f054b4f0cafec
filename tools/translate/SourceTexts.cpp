/*
 * Gathers the texts of C++ code and XML templates and drops those that are pure ASCII. For code, a
 * CodeScanner takes one token after another off the front until nothing is left, so what is not a
 * literal has to be skipped without losing step. For templates, pugixml parses the XML and
 * FindBelow walks the tree. Both ways pass their finds to Keep, and repeats stay in the result.
 */
#include "tools/translate/SourceTexts.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include <pugixml.hpp>

#include "engine/base/Error.h"
#include "engine/base/LineCounter.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// In UTF-8, bytes from 0x80 up occur only outside ASCII. An empty text has none, so the empty
// string that TakeToken gives for other tokens is dropped here.
void Keep(std::vector<std::string>& texts, std::string_view text) {
    if (std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0x80; })) texts.emplace_back(text);
}

bool IsWordCharacter(unsigned char character) { return std::isalnum(character) || character == '_'; }

/// Takes tokens off the front of C++ code.
class CodeScanner {
public:
    explicit CodeScanner(std::string_view code) : rest(code) {}

    bool AtEnd() const { return rest.empty(); }

    /// The text of the literals that stand next to each other here. Any other token is skipped and gives none.
    std::string TakeToken() {
        std::optional<std::string> joined;
        for (SkipBlanks(); const auto literal = TakeLiteral(); SkipBlanks()) joined = joined.value_or("") + *literal;
        if (!joined) SkipOther();
        return joined.value_or("");
    }

private:
    bool Take(std::string_view prefix) {
        if (!rest.starts_with(prefix)) return false;
        rest.remove_prefix(prefix.size());
        return true;
    }

    char TakeCharacter() {
        const char character = rest.front();
        rest.remove_prefix(1);
        return character;
    }

    /// What comes before `end`, which is taken too.
    std::string_view TakeUntil(std::string_view end) {
        // Without an `end` the rest is taken whole, as `find` gives npos.
        const std::string_view taken = rest.substr(0, rest.find(end));
        rest.remove_prefix(taken.size());
        Take(end);
        return taken;
    }

    void SkipBlanks() {
        while (!AtEnd()) {
            if (Take("//")) {
                TakeUntil("\n");
            } else if (Take("/*")) {
                TakeUntil("*/");
            } else if (!Take(" ") && !Take("\n") && !Take("\r") && !Take("\t")) {
                return;
            }
        }
    }

    std::optional<std::string> TakeLiteral() {
        if (Take("\"")) return TakeQuoted('"');
        if (!Take("R\"")) return std::nullopt;
        // The delimiter is part of the end: for R"x(a)x" the inner call takes x, and the outer one
        // then reads a up to )x".
        return std::string(TakeUntil(fmt::format("){}\"", TakeUntil("("))));
    }

    std::string TakeQuoted(char quote) {
        std::string text;
        while (!AtEnd()) {
            const char character = TakeCharacter();
            if (character == quote) break;
            text += character == '\\' && !AtEnd() ? Unescaped(TakeCharacter()) : character;
        }
        return text;
    }

    static char Unescaped(char letter) {
        return letter == 'n' ? '\n' : letter == 'r' ? '\r' : letter == 't' ? '\t' : letter;
    }

    void SkipOther() {
        if (AtEnd()) return;
        const unsigned char first = TakeCharacter();
        // A character literal such as '"' must go as a whole, or its quote would open a string.
        if (first == '\'') TakeQuoted('\'');
        if (!IsWordCharacter(first)) return;
        // Inside a number, an apostrophe only groups the digits.
        while (!AtEnd() && (IsWordCharacter(rest.front()) || (std::isdigit(first) && rest.front() == '\'')))
            TakeCharacter();
    }

    std::string_view rest;
};

void FindBelow(const pugi::xml_node& element, std::vector<std::string>& texts) {
    std::string label;
    for (const pugi::xml_node& child : element.children()) {
        if (child.type() == pugi::node_element) FindBelow(child, texts);
        // An element's own value is empty in pugixml, so only text is added, and text on both
        // sides of a child element is joined into one label.
        label += child.value();
    }
    Keep(texts, Trim(label));
    for (const pugi::xml_attribute& attribute : element.attributes()) {
        const std::string_view name = attribute.name();
        if (name != "key" && !name.ends_with(".key")) continue;
        for (const std::string_view part : SplitViews(attribute.value(), "+")) Keep(texts, part);
    }
}

}  // namespace

std::vector<std::string> FindTextsInCode(std::string_view code) {
    std::vector<std::string> texts;
    for (CodeScanner scanner(code); !scanner.AtEnd();) Keep(texts, scanner.TakeToken());
    return texts;
}

std::vector<std::string> FindTextsInTemplate(std::string_view xml) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) throw Error("line {}: {}", LineCounter(xml).AdvanceTo(result.offset), result.description());
    std::vector<std::string> texts;
    FindBelow(document, texts);
    return texts;
}

}  // namespace selvarn
