// A run of two floors from its request to its score, with every cell played by the automatic player's taps, while a
// fault befalls the messages of each step.

#include <gmock/gmock.h>

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/net/KNetMng.h"
#include "tests/journeys/connection/CompactRun.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

using testing::Combine;
using testing::Range;
using testing::Values;

/// No step has more messages.
constexpr int kLongestStep = 24;
constexpr int kMostSteps = 150;
constexpr int kMight = 500;
constexpr int kRations = 40;

/// The fault befalls the message at that place of each step, counted from 1.
using StepMishap = std::tuple<eFault, int>;
constexpr int kEveryPlace = 0;

struct Outcome {
    /// What does not depend on the luck of the battles.
    Json winnings;
    int longestStep = 0;
    int messages = 0;
    int faults = 0;
};

/// The floor, and the cells that are finished on it.
std::pair<int, int> GetPosition() {
    const DreamMapMng& dream = DreamMapMng::Instance();
    if (!dream.OnDreaming()) return {};
    int finished = 0;
    for (const auto& [pos, cell] : dream.GetFloor().GetMapInfo()) {
        finished += cell->Valid && !cell->EventData->IsClosed() && cell->EventData->State != eMapEventState::Opened;
    }
    return {dream.Info->CurFloor, finished};
}

/// So that it beats everybody, and goes to every cell.
void StrengthenTeam() {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    if (team.numbers.GetAtk() < kMight) {
        team.numbers.ChangeUserAtk(kMight);
        team.numbers.ChangeUserHp(10 * kMight);
    }
    team.supplies.SetCurFood(kRations);
}

Outcome PlayEveryCell(StepMishap mishap) {
    CompactRun run;
    // The day's gift is taken first: a player whose visit to the mystery man is broken off need not go back for it.
    KNetMng::Instance().RequireInfo(KNetName::Require::DreamlandSighInReq, Json::Object({{"AwardType", 1}}), true);
    run.ComeToRest();
    run.RestartGame();
    run.Run("frame-rate 8");
    Outcome outcome;
    int place = 0;
    std::string struck;
    run.proxy.plan = [&](const std::string& name) {
        if (!IsOfStage(name)) return eFault::None;
        ++outcome.messages;
        outcome.longestStep = std::max(outcome.longestStep, ++place);
        if (std::get<int>(mishap) != kEveryPlace && std::get<int>(mishap) != place) return eFault::None;
        ++outcome.faults;
        struck = name;
        return std::get<eFault>(mishap);
    };

    RunPlayer player(run.driver);
    run.Play(run.Enter("enter"));
    std::pair<int, int> reached;
    RunPlayer::Report report = {};
    for (int step = 0; report.outcome == RunPlayer::Outcome::Paused; ++step) {
        if (step == kMostSteps) throw Error("the run does not end");
        run.ComeToRest();
        const std::string story = fmt::format("{}, after {}", report.Describe(), struck);
        EXPECT_EQ(run.CompareGameWithServer(), "") << story;
        EXPECT_GE(GetPosition(), reached) << story;
        // A step that the fault has undone is taken again in peace.
        if (std::exchange(reached, GetPosition()) != reached) place = 0;
        StrengthenTeam();
        report = player.Play(1, 1);
    }
    run.ComeToRest();
    EXPECT_EQ(report.outcome, RunPlayer::Outcome::Won);
    EXPECT_EQ(run.CompareGameWithServer(), "");

    const Json account = run.GetStoredAccount();
    outcome.winnings = Json::Object({});
    for (const char* key : {"Ap", "Diamond", "Gold", "Items", "Maps", "Weapons", "Dreamlands", "DefeatBoss"}) {
        outcome.winnings.Set(key, account[key]);
    }
    return outcome;
}

class PlayedRunTest : public testing::TestWithParam<StepMishap> {};

TEST_P(PlayedRunTest, BringsHomeWhatAnUndisturbedOneDoes) {
    // The same for every case, and half of the work.
    static const Outcome undisturbed = PlayEveryCell({eFault::None, kEveryPlace});
    ASSERT_LE(undisturbed.longestStep, kLongestStep);
    const Outcome disturbed = PlayEveryCell(GetParam());
    EXPECT_EQ(FindDifference(disturbed.winnings, undisturbed.winnings), "");
    RecordProperty("faults", disturbed.faults);
    RecordProperty("messages", undisturbed.messages);
    RecordProperty("longestStep", undisturbed.longestStep);
}

std::string DescribeStep(const testing::TestParamInfo<StepMishap>& info) {
    const auto [fault, place] = info.param;
    return fmt::format("{}At{}", EnumName(fault), place == kEveryPlace ? "All" : std::to_string(place));
}

// Some minutes of work, so only on request: see docs/dreamland.md.
INSTANTIATE_TEST_SUITE_P(DISABLED_Late, PlayedRunTest,
                         Combine(Values(eFault::Delay, eFault::Split), Values(kEveryPlace)), DescribeStep);
INSTANTIATE_TEST_SUITE_P(DISABLED_Cuts, PlayedRunTest, Combine(Values(eFault::Cut), Range(1, kLongestStep + 1)),
                         DescribeStep);

}  // namespace
}  // namespace selvarn
