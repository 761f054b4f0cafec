#pragma once

#include "client/ui/KUIBase.h"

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
    Ref<Text> texName;
    Ref<Text> texOneInfo;
    Ref<Text> texTwoInfo;
};

}  // namespace selvarn
