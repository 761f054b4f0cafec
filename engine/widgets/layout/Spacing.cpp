#include "engine/widgets/layout/Spacing.h"

#include "engine/scene/Fields.h"

namespace selvarn {

void ParseField(std::string_view text, Padding& field, FieldContext& context) {
    std::vector<float> n;
    ParseField(text, n, context);
    if (n.size() == 4) {
        field = {{n[0], n[1]}, {n[2], n[3]}};
    } else if (n.size() == 1 || n.size() == 2) {
        field.leftBottom = field.rightTop = {n.front(), n.back()};
    } else {
        throw Error("\"{}\" is no padding: that is one, two or four numbers", text);
    }
}

void ParseField(std::string_view text, Alignment& field, FieldContext&) {
    static const std::pair<std::string_view, Vec2> kPlaces[] = {
        {"top-left", {0, 1}},    {"top", {0.5f, 1}},       {"top-right", {1, 1}},
        {"left", {0, 0.5f}},     {"center", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
        {"bottom-left", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottom-right", {1, 0}},
    };
    for (const auto& [name, fraction] : kPlaces) {
        if (name != text) continue;
        field.fraction = fraction;
        return;
    }
    throw Error("\"{}\" is no alignment, such as center, left or top-right", text);
}

}  // namespace selvarn
