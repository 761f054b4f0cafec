#include "engine/widgets/HoverLight.h"

#include "engine/render/Graphic.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Control.h"

namespace selvarn {

SELVARN_COMPONENT(HoverLight);

namespace {

constexpr Color kLit{1.14f, 1.14f, 1.14f, 1};

}  // namespace

void HoverLight::OnHover(bool hovered) {
    const Ref<Control> control = GetNode()->GetComponent<Control>();
    const Ref<Graphic> graphic = control ? control->GetTargetGraphic() : nullptr;
    if (!graphic) return;
    // Any other shade is the control's own: it is pressed, or switched off.
    const Color& from = hovered ? kWhite : kLit;
    if (graphic->GetShade() == from && control->IsInteractable()) graphic->SetShade(hovered ? kLit : kWhite);
}

void HoverLight::OnDisable() { OnHover(false); }

}  // namespace selvarn
