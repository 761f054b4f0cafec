/*
 * Runs small Lua scripts in the client's script environment and checks what they leave behind in
 * Lua globals. A hotfix bundle holds the modules under texts/, and Init runs its main module only
 * if the signature holds; StartScripts is the short way for tests that care just about the script.
 * The later tests let scripts replace native functions through slots, and they are skipped where
 * the build has none.
 */
#include "client/assets/LuaMng.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/i18n/I18n.h"
#include "client/ui/messages/NormalMoveInfoItem.h"
#include "engine/bundle/Bundle.h"
#include "engine/scene/Time.h"
#include "engine/script/Woven.h"
#include "tests/client/support/ScriptedTest.h"

namespace selvarn {
namespace {

using LuaMngTest = ScriptedTest;

TEST_F(LuaMngTest, MainRunsAndRequiresModulesByTheirPaths) {
    // A dot in a module name stands for a directory, so 'ui.login' is found at texts/ui/login.lua.
    // What the module returns becomes the value of require.
    LoadHotfix({{"texts/main.lua", "greeting = require('ui.login')"}, {"texts/ui/login.lua", "return 'welcome'"}});
    LuaMng::Instance().Init();
    EXPECT_TRUE(LuaMng::Instance().IsVerified());
    EXPECT_EQ(GetGlobalText("greeting"), "welcome");
}

TEST_F(LuaMngTest, WithoutAValidSignatureNothingRuns) {
    for (const Signature signature : {Signature::None, Signature::OtherKey, Signature::OfOtherContent}) {
        const Shared<Bundle> hotfix = LoadHotfix({{"texts/main.lua", "ran = 'yes'"}}, signature);
        LuaMng::Instance().Init();
        EXPECT_TRUE(TestLog::TakeError("no valid signature"));
        // Asking for main directly must not get round the refusal: the modules of an unverified
        // bundle are not found at all.
        LuaMng::Instance().LoadMain();
        EXPECT_TRUE(TestLog::TakeError("module 'main' not found"));
        EXPECT_FALSE(LuaMng::Instance().IsVerified());
        EXPECT_EQ(GetGlobalText("ran"), "");
        // Unloaded so that the next turn can load its own hotfix in the same place.
        hotfix->Unload();
    }
}

TEST_F(LuaMngTest, ABundleThatTakesTheVerifiedOnesPlaceGivesNoModules) {
    const Shared<Bundle> hotfix = LoadHotfix({{"texts/main.lua", ""}});
    LuaMng::Instance().Init();
    hotfix->Unload();
    // The verdict belongs to the bundle that was checked. If it were kept for the place instead,
    // this unsigned successor would be able to supply 'late' to an environment that is already
    // running.
    LoadHotfix({{"texts/late.lua", ""}}, Signature::None);
    EXPECT_THAT([] { LuaMng::Instance().LuaEnv().Run("require('late')", "test"); }, FailsWith("not found"));
}

TEST_F(LuaMngTest, AnErrorInMainIsLoggedWithItsTraceAndKeepsWhatCameBefore) {
    // Two statements in one chunk: the assignment has run by the time require raises its error,
    // and nothing rolls it back.
    StartScripts("before = 'set' require('absent')");
    EXPECT_TRUE(TestLog::TakeError("module 'absent' not found\nstack traceback:"));
    EXPECT_EQ(GetGlobalText("before"), "set");
}

TEST_F(LuaMngTest, AFunctionIsLookedUpOnlyOnce) {
    StartScripts("function Early() return 1 end");
    LuaMng& scripts = LuaMng::Instance();
    // This miss is remembered just like a hit. 'Late' therefore stays unknown after the script
    // defines it, and 'Early' goes on returning 1 although its global now returns 2.
    EXPECT_FALSE(scripts.GetLuaFunction("Late"));
    EXPECT_TRUE(scripts.GetLuaFunction("Early"));
    scripts.LuaEnv().Run("Late = Early function Early() return 2 end", "test");
    EXPECT_FALSE(scripts.GetLuaFunction("Late"));
    EXPECT_EQ(scripts.GetLuaFunction("Early")({}).As<int>(), 1);
}

TEST_F(LuaMngTest, TheHeapIsCollectedOnEveryHundredthFrame) {
    // With the automatic collector stopped, only a collection asked for by the host can run the
    // finalizer. The finalizer drops a new piece of litter each time, so the next collection has
    // something to report too.
    StartScripts(R"(collectgarbage('stop')
        local function litter() setmetatable({}, {__gc = function() collected = 'yes' litter() end}) end
        litter())");
    std::vector<int> frames;
    while (Time::FrameCount() < 350) {
        StepFrames();
        if (GetGlobalText("collected") == "yes") frames.push_back(Time::FrameCount());
        // Clears the mark, or every frame after the first collection would count as one.
        LuaMng::Instance().LuaEnv().GetGlobals().Set("collected", nullptr);
    }
    EXPECT_THAT(frames, testing::ElementsAre(100, 200, 300));
}

TEST_F(LuaMngTest, AScriptReadsAPart) {
    SKIP_WITHOUT_SLOTS();
    StartScripts("function Read(item) seen = item.texInfo:GetText() end");
    const Ref<Node> node = Node::Create("item");
    Node::Create("TexInfo", node)->AddComponent<Text>()->SetText("tea");
    Node::Create("Image", node)->AddComponent<Image>();
    const auto item = node->AddComponent<NormalMoveInfoItem>();
    // The item is passed as a plain Component, yet the script reads a field of the derived class,
    // so the binding has to go by the object's real type.
    LuaMng::Instance().GetLuaFunction("Read")(std::vector<Value>{Ref<Component>(item)});
    EXPECT_EQ(GetGlobalText("seen"), "tea");
}

TEST_F(LuaMngTest, PatchesEndWithTheApplication) {
    SKIP_WITHOUT_SLOTS();
    StartScripts("Patch(Game.I18n, 'GetText', function(text) return '<' .. text .. '>' end)");
    EXPECT_EQ(I18n::GetText("tea"), "<tea>");
    // No script is started after the restart, so the native text can return only if the old patch
    // was removed with its environment.
    Restart();
    EXPECT_EQ(I18n::GetText("tea"), "tea");
}

TEST_F(LuaMngTest, EverySlotOfTheClientAnswersToItsName) {
    SKIP_WITHOUT_SLOTS();
    // Fill walks a dotted path down from Game, so 'A.B' ends at Game.A.B. The last expression
    // yields print when remove is false and nil when it is true, and nil empties the slot.
    StartScripts(R"(function Fill(path, key, remove)
        local class = Game
        for name in path:gmatch('[^.]+') do class = class[name] end
        Patch(class, key, not remove and print or nil)
    end)");
    const ScriptFunction fill = LuaMng::Instance().GetLuaFunction("Fill");
    int count = 0;
    for (const ScriptBinding* binding : woven::GetBindings()) {
        for (const ScriptMember& member : std::span(binding->members, binding->memberCount)) {
            if (!member.slot) continue;
            // The signature is part of the key, because overloads share a name and each has a slot
            // of its own.
            const std::string key = std::string(member.name) + member.signature;
            fill(std::vector<Value>{binding->name, key, false});
            EXPECT_TRUE(member.slot->IsTaken()) << binding->name << " " << key;
            // Emptied at once, so that print does not stand in for a client function while the
            // remaining slots are tried.
            fill(std::vector<Value>{binding->name, key, true});
            ++count;
        }
    }
    // Guards against a nearly empty list of bindings, with which the loop would pass without
    // testing much.
    EXPECT_GT(count, 1000);
}

TEST_F(LuaMngTest, EachManagerHasItsOwnSlotForInstance) {
    SKIP_WITHOUT_SLOTS();
    // Each closure keeps its own mark, so the order in which pairs visits the classes does not
    // matter. With a shared slot the second patch would displace the first and a single letter
    // would repeat, instead of 'ese'. Original passes the call on, so callers still get their
    // manager.
    StartScripts(R"(asked = ''
        for mark, class in pairs({e = Game.KEventSingleton, s = Game.KGameSetupSingleton}) do
            Patch(class, 'Instance', function() asked = asked .. mark return Original(class, 'Instance')() end)
        end)");
    KEventSingleton::Instance();
    KGameSetupSingleton::Instance();
    KEventSingleton::Instance();
    EXPECT_EQ(GetGlobalText("asked"), "ese");
}

}  // namespace
}  // namespace selvarn
