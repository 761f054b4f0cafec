#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Driver;
class Node;

/// The driver's one finger. It only feeds touches, so it can do nothing that a player could not.
/// Every operation runs the frames that it takes.
class Finger {
public:
    struct Target {
        Ref<Node> node;
        Vec2 point;
    };

    explicit Finger(Driver& driver) : driver(driver) {}

    /// Of the nodes that the name means, the one that can be touched. Throws when there is none, or several.
    static Target Aim(std::string_view name);

    void Tap(std::string_view name);
    /// Taps the node where nothing covers it. False when there is no such place.
    bool TryTap(const Ref<Node>& node);
    /// The same for the first of the shown nodes of that name that can be touched.
    bool TryTap(std::string_view name);
    void Press(std::string_view name);
    /// At a screen point, whatever is there.
    void PressAt(Vec2 point);
    /// In screen pixels, at an even pace.
    void Slide(Vec2 way, float seconds);
    void Release();
    /// At a screen point, whatever is there.
    void TapAt(Vec2 point);
    /// At the screen's left edge, which lies beside every popup.
    void TapBeside();
    /// Slides up from the hand of cards, as far as it takes to play one.
    void DragOut();

private:
    Vec2& Held();

    Driver& driver;
    std::optional<Vec2> position;
};

}  // namespace selvarn
