/*
 * Plays complete battles from a seed, drawing the sides and the player's choices from one random
 * sequence. `Play` has `DrawBattle` seed everything and build both sides, enters `InitBattle`, and
 * leaves the frames to `Fight`, which checks the sides, lets `Act` play and steps the engine. The
 * order of the draws from `random` is part of what a seed means, so adding, dropping or moving a
 * draw gives other battles for the same seeds. The battle manager, the clock and `Random` are
 * global, so `Play` ends its battle before it returns an outcome.
 */
#include "tests/client/battle/support/AutoPlayer.h"

#include <algorithm>
#include <set>

#include "client/battle/BattleActions.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/battle/actors/NpcLoadMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/platform/Clock.h"
#include "tests/client/battle/support/BattleSetup.h"
#include "tests/client/battle/support/UnseenScreen.h"

namespace selvarn {
namespace {

// `Act` draws a skill's index below this, so `DrawBattle` has to give the player at least as many
// skills.
constexpr int kTeamSize = 3;
/// Above it are the figures of enemies and summons.
constexpr int kLastHeroId = 1000;
/// Free cards that draw each other can be played for ever, so the player has to stop.
constexpr int kMaxPlaysInRound = 30;
// With the frames of `Step` this is 200 seconds of game time with figures, and 1000 without.
constexpr int kMaxFramesInRound = 2000;

constexpr eHeroFaction kFactions[] = {eHeroFaction::HaoXia, eHeroFaction::CiKe, eHeroFaction::YouXia,
                                      eHeroFaction::QiZong};
/// The flags that a run can give the player.
constexpr eBattleSpecialType kBlessings[] = {eBattleSpecialType::SuckBlock,    eBattleSpecialType::PtrHurt,
                                             eBattleSpecialType::SaveHandCard, eBattleSpecialType::NoFire,
                                             eBattleSpecialType::NoIce,        eBattleSpecialType::ThoseDouble,
                                             eBattleSpecialType::IsRemoveType, eBattleSpecialType::RemoveHandCard};

DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }

// `items` must not be empty. The result is a reference into it, so a caller that needs it beyond
// the statement copies it, as `DrawBattle` does with its table rows.
const auto& Pick(SeededRandom& random, const auto& items) {
    return items[random.Next(static_cast<int>(std::size(items)))];
}

// Takes one draw whatever the answer: with 3 chances, 0 is a yes, 1 and 2 are a no.
bool OneIn(SeededRandom& random, int chances) { return random.Next(chances) == 0; }

// Joins the hand and both piles without removing doubles; `CheckSides` relies on that to find a
// card that lies in two places.
CardList GetAllCards(const BattleActorCtr& side) {
    CardList cards = side.Cards().GetListHand();
    for (const eCardPoolType pile : {eCardPoolType::Pool, eCardPoolType::Giveup}) {
        std::ranges::copy(side.Cards().GetPoolCard(pile), std::back_inserter(cards));
    }
    return cards;
}

}  // namespace

AutoPlayer::AutoPlayer(const Ref<UnseenScreen>& screen, const Options& options) : screen(screen), options(options) {
    for (const Shared<TplCard>& card : TplCard::GetAll()) {
        if (card->id < TplCard::xianjinMinId) cardIds.push_back(card->id);
    }
    for (const Shared<TplHero>& hero : TplHero::GetAll()) {
        if (hero->id < kLastHeroId) heroIds.push_back(hero->id);
    }
}

