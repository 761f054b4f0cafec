/*
 * Builds an option from an effect and a text, and sets the two ornaments of a story moving. The
 * helpers keep no state of their own.
 */
#include "client/screens/dreamland/EventTools.h"

#include "client/assets/MaterialTool.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/ui/KUIBase.h"
#include "engine/render/Image.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kGlowAlpha = 0.2f;
constexpr float kGlowSeconds = 2;
constexpr float kBobHeight = 10;
constexpr float kBobSeconds = 0.4f;

}  // namespace

Shared<MapEventSelectData> MakeOption(eMapEventEffectType effect, std::string text, int value) {
    const auto option = MakeShared<MapEventSelectData>();
    option->SetEffectType(effect, value).SetTexDescInfo(std::move(text));
    return option;
}

Ref<Node> StartStoryOrnaments(const Ref<KUIBase>& panel) {
    if (panel->GetOptionalGo("imgAnim")) {
        const Ref<Image> glow = panel->GetImg("imgAnim");
        glow->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Addtive));
        KTool::DoImgFade(glow, kGlowAlpha, kGlowSeconds);
    }
    const Ref<Node> arrow = panel->GetOptionalGo("imgUp");
    if (!arrow) return {};
    // The target is a fixed height, taken from where the arrow stands now: from y = 30 it heads
    // for 40 and back. Calling this again in mid-bob would take the displaced height as the new
    // base.
    Tweens::MoveAnchoredY(arrow, arrow->GetAnchoredPosition().y + kBobHeight, kBobSeconds)
        .SetEase(Ease::Linear)
        .SetLoop(Loop::BackAndForth);
    return arrow;
}

}  // namespace selvarn
