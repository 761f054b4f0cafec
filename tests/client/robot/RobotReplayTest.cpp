/*
 * Plays machine battles in the running scene and checks what the player sees and whether they get
 * out again. A script holds rounds of actions; Begin hands it to RobotBattlingMng, WatchToTheEnd
 * steps the engine up to the result panel, and Watch takes the longer way from the request through
 * the server's reply to the hub. One test lets the server's own code fight the battles, so that
 * both ends have to agree on the format. The others build small scripts with Act, Strike and
 * MakeScript, some of them damaged on purpose.
 */
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotBattlingUICtr.h"
#include "client/robot/battle/RobotMiddleInfoUICtr.h"
#include "client/robot/skills/RobotSkillUICtr.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/Scene.h"
#include "server/content/Content.h"
#include "server/features/robot/MachineFights.h"
#include "server/robot/Rivals.h"
#include "tests/client/support/PanelTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using Actions = std::vector<Shared<JsonActionModel>>;

constexpr int kBeast = 2;
// These are values of the second number of an action, which tells what kind of action it is.
constexpr int kTick = 5, kStateChange = 6;
constexpr int kIce = JsonBuffInfo::ice;

// The numbers are side, kind and skill first; 5 to 7 are the changes of the acting side and 8 to
// 10 those of the other. Short lists are filled up with zeros, so a caller writes just the numbers
// that matter. The states given go to the other side.
Shared<JsonActionModel> Act(std::vector<int> common, std::vector<std::vector<int>> otherStates = {}) {
    const auto action = MakeShared<JsonActionModel>();
    common.resize(11);
    action->Common = std::move(common);
    action->Ebuff = std::move(otherStates);
    action->Progress = {1500, 0, 1500, 300};
    return action;
}

/// Side 1 strikes.
Shared<JsonActionModel> Strike(int damage) { return Act({1, 1, 0, 0, 0, 0, 0, 0, -damage}); }

class RobotReplayTest : public PanelTest {
protected:
    // The mode is only entered from Game, and lives on bundles that Game leaves loaded.
    RobotReplayTest() : PanelTest(eSceneType::Game) {
        LoadScene(eSceneType::Robot);
        LoadPlayer();
        KGameSetupSingleton::Instance().Init();
    }

    // Both sides are equal and start with 1000 health, the first number of Prop. WinSide is 1
    // whatever the rounds say, so a test that wants a defeat has to set it.
    static Shared<JsonMachineBattleInfo> MakeScript(std::vector<Actions> rounds) {
        const auto script = MakeShared<JsonMachineBattleInfo>();
        script->MachineId1 = script->MachineId2 = 1;
        script->HeadId1 = script->HeadId2 = 1;
        script->Prop1 = script->Prop2 = {1000, 100, 0, 60, 90, 100, 10, 20, 10, 40, 60, 15};
        script->Info = std::move(rounds);
        script->WinSide = 1;
        return script;
    }
    /// Up to the first round.
    void Begin(const Shared<JsonMachineBattleInfo>& script) {
        RobotBattlingMng::Instance().Enter(script);
        StepSeconds(2.2f);
    }
    // Gives up after 2000 steps, which is 200 seconds of game time. The assertion leaves this
    // helper but not the test that called it. The wait at the end lets the result panel settle
    // before it is tapped.
    void WatchToTheEnd(const Shared<JsonMachineBattleInfo>& script) {
        Begin(script);
        const std::string_view result = script->WinSide == 1 ? "RobotWinUICtr" : "RobotLoserUICtr";
        for (int step = 0; step < 2000 && !Find(result); ++step) engine.Step(0.1f);
        ASSERT_TRUE(Find(result));
        StepSeconds(1.2f);
    }
    /// From the request to the hub. A script that can't be read ends it at once.
    void Watch(const Json& reply) {
        RobotBattlingMng::Instance().HopeBattling(eRobotSys::Explore);
        try {
            // The error of an unreadable script comes out of this call. There is no result panel
            // to tap then, and the caller checks what is left on the screen.
            KNetMng::Instance().RunEvent(KNetName::CallBack::MachineBattleRes, reply);
        } catch (const Error&) {
            return;
        }
        for (int step = 0; step < 100 && !Find("BtnSure"); ++step) engine.Step(0.2f);
        StepSeconds(1);
        Tap("BtnSure");
    }
    static Ref<KSkelNormalCtr> Machine(std::string_view view) {
        return Find(view)->GetComponent<RobotMiddleInfoUICtr>()->GetMainPeople();
    }
};

