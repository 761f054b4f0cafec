// Every event screen, by taps in a real run.

#include <gmock/gmock.h>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/events/DreamSpecialUICtr.h"
#include "client/screens/dreamland/events/MapEventShopUICtr.h"
#include "client/screens/dreamland/events/MapHeTongUICtr.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/text/Text.h"
#include "tests/journeys/RunTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Effect = eMapEventEffectType;
using Kind = eMapEventType;

constexpr eMapEventState kDone = eMapEventState::FinishSusNoClick;
constexpr eMapEventState kOpenAgain = eMapEventState::FinishSusCanClick;

class EventScreensTest : public RunTest {
protected:
    static int CountCards() { return static_cast<int>(Team().GetAllCards().size()); }
    static void SetGold(int gold) { Team().ChangeProperty(ePlayerProperty::Gold, gold - Team().GetGold()); }

    /// What the shown nodes of that name on the top panel say.
    static std::vector<std::string> Texts(const std::string& name) {
        std::vector<std::string> texts;
        for (const auto& node : Sight().Find(Top() + "/" + name))
            texts.push_back(node->GetComponent<Text>()->GetText());
        return texts;
    }
    static std::vector<std::string> Prices() { return Texts("TexUsePrice"); }

    void SkipStory() { Run("tap imgContentBg\n step 0.5"); }
    /// Walks to a new event of that kind, as far as its options.
    void Visit(Kind kind, int npcId = 0) {
        cell = Meet(kind, npcId);
        SkipStory();
    }
    void VisitAgain() {
        Dream().MapEventClick(cell, 0);
        Run("wait imgContentBg");
        SkipStory();
    }
    /// Meets a hero who offers that row of the event table.
    void Encounter(int eventId) {
        cell = PlaceEvent(Kind::MainHero);
        Event().BattleInfo->SetEventMap(TplMapEvent::GetTpl(eventId));
        VisitAgain();
    }
    /// Meets a contract that asks for that card or piece.
    void VisitContract(Effect kind, int id) {
        cell = PlaceEvent(Kind::HeTong);
        Event().AddSelect(MakeOption(kind, "", id)).SetAllSelect();
        VisitAgain();
    }
    /// Taps the top panel's n-th option, from 1.
    void Choose(int option) { Run(fmt::format("tap {}/Bottom[{}]\n step 0.6", Top(), option)); }
    void Tap(const std::string& name) { Run("tap " + name + "\n step 0.6"); }
    /// Confirms the deck page's action on its first card.
    void PickFromDeck() {
        Tap("MapCardsPageUICtr/MapCard[1]");
        Tap("btnExtra");
    }
    void DismissDeck() { Tap("MapCardsPageUICtr/btnClose"); }
    /// Closes the popups that show new goods and cards, one after the other.
    void PassGains() {
        for (driver.Step(1.5f); Top() == "GetNormalRewardUICtr" || Top().starts_with("BattleCardInfo");
             driver.Step(2)) {
            KUISingleton::Instance().GetCurTopPanel()->CloseSelf();
        }
    }

    MapEventData& Event() { return *cell->EventData; }
    void ExpectLeft(eMapEventState state, int uses) {
        PassGains();
        EXPECT_EQ(Top(), "MapSelectUICtr");
        EXPECT_EQ(Event().State, state);
        EXPECT_EQ(Event().FinshCount, uses);
    }

    /// Restarts the game, and goes back into the saved run.
    void Reload() {
        Run("step 0.5\n restart\n login");
        Run("wait shaolin\n tap shaolin\n wait BtnOne\n tap BtnOne\n wait MapSelectUICtr\n step 3");
        cell = Dream().GetMapItemData(cell->Pos);
    }

    Shared<MapItemData> cell;
};

