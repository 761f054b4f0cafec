#pragma once

#include <string>
#include <vector>

#include "client/assets/eABType.h"
#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class KSkelNormalCtr;
class KTexsCtr;
class ShiBeiCardUICtr;
class ShiBeiStudyUICtr;
class Sprite;

/// The stele, where cards gain stars and heroes study. All those stars together open robot mode: the stele breaks, and
/// the machine that it held stands in its place.
class GameShiBeiUICtr : public KUIPanel {
public:
    enum class eShiBeiType { None, Card, Study, JiGuanShou };

    void Init() override;
    /// Shows the tab that was chosen last.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void AccountReplaced() override;

    void BtnOneClick();
    void BtnTwoClick();
    /// `JiGuanShou` hides both tabs.
    void BtnInfo(const Ref<Button>& button, eShiBeiType type);

private:
    void UpdateStarNum();

    // The scene.

    void IniSkel();
    void InitShiBeiSkel();
    void InitRobotAnimSkel();
    /// Does nothing when that was the last one played.
    void PlayShibeiAnim(const std::string& name, bool loop);
    void EventUpgradeStar(const Value& cardId);
    void CheckOpenRobot();
    void waitAnimFinsh();
    void GuideInfo(const Value& tableAndStep);

    Ref<ShiBeiCardUICtr> cardUICtr;
    Ref<ShiBeiStudyUICtr> studyUICtr;
    Ref<Button> btnOne, btnTwo;
    TabButtons tabs{TabSize::Large};
    eShiBeiType shiBeiType = eShiBeiType::None;
    Child<Image> imgCardPoint{this, "imgCardPoint"};
    Child<Image> imgStudyPoint{this, "imgStudyPoint"};

    Child<Image> imgProgress{this, "imgProgress"};
    Child<Text> texStarNum{this, "texStarNum"};
    /// The marks of the milestones that are still ahead.
    Child<Node> imgXian1{this, "imgXian1"};
    Child<Node> imgXian2{this, "imgXian2"};

    /// Where a card's new star rises, and what it shakes.
    Child<Node> traPoint{this, "traPoint"};
    Child<Node> traAnimShaker{this, "shibeiAnim"};
    /// The stele and its guards. None if the machine stood here from the start.
    Ref<KSkelNormalCtr> shibeiCtr, shiBing1Ctr, shiBing2Ctr;
    /// None until it appears.
    Ref<KSkelNormalCtr> robotCtr;
    /// The last animation of the stele.
    std::string curName;
    /// The light in the stele's cracks.
    Ref<KTexsCtr> robotAnim;
    std::vector<Shared<Sprite>> sprsRobot;
};

}  // namespace selvarn
