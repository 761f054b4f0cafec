/*
 * Checks skills from two sides. Some tests drive a SkillModel directly through its cooldown, its
 * timing and its texts; others start a battle, use a skill of the player's and look at health,
 * hand and piles afterwards. Skills get their behaviour from table rows that link them to a card
 * script, so tests that need a special script add the rows first and build the skill or start the
 * battle after that. One test feeds the battle scripts that set themselves off, and shows that the
 * battle can still be played.
 */
#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/heroes/TplHero.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using Cards = std::vector<int>;

constexpr int kNeedle = 10;
constexpr int kHaoXiaCard = 101;
constexpr int kOwnId = 900;

class SkillModelTest : public BattleTest {
protected:
    /// A new skill whose script deals 7 damage. The arguments are JSON members, and the list of cooldowns.
    Shared<SkillModel> MakeSkill(std::string_view timing, std::string_view cd, std::string_view desc = "") {
        // Card and skill share the id 900 on each call, so finish with one skill before making the
        // next. The timing comes first because the format string supplies the comma that follows
        // it.
        AddCard(kOwnId, fmt::format(R"({}, "timingTarget": 1, "effect1": 16, "target1": 2, "num1": 7)", timing));
        AddRows(eTplType::Skill, fmt::format(R"([{{"id":{0},"cardId":{0},"cd":{1},"desc":"{2}"}}])", kOwnId, cd, desc));
        return MakeShared<SkillModel>(kOwnId, 1);
    }

    static bool IsFree(const Shared<JsonCardModel>& card) {
        // A card counts as free here when it carries the special effect NoUse.
        return card->HaveBattleSpeicalEffect(eCardSpeicalType::NoUse);
    }
};

TEST_F(SkillModelTest, ASkillWithACooldownIsArmedForOneBattleAndThenCoolsDown) {
    const auto skill = MakeSkill(R"("timing": 1)", "[4,3]");
    // The level picks an entry of the list and is held within its ends: level 0 takes the first,
    // level 2 the second, and level 7 the last. The skill stays at level 7, so its cooldown below
    // is 3.
    for (const auto& [level, cd] : {std::pair{0, 4}, {2, 3}, {7, 3}}) {
        skill->SetLevel(level);
        EXPECT_EQ(skill->GetMaxCd(false), cd);
    }
    EXPECT_FALSE(skill->AutoDeal(eTimingType::RoundStart, eActorType::Self, {}));
    EXPECT_TRUE(skill->Use()) << "this round has started already";
    // Once armed, the skill answers if both the timing and the side match. The next two calls
    // change one of these each and get nothing.
    EXPECT_TRUE(skill->AutoDeal(eTimingType::RoundStart, eActorType::Self, {}));
    EXPECT_FALSE(skill->AutoDeal(eTimingType::RoundStart, eActorType::Other, {}));
    EXPECT_FALSE(skill->AutoDeal(eTimingType::Dodge, eActorType::Self, {}));

    // The end of the battle disarms the skill but leaves its cooldown running.
    skill->ExitBattling();
    EXPECT_FALSE(skill->AutoDeal(eTimingType::RoundStart, eActorType::Self, {}));
    // 3 less 2 leaves 1, so the skill still has to wait. The next cut is larger than what is left
    // and stops at 0 instead of going negative.
    skill->CutCurCd(2);
    EXPECT_FALSE(skill->GetCanUse());
    skill->CutCurCd(5);
    EXPECT_EQ(skill->GetCurCd(), 0);
    EXPECT_TRUE(skill->GetCanUse());
}

TEST_F(SkillModelTest, SkillsWithoutACooldownWatchCountsAndLosses) {
    const auto everyThird = MakeSkill(R"("timing": 10, "timingValue": 3)", "[0]");
    // A cooldown of 0 marks a skill that works by itself and can't be used by hand.
    EXPECT_FALSE(everyThird->GetCanUse());
    for (int play = 1; play <= 6; ++play) {
        EXPECT_EQ(everyThird->AutoDeal(eTimingType::PlayCardEnd, eActorType::Self, {}), play % 3 == 0) << play;
        // The count of plays outlives the battle: the skill fires at plays 3 and 6 although each
        // play is followed by an exit.
        everyThird->ExitBattling();
    }

    Start({.hp = 95});
    const auto whenHurt = MakeSkill(R"("timing": 20, "timingValue": 0.1)", "[]");
    for (const int lost : {9, 10, 11}) {
        Left().Model()->curRoundGetDamage = lost;
        EXPECT_EQ(whenHurt->AutoDeal(eTimingType::GetDamage, eActorType::Self, lost), lost >= 10);
    }
    // The record is the sum of all three losses, 9 + 10 + 11, including the first one, which was
    // too small to set the skill off.
    EXPECT_EQ(whenHurt->GetTimingRecord(), 30);

    EXPECT_THROW(SkillModel(99999, 1).GetTiming(), Error);
}

