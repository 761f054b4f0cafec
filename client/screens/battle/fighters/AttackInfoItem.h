#pragma once

#include "client/screens/battle/fighters/Intent.h"
#include "client/ui/Child.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// One intent in the row over the enemy: an icon, and its number if it has one.
class AttackInfoItem : public KUIBase {
public:
    void Init();
    void UpdateInfo(const Intent& intent);
    void ShowOrHide(bool show);
    /// Undoes `HideAnim`. True while that is still playing, and the entry must keep what it shows.
    bool ResetState();
    /// Its card is being played: it swells and fades, in view even if it is hidden meanwhile.
    void HideAnim();
    /// Stops that where it is.
    void ClearAnim();

private:
    /// At rest.
    static constexpr float localScale = 0.8f;

    void SetScale(float scale);

    Child<Text> texCount{this, "texCount"};
    Child<Image> imgAtk{this, "ImgAtk"};
    Tween leaving;
};

}  // namespace selvarn
