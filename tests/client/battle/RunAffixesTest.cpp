/*
 * Plays battles inside a dream run and checks how the state of that run changes them: map affixes,
 * altar effects, extra buff stacks, food and gold. The state sits in two singletons, the map in
 * DreamMapMng and the player's side in DreamPlayerMng. A test therefore sets up the run, starts a
 * battle on top of it, and then compares health, stacks or cooldowns with numbers worked out by
 * hand. Setting one singleton leaves the other as it was, which the test of cooldowns relies on to
 * combine an altar with an affix.
 */
#include "client/battle/RunBattle.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/support/RunState.h"

namespace selvarn {
namespace {

constexpr int kBlow = 9100;

/// The sample affixes have their type as their id.
class RunAffixesTest : public BattleTest {
protected:
    // The script deals 20 damage to the opponent of whoever plays it, so one card serves for blows
    // in both directions.
    RunAffixesTest() { AddCard(kBlow, R"("effect1": 16, "target1": 2, "num1": 20)"); }

    static void SetAffixes(const std::vector<int>& ids) {
        // Puts a fresh DreamInfo in place of the current one, so affixes from an earlier call do
        // not add up with these. The chained assignment leaves `run` pointing at the object that
        // the singleton now holds.
        const auto run = DreamMapMng::Instance().Info = MakeShared<DreamInfo>();
        run->Map = MakeShared<JsonMapModel>();
        run->Map->SetMapAffix(ids);
    }
};

TEST_F(RunAffixesTest, AffixesChangeWhatEachSideLoses) {
    struct Case {
        std::vector<int> affixes;
        int enemyLoses;
        int playerLoses;
    };
    // Each side strikes once for 20.
    const Case cases[] = {{{}, 20, 20},  {{3}, 20, 24},  {{4}, 17, 20}, {{5}, 16, 20},
                          {{6}, 20, 22}, {{17}, 20, 24}, {{18}, 17, 20}};
    // The row without affixes is the baseline of 20 each way. Affixes 4, 5 and 18 lower what the
    // enemy loses, and 3, 6 and 17 raise what the player loses. With affix 4, for example, the
    // enemy falls from 100 to 83, while the player still falls to 80.
    for (const auto& [affixes, enemyLoses, playerLoses] : cases) {
        SCOPED_TRACE(testing::PrintToString(affixes));
        SetAffixes(affixes);
        Start({.hand = {kBlow}});
        Play(kBlow);
        EnemyPlays(kBlow);
        EXPECT_EQ(100 - Right().Health().GetCurHp(), enemyLoses);
        EXPECT_EQ(100 - Left().Health().GetCurHp(), playerLoses);
    }
}

TEST_F(RunAffixesTest, AffixesStrengthenTheEnemyAndAfflictEitherSide) {
    SetAffixes({1, 8, 10, 11, 12, 13, 15, 103, 105});
    Start({.armour = 50, .skills = {17}});
    // These stacks are there before a card has been played, so they come from the start of the
    // battle.
    EXPECT_EQ(Right().Buffs().GetBuffStack(TplBuff::iceType), 3);
    EXPECT_EQ(Right().Buffs().GetBuffStack(TplBuff::drugType), 4);
    // Both calls return half as much again: 5 gives 7.5, which becomes 8, and 10 gives 15.
    EXPECT_EQ(Right().ExtraOpExtraHp(5), 8);
    EXPECT_EQ(Right().ExtraOpCurHp(10), 15);
    // Called by hand here, and takes the enemy above the 100 health that he starts with.
    RunBattle::NpcDealMapAffix(Right().Model());
    EXPECT_EQ(Right().Health().GetCurHp(), 130);

    BuffTool::AddBuffPower(TplBuff::Dodge, true, 10);
    Right().Model()->npcType = eMapEventType::Fighting;
    EnemyPlays(kBlow);
    EXPECT_LT(Left().Health().GetCurHp(), 100) << "neither dodged nor stopped by armour";
    // The armour is still whole although health was lost, so the blow went past it instead of
    // using it up first.
    EXPECT_EQ(Left().Health().GetExtraHp(), 50);
    EXPECT_EQ(Left().Buffs().GetBuffStack(TplBuff::fireType), 1);
    EXPECT_EQ(Left().Buffs().GetBuffStack(TplBuff::drugType), 1);
    EXPECT_EQ(Left().Buffs().GetBuffStack(TplBuff::iceType), 0);
}

TEST_F(RunAffixesTest, EveryEnemyDiscardsACardButNoMoreThanThePlayerHolds) {
    SetAffixes({9});
    // Runs once for an enemy with a skill and once for one without, since the discard must not
    // depend on his having skills.
    for (const std::vector<int>& skills : {std::vector{kBlow}, std::vector<int>()}) {
        Start({}, {.skills = skills});
        EndRound();  // An empty hand would log an error.

        Start({.hand = {kBlow, kBlow}}, {.skills = skills});
        // Goes straight to the start of the enemy's round, so the hand is counted right after the
        // affix has acted: 2 held, 1 discarded, 1 left.
        Battle().ChangeGameState(eBattleState::RightStartRound);
        EXPECT_EQ(Left().Cards().GetListHandCount(), 1) << skills.size() << " skills";
    }
}

TEST_F(RunAffixesTest, TheAltarShortensACooldownAndAnAffixLengthensIt) {
    constexpr int kLongerCooldown = 20;
    AddRows(eTplType::Skill, fmt::format(R"([{{"id": {0}, "cardId": {0}, "cd": [1]}}])", kBlow));
    // Built before the altar effect is set. The skill still feels it, so the cooldown is worked
    // out when it is asked for and not stored at construction.
    SkillModel skill(kBlow, 1);
    BeginRun().effects.SetAltarEffect(eMapEventEffectType::SkillCdCut);
    skill.Use();
    EXPECT_TRUE(skill.GetCanUse()) << "a cooldown cut to nothing does not make it a passive skill";

    SetAffixes({kLongerCooldown});
    // The altar still counts, because SetAffixes replaces the map's data and not the player's
    // effects: base 1, less 1 for the altar, plus 1 for the affix.
    EXPECT_EQ(skill.GetMaxCd(false), 1 - 1 + 1);
    DreamPlayerMng::Instance().effects.SetAltarEffect(eMapEventEffectType::None);
    skill.Use();
    EXPECT_EQ(skill.GetCurCd(), 1 + 1);
}

TEST_F(RunAffixesTest, TheIslandsGiftAddsToBurnAndFreezeOnEitherSide) {
    BeginRun({1}, TplDreamland::BingHuoDao).effects.OpExtraBuff(2, eChange::Set);
    Start();
    // One buff goes to each side, and both gain the 2 extra stacks. Drug gets the same 3 and stays
    // at 3, so the gift is limited to certain buffs.
    BuffTool::AddBuffPower(TplBuff::Fire, true, 3);
    BuffTool::AddBuffPower(TplBuff::Ice, false, 3);
    BuffTool::AddBuffPower(TplBuff::Drug, false, 3);
    EXPECT_EQ(Left().Buffs().GetBuffStack(TplBuff::fireType), 3 + 2);
    EXPECT_EQ(Right().Buffs().GetBuffStack(TplBuff::iceType), 3 + 2);
    EXPECT_EQ(Right().Buffs().GetBuffStack(TplBuff::drugType), 3);
}

TEST_F(RunAffixesTest, OnlyThePlayersBuffBarShowsTheRunsStatesAndThoseComeFirst) {
    // Joins the icons in the order of the list, so one comparison checks which buffs are shown and
    // also their order. An empty string means an empty bar.
    const auto icons = [](const BattleActorCtr& side, bool withAffixes) {
        std::vector<std::string> names;
        for (const auto& buff : DreamBuff::GetBuffAddSpecial(side, withAffixes)) names.push_back(buff->GetIconStr());
        return fmt::format("{}", fmt::join(names, " "));
    };
    struct Case {
        int dreamId;
        int extraStacks;
        std::string_view icon;
    };
    // BingHuoDao stands here twice because its icon depends on the extra stacks: none at 0, one at
    // 1.
    const Case cases[] = {{TplDreamland::ShaoLin, 1, ""},          {TplDreamland::DaMo, 0, "ZeroWater"},
                          {TplDreamland::BingHuoDao, 0, ""},       {TplDreamland::BingHuoDao, 1, "BuffBinghuo"},
                          {TplDreamland::ZhuLin, 0, "BuffZhulin"}, {TplDreamland::HuaShan, 0, "ZeroIce"}};
    for (const auto& [dreamId, extraStacks, icon] : cases) {
        BeginRun({1}, dreamId).effects.OpExtraBuff(extraStacks, eChange::Set);
        Start();
        EXPECT_EQ(icons(Left(), true), icon) << dreamId;
    }

    // The run of the last case goes on, so ZeroIce of HuaShan stays in the bar while a map, a food
    // state and a Drug buff are added.
    DreamMapMng::Instance().Info->Map = MakeShared<JsonMapModel>();
    DreamPlayerMng::Instance().supplies.OpFoodState(1);
    for (const bool isLeft : {true, false}) BuffTool::AddBuff(TplBuff::Drug, isLeft);
    EXPECT_EQ(icons(Left(), true), "buffcizhui ZeroIce ZeroFood 9");
    EXPECT_EQ(icons(Left(), false), "ZeroIce ZeroFood 9");
    EXPECT_EQ(icons(Right(), true), "9");
}

TEST_F(RunAffixesTest, CoinsThatACardWinsGoToTheRun) {
    LoadPlayer();
    BeginRun({1});
    // Read after the run has begun, so the check holds whatever gold a run starts with.
    const int gold = DreamPlayerMng::Instance().supplies.GetGold();
    AddCard(kBlow + 1, R"("effect1": 8, "target1": 1, "num1": 7)");
    Start({.hand = {kBlow + 1}});
    Play(kBlow + 1);
    EXPECT_EQ(DreamPlayerMng::Instance().supplies.GetGold(), gold + 7);
}

}  // namespace
}  // namespace selvarn
