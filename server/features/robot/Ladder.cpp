/*
 * Keeps the arena's ranking in a table with one row for each rank. Positive members are accounts
 * and negative ones are rivals from the configured list. Constructing a Ladder creates the table
 * and fills it with the rivals if it is empty, so the methods can rely on it. Newcomers are added
 * at the end and Overtake swaps two members, so the ranks run from 1 without gaps.
 */
#include "server/features/robot/Ladder.h"

#include "server/Request.h"
#include "server/robot/MachineRules.h"
#include "server/rules/MachineUpkeep.h"
#include "server/storage/Database.h"

namespace selvarn::server {

Ladder::Ladder(Request& request) : request(request), self(std::stoll(request.GetPlayer().Id)) {
    request.database.Run("CREATE TABLE IF NOT EXISTS arena (rank INTEGER PRIMARY KEY, member INTEGER NOT NULL)");
    if (Count() > 0) return;
    for (int i = 1; i <= std::ssize(request.rivals.arena); ++i) {
        // The first rival becomes member -1 at rank 1, and Describe turns that number back into
        // index 0.
        request.database.Run("INSERT INTO arena (rank, member) VALUES (?, ?)", {i, -i});
    }
}

int Ladder::GetOwnRank() {
    if (const int rank = GetRank(self)) return rank;
    // Right only while the ranks have no gaps: with 50 rows the newcomer becomes 51st.
    const int rank = Count() + 1;
    request.database.Run("INSERT INTO arena (rank, member) VALUES (?, ?)", {rank, self});
    return rank;
}

int Ladder::Count() { return request.database.Run("SELECT COUNT(*) AS count FROM arena").at(0).Get<int>("count"); }

std::vector<ArenaOpponent> Ladder::List(int first, int last) {
    std::vector<ArenaOpponent> list;
    for (const Json& row : request.database.Run(
             "SELECT rank, member FROM arena WHERE rank BETWEEN ? AND ? ORDER BY rank", {first, last})) {
        list.push_back(Describe(row.Get<std::int64_t>("member")));
        // Describe knows nothing of ranks, so the rank is filled in here.
        list.back().Rank = row.Get<int>("rank");
    }
    return list;
}

void Ladder::Overtake(const ArenaOpponent& opponent) {
    const std::int64_t other = std::stoll(opponent.Id);
    // Both ranks are read again, since the offer may be older than the latest changes. If the
    // opponent is missing or already below, nothing happens. Otherwise a player at 12 who beats
    // number 7 takes row 7, and the opponent gets row 12.
    const int ownRank = GetOwnRank();
    const int otherRank = GetRank(other);
    if (otherRank == 0 || otherRank > ownRank) return;
    request.database.Run("UPDATE arena SET member = ? WHERE rank = ?", {self, otherRank});
    request.database.Run("UPDATE arena SET member = ? WHERE rank = ?", {other, ownRank});
}

ArenaOpponent Ladder::Describe(std::int64_t member) {
    const std::vector<Rival>& rivals = request.rivals.arena;
    // The requesting player is taken from the request, other accounts are loaded, and rivals are
    // found by their negated number. The remainder keeps the index valid if the list is now
    // shorter than when the table was filled: with 20 rivals, member -23 becomes index 2.
    const Contestant contestant = member == self ? MakeContestant(request.tables, request.GetPlayer())
                                  : member > 0
                                      ? MakeContestant(request.tables, request.accounts.Load(member))
                                      : MakeContestant(request.tables, rivals.at((-member - 1) % rivals.size()));
    return {.Id = std::to_string(member),
            .HeadId = contestant.headId,
            .Name = contestant.name,
            .MachineId = contestant.machineId,
            .MachineLevel = contestant.level,
            .Prop = contestant.numbers,
            .Skill = contestant.skills,
            .Power = RatePower(contestant.numbers)};
}

// Gives 0 for a member without a row, which cannot be mistaken for a rank as those begin at 1.
int Ladder::GetRank(std::int64_t member) {
    const auto rows = request.database.Run("SELECT rank FROM arena WHERE member = ?", {member});
    return rows.empty() ? 0 : rows.front().Get<int>("rank");
}

}  // namespace selvarn::server
