/*
 * Sets up the global environment of scripts: the standard libraries, the metatables of objects and
 * classes, the global functions and a prelude in Lua. Indexing an object or a class goes through
 * the ClassIndex to its members, which are then pushed as a field's value or as a callable method.
 * Classes, namespaces and enumerations share one kind of userdata, reached from the global `Game`.
 * OpenLibrary ties this together, and its order matters, as later steps use what earlier ones have
 * made.
 */
#include "engine/script/bridge/Library.h"

#include <algorithm>

#include <lualib.h>

#include "engine/base/Log.h"
#include "engine/script/ScriptTypeOf.h"
#include "engine/script/bridge/Calls.h"
#include "engine/script/bridge/FromLua.h"
#include "engine/script/bridge/ScriptRuntime.h"
#include "engine/script/bridge/ToLua.h"

namespace selvarn::bridge {
namespace {

constexpr const char* kClassMetatable = "class";

/// The part of the library that is best written in Lua. Its argument compiles the module with a given name.
constexpr std::string_view kPrelude = R"lua(
local compileModule = ...

dofile, loadfile, string.dump = nil

local loadAnything = load
function load(chunk, name, _, ...) return loadAnything(chunk, name, "t", ...) end

local modules = {}
function require(name)
    if modules[name] == nil then
        local module = compileModule(name)(name)
        modules[name] = module == nil or module
    end
    return modules[name]
end

function GetComponent(node, class)
    for _, component in ipairs(node:ViewComponents()) do
        if IsA(component, class) then return component end
    end
end

function AddComponent(node, class)
    return node:AddComponent(Game.ComponentRegistry.Find(tostring(class)))
end
)lua";

ClassIndex& ClassesOf(lua_State* lua) { return ScriptRuntime::Of(lua).GetClasses(); }

[[noreturn]] void ThrowNoMember(const BoundClass& owner, std::string_view key) {
    throw Error("{} has no member {}", owner.name.empty() ? "Game" : owner.name, key);
}

const Overloads& GetMembers(lua_State* lua, BoundClass& owner, std::string_view key) {
    const Overloads& members = ClassesOf(lua).FindMembers(owner, key);
    // An unknown name is an error rather than nil, so a misspelt member shows up where it is used.
    if (members.empty()) ThrowNoMember(owner, key);
    return members;
}

// Objects.

void PushMember(lua_State* lua, const Overloads& members, Dispatch dispatch) {
    // The first member decides for the whole set. Index 1 is the object or class that the script
    // has indexed.
    members.front().IsField() ? PushField(lua, members.front(), 1) : PushMethod(lua, members, dispatch);
}

void SetMember(lua_State* lua, BoundClass& owner) {
    const Overloads& members = GetMembers(lua, owner, CheckText(lua, 2));
    // The stack is that of `__newindex`: owner, key, value. Methods are not assigned but replaced
    // through Patch.
    if (!members.front().IsField()) throw Error("{} is a method: use Patch", members.front().GetName());
    SetField(lua, members.front(), 1, 3);
}

int IndexObject(lua_State* lua) {
    BoundClass& owner = ClassesOf(lua).Of(*ToHandle(lua, 1)->type);
    const Overloads& members = GetMembers(lua, owner, CheckText(lua, 2));
    PushMember(lua, members, Dispatch::Virtual);
    return 1;
}

int SetInObject(lua_State* lua) {
    SetMember(lua, ClassesOf(lua).Of(*ToHandle(lua, 1)->type));
    return 0;
}

// Classes, namespaces and enumerations.

BoundClass& CheckClass(lua_State* lua, int index) {
    return **static_cast<BoundClass**>(luaL_checkudata(lua, index, kClassMetatable));
}

void PushClass(lua_State* lua, BoundClass& bound) {
    // Each class has one userdata, cached in the registry under the address of its BoundClass. A
    // script thus gets the same value every time and can compare classes with ==.
    if (lua_rawgetp(lua, LUA_REGISTRYINDEX, &bound) != LUA_TNIL) return;
    lua_pop(lua, 1);
    *static_cast<BoundClass**>(lua_newuserdatauv(lua, sizeof(BoundClass*), 0)) = &bound;
    luaL_setmetatable(lua, kClassMetatable);
    lua_pushvalue(lua, -1);
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &bound);
}

