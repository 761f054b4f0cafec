#pragma once

#include <cstdint>
#include <memory>
#include <typeinfo>

#include "engine/base/lifetime/Ref.h"
#include "engine/script/ScriptSlot.h"

// How C++ types and members are described to the script bridge. The descriptions are constant data with a few small
// functions, so that the bridge is compiled once and a bound method costs the compiler almost nothing.

namespace selvarn {

struct ScriptBinding;
struct ScriptMember;
class LuaValue;

enum class ScriptKind : std::uint8_t {
    Bool,
    Signed,
    Unsigned,
    Fraction,
    Text,
    TextView,
    CText,
    Path,
    Vec2,
    Color,
    Rect,
    Value,
    Optional,
    Pair,
    List,
    Span,
    Map,
    Pointer,
    Unique,
    Ref,
    Shared,
    Callback,
    /// Everything that is not converted. Scripts hold it by a handle, which has members if the class has a binding.
    Class,
};

/// Is shown the entries of a container in their order. Only maps and pairs have keys.
class ScriptVisitor {
public:
    virtual void Visit(const void* key, const void* element) = 0;

protected:
    ~ScriptVisitor() = default;
};

/// What a smart pointer points to.
struct ScriptTarget {
    void* address = nullptr;
    std::shared_ptr<void> owner;
    const Object* identity = nullptr;
};

/// A script function inside a `Delegate`. It equals every other that holds the same function.
class ScriptCallback {
public:
    explicit ScriptCallback(std::shared_ptr<const LuaValue> function) : function(std::move(function)) {}

    /// The environment, with which the delegate expires.
    Ref<const Object> GetOwner() const;
    ScriptResult Call(const ScriptMember& signature, const void* const* arguments) const;
    bool operator==(const ScriptCallback& other) const;

private:
    std::shared_ptr<const LuaValue> function;
};

/// One C++ type. There is one description of each, so its address identifies the type.
struct ScriptType {
    ScriptKind kind = ScriptKind::Class;
    /// Of a type whose bytes are all there is to it. Such a type has no `create`, `destroy` or `assign`.
    std::uint8_t plainSize = 0;
    /// Of a list that cannot grow.
    int fixedCount = -1;
    /// What a container holds or a pointer points to. For a span, the list that can back it.
    const ScriptType* element = nullptr;
    const ScriptType* key = nullptr;
    /// For a class: `typeid(T*)`, which needs no complete `T`.
    const std::type_info* pointerType = nullptr;
    /// The operations of a `Delegate` or an `Event`, which as templates are not woven.
    const ScriptBinding* builtIn = nullptr;

    void* (*create)() = nullptr;
    void (*destroy)(const void* value) = nullptr;
    /// Moves from `source`.
    void (*assign)(void* value, void* source) = nullptr;

    void (*visit)(const void* container, ScriptVisitor& visitor) = nullptr;
    /// Moves from `key` and `element`.
    void (*insert)(void* container, int index, void* key, void* element) = nullptr;

    ScriptTarget (*getTarget)(const void* pointer) = nullptr;
    void (*setTarget)(void* pointer, const ScriptTarget& target) = nullptr;
    void (*setCallback)(void* delegate, const ScriptCallback& callback) = nullptr;
};

enum class ScriptPassing : std::uint8_t {
    /// By value, and moving it changes nothing.
    Copy,
    /// By value.
    Move,
    /// By reference to const.
    Read,
    /// By reference.
    Write,
};

/// A parameter, a result or a field. Without a type it is `void`.
struct ScriptParameter {
    const ScriptType* type = nullptr;
    ScriptPassing passing = ScriptPassing::Copy;
};

enum class ScriptRole : std::uint8_t { Method, ConstMethod, Function, Constructor, Field, StaticField };

struct ScriptMember {
    const char* name = "";
    /// Tells overloads apart: "(int, std::string) const".
    const char* signature = "";
    ScriptRole role = ScriptRole::Function;
    /// False for what scripts may patch but not call, such as the constructor of a manager.
    bool callable = true;
    std::uint8_t parameterCount = 0;
    /// The parameters after these have default values.
    std::uint8_t requiredCount = 0;
    const ScriptParameter* parameters = nullptr;
    ScriptParameter result;
    /// Frees a result that is passed by value.
    void (*release)(const void* result) = nullptr;
    ScriptSlot* slot = nullptr;
};

/// One use of a member by a script.
struct ScriptCall {
    /// The member's position in its binding.
    int member = 0;
    void* self = nullptr;
    /// The address of each argument. Those passed by value may be moved from.
    void* const* arguments = nullptr;
    int count = 0;
    /// To call this class's version of a virtual method rather than the object's own.
    bool direct = false;
};

struct ScriptBase {
    const ScriptType* type;
    void* (*upcast)(void* derived);
};

struct ScriptConstant {
    const char* name;
    std::int64_t value;
};

class Value;

/// What one generated file knows of a class, a namespace or an enumeration. The bindings of one name add up.
struct ScriptBinding {
    /// Without the project's namespace, and with points: "Outer.Inner".
    const char* name = "";
    /// Null for a namespace and an enumeration.
    const ScriptType* type = nullptr;
    const ScriptMember* members = nullptr;
    int memberCount = 0;
    /// Gives the address of the result or of the field. A result that is passed by value is on the heap.
    const void* (*use)(const ScriptCall& call) = nullptr;

    // Only the binding that is made from the class's definition has these.
    const std::type_info* identity = nullptr;
    std::size_t size = 0;
    const ScriptBase* bases = nullptr;
    int baseCount = 0;
    void* (*copy)(const void* original) = nullptr;
    void (*assign)(void* value, void* source) = nullptr;
    void (*destroy)(const void* value) = nullptr;

    /// Of an enumeration. A class has those of its unscoped ones too.
    const ScriptConstant* constants = nullptr;
    int constantCount = 0;

    // Only an enumeration has these.
    Value (*box)(std::int64_t number) = nullptr;
    /// False when the value is not of this enumeration.
    bool (*unbox)(const Value& value, std::int64_t& number) = nullptr;
};

}  // namespace selvarn