/// What the bar of that side shows once all changes of the script have been applied.
std::string GetFinalHealth(const JsonMachineBattleInfo& script, int side) {
    const int whole = (side == 1 ? script.Prop1 : script.Prop2)[0];
    int health = whole;
    for (const Actions& round : script.Info) {
        // Damage is negative, so the changes are added. An action holds its own side's health at 5
        // and the other's at 8. Nothing is limited here, so the script itself must not go below
        // zero or above the whole.
        for (const auto& action : round) health += action->Common[action->GetSide() == side ? 5 : 8];
    }
    return fmt::format("{}/{}", health, whole);
}

TEST_F(RobotReplayTest, EveryKindOfMachineFightsItsBattlesToTheEndAtBothSpeeds) {
    const server::Content content{server::Content::GetBuiltFolder()};
    const server::SkillBook book(content.tables);
    const auto skills = content.tables.GetAll("robot_skill");
    for (int seed = 0; seed < 12; ++seed) {
        server::Contestant one = server::MakeContestant(content.tables, {.level = 10, .care = 60});
        server::Contestant two = one;
        // The first nine seeds pair each of the three machines with each other and itself; seed 5,
        // for example, gives 3 against 2.
        one.machineId = seed % 3 + 1;
        two.machineId = seed / 3 % 3 + 1;
        one.skills = two.skills = {{TplRobotSkill::chongsheng, 9}};
        for (int slot = 1; slot < 6; ++slot) {
            // The two sides walk through the skill table with different strides and wrap around at
            // its end, so they meet with different sets.
            one.skills.push_back({skills[(seed * 6 + slot) % skills.size()].Get<int>("id"), 3});
            two.skills.push_back({skills[(seed * 5 + slot * 3) % skills.size()].Get<int>("id"), 3});
        }
        const auto script = MakeShared<JsonMachineBattleInfo>();
        // The server writes the battle as JSON and the client's record reads it, as in a real
        // reply.
        ReadJson(server::WriteBattle(one, two, server::FightOut(book, one, two, seed)), *script);
        // Seeds 3, 7 and 11 are beast battles. Being odd, they run at speed 2.
        script->battleType = seed % 4 == 3 ? kBeast : 0;
        KGameSetupSingleton::Instance().SetRobotSpeed(seed % 2 + 1);

        WatchToTheEnd(script);
        EXPECT_EQ(TextOf("topleft/health/texHp"), GetFinalHealth(*script, 1)) << "seed " << seed;
        EXPECT_EQ(TextOf("topright/health/texHp"), GetFinalHealth(*script, 2)) << "seed " << seed;
        // Side 1 stands on the left, so its victory leaves the right machine dead.
        EXPECT_TRUE(Machine(script->WinSide == 1 ? "middleright" : "middleleft")->PlayingAnim("dead"));
        Tap("BtnSure");
    }
}

TEST_F(RobotReplayTest, ALongScriptDoesNotPileUpCalls) {
    constexpr int kActions = 20'000;
    // All entries point to the same action, which changes nothing. 20,000 of them have to pass
    // within the 200 seconds of WatchToTheEnd, and playing them by nested calls would use up the
    // stack. The strike afterwards shows that the end was reached.
    Actions ticks(kActions, Act({2, kTick, JsonBuffInfo::liuxie}));
    WatchToTheEnd(MakeScript({ticks, {Strike(1000)}}));
    EXPECT_EQ(TextOf("topright/health/texHp"), "0/1000");
}

TEST_F(RobotReplayTest, WhatIsDamagedOrUnknownInAScriptIsLeftOut) {
    // Made without Act, so its list of numbers is empty rather than filled with zeros.
    const auto noNumbers = MakeShared<JsonActionModel>();
    const auto noSide = Act({7, 1});
    const auto unknownSkill = Act({1, 1, 9999, 0, 0, 0, 0, 0, -100});
    AddRows(eTplType::RobotSkill, R"([{"id": 7, "skillId": "freeze"}])");
    const auto noAttack = Act({1, 1, 7, 0, 0, 0, 0, 0, -100});
    WatchToTheEnd(MakeScript({{}, {noNumbers, nullptr}, {noSide, unknownSkill, noAttack}, {Strike(200)}}));
    // The two strikes with an unusable skill still cost 100 each, and the last one 200. What is
    // left out is their display, not their damage.
    EXPECT_EQ(TextOf("topright/health/texHp"), "600/1000");
    Tap("BtnSure");

    const auto numberless = MakeScript({{Strike(200)}});
    // The bars have to cope with a side that has no numbers and one whose health is smaller than
    // the strike.
    numberless->Prop1.clear();
    numberless->Prop2 = {1};
    WatchToTheEnd(numberless);
    Tap("BtnSure");
    EXPECT_TRUE(Find("RobotMainUICtr"));
}

