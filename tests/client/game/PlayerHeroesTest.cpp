/*
 * Checks what the account works out from the heroes it owns: bonuses from talents, filled teams,
 * sorted and filtered lists, and when robot mode opens. Where a test needs its own table rows it
 * sets them before it loads the account, because loading compares the heroes with the table.
 * LoadPlayer hands out the same shared account each time, so a reference from an earlier load
 * shows the later account. Region and build are global settings, which two tests change before
 * they ask.
 */
#include "client/core/settings/AppSettings.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/heroes/list/HeroOrder.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/json/Json.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Faction = eHeroFaction;
using Property = ePlayerProperty;

class PlayerHeroesTest : public ClientTest {
protected:
    /// An account that owns these heroes at one star.
    GamePlayerMng& Own(const std::vector<int>& heroIds) {
        Json heroes = Json::Object();
        // The record keys its heroes by their id written as text, and repeats the id inside as
        // Tid.
        for (const int id : heroIds) heroes.Set(std::to_string(id), Json::Object({{"Tid", id}, {"Star", 1}}));
        return LoadPlayer(Json::Object({{"Heroes", heroes}}).Dump());
    }

    /// An account with a hero for each of these talents, whose values are 2.9 and -7.9, and twice that at two stars.
    GamePlayerMng& OwnTalents(const std::vector<int>& talentIds) {
        Json heroes = Json::Array();
        Json talents = Json::Array();
        std::vector<int> heroIds;
        for (const int talent : talentIds) {
            // Heroes are numbered from 1 by their place in the list, so the second talent belongs
            // to hero 2. A talent named twice gives two heroes who share it, which is how the
            // tests see whether bonuses add up.
            heroIds.push_back(static_cast<int>(heroIds.size()) + 1);
            // With quality 1 a hero's talent is active from the first star on, so the one star
            // that Own gives is enough.
            heroes.Add(Json::Object({{"id", heroIds.back()}, {"quality", 1}, {"talent", talent}}));
            talents.Add(
                Json::Object({{"id", talent}, {"value1", std::vector{2.9f, 5.8f}}, {"value2", std::vector{-7.9f}}}));
        }
        // Both tables must be in place before Own loads the account, since a hero without a row is
        // dropped at loading.
        SetRows(eTplType::HeroInfo, heroes.Dump());
        SetRows(eTplType::Talent, talents.Dump());
        return Own(heroIds);
    }
};

// LoadPlayer without an argument gives the account that a new player gets from the server.
TEST_F(PlayerHeroesTest, TheServersNewAccountIsPastTheTutorialWithATeamThatCanSetOut) {
    auto& player = LoadPlayer();
    const KGuideManager& guide = KGuideManager::Instance();
    EXPECT_EQ(guide.GetCurProgress(), GuideStage::kOver);
    EXPECT_TRUE(guide.GetIsFinshed(eTplType::Tutorial_Shop));
    EXPECT_FALSE(player.dreamlands.DreamlandHaveTutorial(1));
    EXPECT_TRUE(player.bag.HaveDreamMap(1));
    // An assertion that ends the test, because the loop below would check nothing if the team were
    // empty.
    ASSERT_EQ(player.teams.GetArmyHeros(0).size(), 3u);
    for (const int heroId : player.teams.GetArmyHeros(0)) {
        const auto hero = player.heroes.GetHero(heroId);
        EXPECT_GT(hero->GetPlayerProperty(Property::Hp, false), 0) << heroId;
        EXPECT_TRUE(hero->GetCard(false)) << heroId;
    }
}

// The second load must also clear what was derived from the heroes, not just the heroes. A hero
// who is not owned still answers with a star of 1.
TEST_F(PlayerHeroesTest, AnotherAccountLeavesNothingOfTheFirst) {
    auto& player = OwnTalents({1, 16});
    Own({});
    EXPECT_FALSE(player.heroes.HaveHero(1));
    EXPECT_EQ(player.heroes.GetHeroStar(1), 1);
    EXPECT_EQ(player.talents.GetPlayerExtraInfo(Faction::HaoXia, Property::Atk), 0);
    EXPECT_EQ(player.talents.shopCutScale, 0);
}

