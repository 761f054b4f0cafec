#pragma once

#include "client/ui/Child.h"

namespace selvarn {

/// On a tablet-shaped screen, covers what lies above and below the 16:9 design area with two bars.
class SuitUICtr : public KUIBase {
public:
    void Deal();
    void ShowSuit(bool show);

protected:
    void Start() override;

private:
    Child<Node> traTop{this, "imgTop"};
    Child<Node> traBottom{this, "imgBottom"};
};

}  // namespace selvarn
