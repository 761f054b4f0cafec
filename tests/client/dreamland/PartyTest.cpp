#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/triggers/DreamBuff.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/KLangeage.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/wire/Wire.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "tests/client/support/PanelTest.h"
#include "tests/client/support/RunState.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
using Ids = std::vector<int>;

constexpr int kSwordsman = 1, kMonk = 2, kButcher = 7, kHermit = 41;
// Three pairs and two trios, by their set's id and their first piece's.
constexpr int kPairA = 2, kHelmetA = 2006, kOrnamentA = 2007;
constexpr int kHelmetB = 2011, kOrnamentB = 2012;
constexpr int kHelmetC = 2016, kHelmetD = 2021;
constexpr int kTrioA = 5, kClothA = 2003, kGloveA = 2004, kShoesA = 2005;
constexpr int kClothB = 2008, kGloveB = 2009;

class PartyTest : public PanelTest {
protected:
    PartyTest() : PanelTest(eSceneType::Dream) {
        AddRows(eTplType::HeroInfo, R"([
            {"id": 1, "faction": 3, "quality": 1, "star": 1, "hp": 40, "atk": 1, "ap": 1, "mp": 4, "gold": 20,
             "food": 4, "char1": 1, "char2": 2, "card": 322, "skill": 101},
            {"id": 2, "faction": 1, "quality": 1, "star": 1, "hp": 35, "def": 2, "ap": 1, "mp": 4, "gold": 5,
             "food": 5, "char1": 2, "char2": -1, "card": 120, "skill": 20},
            {"id": 7, "faction": 1, "quality": 1, "star": 1, "hp": 25, "skill": 1},
            {"id": 41, "faction": 4, "quality": 1, "star": 1, "hp": 30, "ap": 1, "mp": 8, "card": 427, "skill": 31}])");
        // A piece gains its slot's one value, and 10 or 11 health.
        SetRows(eTplType::EquipProp, R"([{"id": 1, "hp": 10, "atk": 1, "price": 20}, {"id": 2, "hp": 10, "ap": 1},
            {"id": 3, "hp": 10, "def": 1}, {"id": 4, "hp": 10}, {"id": 5, "hp": 10, "atk": 0.3, "ap": 0.5, "def": 0.8}])");
        SetRows(eTplType::OriginDeck, R"([{"id": 1, "deck": [1, 3]}, {"id": 3, "deck": [17, 1, 3]}])");
        AddRows(eTplType::Weapon, R"([{"id": 1, "hp": 7, "atk": 2, "gold": 10, "food": 1, "value": [9, 8, 7, 6, 5]}])");
        LoadPlayer(R"({"Name": "少侠", "Teams": [{}], "DreamlandAchieve": [[1, 2]]})");
    }

    static DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }
    static GamePlayerMng& Account() { return GamePlayerMng::Instance(); }
    static MapEquipGenMng& Smith() { return MapEquipGenMng::Instance(); }
    /// 100 health, 1 attack, 2 defence, 25 gold and 9 food.
    static void BeginTrio(int dreamId = 1) { BeginRun({kSwordsman, kMonk, kButcher}, dreamId); }

    static void Arm(const Ids& weaponIds) {
        for (const int id : weaponIds) {
            if (id > 0) Account().SetWeapon(MakeShared<JsonWeaponModel>(id, 1, 10));
        }
        Account().GetTeam(0)->WeaponIds = weaponIds;
    }
    static void Gain(const Ids& itemIds, bool autoEquip = true) {
        for (const int id : itemIds) Team().AddEquip(Smith().SpawnEquip(id, id), autoEquip, false);
    }
    static Shared<CardModel> Card(int id) { return CardLoadMng::Instance().SpawnCard(id); }

    static Ids IdsOf(const auto& things) {
        Ids ids;
        for (const auto& thing : things) ids.push_back(thing->Tid);
        return ids;
    }
    static Ids WornBy(int index) { return IdsOf(Team().GetHero(index)->GetEquips()); }
    /// Ends the run, and continues it from its text.
    static void Reload() {
        Team().SaveDreamlandPlayerJson(false);
        Team().End();
        Team().Init(Account().GetDreamlandPlayer());
    }
};

