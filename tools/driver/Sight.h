#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// What a player sees on the screen at one moment. It is good until the next frame.
class Sight {
public:
    Sight();

    /// The shown nodes that a name means, in the order of the tree. docs/driver.md has the grammar.
    std::vector<Ref<Node>> Find(std::string_view name) const;

    /// Active, and not out of view: if there are graphics on or below it, one of them is on the screen. Being covered
    /// does not count against it.
    bool IsShown(const Node& node) const;

    /// Every text that can be read, without its tags, from back to front.
    const std::vector<std::string>& GetTexts() const { return texts; }

    /// The shown nodes at and below `root` (or all of them), one to a line.
    std::string Describe(const Ref<Node>& root = {}) const;

    /// A screen point at which a finger meets this node, or the control that it is a part of.
    static std::optional<Vec2> FindTouchPoint(const Ref<Node>& node);
    /// Why there is no such point.
    static std::string ExplainUntouchable(const Ref<Node>& node);

private:
    void Collect(const Node& parent, std::string_view step, std::vector<Ref<Node>>& found) const;
    bool Matches(const Node& node, std::string_view step) const;
    std::string_view TextOn(const Node& node) const;
    void Describe(const Node& node, int depth, std::string& out) const;

    std::unordered_set<const Node*> withGraphics;
    std::unordered_set<const Node*> withGraphicsInView;
    std::unordered_map<const Node*, std::string> textByNode;
    std::vector<std::string> texts;
};

/// The upright rectangle around a node, in screen points.
Rect ScreenBounds(const Node& node);

/// Whether the uppermost popup, or without one the window, is the panel of that name.
bool IsOnTop(std::string_view panel);

}  // namespace selvarn
