#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Draws a coloured edge round the characters of the `Text` on its node, for as long as it is enabled.
///
/// Fields: `color`, `width`.
class Outline : public Component {
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value) { color = value; }

    /// In canvas units. At most about an eighth of the font size shows.
    float GetWidth() const { return width; }
    void SetWidth(float value) { width = value; }

    void DeclareFields(Fields& fields) override;

protected:
    void OnEnable() override;

private:
    Color color = kBlack;
    float width = 1.5f;
};

}  // namespace selvarn
