/*
 * Registers both kinds of mask and declares their fields, which the rectangular one inherits
 * unchanged.
 */
#include "engine/render/canvas/Mask.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(Mask);
SELVARN_COMPONENT(RectMask);

void Mask::DeclareFields(Fields& fields) {
    Visual::DeclareFields(fields);
    fields.Add("showGraphic", showGraphic);
}

}  // namespace selvarn
