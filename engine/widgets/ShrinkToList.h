#pragma once

#include "engine/scene/Component.h"

namespace selvarn {

class ScrollView;

/// Makes its node no higher than the list in it needs, so that three rows don't stand on an empty screen. The list's
/// window must stretch with the node, and whatever is above or below it must be anchored to that edge.
///
/// Fields: `least` (the height that is always kept; the greatest is the one that the template gives the node).
class ShrinkToList : public Component {
public:
    void DeclareFields(Fields& fields) override;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    float least = 300;
    float greatest = 0;
    Ref<ScrollView> list;
};

}  // namespace selvarn
