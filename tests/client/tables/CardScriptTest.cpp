/*
 * Checks how a card's script row becomes a list of powers for a given star and upgrade. `Script`
 * parses a row with id 77 from a few columns, and `Summarise` shortens the resulting powers to
 * text, so a case fits on one line. Later tests cover what lies around the powers: gifts, costs,
 * logged errors, a hero's talent and the wording. The last test works on `BattleEffectModel`
 * alone.
 */
#include "client/game/GamePlayerMng.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

class CardScriptTest : public ClientTest {
protected:
    static Shared<TplGeneralCard> Script(const std::string& columns) {
        return ParseJson<Shared<TplGeneralCard>>(R"({"id": 77, )" + columns + "}");
    }

    /// Each power as "type=number".
    static std::string Summarise(const PowerList& powers) {
        std::vector<std::string> parts;
        for (const auto& power : powers)
            parts.push_back(fmt::format("{}={}", power->EffectType, power->NowEffectValue));
        return fmt::format("{}", fmt::join(parts, " "));
    }
};

TEST_F(CardScriptTest, PowersFollowTheStarAndTheUpgrade) {
    // Each star after the first adds half of the base, and stars count within 1 to 5: 10 becomes
    // 15, 20 and, at star 7, 30. The upgrade multiplies by 1.5 on top, so star 3 gives 20 * 1.5 =
    // 30.
    const char* damage = R"("effect1": 16, "num1": 10)";
    // The second effect has a number but no power until star 2 supplies one. The 17.9 is cut to
    // power 17.
    const char* starBringsIn = R"("effect1": 1, "num1": 1, "num2": 3, "star2": 5, "starValue2": 17.9)";
    // The third effect gets its power from the upgrade. It comes second in the result because the
    // empty effect before it is left out.
    const char* upgradeBringsIn = R"("effect1": 1, "num1": 1, "num3": 2, "upgrade": 8, "upgradeValue": 7)";
    // A star that brings a change of its own adds no growth. Up to star 3, the 16 is set to 9 by
    // star 2 and then grows by half of its base 4 to 11, while the 7 grows once, from 4 to 6.
    // Stars 4 and 5 set the other two numbers to 1 and 3, and the 11 stays.
    const char* setsNumbers = R"("effect1": 16, "num1": 4, "effect2": 7, "num2": 4, "effect3": 1, "num3": 1,
        "star2": 4, "starValue2": 9, "star4": 7, "starValue4": 1, "star5": 10, "starValue5": 3)";
    const struct {
        const char* columns;
        int star;
        bool upgraded;
        const char* powers;
    } cases[] = {
        {damage, -1, false, "16=10"},
        {damage, 2, false, "16=15"},
        {damage, 3, false, "16=20"},
        {damage, 7, false, "16=30"},
        {damage, 1, true, "16=15"},
        {damage, 3, true, "16=30"},
        {R"("effect1": 6, "num1": 4, "effect2": 6, "num2": 4, "effect3": 11, "num3": 4)", 2, true, "6=9 6=4 11=4"},
        {R"("effect1": 5, "num1": 2, "effect2": 7, "num2": 4, "effect3": 20, "num3": 6)", 2, false, "5=3 7=6 20=9"},
        {starBringsIn, 1, false, "1=1"},
        {starBringsIn, 1, true, "1=1 0=3"},
        {starBringsIn, 2, false, "1=1 17=3"},
        {upgradeBringsIn, 1, false, "1=1"},
        {upgradeBringsIn, 1, true, "1=1 7=2"},
        {R"("effect1": 1, "num1": 1, "star3": 5, "starValue3": 17)", 3, true, "1=1"},
        {setsNumbers, 3, false, "16=11 7=6 1=1"},
        {setsNumbers, 5, false, "16=11 7=1 1=3"},
    };
    for (const auto& [columns, star, upgraded, powers] : cases) {
        EXPECT_EQ(Summarise(Script(columns)->GetBattleEffect(star, upgraded)), powers) << columns << " at " << star;
    }
}

