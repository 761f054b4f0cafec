#pragma once

#include <string_view>
#include <vector>

#include "server/content/Goods.h"

namespace selvarn::server {

class Request;
struct Context;
struct MachinePiece;
struct Player;

/// The one place where a player pays and receives. Each change goes into the record and out as the push that the client
/// follows it by. What the player cannot do throws a `Refusal`, which undoes the whole request.
///
///     Ledger ledger(request);
///     Ledger::Claim(request.GetPlayer().AchieveFetch, awardId - 1);
///     ledger.Award(ReadGoods(row["awards"]));
///     request.Confirm(CallBack::FetchAchieveAwardRes);
class Ledger {
public:
    /// What a grant has led to, by the way in which the client shows it.
    struct Receipt {
        Goods goods;
        std::vector<TreasureMap> maps;
        std::vector<MachinePiece> pieces;
    };

    /// For the sender of the request.
    explicit Ledger(Request& request);
    /// Without pushes, for a record that no client has yet.
    Ledger(const Context& context, Player& player);

    /// Sets a "fetched" flag to 1. Refuses when it is set already, or when the list has no such position.
    static void Claim(int& flag);
    static void Claim(std::vector<int>& flags, int position);

    /// The gold leaves, or the count in the bag.
    int Count(int goodsId) const;
    /// Takes gold leaves and goods from the bag. Refuses when the player has too few.
    void Charge(const Goods& costs);
    /// Gives goods of any kind. A hero who is owned already comes as his souls, and a card as the fragments to learn
    /// it. Goods that do not exist, or only inside a run, are an `Error`.
    Receipt Grant(const Goods& goods);
    /// Grants, and has the client show the reward popup. That leaves out a new hero, whose reveal it would cover.
    void Award(const Goods& goods, const std::vector<TreasureMap>& maps = {});

    /// Sends goods by mail, from which the player takes them. When the box is full, he gets them at once.
    void Post(Letter letter);

    /// Refuses when the player has too little.
    void ChargeStamina(int points);
    /// Either may rise above its cap.
    void GrantStamina(int points);
    void GrantEnergy(int points);
    /// A machine's black fire. Refuses when there is too little.
    void ChargeEnergy(int points);
    /// Adds the stamina, energy and durability that have come back with time. What has not changed is not pushed.
    void Recover();

    /// A new map with a seed of its own, for `GrantMaps` or `Award`.
    TreasureMap DrawMap(int dreamlandId, int quality, int star);
    void GrantMaps(const std::vector<TreasureMap>& maps);
    /// Takes the map at that position of the player's list. Refuses when there is none or it has expired.
    TreasureMap ChargeMap(int position);

    /// A piece that finds the bag full is melted at once.
    void GrantPieces(const std::vector<MachinePiece>& pieces);
    /// Takes them out of these slots of the bag. Refuses when one is empty or named twice.
    std::vector<MachinePiece> ChargePieces(const std::vector<int>& slotIds);

    /// How the client takes a new hero in.
    enum class Arrival { Revealed, Quiet };
    /// Adds the hero, with his stories. False when he is owned already. Either way he counts as recruited, unless he
    /// comes quietly: whoever has all heroes would otherwise have goals that he can't reach.
    bool GrantHero(int heroId, Arrival arrival = Arrival::Revealed);
    /// Adds the weapon or replaces its record.
    void SetWeapon(const Weapon& weapon);

    /// The sum of that column of tpl_upgrade_star, from the first star up to this one.
    int GetStarCost(std::string_view column, int star) const;

private:
    /// Gives what does not go into the bag, and returns what does.
    Goods Unpack(const Stack& stack, Receipt& receipt);
    /// What stands for a card: no push carries one, as the client adds it only when the player learns it.
    Stack GetFragmentsOf(const Stack& card) const;
    void Store(const Goods& goods);
    void Push(std::string_view name, std::string_view key, Json value);

    const Context& context;
    Player& player;
    /// Null when nobody is told.
    Request* request = nullptr;
    int mapsDrawn = 0;
};

}  // namespace selvarn::server