int IndexClass(lua_State* lua) {
    BoundClass& owner = CheckClass(lua, 1);
    const std::string key(CheckText(lua, 2));
    const std::span constants(owner.definition->constants, owner.definition->constantCount);

    // Constants come first, then nested classes, then members. For `Game.ComponentRegistry` the
    // owner's name is empty, so "ComponentRegistry" is looked up as it is; a key `Kind` on that
    // class would be looked up as "ComponentRegistry.Kind".
    if (const auto constant = std::ranges::find(constants, key, &ScriptConstant::name); constant != constants.end()) {
        lua_pushinteger(lua, constant->value);
    } else if (BoundClass* nested = ClassesOf(lua).Find(owner.name.empty() ? key : owner.name + "." + key)) {
        PushClass(lua, *nested);
    } else if (const Overloads& members = ClassesOf(lua).FindMembers(owner, key); !members.empty()) {
        PushMember(lua, members, Dispatch::Direct);
    } else {
        ThrowNoMember(owner, key);
    }
    return 1;
}

int SetInClass(lua_State* lua) {
    SetMember(lua, CheckClass(lua, 1));
    return 0;
}

int NameClass(lua_State* lua) {
    // The prelude's AddComponent depends on this text, which it passes to ComponentRegistry.Find.
    PushText(lua, CheckClass(lua, 1).name);
    return 1;
}

// Patching.

/// The one method with a slot that the class itself, or a part of it, defines under that key.
BoundMember FindPatchable(lua_State* lua, BoundClass& owner, std::string_view key) {
    // A copy, because the inherited methods are erased from it below.
    Overloads methods = GetMembers(lua, owner, key);
    const BoundMember first = methods.front();
    const auto isInherited = [&](const BoundMember& method) {
        return method.whole != &owner && method.binding->name != owner.name;
    };
    if (isInherited(first)) throw Error("{} only inherits {}", owner.name, first.GetName());

    std::erase_if(methods, isInherited);
    const std::string definer = first.binding->name;
    // Only methods from the same definer as the first one compete. If there are several, the
    // message lists each with its signature, so that the script can name the one it means.
    if (std::ranges::count(methods, definer, [](const BoundMember& method) { return method.binding->name; }) > 1) {
        std::string choices;
        for (const BoundMember& method : methods)
            choices += fmt::format(" \"{}{}\"", method.member->name, method.member->signature);
        throw Error("{} is overloaded; name one of{}", first.GetName(), choices);
    }
    if (!first.member->slot) throw Error("{} has no slot", first.GetName());
    return first;
}

int Patch(lua_State* lua) {
    const BoundMember method = FindPatchable(lua, CheckClass(lua, 1), CheckText(lua, 2));
    // Nil must be given explicitly and is passed on as a null function. If the third argument is
    // left out, the type check raises an error.
    if (!lua_isnil(lua, 3)) luaL_checktype(lua, 3, LUA_TFUNCTION);
    ScriptRuntime::Of(lua).Patch(method, lua_isnil(lua, 3) ? nullptr : std::make_shared<LuaValue>(lua, 3));
    return 0;
}

int Original(lua_State* lua) {
    BoundClass& owner = CheckClass(lua, 1);
    const Overloads& members = GetMembers(lua, owner, CheckText(lua, 2));
    if (members.front().IsField()) throw Error("{} is not a method", members.front().GetName());
    PushMethod(lua, members, Dispatch::Original);
    return 1;
}

// The other globals.

int IsAlive(lua_State* lua) {
    const Handle* handle = ToHandle(lua, 1);
    lua_pushboolean(lua, handle && handle->GetProblem().empty());
    return 1;
}

int IsA(lua_State* lua) {
    const ScriptType* wanted = CheckClass(lua, 2).type;
    // A namespace has no type, so nothing is an instance of it. A handle that can no longer be
    // used gives false too, not an error.
    lua_pushboolean(lua, wanted && IsUsableAs(lua, 1, *wanted));
    return 1;
}

int Box(lua_State* lua) {
    const BoundClass& enumeration = CheckClass(lua, 1);
    if (!enumeration.definition->box) throw Error("{} is not an enumeration", enumeration.name);
    PushValue(lua, enumeration.definition->box(luaL_checkinteger(lua, 2)));
    return 1;
}

template <class T>
bool PushIfHeld(lua_State* lua, const Value& value) {
    const std::optional<T> held = value.TryAs<T>();
    if (held) Push(lua, ScriptTypeOf<T>::kType, &*held, {});
    return held.has_value();
}

int Unbox(lua_State* lua) {
    // Leaves the argument alone on top, or nil if there was none, so that returning one result
    // gives it back when nothing below matches.
    lua_settop(lua, 1);
    const Value value = ToValue(lua, 1);
    // The first enumeration that recognises the value wins, and the script gets its plain number.
    for (const ScriptBinding* enumeration : ClassesOf(lua).GetEnumerations()) {
        if (std::int64_t number = 0; enumeration->unbox(value, number)) {
            lua_pushinteger(lua, number);
            return 1;
        }
    }
    // Anything else is given back as it came.
    PushIfHeld<Vec2>(lua, value) || PushIfHeld<Color>(lua, value) || PushIfHeld<std::vector<int>>(lua, value) ||
        PushIfHeld<Action<>>(lua, value);
    return 1;
}