// A model built from an unknown record reports id 1, so storing it under its own id would
// overwrite the real hero 1. The account must log the missing id and leave that hero out instead.
TEST_F(PlayerHeroesTest, AHeroThatTheTableLacksDoesNotReplaceTheFirstHero) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "name": "甲"}])");
    auto& player = Own({1, 777});
    EXPECT_TRUE(TestLog::TakeError("777"));
    EXPECT_EQ(player.heroes.GetHaveHeroCount(), 1);
    EXPECT_EQ(player.heroes.GetHero(1)->GetName(), "甲");
}

// Each hero's value loses its fraction before the values are added. Two heroes with 2.9 give 2 + 2
// = 4 and not 5, and two with -7.9 give -14 and not -15.
TEST_F(PlayerHeroesTest, TalentsRaiseThePropertiesOfTheirFactionByWholeNumbers) {
    const struct {
        int talent;
        Faction faction;
        Property first, second;
    } cases[] = {
        {1, Faction::All, Property::Atk, Property::Hp},        {2, Faction::All, Property::Ap, Property::Hp},
        {3, Faction::All, Property::Mp, Property::Hp},         {4, Faction::All, Property::Gold, Property::Food},
        {21, Faction::All, Property::Gold, Property::Food},    {101, Faction::HaoXia, Property::Atk, Property::Hp},
        {202, Faction::CiKe, Property::Gold, Property::Hp},    {303, Faction::YouXia, Property::Atk, Property::Hp},
        {304, Faction::YouXia, Property::Ap, Property::Hp},    {404, Faction::QiZong, Property::Mp, Property::Hp},
        {407, Faction::QiZong, Property::Def, Property::None}, {501, Faction::None, Property::None, Property::None}};
    // Each talent is loaded alone, on two heroes. A case with None as a property expects no bonus
    // in that place.
    for (const auto& [talent, faction, first, second] : cases) {
        const auto& player = OwnTalents({talent, talent});
        for (const Faction team : {Faction::HaoXia, Faction::CiKe, Faction::YouXia, Faction::QiZong}) {
            // Goes through all the numbers from Hp to Mp, so a talent that also raises a property
            // it should not is caught.
            for (int number = ToInt(Property::Hp); number <= ToInt(Property::Mp); ++number) {
                const auto property = static_cast<Property>(number);
                const int bonus = property == first ? 2 + 2 : property == second ? -7 - 7 : 0;
                EXPECT_EQ(player.talents.GetPlayerExtraInfo(team, property),
                          faction == Faction::All || faction == team ? bonus : 0)
                    << talent << " " << EnumName(team) << " " << EnumName(property);
            }
        }
    }
}

