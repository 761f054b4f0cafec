#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class FigureData;
class KSkelNormalCtr;
class KTexsCtr;
class MapItemData;
class MapLineCtr;
class MapSelectUICtr;
class Sprite;
class TplHero;
enum class eMapEventState;
enum class eMapEventType;
struct MapItemPos;

/// One slot of the map's grid. It shows its cell as a covered tile, an icon, a standing figure or the way to the next
/// floor, and takes the price of a step when it is tapped.
class MapItemUICtr : public KUIBase {
public:
    /// The share of the highest health that a step without food costs; with `show`, the one that the notice states.
    static float GetCutScale(bool show);
    /// The food that the next step costs.
    static int GetCutNum();

    void Init(const Ref<MapSelectUICtr>& view, const MapItemPos& pos);
    /// Destroys the widget, with what it has put elsewhere.
    void End();
    void Show(Shared<MapItemData> cell);
    /// Draws its paths in another hand.
    void EnterNextFloor();

    /// A tap on the icon or on the figure.
    void BtnCubeClick();
    /// Leaves a floor whose boss is beaten: for the next one, or as the winner.
    void BtnNextClick();

private:
    /// The look of a covered cell, from which every other look starts.
    void ValidUpdate();
    void UpdateEdageInfo();
    /// The figure row of the cell's opponent, or none.
    Shared<TplHero> FindEnemy() const;
    /// With `showNoIdle`, an opened cell keeps its kind to itself.
    std::string GetIconInfo(eMapEventType type, eMapEventState state, bool showNoIdle) const;
    void ShowIcon(Shared<Sprite> sprite, eMapEventState state);
    /// `haveMask` says that the cell is lit.
    void ShowHero(const Shared<TplHero>& hero, bool haveColor, bool haveMask);
    /// Without data, only dresses the figure that is there.
    void LoadSkelCallBack(Shared<FigureData> skeleton);
    void MakeFigure(Shared<FigureData> skeleton);
    void ShowTitle();
    void DelHeroAnim();
    void ShowNext();
    void ShowCubeFade(float fade);
    /// Leaves the cell in the dark, or else lights it.
    void ShowOrHideMask(bool show);

    void RealClick(eMapEventState state);
    /// For the cells whose goods are picked up in passing.
    void CheckIsSpecial(eMapEventState state, eMapEventType type);
    void DrugFinshClick();
    /// Takes the step's price in health, and runs `info` if the team survives.
    void CutHpInfo(Action<> info);

    Shared<MapItemData> data;
    Ref<MapSelectUICtr> uiCtr;
    Child<Text> texLevel{this, "TexType"};
    /// The covered tile.
    Child<Image> imgCube{this, "imgNoIdle"};
    /// Cuts the cell's hole into the darkness, while it is on the mask canvas.
    Child<Image> imgMask{this, "mask"};
    /// The figure's shadow and its title, which may be on the figure.
    Ref<Image> imgShader, imgInfo;
    Child<Image> imgNext{this, "imgNext"};
    Child<Node> traNeighboursParent{this, "NeighboursParent"};
    Child<Node> traNext{this, "goNext"};
    Ref<MapLineCtr> lineCtr;
    Ref<Button> btnEventIcon;
    Vec2 maskLocalPos{0, 0};
    /// The lightning of the way on.
    Ref<KTexsCtr> texNext;

    /// The standing figure, and the bundle of which it is a user.
    Ref<KSkelNormalCtr> ctr;
    std::string abName;
    int heroId = 0;
    bool peopleHaveColor = false;
    bool isGrey = false;
};

}  // namespace selvarn
