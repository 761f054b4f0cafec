/*
 * Replaces three dark colour codes in a rich text with brighter ones, in one pass for each. Text
 * that holds none of them comes back unchanged.
 */
#include "client/widgets/DarkGround.h"

#include <utility>

#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {

std::string ForDarkGround(const std::string& text) {
    constexpr std::pair<const char*, const char*> kBrighter[] = {
        {ColorConst::Red, "#FF7A66FF"}, {ColorConst::Orange, "#FFA24DFF"}, {ColorConst::GreenHigh, "#6FD98FFF"}};
    std::string readable = text;
    for (const auto& [dark, bright] : kBrighter) readable = ReplaceAll(readable, dark, bright);
    return readable;
}

}  // namespace selvarn
