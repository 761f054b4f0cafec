/*
 * Sets up the two sides of a battle, lets cards, hits and round changes act on them, and compares
 * health, armour, energy, piles and events with worked numbers. Left is the player and Right the
 * enemy. `Start` builds the battle from `SideSetup` values, so rows for the dealt cards are
 * written before it, and buffs, marks and watchers are added after it. `Play` or a call to one
 * part of a side then does the work. A watcher card in the enemy's hand records how often an event
 * fired and the sum of its arguments.
 */
#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Random.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using enum eCardPoolType;
using Ints = std::vector<int>;

// Sample cards. The first two are bare-handed and cost 1; they deal 6 and block 5.
constexpr int kSword = 2;
/// A card that the test writes.
constexpr int kCard = 9100;

// Sample buffs, and what one stack does.
constexpr int kDodge = 100;       // 10%
constexpr int kVulnerable = 400;  // 10% more normal damage
constexpr int kResistant = 600;   // 10% less normal damage
constexpr int kCapped = 700;      // At most 10% of the highest health
constexpr int kCancel = 800;
constexpr int kPoison = 900;  // 1 damage
constexpr int kBurn = 1000;   // 10% more damage
constexpr int kFreeze = 1100;
constexpr int kMoreCards = 1200;
constexpr int kFewerCards = 1300;
constexpr int kMpShield = 2500;

// Sample skills: the shield returns half of what it absorbs; the shield takes 60%, at 3 damage a point.
constexpr int kRecoilSkill = 17;
constexpr int kStrongShieldSkill = 31;

class BattleActorTest : public BattleTest {
protected:
    /// A card in the enemy's hand that counts the player's timing, and sums its arguments.
    Shared<JsonCardModel> Watch(eTimingType timing, eActorType source = eActorType::Other) {
        // Each timing and source has an id of its own: 9000 plus the timing, and 50 more for Self.
        // Watchers stay apart from each other and below `kCard` as long as the timings stay under
        // 50.
        const int id = 9000 + ToInt(timing) + (source == eActorType::Self ? 50 : 0);
        AddCard(id, fmt::format(R"("timing": {}, "timingTarget": {})", ToInt(timing), ToInt(source)));
        const auto card = MakeShared<CardModel>(id);
        Right().Model()->AddHandCard(card);
        return card;
    }

    static Ints Hand() { return Ids(Left().Cards().GetListHand()); }
    static Ints Pile(eCardPoolType pile) { return Ids(Left().Cards().GetPoolCard(pile)); }
    // False sets the mark. The card has to be in the hand, so mark it before it is played or
    // discarded.
    static void Mark(int cardId, eCardSpeicalType mark) { InHand(cardId)->OpBattlingSpeicalEffect(mark, false); }
};

// Hits.

TEST_F(BattleActorTest, AHitPassesEachDefenceInTurn) {
    // The first row adds 50% to elemental damage and the second 25% to any kind. The third caps
    // damage at the plain number 4, where `kCapped` uses a share of health.
    AddRows(eTplType::Buff, R"([
        {"id": 401, "type": 4, "round": 2, "stack": 1, "value1": 6, "value2": 0.5},
        {"id": 402, "type": 4, "round": 2, "stack": 1, "value1": 0, "value2": 0.25},
        {"id": 701, "type": 7, "round": 2, "stack": -1, "value1": 4}])");
    constexpr int kWeakToElements = 401, kWeakToAll = 402, kCappedAtFour = 701;
    using enum eHurtType;
    struct Case {
        const char* name;
        SideSetup side;
        std::vector<std::pair<int, int>> stacks;
        eHurtType type;
        int damage;
        /// Health lost, armour lost, armour left, inner energy left.
        Ints expected;
    };
    // The shield cases need this faction's inner energy. Of a hit of 10, the shield stops 5 and
    // pays 2 points, at 2 damage a point with the fraction dropped. With only 2 points it stops 4,
    // so 6 pass. Of 9 it stops 5, and armour takes the other 4. The strong shield lets 4 of 12
    // pass and pays 2 points for the remaining 8.
    constexpr auto kQiZong = eHeroFaction::QiZong;
    // Shares within one kind of buff are added first: 8 with 50% and 25% is 14, where one after
    // the other would give 15. Different kinds act in turn and drop the fraction each time: 3
    // becomes 4 and then 6. Resistance of 120% stops at 0, so the armour isn't touched. The share
    // cap is 10% of 59, so 5. The fixed cap cuts 30 to 4 first, and one armour then leaves 3.
    const Case cases[] = {
        {"armour holds", {.armour = 5}, {}, Normal, 3, {0, 3, 2, 0}},
        {"armour just holds", {.armour = 5}, {}, Normal, 5, {0, 5, 0, 0}},
        {"armour breaks", {.armour = 5}, {}, Normal, 8, {3, 5, 0, 0}},
        {"pierced", {.armour = 5}, {}, Ptr, 8, {8, 0, 5, 0}},
        {"no healing by a negative hit", {.hp = 50, .maxHp = 100}, {}, Normal, -4, {0, 0, 0, 0}},
        {"below zero", {.hp = 2}, {}, Normal, 9, {9, 0, 0, 0}},
        {"15, then 12", {}, {{kVulnerable, 5}, {kResistant, 2}}, Normal, 10, {12, 0, 0, 0}},
        {"another kind", {}, {{kVulnerable, 5}, {kResistant, 2}}, Fire, 10, {10, 0, 0, 0}},
        {"elements and all add up", {}, {{kWeakToElements, 1}, {kWeakToAll, 1}}, Drug, 8, {14, 0, 0, 0}},
        {"piercing is no element", {}, {{kWeakToElements, 1}, {kWeakToAll, 1}}, Ptr, 8, {10, 0, 0, 0}},
        {"each step rounds down", {}, {{kVulnerable, 5}, {kBurn, 5}}, Normal, 3, {6, 0, 0, 0}},
        {"burn", {}, {{kBurn, 3}}, Ice, 7, {9, 0, 0, 0}},
        {"immune", {.armour = 1}, {{kResistant, 12}}, Normal, 7, {0, 0, 1, 0}},
        {"shield", {.mp = 3, .faction = kQiZong}, {{kMpShield, 1}}, Normal, 10, {5, 0, 0, 1}},
        {"shield runs dry", {.mp = 2, .faction = kQiZong}, {{kMpShield, 1}}, Normal, 10, {6, 0, 0, 0}},
        {"shield before armour", {.armour = 4, .mp = 9, .faction = kQiZong}, {{kMpShield, 1}}, Normal, 9, {0, 4, 0, 7}},
        {"strong shield",
         {.mp = 9, .faction = kQiZong, .skills = {kStrongShieldSkill}},
         {{kMpShield, 1}},
         Normal,
         12,
         {4, 0, 0, 7}},
        {"cap as a share", {.hp = 59}, {{kCapped, 1}}, Normal, 30, {5, 0, 0, 0}},
        {"cap as a number, before armour", {.armour = 1}, {{kCappedAtFour, 1}}, Normal, 30, {3, 1, 0, 0}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        Start(test.side);
        // True puts the buff on the player's side, false on the enemy's.
        for (const auto& [buff, stacks] : test.stacks) BuffTool::AddBuffPower(buff, true, stacks);
        // No case expects -1, so a call that leaves the value unwritten fails the comparison.
        int armourLost = -1;
        const int lost =
            Left().Damage().GetHurt({test.type, test.damage, eActorType::Other, false}, armourLost, nullptr);
        EXPECT_EQ((Ints{lost, armourLost, Left().Health().GetExtraHp(), Left().Model()->Mp}), test.expected);
        // Health isn't held at 0 here: a hit of 9 on 2 health leaves -7.
        EXPECT_EQ(Left().Health().GetCurHp(), test.side.hp - lost);
        EXPECT_EQ(Left().Model()->curRoundGetDamage, lost);
    }
}

