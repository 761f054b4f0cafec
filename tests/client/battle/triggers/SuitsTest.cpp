/*
 * Checks what equipment sets do in a battle by fighting the same fight twice, once without and
 * once with the set, and comparing the outcomes. Actions are passed around as functions that act
 * on whatever battle is running, because Difference starts a new one for each run. Observe turns
 * the state of both sides into named numbers, and the differences that are not zero become a short
 * text that the big table of cases compares. Tune changes the sets' table rows in place before a
 * fight. Other tests drive a single battle directly, for limits and texts on the screen.
 */
#include <functional>
#include <map>

#include <fmt/ranges.h>

#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/battle/triggers/IOtherCard.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Random.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/client/battle/triggers/TriggerTest.h"

namespace selvarn {
namespace {

using Facts = std::map<std::string, int>;
using Step = std::function<void()>;

// From the sample tables.
constexpr int kNeutral = 17;
constexpr int kSummon = 3006;
/// A side needs a skill to shuffle. This one only doubles what summons do.
constexpr int kQuietSkill = 16;
constexpr int kInnerArtist = 41;

// Player and Tune prepare a fight, Difference runs it, and the functions that return a Step
// describe what happens in it. A Step must look up actors and cards when it runs, since it is run
// in two battles.
class SuitsTest : public TriggerTest {
protected:
    // The card for set 35. What its tests read is the play count that the card itself carries.
    static constexpr int kEvolving = 9010;

    SuitsTest() {
        // Random cards come from those that the account owns. This one is of the wearers' faction.
        LoadPlayer(R"({"Cards": {"301": {"Tid": 301, "Star": 1}}})");
        AddCard(kEvolving, R"("effect1": 7, "target1": 1, "numTarget1": 1, "numType1": 34, "num1": 1)");
        // A limit of 0 means none: set 19, for one, fires for both freezes in its case below.
        // Limits from the tables could cap the sums that the cases expect.
        for (const auto& row : TplSuit::GetAll()) row->maxValue = 0;
    }

    /// 60 of 100 health, three cards in the hand and fourteen in all.
    static SideSetup Player(std::vector<int> hand = {kHit, kHit, kGuard}, int hp = 60, int poolSize = 8) {
        return {.hp = hp,
                .maxHp = 100,
                .faction = eHeroFaction::YouXia,
                .hand = hand,
                .pool = std::vector(poolSize, kGuard),
                .discard = {kHit, kHit, kHit},
                .skills = {kQuietSkill}};
    }

    // Writes into the shared table row, so the numbers stay for the battles that follow until the
    // next call. Leaving out the limit sets it back to 0.
    static void Tune(int suitId, float value, int limit = 0) {
        TplSuit::GetTpl(suitId)->value = value;
        TplSuit::GetTpl(suitId)->maxValue = limit;
    }

