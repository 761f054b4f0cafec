#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/ui/Child.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// A point of a hero's meridians. A ring turns round the one that is next to open.
class MaiItemUICtr : public KUIBase {
public:
    /// Gets whether the point is open, and its place.
    using Click = Action<bool, eHeroMaiType, int>;

    /// The sprites are those of a closed point, of the ring and of an open point. Any further ones are left alone.
    void Init(eHeroMaiType line, int indexInLine, const std::vector<Shared<Sprite>>& sprState, Click click);
    void UpdateInfo(int heroId, bool open, bool next);
    /// Shows the picture of an open point, as it is before and after the animation.
    void AnimFinsh();
    void BtnInfoClick();

    /// Where the opening plays.
    Ref<Image> GetImgFinsh() const;

private:
    Child<Text> texName{this, "texName"};
    Child<Image> imgBg{this, "imgBg"};
    Child<Image> imgRotate{this, "imgRotate"};
    Child<Image> imgFinsh{this, "imgFinsh"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Shared<Sprite> sprFinsh;
    eHeroMaiType type = eHeroMaiType::None;
    int index = 0;
    Click del;
    bool isOpen = false;
    Tween twen;
};

}  // namespace selvarn
