/*
 * Takes a team through the start, the changes and the end of a run and checks its health,
 * supplies, deck, history and the texts about them. BeginTrio and BeginRun take in the weapons
 * laid out by Arm, so Arm comes first. Extras put into the run's info afterwards need another
 * Init. Reload stands between a change and its check where the value has to survive saving. The
 * run's weapons and hero cards are separate from those of the account, and several checks guard
 * that border.
 */
#include "tests/client/dreamland/PartyTest.h"

#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

TEST_F(PartyTest, ANewRunAddsUpItsHeroesWeaponsAndTalents) {
    Arm({0, 1, 0});
    // The account's weapon is still cooling down, but the run's own has to start at 0.
    Account().weapons.GetWeapon(1)->curCdCool = 3;
    BeginTrio();
    // The 7 health here, like the 10 gold and 1 food below, come from the weapon: an unarmed trio
    // has 100, 25 and 9.
    EXPECT_EQ(Team().numbers.GetMaxHp(), 100 + 7);
    EXPECT_EQ(Team().numbers.GetStartHp(), 107);
    EXPECT_EQ((Ids{Team().numbers.GetAtk(), Team().numbers.GetDef(), Team().numbers.GetPower()}), (Ids{1 + 2, 2, 2}));
    EXPECT_EQ((Ids{Team().supplies.GetGold(), Team().supplies.GetFood(), Team().supplies.GetCutFood()}),
              (Ids{25 + 10, 9 + 1, 1}));
    EXPECT_EQ((Ids{Team().heroes.GetChar1(), Team().heroes.GetChar2(), Team().numbers.GetLevel()}), (Ids{3, 1, 1}));
    EXPECT_THAT(Team().weapons.GetWeapons(), ElementsAre(0, 1, 0));
    EXPECT_EQ(Team().weapons.GetWeapon(eWeaponType::YiTian)->curCdCool, 0);
    EXPECT_FALSE(Team().weapons.HaveWeapon(eWeaponType::None));
    EXPECT_THAT(Team().GetPlayData()->GetAllCard(), ElementsAre(17, 1, 2, 322, 120)) << "the first hero has 2 for 3";
    EXPECT_FALSE(Team().heroes.GetHero(3));
    EXPECT_FALSE(Team().AddHero(kHermit)) << "he is not owned";

    // A talent of the account counts once, also after loading.
    Arm({0, 0, 0});
    AddRows(eTplType::HeroInfo, R"([{"id": 6, "faction": 1, "quality": 3, "star": 3, "talent": 101}])");
    AddRows(eTplType::Talent, R"([{"id": 101, "quality": 3, "value1": [1, 1, 2], "value2": [3, 6, 9]}])");
    Account().heroes.UpdateHero(MakeShared<JsonHeroModel>(*TplHero::GetTpl(6)));
    Account().talents.UpdateTalent();
    BeginRun({kMonk}, TplDreamland::DaMo);
    // Loading must not add the talent's 3 health to a value that holds it already, which would
    // make 41.
    Reload();
    EXPECT_EQ((Ids{Team().numbers.GetMaxHp(), Team().numbers.GetAtk(), Team().supplies.GetCutFood()}),
              (Ids{35 + 3, 1, 2}));
    EXPECT_THAT(Team().GetPlayData()->GetAllCard(), ElementsAre(1, 3, 120));
    EXPECT_EQ(Team().supplies.GetFoodDesc(), "水袋");

    Team().End();
    EXPECT_EQ((Ids{Team().supplies.GetFood(), Team().supplies.GetCutFood(), Team().numbers.GetMaxHp()}),
              (Ids{0, 0, 0}));
    EXPECT_EQ(Team().supplies.GetFoodType(), eFoodType::Meat);
    EXPECT_EQ(Team().heroes.GetHeroFac(), eHeroFaction::None);
    EXPECT_TRUE(Team().equipment.IsAutoEquip());
    EXPECT_FALSE(Team().GetPlayData());
}

