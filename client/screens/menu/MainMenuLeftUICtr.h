#pragma once

#include <string>
#include <vector>

#include "client/screens/menu/MainMenuTwoCommon.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIName.h"
#include "engine/base/Value.h"

namespace selvarn {

class Json;

/// The buildings of the city: the library of the hero draw, the shop, the stele, the gate of robot mode, the hall of
/// the divine weapons and the bounty board.
SELVARN_ENUM(BuildingType, Default = 0, Draw, Shop, ShiBei, Robot, Weapon, Task);

/// The main menu's city. A building that is still locked answers a tap with a story.
class MainMenuLeftUICtr : public MainMenuTwoCommon {
public:
    MainMenuLeftUICtr();

    void Init() override;
    void UpdatePanel() override;

    // Whether something is waiting in a building that is open, and whether in any.
    static bool HaveTask();
    static bool HaveShiBei();
    static bool HaveWeapon();
    static bool HaveDraw();
    static bool HaveInfo();

    void OpenOrCloseModel(BuildingType building, bool open);
    static void OpenPanel(KUIName_Game panel);

private:
    using Story = std::vector<std::string>;

    void UpdateModelState();
    /// True when the building is locked, and the story is being told.
    bool TellIfLocked(BuildingType building, const Story& story) const;

    void BtnDrawClick();
    void BtnShopClick();
    void BtnShiBeiClick();
    void BtnAnimClick();
    void BtnWeaponClick();
    void BtnTaskClick();

    void CallBackTask(const Json& body);
    /// The shop and the bounty board open at the end of their tutorials.
    void GuidexEnd(const Value& tableAndStep);

    Child<Image> imgTaskRedPoint{this, "imgTaskPoint"};
    Child<Image> imgWeaponPoint{this, "imgWeaponPoint"};
    Child<Image> imgDrawPoint{this, "imgDrawPoint"};
    Child<Image> imgShiBeiPoint{this, "imgShiBeiPoint"};
    /// True means open.
    OrderedMap<BuildingType, bool> dicLock;

    Story strDraw;
    Story strShop;
    Story strShiBei;
    Story strAnim;
    Story strWeapon;
    Story strTask;
};

}  // namespace selvarn
