#pragma once

#include <functional>
#include <string_view>

#include "client/core/tools/SeededRandom.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorLeftUICtr;
class BattleCardUICtr;
class Driver;
class JsonCardModel;

/// Plays the running battle through its screen, with the driver's finger alone: it drags cards out of the hand, taps
/// skills, answers choices and ends rounds. It reads the rules only to know what is worth trying.
///
/// Whenever the screen is at rest it checks what that shows against the rules, and throws at any difference.
class ScreenPlayer {
public:
    enum class Pace {
        /// Lets the screen come to rest before each move.
        Patient,
        /// Often makes the next move while the last is still being shown.
        Hasty,
    };

    /// What it is worth to play that card now.
    using Judge = std::function<float(const Shared<JsonCardModel>&)>;

    explicit ScreenPlayer(Driver& driver, int seed = 1);

    /// With a judge it plays the best card that it can afford, in place of any, and misses no skill that is ready.
    void SetJudge(Judge worth) { judge = std::move(worth); }

    /// Waits for a battle to begin, and plays until it is decided or left. True when the player has won. The popup of
    /// the result is still to come. Throws when the battle stalls or never ends.
    bool Fight(Pace pace = Pace::Patient);

    /// Steps until the player may act and nothing moves, and then checks the screen. False when the battle has been
    /// decided or left meanwhile.
    bool Settle();
    /// Drags the card up and lets go.
    void DragOut(const Ref<BattleCardUICtr>& card);
    /// That many taps and drags at random, mostly on the hand and the buttons, and with no regard for what is going on.
    /// It stops early when the battle is decided.
    void Fumble(int touches);

    /// None before the scene's first battle.
    static Ref<BattleActorLeftUICtr> GetHand();

private:
    void MakeMove();
    bool TrySkill();
    bool TryCard();
    void AnswerHandChoice();
    void AnswerFormationChoice();
    /// Taps away the line of a revive, or a popup that only informs. False when there is none.
    bool Dismiss();

    Driver& driver;
    SeededRandom random;
    Judge judge;
    /// The round of the last move, and the moves made in it.
    int round = 0;
    int movesInRound = 0;
};

}  // namespace selvarn
