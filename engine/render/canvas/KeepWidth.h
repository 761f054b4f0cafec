#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Shows its node as on a canvas of the reference width. Where the canvas is narrower, the node grows beyond its parent
/// and is scaled down to fit, so what is anchored to its edges keeps its distances. The node must fill its parent, and
/// nothing else may scale it.
class KeepWidth : public Component {
protected:
    void Awake() override { Fit(); }
    void OnEnable() override { Fit(); }
    void Update() override { Fit(); }

private:
    void Fit();

    Vec2 fitted;  // The parent's size that it was last fitted to.
};

}  // namespace selvarn
