#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/script/ScriptEnv.h"
#include "engine/script/bridge/ClassIndex.h"
#include "engine/script/bridge/Lua.h"

namespace selvarn {

/// Keeps one Lua value from being collected. It may outlive its environment.
class LuaValue {
public:
    LuaValue(lua_State* lua, int index);
    ~LuaValue();
    LuaValue(const LuaValue&) = delete;
    LuaValue& operator=(const LuaValue&) = delete;

    const Ref<ScriptRuntime>& GetRuntime() const { return runtime; }
    /// Throws when `lua` belongs to another environment.
    void Push(lua_State* lua) const;
    bool IsSameAs(const LuaValue& other) const { return identity == other.identity; }

private:
    Ref<ScriptRuntime> runtime;
    const void* identity;
    int reference;
};

/// The filling of a slot.
struct ScriptPatch {
    bridge::BoundMember method;
    std::shared_ptr<const LuaValue> function;
};

/// The Lua state of a `ScriptEnv`, with all that the bridge keeps for it.
class ScriptRuntime : public Object {
public:
    ScriptRuntime();
    ~ScriptRuntime() override;

    static ScriptRuntime& Of(lua_State* lua) { return **static_cast<ScriptRuntime**>(lua_getextraspace(lua)); }

    /// The only way into Lua. `work` starts with an empty stack, and any failure inside it comes out as an `Error`.
    void Enter(const std::function<void(lua_State*)>& work);

    /// Expires when the innermost `Enter` returns, and with it what has been lent to the script.
    std::weak_ptr<void> GetLoan() const { return loan; }

    bridge::ClassIndex& GetClasses() { return classes; }

    void AddLoader(ScriptEnv::Loader loader) { loaders.push_back(std::move(loader)); }
    std::optional<std::string> LoadModule(const std::string& name) const;

    /// Without a function, empties the method's slot.
    void Patch(const bridge::BoundMember& method, std::shared_ptr<const LuaValue> function);

    // A method that returns a reference or a view has no storage to point into when a script replaces it.

    /// A copy that lasts as long as the environment.
    const std::string& Intern(std::string_view text) { return *interned.emplace(text).first; }
    void KeepUntilTick(std::shared_ptr<void> storage) { keptUntilTick.push_back(std::move(storage)); }

    void Tick();

private:
    friend class LuaValue;

    void EmptySlots();

    lua_State* state;
    bridge::ClassIndex classes;
    std::vector<ScriptEnv::Loader> loaders;
    std::unordered_map<ScriptSlot*, ScriptPatch> patches;
    std::shared_ptr<void> loan;
    std::unordered_set<std::string> interned;
    std::vector<std::shared_ptr<void>> keptUntilTick;
    std::vector<int> releasedReferences;
};

}  // namespace selvarn
