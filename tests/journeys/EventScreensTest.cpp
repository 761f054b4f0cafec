/*
 * Plays a floor's events through their panels and checks what a visit leaves in the run: goods,
 * cards, gold, requests to the server and the state of the event itself. A test calls Start, puts
 * an event on the map with Visit or PlaceEvent, and from then on Event, VisitAgain and ExpectLeft
 * work on the one held in `cell`. Choose counts the options of whichever panel is on top, so the
 * same number means another thing once a choice has opened a further panel. ExpectLeft ends a
 * visit, closing the popups with gains before it compares.
 */
#include "client/core/KEventSingleton.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "tests/journeys/EventTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using EventScreensTest = EventTest;

TEST_F(EventScreensTest, AStoryIsTypedBeforeItsOptionsAndNoStrayTapClosesTheScreen) {
    Start();
    cell = PlaceEvent(Kind::TreasureBox);
    RunScreen::Instance().MapEventClick(cell, 3);
    Run("step 0.2\n tap KMask");
    // So soon after the click the panel still shows 3 more food than the team holds, the 3 handed
    // to MapEventClick: with 17 left it reads 20.
    EXPECT_THAT(Texts("TexFood"), ElementsAre(std::to_string(Team().supplies.GetFood() + 3)));

    Run("wait imgContentBg\n step 0.5");
    EXPECT_FALSE(Shows("Bottom"));
    // If either of these taps closed the panel or chose something, the two options read next would
    // be gone.
    Run("wait Bottom\n step 0.5\n tap event-screen\n tap imgContentBg");
    EXPECT_THAT(Texts("TexDesc"), ElementsAre("打开看看", "不动为妙"));
    EXPECT_EQ(Sight().Find("AllItem").at(0)->GetLocalPosition(), Vec2(230, 0));

    Tap("btnExtraCard");
    DismissDeck();
    Choose(2);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, AnAltarOffersTheSameAfterAReloadAndOneNewBatchAFloor) {
    Start();
    Visit(Kind::Altar);
    const auto first = Texts("TexDesc");
    EXPECT_THAT(first, SizeIs(3));
    // Reload fetches `cell` anew from the saved floor, so equal texts show that the offers were
    // stored and not drawn again.
    Reload();
    VisitAgain();
    EXPECT_EQ(Texts("TexDesc"), first);

    Tap("btnLoodAds");
    EXPECT_NE(Texts("TexDesc"), first);
    EXPECT_FALSE(Shows("btnLoodAds"));

    // Set before the panel opens again, because the options follow from the guide's progress: one
    // in place of three.
    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kFirstRun;
    VisitAgain();
    const int food = Team().supplies.GetFood();
    EXPECT_THAT(Texts("TexDesc"), SizeIs(1));
    Choose(1);
    EXPECT_EQ(Team().supplies.GetFood(), food + 6);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, AMapSetsTheNumberOfBlessingsFromOneToFour) {
    Start();
    SetAffixes({MapAffix::kBlessings});
    cell = PlaceEvent(Kind::Altar);
    // The table's value is held between 1 and 4 blessings: 0.5 still gives 1, 2.0 gives 2, and
    // both 6 and 25 give 4.
    for (const auto& [value, shown] : {std::pair(2.0f, 2), {0.5f, 1}, {6.0f, 4}, {25.0f, 4}}) {
        TplMapAffix::GetTpl(MapAffix::kBlessings)->value = value;
        VisitAgain();
        EXPECT_THAT(Prices(), SizeIs(shown)) << value;
        RunScreen::Instance().CancelMapEvent();
    }
}

TEST_F(EventScreensTest, OptionsStayBelowTheFeetOfTheTeam) {
    constexpr float kFeet = -120;  // From a figure's origin.
    Start();
    Visit(Kind::Altar);
    // The feet go through the figure's own transform, so its place and scale on the screen count.
    // World y grows upwards, hence an option is below the ground when even its top edge, max.y, is
    // smaller.
    const float ground = Sight().Find("DreamlandUICtr/Left1").at(0)->LocalToWorld({0, kFeet}).y;
    const auto options = Sight().Find("AllItem/Other");
    EXPECT_THAT(options, SizeIs(3));
    for (const Ref<Node>& option : options) EXPECT_LT(option->GetWorldBounds().max.y, ground);
}

