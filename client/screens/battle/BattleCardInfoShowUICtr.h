#pragma once

#include "client/widgets/cards/BattleCardInfoUICtr.h"

namespace selvarn {

/// The text of the hand card under the player's finger. It takes no touches, and it opens and closes a moment late, so
/// that a finger sliding along the hand does not make it flicker.
class BattleCardInfoShowUICtr : public BattleCardInfoUICtr {
public:
    static void ShowInfo(const Ref<CardUICtr>& face, int showNext, bool have);
    /// The face of the last `ShowInfo`; at once when it is open already.
    static void show();
    /// Also calls off an opening that is still to come.
    static void close();
    static void _closeNow();

    void Exit() override;
    void End() override;

protected:
    void CardUIMoveAnim(const Ref<CardUICtr>& face) override;

private:
    /// Seconds.
    static constexpr float delayDisplayOpenTime = 0.2f;
    static constexpr float delayDisplayCloseTime = 0.1f;

    static void _openNow();

    Tween faceDelay;
};

}  // namespace selvarn
