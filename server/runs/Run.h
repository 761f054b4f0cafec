#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "server/content/Goods.h"

namespace selvarn::server {

class Request;

/// What the server itself knows of a run in progress. The client never sees it.
///
/// The client saves a step in two requests: the floor's change, and then the team's. Between them the run is held
/// beside its last saved state, to which it goes back if the client is lost.
struct Run {
    // The values of `type`.
    static constexpr int kNormal = 1, kByMap = 2, kDaily = 3;

    /// The sender's run, as it is held or else as it was saved; none without one.
    static std::optional<Run> Load(Request& request);
    static void Forget(Request& request);
    /// Goes back to the saved state. For a client that is about to resume from the account's texts.
    static void DropHeld(Request& request);
    void Hold(Request& request) const;
    /// Also ends the hold.
    void Save(Request& request) const;

    /// The map text, while the run is held and the account has the older one.
    std::optional<std::string> heldMap;

    int dreamlandId = 0;
    int type = kNormal;
    /// The step of the dreamland's progress, and its difficulty.
    int step = 0;
    int star = 1;
    /// The factor on its stamina and its loot.
    int ratio = 1;
    /// What it has cost.
    int stamina = 0;
    /// Whether it counts as paid with `LeanStamina`. Then it finds no maps and at most a gold leaf for each point, and
    /// half as many are its contract's fee: less than the refill has cost, so that none ever pays for the next.
    bool isLean = false;
    int floor = 1;
    int lastFloor = 1;
    /// Of its loot.
    std::int64_t seed = 0;
    std::vector<int> weapons;
    /// Whether one of its floors has had a contract, which can be fulfilled on any later one.
    bool hasContract = false;

    /// This floor's finished cells that count, by their `SavedCell::GetKey`, and the keys of those that have dropped
    /// their loot.
    std::map<int, eMapEventType> counted;
    std::vector<int> looted;
    Goods goods;
    std::vector<TreasureMap> maps;

    /// How many cells of each kind have been finished, and how many meetings with each main hero.
    std::map<eMapEventType, int> finished;
    std::map<int, int> heroesMet;
    /// The cards whose secret it has learnt.
    std::vector<int> secrets;

    SELVARN_JSON(heldMap, dreamlandId, type, step, star, ratio, stamina, isLean, floor, lastFloor, seed, weapons,
                 hasContract, counted, looted, goods, maps, finished, heroesMet, secrets);
};

}  // namespace selvarn::server