TEST_F(EventScreensTest, TheHospitalsPricesRiseWithEachUseAndTheTentsOnlyWithARest) {
    Start();
    SetGold(100);
    Team().numbers.SetCurHp(1);
    Visit(Kind::Hospital);
    Choose(1);
    EXPECT_THAT(Prices(), ElementsAre("50", "80", "选 择"));
    EXPECT_GT(Team().numbers.GetCurHp(), Team().numbers.GetMaxHp() * 3 / 10);
    Run(fmt::format("tap {}/Bottom[2]\n wait @铜钱不足", Top()));
    Choose(1);
    // Of the 100 gold 20 are left: the heals cost 30 and 50, while the refused option at 80 took
    // nothing.
    EXPECT_TRUE(Shows("MapCommonUICtr/@20"));
    Choose(3);
    ExpectLeft(kOpenAgain, 2);

    Visit(Kind::Tent);
    // Leaving without a rest counts as no use. The first rest then takes the last 20 gold, and the
    // visit after it, which can't be paid, finds the price at 40.
    Choose(2);
    ExpectLeft(kOpenAgain, 0);
    VisitAgain();
    Choose(1);
    ExpectLeft(kOpenAgain, 1);
    EXPECT_EQ(Team().supplies.GetGold(), 0);
    VisitAgain();
    Choose(1);
    EXPECT_THAT(Prices(), ElementsAre("40", "选 择"));
}

TEST_F(EventScreensTest, TheForgettingWaterTakesItsFoodOnlyWithACard) {
    Start();
    SetFood(2);
    const int cards = CountCards();
    Visit(Kind::ForgetWater);
    Choose(1);
    DismissDeck();
    EXPECT_EQ(Team().supplies.GetFood(), 2);

    Choose(1);
    PickFromDeck();
    EXPECT_THAT(Prices(), ElementsAre("4", "选 择"));
    Choose(1);
    EXPECT_EQ(Top(), "MapForgetWaterUICtr");

    // The restart comes while the event's panel is still open, so the loss of food and card and
    // the count of uses must have been saved at the sale, not on leaving.
    Reload();
    EXPECT_EQ(Team().supplies.GetFood(), 0);
    EXPECT_EQ(CountCards(), cards - 1);
    ExpectLeft(kOpenAgain, 1);
}

TEST_F(EventScreensTest, TheMysteryManOffersTheSignInAfterHisSecondSaleOnceADay) {
    Start();
    const int leaves = Account().model->Diamond;
    // The 170 gold pay for exactly two sales, so both rounds end at 0. The second round repeats
    // them on the same day and must return to the map without the sign-in, which doesn't count as
    // a use either.
    for (const bool signIn : {true, false}) {
        SetGold(170);
        Visit(Kind::MysteryMan);
        for (int sale = 0; sale < 2; ++sale) {
            EXPECT_FALSE(Shows("goSevenDay"));
            Choose(2);
            EXPECT_FALSE(Shows("BattleFindCardUICtr/btnLeave"));
            Choose(1);
            PassGains();
        }
        EXPECT_EQ(Shows("goSevenDay"), signIn);
        if (signIn) {
            EXPECT_EQ(Texts("TexDesc").at(0), "金叶子x50");
            Choose(1);
        }
        ExpectLeft(kDone, 2);
        EXPECT_EQ(Team().supplies.GetGold(), 0);
    }
    EXPECT_THAT(TakeRequests("DreamlandSignInReq"), ElementsAre(R"({"AwardType":1})"));
    EXPECT_EQ(Account().model->SevenDayLastFetch, 1);
    EXPECT_EQ(Account().model->Diamond, leaves + 50);
}

