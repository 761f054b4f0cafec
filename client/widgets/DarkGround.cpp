#include "client/widgets/DarkGround.h"

#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"

namespace selvarn {

std::string ForDarkGround(const std::string& text) {
    constexpr char kBrightRed[] = "#FF7A66FF";
    return ReplaceAll(text, ColorConst::Red, kBrightRed);
}

}  // namespace selvarn
