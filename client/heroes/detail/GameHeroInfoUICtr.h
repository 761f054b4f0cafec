#pragma once

#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GameHeroLeftUICtr;
class GameHeroRightUICtr;

/// A hero's detail screen: his figure on the left, and tabs that tell of him on the right. It opens on the tab that was
/// shown last.
class GameHeroInfoUICtr : public KUIPanel {
public:
    enum class eBagType { None, Info, Card, Mai, Story };

    /// `canMai` offers his meridians and his stories too.
    static void ShowHero(int heroId, bool canMai);
    /// The hero's red dot: a meridian point to open, a star to gain or a story's reward to take.
    static bool HaveInfo(int heroId);

    void Init() override;
    void End() override;
    /// Takes the hero's id, and whether there are all four tabs.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void BtnInfoClick();
    void BtnCardClick();
    void BtnMaiClick();
    void BtnStoryClick();
    /// Shows another hero on the same tab, or the same one anew.
    void UpdateHeroInfo(int heroId);
    void FetchStoryAwardRes(const Json& body);

private:
    void BtnInfo(const Ref<Button>& tab, eBagType type);
    void UpdateRedState();

    Ref<GameHeroLeftUICtr> leftUICtr;
    Ref<GameHeroRightUICtr> rightUICtr;
    TabButtons tabs{TabSize::Large};
    Ref<Button> btnInfo;
    Ref<Button> btnCard;
    Ref<Button> btnMai;
    Ref<Button> btnStory;
    // What lies behind the tabs: behind all four, or behind the first two.
    Child<Node> goNormal{this, "goNormal"};
    Child<Node> goNoMai{this, "goNoMai"};
    Child<Image> imgInfoRedPoint{this, "imgInfoRedPoint"};
    Child<Image> imgMaiPoint{this, "imgRedPoint"};
    Child<Image> imgFour{this, "imgStroyRedPoint"};

    eBagType preHeroInfo = eBagType::None;
    int heroModelId = 0;
};

}  // namespace selvarn