// Several talents are given twice to tell the two rules apart: a chance for an event is the sum of
// both heroes' values, while a discount of the account stays at a single value.
TEST_F(PlayerHeroesTest, TalentsForEventsAddUpAndDiscountsOfTheAccountDoNot) {
    SetRows(eTplType::CardInfo, R"([{"id": 1, "faction": 102}, {"id": 2, "faction": 101}])");
    auto& player = OwnTalents({16, 16, 5, 6, 6, 15, 9, 13, 17, 18, 19, 20, 22, 205, 206, 206});
    EXPECT_EQ(player.talents.shopCutScale, 2.9f);
    EXPECT_EQ(player.talents.drawCutNum, 2.9f);
    EXPECT_EQ(player.talents.bossAddExpNum, 2.9f);
    // This bonus is a whole number, so 2.9 becomes 2, whereas the scales above keep their
    // fraction.
    EXPECT_EQ(player.talents.foodAddHp, 2);
    EXPECT_THAT(player.talents.dealWeaponCutNum, ElementsAre(0, 2.9f, 0));
    EXPECT_EQ(player.talents.GetEventAddOneRange(eMapEventType::Cave), 2.9f + 2.9f);
    EXPECT_EQ(player.talents.GetEventAddOneRange(eMapEventType::UserUpgrade), 2.9f);
    EXPECT_EQ(player.talents.GetEventAddOneRange(eMapEventType::Altar), 0);
    using enum eMapEventEffectType;
    // These altar effects take the first value of their talent, cut to 2, and the two in the next
    // loop take the second, cut to -7.
    for (const auto effect : {MaxHp, HeroAtk, Gold, Lan}) EXPECT_EQ(player.talents.GetAltarEffectNum(effect), 2);
    for (const auto effect : {HeroDef, OpFoodPower}) EXPECT_EQ(player.talents.GetAltarEffectNum(effect), -7);
    EXPECT_EQ(player.talents.GetCardExtraRange(Faction::CiKe), 2.9f);
    // Card 1 costs 3 - 2 - 2 = -1: two talents take off 2 each, and the result is not held at
    // zero. Card 2 is of another faction and keeps its price.
    EXPECT_EQ(player.talents.GetCardRealPrice(MakeShared<JsonCardModel>(1, 1), 3), -1);
    EXPECT_EQ(player.talents.GetCardRealPrice(MakeShared<JsonCardModel>(2, 1), 3), 3);

    // Hero 2 has talent 16, and at two stars its value is 5.8. The scale must follow at once,
    // without loading the account again.
    player.HeroUpgradeStar(2, 2);
    EXPECT_EQ(player.talents.shopCutScale, 5.8f);
}

// The leader is the hero in the first place. With him there, free places at the end are filled
// with 501 and then 502, and a list that is too short grows to three. Without him, or with an
// empty list, the team stays as it is.
TEST_F(PlayerHeroesTest, TeamsWithALeaderAreFilledWithCompanions) {
    const std::pair<std::vector<int>, std::vector<int>> cases[] = {{{5, 0, 0}, {5, 501, 502}},
                                                                   {{5, 7, 0}, {5, 7, 501}},
                                                                   {{5}, {5, 501, 502}},
                                                                   {{5, 0, 7}, {5, 0, 501}},
                                                                   {{5, 7, 9}, {5, 7, 9}},
                                                                   {{0, 7, 9}, {0, 7, 9}},
                                                                   {{}, {}}};
    auto& player = LoadPlayer("{}");
    for (const auto& [before, after] : cases) {
        // A new record for each case, since filling changes the list of heroes.
        const auto team = MakeShared<JsonTeamModel>();
        team->HeroIds = before;
        player.teams.UpdateArmyHero({team});
        EXPECT_EQ(player.teams.GetTeam(0)->HeroIds, after);
    }
}

// The same team is loaded at two stages of the tutorial: at progress 1 its free places stay 0, at
// progress 2 the companions take them.
TEST_F(PlayerHeroesTest, CompanionsJoinOnlyAfterTheFirstRun) {
    SetRows(eTplType::Tutorial, R"([{"id": 1}])");
    // Each call loads a new account. The lambda returns a copy of the list, so the result does not
    // depend on the account that the next call replaces.
    const auto teamAt = [&](int stage) {
        const Json guide = Json::Object({{"curProgress", stage}});
        const Json teams = Json::Parse(R"([{"Index": 0, "HeroIds": [5, 0, 0]}])");
        // The guide is passed as a text that itself holds JSON, hence the inner Dump.
        return LoadPlayer(Json::Object({{"Guide", guide.Dump()}, {"Teams", teams}}).Dump()).teams.GetArmyHeros(0);
    };
    EXPECT_THAT(teamAt(1), ElementsAre(5, 0, 0));
    EXPECT_THAT(teamAt(2), ElementsAre(5, 501, 502));
}

