/*
 * Picks, draws and melts pieces of equipment by the rows of the tables. A piece's id and quality
 * must be settled before `DrawExtras`, which takes the size of the extras from the one and their
 * number from the other. The caller's dice are used up in a fixed order, so a change in the number
 * or order of draws changes what a given seed yields.
 */
#include "server/robot/Pieces.h"

#include <array>

#include "server/content/Tables.h"
#include "server/rules/Dice.h"
#include "server/storage/MachineRecords.h"

namespace selvarn::server {
namespace {

/// The chance that a piece is still better, from each quality to the next.
constexpr int kBetterPercent = 40;

/// By kind, at the lowest level of pieces.
constexpr std::array<int, kExtraKinds> kExtras = {20, 2, 2, 4, 4, 2, 2, 2, 5, 3, 3};

/// 1 for the pieces of level 1, 2 from level 4 and 3 from level 7.
int GetGrade(const Tables& tables, const MachinePiece& piece) {
    return 1 + tables.Get("robot_equip", piece.EquipId).GetOr("level", 1) / 3;
}

}  // namespace

// The last fitting row wins, so the table must list better pieces later. Without a fitting row the
// result is 0.
int FindBestPiece(const Tables& tables, int system, int level) {
    int best = 0;
    for (const Json& row : tables.GetAll("robot_equip")) {
        if (row.GetOr("type", 0) == system && row.GetOr("levelReq", 0) <= level) best = row.GetOr("id", 0);
    }
    return best;
}

MachinePiece DrawPiece(const Tables& tables, int equipId, Dice& dice) {
    // The first miss ends the climb, so two steps up come in 40% of 40%, or 16 of 100 draws.
    MachinePiece piece{.EquipId = equipId};
    while (piece.Quality < MachinePiece::kHighestQuality && dice.Hits(kBetterPercent)) ++piece.Quality;
    piece.AddOnProp = DrawExtras(tables, piece, dice);
    return piece;
}

std::vector<std::vector<float>> DrawExtras(const Tables& tables, const MachinePiece& piece, Dice& dice) {
    const int grade = GetGrade(tables, piece);
    std::vector<int> kinds(kExtraKinds);
    for (int i = 0; i < kExtraKinds; ++i) kinds[i] = i + 1;
    std::vector<std::vector<float>> extras;
    for (int i = 0; i < piece.Quality; ++i) {
        // Swaps a kind from the part not yet used into place `i`, which later rounds leave alone;
        // that is why no kind comes twice. Quality must not exceed `kExtraKinds`.
        std::swap(kinds[i], kinds[dice.Between(i, kExtraKinds - 1)]);
        // Kind 9 has the basic value 5, so a piece of grade 3 gets 15.
        extras.push_back({static_cast<float>(kinds[i]), static_cast<float>(kExtras[kinds[i] - 1] * grade)});
    }
    return extras;
}

int CountMeltingStones(const Tables& tables, const MachinePiece& piece) {
    const int level = tables.Get("robot_equip", piece.EquipId).GetOr("level", 1);
    return tables.Get("robot_equip_breakup", level).GetOr(fmt::format("quality{}", piece.Quality), 0);
}

}  // namespace selvarn::server
