/*
 * Puts C++ objects into Lua as userdata that each hold a Handle, and tells whether such a handle
 * can still be used. OpenHandles must run first, since pushing relies on its metatable and its
 * table of known objects. PushHandle settles who owns the value, then either makes a new userdata
 * or, for an `Object`, looks for the one already in use. GetProblem later judges the handle by its
 * custody.
 */
#include "engine/script/bridge/Handle.h"

#include "engine/script/bridge/ScriptRuntime.h"

namespace selvarn::bridge {
namespace {

/// In the registry: the handle of each `Object` by its address, held weakly.
constexpr const char* kKnownObjects = "known objects";

/// Another finalizer may still reach the handle, so it is emptied rather than destroyed.
int Collect(lua_State* lua) {
    Handle& handle = *ToHandle(lua, 1);
    // The type stays, so that messages can still name the class. What the handle owned is released
    // on return, when the handle is already empty.
    const Handle released = std::exchange(handle, {.type = handle.type, .handedOver = true});
    return 0;
}

int Equals(lua_State* lua) {
    const Handle* a = ToHandle(lua, 1);
    const Handle* b = ToHandle(lua, 2);
    // The address is not enough: a struct and its first field share one but differ in type.
    lua_pushboolean(
        lua, a && b && a->address == b->address && a->type == b->type && a->custody.watched == b->custody.watched);
    return 1;
}

int ToText(lua_State* lua) {
    const Handle& handle = *ToHandle(lua, 1);
    PushText(lua, fmt::format("{}: {}", ScriptRuntime::Of(lua).GetClasses().Of(*handle.type).name, handle.address));
    return 1;
}

void PushNew(lua_State* lua, Handle handle) {
    // The metatable is set only once the Handle is built, so `__gc` cannot meet raw memory.
    new (lua_newuserdatauv(lua, sizeof(Handle), 0)) Handle(std::move(handle));
    luaL_setmetatable(lua, kHandleMetatable);
}

void PushObject(lua_State* lua, Handle handle, Object& object) {
    ClassIndex& classes = ScriptRuntime::Of(lua).GetClasses();
    void* whole = dynamic_cast<void*>(&object);
    // An object passed as its base gets the members of its real class, if that is bound and can be
    // cast to the declared type.
    if (const BoundClass* own = classes.Find(typeid(object)); own && classes.Cast(*own->type, whole, *handle.type)) {
        handle.type = own->type;
        handle.address = whole;
    }
    handle.custody = {.owner = std::move(handle.custody.owner), .watched = &object};

    lua_getfield(lua, LUA_REGISTRYINDEX, kKnownObjects);
    lua_rawgetp(lua, -1, &object);
    Handle* known = ToHandle(lua, -1);
    // A new object may lie at the address of a dead one, so an entry found by address must also
    // watch the same object. Otherwise it is replaced.
    if (known && known->type == handle.type && known->custody.watched == handle.custody.watched) {
        if (!known->custody.owner) known->custody.owner = std::move(handle.custody.owner);
    } else {
        lua_pop(lua, 1);
        PushNew(lua, std::move(handle));
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, -3, &object);
    }
    lua_remove(lua, -2);
}

}  // namespace

Custody Custody::Lent(lua_State* lua) { return {.loan = ScriptRuntime::Of(lua).GetLoan()}; }

Custody Custody::ForPart(bool isConstant) const {
    // `movable` is not passed on, because a part cannot be taken away from its whole.
    return {.owner = owner, .watched = watched, .loan = loan, .readOnly = readOnly || isConstant};
}

std::string_view Handle::GetProblem() const {
    if (handedOver) return "has been handed over to an earlier call";
    if (custody.watched.IsExpired()) return "has been destroyed";
    // No loan means no time limit, whereas a loan that is set and has expired means that the call
    // is over.
    if (custody.loan && custody.loan->expired()) return "was only lent for a call that has ended";
    return {};
}

void OpenHandles(lua_State* lua) {
    lua_newtable(lua);
    lua_newtable(lua);
    // Weak values: a strong table would keep every handle, and what it owns, from being collected.
    lua_pushliteral(lua, "v");
    lua_setfield(lua, -2, "__mode");
    lua_setmetatable(lua, -2);
    lua_setfield(lua, LUA_REGISTRYINDEX, kKnownObjects);

    constexpr luaL_Reg kOperations[] = {
        {"__gc", &Native<Collect>}, {"__eq", &Native<Equals>}, {"__tostring", &Native<ToText>}, {}};
    luaL_newmetatable(lua, kHandleMetatable);
    luaL_setfuncs(lua, kOperations, 0);
}

void PushHandle(lua_State* lua, const ScriptType& type, const void* address, Custody custody) {
    ReserveStack(lua);
    ClassIndex& classes = ScriptRuntime::Of(lua).GetClasses();
    Handle handle{&type, const_cast<void*>(address), std::move(custody)};
    if (const ScriptBinding& definition = *classes.Of(type).definition; handle.custody.preferCopy && definition.copy) {
        handle.address = definition.copy(address);
        handle.custody = Custody::Owned({handle.address, definition.destroy});
    }

    if (Object* object = classes.AsObject(type, handle.address)) {
        PushObject(lua, std::move(handle), *object);
    } else {
        PushNew(lua, std::move(handle));
    }
}

Handle* ToHandle(lua_State* lua, int index) {
    return static_cast<Handle*>(luaL_testudata(lua, index, kHandleMetatable));
}

bool IsUsableAs(lua_State* lua, int index, const ScriptType& wanted) {
    const Handle* handle = ToHandle(lua, index);
    return handle && handle->GetProblem().empty() &&
           ScriptRuntime::Of(lua).GetClasses().Cast(*handle->type, handle->address, wanted);
}

std::string DescribeValue(lua_State* lua, int index) {
    if (lua_isnoneornil(lua, index)) return "nil";
    const Handle* handle = ToHandle(lua, index);
    return "a " + (handle ? ScriptRuntime::Of(lua).GetClasses().Of(*handle->type).name : luaL_typename(lua, index));
}

}  // namespace selvarn::bridge
