#pragma once

#include "client/screens/tutorial/GuideUICommon.h"
#include "engine/base/Enum.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class KSkelNormalCtr;

/// The little companion, who comes to the target, points at it and says why. Only a tap on the target ends the step,
/// and no tap hurries what he says.
class GuideTwoUICtr : public GuideUICommon {
public:
    /// His animations: he stands beside the target, above it and points down, or below it and points up.
    SELVARN_NESTED_ENUM(eSkelType, standby, standdown, standup, None);

    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    void Hide() override;
    void RealInit() override;

protected:
    void OnDestroy() override;

private:
    struct Side {
        eSkelType skelType = eSkelType::None;
        /// From the middle of the target.
        Vec2 offset;
        /// On the target's right, and looking left.
        bool isRight = false;
    };

    static Side ChooseSide(const Node& target);
    void Speak(const TplTutorial& step, const Ref<Node>& target);
    void PlaceCompanion(const TplTutorial& step, const Ref<Node>& target, const Side& side);
    void ShowOrHideSkel(bool show);

    Child<Node> rectParent{this, "typeParent"};
    Child<Image> imgEffect{this, "imgEffect"};
    Child<Text> texContent{this, "texContent"};
    /// Made for his first step, on the canvas above all others.
    Ref<KSkelNormalCtr> skel;
    Tween arrival;
    Tween tw1;
};

}  // namespace selvarn
