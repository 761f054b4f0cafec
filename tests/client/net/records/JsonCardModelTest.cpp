/*
 * Checks what a card record derives from its id and star: cost, kinds, powers, price, texts and
 * the fragments for its next star. The fixture fills the card table and the extra tables for
 * general, formation and summon cards, which are joined to a card by its id. Expected values
 * therefore depend on several rows at once. Cards without a row must answer with blanks instead of
 * failing.
 */
#include "client/battle/powers/CardTexts.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonCardModel.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using ::testing::ElementsAre;

class JsonCardModelTest : public ClientTest {
protected:
    JsonCardModelTest() {
        // Card 11 has an mp of 99 and card 12 an ap of 99; no expected cost contains them, so
        // reading the wrong column shows at once. Cards 14 and 15 are alike except that 14 has a
        // summon row.
        SetRows(eTplType::CardInfo, R"([
            {"id": 11, "name": "剑", "alias": "快剑", "type": 1, "subType": 11, "faction": 103, "quality": 2, "ap": 2, "mp": 99,
             "desc": "[num1]伤$害"},
            {"id": 12, "type": 2, "subType": 22, "faction": 104, "ap": 99, "mp": 7},
            {"id": 13, "type": 3, "faction": 104, "mp": 0},
            {"id": 14, "type": 5, "faction": 100, "ap": 3},
            {"id": 15, "type": 5, "faction": 100, "ap": 3}])");
        SetRows(eTplType::GeneralCard, R"([
            {"id": 11, "effect1": 7, "target1": 1, "trigger1": 5, "effect2": 16, "target2": 2, "numType2": 34, "num2": 4,
             "effect3": 1, "trigger3": 5, "star3": 1, "starValue3": 0},
            {"id": 12, "effect1": 26}])");
        SetRows(eTplType::FormationCard, R"([{"id": 13, "numMin": 2, "numMax": 4, "numInterval": 1}])");
        SetRows(eTplType::SummonCard, R"([{"id": 14, "upgrade": 1, "upgradeValue": 1.2}])");
    }

    static Shared<JsonCardModel> Card(int id, int star = 1) { return MakeShared<JsonCardModel>(id, star); }
};

TEST_F(JsonCardModelTest, ACostIsGivenInWhatThePayerPaysWith) {
    // One rage is worth four inner energy. The 2 ap of card 11 become 8, while the 7 mp of card 12
    // become 1 rage, since the remainder is dropped. Cards 11 and 13 are free at star 3, and the
    // unknown card 99 costs nothing.
    const struct {
        int id, star, rage, innerEnergy;
    } cases[] = {{11, 2, 2, 8}, {11, 3, 0, 0},  {12, 1, 1, 7}, {13, 1, 0, 1},
                 {13, 3, 0, 0}, {14, 1, 3, 12}, {99, 1, 0, 0}};
    for (const auto& [id, star, rage, innerEnergy] : cases) {
        EXPECT_EQ(Card(id, star)->GetUseValueHaveActor({}, false), rage) << id << " at " << star;
        EXPECT_EQ(Card(id, star)->GetUseValueHaveActor({}, true), innerEnergy) << id << " at " << star;
    }
    EXPECT_EQ(Card(14)->GetStarUseValue(eCardUseType::Ap, 1, true), 2) << "a summon's cost is rounded up";
    EXPECT_EQ(Card(15)->GetStarUseValue(eCardUseType::Ap, 1, true), 3) << "without its summon's row";
}

TEST_F(JsonCardModelTest, AShapeShifterIsOfEveryKind) {
    const auto sword = Card(11);
    const auto shifter = Card(12);
    // Kind 0 fits any card; 1, 11 and 103 are this card's type, subType and faction.
    for (const int kind : {0, 1, 11, 103}) EXPECT_TRUE(sword->IsBelongType(kind)) << kind;
    // Kind 2 is the shifter's own type, but 12 and 101 match none of its columns.
    for (const int kind : {2, 12, 101}) {
        EXPECT_FALSE(sword->IsBelongType(kind)) << kind;
        EXPECT_TRUE(shifter->IsBelongType(kind)) << kind;
    }
    // The comparison has a direction: a shifter passes as the sword's kind when it is the
    // argument, but the sword doesn't pass as the shifter's.
    EXPECT_TRUE(sword->SameSubType(shifter) && sword->SameFacType(shifter));
    EXPECT_FALSE(shifter->SameSubType(sword) || shifter->SameFacType(sword));
}

