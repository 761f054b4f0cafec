#pragma once

#include "client/ui/Child.h"

namespace selvarn {

enum class eCardPageType;

/// One of the team's weapons on the map: its icon, grey while it cannot be used, and its cooldown. A tap explains it
/// and offers its use.
class WeaponItemUICtr : public KUIBase {
public:
    void Init();
    /// An id below 1 hides it.
    void UpdateInfo(int id);
    void HideInfo();

    void BtnClick();
    /// Applies the weapon's effect to the run. One that asks for a card is not used unless the player picks one.
    void useWeapon();

private:
    void CanClick();
    void NoCanClick();
    void AskForCard(eCardPageType action);
    /// Starts the cooldown.
    void UseWeaponFinsh();

    int weaponId = -1;
    Ref<Button> btnClick;
    Child<Image> imgInfo{this, "ImgInfo"};
    Child<Text> texCdCool{this, "TexCdCool"};
};

}  // namespace selvarn
