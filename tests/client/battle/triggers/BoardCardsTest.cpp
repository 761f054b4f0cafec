// Formations, counters and summons.

#include <functional>

#include "client/battle/triggers/BattlePetCtr.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/tables/cards/BoardCardRows.h"
#include "engine/render/Image.h"
#include "tests/client/battle/support/SampleCards.h"
#include "tests/client/battle/triggers/TriggerTest.h"

namespace selvarn {
namespace {

using Numbers = std::vector<int>;

// Cards of the sample tables, whose rows the tests replace.
constexpr int kLynx = 3001;
constexpr int kFalcon = 3002;
constexpr int kPuppet = 3006;
constexpr int kSnake = 3007;

// Replaces table rows with small known numbers and mostly puts formations, counters and summons
// straight on a side, so that a result can be traced back to a single one of them.
class BoardCardsTest : public TriggerTest {
protected:
    /// It starts from 2, 4 or 6, and deals 10 damage for each step.
    void SetFormation(eTimingType timing, int value = 0, eActorType source = eActorType::Self) {
        AddRows(
            eTplType::FormationCard,
            fmt::format(R"([{{"id": {}, "numMin": 2, "numMax": 6, "numInterval": 2, "timing": {}, "timingTarget": {},
                    "timingValue": {}, "effect": 16, "target": 2, "num": 10}}])",
                        kOtherFormation, ToInt(timing), ToInt(source), value));
    }

    // Goes past the screen and its queued reply, so the formation stands, or has already fired,
    // when this returns. The result is null when none is left standing, as after a start that
    // fires at once.
    static Shared<BattleZhenFaCtr> Lay(int start,
                                       const Shared<CardModel>& card = MakeShared<CardModel>(kOtherFormation)) {
        Left().GetTrigger().AddZhenFa(card, TplCardFormation::GetTpl(kOtherFormation), start);
        return Left().GetTrigger().GetZhenFaCount() > 0 ? Left().GetTrigger().GetNewAllZhenFa().back() : nullptr;
    }

    /// It stays three rounds, and deals 1 damage.
    void SetSummon(int id, eTimingType timing, int value = 0) {
        AddRows(eTplType::SummonCard, fmt::format(R"([{{"id": {}, "round": 3, "timing": {}, "timingTarget": 1,
                    "timingValue": {}, "effect": 16, "target": 2, "num": 1}}])",
                                                  id, ToInt(timing), value));
    }

    static void Summon(int id, int star = 1) { Left().GetTrigger().AddPet(id, star, false); }

    /// The numbers on the player's strip.
    static Numbers Strip() {
        // A formation gives its countdown and a summon its remaining rounds, so an empty list also
        // shows that nothing is left standing.
        Numbers numbers;
        for (const auto& card : Left().GetTrigger().GetTriggerIds()) numbers.push_back(card->GetNum());
        return numbers;
    }

    // Holds only while the enemy starts with 100 health and is not healed.
    static int Dealt() { return 100 - Right().Health().GetCurHp(); }
};

TEST_F(BoardCardsTest, AFormationCountsDownFiresByItsStartAndGivesItsCardBack) {
    SetFormation(eTimingType::PlayCardEnd);
    Start({.hand = {kOtherFormation, kGuard, kGuard, kGuard, kGuard}});
    // One step above the lowest count: 2 + 1 x 2 = 4.
    screen->formationSteps = 1;
    Play(kOtherFormation);
    EnemyPlays(kHit);
    // Still 4, so neither laying the formation nor the enemy's card has counted.
    EXPECT_EQ(Left().GetTrigger().GetNewAllZhenFa().at(0)->GetCurInfo(), "<color=#d0c140FF>【当前:4】</color>");
    for (int played = 0; played < 3; ++played) Play(kGuard);
    EXPECT_EQ(Dealt(), 0);
    // The three guards only; the formation's card stays out of the pile while it stands.
    EXPECT_EQ(Discards(), 3);

    Play(kGuard);
    // A start of 4 is the second step after 2, so it deals 2 x 10, whatever the countdown has
    // reached by then.
    EXPECT_EQ(Dealt(), 20);
    EXPECT_EQ(Strip(), Numbers{});
    EXPECT_EQ(Left().Cards().GetPoolCard(eCardPoolType::Giveup).back()->GetTid(), kOtherFormation);
}