TEST_F(BattleActorTest, TheHitsOfOneActionShareABurnStackACapAndOneTiming) {
    AddCard(kCard, R"("effect1": 16, "target1": 2, "num1": 5, "effect2": 16, "target2": 2, "num2": 7)");

    Start({.hand = {kCard}});
    const auto damage = Watch(eTimingType::GetDamage, eActorType::Self);
    BuffTool::AddBuffPower(kBurn, false, 5);
    Play(kCard);
    // Five stacks of burn add 50% to both hits: 5 becomes 7, and 7 becomes 10. The action as a
    // whole uses one stack, and the watcher fires once with 17.
    EXPECT_EQ(Right().Health().GetCurHp(), 100 - 7 - 10);
    EXPECT_EQ(Right().Buffs().GetBuffStack(TplBuff::fireType), 4);
    EXPECT_EQ(damage->GetTimingCount(), 1);
    EXPECT_EQ(damage->GetTimingRecoreInfo(), 17);

    Start({.hand = {kCard, kCard}});
    BuffTool::AddBuff(kCapped, false);
    Play(kCard);
    // The cap is 10% of 100 for the whole action, so 5 + 7 stops at 10. The second play is a new
    // action with a cap of its own.
    EXPECT_EQ(Right().Health().GetCurHp(), 90);
    Play(kCard);
    EXPECT_EQ(Right().Health().GetCurHp(), 80);

    // Writes over the row of `kCard`. Two hits of 8 on the enemy now stand on either side of 3
    // damage to the player, and the enemy's cap has to go on counting across it.
    AddCard(kCard, R"("effect1": 16, "target1": 2, "num1": 8, "effect2": 20, "target2": 1, "num2": 3,
                      "effect3": 16, "target3": 2, "num3": 8)");
    Start({.hand = {kCard}});
    BuffTool::AddBuff(kCapped, false);
    Play(kCard);
    EXPECT_EQ(Right().Health().GetCurHp(), 90) << "the player's own pain between the hits changes nothing";
}

TEST_F(BattleActorTest, APreviewSpendsNothingAndLeavesOutTheShield) {
    Start({.mp = 9, .faction = eHeroFaction::QiZong, .skills = {kRecoilSkill}});
    BuffTool::AddBuff(kMpShield, true);
    BuffTool::AddBuffPower(kBurn, true, 5);
    // The last field marks a preview. 7 with 50% from burn gives 10; the burn keeps its stacks and
    // the inner energy its 9 points.
    EXPECT_EQ(Left().Damage().CalculHurtInfo({eHurtType::Normal, 7, eActorType::Other, true}, nullptr).damage, 10);
    EXPECT_EQ(Left().Buffs().GetBuffStack(TplBuff::fireType), 5);

    // The real hit of 10: the shield takes 5 for 2 points, and half of that strikes back.
    int armourLost = 0;
    const auto action = MakeShared<DealPowerResultModel>(&Right());
    EXPECT_EQ(Left().Damage().GetHurt({eHurtType::Normal, 7, eActorType::Other, false}, armourLost, action), 5);
    EXPECT_EQ(Left().Energy().GetLan(), 7);
    // Half of the 5 absorbed is 2.5, which strikes back as 3.
    EXPECT_EQ(Right().Health().GetCurHp(), 97);
    EXPECT_EQ(screen->rightHealth.changes, Ints{-3});
}

