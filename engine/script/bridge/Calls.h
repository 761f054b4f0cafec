#pragma once

#include "engine/script/bridge/ClassIndex.h"
#include "engine/script/bridge/Handle.h"

// Calls across the bridge, in both directions. A parameter that is a reference to something converted, such as an
// `int&`, adds its new value to the results.

namespace selvarn::bridge {

/// Which body a script's call of a method runs.
enum class Dispatch {
    /// That of the object's own class.
    Virtual,
    /// That of the class in which the method was looked up.
    Direct,
    /// Likewise, and past its slot.
    Original,
};

/// Pushes a function that calls the overload which fits its arguments.
void PushMethod(lua_State* lua, const Overloads& overloads, Dispatch dispatch);

/// `object` is the stack index of the handle, and is not looked at for a static field.
void PushField(lua_State* lua, const BoundMember& field, int object);
void SetField(lua_State* lua, const BoundMember& field, int object, int value);

/// Pushes a function that calls a copy of the delegate, or nil if that is empty.
void PushDelegate(lua_State* lua, const ScriptType& type, const void* delegate);
/// The delegate of that type behind a function that `PushDelegate` made; null for any other function.
const void* ToDelegate(lua_State* lua, int index, const ScriptType& type);

/// Runs a script function in place of a method, or as a callback when `replaced` has no binding.
ScriptResult CallScript(const LuaValue& function, const BoundMember& replaced, const void* self,
                        const void* const* arguments);

}  // namespace selvarn::bridge
