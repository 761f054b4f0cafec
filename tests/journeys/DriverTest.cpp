/*
 * Tests the script driver itself: how it finds and taps things, how its failures read, and how it
 * keeps step with the server. The first tests run scripts on a small scene laid out here. One then
 * starts a driver on a content folder of its own, and the last runs the built program from a shell
 * and reads its exit status and its errors.
 */
#include <cstdlib>
#include <sstream>

#include <sys/wait.h>

#include "client/core/tools/KTool.h"
#include "client/net/KNetMng.h"
#include "engine/bundle/Template.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "server/TemporaryServer.h"
#include "server/content/Content.h"
#include "tests/support/EngineTest.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Each node stands for a case: a button under a lid, two buttons of the same name with different
// parents, an inactive one, a text far outside the picture and a text that is fully transparent.
constexpr std::string_view kScene = R"(
    <node name="scene" anchor="fill">
      <button name="buried" at="-300 0"/>
      <box name="lid" at="-300 0" size="120"/>
      <button name="ok" at="0 0"><text name="label">3/3 好</text></button>
      <node name="side"><button name="ok" at="300 0"/></node>
      <button name="hidden" active="false"/>
      <text at="0 2000">远处</text>
      <text color="#00000000" at="0 200">透明</text>
    </node>)";

class DriverTest : public testing::Test {
protected:
    // The members are ready before this body runs, so the driver is already there when the scene
    // is hung under the UI parent.
    DriverTest() { Template("scene", kScene).Instantiate(KTool::GetUIParent()); }

    void Run(const std::string& script) {
        std::istringstream lines(script);
        // The name passed here comes back in failures, as in "script:2:" for the second line.
        RunScript(driver, lines, "script");
    }

    // Must stay above the driver, which is built with it and destroyed before it.
    std::ostringstream output;
    Driver driver{DriverOptions::Parse({"--scene", "-"}), output};
};

TEST_F(DriverTest, TapsWhatANameMeans) {
    std::vector<std::string> clicked;
    for (const Ref<Button>& button : Scene::FindAll<Button>()) {
        // Both buttons are called ok, so the parent's name tells which one was clicked. The button
        // is captured by value because the loop's reference does not outlive its turn.
        button->onClick.Add({button, [&, button] { clicked.push_back(button->GetNode()->GetParent()->GetName()); }});
    }

    Run("tap side/ok\n\n  tap ok[1]  # a comment\ntap scene/ok[2]\ntap \"@3/3 好\"\nexpect 3/3 好\nexpect-not 远处");

    // A plain ok[1] is the first in the tree, the scene's own. scene/ok[2] also counts those
    // deeper down and so means the one in side. Tapping the label's text reaches the button that
    // holds it.
    EXPECT_THAT(clicked, ElementsAre("side", "scene", "side", "scene"));
}

TEST_F(DriverTest, AFailingCommandSaysWhereAndWhy) {
    // Each pair is a script and a part of the failure it must give. The first has two lines, to
    // show that the failing line is counted from 1.
    const std::pair<const char*, const char*> cases[] = {
        {"step 0\ntap buried", "script:2: tap buried: Canvas/UIParent/scene/buried is covered by"},
        {"wait buried 1", "is covered by Canvas/UIParent/scene/lid"},
        {"tap ok", "could be"},
        {"tap hidden", "nothing called hidden shows"},
        {"wait hidden 1", "never showed"},
        {"wait-gone lid 1", "still shows"},
        {"expect 透明", "the screen has \"3/3 好\""},
        {"expect-not 好", "a text says so"},
        {"expect-hidden lid", "shows"},
        {"type lid x", "no input field"},
        {"release", "no finger"},
        {"step soon", "not a number"},
        {"step -1", "a time is from 0"},
        {"drag lid 5", "the form is: drag NAME DX DY"},
        {"tap \"lid", "quote"},
        {"open Nothing", "no loaded bundle"},
        {"dance", "no such command"},
    };
    // All cases share one driver, so a failed command must leave it fit for the next one.
    for (const auto& failing : cases) EXPECT_THAT([&] { Run(failing.first); }, FailsWith(failing.second));
}

TEST_F(DriverTest, ALoggedErrorFailsTheCommand) {
    Scene::FindByName("side")->GetComponentInChildren<Button>()->onClick.Add([] { Log::Error("on purpose"); });

    // The tap itself succeeds. The command fails because the listener logs an error while it runs.
    EXPECT_THAT([&] { Run("tap side/ok"); }, FailsWith("an error was logged: on purpose"));
    EXPECT_TRUE(TestLog::TakeError("on purpose"));
}