TEST_F(PartyTest, ANewRunAddsUpItsHeroesWeaponsAndTalents) {
    Arm({0, 1, 0});
    Account().GetWeapon(1)->curCdCool = 3;
    BeginTrio();
    EXPECT_EQ(Team().GetMaxHp(), 100 + 7);
    EXPECT_EQ(Team().GetStartHp(), 107);
    EXPECT_EQ((Ids{Team().GetAtk(), Team().GetDef(), Team().GetPower()}), (Ids{1 + 2, 2, 2}));
    EXPECT_EQ((Ids{Team().GetGold(), Team().GetFood(), Team().GetCutFood()}), (Ids{25 + 10, 9 + 1, 1}));
    EXPECT_EQ((Ids{Team().GetChar1(), Team().GetChar2(), Team().GetLevel()}), (Ids{3, 1, 1}));
    EXPECT_THAT(Team().GetWeapons(), ElementsAre(0, 1, 0));
    EXPECT_EQ(Team().GetWeapon(eWeaponType::YiTian)->curCdCool, 0);
    EXPECT_FALSE(Team().HaveWeapon(eWeaponType::None));
    EXPECT_THAT(Team().GetPlayData()->GetAllCard(), ElementsAre(17, 1, 2, 322, 120)) << "the first hero has 2 for 3";
    EXPECT_FALSE(Team().GetHero(3));
    EXPECT_FALSE(Team().AddHero(kHermit)) << "he is not owned";

    // A talent of the account counts once, also after loading.
    Arm({0, 0, 0});
    AddRows(eTplType::HeroInfo, R"([{"id": 6, "faction": 1, "quality": 3, "star": 3, "talent": 101}])");
    AddRows(eTplType::Talent, R"([{"id": 101, "quality": 3, "value1": [1, 1, 2], "value2": [3, 6, 9]}])");
    Account().UpdateHero(MakeShared<JsonHeroModel>(*TplHero::GetTpl(6)));
    Account().UpdateTalent();
    BeginRun({kMonk}, TplDreamland::DaMo);
    Reload();
    EXPECT_EQ((Ids{Team().GetMaxHp(), Team().GetAtk(), Team().GetCutFood()}), (Ids{35 + 3, 1, 2}));
    EXPECT_THAT(Team().GetPlayData()->GetAllCard(), ElementsAre(1, 3, 120));
    EXPECT_EQ(Team().GetFoodDesc(), "水袋");

    Team().End();
    EXPECT_EQ((Ids{Team().GetFood(), Team().GetCutFood(), Team().GetMaxHp()}), (Ids{0, 0, 0}));
    EXPECT_EQ(Team().GetFoodType(), eFoodType::Meat);
    EXPECT_EQ(Team().GetHeroFac(), eHeroFaction::None);
    EXPECT_TRUE(Team().IsAutoEquip());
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
    Team().Init("", {kSwordsman}, info);
    EXPECT_TRUE(Team().HaveCard(101)->GetHaveLevel());
    EXPECT_EQ(Team().GetHero(0)->GetEquip(eEquipPos::Helmet)->level, 3);
    EXPECT_EQ(Team().GetGold(), 120);
    EXPECT_EQ(Team().GetPlayData()->baseInfo->extraGold, 100);
    EXPECT_EQ(Team().GetStartHp(), 40) << "without the piece";

    AddRows(eTplType::MapAffix, R"([{"id": 23, "type": 23, "value": 2.9}, {"id": 101, "type": 101, "value": 1},
                                    {"id": 102, "type": 102, "value": 3}, {"id": 106, "type": 106, "value": 2}])");
    BeginRun({kSwordsman});
    const Shared<DreamInfo> mapRun = DreamMapMng::Instance().Info;
    mapRun->Map = MakeShared<JsonMapModel>();
    mapRun->Map->SetMapAffix({23, 101, 102, 106});
    Team().Init("", {kSwordsman}, mapRun);
    const auto cards = Team().GetAllCards();
    EXPECT_EQ(cards.size(), 4 + 2 + 3);
    EXPECT_EQ(std::ranges::count_if(cards, [](const auto& card) { return card->Tid >= 4000; }), 2);
    EXPECT_EQ(std::ranges::count_if(cards, [](const auto& card) { return card->GetHaveLevel(); }), 2);
    const int suitId = Team().GetAllEquip(false).at(0)->suit;
    EXPECT_THAT(WornBy(0), testing::UnorderedElementsAreArray(TplSuit::GetEquipments(suitId)));
}

