#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class JsonWeaponModel;

/// A weapon in the list: one that the player has, forged or not, or one that he has yet to find.
class GameWeaponItemUICtr : public KUIBase {
public:
    using Click = Action<const Shared<JsonWeaponModel>&>;

    void Init(Click click);
    void OpenWeapon(Shared<JsonWeaponModel> weapon);
    /// Shows only its picture, and can't be tapped.
    void CloseWeapon(int weaponId);
    void BtnClick();

private:
    void ShowFace(bool isFound);

    Child<Node> goOpen{this, "goOpen"};
    Child<Node> goNoOpen{this, "goNoOpen"};
    Child<Image> imgIcon{this, "ImgIcon"};
    Child<Image> imgNoIcon{this, "imgWeaponBg"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Child<Text> texPower{this, "TexPower"};
    Child<Text> texName{this, "TexName"};
    Click delClick;
    Shared<JsonWeaponModel> model;
};

}  // namespace selvarn
