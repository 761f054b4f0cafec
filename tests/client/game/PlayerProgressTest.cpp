/*
 * Checks what the menus ask about a player's progress: dreamlands, VIP level, achievements, shop,
 * news and robot pieces. Each test sets the table rows it depends on, loads an account from JSON
 * and compares the managers' answers, sometimes after changing the model in place. Much of the
 * server data is a bare list matched to table rows by position, so many cases probe lists that are
 * shorter or longer than the table.
 */
#include "client/core/KApp.h"
#include "client/core/settings/AppSettings.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/services/RewardRows.h"
#include "client/tables/services/TplAchievement.h"
#include "client/tables/store/VipRows.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

using PlayerProgressTest = ClientTest;

/// The id of each achievement, and the steps that it has reached.
std::vector<std::pair<int, int>> Steps(const GamePlayerMng& player, eAchieveType type) {
    std::vector<std::pair<int, int>> steps;
    for (const auto& row : player.achievements.GetAchievements(type)) steps.emplace_back(row->id, row->GetIndex());
    return steps;
}

TEST_F(PlayerProgressTest, AnEmptyAccountAnswersEveryQueryOfTheMenu) {
    auto& player = LoadPlayer("{}");
    EXPECT_TRUE(player.dreamlands.GetIsOpenDream(1));
    EXPECT_FALSE(player.dreamlands.GetIsOpenDream(2));
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxOpenId(), 1);
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxFloor(1), 2);
    EXPECT_EQ(player.dreamlands.GetEnterDreamCount(1), 0);
    EXPECT_EQ(player.dreamlands.GetDreamlandEventPoint(1), 0);
    EXPECT_FALSE(player.dreamlands.GetDreamlandMap());
    EXPECT_FALSE(player.dreamlands.GetDreamlandPlayer());
    EXPECT_THAT(player.vip.GetVipState(), IsEmpty());
    EXPECT_FALSE(player.achievements.HaveAchieveGet());
    EXPECT_EQ(player.store.GetTopUpCount(), 0);
    EXPECT_FALSE(player.store.IsFirstTopUpFetched());
    EXPECT_FALSE(player.news.GetTaskStates());
    EXPECT_FALSE(player.news.HaveEmailGet());
    EXPECT_THAT(player.news.GetEvents(), IsEmpty());
    EXPECT_FALSE(player.news.DoesEventExist(eEventType::SignIn));
    EXPECT_FALSE(player.news.GetRollingMsg());
    EXPECT_THAT(player.robots.GetRobotPageEquips(PlayerRobots::kAny), IsEmpty());
    // These setters find no list or record to mark. They must neither fail nor grow a list, which
    // the check on DreamlandFetch confirms.
    player.achievements.SetAchieveState(1);
    player.dreamlands.SetDreamlandEventState(1);
    player.robots.UpdateRobotEquip({});
    EXPECT_THAT(player.model->DreamlandFetch, IsEmpty());
}

TEST_F(PlayerProgressTest, ProgressOpensDreamlandsAndFloors) {
    SetRows(eTplType::Floor, R"([{"id": 1}, {"id": 2}, {"id": 3}, {"id": 4}, {"id": 5}])");
    auto& player = LoadPlayer(R"({"Dreamlands": {"1": {"Progress": 7}, "2": {"Progress": 1}, "5": {"Progress": 0}}})");
    // The highest floor is the progress plus 2, but no more than the table has: 7 + 2 = 9 is cut
    // to 5, and 1 + 2 gives 3.
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxFloor(1), 5);
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxFloor(2), 3);
    // A record is enough to open a dreamland, even with progress 0. In the SG region the record of
    // dreamland 5 no longer counts, which leaves 2.
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxOpenId(), 5);
    AppSettings::Current().region = eRegionType::SG;
    EXPECT_EQ(player.dreamlands.GetDreamlandMaxOpenId(), 2);
}

