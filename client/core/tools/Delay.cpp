/*
 * Wraps the tween of KTool::WaitTime so that it can be ended early.
 */
#include "client/core/tools/Delay.h"

#include "client/core/tools/KTool.h"

namespace selvarn {

Delay::Delay(float time, Action<> func) : tween(KTool::WaitTime(time, std::move(func))) {}

// `tween` is emptied before Kill runs, so a second call has nothing left to end.
void Delay::kill(bool isComplete) { std::exchange(tween, {}).Kill(isComplete ? Completion::Run : Completion::Drop); }

}  // namespace selvarn