TEST_F(DriverTest, TheServerAnswersBetweenTwoFramesHoweverSlowItIs) {
    KNetMng& net = KNetMng::Instance();
    bool connected = false;
    net.ConnectInfo(server::kHost, driver.GetServer().GetPort(), Unowned([&](bool success) { connected = success; }));
    driver.StepFrame();
    ASSERT_TRUE(connected);

    // Hashing a password takes far longer than a frame without drawing does.
    int replies = 0;
    net.OpEvent(KNetName::CallBack::LoginRes, Unowned([&](const Json&) { ++replies; }), true);
    for (int requests = 1; requests <= 5; ++requests) {
        net.RequireInfo(KNetName::Require::LoginReq, Json::Object({{"Account", "guest"}, {"Pwd", "secret"}}), false);
        driver.StepFrame();
        // Checked after each single frame: a reply that came one frame late would leave the count
        // at requests - 1.
        ASSERT_EQ(replies, requests);
    }
}

TEST_F(DriverTest, TheTreeHasWhatShowsInPictureCoordinates) {
    Run("tree scene");

    // The button lies at 0 0, the middle of the scene, and is 100 wide and high. Its entry gives a
    // corner: 617 + 50 and 325 + 50 make 667,375, the middle of the picture. The label fills the
    // button and so has the same numbers.
    EXPECT_THAT(output.str(), HasSubstr("  ok 617,325 100x100 tap\n    label 617,325 100x100 \"3/3 好\"\n"));
    EXPECT_THAT(output.str(), testing::Not(HasSubstr("hidden")));
}

TEST(DriverScene, APanelShowsTheAccountThatTheContentFolderGives) {
    const std::filesystem::path built = server::Content::GetBuiltFolder();
    const TemporaryFolder content;
    for (const auto& entry : std::filesystem::directory_iterator(built)) {
        const std::filesystem::path name = entry.path().filename();
        // Everything but the account file is linked. Writing through a link would change the built
        // file itself, so this one is left out and written as a real file below.
        if (name != "new_account.json") create_symlink(entry.path(), content / name);
    }
    Json start = Json::Parse(ReadFile(built / "new_account.json"));
    // Only the title of the first mail differs from the built account, so finding it on the panel
    // shows which folder was read.
    start.Find("mail")->GetElements().front().Set("Title", "another mail");
    WriteFile(content / "new_account.json", start.Dump());
    std::ostringstream output;
    std::istringstream script("wait EmailUICtr/btnGet\nexpect another mail\ntap btnGet\nwait-gone btnGet");

    Driver driver{DriverOptions::Parse({"--scene", "EmailUICtr", "--content", content.GetPath().string()}), output};

    RunScript(driver, script, "script");
}

TEST(DriverProgram, ItsExitStatusSaysWhetherThePipedScriptHeld) {
    // A piped script is called "input" in its failures, while one given as an argument goes by its
    // path. The last case fails on its options, before any command runs.
    const struct {
        const char* arguments;
        const char* command;
        int status;
        const char* says;
    } cases[] = {
        {"", "expect-shown btnSeal", 0, ""},
        {"", "expect-hidden btnSeal", 1, "input:2: expect-hidden btnSeal"},
        {"/dev/stdin", "expect-hidden btnSeal", 1, "/dev/stdin:2: expect-hidden btnSeal"},
        {"--size 1x1", "", 1, "--size is WIDTHxHEIGHT"},
    };
    const TemporaryFolder folder;
    const std::filesystem::path errors = folder.GetPath() / "errors";
    for (const auto& run : cases) {
        const std::string line =
            fmt::format("printf '#! --scene Gallery\\n{}\\n' | \"{}\" {} 2> '{}'", run.command,
                        (Platform::GetProgramFolder() / "selvarn-drive").string(), run.arguments, errors.string());
        // std::system gives a wait status, not the bare exit code. W_EXITCODE builds the same
        // form, so an end by a signal does not match either.
        EXPECT_EQ(std::system(line.c_str()), W_EXITCODE(run.status, 0)) << line;
        EXPECT_THAT(ReadFile(errors), HasSubstr(run.says));
    }
}

}  // namespace
}  // namespace selvarn
