/*
 * Finds the object of one class that goes with a Lua value of another. It tries the class's own
 * instance first, then a field of the value that links to it, and at last a whole object that has
 * the wanted one as a part. A search that fails leaves the stack as it was, so the attempts can
 * follow one another.
 */
#include "engine/script/bridge/Parts.h"

#include "engine/script/bridge/Calls.h"
#include "engine/script/bridge/ScriptRuntime.h"
#include "engine/script/bridge/ToLua.h"

namespace selvarn::bridge {
namespace {

bool PushNeighbour(lua_State* lua, int index, BoundClass& wanted) {
    if (const BoundMember* instance = FindInstance(lua, wanted)) {
        Push(lua, *instance->member->result.type, instance->Use({}), Custody::Lent(lua));
        return true;
    }
    ClassIndex& classes = ScriptRuntime::Of(lua).GetClasses();
    const Handle* from = ToHandle(lua, index);
    const auto link = from ? classes.FindLink(classes.Of(*from->type), *wanted.type) : std::nullopt;
    if (!link) return false;
    PushField(lua, *link, index);
    if (!lua_isnil(lua, -1)) return true;
    // It has none yet, or no longer.
    lua_pop(lua, 1);
    return false;
}

}  // namespace

const BoundMember* FindInstance(lua_State* lua, BoundClass& owner) {
    const Overloads& methods = ScriptRuntime::Of(lua).GetClasses().FindMembers(owner, "Instance");
    return methods.empty() || methods.front().whole ? nullptr : &methods.front();
}

bool PushCounterpart(lua_State* lua, int index, const ScriptType& wanted) {
    ClassIndex& classes = ScriptRuntime::Of(lua).GetClasses();
    BoundClass& part = classes.Of(wanted);
    if (PushNeighbour(lua, index, part)) return true;
    // A whole is looked for by the direct steps alone, its instance or a link from the value, so
    // the search goes no deeper than one level.
    for (BoundClass* whole : part.wholes) {
        const auto link = classes.FindLink(*whole, wanted);
        if (!link || !PushNeighbour(lua, index, *whole)) continue;
        // The stack goes from the whole, to the whole and its part, to the part alone.
        PushField(lua, *link, lua_gettop(lua));
        lua_remove(lua, -2);
        return true;
    }
    return false;
}

bool PushWithoutWhole(lua_State* lua, const ScriptType& wanted) {
    // There is nothing at that index yet.
    return PushCounterpart(lua, lua_gettop(lua) + 1, wanted);
}

}  // namespace selvarn::bridge