TEST_F(PartyTest, AnotherAttemptAndAMapsAffixesAddToTheStart) {
    LoadPlayer(R"({"Teams": [{}], "Cards": {"17": {"Tid": 17, "Star": 1}}})");
    BeginRun({kSwordsman});
    const Shared<DreamInfo> info = DreamMapMng::Instance().Info;
    const auto kept = Card(101);
    kept->SetHaveLevel(true);
    info->extraCard = MakeShared<CacheMapCard>(*kept);
    info->extraEquip = MakeShared<CacheMapEquip>(*Smith().SpawnEquip(kPairA, eEquipPos::Helmet, 3, 5));
    info->extraGold = 100;
    // Init is called again because the extras were put into info after BeginRun had started the
    // team. The 120 gold are 20 from the start and the extra 100.
    Team().Init("", {kSwordsman}, info);
    EXPECT_TRUE(Team().deck.HaveCard(101)->GetHaveLevel());
    EXPECT_EQ(Team().heroes.GetHero(0)->GetEquip(eEquipPos::Helmet)->level, 3);
    EXPECT_EQ(Team().supplies.GetGold(), 120);
    EXPECT_EQ(Team().GetPlayData()->baseInfo->extraGold, 100);
    EXPECT_EQ(Team().numbers.GetStartHp(), 40) << "without the piece";

    AddRows(eTplType::MapAffix, R"([{"id": 23, "type": 23, "value": 2.9}, {"id": 101, "type": 101, "value": 1},
                                    {"id": 102, "type": 102, "value": 3}, {"id": 106, "type": 106, "value": 2}])");
    BeginRun({kSwordsman});
    const Shared<DreamInfo> mapRun = DreamMapMng::Instance().Info;
    mapRun->Map = MakeShared<JsonMapModel>();
    mapRun->Map->SetMapAffix({23, 101, 102, 106});
    Team().Init("", {kSwordsman}, mapRun);
    const auto cards = Team().deck.GetAllCards();
    // Four cards are there from the start, two more have ids from 4000 up, and three others are
    // added. The test counts them and does not name them.
    EXPECT_EQ(cards.size(), 4 + 2 + 3);
    EXPECT_EQ(std::ranges::count_if(cards, [](const auto& card) { return card->Tid >= 4000; }), 2);
    EXPECT_EQ(std::ranges::count_if(cards, [](const auto& card) { return card->GetHaveLevel(); }), 2);
    // The set that was given is not known beforehand, so its id is read from the first piece; hero
    // 0 then has to wear the whole of it.
    const int suitId = Team().equipment.GetAllEquip().at(0)->suit;
    EXPECT_THAT(WornBy(0), testing::UnorderedElementsAreArray(TplSuit::GetEquipments(suitId)));
}

TEST_F(PartyTest, HealthIsALossBelowTheMaximum) {
    BeginTrio();
    int events = 0;
    KEventSingleton::ResEvent(ePlayerProperty::Hp, Unowned([&] { ++events; }));
    Team().numbers.SetCurHp(70);
    // What is kept is the loss of 30. The property raises the maximum to 110, so 80 are left. The
    // -50 then takes the run's own 10 to 0, not to -40, and health is back at 70.
    Team().ChangeProperty(ePlayerProperty::Hp, 10);
    EXPECT_EQ(Team().numbers.GetCurHp(), 80);
    Team().ChangeProperty(ePlayerProperty::Hp, -50);
    EXPECT_EQ(Team().numbers.GetMaxHp(), 100) << "the run's own value stops at 0";
    // The amount is added to the loss, so a negative one heals. From 70, healing 30 just fills the
    // 100 and returns false; one more finds no loss to take away and returns true.
    EXPECT_FALSE(Team().numbers.ChangeCurHp(-30));
    EXPECT_TRUE(Team().numbers.ChangeCurHp(-1));
    EXPECT_EQ(Team().numbers.GetCurHp(), 100);
    Team().numbers.SetCurHp(150);
    EXPECT_EQ(Team().numbers.FullHp(), 0);
    // The loss may exceed the maximum: here it becomes 105, shown as 0 health, and FullHp returns
    // the change that clears it.
    Team().numbers.SetCurHp(-5);
    EXPECT_EQ(Team().numbers.GetCurHp(), 0);
    EXPECT_EQ(Team().numbers.FullHp(), -105);
    EXPECT_EQ(events, 5);

    Team().bag.AddDreamItem(TplItem::shiziJia, 2);
    for (const bool hasCharmLeft : {true, false}) {
        // Each deadly loss uses up one of the two charms and restores full health. After the
        // second, GetItem finds no entry at all.
        Team().numbers.ChangeCurHp(100);
        Team().CheckDead();
        EXPECT_EQ(Team().numbers.GetCurHp(), 100);
        EXPECT_EQ(bool(Team().bag.GetItem(TplItem::shiziJia)), hasCharmLeft);
    }
}