    // Reads the battle that is running now, so it has to be called before the next Start.
    Facts Observe() const {
        Facts facts = {{"hp", Left().Health().GetCurHp()},
                       {"armour", Left().Health().GetExtraHp()},
                       {"energy", Left().Energy().GetLan()},
                       {"atk", Left().Damage().GetAtk(false)},
                       {"def", Left().Damage().GetDef()},
                       {"hand", Left().Cards().GetListHandCount()},
                       {"discard", Discards()},
                       {"foeHp", Right().Health().GetCurHp()},
                       {"choices", static_cast<int>(screen->choices.size())}};
        // Several buffs of one type add up under one name. The number in the name is the type: in
        // the cases below 9 is poison, 10 burn and 11 freeze.
        for (const auto& buff : Left().Buffs().GetBuffs(SideBuffs::kAnyBuff)) {
            facts[fmt::format("buff{}", buff->GetBuffType())] += buff->GetStack(BuffUse::Peek);
        }
        for (const auto& buff : Right().Buffs().GetBuffs(SideBuffs::kAnyBuff)) {
            facts[fmt::format("foeBuff{}", buff->GetBuffType())] += buff->GetStack(BuffUse::Peek);
        }
        // Counts how often a flag is listed, so one that the set adds a second time still shows as
        // a change.
        for (const eBattleSpecialType flag : Left().Model()->listSpeical) ++facts[std::string(EnumName(flag))];
        for (const auto& card : Left().Cards().GetListHand()) {
            facts["frozen"] += card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice);
            facts["free"] += card->HaveBattleSpeicalEffect(eCardSpeicalType::NoUse);
            facts["conjured"] += card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp);
            facts["upgraded"] += card->GetHaveLevel();
            facts["cost"] += card->GetExtraUse();
            if (card->GetTid() == kHit) facts["overdraft"] += card->HaveBattleEffect(eCardSpecialPower::TouZhi);
        }
        // Plays are summed over the discard pile alone. A card that is still in the hand adds
        // nothing here.
        for (const auto& card : Left().Cards().GetPoolCard(eCardPoolType::Giveup))
            facts["plays"] += card->GetPlayCount();
        for (const auto& card : Left().GetTrigger().GetTriggerIds()) facts["board"] += card->GetNum();
        return facts;
    }

    /// Fights the same battle without and with the sets, and tells what they changed: "armour+5 hand-1".
    std::string Difference(const std::vector<int>& suits, SideSetup player, const Step& action) {
        // The lambda holds player by reference, so the suits filled in between the two calls reach
        // the second fight. player is a copy, which keeps the caller's setup without them.
        const auto fight = [&] {
            // With different random numbers, shuffles and random picks could differ between the
            // two fights and be taken for the set's doing.
            Random::Seed(7);
            Start(player);
            // Calling an empty std::function would throw. A case without an action shows what the
            // set does as the battle starts.
            if (action) action();
            return Observe();
        };
        const Facts plain = fight();
        player.suits = suits;
        Facts changes = fight();
        // Going through operator[] also covers names that only the plain fight has. If the set
        // takes away all 3 stacks of a buff, its name may be missing from changes, and it comes
        // out as 0 - 3 = -3.
        for (const auto& [name, value] : plain) changes[name] -= value;

        std::vector<std::string> parts;
        for (const auto& [name, change] : changes) {
            if (change != 0) parts.push_back(fmt::format("{}{:+}", name, change));
        }
        return fmt::format("{}", fmt::join(parts, " "));
    }

    Step Plays(std::vector<int> ids) {
        return [this, ids] {
            for (const int id : ids) Play(id);
        };
    }
    /// Only the timing, so that the hand and the armour can still be seen.
    static Step Timing(eTimingType timing, Value info = {}) {
        return [=] { Left().Trigger(timing, eActorType::Self, info, true); };
    }
    static Step Lands(bool isLeft, int buffId, int stacks) {
        // The buff lands on the player when isLeft is true and on the enemy when it is false.
        return [=] { BuffTool::AddBuffPower(buffId, isLeft, stacks); };
    }
    static Step Removes(int cardId) {
        // InHand is called inside the step, because the card belongs to the battle of that moment
        // and not to the one before.
        return [=] { Left().Cards().RemoveHandCard(InHand(cardId), {.leavesBattle = true}); };
    }
    static Step Both(Step first, Step second) {
        // Both steps are copied into the new one, so temporaries can be passed and calls nested,
        // as for set 43.
        return [=] {
            first();
            second();
        };
    }
};

