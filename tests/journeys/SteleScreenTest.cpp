/*
 * Plays the stele screen, where heroes study a card to earn its fragments, and enough fragments
 * imprint the card. The constructor logs in and then prepares the player's record on the server.
 * The running client does not load such an edit, so the tests go through ComeBack or
 * ComeBackToStudy, which restart and log in anew. The clock is a shared number, which a test can
 * advance to end a study without waiting for it.
 */
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// A card of the rangers that the player lacks, and its fragments. The first star takes twenty.
constexpr int kCard = 311, kFragments = 10311;
// The screen's list is searched by this name, the bag and the server's record by the numbers
// above.
constexpr const char* kCardName = "海棠春";

struct SteleClock {
    std::shared_ptr<std::atomic<std::int64_t>> now = std::make_shared<std::atomic<std::int64_t>>(1'800'000'000);
};

// SteleClock comes first among the bases, so that now exists when the options for PlayTest are
// made.
class SteleScreenTest : private SteleClock, public PlayTest {
protected:
    // The clock holds its own share of the number, so it stays valid however long the server keeps
    // it.
    SteleScreenTest() : PlayTest({.clock = [now = this->now] { return now->load(); }}) {
        Run("login");
        Edit([](server::Player& player) {
            player.Stele[0] = {.Award = {.Tid = kFragments}, .SteleTime = 3600};
            // Half the price of the first star: these 10 and the 10 from the study make the 20
            // that it takes.
            player.Items[kFragments] = {kFragments, 10};
        });
    }

    using SteleClock::now;

    void Edit(const std::function<void(server::Player&)>& edit) { driver.GetServer()->EditPlayer("player", edit); }

    void ComeBack() {
        Run("restart\n login\n tap btnChange\n step 1\n tap btnShiBei\n wait GameShiBeiUICtr/BtnTwo\n step 1");
    }

    void ComeBackToStudy() {
        ComeBack();
        Run("tap BtnTwo\n wait ShiBeiStudyItem[3]");
    }

    /// Into the first place's seat, from the tab of his faction, which is the list's n-th.
    void Seat(int seat, int tab, const std::string& hero) {
        Run(
            fmt::format("tap ShiBeiStudyItem[1]/seat{}/imgBg\n wait AllHeroUICtr/btn{}\n tap AllHeroUICtr/btn{}\n"
                        "tap @{}\n step 0.5",
                        seat, tab, tab, hero));
    }
};

TEST_F(SteleScreenTest, HeroesStudyACardWhoseFragmentsThenImprintIt) {
    ComeBackToStudy();
    Run(R"(expect 今日参悟:0/9
           tap ShiBeiStudyItem[1]/btnAuto
           expect-shown ShiBeiStudyItem[1]/GoodUICtr/@10
           tap ShiBeiStudyItem[1]/btnStart
           wait ShiBeiStudyItem[1]/btnFinsh
           step 0.5
           expect 00:59:)");
    // The automatic choice seated heroes 1 and 30. SteleIndex counts from 0, while the places on
    // the screen count from 1.
    EXPECT_THAT(TakeRequests("StartSteleReq"), ElementsAre(R"({"SteleIndex":0,"HeroList":[1,30]})"));

    *now += 3600;
    // The server's clock has now reached the end of the hour, and the new login lets the client
    // see the study as finished.
    ComeBackToStudy();
    Run(R"(tap ShiBeiStudyItem[1]/btnGet
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect 今日参悟:1/9
           tap BtnOne
           expect-shown imgRed3
           expect 可拓印)");
    Run(fmt::format("tap VerticalScroll_Grid/@{}\n wait BattleCardInfoUICtr/@拓印\n step 1\n tap @拓印\n step 2",
                    kCardName));
    Run("tap BattleCardInfoUICtr\n wait-gone BattleCardInfoUICtr\n expect-hidden imgCardPoint\n expect-shown "
        "stars/@127");

    // A new login replaces what the client changed by itself, so the checks below see what the
    // server has kept.
    ComeBack();
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Ends the test if the card is missing, since the next check follows the pointer to it.
    ASSERT_TRUE(player.cards.IsHaveCard(kCard));
    EXPECT_EQ(player.cards.GetCard(kCard)->GetStar(), 1);
    EXPECT_EQ(player.bag.GetGoodNum(kFragments), 0);
}

TEST_F(SteleScreenTest, ASeatTakesOnlyAHeroWhomTheCardSuitsAndTheFreeChoiceStartsAnew) {
    ComeBackToStudy();
    Run("tap ShiBeiStudyItem[1]/btnStart\n step 0.5\n expect 请选择武侠");
    Seat(1, 1, "了尘");
    // His calling does not suit the card, so he is turned away and the seat keeps its sign for
    // adding a hero.
    Run("expect 职业武侠\n expect-shown ShiBeiStudyItem[1]/seat1/goAdd");
    Seat(2, 3, "沈听澜");
    Seat(3, 3, "沈听澜");
    // The hero in seat 2 is refused for seat 3. The automatic choice then drops the seat filled by
    // hand and sends the same 1 and 30 as it does from empty seats.
    Run("expect 不能选择相同武侠\n tap ShiBeiStudyItem[1]/btnAuto\n tap ShiBeiStudyItem[1]/btnStart\n step 1");
    EXPECT_THAT(TakeRequests("StartSteleReq"), ElementsAre(R"({"SteleIndex":0,"HeroList":[1,30]})"));

    Run(R"(tap ShiBeiStudyItem[1]/btnFinsh
           wait BtnUseBall
           step 0.5
           tap BtnUseBall
           wait GetNormalRewardUICtr
           step 1
           tap KMask
           wait-gone GetNormalRewardUICtr
           tap ShiBeiStudyItem[2]/btnRefresh
           wait CommonSureUICtr/BtnOne
           expect 确认花费10金叶
           step 0.5
           tap CommonSureUICtr/BtnOne
           step 0.5)");
    EXPECT_THAT(TakeRequests("RefreshSteleReq"), ElementsAre(R"({"SteleIndex":1})"));
    // A new player has 600 leaves, and the confirmed refresh took 10.
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 590);
}

