/*
 * Provides the fixture for tests that patch compiled code from scripts. The constructor publishes
 * the sample objects as globals, so they exist before a test runs its first script.
 */
#pragma once

#include "engine/scene/Node.h"
#include "engine/script/ScriptEnv.h"
#include "tests/support/EngineTest.h"
#include "tests/weaving/sample/Kettle.h"
#include "tests/weaving/sample/Stoves.h"

namespace selvarn {

/// Scripts see `kettle`, `stove` and the class `Kettle`.
class WovenTest : public EngineTest {
protected:
    WovenTest() {
        env->GetGlobals().Set("kettle", kettle);
        env->GetGlobals().Set("stove", stove);
        Run("Kettle = Game.Kettle");
    }

    void Run(const std::string& script) { env->Run(script, "test"); }

    /// The values of the expressions, with commas between them.
    std::string Show(const std::string& expressions) {
        // Packing keeps the count in `n`, so a nil among the values is still printed. The result
        // travels back through the global `shown`.
        Run("local all = table.pack(" + expressions +
            ") for i = 1, all.n do all[i] = tostring(all[i]) end shown = table.concat(all, ',')");
        return env->GetGlobals().Get("shown").As<std::string>();
    }

    auto Running(std::string script) {
        // Running is put off until the matcher calls this, so that it can catch the error.
        return [this, script] { Run(script); };
    }

    // Optional, so that a test can end the environment early.
    std::optional<ScriptEnv> env{std::in_place};
    Shared<Kettle> kettle = MakeShared<Kettle>(50);
    Ref<CharcoalStove> stove = Node::Create("stove")->AddComponent<CharcoalStove>();
};

}  // namespace selvarn