TEST_F(EventScreensTest, AChooserThatGivesNoAnswerLeavesTheOptionsToChooseAgain) {
    Start();
    Visit(Kind::Cave);
    Choose(1);
    DismissDeck();
    const int cards = CountCards();
    Tap("findCard/Bottom");
    Choose(1);
    EXPECT_EQ(CountCards(), cards + 1);
    ExpectLeft(kDone, 1);

    Visit(Kind::Oblivion);
    // The team has no piece to upgrade yet, so the option refuses and stays. Leaving by the third
    // one counts as a use here, unlike at the tent.
    Run(fmt::format("tap {}/Bottom[2]\n wait @没有可以升级的装备", Top()));
    Choose(3);
    ExpectLeft(kOpenAgain, 1);
    VisitAgain();
    Choose(1);
    Choose(1);
    ExpectLeft(kDone, 2);

    // The piece gained on the last visit is what can now be upgraded, so this part depends on the
    // one before.
    const auto piece = Team().equipment.GetUpgradable().at(0);
    const int level = piece->GetLevel();
    Visit(Kind::Oblivion);
    Choose(2);
    Tap("SelectEquipUICtr/mask");
    // While the popup still grows.
    Run(fmt::format("tap {}/Bottom[2]\n step 0.15\n tap SelectEquipUICtr/GoodUICtr", Top()));
    EXPECT_EQ(piece->GetLevel(), level + 1);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, ABoxAndABundleGiveOneThingAndTheSteleOnePower) {
    Start();
    Visit(Kind::TreasureBox);
    Choose(1);
    const auto rewards = Texts("TexDesc");
    EXPECT_THAT(Prices(), SizeIs(2));
    // Opening the box isn't yet a use: visited again, it has to show the same rewards, and it is
    // done when one is taken.
    VisitAgain();
    Choose(1);
    EXPECT_EQ(Texts("TexDesc"), rewards);
    Choose(1);
    ExpectLeft(kDone, 1);

    const auto holdings = [] { return std::array{CountCards(), Team().supplies.GetFood(), Team().supplies.GetGold()}; };
    for (int bundle = 0; bundle < 3; ++bundle) {
        const auto before = holdings();
        Visit(Kind::Corpse);
        Choose(1);
        const auto after = holdings();
        // Each comparison adds 1 when that holding grew. Going from 10, 5, 0 to 10, 8, 0 gives 0 +
        // 1 + 0 = 1, while two kinds of goods at once would give 2.
        EXPECT_EQ((after[0] > before[0]) + (after[1] > before[1]) + (after[2] > before[2]), 1);
        ExpectLeft(kDone, 1);
    }

    const auto countPowers = [] {
        int powers = 0;
        for (const auto& card : Team().deck.GetAllCards()) {
            for (const int power : TplCard::cardSpecialIds) powers += card->HaveBattleEffect(power);
        }
        return powers;
    };
    const int powers = countPowers();
    Visit(Kind::Stele);
    Choose(1);
    EXPECT_EQ(countPowers(), powers + 1);
    ExpectLeft(kDone, 1);

    // With each special power applied to each card of the deck, the stele must still close as done
    // after one use.
    for (const auto& card : Team().deck.GetAllCards()) {
        for (const int power : TplCard::cardSpecialIds) card->OpSpecialPower(static_cast<eCardSpecialPower>(power));
    }
    Visit(Kind::Stele);
    Choose(1);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, ABoxAndABundleHaveCoinsInPlaceOfACardWhenNoneSuits) {
    Start();
    Account().model->Cards = {};
    const int cards = CountCards();
    for (const Kind kind : {Kind::TreasureBox, Kind::Corpse}) {
        for (int visit = 0; visit < 4; ++visit) {
            Visit(kind);
            Choose(1);
            // The box needs a second tap, on one of its rewards, while the bundle gives its
            // content at the first.
            if (kind == Kind::TreasureBox) Choose(2);
            ExpectLeft(kDone, 1);
        }
    }
    EXPECT_EQ(CountCards(), cards);
}