/// All values of a tree, the whole first.
void ListValues(Json& json, std::vector<Json*>& values) {
    // A parent comes before its children. The pointers lead into the tree itself, so overwriting a
    // value ends the life of those below it.
    values.push_back(&json);
    if (json.IsArray()) {
        for (Json& element : json.GetElements()) ListValues(element, values);
    }
    if (json.IsObject()) {
        for (auto& [key, value] : json.GetMembers()) ListValues(value, values);
    }
}

TEST_F(RobotReplayTest, NoDamageToAScriptStrandsThePlayer) {
    RobotMng::Instance().Init();
    KGameSetupSingleton::Instance().SetRobotSpeed(2);
    const auto poison = Act({1, 1, 44, 0, 2, 0, -20, 0, -100, 0, 5}, {{JsonBuffInfo::zhongdu, 5000, 0, 1}});
    // The strike takes 100 and the poison 900, which is just the whole health of side 2.
    const auto script = MakeScript({{poison, Act({2, kTick, JsonBuffInfo::zhongdu, 0, 0, -900})}});
    // Lists that stayed empty would offer no values to damage, so skills, awards and equipment are
    // filled in.
    script->Skill1 = script->Skill2 = {{44, 1}};
    script->Awards = {MakeShared<JsonItemModel>(30002, 5)};
    script->Equips = {MakeShared<JsonEquipModel>(1)};
    const Json whole = Json::Object({{"BattleInfo", script}, {"BattleType", 0}});
    // Wrong in different ways: missing, negative, huge, of another type, empty, and a list of
    // mixed contents.
    const Json junk[] = {nullptr, -1, std::numeric_limits<int>::max(), "x", Json::Array(), Json::Array({7, nullptr})};

    // The number of places is known after the first listing; starting with 1 lets the loop begin.
    // The listing precedes the damage, so the count stays the same in each pass.
    for (std::size_t place = 0, count = 1; place < count; ++place) {
        for (const Json& damage : junk) {
            // A fresh copy each time, so that one value is damaged at once and the rest is intact.
            Json body = whole;
            std::vector<Json*> values;
            ListValues(body, values);
            count = values.size();
            *values[place] = damage;
            SCOPED_TRACE(body.Dump());
            Watch(body);
            // Either panel left behind would keep the player from the hub.
            ASSERT_FALSE(Find("LoadingUICtr") || Find("RobotBattlingUICtr"));
        }
    }
    EXPECT_TRUE(TestLog::TakeError("there is no picture"));
}

TEST_F(RobotReplayTest, WhateverComesInPlaceOfABattleUncoversTheScreen) {
    RobotMng::Instance().Init();
    KNetMng& net = KNetMng::Instance();
    for (const char* message : {KNetName::CallBack::WarningRes, KNetMng::strBreakConnect}) {
        RobotBattlingMng::Instance().HopeBattling(eRobotSys::Explore);
        EXPECT_TRUE(Find("LoadingUICtr"));
        net.RunEvent(message, Json::Object({{"Msg", ""}}));
        EXPECT_FALSE(Find("LoadingUICtr")) << message;
    }
    RobotBattlingMng::Instance().HopeBattling(eRobotSys::Explore);
    // A reply without the battle itself raises an error, but the loading panel must be gone all
    // the same.
    EXPECT_THROW(net.RunEvent(KNetName::CallBack::MachineBattleRes, Json::Object({{"BattleType", 1}})), Error);
    EXPECT_FALSE(Find("LoadingUICtr"));
}

TEST_F(RobotReplayTest, AFightThatArrivesDuringAnotherTakesItsPlace) {
    // While that still loads, it waits for its own bundles and the whole bar.
    for (int fight = 0; fight < 2; ++fight) {
        const auto script = MakeScript({{Strike(1)}});
        script->battleType = kBeast;
        // No step lies between the two calls, so the second one meets the first still loading.
        RobotBattlingMng::Instance().Enter(script);
    }
    StepSeconds(1);
    EXPECT_FALSE(Find("RobotBattlingUICtr"));
    StepSeconds(1.2f);
    EXPECT_TRUE(Find("RobotBattlingUICtr"));

    // At every stage of an action.
    for (int stage = 0; stage < 8; ++stage) {
        Begin(MakeScript({{Strike(1)}, {Strike(2)}, {Strike(3)}}));
        while (TextOf("topright/health/texHp") == "1000/1000") engine.Step(0.1f);
        // Starts from the first visible change of health and reaches up to 1.4 seconds past it.
        StepSeconds(0.2f * static_cast<float>(stage));
        WatchToTheEnd(MakeScript({{Strike(300)}}));
        // 700 is the new strike alone. A leftover action of the fight before would show as 1, 2 or
        // 3 points less.
        EXPECT_EQ(TextOf("topright/health/texHp"), "700/1000");
        Tap("BtnSure");
    }
}