TEST_F(BoardCardsTest, AnUpgradedFormationMayFireAtOnceAndItsCardDecidesWhereItGoes) {
    SetFormation(eTimingType::RoundStart);
    Start({.pool = {kHit}});
    const auto cycling = MakeShared<CardModel>(kOtherFormation);
    cycling->SetHaveLevel(true);
    cycling->OpSpecialPower(eCardSpecialPower::XunHuan);
    Lay(0, cycling);
    // Even a start of 0 deals the damage of one step.
    EXPECT_EQ(Dealt(), 10);

    const auto fleeting = MakeShared<CardModel>(kOtherFormation);
    fleeting->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    const auto formation = Lay(2, fleeting);
    formation->CutNum();
    formation->CutNum();
    EXPECT_EQ(Dealt(), 20);
    // Just one formation card has come back, the cycling one. The fleeting one is in neither pile.
    EXPECT_EQ(Ids(Left().Cards().GetPoolCard(eCardPoolType::Pool)), (Numbers{kOtherFormation, kHit}));
    EXPECT_EQ(Discards(), 0);
}

TEST_F(BoardCardsTest, NeitherACopyNorAFormationThatHasLeftYieldsACard) {
    SetFormation(eTimingType::RoundStart);
    Start();
    const auto killed = Lay(2);
    Left().GetTrigger().RangeKillZhenFa();
    // The test still holds the formation after it has left the board, so counting it down to 0
    // here must do nothing.
    killed->CutNum();
    killed->CutNum();
    EXPECT_EQ(Dealt(), 0);
    EXPECT_EQ(Discards(), 0);

    const auto original = Lay(2);
    original->CutNum();
    Left().GetTrigger().RangeCopyZhenFa(5);
    Left().GetTrigger().CopyAllZhenFa();
    // The original was cut from 2 to 1 first, and the copies show 1 as well: they take over the
    // current count, not the start.
    EXPECT_EQ(Strip(), (Numbers{1, 1, 1}));
    EndRound();
    // It has fired at the round's start already; one more cut must neither deal damage again nor
    // return the card twice.
    original->CutNum();
    // Three formations deal 10 each, but only the original owns a card to discard.
    EXPECT_EQ(Dealt(), 30);
    EXPECT_EQ(Discards(), 1);
}

TEST_F(BoardCardsTest, FormationsAndSummonsAnswerOnlyWhatTheirTimingValueAsksFor) {
    const auto playAll = [this] {
        for (const int id : {kGuard, kPuppet, kGuard}) Play(id);
    };
    const auto takeHits = [this] {
        // Three hits of 10 make 30, which is more than once but less than twice this maximum of
        // 20. So a value of 1 is answered and a value of 2 is not.
        Left().Model()->MaxHp = 20;
        for (int hit = 0; hit < 3; ++hit) EnemyPlays(kHit);
    };
    const struct {
        eTimingType timing;
        int value;
        std::function<void()> action;
        int answers;
    } cases[] = {
        {eTimingType::PlayCardEnd, 0, playAll, 3},
        {eTimingType::PlayCardEnd, ToInt(eCardType::ZhaoHuan), playAll, 1},
        {eTimingType::PlayCardEnd, ToInt(eCardType::ZhaoHuan),
         [&] {
             // Under this buff the side's cards no longer count as being of a type, so even the
             // puppet goes unanswered.
             Give(Left(), {27, 1});
             playAll();
         },
         0},
        {eTimingType::UseHandCount, 2, playAll, 1},
        {eTimingType::DamgeMore, 1, takeHits, 1},
        {eTimingType::DamgeMore, 1,
         [&] {
             takeHits();
             // A new round lets the same value be answered a second time; within one round,
             // further hits do not.
             Left().StartRound(false);
             takeHits();
         },
         2},
        {eTimingType::DamgeMore, 2, takeHits, 0},
    };
    for (const auto& [timing, value, action, answers] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", EnumName(timing), value));
        SetFormation(timing, value);
        SetSummon(kLynx, timing, value);
        Start({.hand = {kGuard, kPuppet, kGuard}});
        // With at most 3 answers a count of 6 cannot run out, so the formation never fires here
        // and all damage comes from the summon, 1 for each answer.
        const auto formation = Lay(6);
        Summon(kLynx);
        action();
        EXPECT_EQ(formation->GetNum(), 6 - answers);
        EXPECT_EQ(Dealt(), answers);
    }
}

