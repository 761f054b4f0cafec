/*
 * Fills a `BattleActorModel` with cards, health and skills, and checks the piles and numbers it
 * holds without running a battle. `InitCard` builds the draw pile, either from ids with a level
 * and a difficulty or from existing cards, and the other calls then search, move or shuffle in
 * cards. A pile is read from its front, which is the top. After `End` the model has let go of its
 * piles, skills and effects.
 */
#include <set>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Random.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using enum eCardPoolType;
using Ids = std::vector<int>;

class BattleActorModelTest : public ClientTest {
protected:
    void SetUp() override { LoadPlayer("{}"); }

    Ids IdsIn(eCardPoolType pile) {
        Ids ids;
        for (const auto& card : model.GetPoolCard(pile)) ids.push_back(card->GetTid());
        return ids;
    }

    BattleActorModel model{"somebody", eHeroFaction::YouXia, 1};
};

TEST_F(BattleActorModelTest, AScriptedDeckKeepsItsOrderAndSkipsUnknownCards) {
    // The star is the difficulty without its fraction, but at least 1: 0.4 and 1.8 give 1, and 2.5
    // gives 2.
    for (const auto& [difficulty, star] : {std::pair{0.4f, 1}, {1.8f, 1}, {2.5f, 2}}) {
        model.InitCard({kGuard, 987654, kStrike, kGuard}, 1, difficulty);
        EXPECT_EQ(IdsIn(Pool), (Ids{kGuard, kStrike, kGuard}));
        for (const auto& card : model.GetPoolCard(Pool)) {
            EXPECT_EQ(card->GetStar(), star);
            EXPECT_FALSE(card->GetHaveLevel());
        }
    }
}

TEST_F(BattleActorModelTest, AnEnemysLevelLimitsItsUpgradedCards) {
    std::set<long> seen;
    Random::Seed(1);
    // Each `InitCard` replaces the pile before it. Two hundred decks from a fixed seed let the
    // tosses reach the limit and also fall short of it, in the same way on each run.
    for (int i = 0; i < 200; ++i) {
        model.InitCard(Ids(10, kStrike), 5, 1);
        const CardPile& pile = model.GetPoolCard(Pool);
        seen.insert(std::count_if(pile.begin(), pile.end(), [](const auto& card) { return card->GetHaveLevel(); }));
    }
    // (5 - 1) * 10 / 9 at most, and each by the toss of a coin.
    EXPECT_EQ(*seen.rbegin(), 4);
    EXPECT_LT(*seen.begin(), 4);
}

TEST_F(BattleActorModelTest, ABattlePlaysWithCopiesOfTheRunsCards) {
    const auto original = MakeShared<CardModel>(kStrike);
    original->SetStar(3);
    original->SetHaveLevel(true);
    model.InitCard({original});

    const auto copy = model.DequeueCard(Pool);
    EXPECT_NE(copy.Get(), original.Get());
    EXPECT_EQ(copy->GetStar(), 3);
    EXPECT_TRUE(copy->GetHaveLevel());
    // The only card is already out, and an empty pile answers with null.
    EXPECT_FALSE(model.DequeueCard(Pool));
}

TEST_F(BattleActorModelTest, ACardShuffledInTakesEveryPlaceButTheBottom) {
    std::set<Ids> seen;
    Random::Seed(1);
    for (int i = 0; i < 40; ++i) {
        model.InitCard({1, 2}, 1, 1);
        model.EnqueueCardRange(Pool, MakeShared<CardModel>(3));
        seen.insert(IdsIn(Pool));
    }
    // The 3 lands above the 1 or between the two cards, but not below the 2.
    EXPECT_EQ(seen, (std::set<Ids>{{3, 1, 2}, {1, 3, 2}}));
}

TEST_F(BattleActorModelTest, ASearchTakesTheTopmostMatchAndLeavesTheOrder) {
    constexpr int kInnerArts = static_cast<int>(eCardType::NeiGong);
    model.InitCard({kStrike, kInnerArt, kGuard, kInnerArt, kStrike}, 1, 1);
    EXPECT_EQ(model.GetOneHandCardByType(kInnerArts)->GetTid(), kInnerArt);
    EXPECT_EQ(model.GetOneHandCardById(kStrike)->GetTid(), kStrike);
    EXPECT_FALSE(model.GetOneHandCardById(2));
    EXPECT_EQ(IdsIn(Pool), (Ids{kGuard, kInnerArt, kStrike}));

    // False switches the effect on. An inner art still lies in the pile but is no longer found by
    // its type, while type 0 matches any card and so takes the topmost.
    model.OpSpeicalEffect(eBattleSpecialType::IsRemoveType, false);
    EXPECT_FALSE(model.GetOneHandCardByType(kInnerArts));
    EXPECT_EQ(model.GetOneHandCardByType(0)->GetTid(), kGuard);
}

TEST_F(BattleActorModelTest, MovingAPileDropsTheCardsThatLastOneUse) {
    model.InitCard({1, 2, 3, 4}, 1, 1);
    model.GetPoolCard(Pool)[1]->OpBattlingSpeicalEffect(eCardSpeicalType::BoningUp, false);
    model.GetPoolCard(Pool)[2]->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    model.EnqueueCard(Giveup, MakeShared<CardModel>(5));
    model.CardFromTo(Pool, Giveup, false);
    // The pile goes behind the 5 already there and keeps its order; the 2 and the 3 carried the
    // marks.
    EXPECT_EQ(IdsIn(Giveup), (Ids{5, 1, 4}));
    EXPECT_EQ(model.GetPoolCardCount(Pool), 0);
}

TEST_F(BattleActorModelTest, RaisedNumbersRoundUpAndRefill) {
    model.SetHpInfo(30, 101).SetApInfo(3).SetMpInfo(7);
    // 101 and a fifth is 121.2, so 122, and the health of 30 is filled up to it. Below, 3 and a
    // half of it is 4.5, so 5.
    model.AddMaxHp(0.2f);
    model.AddMaxPower(0.5f);
    EXPECT_EQ((Ids{model.CurHp, model.MaxHp, model.CurAp, model.MaxAp, model.Mp}), (Ids{122, 122, 5, 5, 7}));

    // For this faction the same call raises inner energy instead: 7 becomes 10.5, so 11, and
    // `MaxAp` stays at 5.
    model.faction = eHeroFaction::QiZong;
    model.AddMaxPower(0.5f);
    EXPECT_EQ((Ids{model.MaxAp, model.Mp}), (Ids{5, 11}));
}

TEST_F(BattleActorModelTest, ItsEndLeavesTheHeroesTheirSkills) {
    const auto skill = MakeShared<SkillModel>(1, 1);
    skill->SetCurCd(2);
    model.SetSkillInfo({skill});
    model.SetSpecialEffect(eMapEventEffectType::SuckBlood);
    EXPECT_EQ(model.GetSkillInfo(1), skill);
    EXPECT_TRUE(model.HaveSpeicalEffect(eBattleSpecialType::SuckBlock));

    model.End();
    // The skill object is shared with the test, so a cooldown reset by `End` would show here.
    EXPECT_EQ(skill->GetCurCd(), 2);
    EXPECT_FALSE(model.GetSkillInfo(1));
    EXPECT_FALSE(model.HaveSpeicalEffect(eBattleSpecialType::SuckBlock));
    EXPECT_THROW(model.GetPoolCard(Pool), Error);
}

}  // namespace
}  // namespace selvarn
