/*
 * Turns C++ values, each given as a `ScriptType` and an address, into Lua values on the stack.
 * `Push` chooses by kind: plain values are copied, containers are visited and call `Push` again
 * for their entries, pointers are followed, and class objects become handles. A `Custody` travels
 * along and says what keeps an object alive, and `ForEntries` adapts it for the contents of a
 * container. Tables made from maps also carry their key order in a metatable, which
 * `PushOrderedKeys` and `__pairs` read back.
 */
#include "engine/script/bridge/ToLua.h"

#include <algorithm>
#include <cstring>

#include "engine/script/ScriptTypeOf.h"
#include "engine/script/bridge/Calls.h"
#include "engine/script/bridge/ScriptRuntime.h"

namespace selvarn::bridge {
namespace {

/// In the metatable of a table that was made from a map: the list of its keys.
constexpr const char* kKeyOrder = "order";

// Copying the bytes permits reading a value whose declared type differs from `T`, such as a
// pointer to some class read as `void*`, without breaking the aliasing rules.
template <class T>
T Load(const void* address) {
    T value;
    std::memcpy(&value, address, sizeof value);
    return value;
}

// The signedness decides how the bytes widen: the single byte 0xFF gives -1 when signed and 255
// when unsigned. Eight bytes are taken as signed in either case, because Lua's integers are, so
// the largest unsigned value arrives as -1.
lua_Integer LoadInteger(const ScriptType& type, const void* address) {
    const bool isSigned = type.kind == ScriptKind::Signed;
    switch (type.plainSize) {
        case 1:
            return isSigned ? lua_Integer(Load<std::int8_t>(address)) : Load<std::uint8_t>(address);
        case 2:
            return isSigned ? lua_Integer(Load<std::int16_t>(address)) : Load<std::uint16_t>(address);
        case 4:
            return isSigned ? lua_Integer(Load<std::int32_t>(address)) : Load<std::uint32_t>(address);
        default:
            return Load<std::int64_t>(address);
    }
}

void PushNumbers(lua_State* lua, std::initializer_list<std::pair<const char*, float>> numbers) {
    lua_createtable(lua, 0, static_cast<int>(numbers.size()));
    for (const auto& [name, number] : numbers) {
        lua_pushnumber(lua, number);
        lua_setfield(lua, -2, name);
    }
}

void PushVec2(lua_State* lua, Vec2 vector) { PushNumbers(lua, {{"x", vector.x}, {"y", vector.y}}); }

void PushColor(lua_State* lua, const Color& color) {
    PushNumbers(lua, {{"r", color.r}, {"g", color.g}, {"b", color.b}, {"a", color.a}});
}

void PushRect(lua_State* lua, const Rect& rect) {
    lua_createtable(lua, 0, 2);
    PushVec2(lua, rect.min);
    lua_setfield(lua, -2, "min");
    PushVec2(lua, rect.max);
    lua_setfield(lua, -2, "max");
}

// Lets a lambda serve as the visitor that `type.visit` expects. A map passes key and element, a
// pair its first and second, and the users for lists and optionals ignore the key.
template <class F>
void ForEachEntry(const ScriptType& type, const void* container, F function) {
    struct Visitor final : ScriptVisitor {
        explicit Visitor(F& function) : function(function) {}
        void Visit(const void* key, const void* element) override { function(key, element); }
        F& function;
    } visitor(function);
    type.visit(container, visitor);
}

/// The entries of a container move when it changes, unless it is the script's own, which nothing changes any more.
Custody ForEntries(lua_State* lua, const ScriptType& container, const Custody& custody) {
    // A span is excluded because its elements live elsewhere, so owning the span would not keep
    // them alive.
    if (custody.owner && custody.movable && container.kind != ScriptKind::Span) return custody;
    Custody lent = Custody::Lent(lua);
    // The entries of a read-only container stay read-only.
    lent.readOnly = custody.readOnly;
    lent.preferCopy = true;
    return lent;
}

void PushList(lua_State* lua, const ScriptType& type, const void* list, const Custody& entries) {
    // For a span the entry type lies one level deeper than for the other lists.
    const ScriptType& elementType = type.kind == ScriptKind::Span ? *type.element->element : *type.element;
    lua_Integer count = 0;
    bool hasGaps = false;
    lua_newtable(lua);
    ForEachEntry(type, list, [&](const void*, const void* element) {
        Push(lua, elementType, element, entries);
        // A nil leaves a hole in the table, and Lua's length operator is then unreliable. The
        // entries a, null, b fill the places 1 and 3, and `n` tells that there were 3. A list
        // without holes gets no `n`.
        hasGaps |= lua_isnil(lua, -1);
        lua_rawseti(lua, -2, ++count);
    });
    if (!hasGaps) return;
    lua_pushinteger(lua, count);
    lua_setfield(lua, -2, "n");
}

// The first upvalue is the list of keys, the second the position last given out. The position
// lives in the closure, so the key that the loop passes in is ignored. The nil past the last key
// ends the loop.
int NextInOrder(lua_State* lua) {
    const lua_Integer position = lua_tointeger(lua, lua_upvalueindex(2)) + 1;
    lua_pushinteger(lua, position);
    lua_replace(lua, lua_upvalueindex(2));
    if (lua_rawgeti(lua, lua_upvalueindex(1), position) == LUA_TNIL) return 1;
    lua_pushvalue(lua, -1);
    // The value is read at this step and not when the loop began, so a key that the loop's body
    // has removed meanwhile still comes up, with whatever the lookup then gives.
    lua_gettable(lua, 1);
    return 2;
}

int PairsInOrder(lua_State* lua) {
    luaL_checktype(lua, 1, LUA_TTABLE);
    // The keys are collected once, before the loop starts, so keys added during it are not
    // visited.
    PushOrderedKeys(lua, 1);
    lua_pushinteger(lua, 0);
    lua_pushcclosure(lua, &NextInOrder, 2);
    lua_pushvalue(lua, 1);
    return 2;
}

// Builds two tables side by side, the result and below it in the metatable the list of its keys.
// Lua's own traversal has no defined order, so without that list the order of the C++ map would be
// lost.
void PushMap(lua_State* lua, const ScriptType& type, const void* map, const Custody& entries) {
    lua_newtable(lua);
    lua_newtable(lua);
    lua_Integer count = 0;
    ForEachEntry(type, map, [&](const void* key, const void* element) {
        Push(lua, *type.key, key, entries);
        lua_pushvalue(lua, -1);
        // The stack holds the result, the key list, the key and its copy. The copy goes to the
        // list, and the key stays for the `lua_rawset` that follows the element.
        lua_rawseti(lua, -3, ++count);
        Push(lua, *type.element, element, entries);
        // An element that is nil creates no entry, though its key is already in the list.
        // `PushOrderedKeys` passes over such keys.
        lua_rawset(lua, -4);
    });
    lua_createtable(lua, 0, 2);
    // The new metatable moves below the key list, which can then be stored in it.
    lua_insert(lua, -2);
    lua_setfield(lua, -2, kKeyOrder);
    lua_pushcfunction(lua, &Native<PairsInOrder>);
    lua_setfield(lua, -2, "__pairs");
    lua_setmetatable(lua, -2);
}

void PushContainer(lua_State* lua, const ScriptType& type, const void* container, const Custody& entries) {
    if (type.kind == ScriptKind::Optional) {
        // This nil is the result for an empty optional. The visitor replaces it when there is an
        // element.
        lua_pushnil(lua);
        ForEachEntry(type, container, [&](const void*, const void* element) {
            lua_pop(lua, 1);
            Push(lua, *type.element, element, entries);
        });
    } else if (type.kind == ScriptKind::Pair) {
        lua_createtable(lua, 2, 0);
        ForEachEntry(type, container, [&](const void* first, const void* second) {
            Push(lua, *type.key, first, entries);
            lua_rawseti(lua, -2, 1);
            Push(lua, *type.element, second, entries);
            lua_rawseti(lua, -2, 2);
        });
    } else if (type.kind == ScriptKind::Map) {
        PushMap(lua, type, container, entries);
    } else {
        PushList(lua, type, container, entries);
    }
}

void PushPointee(lua_State* lua, const ScriptType& pointer, const void* address, const Custody& custody) {
    // A type without `getTarget` is read as a plain pointer, which brings no owner.
    ScriptTarget target = pointer.getTarget ? pointer.getTarget(address) : ScriptTarget{Load<void*>(address)};
    if (!target.address) return lua_pushnil(lua);
    // A unique pointer cannot share its target, but when the storage around it is owned and
    // movable, the target can be kept alive through the owner of that storage.
    if (pointer.kind == ScriptKind::Unique && custody.movable) target.owner = custody.owner;
    // With an owner the handle keeps the target alive; without one the target is only lent.
    Push(lua, *pointer.element, target.address, target.owner ? Custody{.owner = target.owner} : Custody::Lent(lua));
}

void PushContent(lua_State* lua, std::monostate) { lua_pushnil(lua); }
void PushContent(lua_State* lua, bool flag) { lua_pushboolean(lua, flag); }
void PushContent(lua_State* lua, std::int64_t number) { lua_pushinteger(lua, number); }
void PushContent(lua_State* lua, float number) { lua_pushnumber(lua, number); }
void PushContent(lua_State* lua, const std::string& text) { PushText(lua, text); }

void PushContent(lua_State* lua, const Shared<Object>& object) {
    PushHandle(lua, ScriptTypeOf<Object>::kType, object.Get(), {.owner = object.GetPointer()});
}

// Unlike the handle for a `Shared`, this one gets no owner, so it does not prolong the object's
// life. An empty reference becomes nil.
void PushContent(lua_State* lua, const Ref<Object>& object) {
    object ? PushHandle(lua, ScriptTypeOf<Object>::kType, object.Get(), {}) : lua_pushnil(lua);
}

/// Appends the table's keys that are not in the set `seen` to the list `keys`.
void AppendSortedKeys(lua_State* lua, int table, int seen, int keys) {
    std::vector<lua_Integer> numbers;
    std::vector<std::string> texts;
    // Counting goes on from the keys already in the list, so these stay in front.
    auto count = static_cast<lua_Integer>(lua_rawlen(lua, keys));
    for (lua_pushnil(lua); lua_next(lua, table); lua_pop(lua, 1)) {
        // The key overwrites the value, and the lookup then replaces it with the entry from
        // `seen`. The original key below is untouched, as `lua_next` needs it to go on.
        lua_copy(lua, -2, -1);
        if (lua_rawget(lua, seen) != LUA_TNIL) continue;
        if (lua_isinteger(lua, -2)) {
            numbers.push_back(lua_tointeger(lua, -2));
        } else if (lua_type(lua, -2) == LUA_TSTRING) {
            // Only genuine strings come here, because reading a number as text would convert the
            // key in place and confuse `lua_next`.
            texts.emplace_back(CheckText(lua, -2));
        } else {
            // Keys such as booleans and fractions are appended at once, ahead of the sorted ones
            // and in the order of traversal.
            lua_pushvalue(lua, -2);
            lua_rawseti(lua, keys, ++count);
        }
    }
    // Integers come before texts, and each group is sorted by itself: with nothing seen, the keys
    // b, 10, true, 2 and a are listed as true, 2, 10, a, b.
    std::ranges::sort(numbers);
    std::ranges::sort(texts);
    for (const lua_Integer number : numbers) {
        lua_pushinteger(lua, number);
        lua_rawseti(lua, keys, ++count);
    }
    for (const std::string& text : texts) {
        PushText(lua, text);
        lua_rawseti(lua, keys, ++count);
    }
}

}  // namespace

void Push(lua_State* lua, const ScriptType& type, const void* address, const Custody& custody) {
    // Nested containers call this function again while their tables are still on the stack, so
    // each level makes its own room.
    ReserveStack(lua);
    switch (type.kind) {
        case ScriptKind::Bool:
            return lua_pushboolean(lua, Load<bool>(address));
        case ScriptKind::Signed:
        case ScriptKind::Unsigned:
            return lua_pushinteger(lua, LoadInteger(type, address));
        case ScriptKind::Fraction:
            return lua_pushnumber(lua, type.plainSize == sizeof(float) ? Load<float>(address) : Load<double>(address));
        case ScriptKind::Text:
            return PushText(lua, *static_cast<const std::string*>(address));
        case ScriptKind::TextView:
            return PushText(lua, *static_cast<const std::string_view*>(address));
        case ScriptKind::CText:
            // A null pointer becomes nil. The call stands apart from its `return` because it gives
            // back a pointer.
            lua_pushstring(lua, Load<const char*>(address));
            return;
        case ScriptKind::Path:
            return PushText(lua, static_cast<const std::filesystem::path*>(address)->string());
        case ScriptKind::Vec2:
            return PushVec2(lua, *static_cast<const Vec2*>(address));
        case ScriptKind::Color:
            return PushColor(lua, *static_cast<const Color*>(address));
        case ScriptKind::Rect:
            return PushRect(lua, *static_cast<const Rect*>(address));
        case ScriptKind::Value:
            return PushValue(lua, *static_cast<const Value*>(address));
        case ScriptKind::Optional:
        case ScriptKind::Pair:
        case ScriptKind::List:
        case ScriptKind::Span:
        case ScriptKind::Map:
            // The container itself becomes a table, so only its entries need a custody.
            return PushContainer(lua, type, address, ForEntries(lua, type, custody));
        case ScriptKind::Pointer:
        case ScriptKind::Unique:
        case ScriptKind::Ref:
        case ScriptKind::Shared:
            return PushPointee(lua, type, address, custody);
        case ScriptKind::Callback:
            return PushDelegate(lua, type, address);
        case ScriptKind::Class:
            return PushHandle(lua, type, address, custody);
    }
}

void PushValue(lua_State* lua, const Value& value) {
    ReserveStack(lua);
    std::visit(
        [&]<class T>(const T& content) {
            // An `std::any` is the one content that has no overload of `PushContent`. When it
            // holds a `LuaValue`, the original Lua value is pushed, which throws in another
            // environment.
            if constexpr (!std::same_as<T, std::any>) {
                PushContent(lua, content);
            } else if (const auto* own = std::any_cast<std::shared_ptr<const LuaValue>>(&content)) {
                (*own)->Push(lua);
            } else {
                // The box is a copy that the handle owns, so it may outlast `value`.
                const auto box = std::make_shared<Value>(value);
                PushHandle(lua, ScriptTypeOf<Value>::kType, box.get(), Custody::Owned(box));
            }
        },
        value.GetContent());
}

void PushOrderedKeys(lua_State* lua, int table) {
    ReserveStack(lua);
    // The two tables pushed next would shift a relative index.
    table = lua_absindex(lua, table);
    lua_newtable(lua);
    const int keys = lua_gettop(lua);
    lua_newtable(lua);
    const int seen = lua_gettop(lua);

    if (luaL_getmetafield(lua, table, kKeyOrder) == LUA_TTABLE) {
        const int order = lua_gettop(lua);
        lua_Integer count = 0;
        for (lua_Integer position = 1; lua_rawgeti(lua, order, position) != LUA_TNIL; ++position) {
            lua_pushvalue(lua, -1);
            // A key counts only while the table still has it. If the map gave c, a, b and the
            // script removed a and added x, the result is c, b, x.
            if (lua_rawget(lua, table) != LUA_TNIL) {
                lua_pushvalue(lua, -2);
                lua_rawseti(lua, keys, ++count);
                // The key and its value are still on the stack, so they become the entry in
                // `seen`. Any value except nil marks the key.
                lua_rawset(lua, seen);
            }
            lua_settop(lua, order);
        }
    }
    // Drops the key order if there was one, and equally a metafield of another type.
    lua_settop(lua, seen);
    AppendSortedKeys(lua, table, seen, keys);
    lua_settop(lua, keys);
}

}  // namespace selvarn::bridge