TEST_F(BoardCardsTest, EachCounterAnswersTheEnemysRoundInItsOwnWay) {
    const auto counter = [this](eFanZhiType kind, std::vector<int> enemyHand = {kHit, kHit}) {
        // The number of a kind is also the id of its card. Each call starts a new battle, so no
        // counter reaches into the next case.
        Start({.hand = {ToInt(kind)}, .pool = {kGuard, kGuard, kGuard}}, {.hand = enemyHand, .pool = {kGuard}});
        Play(ToInt(kind));
    };
    const auto twoHits = [this] {
        EnemyPlays(kHit);
        EnemyPlays(kHit);
    };
    using enum eFanZhiType;

    counter(DouZhuan);
    EndRound();
    // The enemy's two hits cost the player 20, and the same 20 comes back. The counter is then
    // used up, which is why the later hit adds nothing.
    EXPECT_EQ(Dealt(), 20);
    EXPECT_EQ(Left().Health().GetCurHp(), 80);
    EXPECT_EQ(Strip(), Numbers{});
    EnemyPlays(kHit);
    EXPECT_EQ(Dealt(), 20);

    counter(QiangKun, {kHit, kHit, kHit, kHit});
    EndRound();
    // Only one of the four hits has landed, and of the enemy's five cards two are left.
    EXPECT_EQ(Left().Health().GetCurHp(), 90);
    EXPECT_EQ(Right().Cards().GetAllCardsCount(), 2);

    counter(LinBo);
    Right().Cards().AddHandCardByCount(1);
    // The guard that was drawn does not stay in the hand, and the total of 2 shows that it is in
    // no other pile either.
    EXPECT_EQ(Ids(Right().Cards().GetListHand()), (Numbers{kHit, kHit}));
    EXPECT_EQ(Right().Cards().GetAllCardsCount(), 2);

    counter(XiaoYao);
    twoHits();
    // One of the two hits costs nothing.
    EXPECT_EQ(Left().Health().GetCurHp(), 90);

    counter(TianLuo);
    EndRound();
    EXPECT_EQ(Left().Health().GetCurHp(), 90);
    // Unlike after QiangKun, the enemy still has all of its cards.
    EXPECT_EQ(Right().Cards().GetAllCardsCount(), 3);

    counter(DengPin);
    Left().GetTrigger().AddFanZhi(MakeShared<CardModel>(ToInt(DengPin)));
    twoHits();
    EXPECT_EQ(Left().Cards().GetListHandCount(), 2);

    counter(ShenXing, {kHit, kGuard});
    twoHits();
    EXPECT_EQ(Right().Cards().GetListHand().at(0)->GetUseValueHaveActor(&Right(), false), 2);
    EXPECT_EQ(Right().Cards().GetListHand().at(1)->GetUseValueHaveActor(&Right(), false), 0);

    counter(SiXiang);
    EnemyPlays(kGuard);
    EnemyPlays(kGuard);
    EXPECT_EQ(Left().Buffs().GetBuffStack(1), 2);

    counter(TiYun);
    twoHits();
    // The hits that the enemy played end up in the player's hand.
    EXPECT_EQ(Ids(Left().Cards().GetListHand()), (Numbers{kHit, kHit}));
    EXPECT_TRUE(InHand(kHit)->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp));
}

TEST_F(BoardCardsTest, ACounterAnswersWhatItsOwnSideHasLostToACardThatHurtsBoth) {
    constexpr int kHurtsBoth = 9100;
    const std::pair<const char*, int> cases[] = {
        {R"("effect1": 16, "target1": 2, "num1": 11, "effect2": 20, "target2": 1, "num2": 3)", 11 + 3},
        {R"("effect1": 16, "target1": 3, "num1": 4, "effect2": 16, "target2": 2, "num2": 8)", 4 + 12},
    };
    for (const auto& [script, bothLosses] : cases) {
        AddCard(kHurtsBoth, script);
        // The player plays the card both times. In the first row the player loses 3 and the enemy
        // 11: the player's counter adds its 3 to the enemy's 11, and the enemy's counter adds its
        // 11 to the player's 3, so both give 14. The second row gives 4 + (4 + 8) = 16 in the same
        // way.
        for (const bool isOurs : {true, false}) {
            Start({.hand = {kHurtsBoth}});
            (isOurs ? Left() : Right()).GetTrigger().AddFanZhi(MakeShared<CardModel>(ToInt(eFanZhiType::DouZhuan)));
            Play(kHurtsBoth);
            EXPECT_EQ(100 - (isOurs ? Right() : Left()).Health().GetCurHp(), bothLosses)
                << "its own, and the one that came back";
        }
    }

    AddCard(kHurtsBoth, cases[0].first);
    Start({.hand = {kHurtsBoth}});
    // Just enough armour for the 11 that comes back, so only the card's own 3, which goes past
    // armour, reaches health. If the returned damage went past it too, 86 would be left.
    Left().Health().OpExtraHp(11, Change::Set);
    Right().GetTrigger().AddFanZhi(MakeShared<CardModel>(ToInt(eFanZhiType::DouZhuan)));
    Play(kHurtsBoth);
    EXPECT_EQ(Left().Health().GetCurHp(), 100 - 3) << "what comes back pierces armour no more than it did";
}