TEST_F(BattleActorTest, ThreeDodgeStacksDodgeTheRollsUpToThirty) {
    Start();
    for (const auto& [roll, dodges] : {std::pair{31, false}, {30, true}}) {
        Left().Buffs().ClearBuffInfo();
        BuffTool::AddBuffPower(kDodge, true, 3);
        int seed = 0;
        // Looks for a seed whose first number is the wanted roll. Seeding with it again makes
        // `CheckDodge` draw that same number, which holds only while its roll is the first draw
        // and uses the same range.
        do {
            Random::Seed(++seed);
        } while (Random::Range(0, 100) != roll);
        Random::Seed(seed);
        // Three stacks give 30. A roll of 30 still dodges and uses up the whole buff; a roll of 31
        // does neither.
        EXPECT_EQ(Left().CheckDodge(), dodges);
        EXPECT_EQ(Left().Buffs().IsHaveBuff(1), !dodges);
    }
    EXPECT_EQ(Left().Model()->dodgeCount, 1);
}

TEST_F(BattleActorTest, ABuffsKindOfDamageWinsOverTheCardsAndThatOverPiercing) {
    using enum eHurtType;
    Start();
    EXPECT_EQ(Left().Damage().GetHurtChange(eActorType::Other, BuffUse::Peek, None), None);
    // False switches the effect on. Hits from the other side become piercing, but damage to
    // oneself keeps its kind, and so does a card that brings its own.
    Left().OpSpecialEffect(eBattleSpecialType::PtrHurt, false);
    EXPECT_EQ(Left().Damage().GetHurtChange(eActorType::Other, BuffUse::Peek, None), Ptr);
    EXPECT_EQ(Left().Damage().GetHurtChange(eActorType::Self, BuffUse::Peek, None), None);
    EXPECT_EQ(Left().Damage().GetHurtChange(eActorType::Other, BuffUse::Peek, Ice), Ice);
    // Buff 500 turns the damage to fire, even over the Ice that the card brings.
    BuffTool::AddBuff(500, true);
    EXPECT_EQ(Left().Damage().GetHurtChange(eActorType::Other, BuffUse::Peek, Ice), Fire);
}

TEST_F(BattleActorTest, NumbersStayWithinTheirBounds) {
    Start({.hp = 95, .maxHp = 100, .armour = 2, .ap = 1, .atk = 2, .def = 1});
    const auto heals = Watch(eTimingType::AddHp);
    // The call returns and announces the 10 asked for, although only 5 fit below the highest
    // health.
    EXPECT_EQ(Left().Health().AddCurHp(10), 10);
    EXPECT_EQ(Left().Health().GetCurHp(), 100);
    EXPECT_EQ(heals->GetTimingRecoreInfo(), 10);

    Left().Health().AddExtraHp(-5);
    Left().Damage().OpAtk(-5);
    Left().Damage().OpDef(-5);
    Left().Energy().OpLan(-5);
    // These held 2, 2, 1 and 1, and taking 5 from each stops at 0.
    EXPECT_EQ((Ints{Left().Health().GetExtraHp(), Left().Damage().GetAtk(true), Left().Damage().GetDef(),
                    Left().Energy().GetLan()}),
              Ints(4, 0));
    Left().Energy().OpLan(2000000);
    EXPECT_EQ(Left().Energy().GetLan(), 999999);

    // A negative cut is logged and still costs its size, so health goes from 100 to 97.
    Left().Health().CutHp(eHurtType::Normal, -3);
    EXPECT_TRUE(TestLog::TakeError("减玩家气血，传个负数参数进来"));
    EXPECT_EQ(Left().Health().GetCurHp(), 97);

    // Keeps off the burn alone; the freeze still lands.
    Left().OpSpecialEffect(eBattleSpecialType::NoFire, false);
    BuffTool::AddBuff(kBurn, true);
    BuffTool::AddBuff(kFreeze, true);
    EXPECT_TRUE(Left().Buffs().IsHaveBuff(TplBuff::iceType));
    EXPECT_FALSE(Left().Buffs().IsHaveBuff(TplBuff::fireType));
}

// The hand.

TEST_F(BattleActorTest, TheOpeningHandHasTheInnateCardsOnTopOfItsDraws) {
    AddCard(kCard, R"("effect1": 41)");
    Start({.draws = 1, .pool = {1, 2, 3, kCard, 4}, .buffs = {kMoreCards}});
    // One draw and one more from the buff take the 1 and the 2 from the top. Effect 41 brings
    // `kCard` along from deeper in the pile without using up either draw, and the draw count stays
    // at 0.
    EXPECT_EQ(Hand(), (Ints{kCard, 1, 2}));
    EXPECT_EQ(Pile(Pool), (Ints{3, 4}));
    EXPECT_EQ(Left().Cards().GetDrawCardNum(), 0);
}

