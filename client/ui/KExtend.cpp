/*
 * Converts colours, strips colour tags from texts and wires up buttons. The size and colour
 * tagging is passed on to `KTool`, and the tag search to `ColorSpan`.
 */
#include "client/ui/KExtend.h"

#include <cmath>

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/ui/ColorSpan.h"
#include "engine/render/Graphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {
namespace {

/// Halves go to the even neighbour.
int ToByte(float channel) { return static_cast<int>(std::nearbyint(std::clamp(channel, 0.0f, 1.0f) * 255)); }

}  // namespace

std::string KExtend::ChangeStrColor(std::string_view text, std::string_view color) {
    return KTool::ChangeStrColor(text, color);
}

std::string KExtend::ChangeStrColor(int number, std::string_view color) { return KTool::ChangeStrColor(number, color); }

std::string KExtend::ChangeStrColor(std::string_view text, std::string_view color, int size) {
    return KTool::ChangeStrColor(text, color, size);
}

std::string KExtend::ChangeSize(std::string_view text, int size) { return KTool::ChangeSize(text, size); }

std::string KExtend::RemoveRichColor(std::string_view text) {
    std::string plain;
    // Offsets in `span` count from the start of what is left of `text`, which shrinks each round.
    // In "a<color=#FF0000FF>b</color>c" the span ends at 1 + 17 + 1 + 8 = 27, so "ab" is kept and
    // "c" remains.
    while (const auto span = ColorSpan::FindFirst(text)) {
        const bool onOneLine = span->inner.find('\n') == std::string::npos;
        plain += span->before;
        if (onOneLine) plain += span->inner;
        // Of a span over several lines only the opening tag is passed, as plain text.
        if (!onOneLine) plain += text.substr(span->before.size(), ColorSpan::kOpeningLength);
        // Going on right behind the opening tag lets a one-line span inside the longer one still
        // be found.
        text.remove_prefix(onOneLine ? span->end : span->before.size() + ColorSpan::kOpeningLength);
    }
    return plain.append(text);
}

std::string KExtend::ColorToHex(const Color& color) {
    // Channels outside 0 to 1 are clamped. Red 1, green 0.5, blue 0 and alpha 1 give "FF8000FF",
    // as 127.5 rounds to 128.
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a));
}

Color KExtend::HexToColor(std::string_view hex) {
    const auto color = Color::Parse(hex);
    if (!color) throw Error("\"{}\" is not a colour such as #RRGGBBAA", hex);
    return *color;
}

void KExtend::AddEventOnBtnHaveSound(const Ref<Button>& button, Action<> action) {
    button->onClick.Add(Unowned([action = std::move(action)] {
        // The sound comes first, so it does not depend on what the action does to the button or
        // its panel.
        KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::comomn_Click, 1.0f);
        action();
    }));
}

void KExtend::AddEventOnBtnNoSound(const Ref<Button>& button, Action<> action) {
    button->onClick.Add(std::move(action));
}

// Instantiates the template here, where `Graphic` is complete; the header only declares it.
void KExtend::GetGraphics(const Ref<Node>& root, std::vector<Ref<Graphic>>& list) { GetCom(root, list); }

void KExtend::ForceRebuildLayoutImmediate(const Ref<Node>& rect) { Layout::RebuildImmediate(rect); }

}  // namespace selvarn