TEST_F(CardScriptTest, AnEffectTakesItsOwnColumnsAndChanges) {
    const auto script =
        Script(R"("effect1": 1, "effect2": 10, "target2": 2, "variType2": 3, "vari2": 900, "numTarget2": 1,
        "numType2": 21, "num2": 0.5, "trigger2": 5, "star2": 6, "starValue2": 1000, "upgrade": 12, "upgradeValue": 19)");
    const auto first = script->GetBattleEffect(2, true)[0];
    EXPECT_EQ(first->TriggerCon, eTriggerCondition::Now);
    // Both are 0 when nothing from the columns of the second effect has reached the first.
    EXPECT_EQ(first->VariValue + first->EffectValueType, 0);

    const auto second = script->GetBattleEffect(2, true)[1];
    BattleEffectModel expected(10);
    // Star 2 replaces the 900 of `vari2` with 1000, and the upgrade replaces value type 21 with
    // 19.
    expected.SetVariType(eVariType::BuffId, 1000).SetTriggerTime(eTriggerCondition::Carom);
    // `HaveChange` finds no difference although the expected power is given no actor for its
    // value, so the actors are checked by themselves below.
    EXPECT_FALSE(second->HaveChange(expected.SetEffectValueInfo(19, eActorType::None, 0.5f)));
    EXPECT_TRUE(second->HaveChange(*script->GetBattleEffect(2, false)[1]));
    EXPECT_EQ(second->OpActor, eActorType::Other);
    EXPECT_EQ(second->EffectValueActor, eActorType::Self);
    // The pointers are compared, not the contents. Whoever changes a power obtained this way
    // changes it for the other callers too.
    EXPECT_EQ(second, script->GetBattleEffect(2, true)[1]) << "every caller gets the same power";
}

TEST_F(CardScriptTest, TheEffectAfterAGiftIsHandedOnInsteadOfPlayed) {
    const auto first = Script(R"("effect1": 46, "num1": 1, "effect2": 16, "num2": 4, "effect3": 1, "num3": 1)");
    // Power 46 takes the effect right after it out of the played list, and `GetAddPower` returns
    // that one. The effect after that is played as usual.
    EXPECT_EQ(Summarise(first->GetBattleEffect(1, false)), "46=1 1=1");
    // The gift follows star and upgrade like a played power: 4 * 1.5 * 1.5 = 9.
    EXPECT_EQ(Summarise({first->GetAddPower(2, true)}), "16=9");

    const auto second = Script(R"("effect1": 1, "num1": 1, "effect2": 46, "num2": 1, "effect3": 40)");
    EXPECT_EQ(second->GetAddPower(1, false)->EffectType, 40);
    EXPECT_EQ(Summarise(second->GetBattleEffect(1, false)), "1=1 46=1");
    EXPECT_FALSE(Script(R"("effect1": 16, "effect2": 7)")->GetAddPower(1, false));
}

TEST_F(CardScriptTest, ACostHoldsFromItsStarOnUnlessTheUpgradeSetsOne) {
    // Star 3 sets a cost of 2.9, cut to 2, which holds at star 4 until star 5 sets 1. Below star 3
    // the answer is -1, for no change. The upgrade has no value, which means 0, and it goes before
    // the cost from the stars.
    const auto script = Script(R"("star3": 1, "starValue3": 2.9, "star5": 1, "starValue5": 1, "upgrade": 1)");
    EXPECT_EQ(script->GetPower(2, false), -1);
    EXPECT_EQ(script->GetPower(4, false), 2);
    EXPECT_EQ(script->GetPower(5, false), 1);
    EXPECT_EQ(script->GetPower(4, true), 0);
}

