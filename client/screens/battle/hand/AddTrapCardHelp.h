#pragma once

#include "engine/tween/Tween.h"

namespace selvarn {

class BattleCardUICtr;

/// A trap card's flight into the draw pile, kept so that it can be called off.
class AddTrapCardHelp {
public:
    /// `release` gives the view back to its pool.
    AddTrapCardHelp(int number, Action<const Ref<BattleCardUICtr>&> release);

    void SetUICtr(const Ref<BattleCardUICtr>& view);
    void SetSeq(const Tween& flight);
    /// Stops the flight and releases the view, once.
    void Kill();

    /// The flight's running number.
    const int id;

private:
    Ref<BattleCardUICtr> uiCtr;
    Tween tween;
    Action<const Ref<BattleCardUICtr>&> del;
};

}  // namespace selvarn
