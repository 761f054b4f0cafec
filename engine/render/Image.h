#pragma once

#include "engine/base/Enum.h"
#include "engine/render/Graphic.h"
#include "engine/scene/LayoutElement.h"

namespace selvarn {

class Sprite;

/// The side from which a partly filled image grows. The two round ones start at the top.
SELVARN_ENUM(FillFrom, Left, Right, Bottom, Top, Clockwise, CounterClockwise);

/// A sprite stretched over its node's rectangle, in nine slices when the sprite has a border. Without a sprite it is
/// a rectangle of its plain colour.
///
/// Fields: `sprite`, `fill`, `fillFrom`, `keepAspect`, `hitAlpha`, and those of `Graphic`.
class Image : public Graphic, public LayoutElement {
public:
    const Shared<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(Shared<Sprite> value);
    /// Gives the node the sprite's own size, and stops it stretching with its parent. Nothing without a sprite.
    void SetNativeSize();

    /// How much of it shows, from 0 to 1.
    float GetFillAmount() const { return fill; }
    void SetFillAmount(float amount);
    void SetFillFrom(FillFrom side) { fillFrom = side; }

    /// Fits the sprite into the rectangle with its own proportions.
    void SetKeepAspect(bool keep) { keepAspect = keep; }

    /// Pixels of the sprite whose alpha is below this are not hit. 0, the default, hits the whole rectangle.
    float GetAlphaHitThreshold() const { return hitAlpha; }
    void SetAlphaHitThreshold(float alpha) { hitAlpha = alpha; }

    /// Where the whole picture lies, in the node's own space.
    Rect GetPictureRect() const;
    /// The sprite's alpha at a point of the node's own space: 0 outside the picture, 1 inside a plain one.
    float GetAlphaAt(Vec2 point) const;

    bool Contains(Vec2 point) override;
    void Draw(DrawList& list) override;
    /// The sprite's size; of a sliced one, that of its borders.
    float GetPreferredWidth() override;
    float GetPreferredHeight() override;
    void DeclareFields(Fields& fields) override;

private:
    Vec2 GetPreferredSize() const;
    void DrawSector(DrawList& list, const Rect& rect) const;

    Shared<Sprite> sprite;
    float fill = 1;
    FillFrom fillFrom = FillFrom::Left;
    bool keepAspect = false;
    float hitAlpha = 0;
};

}  // namespace selvarn
