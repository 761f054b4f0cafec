/*
 * Keeps colours by name and puts them into text in place of $name or $name/percent. Add resolves a
 * value before storing it, so a colour can build on those added earlier, and order matters. A
 * value is stored only if it parses as a colour, so what Resolve puts in needs no second pass.
 */
#include "tools/packer/source/Palette.h"

#include <cctype>
#include <cmath>

#include "engine/base/Color.h"
#include "engine/base/Strings.h"

namespace selvarn::packer {
namespace {

// The cast matters because isalpha is undefined for negative values, which bytes outside ASCII can
// be.
bool IsLetter(char character) { return std::isalpha(static_cast<unsigned char>(character)); }
bool IsDigit(char character) { return character >= '0' && character <= '9'; }
bool IsInName(char character) {
    return IsLetter(character) || IsDigit(character) || character == '-' || character == '_';
}

// Also moves `text` past what it returns.
std::string_view TakeWhile(std::string_view& text, bool (*fits)(char)) {
    const std::string_view taken(text.begin(), std::ranges::find_if_not(text, fits));
    text.remove_prefix(taken.size());
    return taken;
}

std::string WithOpacity(const std::string& color, std::string_view percentText) {
    const std::optional<int> percent = ParseInt(percentText);
    if (!percent || *percent > 100) throw Error("an opacity of {}% is more than all", percentText);
    // Scales the opacity the colour already has and keeps its #RRGGBB: #112233 at 20% gives 51, so
    // #11223333.
    return fmt::format("{}{:02x}", color.substr(0, 7), std::lround(Color::Parse(color)->a * 255 * *percent / 100));
}

}  // namespace

void Palette::Add(const Element& color) {
    const std::string value = At(color.place, [&] { return Resolve(color.Require("value")); });
    if (!Color::Parse(value)) throw ContentError(color.place, "\"{}\" is not #RRGGBB or #RRGGBBAA", value);
    if (!colors.emplace(color.Require("name"), value).second) {
        throw ContentError(color.place, "there already is a colour {}", color.Get("name"));
    }
}

std::string Palette::Resolve(std::string_view text) const {
    std::string resolved;
    for (std::size_t sign; (sign = text.find('$')) != text.npos;) {
        resolved += text.substr(0, sign);
        text.remove_prefix(sign + 1);
        // A $ without a letter after it is ordinary text, so "$5" stays as it is.
        if (text.empty() || !IsLetter(text.front())) {
            resolved += '$';
            continue;
        }
        const std::string_view name = TakeWhile(text, IsInName);
        const auto color = colors.find(name);
        if (color == colors.end()) throw Error("there is no colour ${}", name);
        // The slash is taken only when a digit follows; otherwise it stays in the text after the
        // colour.
        if (text.size() > 1 && text[0] == '/' && IsDigit(text[1])) {
            text.remove_prefix(1);
            resolved += WithOpacity(color->second, TakeWhile(text, IsDigit));
        } else {
            resolved += color->second;
        }
    }
    return resolved += text;
}

void Palette::Resolve(Element& tree) const {
    // Covers only this element's own attributes, so an error in a child is blamed on the child's
    // line. Runs of text are left as they are.
    At(tree.place, [&] {
        for (Element::Attribute& attribute : tree.attributes) attribute.value = Resolve(attribute.value);
    });
    for (Element& child : tree.children) Resolve(child);
}

}  // namespace selvarn::packer