TEST_F(SkillModelTest, ArmourSkills) {
    Start({.hp = 70, .maxHp = 100, .skills = {2}});
    UseSkill(0);
    EXPECT_EQ(Left().Health().GetExtraHp(), 8) << "a quarter of 30, rounded up";

    // The gain is a quarter of what was held, rounded up, as long as the armour does not pass 20.
    // Holding 10 gives 3; with 18 now there is room for 2, and with 25 for none. Where `loses` is
    // 0 nothing is given back.
    const struct {
        int held, loses, now, gain;
    } cases[] = {{10, 1, 10, 3}, {10, 0, 10, 0}, {10, 1, 18, 2}, {10, 1, 25, 0}, {0, 1, 0, 0}};
    for (const auto& row : cases) {
        Left().Health().OpExtraHp(row.now, Change::Set);
        // Calls the skill directly with the two numbers it would get from the battle, so each row
        // needs no round of its own.
        SkillModel(20, 1).SkillDeal(Battle().Left(), nullptr, std::vector{row.held, row.loses});
        EXPECT_EQ(Left().Health().GetExtraHp(), row.now + row.gain) << &row - cases;
    }

    Start({.skills = {20}});
    Left().Health().OpExtraHp(20, Change::Set);
    // The same skill by way of a real round: of 20 armour a quarter is kept.
    EndRound();
    EXPECT_EQ(Left().Health().GetExtraHp(), 5);
}

TEST_F(SkillModelTest, AttackSkillsStrikeAndBringCards) {
    Start({.skills = {6}});
    // Heroes and owned cards are set after the start but before the skill is used, which is when
    // it looks at them.
    DreamPlayerMng::Instance().heroes.GetHeroes() = {MakeShared<DreamHeroModel>(TplHero::GetTpl(6))};
    LoadPlayer(R"({"Cards":{"101":{"Tid":101,"Star":1}}})");
    UseSkill(0);
    EXPECT_EQ(Right().Health().GetCurHp(), 94);
    EXPECT_EQ(Ids(Left().Cards().GetListHand()), (Cards{kHaoXiaCard, kHaoXiaCard}));
    EXPECT_TRUE(IsFree(InHand(kHaoXiaCard)));

    Start({.hp = 50, .maxHp = 99, .pool = {kStrike, kHaoXiaCard, kGuard, kGuard}, .skills = {18}});
    UseSkill(0);
    EXPECT_EQ(Right().Health().GetCurHp(), 92);
    EXPECT_EQ(Left().Health().GetCurHp(), 50 + 2 * 4);
    EXPECT_TRUE(IsFree(InHand(kHaoXiaCard)));
    // Both cards reach the hand, but the strike keeps its cost.
    EXPECT_FALSE(IsFree(InHand(kStrike)));
}

TEST_F(SkillModelTest, HandAndPileSkills) {
    constexpr int kHurtsWhenDiscarded = kOwnId;
    // Deals 3 damage when it is discarded, so an enemy at 97 shows that this trigger ran.
    AddCard(kHurtsWhenDiscarded, R"("effect1": 16, "target1": 2, "num1": 3, "trigger1": 3)");
    const Cards hand = {kHurtsWhenDiscarded, kStrike};
    const Cards pool = {kGuard, kHaoXiaCard, kStrike};
    Cards filled = hand;
    // Filled up with needles to the largest hand allowed, which is what skill 44 should leave.
    filled.resize(BattleActorModel::MaxHandCard, kNeedle);
    const struct {
        int skill;
        Cards hand, pool, discard;
        // Skill 28 throws away the pile, and 37 swaps the hand for as many cards from the front of
        // the pile. Skill 38 sets off the discard trigger while the card stays in hand, so the
        // enemy is at 97 with an empty discard pile. Skill 49 moves nothing; its effect shows in
        // the play after the loop.
        int enemyHp;
    } cases[] = {
        {28, hand, {}, pool, 100}, {37, {kGuard, kHaoXiaCard}, {kStrike}, {kStrike, kHurtsWhenDiscarded}, 97},
        {38, hand, pool, {}, 97},  {44, filled, pool, {}, 100},
        {49, hand, pool, {}, 100},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.skill);
        Start({.hand = hand, .pool = pool, .skills = {row.skill}});
        UseSkill(0);
        EXPECT_EQ(Ids(Left().Cards().GetListHand()), row.hand);
        EXPECT_EQ(Ids(Left().Cards().GetPoolCard(eCardPoolType::Pool)), row.pool);
        EXPECT_EQ(Ids(Left().Cards().GetPoolCard(eCardPoolType::Giveup)), row.discard);
        EXPECT_EQ(Right().Health().GetCurHp(), row.enemyHp);
    }

    // After the last of them a card is free, and leaves the battle.
    Play(kStrike);
    EXPECT_EQ(Left().Energy().GetLan(), 10);
    EXPECT_EQ(Left().Cards().GetPoolCardCount(eCardPoolType::Giveup), 0);
}