TEST_F(EventScreensTest, AStoryIsTypedBeforeItsOptionsAndNoStrayTapClosesTheScreen) {
    Start();
    cell = PlaceEvent(Kind::TreasureBox);
    Dream().MapEventClick(cell, 3);
    Run("step 0.2\n tap KMask");
    EXPECT_THAT(Texts("TexFood"), ElementsAre(std::to_string(Team().GetFood() + 3)));

    Run("wait imgContentBg\n step 0.5");
    EXPECT_FALSE(Shows("Bottom"));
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
    Reload();
    VisitAgain();
    EXPECT_EQ(Texts("TexDesc"), first);

    Tap("btnLoodAds");
    EXPECT_NE(Texts("TexDesc"), first);
    EXPECT_FALSE(Shows("btnLoodAds"));

    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kFirstRun;
    VisitAgain();
    const int food = Team().GetFood();
    EXPECT_THAT(Texts("TexDesc"), SizeIs(1));
    Choose(1);
    EXPECT_EQ(Team().GetFood(), food + 6);
    ExpectLeft(kDone, 1);
}

TEST_F(EventScreensTest, AMapSetsTheNumberOfBlessingsFromOneToFour) {
    constexpr int kBlessingsAffix = 22;
    Start();
    SetAffixes({kBlessingsAffix});
    cell = PlaceEvent(Kind::Altar);
    for (const auto& [value, shown] : {std::pair(2.0f, 2), {0.5f, 1}, {6.0f, 4}, {25.0f, 4}}) {
        TplMapAffix::GetTpl(kBlessingsAffix)->value = value;
        VisitAgain();
        EXPECT_THAT(Prices(), SizeIs(shown)) << value;
        Dream().CancelMapEvent();
    }
}

TEST_F(EventScreensTest, OptionsStayBelowTheFeetOfTheTeam) {
    constexpr float kFeet = -120;  // From a figure's origin.
    Start();
    Visit(Kind::Altar);
    const float ground = Sight().Find("DreamlandUICtr/Left1").at(0)->LocalToWorld({0, kFeet}).y;
    const auto options = Sight().Find("AllItem/Other");
    EXPECT_THAT(options, SizeIs(3));
    for (const Ref<Node>& option : options) EXPECT_LT(option->GetWorldBounds().max.y, ground);
}

TEST_F(EventScreensTest, TheHospitalsPricesRiseWithEachUseAndTheTentsOnlyWithARest) {
    Start();
    SetGold(100);
    Team().SetCurHp(1);
    Visit(Kind::Hospital);
    Choose(1);
    EXPECT_THAT(Prices(), ElementsAre("50", "80", "选 择"));
    EXPECT_GT(Team().GetCurHp(), Team().GetMaxHp() * 3 / 10);
    Run(fmt::format("tap {}/Bottom[2]\n wait @铜钱不足", Top()));
    Choose(1);
    EXPECT_TRUE(Shows("MapCommonUICtr/@20"));
    Choose(3);
    ExpectLeft(kOpenAgain, 2);

    Visit(Kind::Tent);
    Choose(2);
    ExpectLeft(kOpenAgain, 0);
    VisitAgain();
    Choose(1);
    ExpectLeft(kOpenAgain, 1);
    EXPECT_EQ(Team().GetGold(), 0);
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
    EXPECT_EQ(Team().GetFood(), 2);

    Choose(1);
    PickFromDeck();
    EXPECT_THAT(Prices(), ElementsAre("4", "选 择"));
    Choose(1);
    EXPECT_EQ(Top(), "MapForgetWaterUICtr");

    Reload();
    EXPECT_EQ(Team().GetFood(), 0);
    EXPECT_EQ(CountCards(), cards - 1);
    ExpectLeft(kOpenAgain, 1);
}

