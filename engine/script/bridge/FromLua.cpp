/*
 * Turns values on the Lua stack into C++ values of the type that a ScriptType describes, and hands
 * out their addresses. Read dispatches on the kind of the type, and the containers come back to it
 * for their entries. What is made goes into `kept`, along with the owners of the objects that a
 * script passes, so both last as long as the FromLua. An object that cannot be copied is only
 * noted while the arguments are read; Commit then takes it from the script. ToValue converts
 * without a wanted type.
 */
#include "engine/script/bridge/FromLua.h"

#include <algorithm>
#include <cstring>

#include "engine/script/ScriptTypeOf.h"
#include "engine/script/bridge/Calls.h"
#include "engine/script/bridge/ScriptRoutine.h"
#include "engine/script/bridge/ScriptRuntime.h"
#include "engine/script/bridge/ToLua.h"

namespace selvarn::bridge {
namespace {

/// Room for any plain type.
struct alignas(std::max_align_t) PlainBytes {
    std::byte bytes[sizeof(Rect)];
};

/// Stores the number if it lies within the range of the signed or the unsigned integer of that size.
template <class Signed>
bool Store(lua_Integer number, bool isSigned, void* address) {
    // The range is tested before the cast, which would drop high bits silently. In one byte, 200
    // fails as signed but passes as unsigned; it is then stored as -56, whose byte 0xC8 reads as
    // 200 again.
    if (!(isSigned ? std::in_range<Signed>(number) : std::in_range<std::make_unsigned_t<Signed>>(number))) return false;
    const auto narrowed = static_cast<Signed>(number);
    std::memcpy(address, &narrowed, sizeof narrowed);
    return true;
}

bool StoreInteger(lua_Integer number, const ScriptType& type, void* address) {
    const bool isSigned = type.kind == ScriptKind::Signed;
    switch (type.plainSize) {
        case 1:
            return Store<std::int8_t>(number, isSigned, address);
        case 2:
            return Store<std::int16_t>(number, isSigned, address);
        case 4:
            return Store<std::int32_t>(number, isSigned, address);
        default:
            // Lua shows the upper half of the unsigned numbers as negative ones.
            return Store<std::int64_t>(number, true, address);
    }
}

// Runs no metamethods and returns the Lua type of the field. `table` must be an absolute index,
// because the name is pushed before the table is looked up.
int PushRawField(lua_State* lua, int table, const char* name) {
    lua_pushstring(lua, name);
    return lua_rawget(lua, table);
}

void RequireUsable(const Handle& handle, ClassIndex& classes) {
    const std::string_view problem = handle.GetProblem();
    if (!problem.empty()) throw Error("the {} {}", classes.Of(*handle.type).name, problem);
}

// The handle's own owner comes first. Failing that, a watched object is asked for the shared
// pointer that already manages it; the result is empty if there is none.
std::shared_ptr<void> OwnerOf(const Handle& handle) {
    if (handle.custody.owner || !handle.custody.watched) return handle.custody.owner;
    return std::const_pointer_cast<Object>(handle.custody.watched->weak_from_this().lock());
}

}  // namespace

FromLua::FromLua(lua_State* lua, Options options)
    : lua(lua), classes(ScriptRuntime::Of(lua).GetClasses()), options(options) {}

// Converted kinds and values to be moved go to the other overload. Any other class parameter gets
// the address of the script's own object, so the script sees what the call changes in it.
void* FromLua::Read(int index, const ScriptParameter& parameter) {
    const ScriptType& type = *parameter.type;
    if (type.kind != ScriptKind::Class || parameter.passing == ScriptPassing::Move) return Read(index, type);

    void* address = ReadTarget(index, type).address;
    if (parameter.passing == ScriptPassing::Write && ToHandle(lua, index)->custody.readOnly) {
        throw Error("the {} is read-only", classes.Of(type).name);
    }
    return address;
}

// To be called once all arguments are read: if a later one is refused, nothing is marked yet and
// the script keeps its objects.
void FromLua::Commit() {
    for (Handle* handle : std::exchange(handedOver, {})) handle->handedOver = true;
}

void FromLua::ReadInto(int index, const ScriptType& type, void* address) {
    // The new value is complete before the old one is touched, so a refused value leaves the
    // target as it was.
    void* source = Read(index, type);
    Commit();
    if (type.plainSize > 0) {
        std::memcpy(address, source, type.plainSize);
    } else {
        (type.assign ? type.assign : classes.Of(type).definition->assign)(address, source);
    }
}

template <class T>
T* FromLua::Keep(T value) {
    auto owner = std::make_shared<T>(std::move(value));
    // Each value has a heap block of its own, so its address stays the same when `kept` grows.
    kept.push_back(owner);
    return owner.get();
}

void* FromLua::Make(const ScriptType& type) {
    if (type.plainSize > 0) return Keep(PlainBytes());
    if (!type.create || (type.visit && !type.insert)) throw Error("a script cannot make a value of this type");
    void* value = type.create();
    kept.push_back(std::shared_ptr<const void>(value, type.destroy));
    return value;
}

void* FromLua::Read(int index, const ScriptType& type) {
    ReserveStack(lua);
    // The readers push keys and entries, after which a relative index such as -1 would name
    // another value.
    index = lua_absindex(lua, index);
    switch (type.kind) {
        case ScriptKind::Bool:
            Expect(index, LUA_TBOOLEAN, "true or false");
            return Keep(lua_toboolean(lua, index) != 0);
        case ScriptKind::Signed:
        case ScriptKind::Unsigned:
            return ReadInteger(index, type);
        case ScriptKind::Fraction:
            if (options.exactNumbers && lua_isinteger(lua, index)) Refuse(index, "a fraction");
            if (type.plainSize == sizeof(float)) return Keep(static_cast<float>(ReadNumber(index)));
            return Keep(ReadNumber(index));
        case ScriptKind::Text:
            return ReadText(index);
        case ScriptKind::TextView:
            // The view, like the C string below, points into the std::string that ReadText has put
            // in `kept`.
            return Keep(std::string_view(*ReadText(index)));
        case ScriptKind::CText:
            return Keep(ReadText(index)->c_str());
        case ScriptKind::Path:
            return Keep(std::filesystem::path(*ReadText(index)));
        case ScriptKind::Vec2:
            return Keep(ReadVec2(index));
        case ScriptKind::Color:
            return Keep(ReadColor(index));
        case ScriptKind::Rect:
            return Keep(ReadRect(index));
        case ScriptKind::Value:
            return Keep(ToValue(lua, index));
        case ScriptKind::Optional:
            return ReadOptional(index, type);
        case ScriptKind::Pair:
            return ReadPair(index, type);
        case ScriptKind::List:
            return ReadList(index, type);
        case ScriptKind::Span: {
            void* span = Make(type);
            // A span owns nothing, so the list behind it is made first and stays in `kept`.
            // `insert` gets that whole list instead of one entry.
            type.insert(span, 0, nullptr, ReadList(index, *type.element));
            return span;
        }
        case ScriptKind::Map:
            return ReadMap(index, type);
        case ScriptKind::Pointer:
            return ReadPointer(index, type);
        case ScriptKind::Unique:
        case ScriptKind::Ref:
        case ScriptKind::Shared:
            return ReadSmartPointer(index, type);
        case ScriptKind::Callback:
            return ReadCallback(index, type);
        case ScriptKind::Class:
            break;
    }
    return ReadInstance(index, type);
}

// Accepts 3 and 3.0 and refuses 3.5; with `exactNumbers` it refuses 3.0 as well. The text "3" is
// refused by the type check, though Lua itself would convert it.
void* FromLua::ReadInteger(int index, const ScriptType& type) {
    Expect(index, LUA_TNUMBER, "a whole number");
    int isWhole = 0;
    const lua_Integer number = lua_tointegerx(lua, index, &isWhole);
    if (!isWhole || (options.exactNumbers && !lua_isinteger(lua, index))) {
        throw Error("expected a whole number, got {}", lua_tonumber(lua, index));
    }
    void* value = Make(type);
    if (!StoreInteger(number, type, value)) throw Error("{} is out of range", number);
    return value;
}

double FromLua::ReadNumber(int index) {
    Expect(index, LUA_TNUMBER, "a number");
    return lua_tonumber(lua, index);
}

float FromLua::ReadComponent(int table, const char* name) {
    if (PushRawField(lua, table, name) != LUA_TNUMBER) Refuse(-1, fmt::format("a number as {}", name));
    const auto component = static_cast<float>(lua_tonumber(lua, -1));
    lua_pop(lua, 1);
    return component;
}

Vec2 FromLua::ReadVec2(int index) {
    Expect(index, LUA_TTABLE, "{x, y}");
    return {ReadComponent(index, "x"), ReadComponent(index, "y")};
}

Color FromLua::ReadColor(int index) {
    Expect(index, LUA_TTABLE, "{r, g, b, a}");
    return {ReadComponent(index, "r"), ReadComponent(index, "g"), ReadComponent(index, "b"), ReadComponent(index, "a")};
}

Rect FromLua::ReadRect(int index) {
    Expect(index, LUA_TTABLE, "{min, max}");
    PushRawField(lua, index, "min");
    PushRawField(lua, index, "max");
    const Rect rect{ReadVec2(lua_absindex(lua, -2)), ReadVec2(lua_absindex(lua, -1))};
    lua_pop(lua, 2);
    return rect;
}

std::string* FromLua::ReadText(int index) {
    Expect(index, LUA_TSTRING, "a text");
    return Keep(std::string(CheckText(lua, index)));
}

void* FromLua::ReadOptional(int index, const ScriptType& type) {
    void* optional = Make(type);
    if (!lua_isnoneornil(lua, index)) type.insert(optional, 0, nullptr, Read(index, *type.element));
    return optional;
}

void* FromLua::ReadPair(int index, const ScriptType& type) {
    Expect(index, LUA_TTABLE, "a list of two");
    void* pair = Make(type);
    void* first = ReadEntry(index, 1, *type.key);
    type.insert(pair, 0, first, ReadEntry(index, 2, *type.element));
    return pair;
}

void* FromLua::ReadList(int index, const ScriptType& type) {
    Expect(index, LUA_TTABLE, "a list");
    PushRawField(lua, index, "n");
    // The raw length alone can miss nils at the end: table.pack(5, nil) has a raw length of 1 but
    // n = 2, so two entries are read, the second as nil. Without a field `n` the conversion gives
    // 0 and the raw length decides.
    const auto count = std::max(lua_tointeger(lua, -1), static_cast<lua_Integer>(lua_rawlen(lua, index)));
    lua_pop(lua, 1);
    if (type.fixedCount >= 0 && count != type.fixedCount) {
        throw Error("expected a list of {}, got one of {}", type.fixedCount, count);
    }

    void* list = Make(type);
    for (int i = 0; i < count; ++i) type.insert(list, i, nullptr, ReadEntry(index, i + 1, *type.element));
    return list;
}

void* FromLua::ReadMap(int index, const ScriptType& type) {
    Expect(index, LUA_TTABLE, "a table");
    void* map = Make(type);
    PushOrderedKeys(lua, index);
    // The list of keys is on top of the stack. Each round pushes a key, reads it, lets lua_rawget
    // replace it with its value, and pops that. The key must be read before it is replaced. The
    // nil that ends the loop is still there, hence the two pops below.
    for (lua_Integer position = 1; lua_rawgeti(lua, -1, position) != LUA_TNIL; ++position) {
        void* key = Read(-1, *type.key);
        lua_rawget(lua, index);
        type.insert(map, 0, key, Read(-1, *type.element));
        lua_pop(lua, 1);
    }
    lua_pop(lua, 2);
    return map;
}

void* FromLua::ReadEntry(int table, lua_Integer position, const ScriptType& type) {
    lua_rawgeti(lua, table, position);
    try {
        void* entry = Read(-1, type);
        lua_pop(lua, 1);
        return entry;
    } catch (const Error& error) {
        // Nested containers add up to a path: for a list of lists of fractions, {{1}, {"x"}} gives
        // "entry 2: entry 1: expected a number, got a string".
        throw Error("entry {}: {}", position, error.what());
    }
}

ScriptTarget FromLua::ReadTarget(int index, const ScriptType& type) {
    // A pointer to what is converted, such as a shared list, gets a value of its own to point to.
    if (type.kind != ScriptKind::Class) {
        void* value = Read(index, type);
        // Each converted kind leaves its result in `kept`, so the search finds the owner, which a
        // smart pointer can then share.
        const auto owner = std::ranges::find(kept, value, &std::shared_ptr<const void>::get);
        return {value, std::const_pointer_cast<void>(*owner)};
    }

    const Handle* handle = ToHandle(lua, index);
    // Comes before Cast, so that the address of a destroyed object is not used.
    if (handle) RequireUsable(*handle, classes);
    void* address = handle ? classes.Cast(*handle->type, handle->address, type) : nullptr;
    if (!address) Refuse(index, "a " + classes.Of(type).name);

    ScriptTarget target{address, OwnerOf(*handle), classes.AsObject(*handle->type, handle->address)};
    // Keeps the object alive even if the script drops it during the call. The owner may be empty,
    // when no shared pointer manages the object.
    kept.push_back(target.owner);
    return target;
}

void* FromLua::ReadPointer(int index, const ScriptType& type) {
    const bool isNull = options.nullPointers && lua_isnoneornil(lua, index);
    void* pointee = isNull ? nullptr : ReadTarget(index, *type.element).address;
    // memcpy returns its target, so the result is the address of the slot that holds the pointer.
    return std::memcpy(Make(type), &pointee, sizeof pointee);
}

void* FromLua::ReadSmartPointer(int index, const ScriptType& type) {
    void* pointer = Make(type);
    if (lua_isnoneornil(lua, index)) return pointer;

    const ScriptTarget target = ReadTarget(index, *type.element);
    // A Ref only needs an `Object` to refer to, while the other kinds need an owner to share.
    if (type.kind == ScriptKind::Ref ? !target.identity : !target.owner) {
        throw Error("this {} is not shared", classes.Of(*type.element).name);
    }
    type.setTarget(pointer, target);
    return pointer;
}

void* FromLua::ReadCallback(int index, const ScriptType& type) {
    void* delegate = Make(type);
    if (lua_isnoneornil(lua, index)) return delegate;

    Expect(index, LUA_TFUNCTION, "a function");
    // A function that stands for a compiled delegate is copied as that delegate instead of being
    // wrapped as a Lua function.
    if (const void* compiled = ToDelegate(lua, index, type)) {
        const std::shared_ptr<void> copy(type.builtIn->copy(compiled), type.destroy);
        if (copy) type.assign(delegate, copy.get());
    } else {
        type.setCallback(delegate, ScriptCallback(std::make_shared<LuaValue>(lua, index)));
    }
    return delegate;
}

void* FromLua::ReadInstance(int index, const ScriptType& type) {
    // Nil gives an empty routine and a function is made into one. A handle goes on to the code
    // below like that of any other class.
    if (&type == &ScriptTypeOf<Routine>::kType && !ToHandle(lua, index)) {
        if (lua_isnoneornil(lua, index)) return Keep(Routine());
        Expect(index, LUA_TFUNCTION, "a routine or a function");
        return Keep(MakeRoutine(lua, index));
    }

    void* original = ReadTarget(index, type).address;
    const BoundClass& bound = classes.Of(type);
    // With a copy, the script keeps its original. Without one, the object itself is given out,
    // which needs a `movable` handle; the script loses it only at Commit.
    if (bound.definition->copy) {
        void* copy = bound.definition->copy(original);
        kept.push_back(std::shared_ptr<const void>(copy, bound.definition->destroy));
        return copy;
    }

    Handle* handle = ToHandle(lua, index);
    if (!handle->custody.movable) throw Error("a {} cannot be copied", bound.name);
    handedOver.push_back(handle);
    return original;
}

void FromLua::Expect(int index, int luaType, std::string_view expected) const {
    if (lua_type(lua, index) != luaType) Refuse(index, expected);
}

void FromLua::Refuse(int index, std::string_view expected) const {
    throw Error("expected {}, got {}", expected, DescribeValue(lua, index));
}

Value ToValue(lua_State* lua, int index) {
    switch (lua_type(lua, index)) {
        case LUA_TNONE:
        case LUA_TNIL:
            return {};
        case LUA_TBOOLEAN:
            return lua_toboolean(lua, index) != 0;
        case LUA_TNUMBER:
            return lua_isinteger(lua, index) ? Value(lua_tointeger(lua, index)) : Value(lua_tonumber(lua, index));
        case LUA_TSTRING:
            return std::string(CheckText(lua, index));
    }

    if (const Handle* handle = ToHandle(lua, index)) {
        ClassIndex& classes = ScriptRuntime::Of(lua).GetClasses();
        RequireUsable(*handle, classes);
        if (handle->type == &ScriptTypeOf<Value>::kType) return *static_cast<const Value*>(handle->address);
        if (Object* object = classes.AsObject(*handle->type, handle->address)) {
            // The new pointer shares the owner's count but points at `object`, whose address may
            // differ from the one that the owner holds.
            const auto owner = OwnerOf(*handle);
            return owner ? Value(Shared<Object>(std::shared_ptr<Object>(owner, object))) : Value(object);
        }
    }
    return std::make_shared<const LuaValue>(lua, index);
}

}  // namespace selvarn::bridge