TEST_F(BattleActorTest, DrawsRefillThePileAndStopAtTenCards) {
    Start({.hand = Ints(7, kStrike), .pool = {2}, .discard = {3, 3, 3}, .skills = {kRecoilSkill}});
    const auto draws = Watch(eTimingType::AddHandCard);
    const auto shuffles = Watch(eTimingType::Shuffle);
    // The 2 empties the draw pile, the three discarded cards are shuffled in once, and the hand
    // fills from 7 to 10. The fourth card is returned as well, but it lands on the discard pile
    // and isn't counted as drawn.
    EXPECT_EQ(Ids(Left().Cards().AddHandCardByCount(4)), (Ints{2, 3, 3, 3}));
    EXPECT_EQ(Left().Cards().GetListHandCount(), 10);
    EXPECT_EQ(Pile(Giveup), Ints{3});
    EXPECT_EQ((Ints{Left().Cards().GetDrawCardNum(), draws->GetTimingCount(), shuffles->GetTimingCount()}),
              (Ints{3, 3, 1}));
    StepFrames();
    EXPECT_TRUE(Shows("手牌数量达到上限"));

    Left().Cards().FindHandCardById(kGuard, 1);
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 11) << "a conjured card that is refused is gone";

    Start();
    // With both piles empty there is nothing to shuffle in: the answer is null, and no draw is
    // counted.
    EXPECT_FALSE(Left().Cards().AddHandCard());
    EXPECT_EQ(Left().Cards().GetDrawCardNum(), 0);
}

TEST_F(BattleActorTest, OnlyASearchByTypeReachesIntoTheDiscardPile) {
    Start({.pool = {kStrike}, .discard = {kGuard, kInnerArt}});
    EXPECT_TRUE(Left().Cards().AddHandCardById(kGuard, 1).empty());
    // Two are asked for and only one exists. To find it, the discard pile goes into the draw pile,
    // so the Guard has moved there as well.
    EXPECT_EQ(Ids(Left().Cards().AddHandCardByType(ToInt(eCardType::NeiGong), 2)), Ints{kInnerArt});
    EXPECT_EQ(Pile(Pool), (Ints{kStrike, kGuard}));

    // A stunned side gets its card in silence.
    Left().OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
    // Null doesn't mean that no card came: the Strike has joined the hand.
    EXPECT_FALSE(Left().Cards().AddHandCard());
    EXPECT_EQ(Hand(), (Ints{kInnerArt, kStrike}));
    EXPECT_EQ(Left().Cards().GetDrawCardNum(), 1);
}

TEST_F(BattleActorTest, FoundCardsAreNewAndFireTheirOwnTiming) {
    Start();
    const auto finds = Watch(eTimingType::FindOneCard);
    // The `NoUse` mark brings the cost down to 0; star and upgrade come from the last argument.
    const auto card = Left().Cards().FindConCardById(kStrike, eCardSpeicalType::NoUse, {.upgraded = true, .star = 3});
    EXPECT_EQ((Ints{card->GetStar(), card->GetHaveLevel(), card->GetUseValueHaveActor(&Left(), false)}),
              (Ints{3, 1, 0}));
    // Each id without a card gives a null, so the result has as many entries as the ids passed in.
    EXPECT_EQ(Left().Cards().FindHandCardByIds({-1, 987654}, eCardSpeicalType::BoningUp), CardList(2));
    // This mark sends the new card to the discard pile instead of the hand. It counts as a find
    // all the same, while the two unknown ids don't.
    Left().Cards().FindConCardById(kGuard, eCardSpeicalType::EnterQiPaiDui);
    EXPECT_EQ(Hand(), Ints{kStrike});
    EXPECT_EQ(Pile(Giveup), Ints{kGuard});
    EXPECT_EQ(finds->GetTimingCount(), 2);
    EXPECT_EQ(Left().Cards().GetDrawCardNum(), 0);
}

TEST_F(BattleActorTest, ADiscardRunsTheRevoltAndPassesOverACardInPlay) {
    // Trigger 3 ties the 4 damage to the card being discarded.
    AddCard(kCard, R"("effect1": 16, "target1": 2, "num1": 4, "trigger1": 3)");
    Start({.hand = {kCard, kStrike}, .pool = {kGuard}});
    const auto emptied = Watch(eTimingType::NoHandCard);
    // While the flag is set, the discard below does nothing and isn't counted. It is cleared again
    // so that the Strike can go with the others later.
    InHand(kStrike)->isPlaying = true;
    Left().Cards().GiveUpCard(InHand(kStrike));
    EXPECT_EQ(Left().Cards().GetDiscardNum(), 0);
    InHand(kStrike)->isPlaying = false;

    // A trap leaves the battle once it is discarded.
    Left().Cards().AddTrapCard(MakeShared<CardModel>(kTrap));
    EXPECT_EQ(Left().Cards().AddHandCard(SideCards::Arrival::Placed)->GetTid(), kTrap);
    Mark(kStrike, eCardSpeicalType::BoningUp);
    // Four are asked of a hand of three, which logs the error once the hand is empty. All three
    // count as discards, but the marked Strike and the trap vanish, which leaves `kCard` alone in
    // the pile.
    Left().Cards().GiveUpCard(4);
    EXPECT_TRUE(TestLog::TakeError("手牌中没有牌，无法丢弃"));
    EXPECT_EQ(Pile(Giveup), Ints{kCard});
    EXPECT_EQ(Left().Cards().GetDiscardNum(), 3);
    EXPECT_EQ(emptied->GetTimingCount(), 1);
    EXPECT_EQ(screen->rightHealth.changes, Ints{-4});
}