// The Index values run against the positions here, so that mixing up the two lookups gives a wrong
// team.
TEST_F(PlayerHeroesTest, TeamsAreFoundByPositionOrByIndex) {
    auto& player = LoadPlayer(R"({"Teams": [{"Index": 2, "HeroIds": [1, 2, 3]}, {"Index": 1, "HeroIds": [0, 4, 0]},
                                            {"Index": 0, "HeroIds": [5, 2, 6]}]})");
    // GetTeam counts positions and throws past the end, while GetArmyHeros looks for the Index and
    // gives an empty list when there is none.
    EXPECT_EQ(player.teams.GetTeam(0)->Index, 2);
    EXPECT_THROW(player.teams.GetTeam(3), Error);
    EXPECT_THAT(player.teams.GetArmyHeros(0), ElementsAre(5, 2, 6));
    EXPECT_THAT(player.teams.GetArmyHeros(3), IsEmpty());
    // The middle team has no leader and is left out, hero 4 with it. Hero 2 is in both other teams
    // and is listed twice.
    EXPECT_THAT(player.teams.GetArmyHeroIds(), ElementsAre(1, 2, 3, 5, 2, 6));
}

// One hero stands for each reason to come first: 7 can gain a star, 6 has a finished story to
// collect, 5 can open a meridian point, and 4 has the higher quality. Heroes 2 and 3 are equal and
// fall back to their ids, and 1 is not owned and comes last.
TEST_F(PlayerHeroesTest, HeroesAreSortedByWhatThePlayerCanDoWithThem) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "quality": 3}, {"id": 2, "quality": 1}, {"id": 3, "quality": 1},
        {"id": 4, "quality": 2}, {"id": 5, "quality": 1, "merConsume": 1}, {"id": 6, "quality": 1, "story": [61]}, {"id": 7, "quality": 1}])");
    SetRows(eTplType::UpgradeStar, R"([{"id": 1, "star": 1, "hero": 10}, {"id": 2, "star": 2, "hero": 20}])");
    // Two of item 91 are enough for the first Du point but not for the first Ren point, so one
    // open line is enough to move hero 5 up.
    SetRows(eTplType::MeridianConsume, R"([{"id": 1, "ren1": [[91, 3]], "du1": [[91, 2]]}])");
    auto& player = Own({2, 3, 4, 5, 6, 7});
    // The 99 pieces of item 4001 must not help hero 1, as the account does not own him.
    player.bag.AddGood(
        {MakeShared<JsonItemModel>(4007, 20), MakeShared<JsonItemModel>(4001, 99), MakeShared<JsonItemModel>(91, 2)});
    player.heroes.UpdateStroy(
        ParseJson<OrderedMap<int, Shared<JsonStoryModel>>>(R"({"61": {"TargetNum": 1, "FinishNum": 1}})"));
    EXPECT_THAT(HeroOrder::SortHero({1, 3, 2, 4, 5, 6, 7}), ElementsAre(7, 6, 5, 4, 2, 3, 1));
    EXPECT_FALSE(GameHeroRightMaiUICtr::ArmyHaveInfo(5)) << "he is in no team";

    // Once the story is collected and one of the two items is gone, heroes 5 and 6 have nothing
    // left to do. Quality then puts 4 first, and the ids order the other two.
    player.heroes.FetchStoryStroy(61);
    player.bag.RemoveGood(MakeShared<JsonItemModel>(91, 1));
    EXPECT_THAT(HeroOrder::SortHero({6, 5, 4}), ElementsAre(4, 5, 6));
}

