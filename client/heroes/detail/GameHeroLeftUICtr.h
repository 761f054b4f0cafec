#pragma once

#include <vector>

#include "client/game/player/PlayerHeroes.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/Child.h"

namespace selvarn {

class HeroFigure;
class KSkelNormalCtr;
class KTexsCtr;

/// The left side of a hero's details: his figure, his stars and the souls for the next one. It also leafs through the
/// player's heroes of his faction.
class GameHeroLeftUICtr : public KUIBase {
public:
    /// Whether the souls in the bag recruit the hero, or raise him by a star.
    static bool HaveInfo(int heroId);

    /// `showHero` gets the id of the hero whom the whole screen should show next, or show anew.
    void Init(Action<int> showHero);
    void ShowHeroInfo(int shownId);

    void BtnPreClick();
    void BtnNextClick();
    void BtnSkinClick();
    void BtnScoreClick();
    void BtnUpgradeClick();
    /// Takes the goods of a skin, or those of the hero for his own look.
    void SelectSkin(const Value& chosen);

    void UpgradeHeroStarRes(const Json& body);
    void UpgradeZhanHunLevelRes(const Json& body);
    void ChangeHeroSkinRes(const Json& body);

private:
    /// Whether the reply is about a hero of the player's, who is on the screen now.
    bool IsShown(const Json& reply) const;
    void PlayUpgrade() const;
    void UpdateSouls();
    void UpdateBrowseButtons();
    void Browse(int step);

    Child<Text> texName{this, "TexHeroName"};
    Child<Image> imgFaction{this, "imgFaction"};
    std::vector<Ref<Image>> imgStarArray;
    /// The flame inside the star-up button grows with the souls.
    Child<Image> imgUpgradeStar{this, "imgSmallInfo"};
    Ref<KTexsCtr> texCtr;
    Ref<Button> btnUpgrade;
    Child<Image> imgUpgradeRedPoint{this, "imgUpgradeRedPoint"};
    /// Says that the player has a weapon which his heroes could carry.
    Child<Image> imgWeaponAdd{this, "imgWeaponAdd"};
    Ref<Button> btnPre;
    Ref<Button> btnNext;
    Ref<Button> btnSkin;
    Ref<HeroFigure> figure;
    Ref<KSkelNormalCtr> skelCtr;

    int heroId = 0;
    Shared<TplHero> tpl;
    SoulCount souls;
    /// Keeps its order while the player leafs through it.
    std::vector<int> heros;
    Action<int> del;
};

}  // namespace selvarn