TEST_F(BattleActorTest, FreezingTakesOnlyUnfrozenCardsAndHidesThemFromPicks) {
    Start({.hand = {kStrike, kGuard, kSword, kInnerArt}});
    const auto freezes = Watch(eTimingType::IceCard);
    InHand(kStrike)->IceInfo();
    constexpr int kOuterArts = static_cast<int>(eCardType::WaiGong);
    // The limit of 2 takes the first two cards of the type, frozen or not. In the next call -1
    // sets no limit, the Guard is left out by name, and `Skip` leaves out the frozen Strike.
    EXPECT_EQ(Ids(Left().Cards().GetHandsCardByTypeUnLess(kOuterArts, 2, nullptr, Frozen::Include)),
              (Ints{kStrike, kGuard}));
    EXPECT_EQ(Ids(Left().Cards().GetHandsCardByTypeUnLess(kOuterArts, -1, InHand(kGuard), Frozen::Skip)), Ints{kSword});

    // Five are asked for but only three are unfrozen, so the event carries 3. The second call
    // finds none left and fires nothing.
    Left().Cards().IceCard(5);
    Left().Cards().IceCard(1);
    // Type 0 matches any type, so the empty answer means that the whole hand is frozen.
    EXPECT_TRUE(Left().Cards().GetHandsCardByTypeUnLess(0, -1, nullptr, Frozen::Skip).empty());
    EXPECT_EQ((Ints{freezes->GetTimingCount(), freezes->GetTimingRecoreInfo()}), (Ints{1, 3}));
}

TEST_F(BattleActorTest, ACardThatSetsOffItsOwnReactionActsOnceAndLiesInOnePlace) {
    constexpr int kRevolter = kCard, kHealer = kCard + 1, kLeaper = kCard + 2, kShuffler = kCard + 3;
    // Discarded, it discards two cards; the others play themselves on a heal, on a discard and on a shuffle.
    AddCard(kRevolter, R"("effect1": 14, "target1": 1, "num1": 2, "trigger1": 3)");
    AddCard(kHealer, R"("timing": 3, "timingTarget": 1, "effect1": 5, "target1": 1, "num1": 2, "trigger1": 16)");
    AddCard(kLeaper, R"("timing": 12, "timingTarget": 1, "effect1": 7, "target1": 1, "num1": 2, "trigger1": 16)");
    AddCard(kShuffler, R"("timing": 19, "timingTarget": 1, "effect1": 1, "target1": 1, "num1": 1, "trigger1": 16)");

    Start({.hand = {kRevolter, kStrike}});
    Left().Cards().GiveUpCard(InHand(kRevolter));
    // The order shows that the power runs before the card itself is put down: the Strike lies
    // first. The power asks for two cards and finds only the Strike, as a card being discarded
    // can't be picked again.
    EXPECT_EQ(Pile(Giveup), (Ints{kStrike, kRevolter}));

    Start({.hp = 50, .maxHp = 100, .hand = {kHealer}});
    Left().Health().AddCurHp(1);
    // The call heals 1 and the card 2. The card's own heal doesn't set it off again, and playing
    // itself isn't counted among the plays.
    EXPECT_EQ(Left().Health().GetCurHp(), 53);
    EXPECT_EQ(Pile(Giveup), Ints{kHealer});
    EXPECT_EQ(Left().Plays().GetPlayCountByType(ePowerArea::Cur, 0), 0);

    Start({.hand = {kLeaper}});
    Left().Cards().GiveUpCard(1);
    // The discard makes the card play itself for 2 armour. It then lies in the pile once, not once
    // for the play and again for the discard.
    EXPECT_EQ(Left().Health().GetExtraHp(), 2);
    EXPECT_EQ(Pile(Giveup), Ints{kLeaper});

    Start({.hand = {kShuffler}, .discard = {kStrike, kStrike}, .skills = {kRecoilSkill}});
    const auto shuffles = Watch(eTimingType::Shuffle);
    // The empty draw pile causes a shuffle, the shuffle makes the card play itself and draw a
    // Strike, and the outer draw takes the other one. The pile therefore changes in the middle of
    // a draw, and the outer draw must neither shuffle again nor lose or double a card.
    Left().Cards().AddHandCard();
    EXPECT_EQ(shuffles->GetTimingCount(), 1);
    EXPECT_EQ(Left().Cards().GetListHandCount(), 2);
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 3);
}

// Plays.

TEST_F(BattleActorTest, ArmourComesBeforeThePoisonAndThePriceAfterThePowers) {
    // Damage by the rage held, and then armour.
    AddCard(kCard, R"("effect1": 16, "target1": 2, "numTarget1": 1, "numType1": 30, "num1": 1,
                      "effect2": 7, "target2": 1, "num2": 5)",
            R"("ap": 2)");
    Start({.ap = 7, .hand = {kCard}});
    BuffTool::AddBuffPower(kPoison, true, 3);
    // The 7 rage held make 7 damage, so the price of 2 is taken only after the powers have run.
    // The 3 poison damage meets 5 armour and leaves 2; before the armour it would have cost 3
    // health.
    Play(kCard);
    EXPECT_EQ((Ints{Left().Health().GetCurHp(), Left().Health().GetExtraHp(), Left().Energy().GetLan(),
                    Right().Health().GetCurHp()}),
              (Ints{100, 2, 5, 93}));
}

TEST_F(BattleActorTest, AFreeCardIsSpentByOnePaidPlay) {
    Start({.ap = 1, .hand = {kStrike, kStrike, kGuard}});
    const auto drained = Watch(eTimingType::LanZero);
    const auto counts = Watch(eTimingType::UseHandCount);
    Left().OpSpecialEffect(eBattleSpecialType::NextNoUse, false);
    // A play of this kind leaves the `NextNoUse` effect in place, so the first Strike still gets
    // it and the 1 rage is kept for the second.
    BattleActions::PlayCard(&Left(), InHand(kGuard), PlayKind::Free);
    Play(kStrike);
    EXPECT_EQ(Left().Energy().GetLan(), 1);
    Play(kStrike);
    EXPECT_EQ(Left().Energy().GetLan(), 0);
    EXPECT_EQ(drained->GetTimingCount(), 1);
    // The event carries the number of cards played so far, and the free one is among them.
    EXPECT_EQ(counts->GetTimingRecoreInfo(), 1 + 2 + 3);
}