// Hero 1 is neutral, 2 and 4 are of the faction asked for, and 3 is of another one. The account
// owns all but hero 4.
TEST_F(PlayerHeroesTest, ListsFollowTheFactionAndWhatTheRegionOffers) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "faction": 0, "quality": 2}, {"id": 2, "faction": 1, "quality": 1},
                                    {"id": 3, "faction": 4, "quality": 1}, {"id": 4, "faction": 1, "quality": 1}])");
    auto& player = Own({1, 2, 3});
    const HeroFilter purpleOrNeutral{
        .faction = Faction::HaoXia, .minQuality = eThreeQuationType::Purple, .withNeutral = true};
    // Hero 2 is of the faction but below the quality, so just the neutral hero 1 remains.
    EXPECT_THAT(player.heroes.GetHeros(purpleOrNeutral).Keys(), ElementsAre(1));
    EXPECT_THAT(player.heroes.GetHerosUnLess(Faction::HaoXia).Keys(), ElementsAre(1, 3));
    // This list leaves out neutral heroes, and hero 4 because he is not owned.
    EXPECT_THAT(HeroOrder::GetHaveHeros(Faction::HaoXia), ElementsAre(2));

    const struct {
        eRegionType region;
        eGameType build;
        bool hasAll;
    } cases[] = {{eRegionType::CN, eGameType::ZhengShi, true},
                 {eRegionType::TW, eGameType::Dev, true},
                 {eRegionType::TW, eGameType::ZhengShi, false},
                 {eRegionType::SG, eGameType::Dev, false}};
    // The same condition decides three things: whether hero 3 is listed, whether skins are open,
    // and whether there are 6 or 4 dreamlands. Of the cases in TW, just the Dev build has it all,
    // and in SG even that build does not.
    for (const auto& [region, build, hasAll] : cases) {
        AppSettings::Current().region = region;
        AppSettings::Current().gameType = build;
        EXPECT_EQ(HeroOrder::GetAllHeros({}, player.heroes.GetTpls()),
                  (hasAll ? std::vector{1, 2, 3, 4} : std::vector{1, 2, 4}));
        EXPECT_EQ(player.heroes.DoesSkinOpened(), hasAll);
        EXPECT_EQ(player.dreamlands.GetMaxDreamlandId(), hasAll ? 6 : 4);
    }
}

// Three things must come together: the Dev build, 150 stars, and a hero whose stories are all
// collected. Each refused call below lacks exactly one of them.
TEST_F(PlayerHeroesTest, RobotModeOpensOnTheDevBuildWithEnoughStarsAndAFinishedHero) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "story": [11, 12]}, {"id": 2}])");
    auto& player = Own({1, 2});
    const auto opens = [&](eGameType build, int stars) {
        AppSettings::Current().gameType = build;
        KGuideManager::Instance().CheckOpenRobot(stars);
        // The build is set back before asking, so the answer depends on what CheckOpenRobot did
        // and not on the build at the time of the question.
        AppSettings::Current().gameType = eGameType::Dev;
        return KGuideManager::Instance().IsOpenedGameSys(eTplType::Tutorial_Robot);
    };
    // Story 11 is collected but 12 is not, so hero 1 is unfinished and 150 stars do not help.
    player.heroes.UpdateStroy(ParseJson<OrderedMap<int, Shared<JsonStoryModel>>>(R"({"11": {"Fetch": 1}, "12": {}})"));
    EXPECT_FALSE(opens(eGameType::Dev, 150));

    player.heroes.FetchStoryStroy(12);
    // 49 cards at three stars make 147, just under the limit. The fiftieth brings them to 150, and
    // from then on the cards are enough with 0 stars passed in.
    for (int id = 1; id < 50; ++id) player.cards.AddCard(MakeShared<JsonCardModel>(id, 3));
    EXPECT_FALSE(opens(eGameType::Dev, 0));
    player.cards.AddCard(MakeShared<JsonCardModel>(50, 3));
    EXPECT_FALSE(opens(eGameType::Local, 0));
    EXPECT_TRUE(opens(eGameType::Dev, 0));
}

}  // namespace
}  // namespace selvarn
