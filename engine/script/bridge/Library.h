#pragma once

#include <string_view>

#include "engine/script/bridge/Lua.h"

namespace selvarn::bridge {

/// Fills the globals of a new state: the standard libraries that reach neither files nor native code, `Game`,
/// `Patch` and the other functions of docs/hot-patching.md.
void OpenLibrary(lua_State* lua);

/// Pushes the compiled script. It raises a script error for faulty text, and for a precompiled chunk.
void LoadText(lua_State* lua, std::string_view text, std::string_view chunkName);

}  // namespace selvarn::bridge
