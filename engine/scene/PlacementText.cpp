/*
 * Turns text into floats, points and pairs of corners. ParseNumbers splits the text and sends each
 * word through ParseNumber, so one bad word makes the whole parse throw; its two callers then
 * check how many numbers came back. FindNamedPoint stands apart and answers an unknown name with
 * nullopt instead of throwing.
 */
#include "engine/scene/PlacementText.h"

#include <vector>

#include "engine/base/Strings.h"
#include "engine/scene/Fields.h"

namespace selvarn {
namespace {

std::vector<float> ParseNumbers(std::string_view text) {
    std::vector<float> numbers;
    for (const std::string_view word : SplitFieldList(text)) numbers.push_back(ParseNumber(word));
    return numbers;
}

}  // namespace

float ParseNumber(std::string_view text) {
    const std::optional<float> number = ParseFloat(text);
    if (!number) throw Error("\"{}\" is not a number", text);
    return *number;
}

Vec2 ParsePoint(std::string_view text) {
    const std::vector<float> numbers = ParseNumbers(text);
    if (numbers.empty() || numbers.size() > 2) throw Error("\"{}\" is not one or two numbers", text);
    // With a single number, front and back are the same element, so "3" gives (3, 3).
    return {numbers.front(), numbers.back()};
}

std::pair<Vec2, Vec2> ParseCorners(std::string_view text) {
    const std::vector<float> numbers = ParseNumbers(text);
    const std::size_t count = numbers.size();
    if (count != 1 && count != 2 && count != 4) throw Error("\"{}\" is not one, two or four numbers", text);
    // The remainder repeats short lists: "3 8" reads the indices 0, 1, 0, 1 and gives (3, 8)
    // twice. The check above also keeps a count of zero out of the division.
    return {{numbers[0], numbers[1 % count]}, {numbers[2 % count], numbers[3 % count]}};
}

std::optional<Vec2> FindNamedPoint(std::string_view name) {
    static const std::pair<std::string_view, Vec2> kPoints[] = {
        {"top-left", {0, 1}},    {"top", {0.5f, 1}},       {"top-right", {1, 1}},
        {"left", {0, 0.5f}},     {"center", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
        {"bottom-left", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottom-right", {1, 0}},
    };
    for (const auto& [known, point] : kPoints) {
        if (known == name) return point;
    }
    return std::nullopt;
}

}  // namespace selvarn
