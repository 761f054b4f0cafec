#pragma once

#include <array>

#include "client/ui/Child.h"

namespace selvarn {

class GuideUICommon;
class TplTutorial;

/// The layer on which the tutorial shows its steps. A mask takes every tap that misses the lifted target, and a widget
/// for each type of step lies over it. `KGuideManager` makes it at a login and keeps it until the return to the title
/// screen.
class KGuideUICtr : public KUIBase {
public:
    /// `finish` ends the step.
    void Init(Action<> finish);
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target);
    /// Does nothing when no step shows.
    void Hide();
    /// Comes forward when the target's panel has been opened anew, and so over it. What lies over both stays there.
    void StayOver(const Node& target);
    /// Leaves only the mask.
    void HideWidget();
    /// Shows the same step anew, where the target is now.
    void PointAgain(const Ref<Node>& target);
    /// Dims the screen or leaves it bright. Either way the mask takes the taps.
    void SetMaskInfo(bool show);

    void BtnFinshClick();
    void BtnQuickClick();
    /// For developers: ends the tutorial, and wins the run that it is in.
    void onBtnSkip();

private:
    Child<Image> mask{this, "mask"};
    Child<Node> btnSkip{this, "btnSkip"};
    /// By the type of their steps, from 1.
    std::array<Ref<GuideUICommon>, 6> widgets;
    Ref<GuideUICommon> pre;
    Shared<TplTutorial> tpl;
    Action<> delFinsh;
};

}  // namespace selvarn