// Weak references taken along the way show at the end whether the battle let go of its sides and
// cards.
AutoPlayer::Outcome AutoPlayer::Play(int seed) {
    dearestCost = 0;
    Shared<BattleInitData> data = DrawBattle(seed);
    // A copy, because the figures are ended after `data` has been dropped.
    const BattleInitData::Figures team = data->LeftHeroCtr;
    Battle().ChangeGameState(eBattleState::InitBattle, data);
    std::vector<Weak<Object>> held = {data->LeftActor, data->RightActor};
    // Our own reference would keep both sides alive and make the check at the end fail.
    data = nullptr;
    const Outcome outcome = Fight();

    // These are the cards present at the end of the fight, and they have to be gathered before
    // `End`. The lists are temporary, so only the weak references in `held` remain.
    if (options.checks && Battle().IsBattling()) {
        for (const bool isLeft : {true, false}) {
            std::ranges::copy(GetAllCards(*Battle().GetActorCtr(isLeft)), std::back_inserter(held));
        }
    }
    Battle().End(true);
    for (const Ref<KSkelPeopleCtr>& figure : team) {
        if (figure) figure->End();
    }
    // What is let go during this last frame does not count as having outlived the battle.
    Step();
    if (options.checks && std::ranges::any_of(held, [](const Weak<Object>& object) { return bool(object); })) {
        throw Error("a side or one of its cards has outlived the battle");
    }
    return outcome;
}

Shared<BattleInitData> AutoPlayer::DrawBattle(int seed) {
    random = SeededRandom(seed);
    Random::Seed(seed);
    // The first tick comes from the seed too, so that shuffles repeat with it.
    tick = random.Next(1'000'000);
    Clock::SetTickCount(tick);

    // Members of a braced list are evaluated in the order written, so the draws run from `hp` to
    // `draws`.
    SideSetup player{.hp = random.Next(60, 140),
                     .ap = random.Next(3, 6),
                     .mp = random.Next(12, 40),
                     .atk = random.Next(4),
                     .def = random.Next(4),
                     .faction = Pick(random, kFactions),
                     .draws = random.Next(4, 7)};
    // Each pick is independent, so a hero or a set can come up twice. `options.figures` takes no
    // draw, so it does not shift the ones that follow.
    for (int i = 0; i < kTeamSize; ++i) {
        const Shared<TplHero> hero = TplHero::GetTpl(Pick(random, heroIds));
        player.skills.push_back(hero->skill);
        if (options.figures) player.figures.push_back(hero->id);
        if (!OneIn(random, 3)) player.suits.push_back(Pick(random, TplSuit::GetAll())->id);
    }
    const Shared<TplNpc> npc = Pick(random, TplNpc::GetAll());
    // Only the figures of this setup count, as the spawned enemy replaces its model below.
    SideSetup enemy;
    if (options.figures) enemy.figures = {npc->heroId};
    const Shared<BattleInitData> data = MakeBattle(player, enemy);

    std::vector<Shared<CardModel>> deck(random.Next(8, 25));
    // The slots start out null and are filled through the reference.
    for (Shared<CardModel>& card : deck) {
        card = MakeShared<CardModel>(Pick(random, cardIds));
        card->SetStar(random.Next(1, TplCard::MaxStar + 1));
        card->SetHaveLevel(OneIn(random, 3));
    }
    data->LeftActor->InitCard(deck);
    if (OneIn(random, 3)) data->LeftActor->OpSpeicalEffect(Pick(random, kBlessings), false);

    const eMapEventType type = OneIn(random, 3) ? eMapEventType::Boss : eMapEventType::Fighting;
    data->SetRightActor(NpcLoadMng::Instance().SpawnNpcModel(type, npc->id, 1, random.Next(1, 15), 0));
    screen->formationSteps = random.Next(4);
    return data;
}

AutoPlayer::Outcome AutoPlayer::Fight() {
    Outcome outcome;
    int framesInRound = 0;
    playsThisRound = 0;
    while (Battle().IsBattling()) {
        // Compares with the round of the previous pass, so it has to come before `outcome.rounds`
        // is updated.
        if (Battle().GetCurRound() != outcome.rounds) framesInRound = playsThisRound = 0;
        outcome.rounds = Battle().GetCurRound();
        outcome.playerHp = Battle().Left()->Health().GetCurHp();
        outcome.enemyHp = Battle().Right()->Health().GetCurHp();
        // Comes before the exits below, so the state in which a battle ends is checked as well.
        if (options.checks) CheckSides();
        if (Battle().BattleIsOver() || outcome.rounds >= kLastRound) break;
        if (++framesInRound > kMaxFramesInRound) {
            throw Error("round {} stalls in {}", outcome.rounds, EnumName(Battle().GetCurState()));
        }
        if (Battle().IsGameState(eBattleState::LeftCtr)) Act();
        Step();
    }
    outcome.plays = screen->plays;
    return outcome;
}

