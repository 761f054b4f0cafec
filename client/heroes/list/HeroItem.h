#pragma once

#include <vector>

#include "client/heroes/list/AllHeroUICtr.h"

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

    Ref<Text> texName;
    Ref<Image> imgIcon;
    /// The frame, and the banner that bears the name.
    Ref<Image> imgXian;
    Ref<Image> imgBan;
    Ref<Node> goStar;
    std::vector<Ref<Image>> emptyBeads;
    std::vector<Ref<Image>> filledBeads;
    Ref<Image> imgStarLevel;
    Ref<Text> texItemCount;
    Ref<Image> imgRedPoint;
    /// Marks a hero whose souls the player has begun to collect.
    Ref<Node> goNo;

    /// 0 while it is empty.
    int heroId = 0;
    HeroCellSprites dicBgSpr;
    ClickHandler delClick;
    Delegate<bool(int)> haveColor;
    Delegate<bool()> delShowRed;
};

}  // namespace selvarn
