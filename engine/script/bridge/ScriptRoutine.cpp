/*
 * Runs a Lua function as an engine routine. `MakeRoutine` puts the function on a Lua thread of its
 * own, and `Play` resumes that thread, turns what it yields into a `Routine`, awaits it and
 * resumes again until the function returns. A script failure leaves `Resume` as the exception that
 * `Enter` throws.
 */
#include "engine/script/bridge/ScriptRoutine.h"

#include "engine/script/ScriptTypeOf.h"
#include "engine/script/bridge/FromLua.h"
#include "engine/script/bridge/ScriptRuntime.h"

namespace selvarn::bridge {
namespace {

Routine WaitForNextFrame() { co_await NextFrame(); }

Routine WaitFor(float seconds) { co_await Seconds(seconds); }

Routine ReadWait(lua_State* lua, int index) {
    if (lua_isnil(lua, index)) return WaitForNextFrame();
    if (lua_type(lua, index) == LUA_TNUMBER) return WaitFor(static_cast<float>(lua_tonumber(lua, index)));

    FromLua from(lua, {});
    void* routine = from.Read(index, {&ScriptTypeOf<Routine>::kType, ScriptPassing::Move});
    from.Commit();
    return std::move(*static_cast<Routine*>(routine));
}

/// What the coroutine waits for next; nothing when it or its environment has ended.
std::optional<Routine> Resume(const LuaValue& coroutine) {
    std::optional<Routine> wait;
    if (!coroutine.GetRuntime()) return wait;
    coroutine.GetRuntime()->Enter([&](lua_State* lua) {
        coroutine.Push(lua);
        lua_State* thread = lua_tothread(lua, -1);
        int yielded = 0;
        const int status = lua_resume(thread, lua, 0, &yielded);
        if (status == LUA_OK) return;
        if (status != LUA_YIELD) {
            // The error value moves to the entered state, so that the trace describes the failed
            // coroutine while the error is raised where `Enter` catches it.
            lua_xmove(thread, lua, 1);
            luaL_traceback(lua, thread, luaL_tolstring(lua, -1, nullptr), 0);
            lua_error(lua);
        }
        luaL_checkstack(lua, yielded, nullptr);
        lua_xmove(thread, lua, yielded);
        // Index 1 holds the coroutine, so this keeps only the first yielded value, or fills in nil
        // for a bare yield.
        lua_settop(lua, 2);
        wait = ReadWait(lua, 2);
    });
    return wait;
}

Routine Play(std::shared_ptr<const LuaValue> coroutine) {
    for (auto wait = Resume(*coroutine); wait; wait = Resume(*coroutine)) {
        // The waiting happens outside `Enter`, so no call into Lua is open while the routine is
        // suspended.
        Routine awaited = std::move(*wait);
        co_await awaited;
    }
}

}  // namespace

Routine MakeRoutine(lua_State* lua, int index) {
    // The index is made absolute because the new thread on the stack would shift a relative one.
    index = lua_absindex(lua, index);
    lua_State* thread = lua_newthread(lua);
    lua_pushvalue(lua, index);
    lua_xmove(lua, thread, 1);
    // The registry reference keeps the thread from being collected once it is popped.
    auto coroutine = std::make_shared<const LuaValue>(lua, -1);
    lua_pop(lua, 1);
    return Play(std::move(coroutine));
}

}  // namespace selvarn::bridge
