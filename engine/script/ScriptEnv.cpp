/*
 * Reads, writes and runs Lua tables on behalf of C++ code. Each ScriptTable operation first passes
 * Require, then does its stack work in a lambda handed to the runtime's Enter, and carries its
 * result out through a captured local. The ScriptEnv constructor must fill the runtime before it
 * can wrap the Lua globals, which are then an ordinary ScriptTable.
 */
#include "engine/script/ScriptEnv.h"

#include "engine/script/bridge/FromLua.h"
#include "engine/script/bridge/Library.h"
#include "engine/script/bridge/ScriptRuntime.h"
#include "engine/script/bridge/ToLua.h"

namespace selvarn {
namespace {

// Leaves the table and, above it, the entry at -1. lua_gettable honours __index, so a table from
// MakeChild also finds its parent's entries here.
void PushEntry(lua_State* lua, const LuaValue& table, std::string_view name) {
    table.Push(lua);
    bridge::PushText(lua, name);
    lua_gettable(lua, -2);
}

Value CallFunction(const LuaValue& function, std::span<const Value> arguments) {
    Value result;
    function.GetRuntime()->Enter([&](lua_State* lua) {
        function.Push(lua);
        for (const Value& argument : arguments) bridge::PushValue(lua, argument);
        // Exactly one result is left: nil if the function returned nothing, the first if it
        // returned several.
        lua_call(lua, static_cast<int>(arguments.size()), 1);
        result = bridge::ToValue(lua, -1);
    });
    return result;
}

}  // namespace

Value ScriptTable::Get(std::string_view name) const {
    Value entry;
    Require().GetRuntime()->Enter([&](lua_State* lua) {
        PushEntry(lua, *table, name);
        entry = bridge::ToValue(lua, -1);
    });
    return entry;
}

void ScriptTable::Set(std::string_view name, const Value& value) const {
    Require().GetRuntime()->Enter([&](lua_State* lua) {
        table->Push(lua);
        bridge::PushText(lua, name);
        bridge::PushValue(lua, value);
        lua_settable(lua, -3);
    });
}

ScriptFunction ScriptTable::GetFunction(std::string_view name) const {
    std::shared_ptr<const LuaValue> function;
    Require().GetRuntime()->Enter([&](lua_State* lua) {
        PushEntry(lua, *table, name);
        if (lua_isfunction(lua, -1)) function = std::make_shared<LuaValue>(lua, -1);
    });
    if (!function) return {};
    return {function->GetRuntime(),
            [function](std::span<const Value> arguments) { return CallFunction(*function, arguments); }};
}

void ScriptTable::Run(std::string_view text, std::string_view chunkName) const {
    Require().GetRuntime()->Enter([&](lua_State* lua) {
        bridge::LoadText(lua, text, chunkName);
        table->Push(lua);
        // Upvalue 1 of a freshly loaded chunk is _ENV, through which it reaches its globals. The
        // call pops the table, so the chunk is on top again for lua_call.
        lua_setupvalue(lua, -2, 1);
        lua_call(lua, 0, 0);
    });
}

ScriptTable ScriptTable::MakeChild() const {
    ScriptTable child;
    Require().GetRuntime()->Enter([&](lua_State* lua) {
        // The first table is the child, the second its metatable. As no __newindex is set, writes
        // stay in the child.
        lua_newtable(lua);
        lua_newtable(lua);
        table->Push(lua);
        lua_setfield(lua, -2, "__index");
        lua_setmetatable(lua, -2);
        child.table = std::make_shared<LuaValue>(lua, -1);
    });
    return child;
}

const LuaValue& ScriptTable::Require() const {
    if (!table) ThrowNullAccess(typeid(ScriptTable*));
    return *table;
}

ScriptEnv::ScriptEnv() : runtime(MakeShared<ScriptRuntime>()) {
    runtime->Enter([this](lua_State* lua) {
        bridge::OpenLibrary(lua);
        lua_pushglobaltable(lua);
        globals = ScriptTable(std::make_shared<LuaValue>(lua, -1));
    });
}

ScriptEnv::~ScriptEnv() = default;

void ScriptEnv::AddLoader(Loader loader) { runtime->AddLoader(std::move(loader)); }

void ScriptEnv::AddParts(const std::string& whole, const std::vector<std::string>& parts) {
    runtime->GetClasses().AddParts(whole, parts);
}

void ScriptEnv::Tick() { runtime->Tick(); }

void ScriptEnv::CollectGarbage() {
    runtime->Enter([](lua_State* lua) { lua_gc(lua, LUA_GCCOLLECT); });
}

std::size_t ScriptEnv::GetHeapBytes() const {
    std::size_t bytes = 0;
    // LUA_GCCOUNT counts whole KiB and LUA_GCCOUNTB the rest: 3 and 100 give 3172 bytes.
    runtime->Enter([&](lua_State* lua) { bytes = lua_gc(lua, LUA_GCCOUNT) * 1024UL + lua_gc(lua, LUA_GCCOUNTB); });
    return bytes;
}

}  // namespace selvarn
