/*
 * Keeps a material's amount between 0 and 1, and reads material fields from text, where the names
 * of shadings come before those of assets.
 */
#include "engine/render/Material.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/scene/Fields.h"

namespace selvarn {

Material::Material(std::string name, Shading shading, std::string amountName)
    : Asset(std::move(name)),
      shading(shading),
      amountName(std::move(amountName)),
      amount(shading == Shading::ColorFade ? 1 : 0) {}

void Material::SetAmount(float value) { amount = std::clamp(value, 0.0f, 1.0f); }

void Material::SetFloat(std::string_view valueName, float value) {
    if (valueName == amountName) SetAmount(value);
}

void ParseField(std::string_view text, Shared<Material>& field, FieldContext& context) {
    for (const auto& member : EnumTable::Of<Shading>().GetMembers()) {
        if (!EqualsIgnoringCase(text, member.name)) continue;
        field = MakeShared<Material>(std::string(member.name), static_cast<Shading>(member.value));
        return;
    }
    // The explicit template argument picks the general parser for assets; without it this function
    // would call itself without end.
    ParseField<Material>(text, field, context);
}

}  // namespace selvarn