TEST_F(EventScreensTest, TheMysteryManOffersTheSignInAfterHisSecondSaleOnceADay) {
    Start();
    const int leaves = Account().model->Diamond;
    for (const bool signIn : {true, false}) {
        SetGold(170);
        Visit(Kind::MysteryMan);
        for (int sale = 0; sale < 2; ++sale) {
            EXPECT_FALSE(Shows("goSevenDay"));
            Choose(2);
            Choose(1);
            PassGains();
        }
        EXPECT_EQ(Shows("goSevenDay"), signIn);
        if (signIn) {
            EXPECT_EQ(Texts("TexDesc").at(0), "金叶子x50");
            Choose(1);
        }
        ExpectLeft(kDone, 2);
        EXPECT_EQ(Team().GetGold(), 0);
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
    Run(fmt::format("tap {}/Bottom[2]\n wait @没有可以升级的装备", Top()));
    Choose(3);
    ExpectLeft(kOpenAgain, 1);
    VisitAgain();
    Choose(1);
    Choose(1);
    ExpectLeft(kDone, 2);

    const auto piece = Team().GetAllEquip(true).at(0);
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
    VisitAgain();
    Choose(1);
    EXPECT_EQ(Texts("TexDesc"), rewards);
    Choose(1);
    ExpectLeft(kDone, 1);

    const auto holdings = [] { return std::array{CountCards(), Team().GetFood(), Team().GetGold()}; };
    for (int bundle = 0; bundle < 3; ++bundle) {
        const auto before = holdings();
        Visit(Kind::Corpse);
        Choose(1);
        const auto after = holdings();
        EXPECT_EQ((after[0] > before[0]) + (after[1] > before[1]) + (after[2] > before[2]), 1);
        ExpectLeft(kDone, 1);
    }

    const auto countPowers = [] {
        int powers = 0;
        for (const auto& card : Team().GetAllCards()) {
            for (const int power : TplCard::cardSpecialIds) powers += card->HaveBattleEffect(power);
        }
        return powers;
    };
    const int powers = countPowers();
    Visit(Kind::Stele);
    Choose(1);
    EXPECT_EQ(countPowers(), powers + 1);
    ExpectLeft(kDone, 1);

    for (const auto& card : Team().GetAllCards()) {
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
            if (kind == Kind::TreasureBox) Choose(2);
            ExpectLeft(kDone, 1);
        }
    }
    EXPECT_EQ(CountCards(), cards);
}

TEST_F(EventScreensTest, WhatTheMerchantSoldStaysSoldThroughReloads) {
    Start();
    SetGold(0);
    Visit(Kind::BusinessPeople);
    Run(fmt::format("tap {}/Bottom[1]\n wait @铜钱不足", Top()));
    SetGold(2000);
    Tap("btnEquip");
    for (const int left : {2, 1}) {
        const int gold = Team().GetGold() - std::stoi(Prices().at(0));
        Choose(1);
        PassGains();
        EXPECT_TRUE(Shows(fmt::format("MapCommonUICtr/@{}", gold)));
        Tap("BtnNo");
        Reload();
        VisitAgain();
        Tap("btnEquip");
        EXPECT_THAT(Prices(), SizeIs(left));
        EXPECT_EQ(Team().GetGold(), gold);
        EXPECT_THAT(Team().GetAllEquip(false), SizeIs(3 - left));
    }
    Choose(1);
    PassGains();
    EXPECT_TRUE(Shows("goSoldOut"));
    Tap("btnFood");
    EXPECT_THAT(Prices(), SizeIs(3));
}

TEST_F(EventScreensTest, ATicketTakesTheLastCardsPlaceAndIsNeverSoldAsACard) {
    Start();
    SetGold(2000);
    Visit(Kind::BusinessPeople);
    const Shared<MapItemData> firstShop = cell;
    EXPECT_EQ(Prices().at(2), "300");
    Choose(1);
    PassGains();
    Tap("BtnNo");

    Visit(Kind::BusinessPeople);
    Choose(3);
    PassGains();
    EXPECT_TRUE(Account().HaveGood(3002));
    EXPECT_THAT(Prices(), SizeIs(2));
    Tap("BtnNo");

    cell = firstShop;
    Reload();
    VisitAgain();
    EXPECT_THAT(Prices(), SizeIs(1));
}