TEST_F(JsonCardModelTest, PowersAreFoundByTypeConditionAndIndex) {
    const auto card = Card(11, 2);
    EXPECT_EQ(card->GetBattleEffect(16)->NowEffectValue, 6);
    // Powers are counted from 0, so trigger 5 in the first and third columns gives 0 and 2.
    EXPECT_THAT(card->HaveBattleEffect(eTriggerCondition::Carom), ElementsAre(0, 2));
    EXPECT_FALSE(card->HaveSpeicalEffect(eTriggerCondition::Chase));
    EXPECT_TRUE(card->HaveNumType(34) && card->HaveDamage());
    EXPECT_EQ(card->GetEffect(2)->EffectType, 1);
    // An index outside the powers gives an empty result on either side of the range, so callers
    // have to test it.
    EXPECT_FALSE(card->GetEffect(3) || card->GetPowerByIndex(3) || card->GetEffect(-1));
}

TEST_F(JsonCardModelTest, ACardWithoutRowsIsBlank) {
    // Id 0 has a row object although no such row was set, and still reads as blank; -1 and 99 have
    // none.
    for (const int id : {-1, 0, 99}) {
        const auto card = Card(id);
        EXPECT_EQ(static_cast<bool>(card->Tpl()), id == 0);
        EXPECT_EQ(card->GetName() + card->GetDefaultDesc(), "");
        EXPECT_EQ(card->GetCardType(), eCardType::None);
        EXPECT_EQ(card->GetEffectCount(), 0);
        EXPECT_FALSE(card->GetAddPower() || card->HaveDamage());
    }
}

TEST_F(JsonCardModelTest, StarsRiseToThreeAndRaiseThePrice) {
    const auto card = Card(11, 2);
    EXPECT_EQ(card->GetPrice(), 70);
    // The message names the card by its alias. The step from 2 to 3 succeeds, and the next call
    // changes nothing and says so.
    EXPECT_EQ(card->UpgradeStar(), "修炼武学: <color=#59E800FF>快剑</color>成功");
    EXPECT_EQ(card->UpgradeStar(), "卡牌<color=#BC0303FF>满级</color>,无法升级");
    EXPECT_EQ(card->GetPrice(), 80);
    // A star above the top is lowered to 3.
    card->SetStar(5);
    EXPECT_EQ(card->Star, 3);
}

TEST_F(JsonCardModelTest, TheNextStarTakesItsFragments) {
    // The id of a row is the star to be reached. Fragments of a card are the item 10000 plus its
    // id, so the 10 fragments of card 11 pay for star 2 but not for star 3, which takes 11. Card
    // 12 has plenty but is at the top, and card 13 has none.
    SetRows(eTplType::UpgradeStar, R"([{"id": 2, "card": 10}, {"id": 3, "card": 11}])");
    const PlayerCards& cards =
        LoadPlayer(R"({"Items": {"10011": {"Tid": 10011, "Num": 10}, "10012": {"Tid": 10012, "Num": 99}}})").cards;
    EXPECT_TRUE(cards.CanUpgradeStar(*Card(11, 1)));
    EXPECT_FALSE(cards.CanUpgradeStar(*Card(11, 2)));
    EXPECT_FALSE(cards.CanUpgradeStar(*Card(12, 3)));
    EXPECT_FALSE(cards.CanUpgradeStar(*Card(13, 1)));
    EXPECT_EQ(cards.GetItemNum(11), 10);
}

TEST_F(JsonCardModelTest, Texts) {
    // A placeholder keeps its name, in colour, and the $ becomes a small line break.
    EXPECT_EQ(CardTexts::GetSpecialDesc(*Card(11), {}), "<color=#d38058FF>num1</color>伤<size=10>\r\n\r\n</size>害");
    EXPECT_EQ(JsonCardModel::GetCardTypeDesc(1), "外功牌");
    EXPECT_EQ(JsonCardModel::GetCardTypeDesc(101), "豪侠牌");
    // Kinds without a name of their own, including 0, get the plain word for a card.
    EXPECT_EQ(JsonCardModel::GetCardTypeDesc(0), "牌");
    EXPECT_EQ(JsonCardModel::GetCardTypeDesc(999), "牌");
}

}  // namespace

}  // namespace selvarn