TEST_F(SteleScreenTest, APlaceWhoseGoodsAreNoFragmentsShowsThem) {
    Edit([](server::Player& player) { player.Stele[0].Award = {.Tid = TplItem::shibeiBall, .Num = 3}; });
    ComeBackToStudy();
    // The amount shows before any hero is seated, and a start without heroes is still refused.
    Run("expect-shown ShiBeiStudyItem[1]/GoodUICtr/@3\n tap ShiBeiStudyItem[1]/btnStart\n step 0.5\n expect "
        "请选择武侠");
}

TEST_F(SteleScreenTest, AReplyMayComeAfterTheStudiesWereLeft) {
    Edit([this](server::Player& player) {
        player.Stele[0].Status = 1;
        player.Stele[0].HeroList = {1};
        player.Stele[0].FinishTime = *now + 3600;
    });
    ComeBackToStudy();
    Run("tap BtnOne");
    // Sent past the screen's buttons, so that the answer for the second place comes while the
    // other tab is open. The study in the first place must then still show its time.
    KNetMng::Instance().RequireInfo(KNetName::Require::RefreshSteleReq, Json::Object({{"SteleIndex", 1}}), false);
    Run("step 1\n tap BtnTwo\n wait ShiBeiStudyItem[1]/btnFinsh\n step 0.5\n expect 00:59:");
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 590);
}

TEST_F(SteleScreenTest, AStarBreaksTheSteleOnceThereAreEnoughAndAHeroHasEndedHisStories) {
    Edit([](server::Player& player) {
        const std::string open = R"("Tutorial_Robot":true,)";
        // The pattern includes the comma, so the remaining text stays well formed. It must be
        // present, as erase throws when find has no match.
        player.Guide.erase(player.Guide.find(open), open.size());
        // Enough for both raises below; the first star alone takes 20.
        player.Items[kFragments].Num = 60;
        for (auto& [id, card] : player.Cards) card.Star = 2;
    });
    const auto raise = [this] {
        Run(fmt::format("tap VerticalScroll_Grid/@{}\n wait BattleCardInfoUICtr/btnUpgrade\n step 1", kCardName));
        Run("tap btnUpgrade\n step 2\n tap BattleCardInfoUICtr\n wait-gone BattleCardInfoUICtr\n step 3");
    };
    const auto isShown = [](const char* place) {
        // The place itself must exist for front(), but a place without a figure counts as hidden.
        const auto figures = Sight().Find(place).front()->GetComponentsInChildren<KSkelNormalCtr>(Search::All);
        return !figures.empty() && figures.front()->GetShowOrHide();
    };
    ComeBack();
    raise();
    EXPECT_TRUE(isShown("traShiBei"));
    EXPECT_FALSE(isShown("traRobot"));
    EXPECT_FALSE(KGuideManager::Instance().IsOpenedGameSys(eTplType::Tutorial_Robot));
    // After the first raise the stele still stood. With the stories ended as well, the next star
    // puts the robot in its place and opens his system.
    Edit([](server::Player& player) {
        for (const int story : {11, 12, 13}) player.StoryInfo[story].Fetch = 1;
    });
    ComeBack();
    raise();
    EXPECT_FALSE(isShown("traShiBei"));
    EXPECT_TRUE(isShown("traRobot"));
    EXPECT_TRUE(KGuideManager::Instance().IsOpenedGameSys(eTplType::Tutorial_Robot));
}

}  // namespace
}  // namespace selvarn