TEST_F(SkillModelTest, WhatSetsItselfOffWithoutEndIsCutOffAndTheFightGoesOn) {
    constexpr int kDodgingCounter = 2008;
    // Each script brings about the very event that it waits for, so without a limit it would never
    // come to rest.
    AddRows(eTplType::Skill, R"([{"id": 2, "cardId": 7002, "cd": [0]}])");
    AddRows(eTplType::GeneralCard, R"([
        {"id": 7001, "timing": 4, "timingTarget": 1, "effect1": 4, "target1": 1, "num1": 1,
         "effect2": 4, "target2": 1, "num2": 1},
        {"id": 7002, "timing": 6, "timingTarget": 1, "effect1": 7, "target1": 1, "num1": 1}])");
    AddRows(eTplType::CounterCard, R"([{"id": 2008, "timing": 18, "timingTarget": 1}])");
    Start({.hp = 50, .maxHp = 100, .hand = {kStrike, kDodgingCounter}, .skills = {1, 2}});

    Left().Energy().OpLan(1);
    // TakeError is asked after each trigger, so that each message is matched to the script that
    // was cut off.
    EXPECT_TRUE(TestLog::TakeError("skill 1"));
    Left().Health().AddExtraHp(1);
    EXPECT_TRUE(TestLog::TakeError("skill 2"));
    // The counter card has to be played before the buff is added, or it would not be waiting when
    // the dodge sets it off.
    Play(kDodgingCounter);
    BuffTool::AddBuff(TplBuff::Dodge, true);
    EXPECT_TRUE(TestLog::TakeError("counter card 2008"));

    // An ordinary strike still deals its 6 damage after three scripts were cut off.
    Play(kStrike);
    EXPECT_EQ(Right().Health().GetCurHp(), 94);
}

TEST_F(SkillModelTest, DescriptionsFollowLevelEnergyAndCooldown) {
    // The placeholder is filled from the script's own damage of 7.
    EXPECT_EQ(MakeSkill(R"("timing": 0)", "[0]", "造成[damage]点")->GetPageDesc(false), "造成7点");
    EXPECT_EQ(SkillModel(501, 1).GetNormalSkillDesc(false), "获得2点怒气");
    EXPECT_EQ(SkillModel(501, 1).GetNormalSkillDesc(true), "获得8点真气");
    EXPECT_EQ(SkillModel(5901, 1).GetNormalSkillDescHaveCd(false, true), "");

    const auto skill = MakeSkill(R"("timing": 0)", "[2]", "抽[1,2,3]张");
    // Level 3 picks the third number of the bracketed list, while the cooldown list has one entry,
    // which serves this level too.
    skill->SetLevel(3);
    EXPECT_EQ(skill->GetNormalSkillDescHaveCd(false, false), "抽3张(2场战斗冷却)");
    // A cooldown that is still running adds a second line. The full cooldown of 2 stays in the
    // first line, and the battle that is left stands in the second.
    skill->SetCurCd(1);
    EXPECT_EQ(skill->GetNormalSkillDescHaveCd(false, true),
              "抽3张(<color=#FFFFFFFF>2</color>场战斗冷却)\r\n<color=#FFFFFFFF>冷却时间:</color>"
              "<color=#59E800FF>1</color><color=#FFFFFFFF>场战斗</color>");
    EXPECT_EQ(skill->GetPageDesc(false), "抽3张(2场战斗冷却)\r\n<color=#3A2B25FF>冷却时间:1场战斗</color>");
}

}  // namespace
}  // namespace selvarn
