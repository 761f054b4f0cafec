/*
 * Rewrites the alpha digits inside each colour tag of a text to match the text's own alpha. It
 * acts only when called, so a fade needs a call at each step.
 */
#include "client/ui/effects/RichTextAlphaUpdater.h"

#include <algorithm>

#include "client/ui/ColorSpan.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(RichTextAlphaUpdater);

void RichTextAlphaUpdater::CheckTexFade() {
    if (!txt) txt = GetNode()->GetComponent<Text>();
    const std::string alpha = GetHexAlpha();
    std::string text = txt->GetText();
    for (auto tag = ColorSpan::FindOpening(text); tag != text.npos; tag = ColorSpan::FindOpening(text, tag + 1)) {
        text.replace(tag + ColorSpan::kAlphaOffset, alpha.size(), alpha);
    }
    txt->SetText(std::move(text));
}

std::string RichTextAlphaUpdater::GetHexAlpha() const {
    // An alpha of 0.5 gives 127, written "7f". The clamp keeps the result at two digits.
    return fmt::format("{:02x}", std::clamp(static_cast<int>(txt->GetAlpha() * 255), 0, 255));
}

}  // namespace selvarn
