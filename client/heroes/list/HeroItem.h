#pragma once

#include <vector>

#include "client/heroes/list/AllHeroUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class TplHero;

/// One hero in the hero list. He is grey unless the player owns him and may tap him.
class HeroItem : public KUIBase {
public:
    /// Gets the cell and its hero's id.
    using ClickHandler = Action<Ref<HeroItem>, int>;

    /// `enabled` tells whether a hero may be tapped, and `showRed` whether red dots are wanted.
    void Init(HeroCellSprites sprites, Delegate<bool(int)> enabled, Delegate<bool()> showRed);
    void SetClick(ClickHandler click);
    /// A hero without a row leaves the cell hidden.
    void UpdateInfo(int id);
    /// Shows the beads, and the souls that the next step takes.
    void ShowStar(int level, eThreeQuationType quality);
    void HideInfo();
    void UpdateRedPoint();
    void BtnClickInfo();

private:
    void ShowPictures(const TplHero& hero, bool inColor);

    Child<Text> texName{this, "TexName"};
    Child<Image> imgIcon{this, "ImgIcon"};
    /// The frame, and the banner that bears the name.
    Child<Image> imgXian{this, "ImgBg"};
    Child<Image> imgBan{this, "ImgNameBg"};
    Child<Node> goStar{this, "StarItem"};
    std::vector<Ref<Image>> emptyBeads;
    std::vector<Ref<Image>> filledBeads;
    Child<Image> imgStarLevel{this, "imgStarLevel"};
    Child<Text> texItemCount{this, "texItemCount"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    /// Marks a hero whose souls the player has begun to collect.
    Child<Node> goNo{this, "imgNo"};

    /// 0 while it is empty.
    int heroId = 0;
    HeroCellSprites dicBgSpr;
    ClickHandler delClick;
    Delegate<bool(int)> haveColor;
    Delegate<bool()> delShowRed;
};

}  // namespace selvarn
