/*
 * Plays out a fight between two machines on a simulated clock and records it as a script. Opening
 * skills come first; then the loop either gives turns to the machines whose gauges are full or
 * moves the clock to the next event. Both fighters, the script and the dice are shared by all
 * steps, and each step writes to the script as it changes a fighter. The fight ends when a machine
 * is down or the rounds run out. All chance comes from the seeded dice, so the order of the draws
 * is part of the result.
 */
#include "server/robot/Duel.h"

#include <algorithm>

#include "server/robot/Blow.h"
#include "server/rules/Dice.h"

namespace selvarn::server {
namespace {

using enum eRobotProperty;

/// After these the healthier machine wins.
constexpr int kMostRounds = 100;
// Every attack brings this much energy, with or without a skill.
constexpr int kEnergyOfTurn = 15;

/// The share of its whole health that a state takes each time it hurts, in thousandths.
int GetHarm(int state) { return state == kPuppet || state == kBleeding ? 20 : 10; }

// The members' order matters: the script is built from the two fighters, so they must be declared
// before it.
class Duel {
public:
    Duel(const SkillBook& book, const Contestant& one, const Contestant& two, std::int64_t seed)
        : one(1, one.numbers, book.Learn(one.skills)),
          two(2, two.numbers, book.Learn(two.skills)),
          script(this->one, this->two),
          dice({seed}) {}

    Fight Run() {
        for (Fighter* fighter : {&one, &two}) Open(*fighter);
        while (!IsOver() && script.CountRounds() < kMostRounds) {
            if (one.IsReady() || two.IsReady()) {
                TakeTurns();
            } else {
                PassTime();
            }
        }
        // A state may have ended it between two turns.
        script.EndRound(GetGauges(), false);
        return {.rounds = script.Take(), .winner = GetWinner()};
    }

private:
    Fighter& Other(const Fighter& fighter) { return &fighter == &one ? two : one; }
    bool IsOver() const { return one.IsDown() || two.IsDown(); }

    int GetWinner() const {
        const auto health = [](const Fighter& fighter, const Fighter& other) {
            return std::int64_t{fighter.GetVitals().hp} * other.Get(Hp);
        };
        // Compares the shares of health left without dividing. With 300 of 1000 against 200 of
        // 500, the products are 150000 and 200000, so side 2 wins. A machine that is down has a
        // product of 0, and a tie goes to side 2.
        return health(one, two) > health(two, one) ? 1 : 2;
    }

    Script::Gauges GetGauges() const {
        return {one.GetWholeTime(), one.GetTimeLeft(), two.GetWholeTime(), two.GetTimeLeft()};
    }

    // Time.

    /// Up to the next thing that happens.
    void PassTime() {
        // The nearer of the two moments, so that neither fighter waits past an event of its own.
        const int next = std::min(one.GetNextMoment(script.now), two.GetNextMoment(script.now));
        for (Fighter* fighter : {&one, &two}) fighter->Wait(next - script.now);
        script.now = next;
        for (Fighter* fighter : {&one, &two}) {
            while (const auto state = fighter->states.TakeTick(next)) {
                // Once a machine is down, the remaining ticks are still taken but no longer hurt
                // or reach the script.
                if (!IsOver()) SufferState(*fighter, *state);
            }
            while (fighter->states.TakeEnd(next)) {
                if (!IsOver()) script.WriteChange(*fighter, Other(*fighter));
            }
            fighter->EndBoosts(next);
        }
    }

    /// If both are ready, the dice decide who is first: the same side always would win more often.
    void TakeTurns() {
        const bool both = one.IsReady() && two.IsReady();
        Fighter& first = both ? (dice.Between(1, 2) == 1 ? one : two) : one.IsReady() ? one : two;
        // Read before the first turn, which restarts a gauge and may change speeds. Both turns
        // report these same values.
        const Script::Gauges gauges = GetGauges();
        TakeTurn(first);
        script.EndRound(gauges, false);
        Fighter& second = Other(first);
        // Asked again because the first turn may have halted the second machine. Its gauge then
        // stays full, and it acts once nothing halts it.
        if (!both || IsOver() || !second.IsReady()) return;
        TakeTurn(second);
        script.EndRound(gauges, true);
    }

    // A turn.

    void Open(Fighter& fighter) {
        for (const FightSkill& skill : fighter.GetSkills()) {
            // Unlike Choose, this lets every opening skill that succeeds take effect, in the
            // machine's order.
            if (skill.moment == SkillMoment::Opening && Offers(fighter, skill)) Use(fighter, skill);
        }
    }

