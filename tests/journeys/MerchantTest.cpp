/*
 * Plays visits to the merchant of a run and checks what is left on sale, what it costs and what
 * the buyer gets. A test calls Start, sets the gold and calls Visit; Reload followed by VisitAgain
 * then shows whether a purchase was saved. The number of texts from Prices tells how many goods
 * the open tab still sells. Prices counts its places from 0 and Choose from 1, so Prices().at(2)
 * belongs to Choose(3).
 */
#include "client/dreamland/MapAffix.h"
#include "client/game/GamePlayerMng.h"
#include "client/screens/dreamland/events/MapEventShopUICtr.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "tests/journeys/EventTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

using MerchantTest = EventTest;

TEST_F(MerchantTest, WhatTheMerchantSoldStaysSoldThroughReloads) {
    Start();
    SetGold(0);
    Visit(Kind::BusinessPeople);
    // Without gold the tap is answered by a notice, and the shop stays open for the purchases
    // below.
    Run(fmt::format("tap {}/Bottom[1]\n wait @铜钱不足", Top()));
    SetGold(2000);
    Tap("btnEquip");
    for (const int left : {2, 1}) {
        // Read before the purchase, since the price leaves the list with its good.
        const int gold = Team().supplies.GetGold() - std::stoi(Prices().at(0));
        Choose(1);
        PassGains();
        EXPECT_TRUE(Shows(fmt::format("MapCommonUICtr/@{}", gold)));
        Tap("BtnNo");
        Reload();
        VisitAgain();
        Tap("btnEquip");
        EXPECT_THAT(Prices(), SizeIs(left));
        EXPECT_EQ(Team().supplies.GetGold(), gold);
        // The tab starts with three pieces: with 2 left the team holds 1, with 1 left it holds 2.
        EXPECT_THAT(Team().equipment.GetAllEquip(), SizeIs(3 - left));
    }
    Choose(1);
    PassGains();
    EXPECT_TRUE(Shows("goSoldOut"));

    Tap("btnFood");
    const auto prices = Prices();
    ASSERT_THAT(prices, SizeIs(3));
    Choose(1);
    PassGains();
    Tap("BtnNo");
    Reload();
    VisitAgain();
    Tap("btnFood");
    // The first price is gone and the other two keep their order.
    EXPECT_THAT(Prices(), ElementsAre(prices[1], prices[2]));
}

TEST_F(MerchantTest, ATicketTakesTheLastCardsPlaceAndIsNeverSoldAsACard) {
    Start();
    SetGold(2000);
    Visit(Kind::BusinessPeople);
    // Kept so that the test can come back to this shop after visiting a second one.
    const Shared<MapItemData> firstShop = cell;
    EXPECT_EQ(Prices().at(2), "300");
    Choose(1);
    PassGains();
    Tap("BtnNo");

    Visit(Kind::BusinessPeople);
    Choose(3);
    PassGains();
    // The ticket, good 3002, goes to the account's bag, not into the run's deck.
    EXPECT_TRUE(Account().bag.HaveGood(3002));
    EXPECT_THAT(Prices(), SizeIs(2));
    Tap("BtnNo");

    cell = firstShop;
    Reload();
    VisitAgain();
    // Of three places one went with the card bought here and one with the ticket bought in the
    // other shop, so 3 - 1 - 1 = 1.
    EXPECT_THAT(Prices(), SizeIs(1));
}

TEST_F(MerchantTest, ACardThatTheTablesNoLongerHaveCountsAsSold) {
    Start();
    cell = PlaceEvent(Kind::BusinessPeople);
    // Two cards are listed: 987654, which the tables lack, and 1. One price remains.
    Event().dicIds.emplace()[Effect::ConCard] = {987654, 1};
    VisitAgain();
    EXPECT_THAT(Prices(), SizeIs(1));
}

TEST_F(MerchantTest, ShopFactorsAreRoundedUpToTenths) {
    Start();
    const auto factor = [](Effect effect, float rolled) {
        const auto good = MakeShared<MapEventSelectData>();
        good->SetEffectType(effect).scaleInfo = rolled;
        return MapEventShopUICtr::GetScaleInfo(good);
    };
    EXPECT_EQ(factor(Effect::AddFood, 0.43f), 0.5f);
    EXPECT_EQ(factor(Effect::AddFood, 0), 0.7f);
    EXPECT_EQ(factor(Effect::ConCard, 0), 1);
    Team().effects.SetAltarEffect(Effect::ShopPrice8);
    // 0.43 * 0.8 = 0.344, rounded up to 0.4. Rounding first would give the same, 0.5 * 0.8.
    EXPECT_EQ(factor(Effect::AddFood, 0.43f), 0.4f);
    EXPECT_EQ(factor(Effect::ConCard, 0), 0.8f);
}

TEST_F(MerchantTest, AMapsMarkUpComesOnTopOfTheBlessingsDiscount) {
    Start();
    SetAffixes({MapAffix::kShopPrices});
    SetGold(360);
    Visit(Kind::BusinessPeople);
    // The affix adds half: 300 * 1.5 = 450. With the blessing it is 450 * 0.8 = 360, exactly the
    // gold set above.
    EXPECT_EQ(Prices().at(2), "450") << "the ticket costs 300";

    Team().effects.SetAltarEffect(Effect::ShopPrice8);
    // Opening the tab again brings the prices up to date with the blessing.
    Tap("btnCard");
    EXPECT_EQ(Prices().at(2), "360");
    EXPECT_THAT(Texts("texPriceNum"), ElementsAre("8折", "8折", "8折"));
    Choose(3);
    EXPECT_EQ(Team().supplies.GetGold(), 0);
}

TEST_F(MerchantTest, InTheFirstRunTheMerchantHasTwoTabsAndTheBundleAFixedCard) {
    Start();
    SetGold(2000);
    // Has to be set before the visit, which lays out the tabs by it.
    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kFirstRun;
    Visit(Kind::BusinessPeople);
    EXPECT_FALSE(Shows("btnEquip"));
    const auto cardPrices = Prices();
    Tap("btnFood1");
    EXPECT_EQ(Sight().Find("imgShader1").at(0)->GetLocalPosition(), Sight().Find("btnFood1").at(0)->GetLocalPosition());
    const int food = Team().supplies.GetFood();
    Choose(1);
    EXPECT_GT(Team().supplies.GetFood(), food);
    EXPECT_THAT(Prices(), SizeIs(2));
    Tap("btnCard1");
    EXPECT_EQ(Prices(), cardPrices);
    Tap("BtnNo");

    // The first bundle gives card 18 and the second card 304, so the order of this list matters.
    for (const int card : {18, 304}) {
        const auto copies = [card] {
            return std::ranges::count_if(Team().deck.GetAllCards(),
                                         [card](const auto& held) { return held->Tid == card; });
        };
        const auto before = copies();
        Visit(Kind::Corpse);
        Choose(1);
        ExpectLeft(kDone, 1);
        EXPECT_EQ(copies(), before + 1) << card;
    }
}

}  // namespace
}  // namespace selvarn
