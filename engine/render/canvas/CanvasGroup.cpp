/*
 * Registers the group component and adds its alpha and its hit switch to the visual's own fields.
 */
#include "engine/render/canvas/CanvasGroup.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(CanvasGroup);

void CanvasGroup::DeclareFields(Fields& fields) {
    Visual::DeclareFields(fields);
    fields.Add("alpha", alpha);
    fields.Add("blocksHits", blocksHits);
}

}  // namespace selvarn
