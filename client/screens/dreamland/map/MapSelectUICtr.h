#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Graphic;
class MapHeroMoreInfo;
class MapItemUICtr;
class MapSelectAnimUICtr;
class MapTaskUICtr;
class Sprite;
class WeaponItemUICtr;
enum class eFoodType;
enum class eMapEventEffectType;
enum class ePlayerProperty;
struct MapItemPos;

/// The main screen of a run: the cells of the floor on the dreamland's map, and the team's state in the corners.
/// It decides nothing: `DreamMapMng` opens and redraws it, and each cell answers its own taps.
class MapSelectUICtr : public KUIPanel {
public:
    static eFoodType GetFoodType(int dreamId);
    /// That of the run's food.
    static Shared<Sprite> GetFoodIcon();
    static Shared<Sprite> GetFoodIcon(eFoodType type);
    /// What starving costs; empty while the team has food.
    static std::string GetFoodZeroDesc();

    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    /// Also offers a level-up that is due, and starts the animations of what has been gained.
    void UpdatePanel() override;
    void Exit() override;
    /// Never: there would be no way on from the bare stage.
    bool GetCanClose() const override;

    /// Redraws everything but the run's numbers, which follow their own events.
    void RefreshInfo();
    /// Redraws the cells, the weapons, the level, the portrait and the title.
    void UpdateInfo();
    void EnterNextFloor();
    /// Hides the four corners at once, or fades them in again.
    void DoFade(bool show);
    /// Flies the goods and cards that are waiting to their buttons.
    void CheckGetRewardAnim();

    /// The local position for a slot's widget, with a new jitter at each call.
    Vec2 GetPos(const MapItemPos& pos) const;
    /// The parent of the figures that stand on cells.
    Ref<Node> GetPeopleParent() const;
    /// None outside the grid.
    Ref<MapItemUICtr> GetItemUIByPos(const MapItemPos& pos) const;
    Ref<MapItemUICtr> GetStartPoint() const;
    /// Where the icon of a gain lands; none for a number that is not shown.
    Ref<Node> GetPlayerProPos(ePlayerProperty property) const;
    /// The scale with which it lands.
    Vec2 GetCurScale(ePlayerProperty property) const;
    std::vector<Ref<Node>> GetCorners() const;

    void BtnLookInfo(eMapEventEffectType type, const Ref<Button>& button);
    /// Explains the map's affixes, and starving.
    void BtnBossClick();
    void BtnBackClick();
    void BtnEquipClick();
    void BtnCardsClick();
    void onGM();

private:
    void FindWidgets();
    void BindButtons();
    Ref<Button> InitInfoButton(std::string_view name, eMapEventEffectType type);
    void InitCells();
    /// Adds or removes the listeners of the run's numbers and of the tutorial.
    void Listen(bool add);

    void UpdateState();
    void UpdateMapInfo();
    void UpdateWeaponInfo();
    void UpdateCharInfo();
    void UpdateGuideInfo();

    void UpdateHp();
    void UpdateAp();
    void UpdateAtk();
    void UpdateDef();
    void UpdateGold();
    void UpdateFood();
    void EventGuide(const Value& index);
    void BottomHeroDown(const PointerEvent& event);
    void BottomHeroUp(const PointerEvent& event);

    /// Shows or hides the node's graphic and those of its children: at once, or else slowly.
    static void ShowOrHideGo(const Ref<Node>& go, bool show, bool now);
    static void ShowHideImage(const Ref<Graphic>& graphic, bool show, bool now);

    Child<Node> traMapParent{this, "AllMap"};
    Child<Node> tarStartpoint{this, "StartPos"};
    Child<Node> peopleParent{this, "peopleParent"};
    /// A widget for each slot of the grid, by row and column.
    std::vector<std::vector<Ref<MapItemUICtr>>> dicItem;

    Child<Text> texFood1{this, "TexFood1"};
    Child<Text> texGold1{this, "TexGold1"};
    Child<Text> texDreamName{this, "TexDreamName"};
    Child<Text> texLv{this, "TexLevel"};
    Child<Text> texAtk{this, "TexAtk"};
    Child<Text> texHp{this, "TexHp"};
    Child<Text> texPower{this, "TexPower"};
    Child<Text> texDef{this, "TexDef"};
    Child<Image> imgChar{this, "imgChar"};
    Child<Image> imgAffixBg{this, "imgAffixFade"};
    Child<Image> imgAffix{this, "imgAffix"};
    /// The mark of starving, which a template may lack.
    Ref<Node> imgFoodState;
    Ref<Button> btnFood, btnGold, btnPower, btnAtk, btnDef;
    Ref<Button> btnCard, btnEquip, btnBoss, btnBack, btnGM;
    /// The mark of new equipment.
    Child<Image> imgTanHao{this, "imgEquipTanHao"};
    Child<Image> imgMapBg{this, "imgMapBg"};
    Child<Image> imgMapInfo{this, "imgMapInfo"};
    Child<Image> imgMapBottomLeft{this, "imgMap1"};
    Child<Image> imgMapBottomRight{this, "imgMap2"};
    Child<Image> imgHp{this, "imgPlayerHp"};
    Child<Image> imgPower{this, "btnPower"};
    std::vector<Ref<WeaponItemUICtr>> arrayWeapon;
    /// The darkness over the map.
    Child<Image> imgMask{this, "mask"};
    Ref<MapSelectAnimUICtr> animUICtr;
    Ref<MapTaskUICtr> taskUICtr;
    Child<Node> traTopLeft{this, "topLeft"};
    Child<Node> traTopRight{this, "topRight"};
    Child<Node> traBottomLeft{this, "bottomLeft"};
    Child<Node> traBottomRight{this, "bottomRight"};
    Ref<EventTrigger> heroInfoTrigger;
    Ref<MapHeroMoreInfo> moreInfo;
};

}  // namespace selvarn