// The whole text has to match, so a side effect too many fails as well. An empty text says that
// the set must do nothing, which marks the edge of its condition when another case of the same set
// does expect a change.
TEST_F(SuitsTest, EachSetChangesExactlyWhatItsBonusSays) {
    using enum eTimingType;
    const Step hit = [this] { EnemyPlays(kHit); };
    const Step roundEnd = Timing(RoundEndFont);
    const Step endRound = [this] { EndRound(); };
    // These steps are built before the first Start of this test, so Left() and InHand() may only
    // appear inside their bodies.
    const Step discard = [] { Left().Cards().GiveUpCard(InHand(kGuard)); };
    const Step shuffle = [] { Left().Cards().MoveCardFromGiveUpToPool(); };
    // For set 22 the hand starts empty, so the hit that is played is the conjured one, and it
    // takes another 10 health from the enemy.
    const Step conjure = [] { Left().Cards().FindHandCardById(kHit, 1); };
    // Sets 53 and 54 count the cards that freeze: 2 x 2 = 4 stacks and 3 x 2 = 6 energy.
    const Step freezeTwo = [] { Left().Cards().IceCard(2); };
    const Step draw = [] { Left().Cards().AddHandCardByCount(2); };
    const Step typeless = [] { Give(Left(), {27, 1}); };
    const Step poison = Lands(false, TplBuff::Drug, 3);
    const Step burn = Lands(false, TplBuff::Fire, 3);
    const Step freeze = Lands(false, TplBuff::Ice, 3);
    // Just under half of 100. Set 38 acts at 49 and not at 50, and set 40 acts at 49 and not at
    // 60.
    const SideSetup wounded = Player({}, 49);
    // Sets 18 and 72 act at the round's end with this empty hand, but not with the usual three
    // cards.
    const SideSetup empty = Player({});

    // Set 13 is seen before and after its effect is used up. Two plays leave NextNoUse behind.
    // With a third, a hit that costs 1 rage, the flag is gone again and 1 more energy is left.
    const struct {
        int suit;
        // Fractions pin down the rounding. Set 3 draws 2 cards for 2.9, and set 10 turns an eighth
        // of 100 health, 12.5, into 13. After a hit of 10 damage, a quarter is 3 health for set 15
        // but 2 armour for set 5.
        float value;
        Step action;
        // Names stand in the order of the map's strings, not of their numbers: capitals come
        // before small letters, and buff11 before buff9.
        const char* changes;
        // Set 80 depends on all cards together: 2 in the hand, 25 in the pool and 3 discarded make
        // 30 and bring 8 cards, while 29 bring none. With the usual fourteen cards, set 79 gives 2
        // x 14 = 28 armour.
        SideSetup player = Player();
    } cases[] = {
        {1, 2, Removes(kHit), "conjured+2 hand+2"},
        {2, 2, Plays({kGuard}), "hand+2", Player({kGuard})},
        {2, 2, Plays({kGuard}), ""},
        {3, 2.9f, hit, "hand+2"},
        {3, 2, Plays({kHit}), ""},
        {4, 0, {}, "SaveHandCard+1"},
        {5, 0.25f, hit, "armour+2"},
        {6, 0.5f, Both(Plays({kGuard}), endRound), "armour+3"},
        {6, 0.5f, Both(Plays({kGuard}), Timing(RoundStart, std::vector{5, 0})), ""},
        {6, 0.5f, Both(Plays({kGuard}), Timing(RoundStart, std::vector{2, 1})), ""},
        {7, 0, {}, "choices+1 discard+1"},
        {8, 2, {}, "buff3+2"},
        {9, 2, {}, "hand+2"},
        {10, 0.125f, Timing(BattleWin), "hp+13"},
        {11, 3, {}, "foeBuff10+3"},
        {12, 2, discard, "armour+2"},
        {13, 2, Plays({kGuard, kHit}), "NextNoUse+1"},
        {13, 2, Plays({kGuard, kHit, kHit}), "energy+1"},
        {14, 0.125f, {}, "armour+13"},
        {15, 0.25f, Plays({kHit}), "hp+3"},
        {15, 0.25f, Both(poison, [] { Right().Buffs().DealDrugBuff(1, nullptr); }), ""},
        {16, 2, Both(poison, burn), "foeBuff9+2"},
        {16, 2, Lands(true, TplBuff::Drug, 3), ""},
        {17, 2, {}, "hand+2"},
        {18, 2, roundEnd, "atk+2", empty},
        {18, 2, roundEnd, ""},
        {19, 2, Both(freeze, freeze), "foeBuff11+4"},
        {20, 2, {}, "conjured+2 hand+2"},
        {21, 2, burn, "foeBuff10+2"},
        {22, 0, Both(conjure, Plays({kHit})), "foeHp-10", empty},
        {22, 0, Plays({kHit}), ""},
        {23, 2, {}, "buff3+2", Player({kTrap})},
        {23, 2, {}, ""},
        {24, 2, Plays({kHit}), "foeBuff9+2"},
        {25, 3, {}, "buff1+3"},
        {26, 2, shuffle, "energy+2"},
        {27, 3, {}, "foeBuff11+3"},
        {28, 2, roundEnd, "armour+6"},
        {29, 0, burn, "foeBuff11+3"},
        {30, 2, shuffle, "armour+6"},
        {31, 0, Both(Lands(true, TplBuff::Dodge, 12), hit), "buff1+5"},
        {31, 0, Both(Lands(false, TplBuff::Dodge, 12), Plays({kHit})), ""},
        {32, 0, freeze, "foeBuff10+3"},
        {33, 2, {}, "overdraft+2", Player({kHit, kHit, kHit})},
        {33, 2, {}, "", empty},
        {34, 2, Plays({kHit, kGuard, kHit}), "conjured+2 hand+2"},
        {34, 2, Plays({kHit, kGuard}), ""},
        {35, 0, Plays({kEvolving, kGuard}), "plays+1", Player({kEvolving, kGuard})},
        {36, 2, Both(draw, Plays({kHit})), "NextNoUse+1"},
        {36, 1, Both(draw, Plays({kHit})), ""},
        {37, 2, Plays({kSummon}), "board+2", Player({kSummon})},
        {38, 2, {}, "energy+2", wounded},
        {38, 2, {}, "", Player({}, 50)},
        {39, 2, discard, "hand+2"},
        {40, 0.125f, Timing(BattleWin), "hp+13", wounded},
        {40, 0.125f, Timing(BattleWin), ""},
        {41, 0, Lands(true, TplBuff::Ice, 3), "NoIce+1 buff11-3"},
        {42, 2, Plays({kSummon, kHit}), "hand+2", Player({kSummon, kHit})},
        {42, 2, Both(typeless, Plays({kSummon})), "", Player({kSummon})},
        {43, 2, Both(Both(Lands(true, TplBuff::Ice, 3), Lands(true, TplBuff::Drug, 1)), endRound), "buff11-2 buff9-1"},
        {44, 2, {}, "buff8+2"},
        {45, 0, Lands(true, TplBuff::Fire, 3), "NoFire+1 buff10-3"},
        {46, 0, Both(conjure, draw), "upgraded+1"},
        {47, 2, Both(Lands(true, TplBuff::Drug, 5), Plays({kHit})), "buff9-2"},
        {48, 0, {}, "NextNoUse+1"},
        {49, 2, Plays({kHit}), "foeBuff11+2"},
        {50, 5, {}, "frozen+1 hand+2"},
        {51, 1, Both(freezeTwo, endRound), "cost-2 discard-2 hand+2"},
        {52, 5, {}, "armour+5 frozen+1"},
        {53, 2, freezeTwo, "buff3+4"},
        {54, 3, freezeTwo, "energy+6"},
        {55, 2, Plays({kHit}), "foeBuff10+2"},
        {56, 2, Removes(kHit), "hand+2"},
        {57, 0, Both(Removes(kHit), Removes(kTrap)), "discard+1", Player({kHit, kTrap})},
        {57, 0, [] { Timing(RemoveCard, Left().Cards().GetPoolCard(eCardPoolType::Giveup).at(0))(); }, ""},
        {58, 2, Removes(kHit), "energy+2"},
        {59, 5, {}, "atk+3 hand-3"},
        {60, 2, hit, "conjured+2 hand+2"},
        {61, 0, Both(burn, Plays({kHit})), "foeBuff10+1"},
        {62, 0, Both(Plays({kHit}), endRound), "energy+5"},
        {63, 0, Both(freeze, hit), "foeBuff11+1"},
        {64, 0, Both(poison, hit), "foeBuff9+1"},
        {64, 0, Both(Lands(true, TplBuff::Drug, 3), Plays({kHit})), ""},
        {65, 2, [] { Left().Energy().OpMp(4); }, "foeBuff9+2"},
        {66, 2, [] { Left().Energy().OpLan(-10); }, "energy+2"},
        {67, 2, Plays({kOtherFormation, kHit}), "hand+2", Player({kOtherFormation, kHit})},
        {68, 5, Both(freeze, burn), "atk+1"},
        {69, 1, {}, "free+1", Player({kHit, kGuard})},
        {69, 1, {}, ""},
        {70, 5, Both(freeze, burn), "def+1"},
        {71, 5, roundEnd, "def+30"},
        {72, 5, roundEnd, "def+1", empty},
        {72, 5, roundEnd, ""},
        {73, 0, {}, "energy+10"},
        {74, 5, roundEnd, "armour+3"},
        {75, 5, {}, "hp+14"},
        {76, 0, Both(hit, hit), "upgraded+1", Player({kTrap, kHit, kTrap})},
        {77, 5, roundEnd, "atk+30"},
        {78, 0, Plays({kNeutral, kHit}), "conjured+1 hand+1", Player({kNeutral, kHit})},
        {79, 2, {}, "armour+28"},
        {80, 0, {}, "hand+8", Player({kHit, kHit}, 60, 25)},
        {80, 0, {}, "", Player({kHit, kHit}, 60, 24)},
    };
    // EXPECT_EQ lets the loop go on after a failure, so the message has to name the set.
    for (const auto& [suit, value, action, changes, player] : cases) {
        Tune(suit, value);
        EXPECT_EQ(Difference({suit}, player, action), changes) << "set " << suit;
    }
}