TEST_F(PartyTest, LosingEquipmentLeavesALastBreathThatDeathDoesNot) {
    BeginTrio();
    // Taking off a worn piece lowers the maximum while the loss stays, so 7 health would not
    // outlast it. CheckDeadEquipChange has to follow the removal to leave the 1.
    const auto losePiece = [] {
        Gain({kHelmetA});
        Team().numbers.SetCurHp(7);
        Team().equipment.RemoveEquip(Team().equipment.GetEquip(kHelmetA));
        Team().numbers.CheckDeadEquipChange();
    };
    losePiece();
    Reload();
    EXPECT_EQ(Team().numbers.GetCurHp(), 1);
    // A negative amount heals. Once healed, the team has no last breath any more, so the loss of
    // 50 goes all the way to 0.
    Team().numbers.ChangeCurHp(-20);
    EXPECT_GT(Team().numbers.GetCurHp(), 15);
    Team().numbers.ChangeCurHp(50);
    EXPECT_EQ(Team().numbers.GetCurHp(), 0) << "healing has used it up";

    losePiece();
    Team().numbers.ChangeCurHp(5);
    EXPECT_EQ(Team().numbers.GetCurHp(), 0) << "the next loss takes it";

    losePiece();
    Team().SetDead();
    EXPECT_EQ(Team().numbers.GetCurHp(), 0);
    EXPECT_EQ(Account().dreamlands.GetDreamlandPlayer()->baseInfo->CurHp.value, 0);
}

TEST_F(PartyTest, ARunTellsNoStoryTwiceWhileOthersAreLeft) {
    constexpr int kStories = 5;
    const auto kind = eMapEventType::Cave;
    BeginTrio();
    Ids told;
    while (told.size() < 2 * kStories) {
        // With a Reload after each draw, the stories told have to be part of the save. The other
        // kind has a single story, which may repeat and must not disturb the order of this one.
        told.push_back(Team().history.DrawStory(kind, kStories));
        EXPECT_EQ(Team().history.DrawStory(eMapEventType::Tent, 1), 0);
        Reload();
    }
    EXPECT_THAT(Ids(told.begin(), told.begin() + kStories), UnorderedElementsAre(0, 1, 2, 3, 4));
    // If the first turn ends with 3, the next four draws are 0, 1, 2 and 4 in some order. The
    // range checked below is told[4] to told[8], so the tenth draw may be any story.
    EXPECT_NE(told[kStories], told[kStories - 1]);
    // The last of the first turn is not among those of the second.
    EXPECT_THAT(Ids(told.begin() + kStories - 1, told.end() - 1), UnorderedElementsAre(0, 1, 2, 3, 4));
}

TEST_F(PartyTest, FoodGoldAndExperienceKeepTheirAccounts) {
    BeginTrio();
    const CachePlayerBase& accounts = *Team().GetPlayData()->baseInfo;
    Account().talents.foodAddHp = 2;
    Team().numbers.SetCurHp(50);
    // Nine portions cannot cover ten, so nothing is eaten and nobody is healed, but UseFood counts
    // the 10.
    EXPECT_FALSE(Team().ChangeProperty(ePlayerProperty::Food, -10));
    EXPECT_EQ((Ids{Team().supplies.GetFood(), accounts.UseFood, Team().numbers.GetCurHp()}), (Ids{9, 10, 50}));
    // Nine portions heal 2 each, 50 + 18 = 68, and UseFood goes from 10 to 19.
    EXPECT_TRUE(Team().ChangeProperty(ePlayerProperty::Food, -9));
    EXPECT_EQ((Ids{Team().supplies.GetFoodState(), accounts.UseFood, Team().numbers.GetCurHp()}), (Ids{1, 19, 68}));
    Team().ChangeProperty(ePlayerProperty::Food, 2);
    EXPECT_EQ((Ids{Team().supplies.GetFoodState(), accounts.GetFood}), (Ids{0, 11}));

    // Unlike food, refused spending is not counted: UseGold ends at the 25 really paid.
    EXPECT_FALSE(Team().supplies.ChangeGold(-26));
    EXPECT_TRUE(Team().supplies.EnoughGold(-25) && !Team().supplies.EnoughGold(-26));
    EXPECT_TRUE(Team().supplies.ChangeGold(-25));
    EXPECT_EQ((Ids{Team().supplies.GetGold(), accounts.GetGold, accounts.UseGold}), (Ids{0, 25, 25}));

    AddRows(eTplType::Exp, R"([{"id": 1, "level": 1, "exp": 20}, {"id": 2, "level": 2, "exp": 30}])");
    // The sign is dropped, so this adds 19. With 6 more that makes 25, enough for the 20 of level
    // 1, and UpgradeLevel takes those off, leaving 5 towards the 30 of level 2.
    EXPECT_FALSE(Team().numbers.AddExp(-19));
    EXPECT_TRUE(Team().numbers.AddExp(6));
    Team().numbers.UpgradeLevel();
    EXPECT_THAT(Team().numbers.GetExp(), ElementsAre(5, 30));
    while (Team().numbers.GetLevel() < 10) Team().numbers.UpgradeLevel();
    // At level 10 even 20000 points do not report a rise.
    EXPECT_FALSE(Team().numbers.AddExp(20000));
    EXPECT_THAT(Team().numbers.GetExp(), ElementsAre(20000, 9999));
}

