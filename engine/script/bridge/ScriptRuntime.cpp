/*
 * Owns a Lua state and guards the way into it. Work from C++ goes through `Enter`, which runs it
 * in a protected call and turns a failure into an `Error`. Lua values held by C++ are registry
 * references, which their destructor only queues and `Tick` later frees. Filled slots point at
 * entries of `patches`, so a slot and its entry have to change together.
 */
#include "engine/script/bridge/ScriptRuntime.h"

#include "engine/base/Strings.h"

namespace selvarn {
namespace {

using Work = std::function<void(lua_State*)>;

int RunWork(lua_State* lua) {
    // The pointer is read before the stack is cleared. It stays valid because `Enter` holds the
    // work until the protected call returns.
    const Work& work = *static_cast<const Work*>(lua_touserdata(lua, 1));
    lua_settop(lua, 0);
    work(lua);
    return 0;
}

/// An error that has crossed compiled code already has the trace from where it began.
int AddStackTrace(lua_State* lua) {
    const char* message = luaL_tolstring(lua, 1, nullptr);
    if (!Contains(message, "\nstack traceback:")) luaL_traceback(lua, lua, message, 1);
    return 1;
}

}  // namespace

// The same function gets another reference number each time it is stored, so `IsSameAs` compares
// its address instead.
LuaValue::LuaValue(lua_State* lua, int index) : runtime(&ScriptRuntime::Of(lua)), identity(lua_topointer(lua, index)) {
    bridge::ReserveStack(lua);
    lua_pushvalue(lua, index);
    reference = luaL_ref(lua, LUA_REGISTRYINDEX);
}

LuaValue::~LuaValue() {
    // Not at once: this may be any moment, also one in which Lua cannot be entered.
    if (runtime) runtime->releasedReferences.push_back(reference);
}

void LuaValue::Push(lua_State* lua) const {
    if (runtime != &ScriptRuntime::Of(lua)) throw Error("the value belongs to another script environment");
    bridge::ReserveStack(lua);
    lua_rawgeti(lua, LUA_REGISTRYINDEX, reference);
}

// A Lua thread starts with a copy of the main thread's extra space, so `Of` finds this object from
// a coroutine too.
ScriptRuntime::ScriptRuntime() : state(luaL_newstate()) {
    if (!state) throw std::bad_alloc();
    *static_cast<ScriptRuntime**>(lua_getextraspace(state)) = this;
}

ScriptRuntime::~ScriptRuntime() {
    // First, so that the objects which the scripts leave behind are freed by compiled code alone.
    Expire();
    EmptySlots();
    lua_close(state);
}

void ScriptRuntime::Enter(const Work& work) {
    // The work may drop the last other owner of this object, which must still exist for the lines
    // after the call.
    const auto keptAlive = weak_from_this().lock();
    if (!lua_checkstack(state, 3)) throw Error("the script stack is full");

    const int top = lua_gettop(state);
    // A nested `Enter` gets a loan of its own, and putting the outer one back ends it. The
    // protected call returns even on failure, so this also happens then.
    auto outerLoan = std::exchange(loan, std::make_shared<char>());
    lua_pushcfunction(state, &AddStackTrace);
    lua_pushcfunction(state, &bridge::Native<RunWork>);
    lua_pushlightuserdata(state, const_cast<Work*>(&work));
    const bool failed = lua_pcall(state, 1, 0, top + 1) != LUA_OK;
    loan = std::move(outerLoan);

    std::string message;
    // The message is copied before the stack is reset, after which Lua may collect the text.
    if (failed) message = lua_type(state, -1) == LUA_TSTRING ? lua_tostring(state, -1) : "a script has failed";
    lua_settop(state, top);
    if (failed) throw Error(message);
}

std::optional<std::string> ScriptRuntime::LoadModule(const std::string& name) const {
    // The first loader that gives a text wins. The loop runs over a copy because a loader may add
    // another one.
    for (const ScriptEnv::Loader& loader : std::vector(loaders)) {
        if (auto text = loader ? loader(name) : std::nullopt) return text;
    }
    return std::nullopt;
}

void ScriptRuntime::Patch(const bridge::BoundMember& method, std::shared_ptr<const LuaValue> function) {
    // A script's finalizers still run while the state closes.
    if (IsDestroyed()) return;

    ScriptSlot* slot = method.member->slot;
    if (function) {
        // The slot receives the address of the map's element, which an `unordered_map` does not
        // move when it grows.
        slot->Fill(&(patches[slot] = {method, std::move(function)}));
    } else {
        // The slot is emptied before its entry is destroyed, so it does not keep an address that
        // has become invalid.
        slot->Fill(nullptr);
        patches.erase(slot);
    }
}

void ScriptRuntime::EmptySlots() {
    for (const auto& [slot, patch] : patches) slot->Fill(nullptr);
    patches.clear();
}

void ScriptRuntime::Tick() {
    // The list is taken out first, so that a destructor which keeps something new adds it to a
    // fresh list.
    std::exchange(keptUntilTick, {}).clear();
    if (releasedReferences.empty()) return;
    Enter([this](lua_State* lua) {
        for (const int reference : std::exchange(releasedReferences, {})) luaL_unref(lua, LUA_REGISTRYINDEX, reference);
    });
}

}  // namespace selvarn
