#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonArenaDataModel;
class RobotSportsUICtr;

/// One of the opponents whom the arena offers.
class HeroInfoItemUICtr : public KUIBase {
public:
    void Init(Ref<RobotSportsUICtr> arena);
    /// Without an opponent the place is hidden.
    void Show(Shared<JsonArenaDataModel> opponent);
    void Hide();
    void BtnSureClick();

private:
    Child<Image> imgHeroInfo{this, "imgInfo"};
    Child<Text> texName{this, "texName"};
    Child<Text> texOrder{this, "texOrder"};
    Child<Text> texPower{this, "texPower"};
    Ref<RobotSportsUICtr> root;
    Shared<JsonArenaDataModel> model;
};

}  // namespace selvarn
