#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class GameHeroModel;
class GoodUICtr;
class JsonWeaponModel;

/// The section for a hero or a weapon: the attributes and the skill. With `isMp` rage reads as inner energy.
class EquipSixUICtr : public KUIBase {
public:
    void Init();
    void ShowOrHide(bool show);
    void ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp);
    void ShowInfo(const Shared<GameHeroModel>& hero, bool isMp);

private:
    Ref<GoodUICtr> goodCtr;
    Child<Text> texName{this, "texName"};
    Child<Text> texOneInfo{this, "texOneInfo"};
    Child<Text> texTwoInfo{this, "texTwoInfo"};
};

}  // namespace selvarn
