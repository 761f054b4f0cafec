#pragma once

#include <exception>
#include <string_view>

#include <lauxlib.h>
#include <lua.h>

// This is the C++ build of Lua: its errors are exceptions of a private type, so they unwind the bridge's frames.
// They never reach the game's own, because all script code runs inside `ScriptRuntime::Enter`.

namespace selvarn::bridge {

/// Room for the intermediate values of one conversion.
inline void ReserveStack(lua_State* lua) { luaL_checkstack(lua, 8, nullptr); }

inline void PushText(lua_State* lua, std::string_view text) { lua_pushlstring(lua, text.data(), text.size()); }

/// Raises a script error when the value is neither a text nor a number.
inline std::string_view CheckText(lua_State* lua, int index) {
    std::size_t length = 0;
    const char* text = luaL_checklstring(lua, index, &length);
    return {text, length};
}

/// Makes `function` fit to be called by Lua: an exception becomes a script error at the calling line.
template <lua_CFunction function>
int Native(lua_State* lua) {
    try {
        return function(lua);
    } catch (const std::exception& error) {
        lua_settop(lua, 0);
        luaL_where(lua, 1);
        lua_pushstring(lua, error.what());
        lua_concat(lua, 2);
    }
    return lua_error(lua);
}

}  // namespace selvarn::bridge
