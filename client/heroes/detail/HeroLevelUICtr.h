#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class HeroSouls;

/// Asks whether to spend a hero's souls on the next level of his war soul, and shows what each level does.
class HeroLevelUICtr : public KUIPanel {
public:
    /// With the souls that the bag holds, and those that the level takes.
    static void OpenInfo(int heroId, int owned, int needed);

    void Init() override;
    /// Takes those three.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;
    void BtnUpgradeLevel();
    /// Only closes it: the war soul's own page raises the level.
    void UpgradeZhanHunLevelRes(const Json& body);

private:
    /// A line for each level from `start` to `end`. Those that are reached are green.
    static std::string GetInfo(int reached, int start, int end);

    Ref<HeroSouls> souls;
    Child<Image> imgHead{this, "imgHeadInfo"};
    Child<Text> texName{this, "texName"};
    Child<Text> texLevel{this, "texLevel"};
    Child<Text> tex1{this, "tex1"};
    Child<Text> tex2{this, "tex2"};
    int heroId = 0;
    int now = 0;
    int nex = 0;
};

}  // namespace selvarn
