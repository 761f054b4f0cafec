/*
 * Reads the files of one piece and finds lines in its JSON again for error messages. The parsed
 * JSON does not keep positions, so the text is kept beside it: CountSteps follows a path through
 * the parsed values, and Locate then walks the same steps through the text with FindStep.
 */
#include "tools/packer/figures/FigurePiece.h"

#include <algorithm>

#include <boost/json.hpp>

#include "engine/base/LineCounter.h"
#include "engine/base/Strings.h"
#include "engine/platform/Files.h"

namespace selvarn::packer {
namespace {

/// Where the member or item `step` begins, in the object or list that is the first to open at or after `from`.
std::size_t FindStep(std::string_view text, std::size_t from, const std::string& step) {
    const std::size_t opening = text.find_first_of("[{", from);
    if (opening == text.npos) return from;
    int depth = 0;
    int index = 0;
    for (std::size_t at = opening; at < text.size(); ++at) {
        const char character = text[at];
        if (character == '"') at = std::min(text.find('"', at + 1), text.size());
        if (character == '[' || character == '{') ++depth;
        if ((character == ']' || character == '}') && --depth == 0) break;
        // Members begin after the opening bracket and after commas at depth 1; deeper commas
        // belong to nested values.
        if (at != opening && (depth != 1 || character != ',')) continue;

        const std::size_t start = text.find_first_not_of(" \t\r\n", at + 1);
        const bool isList = text[opening] == '[';
        // For an object this is the start of the key, from which the next call finds the bracket
        // of its value. In {"a":[5,7]} the path a, 1 leads to offset 1 and then to 8.
        if (isList ? std::to_string(index++) == step : text.substr(start).starts_with('"' + step + '"')) return start;
    }
    return from;
}

}  // namespace

void FigurePiece::Read(const std::filesystem::path& file) {
    if (file.extension() == ".json") return ReadJson(file);
    if (file.extension() != ".svg") throw Error("a figure is a .json file, and its pictures are an .svg file");
    if (drawing) throw Error("{} has the same name", drawing->place.file);
    drawing = Element::Read(file);
}

void FigurePiece::ReadJson(const std::filesystem::path& file) {
    if (!jsonFile.empty()) throw Error("{} has the same name", jsonFile);
    // Set before parsing, so that the errors below can name the file.
    jsonFile = file.string();
    text = ReadFile(file);

    boost::json::parser parser;
    boost::json::error_code failure;
    const std::size_t parsed = parser.write(text, failure);
    if (failure) throw ContentError({jsonFile, LineCounter(text).AdvanceTo(parsed)}, "{}", failure.message());
    const boost::json::value document = parser.release();
    if (!document.is_object()) throw Error("a figure is a JSON object");
    json = document.get_object();

    const auto* wear = json.if_contains("wear");
    if (!wear) return;
    if (!wear->is_array() || !std::ranges::all_of(wear->get_array(), &boost::json::value::is_string)) {
        throw ContentError(Locate(std::vector<std::string>{"wear"}), "\"wear\" is a list of names");
    }
    for (const auto& name : wear->get_array()) worn.emplace_back(name.get_string());
}

// Here `value` is what the first steps + 1 entries lead to, or null if they lead nowhere. If
// "wear" is a list of strings, the path wear, 0, x counts 2.
std::size_t FigurePiece::CountSteps(std::span<const std::string> path) const {
    const boost::json::value* value = path.empty() ? nullptr : json.if_contains(path.front());
    for (std::size_t steps = 0;; ++steps) {
        if (!value) return steps;
        if (steps + 1 == path.size()) return path.size();
        const std::string& next = path[steps + 1];
        if (value->is_array()) {
            // Text that is no index becomes -1, which as an unsigned number lies past the end of
            // the list and gives null.
            value = value->get_array().if_contains(ParseInt(next).value_or(-1));
        } else {
            value = value->is_object() ? value->get_object().if_contains(next) : nullptr;
        }
    }
}

// At least one file must have been read. A path that breaks off leads to its last existing step,
// so a missing key is reported at its parent.
Place FigurePiece::Locate(std::span<const std::string> path) const {
    if (jsonFile.empty()) return drawing->place;
    std::size_t offset = 0;
    for (const std::string& step : path.first(CountSteps(path))) offset = FindStep(text, offset, step);
    return {jsonFile, LineCounter(text).AdvanceTo(offset)};
}

}  // namespace selvarn::packer
