/*
 * Checks a logged-in client from two sides. Push delivers server messages, whose effect is then
 * read from the player model or the screen, while direct calls to GameMng and KApp price and start
 * runs and enter the game scene again. The game, the player data, the event bus and the settings
 * are singletons, so within a test every push or change of a field works on what the earlier ones
 * left. The expected numbers therefore depend on the order of the lines.
 */
#include "client/assets/update/KDownHelp.h"
#include "client/assets/update/VersionFiles.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/IDreamData.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GameSceneTest : public PlayTest {
protected:
    GameSceneTest() { Run("login"); }

    // Builds a run through dreamland 1 that stands at the lowest progress of that dreamland. The
    // progress has to be set, because GetNeedAp takes the price from the step at which the run
    // stands.
    static Shared<IDreamData> NormalRun(int star, bool hard = false) {
        const auto run = MakeShared<IDreamData>(IDreamData::kNormalRun, 1, 0, star, nullptr, hard);
        run->SetProgress(TplDreamlandProgress::GetDreamMinProgress(1)->progress);
        return run;
    }
    static bool IsDreaming() { return KApp::Instance().GetCurSceneType() == eSceneType::Dream; }

    /// Counts the raises of a bus event.
    std::shared_ptr<int> Count(const char* event) {
        // The listener holds the counter too, since it stays on the bus after this helper has
        // returned.
        const auto count = std::make_shared<int>();
        KEventSingleton::Instance().AddEvent(event, Action<>(Unowned([count] { ++*count; })));
        return count;
    }

    GameMng& game = GameMng::Instance();
    GamePlayerMng& player = GamePlayerMng::Instance();
};

TEST_F(GameSceneTest, AmountsArePushedAsChangesAndStaminaWhole) {
    player.model->Gold = 10;
    player.model->Diamond = 50;

    // Gold and diamonds come as differences: 10 - 4 leaves 6, and 50 + 4271 makes the 4321
    // expected on the screen.
    Push("ChangeGoldRes", R"({"Gold": -4})");
    Push("ChangeDiamondRes", R"({"Diamond": 4271})");
    // Stamina comes as the new amount, so 7 replaces what was there. The message without an AP
    // that follows must leave the 7 as it is.
    Push("ChangeAPRes", R"({"AP": {"Num": 7, "MaxNum": 7}})");
    Push("ChangeAPRes", "{}");

    EXPECT_EQ(player.model->Gold, 6);
    Run("expect 4321");
    Run("expect X7");
    EXPECT_EQ(player.model->Ap->Num, 7);
}

TEST_F(GameSceneTest, GoodsMergeAndOnlyDrawScrollsAreAnnounced) {
    const auto reels = Count(KEventName::reelUpdate);
    // The account may own some already, so the test compares with this count and not with a fixed
    // number.
    const int scrolls = player.bag.GetGoodNum(11);

    // Two entries with the same Tid add up, 1 + 2 = 3, and the whole message raises reelUpdate
    // once.
    Push("AddItemsRes", R"({"Items": [{"Tid": 11, "Num": 1}, {"Tid": 11, "Num": 2}, {"Tid": 1004, "Num": 5}]})");
    EXPECT_EQ(player.bag.GetGoodNum(11), scrolls + 3);
    // Item 1004 leaves again without a reelUpdate, and the empty message raises none either, so
    // the counter still stands at 1.
    Push("RemoveItemsRes", R"({"Items": [{"Tid": 1004, "Num": 5}]})");
    Push("AddItemsRes", "{}");
    EXPECT_FALSE(player.bag.HaveGood(1004));
    EXPECT_EQ(*reels, 1);
    Push("RemoveItemsRes", R"({"Items": [{"Tid": 11, "Num": 1}]})");
    EXPECT_EQ(*reels, 2);

    // A removal carries the list that remains, not the maps that go. Here it leaves 102 alone, the
    // next message appends 103, and a removal without NewMaps empties the list.
    Push("RemoveMapsRes", R"({"NewMaps": [{"Tid": 102}]})");
    Push("AddMapsRes", R"({"Maps": [{"Tid": 103}]})");
    ASSERT_EQ(player.model->Maps.size(), 2);
    EXPECT_EQ(player.model->Maps[0]->Tid, 102);
    Push("RemoveMapsRes", "{}");
    EXPECT_THAT(player.model->Maps, IsEmpty());
}

