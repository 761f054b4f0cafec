#pragma once

#include "engine/render/Image.h"

namespace selvarn {

/// A picture that its own reflection continues on the left and on the right, as a screen may be of any width. Only the
/// picture itself can be hit.
class Backdrop : public Image {
public:
    void Draw(DrawList& list) override;
};

}  // namespace selvarn
