#pragma once

#include "engine/scene/Component.h"

namespace selvarn {

/// The logo scene: the first two seconds of the game.
class LogoSceneCtr : public Component {
public:
    /// Ends the logo scene and loads the main one.
    void EnterMain();

    Action<> loadMain;

protected:
    void Start() override;
};

}  // namespace selvarn