TEST_F(PlayerProgressTest, GoalsAreCountedByTheirPlaceInTheDreamland) {
    SetRows(eTplType::Dreamland, R"([{"id": 2, "name": "雪岭"}])");
    SetRows(eTplType::DreamlandEvent, R"([{"id": 22, "dreamland": 2, "type": 12, "num": 2, "point": 40},
        {"id": 23, "dreamland": 2, "type": 12, "num": 5, "point": 100}, {"id": 24, "dreamland": 2, "type": 1, "num": 1, "point": 5}])");
    // The outer list goes by dreamland, starting from 1, so the second entry belongs to dreamland
    // 2. Its first three numbers match the three rows in order, and the 9 after them is the number
    // of entries into the dreamland.
    auto& player = LoadPlayer(R"({"DreamlandAchieve": [[], [2, 3, 1, 9]]})");
    // Goal 22 has 2 of 2 and gives 40, goal 23 has 3 of 5 and gives nothing, goal 24 has 1 of 1
    // and gives 5.
    EXPECT_EQ(player.dreamlands.GetDreamlandEventPoint(2), 45);
    // Goals 22 and 23 share a type. The first is complete, so the count of the second is returned.
    EXPECT_EQ(player.dreamlands.GetDreamlandEventInfoByEvent(2, eDreamGoalType::ClearDifficulty), 3)
        << "the unfinished one";
    EXPECT_EQ(player.dreamlands.GetEnterDreamCount(2), 9);
    EXPECT_EQ(player.dreamlands.GetEnterDreamCount(1), 0);
    // A place past the end of the list reads as 0.
    EXPECT_EQ(player.dreamlands.GetDreamlandEventInfo(2, 5), 0);
    EXPECT_THAT(Steps(player, eAchieveType::Dreamland), ElementsAre(Pair(2, 3), Pair(2, 2)));
}

TEST_F(PlayerProgressTest, AnUnreadableSavedRunCountsAsNoneAndOnlyItsStateIsReported) {
    auto& player = LoadPlayer(R"({"DreamlandData": ["{", "{"]})");
    EXPECT_FALSE(player.dreamlands.GetDreamlandMap());
    // This check stands before the player's state is read, so that an error from the map could not
    // be mistaken for the one expected below.
    EXPECT_FALSE(TestLog::TakeError(""));
    EXPECT_FALSE(player.dreamlands.GetDreamlandPlayer());
    EXPECT_TRUE(TestLog::TakeError("GetDreamlandPlayer: 解析失败  {"));

    // The seed is 2^53 + 1, which a double cannot hold. Parsing it through floating point would
    // turn the last digit into 2.
    player.dreamlands.SetDreamlandMap(R"({"dreamlandId": 3, "seed": 9007199254740993, "opInfo": []})");
    player.dreamlands.SetDreamlandPlayer("{}");
    EXPECT_EQ(player.dreamlands.GetDreamlandMap()->dreamlandId, 3);
    EXPECT_EQ(player.dreamlands.GetDreamlandMap()->seed, 9007199254740993);
    EXPECT_TRUE(player.dreamlands.GetDreamlandPlayer());
}

TEST_F(PlayerProgressTest, VipExperienceWeighsEachSourceByItself) {
    SetRows(eTplType::VipExp,
            R"([{"id": 1, "rate": 1.5}, {"id": 2, "rate": 10}, {"id": 4, "rate": 0.5}, {"id": 5, "rate": 100},
                                  {"id": 6, "rate": 1000}, {"id": 7, "rate": 10000}, {"id": 8, "rate": 7}])");
    auto& player = LoadPlayer(R"({"Cards": {"1": {"Tid": 1, "Star": 3}, "2": {"Tid": 2, "Star": 2}},
        "Weapons": {"1": {"Tid": 1, "Star": 1}, "2": {"Tid": 2}}, "Achievement": [0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,4,0,0,3,0,2]})");
    // One second less than four days has passed, so only three full days are complete.
    player.model->CreateTime = KApp::GetNowTimeLong() - 4 * 86400 + 1;
    // Each product is cut to a whole number before it is added: 3 x 1.5 = 4.5 counts as 4, and the
    // source with rate 0.5 leaves no half point. The row with id 8 adds nothing.
    EXPECT_EQ(player.vip.GetVipAllExp(), 4 + 20 + 0 + 100 + 3000 + 40000);
}

TEST_F(PlayerProgressTest, TheVipLevelIsTheLastRowReachedAndNeverBelowTheFirst) {
    SetRows(eTplType::VipExp, R"([{"id": 7, "rate": 1}])");
    SetRows(eTplType::Vip, R"([{"id": 1, "level": 0, "exp": 5, "gift": [[1, 1]]}, {"id": 2, "level": 1, "exp": 10},
        {"id": 3, "level": 2, "exp": 20, "gift": [[1, 1]]}, {"id": 4, "level": 3, "exp": 30, "gift": [[1, 1]]}])");
    auto& player = LoadPlayer(R"({"Vip": {"VipFetch": [1, 0]}})");
    // The values are experience, current level and next level. Experience 0 is below the first
    // row's 5 and still gives level 0, and at the top level the next one is the same row. Keep 29
    // last, because the check after the loop uses the account as this case leaves it.
    for (const auto& [exp, level, next] : {std::array{0, 0, 1}, {9, 0, 1}, {10, 1, 2}, {99, 3, 3}, {29, 2, 3}}) {
        // The only rate set is 1, for the row with id 7, and its source is the last of these 16
        // numbers. The experience therefore equals exp.
        player.model->Achievement.assign(16, exp);
        EXPECT_EQ(player.vip.GetCurVip()->level, level) << exp;
        EXPECT_EQ(player.vip.GetNextVip()->level, next) << exp;
    }
    // One state for each row at experience 29: 2 is claimed, 1 can be claimed and 0 is neither.
    // The second row has no gift, the third is reached and lies past the end of VipFetch, which
    // counts as unclaimed, and the fourth needs 30.
    EXPECT_THAT(player.vip.GetVipState(), ElementsAre(2, 0, 1, 0));
}

