/*
 * Ties a card view in flight to its tween and to the callback that takes the view back.
 */
#include "client/screens/battle/hand/AddTrapCardHelp.h"

#include "client/screens/battle/BattleCardUICtr.h"

namespace selvarn {

AddTrapCardHelp::AddTrapCardHelp(int number, Action<const Ref<BattleCardUICtr>&> release)
    : id(number), del(std::move(release)) {}

void AddTrapCardHelp::SetUICtr(const Ref<BattleCardUICtr>& view) { uiCtr = view; }

void AddTrapCardHelp::SetSeq(const Tween& flight) { tween = flight; }

void AddTrapCardHelp::Kill() {
    // Both members are emptied before use, so a repeated Kill, even from within `del`, releases
    // nothing.
    std::exchange(tween, {}).Kill();
    const Ref<BattleCardUICtr> view = std::exchange(uiCtr, {});
    if (view && del) del(view);
}

}  // namespace selvarn
