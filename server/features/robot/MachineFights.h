#pragma once

#include <cstdint>
#include <functional>

#include "server/content/Goods.h"
#include "server/robot/Duel.h"

namespace selvarn::server {

class Request;

/// How the client draws the opponent.
enum class BattleType { Machine = 0, Beast = 2 };

struct FightTerms {
    BattleType type = BattleType::Machine;
    /// Whoever may fight as often as he likes learns nothing from a defeat.
    bool isFree = false;
};

/// Fights the player's machine against that one, pays the experience and the prize, and has the client replay the
/// fight. Tells whether the player has won.
bool FightAndPay(Request& request, const Contestant& opponent, const std::function<Goods(bool hasWon)>& getPrize,
                 FightTerms terms = {});

/// Of the player's fight at this moment.
std::int64_t GetFightSeed(Request& request);

/// The script without a reward, as the client reads it.
Json WriteBattle(const Contestant& one, const Contestant& two, const Fight& fight);

}  // namespace selvarn::server
