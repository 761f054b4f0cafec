#include "engine/render/canvas/KeepWidth.h"

#include <algorithm>
#include <cmath>

#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {

SELVARN_COMPONENT(KeepWidth);

void KeepWidth::Fit() {
    Node& node = *GetNode();
    const Ref<CanvasScaler> canvas = node.GetComponentInParent<CanvasScaler>();
    if (!canvas) return;
    const Vec2 space = node.GetParent()->GetSize();
    if (space == fitted) return;
    fitted = space;
    // Nothing has to shrink for the fraction of a unit that some screens of 16:9 lack.
    const float scale = std::min(std::ceil(space.x) / canvas->GetReferenceResolution().x, 1.0f);
    node.SetLocalScale(scale);
    node.SetSize(space / scale);
}

}  // namespace selvarn
