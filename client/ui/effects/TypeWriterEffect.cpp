/*
 * Types a text by wrapping each character in a colour tag of its own and then raising the alpha
 * digits, tag after tag. StartAnim shows the fully transparent markup and starts FadeText, which
 * ends itself through EndAnim. The original string is kept in `content`, and EndAnim puts it back,
 * so the tags for single characters last only as long as the typing.
 */
#include "client/ui/effects/TypeWriterEffect.h"

#include "client/ui/ColorSpan.h"
#include "client/ui/KExtend.h"
#include "engine/base/Utf8.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

/// The characters of "<color=#RRGGBBAA>c</color>".
constexpr std::size_t kUnitLength = 26;
constexpr std::u32string_view kAlphaSteps[] = {U"50", U"A0", U"FF"};
// Three steps make 0.045 seconds for a character, before any pause.
constexpr float kStepSeconds = 0.015f;

float PauseAfter(char32_t character) {
    if (character == U'：' || character == U'。' || character == U'！') return 0.2f;
    return character == U'，' ? 0.1f : 0;
}

}  // namespace

int TypeWriterEffect::TypeHelp::LoadingRich(int index) const {
    // A run includes its start but not its end: with start 2 and end 4, characters 2 and 3 lie in
    // it and 4 does not.
    for (std::size_t run = 0; run < startIndex.size(); ++run) {
        if (startIndex[run] <= index && index < endIndex[run]) return static_cast<int>(run);
    }
    return -1;
}

// Cuts off an alpha, because FindRichText appends its own. A run of -1 must be sorted out before
// the call.
std::string TypeWriterEffect::TypeHelp::GetRichInfo(int run) const { return richColor.at(run).substr(0, 6); }

Ref<TypeWriterEffect> TypeWriterEffect::DoText(const Ref<Text>& tex, std::string content, Action<> done) {
    const auto effect = tex->GetNode()->GetOrAddComponent<TypeWriterEffect>();
    effect->StartAnim(tex, std::move(content), std::move(done));
    return effect;
}

std::optional<TypeWriterEffect::TypeHelp> TypeWriterEffect::GetInfo(std::string_view text) {
    TypeHelp help;
    while (const auto span = ColorSpan::FindFirst(text)) {
        // Each append happens before its measuring. For "ab", a coloured "cd" and "e", the start
        // is 2 and the end 4.
        help.startIndex.push_back(Utf8::Length(help.realInfo += span->before));
        help.endIndex.push_back(Utf8::Length(help.realInfo += span->inner));
        help.richColor.push_back(span->color);
        text.remove_prefix(span->end);
    }
    help.realInfo += text;
    return help.richColor.empty() ? std::nullopt : std::optional(help);
}

void TypeWriterEffect::StartAnim(const Ref<Text>& tex, std::string newContent, Action<> done) {
    delFinsh = std::move(done);
    texInfo = tex;
    outline = tex->GetNode()->GetComponent<Outline>();
    content = std::move(newContent);
    // The new text and action are already set, so this shows the new content and the old action
    // can no longer run.
    EndAnim(false);

    texInfo->SetText(FindRichText(content));
    if (outline) outline->SetEnabled(false);
    fade = StartRoutine(FadeText(texInfo->GetText()));
}

void TypeWriterEffect::EndAnim(bool finish) {
    if (outline) outline->SetEnabled(true);
    fade.Stop();
    isPlaying = false;
    texInfo->SetText(content);
    // Cleared first, because it may start the next text with a finish action of its own.
    if (finish) std::exchange(delFinsh, nullptr)();
}

bool TypeWriterEffect::IsPlaying() const { return isPlaying; }

std::string TypeWriterEffect::FindRichText(std::string_view text) const {
    const TypeHelp help = GetInfo(text).value_or(TypeHelp{.realInfo = std::string(text)});
    const std::string ownColor = KExtend::ColorToHex(texInfo->GetColor()).substr(0, 6);
    std::string hidden;
    int index = 0;
    for (const char32_t character : Utf8::Decode(help.realInfo)) {
        const int run = help.LoadingRich(index++);
        // Characters outside a run take the text component's own colour, so they look the same
        // once EndAnim puts the plain string back.
        const std::string color = "#" + (run < 0 ? ownColor : help.GetRichInfo(run)) + "00";
        hidden += KExtend::ChangeStrColor(Utf8::Encode({&character, 1}), color);
    }
    return hidden;
}

Routine TypeWriterEffect::FadeText(std::string hidden) {
    co_await NextFrame();
    isPlaying = true;
    // Decoded so that each character takes one place. A UTF-8 comma of three bytes would shift all
    // later offsets.
    std::u32string shown = Utf8::Decode(hidden);
    // 17 places of opening tag, 1 character and 8 of closing tag make 26, so the third character's
    // tag starts at 52. The alpha steps overwrite two digits with two, which keeps that true.
    for (std::size_t unit = 0; unit < shown.size(); unit += kUnitLength) {
        for (const std::u32string_view alpha : kAlphaSteps) {
            shown.replace(unit + ColorSpan::kAlphaOffset, alpha.size(), alpha);
            texInfo->SetText(Utf8::Encode(shown));
            co_await Seconds(kStepSeconds);
        }
        const float pause = PauseAfter(shown[unit + ColorSpan::kOpeningLength]);
        if (pause > 0) co_await Seconds(pause);
    }
    EndAnim(true);
}

}  // namespace selvarn