void AutoPlayer::Act() {
    const Ref<LeftBAC> player = Battle().Left().As<LeftBAC>();
    // Asked again before each card, since a play can change the state, occupy the screen or end
    // the round.
    const auto mayAct = [&] {
        return Battle().IsGameState(eBattleState::LeftCtr) && screen->IsIdle() && !player->IsWantToEnd();
    };
    if (!mayAct()) return;

    const int index = random.Next(kTeamSize);
    const Shared<SkillModel> skill = player->Model()->skills[index];
    if (skill->GetCanUse() && !player->HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) {
        if (skill->Use()) BattleActions::PlaySkillNoAnim(player, skill, index, {}, {});
        BattleActions::PlaySkillHaveAnim(player, skill, {.index = index});
    }
    while (mayAct()) {
        // At the limit `PlayAnyCard` is not even called, and the round ends as it does when no
        // card can be played.
        if (playsThisRound == kMaxPlaysInRound || !PlayAnyCard()) {
            player->WantEndRound(true);
            return;
        }
        // After a play, one time in three a frame passes first; otherwise the next card follows
        // within the same frame.
        if (OneIn(random, 3)) return;
    }
}

bool AutoPlayer::PlayAnyCard() {
    const Ref<BattleActorCtr> player = Battle().Left();
    const int handSize = player->Cards().GetListHandCount();
    // The search starts at a random card and wraps round: with 5 cards and `first` 3 it tries 3,
    // 4, 0, 1, 2. An empty hand takes no draw.
    const int first = handSize > 0 ? random.Next(handSize) : 0;
    for (int i = 0; i < handSize; ++i) {
        const Shared<JsonCardModel> card = player->Cards().GetHandCardByIndex((first + i) % handSize);
        if (BattleActions::CheckPlayCard(player, card) != ePlayCardErrorCode::Sus) continue;
        // Noted before the play, so that the bound in `CheckSides` already covers any debt that
        // the card leaves.
        dearestCost = std::max(dearestCost, card->GetUseValueHaveActor(player, false));
        ++playsThisRound;
        BattleActions::PlayCard(player, card, PlayKind::Paid);
        // Returning at once matters, because `handSize` may no longer fit the hand.
        return true;
    }
    return false;
}

void AutoPlayer::Step() {
    // Shuffles take their seed from the tick.
    Clock::SetTickCount(++tick);
    Engine::Get().Step(options.figures ? 0.1f : 0.5f);
}

void AutoPlayer::CheckSides() const {
    // One set for both sides, so a card that both of them hold is found too. It compares objects,
    // not ids: two copies of one card are fine.
    std::set<const JsonCardModel*> seen;
    for (const bool isLeft : {true, false}) {
        const BattleActorCtr& side = *Battle().GetActorCtr(isLeft);
        const auto require = [&](bool holds, std::string_view what, int value) {
            if (!holds) throw Error("the {} has {} {}", isLeft ? "player" : "enemy", what, value);
        };
        require(side.Health().GetCurHp() <= side.Health().GetMaxHp(), "the health", side.Health().GetCurHp());
        require(side.Health().GetExtraHp() >= 0, "the armour", side.Health().GetExtraHp());
        // If the dearest card so far cost 3, an energy of -3 passes and -4 throws. Before the
        // first paid card the bound is 0.
        require(side.Energy().GetLan() >= -dearestCost && side.Energy().GetLan() <= DreamPlayerMng::LanMaxValue,
                "the energy", side.Energy().GetLan());
        require(side.Cards().GetListHandCount() <= BattleActorModel::MaxHandCard, "a hand of",
                side.Cards().GetListHandCount());
        for (const Shared<JsonCardModel>& card : GetAllCards(side)) {
            require(seen.insert(card.Get()).second, "in two places the card", card->GetTid());
            require(!card->isPlaying, "still marked as being played the card", card->GetTid());
        }
    }
}

}  // namespace selvarn