TEST_F(GameSceneTest, RecordsArePushedIntoTheAccount) {
    ASSERT_FALSE(player.heroes.HaveHero(41));
    EXPECT_EQ(player.dreamlands.GetDailyDreamland()->DreamlandId, 1);

    Push("AddMailRes", R"({"MailDetail": [{"Title": "甲"}]})");
    Push("AddMailRes", R"({"MailDetail": [{"Title": "乙"}]})");
    // Only dreamland 2 is named. Afterwards it reads 3, while dreamland 1 reads -1.
    Push("ProgressChangeRes", R"({"DreamlandsData": {"2": {"Tid": 2, "Progress": 3}}})");
    Push("DefeatBossRes", R"({"DefeatBoss": [4]})");
    Push("ChangeDurabilityRes", R"({"Weapon": {"Tid": 1, "Star": 1, "Durability": 2}})");
    Push("StoryInfoChangeRes", R"({"StoryInfo": {"11": {"FinishNum": 1}}})");
    // Even a reply without content must leave a daily dreamland to be read, as the check below
    // shows.
    Push("GetDailyDreamlandRes", "{}");
    // Emptied first, so that the hero's card can be found there only through what follows.
    KGuideManager::Instance().GetHelpInfo()->getCards.clear();
    Push("AddHeroRes", R"({"Hero": {"Tid": 41, "Star": 2}})");

    EXPECT_EQ(player.model->MailInfo->Mail.back()->Title, "乙");
    EXPECT_EQ(player.model->MailInfo->Mail.size(), 3) << "with the welcome";
    EXPECT_EQ(player.dreamlands.GetDreamlandProgress(1), -1);
    EXPECT_EQ(player.dreamlands.GetDreamlandProgress(2), 3);
    EXPECT_THAT(player.model->DefeatBoss, ElementsAre(4));
    EXPECT_EQ(player.weapons.GetWeapon(1)->GetDurability(), 2);
    EXPECT_EQ(player.model->StoryInfo.size(), 1);
    EXPECT_TRUE(player.dreamlands.GetDailyDreamland());
    EXPECT_EQ(player.heroes.GetHeroStar(41), 2);
    EXPECT_THAT(KGuideManager::Instance().GetGetCards(), testing::Contains(TplHero::GetTpl(41)->GetCard(false)));
}

TEST_F(GameSceneTest, OnlyAMailWithGoodsLightsTheMenusDot) {
    // Mails that the account already has could light the dot by themselves.
    player.model->MailInfo->Mail.clear();
    Push("AddMailRes", R"({"MailDetail": [{"Title": "甲"}]})");
    Run("expect-hidden imgEmailPoint");
    Push("AddMailRes", R"({"MailDetail": [{"Title": "乙", "ItemList": [{"Tid": 11, "Num": 1}]}]})");
    Run("expect-shown imgEmailPoint");
}

TEST_F(GameSceneTest, AnAwardAndABroadcastShow) {
    Push("SendRollingMsgRes", R"({"RollingMsg": {"Message": "今夜有雨", "EndTime": 99999999999}})");
    Run("step 2\nexpect 今夜有雨");
    Push("GetAwardRes", R"({"ItemGroup": [{"Tid": 1001, "Num": 3}]})");
    Run("wait GetNormalRewardUICtr");
}

TEST_F(GameSceneTest, EachEventReplyGoesToItsOwnEventIfThereIsOne) {
    const auto updates = Count(KEventName::UpdateEvents);
    // Without any events the reply has nowhere to put its status. It must do no harm and still
    // raise UpdateEvents.
    player.model->ServerConfig->Events = nullptr;
    Push("SignInRes", R"({"Status": [1]})");

    const auto events = player.model->ServerConfig->Events = Json::Parse(R"({"SignIn": {}, "TotalTopUp": {},
        "TotalConsume": {}, "GiftPacks": {}, "HeroExchange": {}})")
                                                                 .As<Shared<EventsModel>>();
    // Each reply carries a different number, so a status that lands at the wrong event shows up in
    // the comparison below.
    Push("SignInRes", R"({"Status": [1]})");
    Push("GetTotalTopUpAwardRes", R"({"Status": [2]})");
    Push("GetTotalConsumeAwardRes", R"({"Status": [3]})");
    Push("BuyEventGiftPackRes", R"({"Status": [4]})");
    Push("GetHeroExchangeRes", R"({"Status": [5]})");

    // The extra parentheses keep the macro from splitting its argument at the commas between the
    // braces.
    EXPECT_THAT(
        (std::array{events->SignIn->Status.at(0), events->TotalTopUp->Status.at(0), events->TotalConsume->Status.at(0),
                    events->GiftPacks->Status.at(0), events->HeroExchange->Status.at(0)}),
        ElementsAre(1, 2, 3, 4, 5));
    // One raise for the reply without events and five for the replies with them.
    EXPECT_EQ(*updates, 6);
}

