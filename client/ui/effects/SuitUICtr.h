#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

/// On a tablet-shaped screen, covers what lies above and below the 16:9 design area with two bars.
class SuitUICtr : public KUIBase {
public:
    void Deal();
    void ShowSuit(bool show);

protected:
    void Start() override;

private:
    Ref<Node> traTop;
    Ref<Node> traBottom;
};

}  // namespace selvarn