TEST_F(PartyTest, HealthIsALossBelowTheMaximum) {
    BeginTrio();
    int events = 0;
    KEventSingleton::ResEvent(ePlayerProperty::Hp, Unowned([&] { ++events; }));
    Team().SetCurHp(70);
    Team().ChangeProperty(ePlayerProperty::Hp, 10);
    EXPECT_EQ(Team().GetCurHp(), 80);
    Team().ChangeProperty(ePlayerProperty::Hp, -50);
    EXPECT_EQ(Team().GetMaxHp(), 100) << "the run's own value stops at 0";
    EXPECT_FALSE(Team().ChangeCurHp(-30));
    EXPECT_TRUE(Team().ChangeCurHp(-1));
    EXPECT_EQ(Team().GetCurHp(), 100);
    Team().SetCurHp(150);
    EXPECT_EQ(Team().FullHp(), 0);
    Team().SetCurHp(-5);
    EXPECT_EQ(Team().GetCurHp(), 0);
    EXPECT_EQ(Team().FullHp(), -105);
    EXPECT_EQ(events, 5);

    Team().AddDreamItem(TplItem::shiziJia, 2);
    for (const bool hasCharmLeft : {true, false}) {
        Team().ChangeCurHp(100);
        Team().CheckDead();
        EXPECT_EQ(Team().GetCurHp(), 100);
        EXPECT_EQ(bool(Team().GetItem(TplItem::shiziJia)), hasCharmLeft);
    }
}

TEST_F(PartyTest, LosingEquipmentLeavesALastBreathThatDeathDoesNot) {
    BeginTrio();
    const auto losePiece = [] {
        Gain({kHelmetA});
        Team().SetCurHp(7);
        Team().RemoveEquip(Team().GetEquip(kHelmetA));
        Team().CheckDeadEquipChange();
    };
    losePiece();
    Reload();
    EXPECT_EQ(Team().GetCurHp(), 1);
    Team().ChangeCurHp(-20);
    EXPECT_GT(Team().GetCurHp(), 15);
    Team().ChangeCurHp(50);
    EXPECT_EQ(Team().GetCurHp(), 0) << "healing has used it up";

    losePiece();
    Team().SetDead();
    EXPECT_EQ(Team().GetCurHp(), 0);
    EXPECT_EQ(Account().GetDreamlandPlayer()->baseInfo->CurHp.value, 0);
}

TEST_F(PartyTest, FoodGoldAndExperienceKeepTheirAccounts) {
    BeginTrio();
    const CachePlayerBase& accounts = *Team().GetPlayData()->baseInfo;
    Account().foodAddHp = 2;
    Team().SetCurHp(50);
    EXPECT_FALSE(Team().ChangeProperty(ePlayerProperty::Food, -10));
    EXPECT_EQ((Ids{Team().GetFood(), accounts.UseFood, Team().GetCurHp()}), (Ids{9, 10, 50}));
    EXPECT_TRUE(Team().ChangeProperty(ePlayerProperty::Food, -9));
    EXPECT_EQ((Ids{Team().GetFoodState(), accounts.UseFood, Team().GetCurHp()}), (Ids{1, 19, 68}));
    Team().ChangeProperty(ePlayerProperty::Food, 2);
    EXPECT_EQ((Ids{Team().GetFoodState(), accounts.GetFood}), (Ids{0, 11}));

    EXPECT_FALSE(Team().ChangeGold(-26));
    EXPECT_TRUE(Team().EnoughGold(-25) && !Team().EnoughGold(-26));
    EXPECT_TRUE(Team().ChangeGold(-25));
    EXPECT_EQ((Ids{Team().GetGold(), accounts.GetGold, accounts.UseGold}), (Ids{0, 25, 25}));

    AddRows(eTplType::Exp, R"([{"id": 1, "level": 1, "exp": 20}, {"id": 2, "level": 2, "exp": 30}])");
    EXPECT_FALSE(Team().AddExp(-19));
    EXPECT_TRUE(Team().AddExp(6));
    Team().UpgradeLevel();
    EXPECT_THAT(Team().GetExp(), ElementsAre(5, 30));
    while (Team().GetLevel() < 10) Team().UpgradeLevel();
    EXPECT_FALSE(Team().AddExp(20000));
    EXPECT_THAT(Team().GetExp(), ElementsAre(20000, 9999));
}