TEST_F(PartyTest, TheDeckHoldsTheRunsCardsAndTheHeroesOwn) {
    Arm({11, 13, 0});
    BeginTrio();
    const int health = Team().numbers.GetMaxHp(), attack = Team().numbers.GetAtk();
    const auto copy = Card(322);
    Team().deck.AddCard(copy);
    EXPECT_EQ(Team().numbers.GetMaxHp(), health + Account().weapons.GetWeapon(11)->GetMacCd());
    EXPECT_EQ(Team().numbers.GetAtk(), attack + 1);
    // The negated quality puts higher qualities first; cards of equal quality follow by rising id.
    EXPECT_TRUE(std::ranges::is_sorted(Team().deck.GetAllCards(), {}, [](const auto& card) {
        return std::pair(-ToInt(card->GetQuality()), card->Tid);
    }));

    const auto own = Team().heroes.GetHero(0)->GetCard(true);
    EXPECT_THAT(Team().deck.GetCards(322), ElementsAre(copy, own));
    for (const auto& card : Team().deck.GetAllCards()) card->SetHaveLevel(card != own);
    // This is true while the deck holds a card without its level. Here own is the only one, so
    // removing it turns the answer to false.
    EXPECT_TRUE(Team().deck.HaveNoUpgradeCard());
    EXPECT_FALSE(Account().heroes.GetHero(kMonk)->GetCard(false)->GetHaveLevel()) << "the account's hero is untouched";
    Team().deck.RemoveCard(own);
    EXPECT_FALSE(Team().deck.HaveNoUpgradeCard());
    Team().deck.RemoveCard(copy);
    // The hero's own card has to stay removed after loading, when the heroes are set up again.
    Reload();
    EXPECT_THAT(IdsOf(Team().deck.GetAllCards()), UnorderedElementsAre(17, 1, 2, 120));
}

