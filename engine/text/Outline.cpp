/*
 * Holds the colour and width of a text's edge and, when enabled, makes itself known to the `Text`
 * on its node.
 */
#include "engine/text/Outline.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(Outline);

void Outline::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("color", color);
    fields.Add("width", width);
}

void Outline::OnEnable() {
    // Nothing is undone on disabling, since `Text::Draw` asks each time whether the outline is
    // enabled.
    if (Text* text = GetNode()->FindComponent<Text>()) text->outline = this;
}

}  // namespace selvarn
