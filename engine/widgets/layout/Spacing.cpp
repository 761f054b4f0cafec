/*
 * Reads padding and alignment from the text of a field.
 */
#include "engine/widgets/layout/Spacing.h"

#include <tuple>

#include "engine/base/Error.h"
#include "engine/scene/PlacementText.h"

namespace selvarn {

void ParseField(std::string_view text, Padding& field, FieldContext&) {
    // The two corners that `ParseCorners` returns are assigned in order, left-bottom first.
    std::tie(field.leftBottom, field.rightTop) = ParseCorners(text);
}

void ParseField(std::string_view text, Alignment& field, FieldContext&) {
    const std::optional<Vec2> point = FindNamedPoint(text);
    // Thrown before the assignment, so an unknown name leaves the field as it was.
    if (!point) throw Error("\"{}\" is no alignment, such as center, left or top-right", text);
    field.fraction = *point;
}

}  // namespace selvarn