TEST_F(PartyTest, TheDeckHoldsTheRunsCardsAndTheHeroesOwn) {
    Arm({11, 13, 0});
    BeginTrio();
    const int health = Team().GetMaxHp(), attack = Team().GetAtk();
    const auto copy = Card(322);
    Team().AddCard(copy);
    EXPECT_EQ(Team().GetMaxHp(), health + Account().GetWeapon(11)->GetMacCd());
    EXPECT_EQ(Team().GetAtk(), attack + 1);
    EXPECT_TRUE(std::ranges::is_sorted(
        Team().GetAllCards(), {}, [](const auto& card) { return std::pair(-ToInt(card->GetQuality()), card->Tid); }));

    const auto own = Team().GetHero(0)->GetCard(true);
    EXPECT_THAT(Team().GetCards(322), ElementsAre(copy, own));
    for (const auto& card : Team().GetAllCards()) card->SetHaveLevel(card != own);
    EXPECT_TRUE(Team().HaveNoUpgradeCard());
    EXPECT_FALSE(Account().GetHero(kMonk)->GetCard(false)->GetHaveLevel()) << "the account's hero is untouched";
    Team().RemoveCard(own);
    EXPECT_FALSE(Team().HaveNoUpgradeCard());
    Team().RemoveCard(copy);
    Reload();
    EXPECT_THAT(IdsOf(Team().GetAllCards()), UnorderedElementsAre(17, 1, 2, 120));
}

TEST_F(PartyTest, NewPiecesAreWornSoThatSetsComeTogether) {
    struct Case {
        const char* rule;
        Ids gained;
        std::array<Ids, 3> worn;
        Ids bag;
    };
    const Case cases[] = {
        {"the larger set first", {kHelmetB, kHelmetA, kOrnamentA}, {{{kHelmetA, kOrnamentA}, {kHelmetB}, {}}}, {}},
        {"then the higher id", {kHelmetA, kHelmetB}, {{{kHelmetB}, {kHelmetA}, {}}}, {}},
        {"a pair stays",
         {kHelmetA, kOrnamentA, kHelmetB, kOrnamentB},
         {{{kHelmetA, kOrnamentA}, {kHelmetB, kOrnamentB}, {}}},
         {}},
        {"a mixed trio does not",
         {kClothB, kGloveB, kShoesA, kClothA, kGloveA},
         {{{kClothA, kGloveA, kShoesA}, {kClothB, kGloveB}, {}}},
         {}},
        {"the rest goes to the bag",
         {kHelmetA, kHelmetB, kHelmetC, kHelmetD},
         {{{kHelmetD}, {kHelmetC}, {kHelmetB}}},
         {kHelmetA}},
    };
    for (const auto& [rule, gained, worn, bag] : cases) {
        SCOPED_TRACE(rule);
        Team().End();
        BeginTrio();
        Gain(gained);
        for (int index = 0; index < 3; ++index) {
            EXPECT_THAT(WornBy(index), testing::UnorderedElementsAreArray(worn[index]));
        }
        EXPECT_EQ(IdsOf(Team().GetAllBag()), bag);
        EXPECT_EQ(Team().GetIsShowEquipTanHao(), !bag.empty());
    }
}

TEST_F(PartyTest, AWholeSetAndASecondFindAreAnnounced) {
    BeginTrio();
    Team().OpAutoEquip(false);
    Gain({kClothA, kGloveA, kShoesA});
    StepFrames();
    EXPECT_THAT(Team().GetHeroEquipped(), IsEmpty());
    EXPECT_TRUE(Team().HaveSuit(kTrioA) && !Team().HaveEquipSuit(kTrioA));
    EXPECT_FALSE(Shows("套装已集齐"));

    Team().OpAutoEquip(true);
    Gain({kHelmetA, kOrnamentA});
    StepFrames();
    EXPECT_TRUE(Shows(TplSuit::GetTpl(kPairA)->GetName() + "套装已集齐"));
    EXPECT_TRUE(Team().HaveEquipSuit(kTrioA));

    const auto helmet = Team().GetEquip(kHelmetA);
    const int healthOfALevel = helmet->hp;
    for (int level = 2; level <= 6; ++level) {
        const auto found = Smith().SpawnEquip(kHelmetA, 999);
        const int gain = level <= 5 ? 1 : 0;
        EXPECT_EQ((Ids{found->level, found->hp, found->atk}), (Ids{1, gain * healthOfALevel, gain}));
        EXPECT_TRUE(Team().AddEquip(found, true, false));
        EXPECT_EQ(helmet->level, std::min(level, 5));
    }
    StepSeconds(0.5f);
    EXPECT_TRUE(Shows(helmet->GetGoodName() + " 等级+1"));
    EXPECT_EQ(helmet->GetPrice(), 100);
    EXPECT_EQ(Team().GetAllEquip(false).size(), 5);
    EXPECT_EQ(Team().GetAllEquip(true).size(), 4);
}

