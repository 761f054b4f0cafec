#pragma once

#include <array>
#include <limits>
#include <optional>
#include <vector>

namespace selvarn::server {

// The states that the client shows, by their rows in tpl_robot_buff.
inline constexpr int kFrozen = 1;
inline constexpr int kStunned = 5;
inline constexpr int kPuppet = 7;
inline constexpr int kPoisoned = 10;
inline constexpr int kBleeding = 20;
/// Battle spirit: more attack for each blow taken.
inline constexpr int kSpirited = 22;
inline constexpr int kBurning = 24;

/// Later than any moment of a fight.
inline constexpr int kNever = std::numeric_limits<int>::max();

/// The states on one machine. Moments are milliseconds since the fight began.
class States {
public:
    /// What the script says of a state: its id, the time left, its count and the side that has brought it.
    using Entry = std::array<int, 4>;

    /// Replaces one of the same kind.
    void Begin(int id, int source, int now, int duration);
    bool Has(int id) const { return Find(id) != nullptr; }
    /// A frozen or stunned machine doesn't act, and its gauge stands still.
    bool Halt() const { return Has(kFrozen) || Has(kStunned); }

    /// One more blow for the battle spirit, if there is one.
    void CountBlow();
    int GetBlows() const;

    /// When the next state hurts or ends; `kNever` if none does.
    int GetNextMoment() const;
    /// The id of one that hurts now or has ended by now. Each comes once.
    std::optional<int> TakeTick(int now);
    std::optional<int> TakeEnd(int now);

    /// What has changed since the last call.
    std::vector<Entry> TakeChanges(int now);

private:
    struct State {
        int id = 0;
        int source = 0;
        int end = 0;
        int tick = kNever;
        int count = 0;
        bool changed = true;
    };

    const State* Find(int id) const;

    std::vector<State> states;
    std::vector<Entry> ended;
};

}  // namespace selvarn::server
