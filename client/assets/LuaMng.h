#pragma once

#include <map>
#include <optional>
#include <string>

#include "client/core/MonoSingleton.h"
#include "engine/script/ScriptEnv.h"

namespace selvarn {

class Bundle;

/// Owns the script environment and runs the scripts of the hot-fix bundle in it. See docs/hot-patching.md.
class LuaMng : public MonoSingleton<LuaMng> {
public:
    /// Once a run, when the common bundles are loaded. Without a valid signature on the hot-fix bundle it logs an error
    /// and loads nothing, and the game runs on its own code.
    void Init();
    /// Runs the module "main". Its errors are logged, and what it has set up before them stays in effect.
    void LoadMain();

    ScriptEnv& LuaEnv();
    bool IsVerified() const;

    /// The global function of that name. Each name is looked up only once, also when that finds none.
    ScriptFunction GetLuaFunction(const std::string& name);

    /// Whether the bundle is signed with the key in the settings.
    static bool Verify(const Shared<Bundle>& bundle);

protected:
    void Update() override;

private:
    friend MonoSingleton;
    LuaMng();

    /// The module "a.b" is the asset "a/b.lua".
    std::optional<std::string> LoadModule(const std::string& moduleName);
    /// None without a valid signature. A module may be required long after `Init`, when the bundle has been read from
    /// the disk again, so each bundle is checked and modules come from the very one that was.
    Shared<Bundle> GetVerifiedHotfix();

    ScriptEnv luaEnv;
    std::map<std::string, ScriptFunction> dicInfo;
    bool verified = false;
    Weak<Bundle> verifiedHotfix;
};

}  // namespace selvarn
