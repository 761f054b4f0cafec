#pragma once

#include "engine/render/Graphic.h"

namespace selvarn {

class Texture;

/// A whole texture stretched over its node's rectangle; without one, a rectangle of its plain colour.
///
/// Fields: those of `Graphic`.
class RawImage : public Graphic {
public:
    const Shared<Texture>& GetTexture() const { return texture; }
    void SetTexture(Shared<Texture> value) { texture = std::move(value); }

    void Draw(DrawList& list) override;

private:
    Shared<Texture> texture;
};

}  // namespace selvarn
