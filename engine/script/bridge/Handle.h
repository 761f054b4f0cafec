#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/script/ScriptType.h"
#include "engine/script/bridge/Lua.h"

namespace selvarn::bridge {

/// What keeps a C++ value valid while a script holds it. With nothing set, the value lasts for ever.
struct Custody {
    /// A value on the heap that belongs to the script alone.
    static Custody Owned(std::shared_ptr<void> owner) { return {.owner = std::move(owner), .movable = true}; }
    /// A value of unknown lifetime, which the script may use until it returns to compiled code.
    static Custody Lent(lua_State* lua);

    /// For a field of the value.
    Custody ForPart(bool isConstant) const;

    std::shared_ptr<void> owner;
    /// The `Object` that the value is, or is a part of.
    Ref<const Object> watched;
    std::optional<std::weak_ptr<void>> loan;
    bool readOnly = false;
    /// Nobody else needs it, so a call may take it for good.
    bool movable = false;
    /// The script should rather get a copy, if the class can make one.
    bool preferCopy = false;
};

/// A script's hold on a C++ value that is not converted.
struct Handle {
    /// Why it can no longer be used; empty when it can.
    std::string_view GetProblem() const;

    const ScriptType* type = nullptr;
    void* address = nullptr;
    Custody custody;
    bool handedOver = false;
};

/// The metatable of handles, in the registry.
inline constexpr const char* kHandleMetatable = "object";

/// Makes the metatable and leaves it on the stack, for its members to be added.
void OpenHandles(lua_State* lua);

/// An `Object` is given its own class and is watched, and a script sees it as one and the same value every time.
void PushHandle(lua_State* lua, const ScriptType& type, const void* address, Custody custody);

/// Null when the value is not a handle.
Handle* ToHandle(lua_State* lua, int index);
/// Whether the value is a handle that can still be used, of something that is a `wanted`.
bool IsUsableAs(lua_State* lua, int index, const ScriptType& wanted);

/// For messages: "a number", "a Node".
std::string DescribeValue(lua_State* lua, int index);

}  // namespace selvarn::bridge