TEST_F(EventScreensTest, ShopFactorsAreRoundedUpToTenths) {
    Start();
    const auto factor = [](Effect effect, float rolled) {
        const auto good = MakeShared<MapEventSelectData>();
        good->SetEffectType(effect).scaleInfo = rolled;
        return MapEventShopUICtr::GetScaleInfo(good);
    };
    EXPECT_EQ(factor(Effect::AddFood, 0.43f), 0.5f);
    EXPECT_EQ(factor(Effect::AddFood, 0), 0.7f);
    EXPECT_EQ(factor(Effect::ConCard, 0), 1);
    Team().SetAltarEffect(Effect::ShopPrice8);
    EXPECT_EQ(factor(Effect::AddFood, 0.43f), 0.4f);
    EXPECT_EQ(factor(Effect::ConCard, 0), 0.8f);
}

TEST_F(EventScreensTest, AMapsMarkUpComesOnTopOfTheBlessingsDiscount) {
    constexpr int kHalfDearerAffix = 7;
    Start();
    SetAffixes({kHalfDearerAffix});
    SetGold(360);
    Visit(Kind::BusinessPeople);
    EXPECT_EQ(Prices().at(2), "450") << "the ticket costs 300";

    Team().SetAltarEffect(Effect::ShopPrice8);
    Tap("btnCard");
    EXPECT_EQ(Prices().at(2), "360");
    EXPECT_THAT(Texts("texPriceNum"), ElementsAre("8折", "8折", "8折"));
    Choose(3);
    EXPECT_EQ(Team().GetGold(), 0);
}

TEST_F(EventScreensTest, InTheFirstRunTheMerchantHasTwoTabsAndTheBundleAFixedCard) {
    Start();
    SetGold(2000);
    KGuideManager::Instance().GetHelpInfo()->curProgress = GuideStage::kFirstRun;
    Visit(Kind::BusinessPeople);
    EXPECT_FALSE(Shows("btnEquip"));
    const auto cardPrices = Prices();
    Tap("btnFood1");
    EXPECT_EQ(Sight().Find("imgShader1").at(0)->GetLocalPosition(), Sight().Find("btnFood1").at(0)->GetLocalPosition());
    const int food = Team().GetFood();
    Choose(1);
    EXPECT_GT(Team().GetFood(), food);
    EXPECT_THAT(Prices(), SizeIs(2));
    Tap("btnCard1");
    EXPECT_EQ(Prices(), cardPrices);
    Tap("BtnNo");

    for (const int card : {18, 304}) {
        const auto copies = [card] {
            return std::ranges::count_if(Team().GetAllCards(), [card](const auto& held) { return held->Tid == card; });
        };
        const auto before = copies();
        Visit(Kind::Corpse);
        Choose(1);
        ExpectLeft(kDone, 1);
        EXPECT_EQ(copies(), before + 1) << card;
    }
}

TEST_F(EventScreensTest, HandingOverAWornPieceNeverKills) {
    constexpr int kHelmet = 2006;
    Start();
    Team().AddEquip(MapEquipGenMng::Instance().SpawnEquip(kHelmet, 1), true, false);
    Team().GetHero(0)->GetEquip(kHelmet)->hp += 50;
    Team().UpdateUserInfo();
    Team().ChangeCurHp(Team().GetCurHp() - 1);
    VisitContract(Effect::AddEquip, kHelmet);
    Choose(1);
    EXPECT_FALSE(Team().GetEquip(kHelmet));
    EXPECT_THAT(TakeRequests("FinishHeTongReq"), ElementsAre(R"({"CardId":-1,"EuqipId":2006})"));
    EXPECT_EQ(Team().GetCurHp(), 1);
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
    copies[0]->SetStar(3);
    copies[0]->UpgradeLevel();
    copies[1]->SetStar(1);
    copies[2]->SetStar(2);
    for (const auto& copy : copies) Team().AddCard(copy);
    Run("step 0.5\n tap leftTask\n wait imgContentBg");
    SkipStory();
    Choose(1);
    PassGains();
    auto kept = Team().GetAllCards();
    std::erase_if(kept, [](const auto& card) { return card->Tid != kWanted; });
    EXPECT_THAT(kept, ElementsAre(copies[0], copies[1]));
    EXPECT_THAT(TakeRequests("FinishHeTongReq"), ElementsAre(R"({"CardId":23,"EuqipId":-1})"));
    EXPECT_EQ(Account().model->Diamond, leaves + 30);
    EXPECT_EQ(Top(), "MapSelectUICtr");
    EXPECT_FALSE(Shows("leftTask"));
}

