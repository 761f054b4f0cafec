// From the patch's source to the player's screen: the packer, the update server, the hot update and the scripts.

#include <iostream>
#include <sstream>

#include "client/assets/LuaMng.h"
#include "client/assets/update/VersionFiles.h"
#include "engine/base/Strings.h"
#include "engine/bundle/Archive.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/platform/Crypto.h"
#include "engine/script/Woven.h"
#include "server/TemporaryServer.h"
#include "tests/journeys/RunTest.h"
#include "tests/support/EngineTest.h"
#include "tests/support/SkipWithoutSlots.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"
#include "tools/packer/Packer.h"

namespace selvarn {
namespace {

// The same string is the bundle's path on the update server, its key in fileInfo.txt and the part
// of the HTTP path that HasFetchedHotfix() looks for.
constexpr const char* kHotfix = "common/hotfix";
constexpr const char* kStartUp = "wait LoadingUICtr\nwait-gone LoadingUICtr\n";
// The original is fetched before the patch is laid over it, so that the new function can still
// call it.
constexpr const char* kPatch = R"lua(
    local show = Original(Game.KMoveInfoMng, "ShowInfo(std::string)")
    Patch(Game.KMoveInfoMng, "ShowInfo(std::string)", function(self, text) show(self, "patch 1: " .. text) end))lua";

class HotPatchTest : public testing::Test {
protected:
    void Publish(const std::string& main) const {
        // The patch folder is laid out like the content folder and packed together with it, so the
        // script goes through the same packing and signing as the game's own content.
        WriteFile(folder / "patch/scripts/CommonHotfix/main.lua", main);
        packer::Pack({.contentFolders = {CONTENT_FOLDER, folder / "patch"},
                      .publishFolder = folder / "published",
                      .smallVersion = 1000,
                      .keyFile = SIGNING_KEY});
    }

    /// Does what someone could who has the update server but not the key.
    void Tamper(std::string_view from, std::string_view to) const {
        // Needs a folder that Publish() has filled. It unpacks the hotfix bundle, replaces the
        // text in its entries, packs it again and corrects the file list.
        const std::filesystem::path served = folder / "published/AssetBundles/Linux";
        const Archive original(ReadFile(served / kHotfix));
        BundleWriter writer(kHotfix);
        for (const std::string& entry : original.GetEntries()) {
            // These two describe the bundle itself and are not content to be copied over. The
            // writer already has the name.
            if (entry == Bundle::kNameEntry || entry == Bundle::kDependenciesEntry) continue;
            writer.Add(entry, ReplaceAll(original.Read(entry), from, to));
        }
        const std::string bytes = writer.Write();
        WriteFile(served / kHotfix, bytes);

        // The list gets the digest and the length of the new bytes. The download then matches its
        // entry, and only the signature is left to tell the difference.
        const auto files = Json::Parse(ReadFile(served / "fileInfo.txt")).As<KFileInfos>();
        *files.GetFileInfo(kHotfix) = {kHotfix, Md5Hex(bytes), std::ssize(bytes)};
        WriteFile(served / "fileInfo.txt", ToJson(files).Dump());
    }

    // The driver is created here and not with the fixture, because the update folder must be
    // published before the client starts and looks for updates.
    void Start() { driver.emplace(DriverOptions{.updates = folder / "published"}, std::cout); }

    void Play(const std::string& commands) {
        std::istringstream lines(commands);
        RunScript(*driver, lines, "journey");
    }

    bool HasFetchedHotfix() {
        const auto isHotfix = [](const std::string& path) { return Contains(path, kHotfix); };
        return std::ranges::any_of(driver->GetServer().TakeHttpPaths(), isHotfix);
    }