    void TakeTurn(Fighter& actor) {
        Fighter& other = Other(actor);
        // Restarted before anything else, so that the turn is used up even if it ends early.
        actor.RestartGauge();
        // These two states hurt at the start of the bearer's own turn, and either may end the
        // fight before it acts.
        for (const int state : {kPuppet, kBleeding}) {
            if (actor.states.Has(state) && !IsOver()) SufferState(actor, state);
        }
        if (IsOver()) return;
        if (const FightSkill* support = Choose(actor, SkillMoment::Support)) Use(actor, *support);
        if (!other.states.Halt()) {
            if (const FightSkill* defence = Choose(other, SkillMoment::Defence)) Use(other, *defence);
        }
        // A dodged attack allows no pursuit.
        if (!Attack(actor) || IsOver()) return;
        if (const FightSkill* pursuit = Choose(actor, SkillMoment::Pursuit)) Pursue(actor, *pursuit);
    }

    /// The first in the machine's order that succeeds; never a second.
    const FightSkill* Choose(const Fighter& fighter, SkillMoment moment) {
        for (const FightSkill& skill : fighter.GetSkills()) {
            if (skill.moment == moment && Offers(fighter, skill)) return &skill;
        }
        return nullptr;
    }

    bool Offers(const Fighter& fighter, const FightSkill& skill) {
        // Energy is checked first, and a skill that the machine cannot pay for uses up no draw.
        return fighter.GetVitals().mp >= skill.energy && dice.Succeeds(skill.chance);
    }

    /// A skill that is no blow.
    void Use(Fighter& actor, const FightSkill& skill) {
        actor.Spend(skill.energy);
        switch (skill.deed) {
            case SkillDeed::Shield:
                actor.Shield(skill.value);
                break;
            case SkillDeed::Mend:
            case SkillDeed::Rise:
                actor.Mend(skill.value);
                break;
            case SkillDeed::Curse:
                Bring(skill, actor, Other(actor));
                break;
            case SkillDeed::Rouse:
                Bring(skill, actor, actor);
                break;
            default:
                actor.Boost(skill, script.now);
        }
        script.WriteDeed(actor, Other(actor), skill.id);
    }

    void Bring(const FightSkill& skill, const Fighter& from, Fighter& to) {
        if (skill.state != 0) to.states.Begin(skill.state, from.GetSide(), script.now, skill.duration);
    }

    // Blows.

    /// With a skill or without. False when it is dodged.
    bool Attack(Fighter& actor) {
        const FightSkill* skill = Choose(actor, SkillMoment::Attack);
        // A skill that costs 40 takes 25 in all, and a plain attack gives back 15. Offers has
        // already asked for the full 40, so the energy of this turn cannot help to pay for it.
        actor.Spend((skill ? skill->energy : 0) - kEnergyOfTurn);
        // The skill's value is added to a whole attack: 500 strikes with 1500 thousandths.
        return Strike(actor, 1000 + (skill ? skill->value : 0), skill);
    }

    void Pursue(Fighter& actor, const FightSkill& skill) {
        if (skill.deed == SkillDeed::Curse) return Use(actor, skill);
        actor.Spend(skill.energy);
        // Here the value is the whole share: 500 strikes with half an attack. No energy is gained
        // either.
        Strike(actor, skill.value, &skill);
    }

    /// `share` of the attack, in thousandths. False when it is dodged.
    bool Strike(Fighter& actor, int share, const FightSkill* skill) {
        Fighter& other = Other(actor);
        const bool pierces = skill && skill->deed == SkillDeed::Pierce;
        const Blow blow = Blow::Strike(actor, other, {.share = share, .pierces = pierces}, dice);
        // The state begins only after the damage, so it does not affect the blow that brings it.
        if (!blow.dodged && skill) Bring(*skill, actor, other);
        script.WriteDeed(actor, other, skill ? skill->id : 0, blow);
        // After the blow has been written, so that the script shows the fall before the rise.
        RiseAgain(other);
        return !blow.dodged;
    }

    void SufferState(Fighter& bearer, int state) {
        // Goes straight to the health, past the extra health, and takes at least 1.
        bearer.Hurt(std::max(Share(bearer.Get(Hp), GetHarm(state)), 1));
        script.WriteTick(bearer, Other(bearer), state);
        RiseAgain(bearer);
    }

    /// If the fighter is down and has a skill against that. It works once.
    void RiseAgain(Fighter& fighter) {
        if (!fighter.IsDown()) return;
        const FightSkill* skill = Choose(fighter, SkillMoment::Fall);
        if (!skill) return;
        Use(fighter, *skill);
        // Last, because the pointer refers into the list from which this erases.
        fighter.Forget(skill->id);
    }

    Fighter one, two;
    Script script;
    Dice dice;
};

}  // namespace

Fight FightOut(const SkillBook& book, const Contestant& one, const Contestant& two, std::int64_t seed) {
    return Duel(book, one, two, seed).Run();
}

}  // namespace selvarn::server
