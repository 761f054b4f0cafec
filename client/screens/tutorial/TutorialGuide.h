#pragma once

#include "client/core/MonoSingleton.h"
#include "client/screens/tutorial/GuideHighlight.h"
#include "client/tutorial/IGuide.h"

namespace selvarn {

class KGuideUICtr;

/// Walks the player through the steps of the tutorial: finds the target of each on the screens, lifts it above the
/// overlay and waits for the gesture that ends the step. `KGuideManager` says which step it is.
class TutorialGuide : public MonoSingleton<TutorialGuide>, public IGuide {
public:
    // `KGuideManager` calls these.

    void Prepare() override;
    void Lead(const Shared<TplTutorial>& step) override;
    void Stop() override;
    /// Destroys the overlay, if there is one.
    void ClearScene() override;

    /// Whether the current step lets hand cards be dragged.
    static bool CardCanDrag();
    /// Whether that object is there and shows.
    static bool CheckIsActive(const Ref<Node>& target);
    /// Whether the run has had too few fights, or the battle too few rounds. -1 asks for none.
    static bool GetIsNeedWait(int figthCount, int figthRound, int nowFightingCount, int nowRound);
    /// Puts the target back, and hides the overlay.
    void ClearGuide();

private:
    friend MonoSingleton;
    TutorialGuide();

    /// Waits until the step can show, and shows it. Should its target go away, it waits again.
    Routine FindUI(Shared<TplTutorial> step);
    Routine AwaitTarget(Shared<TplTutorial> step);
    /// Lowers the step until a question has been answered, over which its target and the companion would lie.
    Routine MakeRoom(Shared<TplTutorial> step);
    void ShowNormalGuide(const Shared<TplTutorial>& step);
    /// Lifts the target above the overlay, and listens for the gesture that ends the step.
    void ShowHighInfo(const TplTutorial& step, const Ref<Node>& target);
    void PointClick(const PointerEvent& event);

    /// What is searched for or shown.
    Shared<TplTutorial> current;
    Ref<Node> traCur;
    GuideHighlight highlight;
    /// None before the first login, and on the title screen.
    Ref<KGuideUICtr> uiCtr;
};

}  // namespace selvarn
