// Whatever befalls the connection, and wherever, a player who goes on ends each stage with exactly the account that an
// undisturbed one has: nothing is lost, and nothing is granted twice.

#include <map>
#include <set>

#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "server/TemporaryServer.h"
#include "tests/journeys/connection/CompactRun.h"
#include "tests/support/EngineTest.h"
#include "tools/driver/RunShortcuts.h"

namespace selvarn {
namespace {

using testing::Combine;
using testing::Range;
using testing::Values;
using Stage = CompactRun::Stage;

/// No stage has more messages.
constexpr int kLongestStage = 18;

/// The stored account after each stage of an undisturbed run. It is played once for all the cases of a process.
std::vector<Json> PlayUndisturbed(eChapter chapter) {
    // Lives as long as the process. An entry is made only after the whole chapter has been played,
    // so a run that throws leaves no half list behind.
    static std::map<eChapter, std::vector<Json>> played;
    if (played.contains(chapter)) return played.at(chapter);
    CompactRun run;
    std::vector<Json> accounts;
    for (const Stage& stage : run.GetStages(chapter)) {
        run.Play(stage);
        accounts.push_back(run.GetStoredAccount());
    }
    return played[chapter] = accounts;
}

// Plays a chapter stage by stage under faults and holds the result of each stage against the list
// from the undisturbed run. The tests set the hooks, run.proxy.plan, run.onLook or run.onBreak,
// and hand PlayAll the way to play a stage.
class DisturbedRunTest : public testing::Test {
protected:
    explicit DisturbedRunTest(eChapter chapter) : chapter(chapter), undisturbed(PlayUndisturbed(chapter)) {}

    /// Plays every stage with `play`, and checks what it leaves.
    void PlayAll(const std::function<void(const Stage&)>& play) {
        // Both lists come from GetStages of the same chapter, so the account at a place belongs to
        // the stage at that place.
        auto expected = undisturbed.begin();
        for (const Stage& stage : run.GetStages(chapter)) {
            const auto story = [&] { return fmt::format("in \"{}\", after {}", stage.name, fmt::join(struck, ", ")); };
            struck.clear();
            try {
                play(stage);
            } catch (const Error& error) {
                // Ends the walk as well, since the later stages build on this one.
                FAIL() << error.what() << " " << story();
            }
            // The stored account is held against the undisturbed one first, then the client
            // against the server, as the client could differ from an account that is stored
            // correctly.
            ASSERT_EQ(FindDifference(run.GetStoredAccount(), *expected++), "") << story();
            ASSERT_EQ(run.CompareGameWithServer(), "") << story();
        }
    }

