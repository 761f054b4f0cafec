/*
 * Checks how a hero's model joins his table row with the account's record of him into attributes,
 * a skill and a card. The fixture sets small tables, and Record builds the record, whose Meridian
 * number holds one bit for each opened point. Tests then read the model, or change it and read it
 * again. The model shares the record it was given, so a new star shows in both.
 */
#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/json/Json.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using Line = eHeroMaiType;
using Property = ePlayerProperty;

constexpr int kWarrior = 7;
// His card 999999 has no row in the card table, which one test uses for a hero without a card.
constexpr int kMaster = 8;

class GameHeroModelTest : public ClientTest {
protected:
    GameHeroModelTest() {
        SetRows(eTplType::HeroInfo, R"([
            {"id": 7, "name": "甲", "faction": 1, "quality": 2, "star": 2, "hp": 30, "atk": 1, "ap": 1, "card": 1, "talent": 1},
            {"id": 8, "faction": 4, "quality": 1, "star": 1, "card": 999999},
            {"id": 502, "card": 1}])");
        // A point is a property's number and an amount: here 1 is Hp, 6 Atk, 7 Def and 8 Ap. Two
        // of the warrior's points are faulty on purpose, as du2 has no amount and du3 is missing.
        SetRows(eTplType::MeridianProps, R"([
            {"id": 7, "ren1": [8, 5], "ren2": [1, 4], "ren3": [6, 100], "ren4": [6, 200],
             "du1": [9, 1], "du2": [1], "du4": [2, 1], "du5": [5, 1], "lastPoint": [7, 3]},
            {"id": 8, "ren1": [8, 5]}])");
        SetRows(eTplType::Star_Props,
                R"([{"id": 1, "star": 1, "hp": 1, "ap": 1}, {"id": 2, "star": 2, "hp": 2, "atk": 2},
                                          {"id": 3, "star": 3, "hp": 40, "ap": 1}])");
        SetRows(eTplType::Talent, R"([{"id": 1, "value1": [1.5, 2.5], "value2": [10, 20]}])");
        SetRows(eTplType::CardInfo, R"([{"id": 1}, {"id": 402}])");
        LoadPlayer("{}");
    }

    // Bits 0 to 9 of meridians are the Ren line, bits 10 to 19 the Du line, and bit 20 is the
    // final point.
    static Shared<JsonHeroModel> Record(int heroId, int star, int meridians = 0) {
        return Json::Object({{"Tid", heroId}, {"Star", star}, {"Meridian", meridians}}).As<Shared<JsonHeroModel>>();
    }
};

// Bits 0, 1, 3 and 20 are set. The first two give 5 Ap and 4 Hp, but ren4 with its 200 Atk lies
// behind the closed ren3 and gives nothing. The final point gives its 3 Def, and the count of
// opened points still includes all four.
TEST_F(GameHeroModelTest, MeridianBonusesStopAtTheFirstClosedPointOfALine) {
    const GameHeroModel hero(Record(kWarrior, 2, 0b1011 | 1 << 20));
    EXPECT_EQ(hero.GetExtraInfo(Property::Ap), 5);
    EXPECT_EQ(hero.GetExtraInfo(Property::Hp), 4);
    EXPECT_EQ(hero.GetExtraInfo(Property::Atk), 0);
    EXPECT_EQ(hero.GetExtraInfo(Property::Def), 3);
    EXPECT_EQ(hero.GetOpenedMeridianNum(), 4);
}

// The master is of faction 4, whose 5 Ap from ren1 turns into 5 * 4 = 20 Mp and leaves no Ap.
TEST_F(GameHeroModelTest, AMasterOfInnerEnergyGetsFourTimesTheRageAsEnergy) {
    const GameHeroModel hero(Record(kMaster, 1, 1));
    EXPECT_EQ(hero.GetExtraInfo(Property::Mp), 20);
    EXPECT_EQ(hero.GetExtraInfo(Property::Ap), 0);
}

// With the first two Ren points open, the third can be opened but not the fourth. The final point
// needs all twenty before it: 19 set bits are too few. Bits above the 21st are not counted, so -1
// gives 21.
TEST_F(GameHeroModelTest, PointsOpenInOrderAndTheFinalOneAfterBothLines) {
    const GameHeroModel begun(Record(kWarrior, 2, 0b11));
    EXPECT_TRUE(begun.MaiCanOpen(Line::Ren, 0));
    EXPECT_FALSE(begun.MaiCanOpen(Line::Ren, 1));
    EXPECT_TRUE(begun.MaiCanOpen(Line::Ren, 2));
    EXPECT_FALSE(begun.MaiCanOpen(Line::Ren, 3));
    EXPECT_FALSE(begun.MaiCanOpen(Line::Du, 1));

    EXPECT_FALSE(GameHeroModel(Record(kWarrior, 2, (1 << 19) - 1)).MaiCanOpen(Line::Lase, 0));
    EXPECT_TRUE(GameHeroModel(Record(kWarrior, 2, (1 << 20) - 1)).MaiCanOpen(Line::Lase, 0));
    EXPECT_EQ(GameHeroModel(Record(kWarrior, 2, -1)).GetOpenedMeridianNum(), 21);
}

