/*
 * Checks a panel whose behaviour comes partly from a Lua script packed in the same bundle as its
 * template. StartScripts sets up the shared Lua state with a diary, MakePanel builds a signed
 * bundle and instantiates the panel, and the panel's operations then call script functions that
 * write to the diary. The tests read the diary back to see what ran and in which order.
 * StartScripts has to come before MakePanel wherever the script is meant to run.
 */
#include "client/ui/panels/KLuaUIPanel.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"
#include "tests/client/support/ScriptedTest.h"

namespace selvarn {
namespace {

constexpr const char* kDiary = "diary = '' function Note(...) diary = diary .. table.concat({...}, ',') .. ';' end ";

class KLuaUIPanelTest : public ScriptedTest {
protected:
    // The template names its script by file name, and the bundle carries that script under texts/.
    // Init is left to the caller, because some tests check what happens there.
    Ref<KLuaUIPanel> MakePanel(const std::string& script, Signature signature = Signature::Valid) {
        const Files files{{"templates/Notice", R"(<node name="Notice" with="KLuaUIPanel" luaScript="Notice.lua"/>)"},
                          {"texts/Notice.lua", script}};
        const auto node = LoadBundle("game/notice", files, signature)->Load<Template>("Notice")->Instantiate();
        return node->GetComponent<KLuaUIPanel>();
    }
};

TEST_F(KLuaUIPanelTest, EachOperationRunsTheBaseAndThenTheScript) {
    StartScripts(kDiary);
    // The loop defines all five functions through _ENV, the script's own environment. Note is
    // still reachable from there, while the assignment to own must not leak into the globals, as
    // the last check shows.
    const Ref<KLuaUIPanel> panel = MakePanel(R"(own = 'mine'
        for _, name in ipairs({'kInit', 'kEnter', 'kUpdatePanel', 'kExit', 'kEnd'}) do
            _ENV[name] = function(...) Note(name, ...) end
        end)");
    panel->Init();
    panel->Enter({3, "gold"});
    panel->UpdatePanel();
    panel->Exit();
    // Hiding the node is the work of the base Exit, so it must happen even though the script has a
    // kExit of its own.
    EXPECT_FALSE(panel->GetNode()->IsActiveSelf());
    panel->End();
    EXPECT_EQ(GetGlobalText("diary"), "kInit;kEnter,3,gold;kUpdatePanel;kExit;kEnd;");
    EXPECT_EQ(GetGlobalText("own"), "");
}

TEST_F(KLuaUIPanelTest, ItIsAPlainPanelUnlessBothBundlesVerify) {
    // StartScripts has not been called, so the script must not even be loaded: its one statement
    // raises an error that would surface here.
    MakePanel("error('ran')")->Init();

    StartScripts(kDiary);
    const Ref<KLuaUIPanel> panel = MakePanel("error('ran')", Signature::OfOtherContent);
    panel->Init();
    // Exit comes first to hide the node, so that the active node below proves the base Enter did
    // its work without the script.
    panel->Exit();
    panel->Enter({});
    EXPECT_TRUE(panel->GetNode()->IsActiveSelf());
}

TEST_F(KLuaUIPanelTest, AScriptsErrorGoesToTheCaller) {
    StartScripts(kDiary);
    const Ref<KLuaUIPanel> panel = MakePanel("function kEnter() error('torn') end");
    panel->Init();
    // The script has no kUpdatePanel, and a missing function is passed over without an error. The
    // failing kEnter further down must reach the caller with its chunk name and line.
    panel->UpdatePanel();
    EXPECT_THAT([&] { panel->Enter({}); }, FailsWith("KLuaUIPanel:1: torn"));
}

TEST_F(KLuaUIPanelTest, ItsTableIsReleasedWithIt) {
    StartScripts(kDiary);
    // kExit refers to kept, and the table's finalizer writes to the diary, so the entry "freed"
    // marks the moment when Lua collects it.
    const Ref<KLuaUIPanel> panel =
        MakePanel("kept = setmetatable({}, {__gc = function() Note('freed') end}) function kExit() return kept end");
    panel->Init();
    // A hundred frames give the collector time to run while the panel lives; the table must
    // survive them. After the node is destroyed, a similar span must be enough to free it.
    StepFrames(100);
    EXPECT_EQ(GetGlobalText("diary"), "");
    panel->GetNode()->Destroy();
    StepFrames(110);
    EXPECT_EQ(GetGlobalText("diary"), "freed;");
}

TEST_F(KLuaUIPanelTest, TheScriptReachesItsPanelAndAPatchReachesTheBase) {
    SKIP_WITHOUT_SLOTS();
    // The patch replaces Exit on KLuaUIPanel and calls the KUIPanel version itself. The node is
    // therefore still hidden, but kExit no longer runs, which is why the diary lacks it.
    StartScripts(std::string(kDiary) +
                 "Patch(Game.KLuaUIPanel, 'Exit', function(self) Game.KUIPanel.Exit(self) Note('patch') end)");
    // Inside the script, self is the panel object, so kInit can walk from it to the node and its
    // name.
    const Ref<KLuaUIPanel> panel =
        MakePanel("function kInit() Note(self:GetNode():GetName()) end function kExit() Note('kExit') end");
    panel->Init();
    panel->Exit();
    EXPECT_FALSE(panel->GetNode()->IsActiveSelf());
    EXPECT_EQ(GetGlobalText("diary"), "Notice;patch;");
}

}  // namespace
}  // namespace selvarn