    const eChapter chapter;
    // Members are made in the order of their declaration, so the undisturbed run, if it has to be
    // played, is over and destroyed before the run below comes into being. Moving the fields would
    // have two games at once.
    const std::vector<Json> undisturbed;
    CompactRun run;
    /// Where the connection has failed in this stage.
    std::vector<std::string> struck;
};

TEST(CompactRunTest, SendsEveryKindOfMessageOfARun) {
    CompactRun run;
    std::set<std::string> kinds;
    int count = 0;
    // Sees the messages of both directions, so kinds gathers requests and replies, while count
    // takes only those that IsOfStage accepts.
    run.proxy.plan = [&](const std::string& name) {
        kinds.insert(name);
        if (IsOfStage(name)) ++count;
        return eFault::None;
    };
    for (const Stage& stage : run.GetStages(eChapter::Whole)) {
        count = 0;
        run.Play(stage);
        // The ranges of the big suites below rest on this limit: a longer stage would have places
        // that no case strikes.
        EXPECT_LE(count, kLongestStage) << stage.name;
    }
    using namespace KNetName::Require;
    using namespace KNetName::CallBack;
    EXPECT_THAT(kinds,
                testing::IsSupersetOf<std::string>(
                    {EnterDreamlandReq, InitDreamlandFloorReq, SetDreamlandOpInfoReq, SetDreamlandPlayerInfoReq,
                     KNetName::Require::DefeatBoss, FinishHeTong, DreamlandSighInReq, DreamlandDefeatReq,
                     EndDreamlandReq, GetAwardRes, ChangeAPRes, ChangeDiamondRes, AddItemRes, ProgressChangeRes}));
    EXPECT_FALSE(kinds.contains(WarningRes));
}

class BrokenConnectionTest : public DisturbedRunTest, public testing::WithParamInterface<eChapter> {
protected:
    BrokenConnectionTest() : DisturbedRunTest(GetParam()) {}
};

TEST_P(BrokenConnectionTest, EveryMessageMayArriveLateAndInPieces) {
    run.proxy.plan = [](const std::string&) { return eFault::Split; };
    PlayAll([&](const Stage& stage) { run.Play(stage); });
}

// So each attempt at a stage gets one message further than the last, and the reconnection is cut as well.
TEST_P(BrokenConnectionTest, EveryKindOfMessageMayBeCutAtItsFirstTry) {
    // The list struck is also the memory of what was cut. PlayAll clears it, so a name is cut once
    // per stage and passes from the second time on, without which the stage could never end.
    run.proxy.plan = [&](const std::string& name) {
        if (std::ranges::count(struck, name) > 0) return eFault::None;
        struck.push_back(name);
        return eFault::Cut;
    };
    PlayAll([&](const Stage& stage) { run.Play(stage); });
}

TEST_P(BrokenConnectionTest, TheConnectionMayDropOnEveryScreen) {
    run.onLook = [&](const std::string& panel) {
        // Strikes each panel once per stage, and only when no message is under way, so the drop
        // hits an idle connection.
        if (!run.proxy.IsQuiet() || std::ranges::count(struck, panel) > 0) return;
        struck.push_back(panel);
        run.proxy.Cut();
        run.driver.Step(0.2f);
    };
    PlayAll([&](const Stage& stage) { run.Play(stage); });
}

TEST_P(BrokenConnectionTest, TheServerMayRestartAfterEveryStage) {
    PlayAll([&](const Stage& stage) {
        run.Play(stage);
        run.RestartServer();
        // The game has to settle with the restarted server before the accounts are compared.
        run.ComeToRest();
    });
}

// Slow, so only on request: see docs/dreamland.md.
TEST_P(BrokenConnectionTest, DISABLED_TheGameMayRestartAfterEveryStage) {
    PlayAll([&](const Stage& stage) {
        run.Play(stage);
        run.RestartGame();
        run.Resume();
    });
}

INSTANTIATE_TEST_SUITE_P(, BrokenConnectionTest, Values(eChapter::Cells, eChapter::Floors, eChapter::Defeats),
                         [](const auto& info) { return std::string(EnumName(info.param)); });

/// What happens before the game has its connection back.
SELVARN_ENUM(eSequel, Nothing, ServerRestarts, GameRestarts);

/// The fault befalls the message at that place of each stage, counted from 1.
using Mishap = std::tuple<eChapter, eFault, int, eSequel>;

class OneMessageTest : public DisturbedRunTest, public testing::WithParamInterface<Mishap> {
protected:
    OneMessageTest() : DisturbedRunTest(std::get<eChapter>(GetParam())) {}
};

TEST_P(OneMessageTest, TheRunEndsAsAnUndisturbedOne) {
    const Mishap& mishap = GetParam();
    // Called when the connection breaks, so the restart falls before the reconnection; with
    // Nothing the game merely reconnects.
    run.onBreak = [&] {
        if (std::get<eSequel>(mishap) == eSequel::ServerRestarts) run.RestartServer();
        if (std::get<eSequel>(mishap) == eSequel::GameRestarts) run.RestartGame();
    };
    int count = 0;
    run.proxy.plan = [&](const std::string& name) {
        // Messages that IsOfStage rejects are not counted, as the || stops before ++count. The
        // count goes on after the hit, so with place 3 the third message is struck, and the fourth
        // and later ones, those of a repeated attempt included, get through.
        if (!IsOfStage(name) || ++count != std::get<int>(mishap)) return eFault::None;
        struck.push_back(name);
        return std::get<eFault>(mishap);
    };
    PlayAll([&](const Stage& stage) {
        // Starts the count again, so the fault falls on each stage that has enough messages and
        // not just on the first.
        count = 0;
        run.Play(stage);
    });
}

// Gives names such as Cells_TearAt4_ServerRestarts, which can serve as a filter to run one case.
std::string Describe(const testing::TestParamInfo<Mishap>& info) {
    const auto [chapter, fault, place, sequel] = info.param;
    return fmt::format("{}_{}At{}_{}", EnumName(chapter), EnumName(fault), place, EnumName(sequel));
}

// The few cases of an ordinary run, each with another kind of fault. GoogleTest leaves out the
// suites below, whose names begin with DISABLED_, unless it is asked for them.
INSTANTIATE_TEST_SUITE_P(Some, OneMessageTest,
                         Values(Mishap{eChapter::Cells, eFault::Tear, 4, eSequel::ServerRestarts},
                                Mishap{eChapter::Floors, eFault::Cut, 1, eSequel::Nothing},
                                Mishap{eChapter::Floors, eFault::Stall, 3, eSequel::Nothing},
                                Mishap{eChapter::Defeats, eFault::Mute, 3, eSequel::Nothing}),
                         Describe);

// Some minutes of work, so only on request: see docs/dreamland.md.
INSTANTIATE_TEST_SUITE_P(DISABLED_AllFaults, OneMessageTest,
                         Combine(Values(eChapter::Whole),
                                 Values(eFault::Cut, eFault::Tear, eFault::Mute, eFault::Stall, eFault::Delay),
                                 Range(1, kLongestStage + 1), Values(eSequel::Nothing)),
                         Describe);
// Two kinds of restart at 18 places make 36 cases; the suite above has 5 faults at 18 places,
// which is 90.
INSTANTIATE_TEST_SUITE_P(DISABLED_AllRestarts, OneMessageTest,
                         Combine(Values(eChapter::Whole), Values(eFault::Cut), Range(1, kLongestStage + 1),
                                 Values(eSequel::ServerRestarts, eSequel::GameRestarts)),
                         Describe);

/// A player who goes on before the game has noticed that its connection is gone.
class HastyPlayerTest : public testing::Test {
protected:
    /// Picks a herb, whose cell the server confirms. The team's save and all after it are lost.
    void LoseAStepUnnoticed() {
        run.Play(run.Enter("enter"));
        before = run.GetStoredAccount();
        run.proxy.plan = [](const std::string& name) {
            return name == KNetName::Require::SetDreamlandPlayerInfoReq ? eFault::Stall : eFault::None;
        };
        // Only begins the visit: Play would see the stage through, and the loss would not stay
        // unnoticed.
        run.Visit("herb", eMapEventType::Drug).begin();
        run.driver.Step(0.1f);
        // Later messages pass again, so that the reconnection can succeed.
        run.proxy.plan = {};
    }

