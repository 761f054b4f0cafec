/*
 * Decides whether a call on a filled slot goes to the script, and hands such a call to the bridge.
 */
#include "engine/script/ScriptSlot.h"

#include "engine/script/bridge/Calls.h"
#include "engine/script/bridge/ScriptRuntime.h"

namespace selvarn {
namespace {

// Per thread: Fill sets it only for the thread that calls it.
thread_local bool runsScripts = false;

}  // namespace

void ScriptSlot::Fill(const ScriptPatch* filling) {
    runsScripts = true;
    patch.store(filling, std::memory_order_relaxed);
}

// The exchange clears passedOver, so one call is let past and the next is claimed again. On a
// thread without runsScripts the flag is not even touched.
bool ScriptSlot::Claim() noexcept { return runsScripts && !std::exchange(passedOver, false); }

ScriptResult ScriptSlot::Run(const void* self, const void* const* arguments) const {
    // A copy, because the script may replace its own patch.
    const ScriptPatch running = *patch.load(std::memory_order_relaxed);
    return bridge::CallScript(*running.function, running.method, self, arguments);
}

}  // namespace selvarn
