/*
 * Moves goods, stamina, energy, maps and machine pieces in and out of a player's record and pushes
 * the changes to the client. `Award` adds the popup to `Grant`, where `Unpack` sorts each stack
 * into heroes, maps, pieces and bag goods before `Store`, `GrantMaps` and `GrantPieces` put them
 * away. Checks are made step by step, so a `Refusal` can come when part of the work is done, and
 * the record is only right again once the whole request is undone.
 */
#include "server/rules/Ledger.h"

#include <algorithm>
#include <limits>

#include "client/net/KNetName.h"
#include "engine/base/Lists.h"
#include "server/Request.h"
#include "server/robot/Pieces.h"
#include "server/rules/Counters.h"
#include "server/rules/Dice.h"
#include "server/rules/TimedEvents.h"

namespace selvarn::server {
namespace {

namespace CallBack = KNetName::CallBack;

constexpr std::int64_t kMapLifetime = 30 * 24 * 3600;
/// Maps and pieces are records of their own, and a message has room for only so many.
constexpr int kMostRecordsAtOnce = 100;

/// With more, a record might outgrow the frame of a login.
constexpr int kMostLetters = 50;

constexpr int kStoryBattles = 30;
constexpr int kStoryBosses = 5;

/// The count that finishes a story.
int GetStoryTarget(int type) {
    if (type == Story::kBattles) return kStoryBattles;
    return type == Story::kBosses ? kStoryBosses : 1;
}

/// A count may come from a client, and a negative one would turn a cost into a gift.
void CheckCount(int count) {
    if (count < 0) throw Refusal("数量有误");
}

// Refuses where `Increase` would clip: a product beyond the range of an int must not become a
// wrong count.
int Capped(std::int64_t count) {
    if (count > std::numeric_limits<int>::max()) throw Refusal("数量已达上限");
    return static_cast<int>(count);
}

/// Fills up to the limit, and returns what has found room. A refusal would also undo what has earned it.
int Increase(int& total, int amount) {
    // The difference is what the pushes report. With 2147483640 held, an amount of 100 returns 7.
    const int before = total;
    Raise(total, amount);
    return total - before;
}

}  // namespace

Ledger::Ledger(Request& request) : context(request), player(request.GetPlayer()), request(&request) {}

// `request` stays null here, which silences `Push` and the popup. Both constructors keep
// references, so the context and the player have to outlive the ledger.
Ledger::Ledger(const Context& context, Player& player) : context(context), player(player) {}

void Ledger::Claim(int& flag) {
    if (flag != 0) throw Refusal("奖励已经领取");
    flag = 1;
}

void Ledger::Claim(std::vector<int>& flags, int position) {
    if (!HasIndex(flags, position)) throw Refusal("没有这份奖励");
    Claim(flags[position]);
}

int Ledger::Count(int goodsId) const {
    if (goodsId == kGoldLeaves) return player.Diamond;
    // Looks the goods up without `[]`, which would leave an empty stack in the bag.
    const auto held = player.Items.find(goodsId);
    return held == player.Items.end() ? 0 : held->second.Num;
}

void Ledger::Charge(const Goods& costs) {
    Goods taken;
    for (const Stack& cost : costs) {
        CheckCount(cost.Num);
        if (cost.Num == 0) continue;
        // Each cost is taken before the next is checked, so goods listed twice are checked against
        // what is left: of 5 held, costs of 3 and 3 take the first and refuse the second.
        if (Count(cost.Tid) < cost.Num) {
            const Json* item = context.tables.Find("item", cost.Tid);
            throw Refusal("{}不足", item ? item->Get<std::string>("name") : "物品");
        }
        CountSpending(context, player, cost);
        if (cost.Tid == kGoldLeaves) {
            player.Diamond -= cost.Num;
            Raise(player, Achievement::LeavesSpent, cost.Num);
            Push(CallBack::ChangeDiamondRes, "Diamond", -cost.Num);
            continue;
        }
        // The check above has shown that the stack exists and is large enough. At zero it is
        // erased, so the bag keeps no empty stacks.
        if ((player.Items[cost.Tid].Num -= cost.Num) == 0) player.Items.erase(cost.Tid);
        taken.push_back(cost);
    }
    if (!taken.empty()) Push(CallBack::RemoveItemRes, "Items", ToJson(taken));
}

void Ledger::Award(const Goods& goods, const std::vector<TreasureMap>& maps) {
    Receipt receipt = Grant(goods);
    // `Grant` has stored only the maps that came out of goods. These are stored here and then join
    // the receipt, so that one popup shows both.
    GrantMaps(maps);
    receipt.maps.insert(receipt.maps.end(), maps.begin(), maps.end());
    // The souls of a hero who was owned already have an id of their own and stay in the popup.
    std::erase_if(receipt.goods,
                  [this](const Stack& stack) { return GetGoodsType(context.tables, stack.Tid) == eGoodType::Hero; });
    if (!request || (receipt.goods.empty() && receipt.maps.empty() && receipt.pieces.empty())) return;
    request->Send(
        CallBack::GetAwardRes,
        Json::Object({{"ItemGroup", receipt.goods}, {"MapGroup", receipt.maps}, {"EquipGroup", receipt.pieces}}));
}

Ledger::Receipt Ledger::Grant(const Goods& goods) {
    Receipt receipt;
    Goods stored;
    for (const Stack& stack : goods) {
        CheckCount(stack.Num);
        if (stack.Num == 0) continue;
        // `Unpack` writes heroes, maps and pieces into the receipt itself and returns only bag
        // goods. Those are gathered over all stacks, so that `Store` sends them in one push.
        for (const Stack& kept : Unpack(stack, receipt)) {
            stored.push_back(kept);
            receipt.goods.push_back(kept);
        }
    }
    Store(stored);
    GrantMaps(receipt.maps);
    GrantPieces(receipt.pieces);
    return receipt;
}

Goods Ledger::Unpack(const Stack& stack, Receipt& receipt) {
    const auto times = [](int count, int each) { return Capped(std::int64_t{count} * each); };
    const eGoodType type = GetGoodsType(context.tables, stack.Tid);
    if ((type == eGoodType::TreasureMap || type == eGoodType::RobotEquip) && stack.Num > kMostRecordsAtOnce) {
        throw Refusal("数量已达上限");
    }
    switch (type) {
        case eGoodType::Hero: {
            const int heroId = stack.Tid - kHeroOffset;
            const bool isNew = GrantHero(heroId);
            if (isNew) receipt.goods.push_back({stack.Tid, 1});
            // Three copies of a new hero give the hero and 2 spares. At quality 2, with 10 and 20
            // in the "hero" column for stars 1 and 2, each spare is worth 30 souls, 60 in all.
            const int spare = stack.Num - (isNew ? 1 : 0);
            if (spare == 0) return {};
            const int quality = context.tables.Get("hero", heroId).GetOr("quality", 1);
            return {{heroId + kSoulOffset, times(spare, GetStarCost("hero", quality))}};
        }
        case eGoodType::Card:
            return {GetFragmentsOf(stack)};
        case eGoodType::TreasureMap: {
            const int quality = context.tables.Get("item", stack.Tid).GetOr("quality", 1);
            for (int i = 0; i < stack.Num; ++i) receipt.maps.push_back(DrawMap(stack.Tid - kMapOffset, quality, 1));
            return {};
        }
        case eGoodType::RobotEquip:
            for (int i = 0; i < stack.Num; ++i) {
                // The counter is kept in the player's record and raised before each draw, so
                // pieces drawn in the same second have different seeds, within one stack as well
                // as over several requests.
                Dice dice(context, player, "piece", {++player.Draws});
                receipt.pieces.push_back(DrawPiece(context.tables, stack.Tid - kPieceOffset, dice));
            }
            return {};
        case eGoodType::DreamEquip:
        case eGoodType::DreamItem:
            throw Error("the goods {} exist only inside a run", stack.Tid);
        default:
            return {stack};
    }
}

Stack Ledger::GetFragmentsOf(const Stack& card) const {
    // Multiplied in 64 bits, so that `Capped` sees the true product and not one that has wrapped.
    const std::int64_t count = std::int64_t{card.Num} * GetStarCost("card", 1);
    return {card.Tid - kCardOffset + kFragmentOffset, Capped(count)};
}

void Ledger::Store(const Goods& goods) {
    Goods added;
    for (const Stack& stack : goods) {
        if (stack.Tid == kGoldLeaves) {
            Push(CallBack::ChangeDiamondRes, "Diamond", Increase(player.Diamond, stack.Num));
            continue;
        }
        // Starts a stack at 0 when there is none and leaves an existing one as it is, so both are
        // raised the same way.
        int& held = player.Items.try_emplace(stack.Tid, Stack{stack.Tid, 0}).first->second.Num;
        added.push_back({stack.Tid, Increase(held, stack.Num)});
    }
    if (!added.empty()) Push(CallBack::AddItemRes, "Items", ToJson(added));
}

void Ledger::GrantPieces(const std::vector<MachinePiece>& pieces) {
    if (pieces.empty()) return;
    auto& slots = player.Equips.SlotList;
    int stones = 0;
    for (const MachinePiece& piece : pieces) {
        // Asked anew for each piece, as those stored before it take up room: with one place free,
        // the first of two pieces is kept and the second becomes stones.
        if (player.Equips.IsFull()) {
            stones += CountMeltingStones(context.tables, piece);
        } else {
            // One past the highest id in use, so gaps stay empty: after slots 1, 2 and 5 comes 6.
            // An empty bag starts at 1.
            slots.emplace(slots.empty() ? 1 : slots.rbegin()->first + 1, piece);
        }
    }
    Push(CallBack::EquipChangeRes, "List", ToJson(slots));
    if (stones > 0) Store({{kMeltingStones, stones}});
}

std::vector<MachinePiece> Ledger::ChargePieces(const std::vector<int>& slotIds) {
    std::vector<MachinePiece> pieces;
    for (const int id : slotIds) {
        // Extracting removes the slot at once, which is why an id named a second time finds
        // nothing and is refused.
        const auto slot = player.Equips.SlotList.extract(id);
        if (slot.empty()) throw Refusal("没有这件装备");
        pieces.push_back(slot.mapped());
    }
    Push(CallBack::EquipChangeRes, "List", ToJson(player.Equips.SlotList));
    return pieces;
}

void Ledger::Post(Letter letter) {
    std::vector<Letter>& mail = player.MailInfo.Mail;
    if (mail.size() >= kMostLetters) return Award(letter.ItemList);
    // The client lists only letters whose goods all have an item row, and a card has none.
    for (Stack& stack : letter.ItemList) {
        if (GetGoodsType(context.tables, stack.Tid) == eGoodType::Card) stack = GetFragmentsOf(stack);
    }
    letter.Time = context.now;
    // Has to come before the letter is moved into the box, which leaves nothing to send.
    Push(CallBack::AddMailRes, "MailDetail", ToJson(std::vector{letter}));
    mail.push_back(std::move(letter));
}

void Ledger::ChargeStamina(int points) {
    CheckCount(points);
    // Points that have come back since the last change are added first; otherwise a player who has
    // enough by now would be refused.
    player.Ap.Recover(context.now);
    if (player.Ap.Num < points) throw Refusal("体力不足");
    player.Ap.Num -= points;
    Push(CallBack::ChangeAPRes, "AP", ToJson(player.Ap));
}

void Ledger::GrantStamina(int points) {
    CheckCount(points);
    player.Ap.Recover(context.now);
    Increase(player.Ap.Num, points);
    Push(CallBack::ChangeAPRes, "AP", ToJson(player.Ap));
}

void Ledger::GrantEnergy(int points) {
    CheckCount(points);
    player.Energy.Recover(context.now);
    Increase(player.Energy.Num, points);
    Push(CallBack::ChangeEnergyRes, "Energy", ToJson(player.Energy));
}

void Ledger::ChargeEnergy(int points) {
    CheckCount(points);
    player.Energy.Recover(context.now);
    if (player.Energy.Num < points) throw Refusal("黑火不足");
    player.Energy.Num -= points;
    Push(CallBack::ChangeEnergyRes, "Energy", ToJson(player.Energy));
}

void Ledger::Recover() {
    if (player.Ap.Recover(context.now)) Push(CallBack::ChangeAPRes, "AP", ToJson(player.Ap));
    if (player.Energy.Recover(context.now)) Push(CallBack::ChangeEnergyRes, "Energy", ToJson(player.Energy));
    for (auto& [id, weapon] : player.Weapons) {
        if (weapon.Recover(context.now)) Push(CallBack::ChangeDurabilityRes, "Weapon", ToJson(weapon));
    }
}

TreasureMap Ledger::DrawMap(int dreamlandId, int quality, int star) {
    // The maps of one batch are stored only after all are drawn, so the size of the list is the
    // same for each. `mapsDrawn` tells them apart: three maps of one stack get 0, 1 and 2.
    Dice dice(context, player, "map", {std::ssize(player.Maps), dreamlandId, mapsDrawn++});
    return {.Tid = dreamlandId + kMapOffset,
            .Quality = quality,
            .Star = star,
            .Seed = dice.DrawSeed(),
            .Time = context.now + kMapLifetime};
}

void Ledger::GrantMaps(const std::vector<TreasureMap>& maps) {
    if (maps.empty()) return;
    player.Maps.insert(player.Maps.end(), maps.begin(), maps.end());
    Push(CallBack::AddMapRes, "Maps", ToJson(maps));
}

TreasureMap Ledger::ChargeMap(int position) {
    if (!HasIndex(player.Maps, position)) throw Refusal("没有这张藏宝图");
    // A copy, as the erasure below would leave a reference pointing at another map or past the
    // end.
    const TreasureMap map = player.Maps[position];
    // `Time` is when the map expires, and in that very second it can still be used.
    if (map.Time < context.now) throw Refusal("藏宝图已过期");
    player.Maps.erase(player.Maps.begin() + position);
    // Later maps move down by one position, so the client gets the whole list and not just the one
    // that is gone.
    Push(CallBack::RemoveMapsRes, "NewMaps", ToJson(player.Maps));
    return map;
}

bool Ledger::GrantHero(int heroId, Arrival arrival) {
    if (arrival == Arrival::Revealed) Raise(player, Achievement::Recruits, 1);
    const Json& row = context.tables.Get("hero", heroId);
    // Leaves the record of an owned hero untouched, star and all, and tells by `isNew` whether to
    // go on.
    const auto [entry, isNew] = player.Heroes.try_emplace(heroId, Hero{.Tid = heroId, .Star = row.GetOr("star", 1)});
    if (!isNew) return false;

    for (const int storyId : row.Get<std::vector<int>>("story")) {
        const int type = context.tables.Get("story", storyId).GetOr("type", 0);
        // A story that is already in the record keeps its progress.
        player.StoryInfo.try_emplace(storyId, Story{.TargetNum = GetStoryTarget(type)});
    }
    Push(CallBack::StoryInfoChangeRes, "StoryInfo", ToJson(player.StoryInfo));
    // This message has two fields and `Push` carries one, so it is sent directly and needs its own
    // check for null.
    if (request) {
        request->Send(CallBack::AddHeroRes,
                      Json::Object({{"Hero", entry->second}, {"IsQuiet", arrival == Arrival::Quiet}}));
    }
    return true;
}

void Ledger::SetWeapon(const Weapon& weapon) {
    player.Weapons[weapon.Tid] = weapon;
    Push(CallBack::ChangeDurabilityRes, "Weapon", ToJson(weapon));
}

int Ledger::GetStarCost(std::string_view column, int star) const {
    int total = 0;
    // Includes the given star: 3 adds up rows 1, 2 and 3, and 0 gives 0. A row without the column
    // adds nothing.
    for (int reached = 1; reached <= star; ++reached) {
        total += context.tables.Get("upgrade_star", reached).GetOr(column, 0);
    }
    return total;
}

void Ledger::Push(std::string_view name, std::string_view key, Json value) {
    if (request) request->Send(name, Json::Object({{std::string(key), std::move(value)}}));
}

}  // namespace selvarn::server
