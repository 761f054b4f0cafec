#pragma once

#include <string>
#include <string_view>

#include "client/tables/AppEnums.h"
#include "engine/scene/Node.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {

/// A client test with the bundles of one scene, the sounds, the panel manager and a finger. No panel is open yet.
class PanelTest : public ClientTest {
protected:
    explicit PanelTest(eSceneType scene = eSceneType::Login, const EngineOptions& options = {});

    /// Swaps the bundles and destroys the panels as a change of scene does, but enters no scene controller.
    void LoadScene(eSceneType scene);

    /// The last visible node of that name, or whose path ends so: "BtnOne/TexOne". Empty when there is none.
    static Ref<Node> Find(std::string_view name);
    /// With its tags. Throws when there is no such text.
    static std::string TextOf(std::string_view name);
    /// The name of the picture that the image of that name shows. Throws likewise.
    static std::string SpriteOf(std::string_view name);
    /// Whether a visible text contains this, tags aside.
    static bool Shows(std::string_view part);

    /// Taps the middle of a node, and so hits whatever lies on top there. Throws when there is no such node.
    void Tap(std::string_view name);
    /// The same for the last visible text that says just this.
    void TapText(std::string_view label);
    /// In the canvas's units, from the middle of the screen.
    void TapAt(Vec2 point);

private:
    void TapWorld(Vec2 point);
};

}  // namespace selvarn