TEST_F(PlayerProgressTest, AchievementsFollowTheCollectionWithTheFurthestFirst) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1}, {"id": 2}, {"id": 1000}])");
    SetRows(eTplType::CardInfo, R"([{"id": 1}, {"id": 2, "origin": 1}, {"id": 4000}, {"id": 6000}, {"id": 6001}])");
    SetRows(eTplType::Weapon, R"([{"id": 1}, {"id": 2}])");
    SetRows(eTplType::Achieve, R"([{"id": 9, "number": [5]}, {"id": 8, "number": [5, 10]}, {"id": 7, "number": [1]}])");
    auto& player = LoadPlayer(R"({"Heroes": {"2": {"Tid": 2, "Star": 4, "Meridian": 4095}}, "Achievement": [4, 10],
        "Cards": {"1": {"Tid": 1, "Star": 1}, "2": {"Tid": 2, "Star": 3}}, "Weapons": {"2": {"Tid": 2, "Star": 5}}})");
    // Each hero has two achievements, hence the repeated ids, and hero 1000 is not listed at all.
    // Heroes who are not owned stay in the list with 0 steps.
    EXPECT_THAT(Steps(player, eAchieveType::Hero), ElementsAre(Pair(2, 4), Pair(2, 2), Pair(1, 0), Pair(1, 0)));
    // Card 2 has star 3 and origin 1 and counts 2 steps, while card 1 has star 1 and counts 1.
    // Cards 4000 and 6000 are left out, but 6001 is listed.
    EXPECT_THAT(Steps(player, eAchieveType::Card), ElementsAre(Pair(2, 2), Pair(1, 1), Pair(6001, 0)));
    EXPECT_THAT(Steps(player, eAchieveType::Weapon), ElementsAre(Pair(2, 5), Pair(1, 0)));
    // Counts belong to rows by place, not by id. Row 9 has 4 of 5, row 8 has 10 and passes both 5
    // and 10, and row 7 has no count. Rows with equal steps keep the table's order.
    EXPECT_THAT(Steps(player, eAchieveType::TongJi), ElementsAre(Pair(8, 2), Pair(9, 0), Pair(7, 0)));
}

TEST_F(PlayerProgressTest, AnAwardWaitsOnceItsPointsAreReachedAndTheServerKnowsIt) {
    SetRows(eTplType::AchieveAward, R"([{"id": 1, "point": 5}, {"id": 2, "point": 11}, {"id": 3, "point": 1}])");
    // AchieveFetch has two entries for three awards. The third needs a single point, yet it is
    // never offered because the list has no place for it. This differs from the VIP gifts, where a
    // missing entry means unclaimed.
    auto& player = LoadPlayer(R"({"AchieveFetch": [0, 0], "AchievePoint": 5})");
    EXPECT_TRUE(player.achievements.HaveAchieveGet());
    player.achievements.SetAchieveState(1);
    EXPECT_THAT(player.achievements.GetAchieveInfo(), ElementsAre(TplAchievementAwards::GetTpl(2)));
    // The award left over needs 11 points and the account has 5.
    EXPECT_FALSE(player.achievements.HaveAchieveGet());
}