TEST_F(PartyTest, APiecesNumbersFollowFromItsSeed) {
    for (std::int64_t seed = 0; seed < 60; ++seed) {
        const auto random = KTool::GetRandom(seed);
        const int first = KTool::RandomNext(random, 0, 100), second = KTool::RandomNext(random, 0, 100);
        const auto piece = Smith().SpawnEquip(kTrioA, eEquipPos::Shoes, 3, seed);
        EXPECT_EQ((Ids{piece->atk, piece->ap, piece->def, piece->hp}),
                  (Ids{first < 30 ? 3 : 0, first >= 30 && first < 50 ? 3 : 0, first >= 50 && first < 80 ? 3 : 0,
                       second % 2 == 0 ? 33 : 30}));
    }
    EXPECT_FALSE(Smith().SpawnEquip(kPairA, eEquipPos::Shoes, 1, 0));
    EXPECT_EQ(Smith().SpawnEquip(987654, 0)->Tid, TplSuit::GetTpl(1)->slot1);
}

TEST_F(PartyTest, ADrawFavoursPiecesThatCompleteASet) {
    SetRows(eTplType::Suit, R"([{"id": 2, "slot1": 2006, "slot2": 2007, "dreamland": 1, "faction": "1|2|3|4"},
        {"id": 5, "slot3": 2003, "slot4": 2004, "slot5": 2005, "dreamland": 1, "faction": "1|2|3|4"}])");
    BeginTrio();
    // The weights of the pieces 2003 to 2007.
    const auto expectWeights = [](const Ids& weights) {
        Ids tickets;
        for (int index = 0; index < 5; ++index) tickets.insert(tickets.end(), weights[index], kClothA + index);
        const auto random = KTool::GetRandom(7), twin = KTool::GetRandom(7);
        for (int draw = 0; draw < 200; ++draw) {
            ASSERT_EQ(Smith().RangeEquip(random, eEquipmentType::Dreamland),
                      tickets[KTool::RandomNext(twin, 0, static_cast<int>(tickets.size()))]);
        }
    };
    expectWeights({1, 1, 1, 1, 1});
    Gain({kClothA, kHelmetA});
    expectWeights({1, 7, 7, 1, 15});
    Gain({kGloveA, kHelmetA, kHelmetA, kHelmetA, kHelmetA});
    expectWeights({1, 1, 15, 0, 15});

    EXPECT_THAT(Smith().RangeEquip(9, 3, eEquipmentType::Dreamland),
                UnorderedElementsAre(kClothA, kGloveA, kShoesA, kOrnamentA));
    EXPECT_EQ(Smith().RangeEquip(2, 3, eEquipmentType::Dreamland).size(), 2);
    EXPECT_THAT(Smith().RangeEquip(3, 3, eEquipmentType::Faction), IsEmpty());
    EXPECT_EQ(Smith().RangeEquip(KTool::GetRandom(1), eEquipmentType::Faction), MapEquipGenMng::kNoPiece);
}