TEST_F(BattleActorTest, APlayedCardGoesWhereItsKindSays) {
    constexpr int kCycling = kCard, kFleeting = kCard + 1, kSwift = kCard + 2;
    AddCard(kCycling, R"("effect1": 40, "target1": 1)");
    AddCard(kFleeting, R"("effect1": 15, "target1": 1)");
    AddCard(kSwift, R"("effect1": 101, "effect2": 16, "target2": 2, "num2": 4)");
    struct Case {
        int card;
        bool conjured;
        bool cancelling;
        Ints pool;
        Ints discard;
        /// The enemy's health, the formations laid, the cancels left.
        Ints expected;
    };
    // A conjured card vanishes after its play, but goes to the discard pile if the play is
    // cancelled, and a cancelled formation does too. Effect 40 puts the card back on top of the
    // draw pile, and effect 15 takes it out of the battle. Effect 101 gets past the cancel and
    // leaves its stack at 1.
    const Case cases[] = {
        {kStrike, false, false, {kGuard}, {kStrike}, {94, 0, 0}},
        {kStrike, true, false, {kGuard}, {}, {94, 0, 0}},
        {kStrike, true, true, {kGuard}, {kStrike}, {100, 0, 0}},
        {kCycling, false, false, {kCycling, kGuard}, {}, {100, 0, 0}},
        {kFleeting, false, false, {kGuard}, {}, {100, 0, 0}},
        {kFormation, false, false, {kGuard}, {}, {100, 1, 0}},
        {kFormation, false, true, {kGuard}, {kFormation}, {100, 0, 0}},
        {kSwift, false, true, {kGuard}, {kSwift}, {96, 0, 1}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(&test - cases);
        Start({.hand = {test.card}, .pool = {kGuard}});
        if (test.conjured) Mark(test.card, eCardSpeicalType::BoningUp);
        if (test.cancelling) BuffTool::AddBuff(kCancel, false);
        // Read before the play, while the card is still in the hand. The full price is paid and
        // the play is counted even when the enemy cancels the card.
        const int price = InHand(test.card)->GetUseValueHaveActor(&Left(), false);
        Play(test.card);
        EXPECT_EQ(Pile(Pool), test.pool);
        EXPECT_EQ(Pile(Giveup), test.discard);
        // The 8 is the buff type of `kCancel`, whose stack is gone once it has cancelled a card.
        EXPECT_EQ(
            (Ints{Right().Health().GetCurHp(), Left().GetTrigger().GetZhenFaCount(), Right().Buffs().GetBuffStack(8)}),
            test.expected);
        EXPECT_EQ(Left().Energy().GetLan(), 10 - price);
        EXPECT_EQ(Left().Plays().GetPlayCountById(ePowerArea::Cur, test.card), 1);
    }
}

TEST_F(BattleActorTest, HeldCardsGetCheaperByResonanceAndByGathering) {
    constexpr int kResonant = kCard, kForeign = kCard + 1, kGathering = kCard + 2;
    AddCard(kResonant, R"("effect1": 29)", R"("faction": 100, "ap": 9)");
    AddCard(kForeign, R"("effect1": 29)", R"("faction": 102, "ap": 9)");
    AddCard(kGathering, R"("effect1": 55)", R"("faction": 100, "ap": 9)");
    // The last number is the spending that has not yet made up a discount.
    const auto savings = [] {
        return Ints{InHand(kResonant)->GetExtraUse(), InHand(kForeign)->GetExtraUse(),
                    InHand(kGathering)->GetExtraUse(), Left().Energy().GetUseLan()};
    };
    const Ints hand = {kResonant, kForeign, kGathering, kStrike, kStrike};

    Start({.hand = hand});
    Play(kStrike);
    // One rage is spent. Effect 29 takes 1 off per play, but not for the card of faction 102.
    // Effect 55 takes 1 off for every 2 spent, so this 1 waits until the next play completes the
    // pair.
    EXPECT_EQ(savings(), (Ints{-1, 0, 0, 1}));
    Play(kStrike);
    EXPECT_EQ(savings(), (Ints{-2, 0, -1, 0}));

    // A point of rage is four of inner energy.
    Start({.mp = 20, .faction = eHeroFaction::QiZong, .hand = hand});
    Play(kStrike);
    // The Strike costs 4 inner energy here. That makes two steps of 2 for the gathering card, and
    // the resonant one also gets 2 off for a single play.
    EXPECT_EQ(savings(), (Ints{-2, 0, -2, 0}));
}

TEST_F(BattleActorTest, APowerRunsOnlyWhileItsConditionHolds) {
    using enum eTriggerCondition;
    struct Case {
        eTriggerCondition condition;
        bool holds;
        /// The card joins the hand, and whatever `before` names is played first.
        SideSetup left = {};
        SideSetup right = {};
        int before = 0;
    };
    // Many cases sit on an edge. Rolling and Violent need less than half of the highest health: 50
    // of 100 fails, while 50 of 101 and 49 of 100 pass. LearnedMore needs five cards besides the
    // tested one, and ShunDown needs none. For OnlyOne, a second 1 in the discard pile doesn't
    // count as a double. Buffs 1900, 2000, 2100 and 2200 each meet a condition that would
    // otherwise fail, and 2700 blocks Carom.
    const Case cases[] = {
        {RoundStart, true},
        {RoundStart, false, {.hand = {kGuard}}, {}, kGuard},
        {Revolt, false},
        {Chase, false},
        {Chase, true, {}, {.armour = 1}},
        {Chase, true, {.buffs = {2200}}},
        {Carom, false},
        {Carom, true, {.hand = {kGuard}}, {}, kGuard},
        {Carom, false, {.hand = {kInnerArt}}, {}, kInnerArt},
        {Carom, false, {.hand = {kGuard}, .buffs = {2700}}, {}, kGuard},
        {OnlyOne, true, {.pool = {1, 2, 3}, .discard = {1}}},
        {OnlyOne, false, {.pool = {1, 2, 1}}},
        {ShunDown, true},
        {ShunDown, false, {.hand = {kGuard}}},
        {ShunDown, true, {.hand = {kGuard}, .buffs = {2100}}},
        {Rolling, false, {}, {.hp = 50, .maxHp = 100}},
        {Rolling, true, {}, {.hp = 50, .maxHp = 101}},
        {Rolling, true, {.buffs = {1900}}},
        {Violent, false, {.hp = 50, .maxHp = 100}},
        {Violent, true, {.hp = 49, .maxHp = 100}},
        {Violent, true, {.buffs = {2000}}},
        {LearnedMore, false, {.hand = Ints(4, kGuard)}},
        {LearnedMore, true, {.hand = Ints(5, kGuard)}},
        {Master, true, {.hand = {kGuard, kStrike}}},
        {Master, false, {.hand = {kGuard, kSword}}},
        {OtherIce, true, {}, {.buffs = {kFreeze}}},
        {OtherIce, false, {}, {.buffs = {kPoison, kBurn}}},
        {OtherDrug, true, {}, {.buffs = {kPoison}}},
        {OtherDrug, false, {}, {.buffs = {kFreeze, kBurn}}},
        {OtherFlame, true, {}, {.buffs = {kBurn}}},
        {OtherFlame, false, {}, {.buffs = {kFreeze, kPoison}}},
        {HandTiming, false, {.hand = {kGuard}}, {}, kGuard},
        {HandTiming, true, {.hand = {kStrike}}, {}, kStrike},
        {ZhenFaMaster, false},
        {ZhenFaMaster, true, {.hand = {kFormation}}, {}, kFormation},
    };
    // Each hits for 1, which uses up a burn, gains 1 attack under its condition, and watches the enemy's damage.
    for (const eTriggerCondition condition : EnumValues<eTriggerCondition>()) {
        // Each condition gets a row at `kCard` plus its number. The number of the first power is 1
        // for OtherFlame and 0 for the others. The second power carries the condition, so the
        // attack gained tells whether it held.
        AddCard(kCard + ToInt(condition),
                fmt::format(R"("timing": 9, "timingTarget": 2, "effect1": 20, "target1": 2, "num1": {},
                               "effect2": 3, "target2": 1, "num2": 1, "trigger2": {})",
                            condition == OtherFlame ? 1 : 0, ToInt(condition)),
                R"("subType": 10)");
    }
    for (const Case& test : cases) {
        SCOPED_TRACE(fmt::format("case {}, {}", &test - cases, EnumName(test.condition)));
        const int card = kCard + ToInt(test.condition);
        // A copy, as the tested card has to go behind the hand that the case asks for.
        SideSetup left = test.left;
        left.hand.push_back(card);
        Start(left, test.right);
        if (test.before != 0) Play(test.before);
        // A face doesn't light up for the enemy's armour.
        EXPECT_EQ(Left().Conditions().HaveSpecialCondition(InHand(card)), test.holds && test.right.armour == 0);
        Play(card);
        EXPECT_EQ(Left().Damage().GetAtk(false), test.holds ? 1 : 0);
    }
}

