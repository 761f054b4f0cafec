/*
 * Gives a plain graphic its defaults: it draws nothing, and a point is on it when it lies in the
 * node's rectangle, so derived classes override just what differs.
 */
#include "engine/render/Graphic.h"

#include "engine/render/Material.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(Graphic);

bool Graphic::Contains(Vec2 point) {
    const Rect rect = GetNode()->GetRect();
    return !rect.IsEmpty() && rect.Contains(point);
}

void Graphic::Draw(DrawList&) {}

void Graphic::DeclareFields(Fields& fields) {
    Visual::DeclareFields(fields);
    fields.Add("color", color);
    fields.Add("material", material);
    fields.Add("hit", hitTarget);
}

}  // namespace selvarn
