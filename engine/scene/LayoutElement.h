#pragma once

namespace selvarn {

class Node;

/// A component that knows how much room its node would like, in the node's own units.
class LayoutElement {
public:
    /// Negative when it has no wish.
    virtual float GetPreferredWidth() = 0;
    /// At the node's present width. Negative when it has no wish.
    virtual float GetPreferredHeight() = 0;

protected:
    ~LayoutElement() = default;
};

/// A component that sizes its node or places its children by their wishes.
class LayoutListener {
public:
    /// A wish on its node or below it has changed. It only takes note, and changes no node.
    virtual void OnLayoutDirty() = 0;

protected:
    ~LayoutListener() = default;
};

/// Tells the listeners on `node`, those on its parent, and so on upwards for as long as each ancestor has one.
void MarkLayoutDirty(const Node& node);

}  // namespace selvarn