TEST_F(BattleActorTest, ACardOfEveryTypeCountsAsAnyPlay) {
    using enum ePowerArea;
    constexpr int kInnerArts = static_cast<int>(eCardType::NeiGong);
    Start({.hand = {kStrike, kGuard, kInnerArt}});
    Mark(kGuard, eCardSpeicalType::IsAllType);
    for (const int card : {kStrike, kGuard, kInnerArt}) Play(card);
    // The marked Guard counts as an inner art beside the real one. By id it even counts as
    // `kSword`, which was not played at all.
    EXPECT_EQ(Left().Plays().GetPlayCountByType(Cur, kInnerArts), 2);
    EXPECT_EQ(Left().Plays().GetPlayCountById(Cur, kSword), 1);
    Left().OpSpecialEffect(eBattleSpecialType::IsRemoveType, false);
    // With this effect on, one of the two falls out of the count by type.
    EXPECT_EQ(Left().Plays().GetPlayCountByType(Cur, kInnerArts), 1);

    EndRound();
    // The end of the round clears the current count and the last card played, while the `All`
    // count keeps its 3.
    EXPECT_EQ(Left().Plays().GetPlayCountByType(Cur, 0), 0);
    EXPECT_EQ(Left().Plays().GetPlayCountByType(All, 0), 3);
    EXPECT_FALSE(Left().Plays().preCardModel);
}

// Rounds.

