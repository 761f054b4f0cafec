#pragma once

#include "engine/base/Value.h"
#include "engine/script/bridge/Handle.h"

namespace selvarn::bridge {

/// Pushes the C++ value at `address`. Numbers, texts and containers are copied; a class is held as `custody` says.
void Push(lua_State* lua, const ScriptType& type, const void* address, const Custody& custody);

/// What Lua has no counterpart for stays boxed, so that it comes back as the very type that it was.
void PushValue(lua_State* lua, const Value& value);

/// Pushes a list of the table's keys: those of the map that it was made from in their order, then the others sorted.
void PushOrderedKeys(lua_State* lua, int table);

}  // namespace selvarn::bridge
