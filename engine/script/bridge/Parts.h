#pragma once

#include "engine/script/bridge/ClassIndex.h"
#include "engine/script/bridge/Lua.h"

// From an object of a class that has been divided to its parts, and back.

namespace selvarn::bridge {

/// The method that gives the only object of a class; null for most classes.
const BoundMember* FindInstance(lua_State* lua, BoundClass& owner);

/// Pushes the `wanted` that goes with the value at `index`: the only one there is, the one to which a field of the
/// value leads, or a part of such an object. When there is none, pushes nothing and gives false.
bool PushCounterpart(lua_State* lua, int index, const ScriptType& wanted);
/// The same for a `wanted` that is found without any object that leads to it.
bool PushWithoutWhole(lua_State* lua, const ScriptType& wanted);

}  // namespace selvarn::bridge