    // Declared before the driver and so destroyed after it, since the driver's server hands out
    // files from this folder.
    TemporaryFolder folder;
    std::optional<Driver> driver;
};

TEST_F(HotPatchTest, APublishedPatchChangesWhatIsOnTheScreen) {
    SKIP_WITHOUT_SLOTS();
    Publish(kPatch);
    // Packing it anew without a change does no harm, so below it is the changed byte that counts.
    Tamper("patch 1", "patch 1");
    Start();
    Play(kStartUp);
    // Shows that the script came from the update server and not from content that was there
    // already.
    EXPECT_TRUE(HasFetchedHotfix());
    // The back key makes the game show a hint through ShowInfo, and the patched method puts "patch
    // 1: " in front of the same text.
    Play("back\nstep 0.3\nexpect \"patch 1: 双击退出游戏\"\n");
    driver->Stop();
}

TEST_F(HotPatchTest, WithOneByteChangedItChangesNothing) {
    SKIP_WITHOUT_SLOTS();
    Publish(kPatch);
    // One digit for another keeps the length, so the content differs in a single byte.
    Tamper("patch 1", "patch 2");
    Start();
    // The refused bundle is logged as an error, which breaks off the start-up script. Once that
    // error is taken from the log, the script is resumed below from the point where the loading
    // screen goes.
    EXPECT_THAT([&] { Play(kStartUp); }, FailsWith("no valid signature"));
    EXPECT_TRUE(TestLog::TakeError("no valid signature"));
    // The bundle was downloaded, so it was refused for what is in it and not simply missed.
    EXPECT_TRUE(HasFetchedHotfix());
    Play("wait-gone LoadingUICtr\nback\nstep 0.3\nexpect 双击退出游戏\n");
    EXPECT_THAT(Sight().GetTexts(), testing::Each(testing::Not(testing::HasSubstr("patch"))));
    driver->Stop();
}

TEST(ScriptNamesTest, EveryMethodThatScriptsRelyOnIsThere) {
    SKIP_WITHOUT_SLOTS();
    Driver driver({.scene = "-"}, std::cout);
    const ScriptEnv& scripts = LuaMng::Instance().LuaEnv();
    int count = 0;
    for (const std::string& line : Split(ReadFile(CONTENT_FOLDER "/../docs/script-names.md"), "\n")) {
        if (!line.starts_with("| `")) continue;
        // The class, and then its methods, are every other part.
        const std::vector<std::string> parts = Split(line, "`");
        // A line such as | `A` | `B`, `C` | splits at the backticks into "| ", A, " | ", B, ", ",
        // C and " |". The class is part 1 and the methods are parts 3 and 5.
        for (std::size_t i = 3; i < parts.size(); i += 2, ++count) {
            // The assignment only looks the method up and does not call it, so no object is
            // needed.
            EXPECT_NO_THROW(scripts.Run("method = Game." + parts.at(1) + "." + parts[i], "docs/script-names.md"))
                << "If another class has it now, give that to kDividedClasses in client/assets/LuaMng.cpp.";
        }
    }
    // If the table's layout changed, no line would match and the loop would check nothing.
    EXPECT_GT(count, 0);
    driver.Stop();
}

// Unlike HastyTapsTest it does not start the run by itself, so that patches can be laid before the
// run begins.
class PatchedRunTest : public RunTest {};

TEST_F(PatchedRunTest, ScriptsCallAndPatchTheMethodsOfDividedClassesWhereTheyKnowThem) {
    SKIP_WITHOUT_SLOTS();
    const ScriptEnv& scripts = LuaMng::Instance().LuaEnv();
    // Each wrapper checks that it got an object of the class the script named, strikes its own
    // method off the list and passes the call on. Whatever is still listed at the end was never
    // called through its patch.
    scripts.Run(R"(
        unused = {GetHurt = "BattleActorCtr", FinishMapEvent = "DreamMapMng", AddCard = "DreamPlayerMng",
                  GetHeroItem = "GamePlayerMng", StartPlayCard = "MapBattlingUICtr"}
        for name, class in pairs(unused) do
            local original = Original(Game[class], name)
            Patch(Game[class], name, function(self, ...)
                assert(IsA(self, Game[class]), name)
                unused[name] = nil
                return original(self, ...)
            end)
        end)",
                "test");
    Start();
    Meet(eMapEventType::Fighting);
    Run("fight");
    // The methods that a fight need not reach are called from here, before the list is checked for
    // being empty. Then GetTpl is patched for TplHero alone: asked for 1 it finds 2, while
    // TplWeapon still finds 1. Patching with nil takes the patch away again.
    scripts.Run(R"(
        local account, team = Game.GamePlayerMng.Instance(), Game.DreamPlayerMng.Instance()
        assert(not account:GetHeroItem(0))
        local cards = #team:GetAllCards()
        team:AddCard(team:GetAllCards()[1])
        assert(#team:GetAllCards() == cards + 1)
        assert(not next(unused), next(unused))

        local find = Original(Game.TplHero, "GetTpl")
        Patch(Game.TplHero, "GetTpl", function(id) return find(id + 1) end)
        assert(Game.TplHero.GetTpl(1).id == 2 and Game.TplWeapon.GetTpl(1).id == 1)
        Patch(Game.TplHero, "GetTpl", nil)
        assert(Game.TplMeridianProps.GetTpl(1).id == 1)
        Game.KAudioSingleton.Instance():PlayEffectAudioByIndex(Game.KAudioName.dream_win))",
                "test");
}

