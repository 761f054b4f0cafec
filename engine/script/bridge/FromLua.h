#pragma once

#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/base/Value.h"
#include "engine/script/bridge/ClassIndex.h"
#include "engine/script/bridge/Handle.h"

namespace selvarn::bridge {

/// Makes C++ values from those on the Lua stack. It owns what it has made, and keeps alive the objects that it has
/// given out. A value that does not fit throws an `Error` that says what was expected.
class FromLua {
public:
    struct Options {
        /// Whole numbers and fractions do not stand in for each other. It serves to choose among overloads.
        bool exactNumbers = false;
        /// Off by default, because a method that is given a raw pointer may not expect null.
        bool nullPointers = false;
    };

    FromLua(lua_State* lua, Options options);

    /// The address of the value. One that is passed by value may be moved from, after `Commit`.
    void* Read(int index, const ScriptParameter& parameter);

    /// Ends the script's hold on the values that cannot be copied and are about to be moved from.
    void Commit();

    /// Overwrites the value at `address`, whose type must be one that `ClassIndex::CanStore`.
    void ReadInto(int index, const ScriptType& type, void* address);

private:
    void* Read(int index, const ScriptType& type);
    void* Make(const ScriptType& type);
    template <class T>
    T* Keep(T value);

    void* ReadInteger(int index, const ScriptType& type);
    double ReadNumber(int index);
    float ReadComponent(int table, const char* name);
    Vec2 ReadVec2(int index);
    Color ReadColor(int index);
    Rect ReadRect(int index);
    std::string* ReadText(int index);

    void* ReadOptional(int index, const ScriptType& type);
    void* ReadPair(int index, const ScriptType& type);
    void* ReadList(int index, const ScriptType& type);
    void* ReadMap(int index, const ScriptType& type);
    void* ReadEntry(int table, lua_Integer position, const ScriptType& type);

    ScriptTarget ReadTarget(int index, const ScriptType& type);
    void* ReadPointer(int index, const ScriptType& type);
    void* ReadSmartPointer(int index, const ScriptType& type);
    void* ReadCallback(int index, const ScriptType& type);
    void* ReadInstance(int index, const ScriptType& type);

    void Expect(int index, int luaType, std::string_view expected) const;
    [[noreturn]] void Refuse(int index, std::string_view expected) const;

    lua_State* lua;
    ClassIndex& classes;
    Options options;
    std::vector<std::shared_ptr<const void>> kept;
    std::vector<Handle*> handedOver;
};

/// A table, a function or a coroutine becomes a value that turns back into it.
Value ToValue(lua_State* lua, int index);

}  // namespace selvarn::bridge