TEST_F(SuitsTest, ALimitCountsFromOneOfThePlayersRoundEndsToTheNext) {
    Tune(12, 2, 2);
    Start({.hand = std::vector(5, kGuard), .suits = {12}});
    // Three cards go, but the limit of 2 stops the set after 2 x 2 = 4 armour.
    Left().Cards().GiveUpCard(3);
    EXPECT_EQ(Left().Health().GetExtraHp(), 4);
    // The enemy's round end does not renew the limit, so the next discard adds nothing.
    Right().Trigger(eTimingType::RoundEndFont, eActorType::Self, {}, true);
    Left().Cards().GiveUpCard(1);
    EXPECT_EQ(Left().Health().GetExtraHp(), 4);
    // The player's own round end does renew it, and one more discard brings 4 + 2 = 6.
    Left().Trigger(eTimingType::RoundEndFont, eActorType::Self, {}, true);
    Left().Cards().GiveUpCard(1);
    EXPECT_EQ(Left().Health().GetExtraHp(), 6);
}

TEST_F(SuitsTest, ASetFiresOnceInAChain) {
    // Burn brings freeze, which brings burn, and there the first set's mark ends it.
    EXPECT_EQ(Difference({29, 32}, Player(), Lands(false, TplBuff::Fire, 3)), "foeBuff10+3 foeBuff11+3");

    // Each firing now adds one stack. Two wearers of the same set both answer a buff that starts a
    // chain of its own, 1 + 1 = 2. When the buff arrives with marks, the first wearer's mark also
    // stops the second, and only 1 is added.
    Tune(16, 1);
    EXPECT_EQ(Difference({16, 16}, Player(), Lands(false, TplBuff::Drug, 1)), "foeBuff9+2");
    // The marks are made inside the step, so each of the two fights begins with none set.
    const Step inChain = [] { BuffTool::AddBuff(TplBuff::Drug, false, MakeShared<TriggerMarks>()); };
    EXPECT_EQ(Difference({16, 16}, Player(), inChain), "foeBuff9+1");
}