TEST_F(BattleActorTest, TheEndOfARoundRefillsRageLessItsDebt) {
    struct Case {
        int left;
        Ints suits;
        int after;
        int announced;
    };
    // The highest rage is 3. Rage left over is lost, and only the gain is announced: 1 left gives
    // 2. A debt comes off the refill: -2 + 3 is 1, and -5 + 3 stops at 0, yet both announce the
    // full 3. Suit 62 carries over at most 2: with 1 left it is 1 + 3, and with 3 left it is 2 +
    // 3, a gain of 2.
    const Case cases[] = {{1, {}, 3, 2},  {3, {}, 3, 0},  {5, {}, 3, 0},   {0, {}, 3, 3},
                          {-2, {}, 1, 3}, {-5, {}, 0, 3}, {1, {62}, 4, 3}, {3, {62}, 5, 2}};
    for (const Case& test : cases) {
        SCOPED_TRACE(&test - cases);
        Start({.ap = 3, .suits = test.suits});
        Left().Model()->CurAp = test.left;
        const auto rage = Watch(eTimingType::AddAp);
        const auto energy = Watch(eTimingType::AddMp);
        Left().EndRound(false);
        EXPECT_EQ(Left().Energy().GetLan(), test.after);
        // Both events have to carry the same number, as `Ints(2, n)` holds n twice.
        EXPECT_EQ((Ints{rage->GetTimingRecoreInfo(), energy->GetTimingRecoreInfo()}), Ints(2, test.announced));
    }

    Start({.mp = 6, .faction = eHeroFaction::QiZong, .hand = {kStrike}});
    Play(kStrike);
    EndRound();
    // The Strike took 4 of the 6, and the 2 left stay as they are: inner energy isn't refilled.
    EXPECT_EQ(Left().Energy().GetLan(), 2);
}

TEST_F(BattleActorTest, TheEndOfARoundDiscardsTheHandAndDrawsTheNext) {
    constexpr int kVoid = kCard;
    AddCard(kVoid, R"("effect1": 51)");
    Start({.hand = {kStrike, kGuard, kVoid, kSword}, .pool = {3, 4, 5, 6, 7, 8}});
    Left().Model()->SetMaxHandCount(3);
    Mark(kSword, eCardSpeicalType::BoningUp);
    InHand(kGuard)->IceInfo();
    Left().Cards().EndRoundSaveHand(InHand(kGuard));
    Left().EndRound(false);
    // The kept Guard stays in front of the three drawn cards and doesn't use up a draw. The Strike
    // is discarded, while the marked Sword and the card with effect 51 leave the battle without
    // reaching the pile.
    EXPECT_EQ(Hand(), (Ints{kGuard, 3, 4, 5}));
    EXPECT_EQ(Pile(Giveup), Ints{kStrike});
    EXPECT_FALSE(InHand(kGuard)->HaveBattleSpeicalEffect(eCardSpeicalType::Ice));
    EXPECT_EQ(Left().Cards().GetDiscardNum() + Left().Cards().GetDrawCardNum(), 0);

    Left().EndRound(true);
    // With true, only the 6 is drawn, although the hand count is still 3. The Guard is gone as
    // well, so being kept lasts for one round.
    EXPECT_EQ(Hand(), Ints{6});
    BuffTool::AddBuff(kFewerCards, true);
    Left().Model()->SetMaxHandCount(1);
    Left().EndRound(true);
    // The buff takes one card from a draw of one, which leaves an empty hand.
    EXPECT_EQ(Hand(), Ints{});
}

TEST_F(BattleActorTest, ARoundStartClearsOnlyTheOldArmour) {
    Start({.armour = 4});
    EXPECT_EQ(Left().Health().GetExtraHp(), 4);
    const auto broken = Watch(eTimingType::ExtraHpZero);
    BuffTool::AddBuff(1700, true);  // 3 armour at the next round's start.
    Left().StartRound(true);
    // The old 4 are cleared before the buff gives its 3; in the other order the new armour would
    // be lost as well. Armour is left at the end of the step, so its loss isn't announced.
    EXPECT_EQ(Left().Health().GetExtraHp(), 3);
    EXPECT_EQ(broken->GetTimingCount(), 0);

    Left().StartRound(true);
    Left().StartRound(true);
    EXPECT_EQ(Left().Health().GetExtraHp(), 0);
    // The last two starts announce the loss once between them, so a start that finds no armour to
    // clear stays silent.
    EXPECT_EQ(broken->GetTimingCount(), 1);
}

TEST_F(BattleActorTest, AnEndedSideAnswersUntilTheFrameEndsAndThenFreesItsCards) {
    Start({.faction = eHeroFaction::QiZong, .hand = {kStrike}});
    Left().OpSpecialEffect(eBattleSpecialType::CanEscape, false);
    // A weak pointer doesn't keep the card alive, so it tells at the end whether the side has let
    // go of it.
    const Weak<JsonCardModel> card = InHand(kStrike);
    // Now the side holds the card as part of the hand and as the one to keep. Both holds have to
    // go before the card is freed.
    Left().Cards().EndRoundSaveHand(InHand(kStrike));
    const Ref<BattleActorCtr> side = Battle().Left();
    Battle().End(true);

    side->OpSpecialEffect(eBattleSpecialType::NoIce, false);
    // `End` has already emptied the side, so the effect set before, the faction and the cards no
    // longer answer. The object itself lasts until `StepFrames` lets the frame pass, and then
    // `side` reads as null.
    EXPECT_FALSE(side->HaveSpecialEffect(eBattleSpecialType::CanEscape));
    EXPECT_FALSE(side->GetIsMpFaction());
    EXPECT_EQ(side->Cards().GetListHandCount() + side->Energy().GetUseLan(), 0);
    StepFrames();
    EXPECT_FALSE(side);
    EXPECT_FALSE(card);
}

}  // namespace
}  // namespace selvarn
