/*
 * Tests the script environment: how modules load, what scripts can reach, how errors read, and how
 * long values held by compiled code live. Each test gets a fresh environment and a handle to its
 * globals, runs short scripts and reads the results back through that handle.
 */
#include "engine/script/ScriptEnv.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class ScriptEnvTest : public testing::Test {
protected:
    // Wraps a script in a callable, so that FailsWith can run it and inspect the error. The script
    // is captured by value because the callable outlives this call.
    auto Running(std::string script) {
        return [this, script] { env->Run(script, "test"); };
    }

    // Optional so that a test can destroy the environment early while its handles live on. It must
    // be declared before the globals, which are initialised from it.
    std::optional<ScriptEnv> env{std::in_place};
    ScriptTable globals = env->GetGlobals();
};

TEST_F(ScriptEnvTest, ModulesComeOnlyFromTheLoadersAndRunOnce) {
    env->AddLoader([](const std::string& name) -> std::optional<std::string> {
        if (name != "ui.login") return std::nullopt;
        // The chunk receives the module name as its argument and counts its own runs. Two calls to
        // require must leave the count at 1, since the second takes the stored result.
        return "runs = (runs or 0) + 1 return {name = ...}";
    });
    env->Run("name = require('ui.login').name require('ui.login')", "test");
    EXPECT_EQ(globals.Get("name").As<std::string>(), "ui.login");
    EXPECT_EQ(globals.Get("runs").As<int>(), 1);
    EXPECT_THAT(Running("require('os')"), FailsWith("module 'os' not found"));
}

TEST_F(ScriptEnvTest, NothingReachesFilesNativeCodeOrPrecompiledChunks) {
    for (const char* name : {"io", "os", "package", "debug", "dofile", "loadfile"}) {
        EXPECT_TRUE(globals.Get(name).IsNone()) << name;
    }
    EXPECT_THAT(Running("\x1bLua"), FailsWith("binary chunk"));
    // Lua's decimal escape \27 gives the same leading byte as \x1b above, so load is tested with
    // the same binary signature as Run.
    EXPECT_THAT(Running("assert(load('\\27Lua', 'chunk', 'b'))"), FailsWith("binary chunk"));
    env->Run("assert(load('return math.pi')() > 3 and not getmetatable(Game))", "test");
}

TEST_F(ScriptEnvTest, AnErrorHasItsTraceOnTheNextLineAndKeepsWhatCameBefore) {
    EXPECT_THAT(Running("before = 1\nerror('broken')"), FailsWith("test:2: broken\nstack traceback:"));
    EXPECT_THAT(Running("error({})"), FailsWith("table"));
    EXPECT_EQ(globals.Get("before").As<int>(), 1);
}

TEST_F(ScriptEnvTest, AChildTableReadsTheGlobalsAndKeepsItsWrites) {
    globals.Set("base", 10);
    const ScriptTable child = globals.MakeChild();
    // Reads 10 from the globals but writes 11 to the child. Add then returns 11 + 100 + 1000 =
    // 1111, while the global stays 10.
    child.Run("base = base + 1 function Add(a, b) return base + a + b end", "child");
    EXPECT_EQ(child.GetFunction("Add")(std::vector<Value>{100, 1000}).As<int>(), 1111);
    EXPECT_EQ(globals.Get("base").As<int>(), 10);
    EXPECT_FALSE(globals.GetFunction("Add"));
    EXPECT_FALSE(globals.GetFunction("base"));
}

TEST_F(ScriptEnvTest, WhatCompiledCodeDropsIsCollectedAfterTheNextTick) {
    constexpr std::size_t kLarge = 1'000'000;
    ScriptTable child = globals.MakeChild();
    child.Set("large", std::string(kLarge, 'x'));
    env->CollectGarbage();
    EXPECT_GT(env->GetHeapBytes(), kLarge);
    // The order matters: the handle is dropped, a tick passes, and then the collection can free
    // the string.
    child = {};
    env->Tick();
    env->CollectGarbage();
    EXPECT_LT(env->GetHeapBytes(), kLarge);
}

TEST_F(ScriptEnvTest, TablesAndFunctionsAreHarmlessAfterTheEnd) {
    const ScriptFunction print = globals.GetFunction("print");
    ASSERT_TRUE(print);
    env.reset();
    EXPECT_FALSE(print);
    EXPECT_THAT([&] { globals.Get("print"); }, FailsWith("destroyed"));
}

}  // namespace
}  // namespace selvarn