// Set 57 already puts the card on the discard pile when it is played. The round's end then clears
// the formations, and the pile must stay at 1 instead of growing to 2.
TEST_F(SuitsTest, AFormationsCardThatWasRescuedIsNotDiscardedTwice) {
    Start({.suits = {57}});
    Left().Cards().FindHandCardById(kOtherFormation, 1);
    Play(kOtherFormation);
    EXPECT_EQ(Discards(), 1);
    EndRound();
    EXPECT_EQ(Left().GetTrigger().GetZhenFaCount(), 0);
    EXPECT_EQ(Discards(), 1);
}

// In the table above, set 58 with the same value gives 2 energy. Here each of the 2 steps is worth
// 4, so the 1 at the start grows to 9.
TEST_F(SuitsTest, AStepOfEnergyIsFourInARunThatPaysWithInnerEnergy) {
    Tune(58, 2);
    Start({.mp = 1, .faction = eHeroFaction::QiZong, .hand = {kHit}, .suits = {58}});
    DreamPlayerMng::Instance().heroes.GetHeroes() = {MakeShared<DreamHeroModel>(TplHero::GetTpl(kInnerArtist))};
    Removes(kHit)();
    EXPECT_EQ(Left().Energy().GetLan(), 1 + 2 * 4);
}

TEST_F(SuitsTest, ThePiecesOfASetThatChangesANumberMayBeSpreadOverTheTeam) {
    Start();
    // Each turn adds a new hero with a single piece, so no hero wears the whole set. Before each
    // piece, with the set still incomplete, the result has to be 0.
    for (int piece = 0; piece < TplSuit::GetSuitCount(62); ++piece) {
        EXPECT_EQ(BattleSuitEffectCtr::suit62Deal(true, 5), 0);
        const auto worn = MakeShared<EquipModel>();
        worn->suit = 62;
        DreamPlayerMng::Instance().heroes.GetHeroes().push_back(MakeShared<DreamHeroModel>(TplHero::GetAll().front()));
        DreamPlayerMng::Instance().heroes.GetHeroes().back()->DressEquip(worn);
    }
    EXPECT_EQ(BattleSuitEffectCtr::suit62Deal(true, 5), 3);
    // The team's equipment counts for the player's side only.
    EXPECT_EQ(BattleSuitEffectCtr::suit62Deal(false, 5), 0);
}

// The wearer's call adds 2 to the card's count and the one without an actor adds 1, which makes 3.
TEST_F(SuitsTest, EvolutionCountsTwiceForAWearerOfItsSet) {
    Start({.hand = {kEvolving}, .suits = {35}});
    BattleSuitEffectCtr::CardJinHua(&Left(), InHand(kEvolving), false);
    BattleSuitEffectCtr::CardJinHua(nullptr, InHand(kEvolving), false);
    EXPECT_EQ(InHand(kEvolving)->GetPlayCount(), 3);
}

TEST_F(SuitsTest, TheNameOfASetFloatsOverItsWearerWhenItFires) {
    Start({.hand = {kGuard}, .suits = {12}, .figures = {1}}, {.figures = {2}});
    const std::string name = TplSuit::GetTpl(12)->name;
    EXPECT_EQ(Left().GetSuits(0), fmt::format("<color=#F475BCFF>{}</color>:{}", name, TplSuit::GetTpl(12)->effect));
    // The name must not be on the screen yet, or the check after the discard would prove nothing.
    EXPECT_FALSE(Shows(name));
    Left().Cards().GiveUpCard(1);
    EXPECT_TRUE(Shows(name));
}

}  // namespace
}  // namespace selvarn
