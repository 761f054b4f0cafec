/*
 * Registers the canvas component and adds its order and its reveal switch to the visual's own
 * fields.
 */
#include "engine/render/canvas/Canvas.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(Canvas);

void Canvas::DeclareFields(Fields& fields) {
    Visual::DeclareFields(fields);
    fields.Add("order", order);
    fields.Add("reveal", revealing);
}

}  // namespace selvarn