TEST_F(GameSceneTest, ARunCostsWhatItsStepOrItsMapSays) {
    const int plain = TplDreamlandProgress::GetDreamMinProgress(1)->ap;
    const auto run = NormalRun(1, true);
    EXPECT_EQ(game.GetNeedAp(NormalRun(1)), plain);
    // At the same step and star, the hard run costs three times the plain one.
    EXPECT_EQ(game.GetNeedAp(run), 3 * plain);
    // Another progress gives another price, 2, although the run is still hard.
    run->SetProgress(77);
    EXPECT_EQ(game.GetNeedAp(run), 2);
    // Once the run has a map, that map decides: with Star 3 the price goes from 2 to 4, at the
    // same progress.
    run->Map = Json::Parse(R"({"Star": 3})").As<Shared<JsonMapModel>>();
    EXPECT_EQ(game.GetNeedAp(run), 4);
}

TEST_F(GameSceneTest, DifficultyStaminaAndWeaponsAreCheckedInThatOrder) {
    const auto run = NormalRun(2);
    // Stamina is one short from the start, and a weapon is worn out too. Whichever message appears
    // therefore tells which check came first.
    player.model->Ap->Num = game.GetNeedAp(run) - 1;
    player.teams.GetTeam(0)->WeaponIds = {14, 1, 2};  // The first is not owned.
    player.weapons.GetWeapon(2)->Durability = 0;

    game.WantStartDream(run);
    Run("step 0.3\nexpect 通关简单难度竹林后开启普通难度");
    // The region decides which place has to be cleared first: the message now names 古墓 instead of
    // 竹林.
    AppSettings::Current().region = eRegionType::SG;
    game.WantStartDream(run);
    Run("step 1\nexpect 通关简单难度古墓后开启普通难度");

    // This progress satisfies the difficulty check, so the missing point of stamina is what stops
    // the run. The question about the weapon must not come up yet.
    Push("ProgressChangeRes", R"({"DreamlandsData": {"4": {"Tid": 4, "Progress": 6}}})");
    game.WantStartDream(run);
    Run("step 0.5\nexpect-not 耐久度不足");
    EXPECT_FALSE(IsDreaming());

    // Exactly the needed amount is enough, which brings the run to the last check. BtnTwo declines
    // the question and BtnOne goes on in spite of the worn weapon.
    player.model->Ap->Num = game.GetNeedAp(run);
    game.WantStartDream(run);
    Run("wait BtnTwo\nexpect " + player.weapons.GetWeapon(2)->GetName() + "的耐久度不足,是否继续?\ntap BtnTwo");
    EXPECT_FALSE(IsDreaming());

    game.WantStartDream(run);
    Run("wait BtnOne\ntap BtnOne");
    EXPECT_TRUE(IsDreaming());
}

TEST_F(GameSceneTest, AnEasyRunWithSoundWeaponsStartsAtOnce) {
    // No step lies between the call and the checks: with nothing to ask, the scene has changed by
    // the time the call returns.
    game.WantStartDream(NormalRun(1));
    EXPECT_TRUE(IsDreaming());
    EXPECT_FALSE(game.GetUi());
}

TEST_F(GameSceneTest, NewerAssetsAreNoticedFiveMinutesAfterThePreviousEntryAndLoaded) {
    const std::string version = KDownHelp::Instance().GetVersionInfo();
    // Kept for the comparison at the end, where the same name must lead to another bundle.
    const Shared<Bundle> font = Assets::FindBundle("common/font");
    KDownHelp::Instance().CreatOneLocalFile();
    // Enters the game scene after a pause and waits until the loading screen has gone. The pauses
    // are game time that the driver steps through.
    const auto enterAfter = [&](float seconds) {
        driver.Step(seconds);
        KApp::Instance().EnterScene(eSceneType::Game);
        Run("wait-gone LoadingUICtr\nstep 1");
    };

    // The second entry comes more than 400 seconds after the login but only about 200 after the
    // first, and no notice appears. Each entry starts the five minutes anew, so the pause of 300
    // is the first to reach them.
    enterAfter(200);
    enterAfter(200);
    Run("expect-hidden CommonSureUICtr");
    enterAfter(300);
    Run("expect 资源版本有更新\ntap BtnOne");
    EXPECT_FALSE(KTool::FindChildRecursive("GuideUICtr")) << "a step would lie over the loading screen";
    Run("wait LoginUICtr");
    // After the reload the version is again the one read at the beginning.
    EXPECT_EQ(KDownHelp::Instance().GetVersionInfo(), version);
    EXPECT_NE(Assets::FindBundle("common/font"), font);
}

}  // namespace
}  // namespace selvarn