TEST_F(PartyTest, TextsSpeakOfTheRunsOwnNumbersAndEnergy) {
    const auto describe = [](eMapEventEffectType effect, int power) {
        return DreamTexts::TransMapEventDataToStr(MapEventSelectData(0).SetEffectType(effect, power));
    };
    BeginTrio(TplDreamland::HuaShan);
    Team().numbers.ChangeUserHp(1);
    // The maximum is now 101. CurHp takes its 15 percent from that, while MaxHp takes 25 percent
    // from the starting 100; from 101 it would come to 26.
    EXPECT_THAT(describe(eMapEventEffectType::CurHp, 15), testing::EndsWith("+16")) << "15.15 rounded up";
    EXPECT_THAT(describe(eMapEventEffectType::MaxHp, 25), testing::EndsWith("+25")) << "of the 100 at the start";
    EXPECT_EQ(describe(eMapEventEffectType::Lan, 2), "怒气: +2");
    EXPECT_THAT(DreamTexts::TranDreamDescStr(eMapEventEffectType::OpFoodPower), HasSubstr("姜汤"));
    EXPECT_THAT(DreamTexts::TranDreamDescStr(eMapEventEffectType::OpFoodPower), HasSubstr("消耗一碗"));
    Team().supplies.OpFoodCutNum(1);
    EXPECT_THAT(DreamTexts::TranDreamDescStr(eMapEventEffectType::OpFoodPower), HasSubstr("消耗2碗"));
    EXPECT_EQ(DreamBuff(eDreamBuffType::FoodZero).GetDesc(), "");
    Team().ChangeProperty(ePlayerProperty::Food, -9);
    EXPECT_THAT(DreamBuff(eDreamBuffType::FoodZero).GetDesc(), testing::StartsWith("饥饿状态"));
    EXPECT_EQ(DreamBuff(eDreamBuffType::BingHuoDao).GetDesc(), "");
    Team().effects.OpExtraBuff(2);
    Team().effects.OpExtraBuff(1);
    EXPECT_THAT(DreamBuff(eDreamBuffType::BingHuoDao).GetDesc(), HasSubstr("额外获得3层"));

    BeginRun({kHermit});
    Gain({kOrnamentA, kOrnamentA});
    // The hermit's energy counts fourfold: the ornament found twice adds 2 * 4, and the same Lan
    // of 2 that reads +2 for the trio reads +8 for him.
    EXPECT_EQ(Team().numbers.GetPower(), 8 + 2 * 4);
    EXPECT_THAT(Team().equipment.GetEquip(kOrnamentA)->GetDesc(), HasSubstr("真气: +8\r\n"));
    EXPECT_EQ(describe(eMapEventEffectType::Lan, 2), "真气: +8");
    EXPECT_EQ(DreamTexts::TraneEventEffectTypeToStr(eMapEventEffectType::Lan), "真气");
    EXPECT_THAT(DreamTexts::TranDreamDescStr(eMapEventEffectType::Lan), testing::StartsWith("真气："));
}

TEST_F(PartyTest, TheRunRemembersItsEventsAndScoresThem) {
    using enum eMapEventType;
    AddRows(eTplType::HeroInfo, R"([{"id": 9001, "star": 3}])");
    AddRows(eTplType::Npc, R"([{"id": 9001, "heroId": 9001}])");
    AddRows(eTplType::MapEvent, R"([{"id": 9001, "charCondition1": [3, 5]}])");
    BeginTrio(TplDreamland::GuMu);
    for (const auto kind : {Fighting, Tent, Altar}) Team().history.OpenDreamlandEvent(1, kind);
    for (const auto kind : {Boss, MysteryMan}) Team().history.OpenDreamlandEvent(2, kind);
    EXPECT_THAT(Team().history.GetMapItemOpenedCount(), ElementsAre(3, 2));
    EXPECT_EQ(Team().history.GetFightingCount(), 2);
    for (const auto kind : {Fighting, Fighting, MainHero, RangeHero, Boss}) {
        const auto win = MakeShared<MapBattteInfo>();
        win->SetNpc(9001).SetEventType(kind);
        Team().history.DefeatNpc(win);
    }
    const auto card = Card(101);
    card->SetStar(2);
    Team().deck.AddCard(card);
    Gain({kHelmetA, kHelmetA});
    Gain({kClothA}, false);
    // Loading before the count shows that the scores can be worked out from the save alone.
    Reload();
    Ids scores;
    for (int line = 0; line <= 6; ++line) scores.push_back(Team().GetPlayData()->GetEndDreamScore(line));
    EXPECT_THAT(scores, ElementsAre(2 * 2, 6, 2 * 6, 5 * 3, 2 * 2, 2 * 3, 0));

    // 2 and 6 lie outside the condition, while 3 and 5 themselves suit. Set replaces the
    // character's value, so the rounds do not add up.
    for (const int character : {2, 3, 5, 6}) {
        Team().heroes.ChangeCharacter(1, character, eChange::Set);
        EXPECT_EQ(Team().heroes.CharSuit(9001), character == 3 || character == 5);
    }
    EXPECT_FALSE(Team().history.GetBonfire());
    Team().history.OpBonfire(true);
    Team().history.OpIsLookAds(true);
    EXPECT_TRUE(Team().history.GetBonfire());
    // Both marks are cleared on entering a dreamland, even when it is the same one again.
    Team().EnterDream(TplDreamland::GuMu);
    EXPECT_FALSE(Team().history.GetBonfire() || Team().history.IsLookAds());
}

}  // namespace
}  // namespace selvarn
