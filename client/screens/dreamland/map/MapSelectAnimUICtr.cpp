#include "client/screens/dreamland/map/MapSelectAnimUICtr.h"

#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/ui/KExtend.h"
#include "engine/render/Graphic.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr char kFadeId[] = "mapCorners";

}  // namespace

SELVARN_COMPONENT(MapSelectAnimUICtr);

void MapSelectAnimUICtr::Init(const Ref<MapSelectUICtr>& root) {
    for (const Ref<Node>& corner : root->GetCorners()) KExtend::GetGraphics(corner, infoGra);
}

void MapSelectAnimUICtr::TopAndBottomHideAnim() {
    // Alphas that are hidden, or half faded in, must not be taken for the ones to come back to.
    if (!oldAlpha.empty()) return;
    Tweens::KillById(kFadeId, Completion::Run);
    for (const Ref<Graphic>& graphic : infoGra) {
        oldAlpha.push_back(graphic->GetAlpha());
        graphic->SetAlpha(0);
    }
}

void MapSelectAnimUICtr::TopAndBottomShowAnim() {
    for (std::size_t i = 0; i < oldAlpha.size(); ++i) {
        Tweens::Fade(infoGra[i], oldAlpha[i], fadeTimer).SetEase(Ease::Linear).SetId(kFadeId);
    }
    oldAlpha.clear();
}

}  // namespace selvarn
