/*
 * Keeps the states of one machine and the list of changes still to be told. A fight can ask
 * `GetNextMoment` when something is due, and then call `TakeTick` and `TakeEnd` until they return
 * nothing, since each call gives one state. A state that is over moves from `states` to `ended`,
 * where it waits for `TakeChanges`.
 */
#include "server/robot/States.h"

#include <algorithm>

namespace selvarn::server {
namespace {

constexpr int kSecond = 1000;
constexpr int kMostBlows = 10;

bool HurtsEachSecond(int id) { return id == kPoisoned || id == kBurning; }

}  // namespace

void States::Begin(int id, int source, int now, int duration) {
    // The replaced state isn't reported as ended; the new one starts with a count of 0 and is
    // reported as changed.
    std::erase_if(states, [id](const State& state) { return state.id == id; });
    states.push_back(
        {.id = id, .source = source, .end = now + duration, .tick = HurtsEachSecond(id) ? now + kSecond : kNever});
}

void States::CountBlow() {
    for (State& state : states) {
        // Past the tenth blow nothing changes, so nothing more is reported.
        if (state.id != kSpirited || state.count == kMostBlows) continue;
        ++state.count;
        state.changed = true;
    }
}

int States::GetBlows() const {
    const State* spirit = Find(kSpirited);
    return spirit ? spirit->count : 0;
}

int States::GetNextMoment() const {
    int next = kNever;
    for (const State& state : states) next = std::min({next, state.end, state.tick});
    return next;
}

std::optional<int> States::TakeTick(int now) {
    for (State& state : states) {
        if (state.tick > now) continue;
        // Counts on from the moment that was due, not from `now`. A tick due at 3000 and asked for
        // at 5000 comes three times, for 3000, 4000 and 5000.
        state.tick += kSecond;
        return state.id;
    }
    return std::nullopt;
}

std::optional<int> States::TakeEnd(int now) {
    const auto over = std::ranges::find_if(states, [now](const State& state) { return state.end <= now; });
    if (over == states.end()) return std::nullopt;
    // Copied first, because erasing makes `over` invalid.
    const int id = over->id;
    ended.push_back({id, 0, 0, over->source});
    states.erase(over);
    return id;
}

std::vector<States::Entry> States::TakeChanges(int now) {
    std::vector<Entry> changes = std::move(ended);
    // A moved-from vector may hold anything, so it is emptied explicitly. Ends stand before the
    // running states, so a state that ended and began again has its new entry last.
    ended.clear();
    for (State& state : states) {
        if (state.changed) changes.push_back({state.id, state.end - now, state.count, state.source});
        state.changed = false;
    }
    return changes;
}

const States::State* States::Find(int id) const {
    const auto state = std::ranges::find(states, id, &State::id);
    return state == states.end() ? nullptr : &*state;
}

}  // namespace selvarn::server