TEST_F(BoardCardsTest, ASummonLosesARoundAsItArrivesAndActsUntilItsLastRoundEnds) {
    const std::pair<eTimingType, Numbers> cases[] = {
        // The damage dealt after the arrival, and after each further round has begun.
        {eTimingType::Normal, {1, 1, 1, 1}},
        {eTimingType::RoundStart, {1, 2, 3, 3}},
        {eTimingType::RoundEndFont, {0, 1, 2, 3}},
    };
    for (const auto& [timing, dealt] : cases) {
        SCOPED_TRACE(EnumName(timing));
        SetSummon(kLynx, timing);
        Start({.hand = {kLynx}});
        Play(kLynx);
        for (int round = 0; round < 4; ++round) {
            EXPECT_EQ(Dealt(), dealt[round]);
            // Three rounds show as 2 on arrival, then 1, then 0. At 0 the summon still stands,
            // which is what lets RoundEndFont act a third time before it goes.
            EXPECT_EQ(Strip(), round < 3 ? Numbers{2 - round} : Numbers{});
            EndRound();
        }
    }
}

TEST_F(BoardCardsTest, ASideHoldsThreeSummonsAndTheSameCardOnlyAddsRounds) {
    for (const int id : {kLynx, kFalcon, kPuppet, kSnake}) SetSummon(id, eTimingType::None);
    Start();
    Summon(kHit);
    for (const int id : {kLynx, kFalcon, kPuppet, kSnake}) Summon(id);
    Summon(kFalcon, 9);
    Left().GetTrigger().PetAddRound(1);
    // The snake finds no free place, and kHit, which gets no summon row here, leaves nothing. The
    // second falcon takes no place but gives the first one five rounds more than the others have.
    EXPECT_EQ(Strip(), (Numbers{3, 3 + 5, 3}));

    // One that comes again has its old place in the order, and the lowest free slot.
    Left().GetTrigger().GetTriggerIds().at(1).As<BattlePetCtr>()->RemoveSelf();
    // The falcon at 1 had to go before the lynx at 0, as the other order would shift the
    // positions.
    Left().GetTrigger().GetTriggerIds().at(0).As<BattlePetCtr>()->RemoveSelf();
    Summon(kFalcon);
    // The falcon stands before the puppet although it came later; slots 0 and 1 were both free,
    // and it takes 0.
    EXPECT_EQ(Left().GetTrigger().getPetList(), (Numbers{kFalcon, kPuppet}));
    EXPECT_EQ(Left().GetTrigger().GetTriggerIds().at(0).As<BattlePetCtr>()->GetIndex(), 0);
    Left().GetTrigger().RangeKillPet();
    EXPECT_EQ(Left().GetTrigger().GetPetCount(), 1);
}

TEST_F(BoardCardsTest, ASummonActsAtMostThreeTimesBetweenTwoCards) {
    SetSummon(kLynx, eTimingType::AddHandCard);
    // The parentheses matter: they make eight guards, while braces would make a list of the two
    // numbers 8 and kGuard.
    Start({.pool = Numbers(8, kGuard)});
    Summon(kLynx);
    Left().Cards().AddHandCardByCount(5);
    // Five cards were drawn, but the summon stops after three. Playing a card resets that limit,
    // so the next draw is answered again.
    EXPECT_EQ(Dealt(), 3);
    Play(kGuard);
    Left().Cards().AddHandCardByCount(1);
    EXPECT_EQ(Dealt(), 4);
}

TEST_F(BoardCardsTest, ThePlayersSkillDoublesTheSummonsOfBothSidesButNotTheOneThatKeepsArmour) {
    SetSummon(kLynx, eTimingType::Normal);
    SetSummon(TplCardSummon::wanzi, eTimingType::RoundStart);
    Start({.skills = {16}});
    Summon(kLynx);
    Right().GetTrigger().AddPet(kLynx, 1, false);
    Summon(TplCardSummon::wanzi);
    // The player's lynx acts twice for 1 each, and the enemy's lynx costs the player 2 likewise.
    // The third summon has dealt nothing yet.
    EXPECT_EQ(Dealt(), 2);
    EXPECT_EQ(Left().Health().GetCurHp(), 98);

    Left().StartRound(false);
    EXPECT_EQ(Dealt(), 2);
    Left().StartRound(true);
    // One more and not two: this summon acts once in spite of the skill.
    EXPECT_EQ(Dealt(), 3);
}

TEST_F(BoardCardsTest, ASummonsFigureArrivesInSmokeAndGoesWithIt) {
    Start({.figures = {1}}, {.figures = {2}});
    Summon(kLynx);
    engine.Step(0.15f);
    const Ref<Node> smoke = Find("anim");
    ASSERT_TRUE(smoke);
    EXPECT_TRUE(smoke->GetComponent<Image>()->GetSprite());

    // This one goes before its smoke is due.
    Summon(kFalcon);
    Left().GetTrigger().RangeKillPet();
    Left().GetTrigger().RangeKillPet();
    Settle();
    // A Ref turns false when its node is destroyed, so this covers the first smoke, and the search
    // by name covers one that might have come late for the falcon.
    EXPECT_FALSE(smoke);
    EXPECT_FALSE(Find("anim"));
}

}  // namespace
}  // namespace selvarn
