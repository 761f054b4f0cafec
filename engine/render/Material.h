#pragma once

#include <string>
#include <string_view>

#include "engine/base/Asset.h"
#include "engine/base/Enum.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class FieldContext;

/// What a material does to a picture.
///  - `Grey`: takes its colour away.
///  - `Additive`: adds its light to what lies below.
///  - `Frosted`: covers it with ice.
///  - `ColorFade`: from grey at the amount 0 to full colour at 1, where it starts.
///  - `Dissolve`: burns it away, from whole at the amount 0, where it starts, to gone at 1.
///  - `Darkness`: leaves it out wherever the graphics of a revealing `Canvas` lie.
SELVARN_ENUM(Shading, Normal, Grey, Additive, Frosted, ColorFade, Dissolve, Darkness);

/// A way to draw graphics. A change shows on all that share the material. Materials never cost a draw call.
class Material final : public Asset {
public:
    /// `amountName` is what `SetFloat` calls the amount.
    Material(std::string name, Shading shading, std::string amountName = {});

    Shading GetShading() const { return shading; }

    float GetAmount() const { return amount; }
    /// From 0 to 1.
    void SetAmount(float value);
    /// Sets the amount when that is its name. A value that the material does not have is ignored.
    void SetFloat(std::string_view valueName, float value);

private:
    Shading shading;
    std::string amountName;
    float amount;
};

/// The name of a `Shading`, in any case, makes a material of its own; any other text names an asset.
void ParseField(std::string_view text, Shared<Material>& field, FieldContext& context);

}  // namespace selvarn
