#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class Graphic;
class MapSelectUICtr;

/// Takes the four corners of the map away while a floor's title shows, and fades them in again.
class MapSelectAnimUICtr : public KUIBase {
public:
    void Init(const Ref<MapSelectUICtr>& root);

    /// At once.
    void TopAndBottomHideAnim();
    /// To the alphas that they had; nothing unless they are hidden.
    void TopAndBottomShowAnim();

private:
    std::vector<Ref<Graphic>> infoGra;
    /// One for each graphic while they are hidden, else empty.
    std::vector<float> oldAlpha;
    /// In seconds.
    float fadeTimer = 1;
};

}  // namespace selvarn