TEST_F(PatchedRunTest, AScriptThatPassesEveryCallOnChangesNothing) {
    SKIP_WITHOUT_SLOTS();
    // The path may have dots in it, for a class inside another one: "A.B" is followed from Game to
    // Game.A and on to Game.A.B.
    LuaMng::Instance().LuaEnv().Run(R"(function PassOn(path, key)
            local class = Game
            for name in path:gmatch('[^.]+') do class = class[name] end
            local original = Original(class, key)
            Patch(class, key, function(...) return original(...) end)
        end)",
                                    "test");
    const ScriptFunction passOn = LuaMng::Instance().GetLuaFunction("PassOn");
    for (const ScriptBinding* binding : woven::GetBindings()) {
        for (const ScriptMember& member : std::span(binding->members, binding->memberCount)) {
            // Left out are members without a slot, those that cannot be called, and constructors.
            if (!member.slot || !member.callable || member.role == ScriptRole::Constructor) continue;
            // A script gets a copy of such a number or list, so what is then written to it is lost.
            const ScriptParameter& result = member.result;
            if (result.passing == ScriptPassing::Write && result.type->kind != ScriptKind::Class) continue;
            // The key is the name with its signature, as in "ShowInfo(std::string)", so methods
            // that share a name are patched one by one.
            passOn(std::vector<Value>{binding->name, std::string(member.name) + member.signature});
        }
    }
    // From here on the patched calls make a detour through the script, and menus, run and fight
    // must go as they do without it.
    Run("open EventUICtr\nback");
    Start();
    Meet(eMapEventType::Fighting);
    Run("fight");
}

TEST(ScriptChannelTest, AScriptAsksTheServerAndHearsItsAnswer) {
    SKIP_WITHOUT_SLOTS();
    Driver driver({.scene = "-"}, std::cout);
    ScriptEnv& scripts = LuaMng::Instance().LuaEnv();
    // The server's port is known only once it runs, so the script gets it as a global.
    scripts.GetGlobals().Set("port", driver.GetServer().GetPort());
    // Once connected, the script sends its first request. The answer calls hear, which counts it,
    // takes itself off the list and sends the request again. If it stayed on the list, each answer
    // would lead to another request.
    scripts.Run(R"(
        local net = Game.KNetMng.Instance()
        local request = '{"GetServerTimeReq":{}}'
        answers = 0
        local function hear(body)
            assert(body:find('^{"'), body)
            answers = answers + 1
            net:RemoveEventLua("GetServerTimeRes", hear)
            net:RequreInfoLua(request, false)
        end
        net:OpEventLua("GetServerTimeRes", hear)
        net:ConnectInfo("127.0.0.1", port, function(connected) net:RequreInfoLua(request, not connected) end))",
                "test");
    driver.Step(1);
    // Two requests but one counted answer: the second came when nobody was listening any more.
    EXPECT_EQ(driver.GetServer().TakeRequests().size(), 2U);
    EXPECT_EQ(scripts.GetGlobals().Get("answers").As<int>(), 1);
    driver.Stop();
}

}  // namespace
}  // namespace selvarn