TEST_F(PlayerProgressTest, TopUpsAndAdvertsDependOnTheRegion) {
    SetRows(eTplType::Topup,
            R"([{"id": 1, "price": 6, "priceSG": 1}, {"id": 2, "price": 30}, {"id": 3, "price": 68, "priceSG": 10}])");
    // The last 9 has no row in the table, so it must not enter the sum.
    auto& player = LoadPlayer(R"({"TopUpInfo": [2, 0, 1, 0, 9], "SpecialShopInfo": [1, 2, 3, 4, 5, 6],
                                  "GiftPackShopInfo": [{"LeftDays": 9}, {"LeftDays": 5}, {}]})");
    EXPECT_FALSE(player.store.IsFirstTopUp(1));
    EXPECT_TRUE(player.store.IsFirstTopUp(2));
    // A place past the end of the list means that nothing was bought there.
    EXPECT_TRUE(player.store.IsFirstTopUp(6));
    const struct {
        eRegionType region;
        float paid;
        int taskAdverts;
    } cases[] = {{eRegionType::CN, 81, 3}, {eRegionType::TW, 80, 3}, {eRegionType::SG, 13, 5}};
    // CN pays 2 x 6 + 68 = 80 and 1 for the gift pack, TW pays the 80 alone, and SG pays 2 x 1 +
    // 10 + 1 = 13. Adverts are read from the third and fourth numbers of SpecialShopInfo, or in SG
    // from the fifth and sixth.
    for (const auto& [region, paid, taskAdverts] : cases) {
        AppSettings::Current().region = region;
        EXPECT_EQ(player.store.GetTopUpCount(), paid);
        EXPECT_EQ(player.store.GetBallAdsCount(TplItem::taskBall), taskAdverts);
        EXPECT_EQ(player.store.GetBallAdsCount(TplItem::shibeiBall), taskAdverts + 1);
        EXPECT_EQ(player.store.GetBallAdsCount(TplItem::shopBall), 0);
    }
    player.model->TopUpInfo.clear();
    // The region is still SG from the last case, so the gift pack's 1 remains.
    EXPECT_EQ(player.store.GetTopUpCount(), 1) << "for the gift pack alone";
}

TEST_F(PlayerProgressTest, GiftPacksAreUsedUpAndTheFirstTopUpNeedsBothClaims) {
    SetRows(eTplType::GiftPack, R"([{"id": 1, "type": 1}, {"id": 2, "type": 1}, {"id": 3, "type": 4}])");
    auto& player = LoadPlayer(R"({"GiftPackShopInfo": [{"LastFetch": 5}, {"Num": 1}, {}], "Statistics": {}})");
    EXPECT_TRUE(player.store.IsGiftPackInvalid(1));
    // Pack 4 has neither a row nor a record and still does not count as used up.
    for (const int packId : {2, 3, 4}) EXPECT_FALSE(player.store.IsGiftPackInvalid(packId));
    EXPECT_FALSE(player.store.IsFirstTopUpFetched());
    player.model->Statistics->FirstTopUpHero = 1;
    EXPECT_TRUE(player.store.IsFirstTopUpFetched());
}

TEST_F(PlayerProgressTest, OnlyWhatCanBeClaimedNowCounts) {
    SetRows(eTplType::Task, R"([{"id": 1, "number": 3}])");
    // Each entry but the last fails for its own reason. The tasks are null, already claimed,
    // without a row, and one step short. The mails are null, without goods, and with Tid 987654
    // among the goods, which drops the whole mail.
    auto& player = LoadPlayer(R"({
        "Tasks": {"Task": [null, {"TaskId": 1, "Progress": 3, "Status": 1}, {"TaskId": 2, "Progress": 9}, {"TaskId": 1, "Progress": 2}]},
        "MailInfo": {"Mail": [null, {}, {"ItemList": [{"Tid": 1}, {"Tid": 987654}]}, {"ItemList": [{"Tid": 1}]}]},
        "ServerConfig": {"Events": {"TotalTopUp": {"EndTime": 99999999999}, "GiftPacks": {"EndTime": -1}}}})");
    EXPECT_FALSE(player.news.GetTaskStates());
    player.model->Tasks->Task.back()->Progress = 3;
    EXPECT_TRUE(player.news.GetTaskStates());
    EXPECT_THAT(player.news.GetEmails(), ElementsAre(player.model->MailInfo->Mail.back()));
    EXPECT_THAT(player.news.GetEvents(), SizeIs(1));
    EXPECT_TRUE(player.news.DoesEventExist(eEventType::TotalTopUp));
    EXPECT_FALSE(player.news.DoesEventExist(eEventType::GiftPacks));
    EXPECT_THROW(player.news.DoesEventExist(eEventType::None), Error);
}

TEST_F(PlayerProgressTest, RobotPiecesWithoutARowAreNeverListed) {
    SetRows(eTplType::RobotEquip, R"([{"id": 1, "type": 2}, {"id": 2, "type": 3}])");
    auto& player = LoadPlayer(
        R"({"Equips": {"SlotList": {"9": {"EquipId": 1, "Quality": 4}, "8": {"EquipId": 2}, "7": {"EquipId": 3}, "6": null}}})");
    // Slot 7 holds a piece without a row and slot 6 is null, so neither is listed. Slot 7 can
    // still be looked up directly, as the last check shows.
    EXPECT_THAT(player.robots.GetRobotPageEquips(PlayerRobots::kAny), ElementsAre(9, 8));
    EXPECT_THAT(player.robots.GetRobotPageEquips(3), ElementsAre(8));
    EXPECT_THAT(player.robots.GetRobotAllPageEquips({1, 4}), ElementsAre(9));
    EXPECT_TRUE(player.robots.GetRobotEquipBySlotId(7));
}

}  // namespace
}  // namespace selvarn