TEST_F(RobotReplayTest, AMachineThawsWhenItsStateEnds) {
    const auto freeze = Act({1, 1, 0, 0, 0, 0, 0, 0, -10}, {{kIce, 3000, 0, 1}});
    const auto thaw = Act({2, kStateChange});
    // A remaining time of 0 takes the state away. The thawing side acts itself, so the state is in
    // its own list.
    thaw->Sbuff = {{kIce, 0, 0, 1}};
    Begin(MakeScript({{freeze}, {Strike(10)}, {thaw}, {Strike(10)}, {Strike(10)}}));

    const Ref<KSkelNormalCtr> machine = Machine("middleright");
    // Waits up to ten seconds for the wanted state and tells whether it came.
    const auto stepUntil = [&](bool frozen) {
        for (int step = 0; step < 100 && machine->PlayingAnim("freeze") != frozen; ++step) engine.Step(0.1f);
        return machine->PlayingAnim("freeze") == frozen;
    };
    EXPECT_TRUE(stepUntil(true));
    EXPECT_TRUE(Find("topright/buff/robotBuffItem"));
    // The icon and the frozen pose have to go together, so the pose is checked in the moment the
    // icon has vanished.
    for (int step = 0; step < 100 && Find("topright/buff/robotBuffItem"); ++step) engine.Step(0.1f);
    EXPECT_FALSE(machine->PlayingAnim("freeze"));
}

TEST_F(RobotReplayTest, TheResultShowsWhatWasWonAndOnlyItsButtonLeavesIt) {
    const auto script = MakeScript({});
    script->Awards = {MakeShared<JsonItemModel>(30002, 5), MakeShared<JsonItemModel>(30003, 6)};
    script->Equips = {MakeShared<JsonEquipModel>(1)};
    const auto countGoods = [] {
        // Empty cells exist too and aren't counted.
        return std::ranges::count_if(Scene::FindAll<GoodUICtr>(), [](const auto& cell) { return cell->HaveGood(); });
    };
    Begin(script);
    // Opened in the middle of the battle, the explanation must not stay over the result.
    RobotSkillUICtr::OpenInfo({1, 1});
    StepSeconds(2);
    EXPECT_FALSE(Find("RobotSkillUICtr"));
    // Two awards and one piece of equipment. The tap beside the button must not close them.
    EXPECT_EQ(countGoods(), 3);
    TapAt({-600, 300});
    EXPECT_TRUE(Find("RobotWinUICtr"));
    Tap("BtnSure");
    EXPECT_TRUE(Find("RobotMainUICtr"));

    script->WinSide = 2;
    WatchToTheEnd(script);
    // The same script lost shows one cell less than when it was won.
    EXPECT_EQ(countGoods(), 2);
}

TEST_F(RobotReplayTest, ASkillIsExplainedAtItsLevel) {
    AddRows(eTplType::RobotSkill, R"([{"id": 1, "name": "叠浪", "type": 2, "tigger": "命中后", "prob": 0.5, "mp": 20,
        "upgradeType": 1, "upgradeNum": 0.3, "desc": "造成伤害"}])");
    RobotSkillUICtr::OpenInfo({1, 3});
    EXPECT_EQ(TextOf("texName"), "叠浪(3级)");
    EXPECT_EQ(TextOf("texType"), "技能类型:追击技能");
    EXPECT_EQ(TextOf("texUse"), "能量消耗:20");
    // 0.5 plus 0.3 for each of the two levels above the first makes 1.1, and the text doesn't stop
    // at 100%.
    EXPECT_EQ(TextOf("texRange"), "发动几率:110%");

    // A question that comes up meanwhile can be answered.
    CommonSureUICtr::ShowInfo("", "重连");
    StepSeconds(1);
    TapText("重连");
    EXPECT_FALSE(Find("CommonSureUICtr"));
}

}  // namespace
}  // namespace selvarn
