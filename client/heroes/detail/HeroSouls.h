#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class GoodUICtr;

/// The souls that a popup wants to spend on a hero, beside those that it takes: the piece "HeroSouls".
class HeroSouls : public KUIBase {
public:
    void Init();
    void Show(int heroId, int owned, int needed);

private:
    Child<Image> imgProgress{this, "imgProgress"};
    Child<Text> texProgress{this, "texSliderInfo"};
    Ref<GoodUICtr> goodui;
};

}  // namespace selvarn