TEST_F(PartyTest, TextsSpeakOfTheRunsOwnNumbersAndEnergy) {
    const auto describe = [](eMapEventEffectType effect, int power) {
        return KLangeage::TransMapEventDataToStr(MapEventSelectData(0).SetEffectType(effect, power));
    };
    BeginTrio(TplDreamland::HuaShan);
    Team().ChangeUserHp(1);
    EXPECT_THAT(describe(eMapEventEffectType::CurHp, 15), testing::EndsWith("+16")) << "15.15 rounded up";
    EXPECT_THAT(describe(eMapEventEffectType::MaxHp, 25), testing::EndsWith("+25")) << "of the 100 at the start";
    EXPECT_EQ(describe(eMapEventEffectType::Lan, 2), "怒气: +2");
    EXPECT_THAT(KLangeage::TranDreamDescStr(eMapEventEffectType::OpFoodPower), HasSubstr("姜汤"));
    EXPECT_EQ(DreamBuff(eDreamBuffType::FoodZero).GetDesc(), "");
    Team().ChangeProperty(ePlayerProperty::Food, -9);
    EXPECT_THAT(DreamBuff(eDreamBuffType::FoodZero).GetDesc(), testing::StartsWith("饥饿状态"));
    EXPECT_EQ(DreamBuff(eDreamBuffType::BingHuoDao).GetDesc(), "");
    Team().OpExtraBuff(2, false);
    Team().OpExtraBuff(1, false);
    EXPECT_THAT(DreamBuff(eDreamBuffType::BingHuoDao).GetDesc(), HasSubstr("额外获得3层"));

    BeginRun({kHermit});
    Gain({kOrnamentA, kOrnamentA});
    EXPECT_EQ(Team().GetPower(), 8 + 2 * 4);
    EXPECT_THAT(Team().GetEquip(kOrnamentA)->GetDesc(), HasSubstr("真气: +8\r\n"));
    EXPECT_EQ(describe(eMapEventEffectType::Lan, 2), "真气: +8");
    EXPECT_EQ(KLangeage::TraneEventEffectTypeToStr(eMapEventEffectType::Lan), "真气");
    EXPECT_THAT(KLangeage::TranDreamDescStr(eMapEventEffectType::Lan), testing::StartsWith("真气："));
}

TEST_F(PartyTest, TheRunRemembersItsEventsAndScoresThem) {
    using enum eMapEventType;
    AddRows(eTplType::HeroInfo, R"([{"id": 9001, "star": 3}])");
    AddRows(eTplType::Npc, R"([{"id": 9001, "heroId": 9001}])");
    AddRows(eTplType::MapEvent, R"([{"id": 9001, "charCondition1": [3, 5]}])");
    BeginTrio(TplDreamland::GuMu);
    for (const auto kind : {Fighting, Tent, Altar}) Team().OpenDreamlandEvent(1, kind);
    for (const auto kind : {Boss, MysteryMan}) Team().OpenDreamlandEvent(2, kind);
    EXPECT_THAT(Team().GetMapItemOpenedCount(), ElementsAre(3, 2));
    EXPECT_EQ(Team().GetFightingCount(), 2);
    for (const auto kind : {Fighting, Fighting, MainHero, RangeHero, Boss}) {
        const auto win = MakeShared<MapBattteInfo>();
        win->SetNpc(9001).SetEventType(kind);
        Team().DefeatNpc(win);
    }
    const auto card = Card(101);
    card->SetStar(2);
    Team().AddCard(card);
    Gain({kHelmetA, kHelmetA});
    Gain({kClothA}, false);
    Reload();
    Ids scores;
    for (int line = 0; line <= 6; ++line) scores.push_back(Team().GetPlayData()->GetEndDreamScore(line));
    EXPECT_THAT(scores, ElementsAre(2 * 2, 6, 2 * 6, 5 * 3, 2 * 2, 2 * 3, 0));

    for (const int character : {2, 3, 5, 6}) {
        Team().ChangeCharacter(1, character, true);
        EXPECT_EQ(Team().CharSuit(9001), character == 3 || character == 5);
    }
    EXPECT_FALSE(Team().GetBonfire());
    Team().OpBonfire(true);
    Team().OpIsLookAds(true);
    EXPECT_TRUE(Team().GetBonfire());
    Team().EnterDream(TplDreamland::GuMu, true);
    EXPECT_FALSE(Team().GetBonfire() || Team().IsLookAds());
}

