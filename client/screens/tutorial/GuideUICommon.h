#pragma once

#include <string>

#include "client/ui/Child.h"

namespace selvarn {

class TplTutorial;
class TypeWriterEffect;

/// The base of the overlay's widgets, each of which shows one type of step. A widget ends its step with `Finsh`; while
/// its text is still being typed, that only completes the text.
class GuideUICommon : public KUIBase {
public:
    /// Once, with what a finished widget calls.
    void Init(Action<> finish);

    virtual void Show(const Shared<TplTutorial>& step, const Ref<Node>& target);
    virtual void Hide();
    /// A tap on the mask.
    virtual void QuickShow();
    virtual void RealInit();

    void Finsh();
    /// Completes a text that is being typed, or else runs the action.
    void WantClose(const Action<>& end);
    bool Playing() const;

    /// How near to the side of the screen, and to its top or bottom, a target counts as lying there. In pixels.
    static float GetChangeWidth();
    static float GetChangeHeight();

protected:
    /// Types the text out, so that a tap hurries it. `done` may be empty.
    void Type(const Ref<Text>& into, std::string content, Action<> done);
    /// Writes the text into its box, and makes that as high as the text needs.
    static void FillBox(const Ref<Node>& box, const Ref<Text>& into, const std::string& content);
    /// Puts a text box where the step says, from the middle of the screen or from the target; failing that at `place`,
    /// in the widget's own space. It always ends up on the screen.
    void PlaceBox(const Ref<Node>& box, const TplTutorial& step, const Ref<Node>& target, Vec2 place) const;

    /// The text that a tap hurries.
    Ref<TypeWriterEffect> wordAnim;

private:
    Action<> delFinsh;
};

}  // namespace selvarn