TEST_F(EventScreensTest, AnEncountersCostIsCheckedAtOnceAndPaidAfterItsChooser) {
    constexpr int kCaravanMaster = 241;
    Start();
    SetGold(49);
    Encounter(kCaravanMaster);
    Run("tap btnOne\n wait @铜钱不足");
    SetGold(50);
    Tap("btnOne");
    EXPECT_EQ(Team().GetGold(), 50);
    Choose(1);
    EXPECT_EQ(Team().GetGold(), 0);
    ExpectLeft(kDone, 1);

    for (int gamble = 0; gamble < 2; ++gamble) {
        SetGold(100);
        Encounter(kCaravanMaster);
        Tap("btnTwo");
        SkipStory();
        EXPECT_FALSE(Shows("btnThree"));
        for (int guess = 0; guess < 3; ++guess) {
            const int gold = Team().GetGold();
            Tap("MapFightingUICtr/btnOne");
            EXPECT_THAT(Team().GetGold() - gold, testing::AnyOf(40, -20));
        }
        ExpectLeft(kDone, 1);
    }
}

TEST_F(EventScreensTest, OneLongChoicePutsAllOfAnEncountersOnTwoLines) {
    constexpr int kCaravanMaster = 241;
    const auto sizeOf = [](const std::string& button) { return Sight().Find(Top() + "/" + button).at(0)->GetSize(); };
    Start();
    Encounter(kCaravanMaster);
    EXPECT_EQ(sizeOf("btnOne").y, 60);
    Dream().CancelMapEvent();

    for (int i = 0; i < 20; ++i) TplMapEvent::GetTpl(kCaravanMaster)->choice2 += "且慢";
    VisitAgain();
    EXPECT_EQ(sizeOf("btnOne"), Vec2(900, 90));
    EXPECT_EQ(sizeOf("btnTwo"), Vec2(900, 90));
    EXPECT_THAT(Texts("texOne"), ElementsAre(testing::HasSubstr("\r\n")));
}

TEST_F(EventScreensTest, AnEncounterLeadsIntoABattleAndItsChoicesFollowTheVictory) {
    constexpr int kBellRinger = 201;
    Start();
    Encounter(kBellRinger);
    Tap("btnThree");
    DecideBattle(driver, true);
    Run("wait MapFightingUICtr/imgContentBg");
    SkipStory();
    const int attack = Team().GetAtk();
    Tap("MapFightingUICtr/btnOne");
    EXPECT_EQ(Team().GetAtk(), attack + 1);
    EXPECT_FALSE(DreamBattleMng::Instance().IsBattling());
    ExpectLeft(kDone, 1);

    cell = Meet(Kind::RangeHero);
    DecideBattle(driver, true);
    Run("wait MapFightingUICtr/imgContentBg");
    SkipStory();
    Tap("MapFightingUICtr/btnTwo");
    EXPECT_EQ(Top(), "MapBattleWinUICtr");
}

TEST_F(EventScreensTest, AnAnswerInAnEncounterShapesTheCharacter) {
    constexpr int kBellRinger = 201;
    Start();
    const int character = Team().GetChar1();
    Encounter(kBellRinger);
    Tap("btnOne");
    ExpectLeft(kDone, 1);
    EXPECT_EQ(Team().GetChar1(), character + 2);
}

TEST_F(EventScreensTest, AnEncounterWithoutARowIsCancelledAndADeadlyChoiceEndsTheRun) {
    constexpr int kGinsengPicker = 221;
    Start();
    cell = PlaceEvent(Kind::MainHero);
    Dream().MapEventClick(cell, 0);
    Event().BattleInfo = nullptr;
    driver.Step(3);
    ExpectLeft(eMapEventState::Opened, 0);

    Team().SetCurHp(1);
    Encounter(kGinsengPicker);
    Run("tap btnOne\n wait EndDreamlandUICtr\n step 1\n restart\n login");
    EXPECT_FALSE(Account().GetDreamlandMap());
}

