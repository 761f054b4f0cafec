#pragma once

#include "engine/scene/Routine.h"
#include "engine/script/bridge/Lua.h"

namespace selvarn::bridge {

/// A routine that runs the function at `index` as a Lua coroutine. The function yields nothing to wait for the next
/// frame, a number to wait that many seconds, or another routine to run that.
Routine MakeRoutine(lua_State* lua, int index);

}  // namespace selvarn::bridge