int Print(lua_State* lua) {
    std::string line;
    for (int i = 1, count = lua_gettop(lua); i <= count; ++i) {
        // luaL_tolstring honours `__tostring` and pushes its result, hence the pop. print(1, nil)
        // logs "1" and "nil" with a tab between them.
        line += fmt::format("{}{}", i > 1 ? "\t" : "", luaL_tolstring(lua, i, nullptr));
        lua_pop(lua, 1);
    }
    Log::Info(line);
    return 0;
}

int CompileModule(lua_State* lua) {
    const std::string name(CheckText(lua, 1));
    const auto text = ScriptRuntime::Of(lua).LoadModule(name);
    if (!text) throw Error("module '{}' not found", name);
    // Leaves the compiled module on the stack without running it. The prelude's `require` calls it
    // and stores the result, or true if it returns nothing, so that a later `require` does not run
    // it again.
    LoadText(lua, *text, name);
    return 1;
}

/// Completes the metatable on top of the stack and pops it. Scripts cannot reach it, so its functions can trust that
/// they are called with their own kind of value.
void Seal(lua_State* lua, const luaL_Reg* operations) {
    luaL_setfuncs(lua, operations, 0);
    // With this field set, `getmetatable` returns false instead of the table, and `setmetatable`
    // raises an error.
    lua_pushboolean(lua, false);
    lua_setfield(lua, -2, "__metatable");
    lua_pop(lua, 1);
}

// The debug library is left out, and must be for Seal to hold: debug.getmetatable ignores
// `__metatable`. A range loop walks this array, so unlike those below it needs no empty entry at
// its end.
constexpr luaL_Reg kStandardLibraries[] = {{LUA_GNAME, &luaopen_base},       {LUA_COLIBNAME, &luaopen_coroutine},
                                           {LUA_TABLIBNAME, &luaopen_table}, {LUA_STRLIBNAME, &luaopen_string},
                                           {LUA_MATHLIBNAME, &luaopen_math}, {LUA_UTF8LIBNAME, &luaopen_utf8}};

constexpr luaL_Reg kObjectOperations[] = {{"__index", &Native<IndexObject>}, {"__newindex", &Native<SetInObject>}, {}};

constexpr luaL_Reg kClassOperations[] = {
    {"__index", &Native<IndexClass>}, {"__newindex", &Native<SetInClass>}, {"__tostring", &Native<NameClass>}, {}};

constexpr luaL_Reg kGlobals[] = {
    {"Patch", &Native<Patch>}, {"Original", &Native<Original>}, {"IsAlive", &Native<IsAlive>}, {"IsA", &Native<IsA>},
    {"Box", &Native<Box>},     {"Unbox", &Native<Unbox>},       {"print", &Native<Print>},     {}};

}  // namespace

void OpenLibrary(lua_State* lua) {
    for (const auto& [name, open] : kStandardLibraries) {
        luaL_requiref(lua, name, open, true);
        lua_pop(lua, 1);
    }
    OpenHandles(lua);
    Seal(lua, kObjectOperations);
    luaL_newmetatable(lua, kClassMetatable);
    Seal(lua, kClassOperations);

    lua_pushglobaltable(lua);
    // Comes after the standard libraries, since it replaces their `print`.
    luaL_setfuncs(lua, kGlobals, 0);
    // The class with the empty name is the root. Its userdata needs the class metatable, which is
    // why that is made first.
    PushClass(lua, *ClassesOf(lua).Find(""));
    lua_setfield(lua, -2, "Game");
    lua_pop(lua, 1);

    // The prelude wraps `load` and removes `string.dump`, so the standard libraries must be open
    // by now. It gets CompileModule as its argument and keeps it in a local, out of reach of other
    // scripts.
    LoadText(lua, kPrelude, "library");
    lua_pushcfunction(lua, &Native<CompileModule>);
    lua_call(lua, 1, 0);
}

void LoadText(lua_State* lua, std::string_view text, std::string_view chunkName) {
    // The leading "=" makes Lua show the name as it is in messages, without [string "..."] around
    // it.
    const std::string name = fmt::format("={}", chunkName);
    // Mode "t" accepts source text and refuses precompiled chunks. On failure the message is
    // already on top of the stack, where lua_error takes it from.
    if (luaL_loadbufferx(lua, text.data(), text.size(), name.c_str(), "t") != LUA_OK) lua_error(lua);
}

}  // namespace selvarn::bridge