TEST_F(CardScriptTest, AFaultyScriptIsLoggedWithItsRow) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("effect1": 56)", "row 77, effect 1: there is no power 56"},
        {R"("effect1": 1, "effect2": 7, "numType2": 25)", "row 77, effect 2: there is no value type 25"},
        {R"("effect3": 1, "target3": 4)", "row 77, effect 3: there is no side 4"},
        {R"("effect1": 1, "upgrade": 2, "upgradeValue": 200)", "row 77, effect 1: there is no power 200"},
    };
    for (const auto& [columns, error] : cases) {
        // Called for the error it logs. The last case is reported although the upgrade is not
        // asked for here, so changes are checked along with the effects.
        Script(columns)->GetBattleEffect(1, false);
        EXPECT_TRUE(TestLog::TakeError(error)) << error;
    }
}

TEST_F(CardScriptTest, OwningTheTrainerStrengthensOnlyThePlainAttack) {
    AddRows(eTplType::HeroInfo, R"([{"id": 53, "quality": 1, "talent": 10}])");
    AddRows(eTplType::Talent, R"([{"id": 10, "value1": [1, 2.5]}])");
    // The hero has star 2, so the second number of the talent, 2.5, applies.
    LoadPlayer(R"({"Heroes": {"53": {"Tid": 53, "Star": 2}}})");
    AddRows(eTplType::GeneralCard, R"([{"id": 1, "effect1": 16, "num1": 6}, {"id": 2, "effect1": 16, "num1": 6}])");
    // The talent is added before the star: 6 + 2.5 = 8.5 becomes 8, and 8 * 1.5 = 12. Card 2 has
    // the same columns but gets no bonus: 6 * 1.5 = 9.
    EXPECT_EQ(Summarise(TplGeneralCard::GetTpl(1)->GetBattleEffect(2, false)), "16=12") << "8.5 rounds to 8";
    EXPECT_EQ(Summarise(TplGeneralCard::GetTpl(2)->GetBattleEffect(2, false)), "16=9");

    GamePlayerMng::Instance().HeroUpgradeStar(53, 1);
    // With the hero at star 1 the talent gives 1, and 6 + 1 = 7 without reloading any table.
    EXPECT_EQ(Summarise(TplGeneralCard::GetTpl(1)->GetBattleEffect(1, false)), "16=7") << "at once";
}

TEST_F(CardScriptTest, OnlyTheOtherSideIsNamedInATimingAndOneCharacterIsNoName) {
    const std::string own = Script(R"("timing": 1, "timingTarget": 1)")->GetTimingDesc();
    ASSERT_TRUE(own.starts_with("当"));
    // Cuts by the length in bytes, since the character takes more than one. The assertion above
    // makes sure that it is there to cut.
    EXPECT_EQ(Script(R"("timing": 1, "timingTarget": 2)")->GetTimingDesc(), "当敌方" + own.substr(std::strlen("当")));
    // The length is counted in characters: this single one already takes several bytes.
    EXPECT_EQ(Script(R"("name": "剑")")->GetName(), "");
    EXPECT_EQ(Script(R"("name": "剑气")")->GetName(), "剑气");
}

TEST(BattleEffectModelTest, SidesAndVariables) {
    BattleEffectModel power(17);
    power.SetOpActor(eActorType::Self).SetVariType(eVariType::CardType, 11);
    // Whether power 17 is damage depends on its side: aimed at oneself it is not, and after the
    // swap it is.
    EXPECT_FALSE(power.HaveDamage());
    power.ChangeActor();
    EXPECT_TRUE(power.HaveDamage());
    power.SetOpActor(eActorType::Double).ChangeActor();
    // A power for both sides has nothing to swap.
    EXPECT_EQ(power.OpActor, eActorType::Double);

    EXPECT_EQ(power.GetVariType(false), eVariType::CardType);
    power.SetEffectValueInfo(39, eActorType::Self, 1);
    // Value type 39 hides the variable from the plain question without erasing it: asked with
    // true, the power still gives the stored type.
    EXPECT_EQ(power.GetVariType(false), eVariType::None);
    EXPECT_EQ(power.GetVariType(true), eVariType::CardType);
}

}  // namespace

}  // namespace selvarn
