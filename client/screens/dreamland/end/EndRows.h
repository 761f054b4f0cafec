#pragma once

// The rows of the screen that closes a run.

#include <array>
#include <string>

#include "client/ui/Child.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class TplDreamlandEvent;

/// One line of the score. It is hidden until shown.
class EndScoreItemUICtr : public KUIBase {
public:
    void Init();
    void Show(const std::string& label, int value);
    void Hide();
    /// Fades in or out; at once for no `seconds`.
    void DoAnim(bool show, float seconds);

private:
    Ref<Text> texName, texScore;
    Tween fade;
};

/// One goal of the dreamland, with a bar for how far the player has come.
class EndEventItemUICtr : public KUIBase {
public:
    void Init();
    /// With its bar still empty.
    void ShowInfo(const TplDreamlandEvent& goal);
    void Hide();
    /// Fades in or out; at once for no `seconds`. Otherwise the bar fills afterwards, in as many.
    void DoAnim(bool show, float seconds);
    /// Shows that share of what has been reached.
    void UpdateProgress(float fraction);

private:
    Ref<Text> texName, texProgress;
    Child<Image> imgSlider{this, "imgSlider"};
    /// What has been reached, and the target.
    std::array<int, 2> progress{};
    Tween fade, fill;
};

}  // namespace selvarn