// The account owns skins 91 and 92 of this hero, worth 10 + 15. Skin 93 is not owned and 94
// belongs to another hero, so neither counts.
TEST_F(GameHeroModelTest, AttributesAddRowStarsAndOwnedSkinsAndOnlyThoseAreMultipliedByTheWarSoul) {
    // Stands in for the bonuses added from outside, with a number large enough to show whether it
    // was multiplied.
    struct Equipped : GameHeroModel {
        int GetAddInfo(Property) const override { return 1000; }
    };
    SetRows(eTplType::HeroSkin,
            R"([{"id": 1, "itemId": 91, "heroId": 7, "atk": 10}, {"id": 2, "itemId": 92, "heroId": 7, "atk": 15},
        {"id": 3, "itemId": 93, "heroId": 7, "atk": 70}, {"id": 4, "itemId": 94, "heroId": 8, "atk": 80}])");
    SetRows(eTplType::ZhanHunUpgrade, R"([{"id": 1, "leval": 1, "effect": 1}, {"id": 2, "leval": 2, "effect": 4},
        {"id": 3, "leval": 3, "effect": 1}, {"id": 4, "leval": 4, "effect": 2}])");
    LoadPlayer(R"({"Items": {"91": {"Tid": 91, "Num": 1}, "92": {"Tid": 92, "Num": 1}, "94": {"Tid": 94, "Num": 1}}})");
    Equipped hero;
    hero.Init(Record(kWarrior, 2));
    hero.UpgradeHun(3);

    EXPECT_THAT(hero.GetSkins(), ElementsAre(91, 92));
    EXPECT_EQ(hero.GetPlayerProperty(Property::Atk, false), 1 + 2 + 25 + 1000);
    // At soul level 3 the sum of 28 becomes 84, and the 1000 is added after that. Health is not
    // multiplied, even with the flag set.
    EXPECT_EQ(hero.GetPlayerProperty(Property::Atk, true), (1 + 2 + 25) * 3 + 1000);
    EXPECT_EQ(hero.GetPlayerProperty(Property::Hp, true), 30 + 1 + 2 + 1000);
    EXPECT_EQ(hero.GetRobotLevel(), 2);
}

// The values of a talent start at the star that equals the hero's quality, here 2, so star 3 takes
// the second ones, 2.5 and 20.
TEST_F(GameHeroModelTest, ANewStarMovesTheRecordTheTalentAndTheAttributes) {
    const auto record = Record(kWarrior, 1);
    GameHeroModel hero(record);
    EXPECT_EQ(hero.GetTalentNum(true), 0) << "below the star of his quality";

    hero.UpdateStar(3);
    EXPECT_EQ(record->Star, 3);
    EXPECT_EQ(hero.GetTalentNum(true), 2.5f);
    EXPECT_EQ(hero.GetTalentNum(false), 20);
    // Stars add up from the first: health is 30 + 1 + 2 + 40 = 73 and attack 1 + 2 = 3.
    EXPECT_EQ(hero.GetInfoDesc(), "攻击+3\r\n气血+73\r\n真气+6\r\n怒气+3\r\n");
}

// All five first Du points are open. The faulty du2 and du3 give nothing but do not end the line,
// so the points behind them still count for the skill and the card.
TEST_F(GameHeroModelTest, SkillAndCardAreKeptAndGrowWithPointsThatLieBehindFaultyOnes) {
    GameHeroModel hero(Record(kWarrior, 2, 0b11111 << 10));
    // The cooldown would be lost if GetSkill made a new skill on each call.
    hero.GetSkill()->SetCurCd(2);
    EXPECT_EQ(hero.GetSkill()->GetCurCd(), 2);
    EXPECT_EQ(hero.GetSkill()->GetLevel(), 2);
    EXPECT_EQ(hero.GetCard(false)->GetStar(), 2);
    EXPECT_EQ(hero.GetExtraInfo(Property::Hp), 0);
}

// With true the companion gets card 402 in place of the card 1 of her row. The model keeps it, so
// the later call with false returns the same object.
TEST_F(GameHeroModelTest, TheFirstCallDecidesACompanionsCardAndAnUnknownCardIsNone) {
    GameHeroModel companion(Record(502, 1));
    const auto card = companion.GetCard(true);
    EXPECT_EQ(card->GetTid(), 402);
    EXPECT_EQ(companion.GetCard(false), card);
    EXPECT_FALSE(GameHeroModel(Record(kMaster, 1)).GetCard(false));
}

// From a row alone the model makes its own record, with the row's star. With a record whose hero
// has no row, GetId falls back to 1 while the star still comes from the record.
TEST_F(GameHeroModelTest, WorksWithOnlyARowOrOnlyARecord) {
    const GameHeroModel unowned(TplHero::GetTpl(kWarrior));
    EXPECT_EQ(unowned.GetJosnModel()->Tid, kWarrior);
    EXPECT_EQ(unowned.GetStar(), 2);
    EXPECT_EQ(unowned.GetHunLevel(), 0);

    GameHeroModel unknown(Record(777, 4));
    EXPECT_EQ(unknown.GetId(), 1);
    EXPECT_EQ(unknown.GetStar(), 4);
    EXPECT_FALSE(unknown.BelongToFaction(eHeroFaction::All));
    EXPECT_EQ(unknown.GetGoodName(), "");
    EXPECT_FALSE(unknown.GetSkill());
    EXPECT_FALSE(unknown.GetCard(false));
}

}  // namespace
}  // namespace selvarn