TEST_F(PartyTest, ASavedRunComesBackAsItWas) {
    Arm({1, 0, 0});
    BeginTrio();
    EXPECT_THAT(Team().GetPlayerDataJson(), HasSubstr(R"("hetongInfo":null)"));
    const auto card = Card(101);
    card->SetStar(3);
    card->SetHaveLevel(true);
    card->OpSpecialPower(eCardSpecialPower::XiXue);
    Team().AddCard(card);
    Team().RecordPlayCard(card);
    Team().AddEquip(Smith().SpawnEquip(kTrioA, eEquipPos::Shoes, 4, 638'000'000'000'000'123), true, false);
    Gain({kHelmetA}, false);
    Team().AddDreamItem(TplItem::shiziJia, 2);
    Team().AddTask(MakeShared<MapTaskModel>(101, kHelmetA));
    Team().OpenDreamlandEvent(1, eMapEventType::Tent);
    Team().SetCurHp(33);
    Team().GetSkills()[1]->SetCurCd(3);
    Account().ChangeWeaponCd(1, 5, true);
    Team().EnterBattle();

    const std::string text = Team().GetPlayerDataJson();
    for (const char* part :
         {R"({"dreamlandAchieve":[[1,2]],"charInfo1":{"fakeValue":3},)", R"("baseInfo":{"Level":{"fakeValue":1},)",
          R"("UseCards":{"101":1},"dicEventCount":{"13":1})",
          R"({"id":101,"star":3,"haveLevel":true,"addEffects":[25]})",
          R"({"id":2005,"suit":5,"pos":5,"level":4,"seed":638000000000000123})",
          R"({"id":7,"listEquip":[],"card":null,"skillCd":0})", R"("weapons":[{"id":1,"cd":4},{"id":0,"cd":0},)",
          R"("dicItem":{"3101":{"Tid":3101,"Num":2}})", R"({"cardId":101,"equipId":2006,"isFinsh":false})"}) {
        EXPECT_THAT(text, HasSubstr(part));
    }
    const int maxHp = Team().GetMaxHp();
    Reload();
    EXPECT_EQ(Team().GetPlayerDataJson(), text);
    EXPECT_EQ((Ids{Team().GetCurHp(), Team().GetMaxHp(), Team().GetSkills()[1]->GetCurCd()}), (Ids{33, maxHp, 2}));

    // After a reconnection the server's copy holds, but for the cooldowns.
    Team().EnterBattle();
    Team().ChangeGold(50);
    Team().RefreshPlayerRes(Team().GetPlayData(), Account().GetDreamlandPlayer());
    EXPECT_EQ((Ids{Team().GetGold(), Team().GetSkills()[1]->GetCurCd(), Account().GetWeapon(1)->curCdCool}),
              (Ids{35, 1, 3}));
}

TEST_F(PartyTest, AnOldRecordLoadsWhatItCanAndADamagedOneNothing) {
    BeginTrio();
    Account().SetDreamlandPlayer(R"({"baseInfo": {"Level": 4, "Gold": {"fakeValue": 9}},
        "heros": [{"id": 41}, {"id": 2, "listEquip": null, "card": {"id": 987654}}],
        "cards": [{"id": 987654}, {"id": 17, "star": 1, "addEffects": null}], "weapons": [{"id": 3}],
        "equips": [{"id": 2006, "suit": 2, "pos": 1, "level": 2000000000}, {"id": 2007, "suit": 987, "pos": 2}]})");
    EXPECT_THAT(Account().GetDreamlandPlayer()->GetAllEquip(), ElementsAre(kHelmetA));
    Team().Init(Account().GetDreamlandPlayer());
    EXPECT_THAT(Team().GetHeroIds(), ElementsAre(kMonk));
    EXPECT_EQ(Team().GetHeroFac(), TplHero::GetTpl(kMonk)->faction);
    EXPECT_EQ((Ids{Team().GetLevel(), Team().GetGold(), Team().GetCutFood()}), (Ids{4, 9, 1}));
    EXPECT_THAT(IdsOf(Team().GetAllCards()), ElementsAre(17));
    EXPECT_THAT(Team().GetWeapons(), Each(0));
    EXPECT_EQ(Team().GetEquip(kHelmetA)->level, 5);
    EXPECT_FALSE(Team().GetEquip(kOrnamentA));

    for (const char* damaged : {"{", R"({"baseInfo": null})", R"({"heros": [null]})", R"({"dicItem": {"1": null}})",
                                R"({"heros": [{"listEquip": [null]}]})", R"({"equips": [{"pos": 6}]})"}) {
        Account().SetDreamlandPlayer(damaged);
        EXPECT_FALSE(Account().GetDreamlandPlayer()) << damaged;
        EXPECT_TRUE(TestLog::TakeError("解析失败")) << damaged;
    }
}

TEST_F(PartyTest, TheMapRecordKeepsTheRunsIdentityAndEachCell) {
    BeginTrio();
    MapItemData shop({1, 2});
    shop.SetValid(true);
    shop.SetEventData(MakeShared<MapEventData>());
    shop.EventData->Type = eMapEventType::BusinessPeople;
    shop.EventData->FinshEvent(eMapEventState::FinishSusCanClick);
    shop.EventData->dicIds.emplace()[eMapEventEffectType::ConCard] = {101};
    CacheDreamlandMapData map;
    map.SetMap(DreamMapMng::Instance().Info->NextFloor());
    map.SetOp({MakeShared<CacheOpInfo>(shop), MakeShared<CacheOpInfo>(MapItemData({0, 0}))});

    const Json written = ToJson(Account().TranMapInfo(ToJsonText(map)));
    EXPECT_THAT(written.Dump(), HasSubstr(R"("floor":2,"star":1,)"));
    EXPECT_THAT(
        written.Dump(),
        testing::EndsWith(
            R"("seed":638000000000000123,"apRatio":1,"progress":0,"Map":null,"daily":null,"opInfo":[)"
            R"({"pos":{"X":1,"Y":2},"type":3,"state":3,"finshCount":1,"battleInfo":null,"valid":true,"isDouble":false,)"
            R"("dicIds":{"ConCard":[101]}},{"pos":{"X":0,"Y":0},"type":0,"state":0,"finshCount":0,"battleInfo":null,)"
            R"("valid":true,"isDouble":false,"dicIds":null}]})"));
}

using LongestRunTest = PanelTest;

// More than any run can be: every cell of five floors is a fight that gives three cards, the team holds every piece
// and item there is, and all ids and seeds are scattered, so that they compress badly. So is the account's collection.
TEST_F(LongestRunTest, FitsAFrameAlsoInsideTheLogin) {
    constexpr int kCells = 19;
    GamePlayerMng& account = LoadPlayer();
    account.model->Guide = R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})";
    account.Init(account.model);
    DreamPlayerMng& team = BeginRun({kSwordsman, 501, 502});
    const auto random = KTool::GetRandom(1);
    const auto any = [&random](const auto& rows) { return rows[KTool::RangeInt(std::ssize(rows), random)]->id; };
    const auto anySeed = [&random] {
        return 638'000'000'000'000'000 + std::int64_t(KTool::RangeInt(1 << 30, random)) * 977;
    };

    const auto map = MakeShared<CacheDreamlandMapData>();
    map->SetMap(*DreamMapMng::Instance().Info);
    for (int cell = 0; cell < kCells * TplDreamland::MaxFloor; ++cell) {
        const auto win = MakeShared<MapBattteInfo>();
        win->SetNpc(any(TplNpc::GetAll()))
            .SetLevel(cell)
            .SetExp(any(TplNpc::GetAll()))
            .SetDropGold(any(TplNpc::GetAll()));
        team.DefeatNpc(win);
        for (int gift = 0; gift < 3; ++gift) {
            const auto card = CardLoadMng::Instance().SpawnCard(any(TplCard::GetAll()));
            card->OpSpecialPower(eCardSpecialPower::XiXue);
            team.AddCard(card);
            team.RecordPlayCard(card);
        }
        if (cell < 2 * kCells) map->opInfo.emplace_back(MakeShared<CacheOpInfo>())->battleInfo = win;
    }
    for (const auto& suit : TplSuit::GetAll()) {
        for (const int id : suit->GetAllId())
            team.AddEquip(MapEquipGenMng::Instance().SpawnEquip(id, anySeed()), false, false);
    }
    for (const auto& item : TplItem::GetAll()) {
        team.AddDreamItem(item->id, 1 + KTool::RangeInt(99, random));
        account.AddGood({MakeShared<JsonItemModel>(item->id, 1 + KTool::RangeInt(9999, random))});
    }
    for (const auto& card : TplCard::GetAll()) account.AddCard(MakeShared<JsonCardModel>(card->id, 3));
    for (const auto& hero : TplHero::GetAll()) account.UpdateHero(MakeShared<JsonHeroModel>(*hero));

    team.SaveDreamlandPlayerJson(false);
    account.SetDreamlandMap(ToJsonText(map));
    const Json request = Json::Object({{"DreamInfo", ToJsonText(map)}, {"PlayerInfo", team.GetPlayerDataJson()}});
    const std::size_t requestSize = Wire::EncodeRequest({"EnterDreamlandReq", request}, "salt").size();
    const std::size_t loginSize =
        Wire::EncodeReply({"LoginRes", Json::Object({{"Player", ToJson(account.model)}})}).size();
    RecordProperty("loginBytes", static_cast<int>(loginSize));
    EXPECT_LT(requestSize, loginSize);
    EXPECT_LE(loginSize, Wire::kMaxPayloadSize);
}

}  // namespace
}  // namespace selvarn
