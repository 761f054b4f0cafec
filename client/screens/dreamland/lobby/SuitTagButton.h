#pragma once

#include <string>

#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Button;
class Image;
class KUIPanel;
class Node;

/// A tab of the set preview: three nodes of that panel, whose names have the tab's `name` in them.
class SuitTagButton {
public:
    SuitTagButton();
    SuitTagButton(const Ref<KUIPanel>& parent, const std::string& name, Action<> act);

    void select();
    void unselect();

private:
    Ref<Node> container;
    Ref<Button> btn;
    /// The selected look.
    Ref<Image> image_after;
};

}  // namespace selvarn