TEST_F(EventScreensTest, TheGuideTellsOfTheCompanionAndItsStepAcceptsHim) {
    Start();
    const auto guide = KGuideManager::Instance().GetHelpInfo();
    guide->guideId = KGuideManager::huobanId;
    guide->SetIsFinshed(eTplType::Tutorial, false);
    guide->finshHuoban = false;
    cell = PlaceEvent(Kind::Corpse);
    Event().Type = Kind::HuoBanTalk;
    Dream().MapEventClick(cell, 0);
    driver.Step(3);
    EXPECT_FALSE(Shows("imgContentBg") || Shows("btnOne"));

    const auto endStep = [](eTplType table) {
        KEventSingleton::Instance().RunEvent(KEventName::GuideEnd, std::vector{ToInt(table), KGuideManager::huobanId});
    };
    endStep(eTplType::Tutorial_Weapon);
    EXPECT_EQ(Top(), "MapGuideHuoBanUICtr");

    guide->SetIsFinshed(eTplType::Tutorial, true);
    KUISingleton::Instance().GetCurTopPanel()->UpdatePanel();
    driver.Step(8);
    EXPECT_TRUE(Shows("btnOne")) << "after a skip the panel tells of him itself";
    endStep(eTplType::Tutorial);
    EXPECT_EQ(Event().State, kDone);
    EXPECT_TRUE(guide->finshHuoban);
}

class SpecialEventTest : public EventScreensTest {
protected:
    void VisitIn(int dreamId) {
        Run(fmt::format("dream {}", dreamId));
        Visit(DreamSpecialUICtr::GetSpecialEvent(dreamId));
    }
};

TEST_F(SpecialEventTest, TheIceHouseCostsItsSoupEvenWhenTheCardIsDeclined) {
    VisitIn(2);
    const int step = Team().GetCutFood();
    Choose(1);
    Tap("btnLeave");
    EXPECT_EQ(Team().GetCutFood(), step + 1);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheOasisDoublesTheWater) {
    VisitIn(3);
    SetFood(7);
    Choose(1);
    EXPECT_EQ(Team().GetFood(), 14);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheBonfireIsLitOnceBehindAFade) {
    VisitIn(4);
    EXPECT_THAT(Texts("TexDesc"), ElementsAre("点燃"));
    Run("tap DreamSpecialUICtr/Bottom");
    EXPECT_FALSE(Shows("Bottom"));
    ExpectLeft(kDone, 1);
    EXPECT_TRUE(Team().GetBonfire());
}

TEST_F(SpecialEventTest, TheLotusAddsAStack) {
    VisitIn(5);
    const int stacks = Team().GetExtraBuffStack();
    Choose(1);
    EXPECT_EQ(Team().GetExtraBuffStack(), stacks + 1);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheCollectorRewardsOnlyADeckOfHisSize) {
    VisitIn(6);
    const int needed = 12 + 2 * Dream().Info->CurFloor;
    ASSERT_LT(CountCards(), needed);
    EXPECT_TRUE(Shows(fmt::format("imgContentBg/@{}本", needed)));
    while (CountCards() < needed - 1) Team().AddCard(CardLoadMng::Instance().SpawnCard(1));
    Run("tap DreamSpecialUICtr/Bottom[1]\n wait @卡牌数量不足");
    ExpectLeft(kDone, 1);

    Team().AddCard(CardLoadMng::Instance().SpawnCard(1));
    Team().SetCurHp(1);
    Visit(Kind::Shoucangjia);
    // There is no equipment to improve, and the chance is kept.
    Choose(1);
    Choose(2);
    Choose(1);
    Choose(3);
    EXPECT_GT(Team().GetCurHp(), Team().GetMaxHp() / 5);
    ExpectLeft(kDone, 1);
}

}  // namespace
}  // namespace selvarn
