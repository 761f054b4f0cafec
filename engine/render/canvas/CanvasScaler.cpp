/*
 * Sizes a node to the screen: both setters end in `Fit`, which divides the screen by the blended
 * scale factor, centres the node and scales it to the world's height.
 */
#include "engine/render/canvas/CanvasScaler.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Screen.h"

namespace selvarn {

SELVARN_COMPONENT(CanvasScaler);

void CanvasScaler::SetReferenceResolution(Vec2 size) {
    reference = size;
    Fit();
}

void CanvasScaler::SetMatch(float value) {
    match = std::clamp(value, kMatchWidth, kMatchHeight);
    Fit();
}

float CanvasScaler::GetScaleFactor() const {
    const Vec2 ratio = Screen::Size() / glm::max(reference, 1.0f);
    // At 1920 x 1080 with the default reference, match 1 gives 1080 / 750 = 1.44, so `Fit` makes
    // the node about 1333 x 750.
    return std::pow(ratio.x, 1 - match) * std::pow(ratio.y, match);
}

void CanvasScaler::Fit() {
    const Vec2 size = Screen::Size() / GetScaleFactor();
    Node& node = *GetNode();
    node.SetAnchors(Vec2(0.5f), Vec2(0.5f));
    node.SetPivot(Vec2(0.5f));
    node.SetAnchoredPosition({});
    node.SetLocalScale(Screen::kWorldHeight / size.y);
    node.SetSize(size);
}

void CanvasScaler::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("reference", reference);
    fields.Add("match", match);
}

}  // namespace selvarn