TEST_F(EventScreensTest, HandingOverAWornPieceNeverKills) {
    constexpr int kHelmet = 2006;
    Start();
    Team().equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(kHelmet, 1));
    // The first hero already wears the piece, and UpdateUserInfo counts its bonus in. ChangeCurHp
    // takes a loss, so passing the current health less 1 leaves 1: at 80 it takes 79. Giving up
    // the helmet then removes its 50 with no health to spare.
    Team().heroes.GetHero(0)->GetEquip(kHelmet)->hp += 50;
    Team().numbers.UpdateUserInfo();
    Team().numbers.ChangeCurHp(Team().numbers.GetCurHp() - 1);
    VisitContract(Effect::AddEquip, kHelmet);
    Choose(1);
    EXPECT_FALSE(Team().equipment.GetEquip(kHelmet));
    EXPECT_THAT(TakeRequests("FinishHeTongReq"), ElementsAre(R"({"CardId":-1,"EuqipId":2006})"));
    EXPECT_EQ(Team().numbers.GetCurHp(), 1);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, AContractIsTakenAlongAndFulfilledWithThePlainestCopy) {
    Start();
    const int leaves = Account().model->Diamond;
    constexpr int kWanted = 23;
    VisitContract(Effect::ConCard, kWanted);
    Run(fmt::format("tap {}/Bottom[1]\n wait @未拥有", Top()));
    Choose(2);
    ExpectLeft(kDone, 1);
    EXPECT_THAT(TakeRequests("FinishHeTongReq"), IsEmpty());

    const auto copies = CardLoadMng::Instance().SpawnCard({kWanted, kWanted, kWanted});
    // The copy given away is copies[2]. The level counts before the stars: copies[0] has star 3
    // but is upgraded, so it stays, and of the other two star 2 goes before star 1.
    copies[0]->SetStar(3);
    copies[0]->UpgradeLevel();
    copies[1]->SetStar(1);
    copies[2]->SetStar(2);
    for (const auto& copy : copies) Team().deck.AddCard(copy);
    Run("step 0.5\n tap leftTask\n wait imgContentBg");
    SkipStory();
    Choose(1);
    PassGains();
    auto kept = Team().deck.GetAllCards();
    std::erase_if(kept, [](const auto& card) { return card->Tid != kWanted; });
    EXPECT_THAT(kept, ElementsAre(copies[0], copies[1]));
    EXPECT_THAT(TakeRequests("FinishHeTongReq"), ElementsAre(R"({"CardId":23,"EuqipId":-1})"));
    EXPECT_EQ(Account().model->Diamond, leaves + 30);
    EXPECT_EQ(Top(), "MapSelectUICtr");
    EXPECT_FALSE(Shows("leftTask"));
}

TEST_F(EventScreensTest, TheGuideTellsOfTheCompanionAndItsStepAcceptsHim) {
    Start();
    const auto guide = KGuideManager::Instance().GetHelpInfo();
    guide->guideId = KGuideManager::huobanId;
    guide->SetIsFinshed(eTplType::Tutorial, false);
    guide->finshHuoban = false;
    cell = PlaceEvent(Kind::Corpse);
    Event().Type = Kind::HuoBanTalk;
    RunScreen::Instance().MapEventClick(cell, 0);
    driver.Step(3);
    EXPECT_FALSE(Shows("imgContentBg") || Shows("btnOne"));

    const auto endStep = [](eTplType table) {
        KEventSingleton::Instance().RunEvent(KEventName::GuideEnd, std::vector{ToInt(table), KGuideManager::huobanId});
    };
    // GuideEnd carries a table and an id. The same id from another table must leave the panel
    // open.
    endStep(eTplType::Tutorial_Weapon);
    EXPECT_EQ(Top(), "MapGuideHuoBanUICtr");

    // The flag changes without a GuideEnd, so the panel can learn of it just by looking again on
    // its update. It then tells the story itself, and the matching GuideEnd finishes the event.
    guide->SetIsFinshed(eTplType::Tutorial, true);
    KUISingleton::Instance().GetCurTopPanel()->UpdatePanel();
    driver.Step(8);
    EXPECT_TRUE(Shows("btnOne")) << "after a skip the panel tells of him itself";
    endStep(eTplType::Tutorial);
    EXPECT_EQ(Event().State, kDone);
    EXPECT_TRUE(guide->finshHuoban);
}

}  // namespace
}  // namespace selvarn
