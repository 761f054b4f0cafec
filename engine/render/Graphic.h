#pragma once

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/base/lifetime/Shared.h"
#include "engine/render/Visual.h"

namespace selvarn {

class DrawList;
class Material;

/// Something that is drawn on its node, over its parent and its earlier siblings, and that a pointer can hit.
/// It shows only while it is active and enabled, and at or below a `Canvas`. This class itself draws nothing, which
/// makes it an invisible hit area.
///
/// Fields: `color`, `material`, `hit`.
class Graphic : public Visual {
public:
    Graphic() : Visual(Role::Graphic) {}

    /// Multiplies the colours of what it draws.
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value) { color = value; }
    float GetAlpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }

    /// A second factor, for the passing state of a widget (pressed, switched off), which leaves the colour alone.
    const Color& GetShade() const { return shade; }
    void SetShade(const Color& value) { shade = value; }

    /// Empty for the normal look.
    const Shared<Material>& GetMaterial() const { return material; }
    void SetMaterial(Shared<Material> value) { material = std::move(value); }

    /// Whether a pointer can hit it. Its alpha has no say in that.
    bool IsHitTarget() const { return hitTarget; }
    void SetHitTarget(bool value) { hitTarget = value; }

    /// Whether a point of the node's own space is on it; by default, whether it is in the node's rectangle.
    virtual bool Contains(Vec2 point);

    /// Adds its shapes. The list already has the node's space, the colour, the material and the clipping.
    /// It runs only for frames that are drawn, so it changes nothing that the game can see.
    virtual void Draw(DrawList& list);

    void DeclareFields(Fields& fields) override;

private:
    Color color;
    Color shade;
    Shared<Material> material;
    bool hitTarget = true;
};

}  // namespace selvarn
