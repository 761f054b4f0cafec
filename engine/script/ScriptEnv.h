#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class LuaValue;
class ScriptRuntime;

/// A script function, which takes the values as separate arguments. It turns false when its environment ends.
using ScriptFunction = Delegate<Value(std::span<const Value>)>;

/// A table of a script environment. Using it after the environment has ended throws.
class ScriptTable {
public:
    ScriptTable() = default;

    explicit operator bool() const { return table != nullptr; }

    /// What has no counterpart, such as a table, comes as a value that only scripts can make use of.
    Value Get(std::string_view name) const;
    void Set(std::string_view name, const Value& value) const;
    /// Empty when the entry is absent or is not a function.
    ScriptFunction GetFunction(std::string_view name) const;

    /// Runs a script with this table as its globals. Only source text is accepted, never a precompiled chunk.
    void Run(std::string_view text, std::string_view chunkName) const;

    /// A new table that reads from this one what it does not hold itself.
    ScriptTable MakeChild() const;

private:
    friend class ScriptEnv;

    explicit ScriptTable(std::shared_ptr<const LuaValue> table) : table(std::move(table)) {}

    const LuaValue& Require() const;

    std::shared_ptr<const LuaValue> table;
};

/// A Lua environment in which scripts reach the woven classes and fill their slots; docs/hot-patching.md says how.
/// It loads no file and no native library. Every slot that it has filled is empty again when it ends.
///
/// A script's error comes out of whichever call ran the script, as an `Error` with the stack trace below its message.
/// Main thread only.
class ScriptEnv {
public:
    /// Gives the text of the module with that name, if it has one.
    using Loader = Delegate<std::optional<std::string>(const std::string& moduleName)>;

    ScriptEnv();
    ~ScriptEnv();
    ScriptEnv(const ScriptEnv&) = delete;
    ScriptEnv& operator=(const ScriptEnv&) = delete;

    /// `require` asks the loaders in the order in which they were added, and looks nowhere else.
    void AddLoader(Loader loader);

    /// For a class that has been divided. Scripts find the members of its parts on `whole` too, behind its own, and a
    /// patch that they make there gets the whole.
    void AddParts(const std::string& whole, const std::vector<std::string>& parts);

    const ScriptTable& GetGlobals() const { return globals; }
    void Run(std::string_view text, std::string_view chunkName) const { globals.Run(text, chunkName); }

    /// Once a frame: lets go of what compiled code no longer needs.
    void Tick();
    void CollectGarbage();
    std::size_t GetHeapBytes() const;

private:
    Shared<ScriptRuntime> runtime;
    ScriptTable globals;
};

}  // namespace selvarn
