#pragma once

#include <array>
#include <vector>

#include "engine/json/Json.h"
#include "server/robot/Blow.h"
#include "server/robot/Fighter.h"

namespace selvarn::server {

/// One step of a fight, as the client replays it: its `JsonActionModel` has the meaning of each number.
struct ScriptAction {
    std::vector<States::Entry> Sbuff, Ebuff;
    std::array<int, 11> Common{};
    std::array<int, 4> Progress{};
    int OtherRound = 0;
    SELVARN_JSON(Sbuff, Ebuff, Common, Progress, OtherRound);
};

/// Writes a fight down, round by round.
class Script {
public:
    using Rounds = std::vector<std::vector<ScriptAction>>;
    /// The whole time of side 1's gauge and what is left of it, and then side 2's.
    using Gauges = std::array<int, 4>;

    Script(const Fighter& one, const Fighter& two);

    // Each writes an action with all that has changed on both sides since the last.

    /// A skill, or with the id 0 the normal attack.
    void WriteDeed(Fighter& actor, Fighter& other, int skillId, const Blow& blow = {});
    void WriteTick(Fighter& bearer, Fighter& other, int state);
    void WriteChange(Fighter& bearer, Fighter& other);

    /// A round without actions is none. An extra round is a second turn at the same moment.
    void EndRound(const Gauges& gauges, bool isExtra);
    int CountRounds() const { return static_cast<int>(rounds.size()); }
    Rounds Take() { return std::move(rounds); }

    /// Milliseconds since the fight began.
    int now = 0;

private:
    void Write(Fighter& actor, Fighter& other, std::array<int, 4> heading);
    std::array<int, 3> TakeChange(const Fighter& fighter);

    /// What the client has been told so far, by side.
    std::array<Fighter::Vitals, 2> told;
    std::vector<ScriptAction> round;
    Rounds rounds;
};

}  // namespace selvarn::server