    void ExpectTheStepUndone() {
        run.Run("wait @重连");
        run.ComeToRest();
        run.Resume();
        // The account has to be the one from before the herb, so even the cell that the server had
        // confirmed is taken back.
        EXPECT_EQ(FindDifference(run.GetStoredAccount(), before), "");
        EXPECT_EQ(run.CompareGameWithServer(), "");
    }

    CompactRun run;
    Json before;
};

TEST_F(HastyPlayerTest, AFightThatFollowsALostStepIsCalledOff) {
    LoseAStepUnnoticed();
    MeetEvent(run.driver, eMapEventType::Fighting);
    ExpectTheStepUndone();
    run.Play(run.Visit("fight", eMapEventType::Fighting));
}

TEST_F(HastyPlayerTest, ARunThatIsLeftAfterALostStepIsContinuedWithoutIt) {
    LoseAStepUnnoticed();
    run.driver.Step(0.6f);
    run.driver.GetFinger().TapAt({1, 1});  // Closes the loot's popup.
    run.Run("step 0.2\n tap BtnResetMap");
    ExpectTheStepUndone();
}

TEST_F(HastyPlayerTest, TheLoadingScreenDoesNotSwallowTheOfferToReconnect) {
    const Stage enter = run.Enter("enter");
    run.proxy.Cut();
    // A single frame leaves the game hardly any time to react before the entry starts, so the
    // offer has to come up in spite of the loading screen.
    run.driver.StepFrame();
    run.Play(enter);
    EXPECT_EQ(run.CompareGameWithServer(), "");
}

TEST_F(HastyPlayerTest, GivingUpLeadsToTheLobbyWhetherItsRequestOrItsReplyIsLost) {
    // With the request lost the server still holds the run; with the reply lost it has ended it
    // already. Both must come to the same lobby and an account without a run.
    for (const std::string lost : {KNetName::Require::EndDreamlandReq, KNetName::CallBack::EndDreamlandRes}) {
        run.Play(run.Enter("enter"));
        run.Play(run.Leave("leave"));
        run.proxy.plan = [&](const std::string& name) { return name == lost ? eFault::Cut : eFault::None; };
        run.Run("tap shaolin\n step 0.5\n tap CommonSureUICtr/BtnTwo\n wait @重连");
        run.proxy.plan = {};
        run.ComeToRest();
        run.Run("expect-shown DreamModelSelectUICtr");
        EXPECT_TRUE(run.GetStoredAccount()["DreamlandData"].IsNull()) << lost;
        EXPECT_EQ(run.CompareGameWithServer(), "") << lost;
    }
}

TEST_F(HastyPlayerTest, ALateRefusalOfSomethingElseDoesNotCallOffTheRun) {
    run.proxy.plan = [](const std::string& name) {
        return name == KNetName::CallBack::WarningRes ? eFault::Delay : eFault::None;
    };
    constexpr int kNoSuchReward = 99;
    // Asks for a reward that does not exist, so the server's refusal, held back by the delay, is
    // still on its way when the run is entered.
    KGuideManager::Instance().GetGuideReward(kNoSuchReward);
    run.Enter("enter").begin();
    run.ComeToRest();
    EXPECT_TRUE(DreamMapMng::Instance().OnDreaming());
    EXPECT_EQ(run.CompareGameWithServer(), "");
}

TEST_F(HastyPlayerTest, ATicketArrivesOnceWhetherItsRequestOrItsReplyIsLost) {
    run.Play(run.Enter("enter"));
    MeetEvent(run.driver, eMapEventType::BusinessPeople);
    const std::pair<int, std::string> cases[] = {{TplItem::cardShop, KNetName::Require::GetGuideRewardReq},
                                                 {TplItem::HeroShop, KNetName::CallBack::AddItemRes}};
    for (const auto& mishap : cases) {
        const auto& [ticket, lost] = mishap;
        ASSERT_FALSE(GamePlayerMng::Instance().bag.HaveGood(ticket));
        run.proxy.plan = [&](const std::string& name) { return name == mishap.second ? eFault::Cut : eFault::None; };
        MapEventDealMng::DealEventEffect(eMapEventEffectType::ruchangquan, ticket, GainStyle::Unseen, 0);
        run.Run("wait @重连\n step 0.5");
        run.proxy.plan = {};
        run.Run("tap @重连\n step 1\n expect-shown MapEventShopUICtr");
        ASSERT_TRUE(GamePlayerMng::Instance().bag.HaveGood(ticket)) << lost;
        // When only the reply is lost, the ticket has been granted before the game asks again; a
        // count of 2 would show that the repeated request was granted as well.
        EXPECT_EQ(GamePlayerMng::Instance().bag.GetGood(ticket)->Num, 1) << lost;
    }
}

TEST_F(HastyPlayerTest, AnEndedRunKeepsItsScoreAndItsKeepsakeWhateverBreaksAfterTheRequest) {
    run.Play(run.Enter("enter"));
    run.Play(run.Visit("herb", eMapEventType::Drug));
    run.proxy.plan = [](const std::string& name) {
        return name == KNetName::CallBack::EndDreamlandRes ? eFault::Cut : eFault::None;
    };
    // Ends the run directly as lost; the request arrives and only its reply is cut.
    DreamMapMng::Instance().GetEnd().EndDreamGame({.isWon = false});
    const std::string reconnect = "wait @重连\n step 0.5\n tap @重连\n step 0.2\n expect-not 未知错误\n";
    run.Run(reconnect + "wait EndDreamlandUICtr/btnSure");
    // The connection goes once more while the score shows, and the score has to come back.
    run.proxy.Cut();
    run.Run(reconnect + "wait EndDreamlandUICtr/btnSure");
    run.ComeToRest();
    run.proxy.Cut();
    run.Run(reconnect + "expect-shown LoserSelectUICtr");
    EXPECT_EQ(run.CompareGameWithServer(), "");
    // There have been three reconnections by now, but the request to end the run must have reached
    // the server just once.
    const auto requests = run.driver.GetServer().TakeRequests();
    EXPECT_EQ(std::ranges::count(requests, KNetName::Require::EndDreamlandReq, &Wire::Message::name), 1);
}

}  // namespace
}  // namespace selvarn
