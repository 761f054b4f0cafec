/*
 * Loads the game's content files and turns down contradictory ones before a Content object exists.
 * The constructor passes each JSON file to Read, which parses it into its struct and calls the
 * Check overload for that type. A Check returns nothing: it throws an Error at the first fault,
 * and Read puts the file's path before the message, so the checks themselves name only the entry.
 * The tables have to be there first, because the checks look ids up in them.
 */
#include "server/content/Content.h"

#include "engine/base/Lists.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "server/rules/Day.h"

namespace selvarn::server {
namespace {

/// The client's screen has a place for each.
constexpr std::size_t kSignInDays = 7;

/// 0 is an empty slot.
void CheckOwned(std::string_view what, const std::array<int, 3>& slots, const std::vector<int>& owned) {
    for (const int id : slots) {
        if (id != 0 && !Contains(owned, id)) {
            throw Error("a team has the {} {}, which is not owned", what, id);
        }
    }
}

void CheckGoods(const Goods& goods, const Tables& tables) {
    for (const Stack& stack : goods) {
        // Called only for its throw: an id that is neither an item nor a card ends the load here.
        GetGoodsType(tables, stack.Tid);
        if (stack.Num < 1) throw Error("the goods {} have the count {}", stack.Tid, stack.Num);
    }
}

void Check(const StartingCollection& start, const Tables& tables) {
    // Both fields are still raw JSON, so they are converted here just for the check. A letter's
    // ItemList is already a list of stacks.
    for (const Json* goods : {&start.goods, &start.beginnersGoods}) CheckGoods(ReadGoods(*goods), tables);
    for (const Letter& letter : start.mail) {
        if (letter.ItemList.empty()) throw Error("the mail \"{}\" carries no goods", letter.Title);
        CheckGoods(letter.ItemList, tables);
    }
    // Tables::Get throws for an id without a row, and the row itself is not needed. Here 0 means
    // that no portrait is set, so it is not looked up.
    if (start.headId != 0) tables.Get("hero", start.headId);
    for (const int id : start.heroes) tables.Get("hero", id);
    for (const int id : start.beginners) tables.Get("hero", id);
    for (const int id : start.cards) tables.Get("card", id);
    for (const int id : start.weapons) tables.Get("weapon", id);
    for (const int id : start.dreamlands) tables.Get("dreamland", id);

    if (start.stamina.RecoveryTime < 1) throw Error("stamina needs a RecoveryTime of a minute or more");
    // The leader stands in slot 0. The test for an empty list comes first because front() needs an
    // element.
    if (start.teams.empty() || start.teams.front().HeroIds[0] == 0) throw Error("the first team has no leader");
    if (start.teams.size() > Team::kCount) throw Error("there are more than {} teams", Team::kCount);
    for (const Team& team : start.teams) {
        // Only the `heroes` and `weapons` lists count as owned. A hero who comes through `goods`
        // or `beginners` does not satisfy this.
        CheckOwned("hero", team.HeroIds, start.heroes);
        CheckOwned("weapon", team.WeaponIds, start.weapons);
    }
}

void Check(const Rivals& rivals, const Tables& tables) {
    for (const auto* list : {&rivals.expedition, &rivals.arena}) {
        for (const Rival& rival : *list) {
            tables.Get("hero", rival.headId);
            tables.Get("robot_prop", rival.machine);
            tables.Get("robot_exp", rival.level);
            if (rival.care < 1 || rival.care > 100) throw Error("{} has the care {}", rival.name, rival.care);
        }
    }
}

void Check(const DrawChances& chances, const Tables&) {
    int total = 0;
    // DrawOtherFind rolls 1 to 100 and subtracts each percent until the roll fits: with finds of
    // 60 and 40, a roll of 75 passes the first and leaves 15 for the second. With a sum below 100,
    // a high roll would run past the end of the list.
    for (const DrawChances::Find& find : chances.otherFinds) total += find.percent;
    if (total != 100) throw Error("the chances of the otherFinds make {} percent", total);
}

void CheckLength(std::string_view what, std::size_t length, const Event& event, std::size_t expected) {
    if (length != expected) throw Error("\"{}\" has {} {} for {} entries", event.Title, length, what, expected);
}

void CheckPrice(const Event& event, int price) {
    if (price < 1) throw Error("\"{}\" has the price {}", event.Title, price);
}

template <class Kind>
void CheckDates(const Planned<Kind>& event) {
    // Only an event without both dates is the monthly kind. If just one is given, the comparison
    // below still takes place.
    if (event.from.empty() && event.until.empty()) return;
    // Equal days pass, since `until` is itself the last day: that event lasts one day.
    if (GetDayStart(event.from) > GetDayStart(event.until)) throw Error("\"{}\" ends before it begins", event.Title);
}

void Check(const EventCalendar& calendar, const Tables& tables) {
    // The names bind by position to the fields of EventCalendar, so `topUp` is TotalTopUp and
    // `spending` is TotalConsume. A field that is added or moved there needs the same change here.
    const auto& [notices, signIn, topUp, spending, sale, exchange] = calendar;
    for (const auto& notice : notices) CheckDates(notice);
    // These events have different types, so no loop can hold them. The tuple of references is
    // unpacked into one CheckDates call for each.
    std::apply([](const auto&... event) { (CheckDates(event), ...); },
               std::tie(signIn, topUp, spending, sale, exchange));
    for (const Rewards* awards : {&signIn.Awards, &topUp.Awards, &spending.Awards}) {
        for (const Goods& goods : *awards) CheckGoods(goods, tables);
    }
    // A sign-in event of length 0 is let through, as it could not match the seven days. Otherwise
    // the fixed 7 takes the place of the counted length: for 5 entries the error says 7 days for 5
    // entries.
    if (signIn.GetLength() != 0) CheckLength("days", kSignInDays, signIn, signIn.GetLength());
    CheckLength("targets", topUp.Targets.size(), topUp, topUp.GetLength());
    CheckLength("targets", spending.Targets.size(), spending, spending.GetLength());
    // What has to be spent is a list of stacks too, so its ids and counts follow the same rules as
    // a reward.
    CheckGoods(spending.Targets, tables);
    for (const PackSale::Pack& pack : sale.GiftPacks) {
        CheckGoods(pack.Items, tables);
        CheckPrice(sale, pack.Price);
    }
    CheckLength("prices", exchange.Prices.size(), exchange, exchange.GetLength());
    for (const int id : exchange.Heroes) tables.Get("hero", id);
    for (const int price : exchange.Prices) CheckPrice(exchange, price);
}

/// Errors name the file.
template <class T>
T Read(const std::filesystem::path& file, const Tables& tables) {
    const std::string text = ReadFile(file);
    // Reading stays outside the try, so an Error from ReadFile goes on without the prefix. Only
    // parsing and checking get the path added.
    try {
        T content = ParseJson<T>(text);
        Check(content, tables);
        return content;
    } catch (const Error& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

}  // namespace

// Members are initialised in the order of their declaration, whatever the order here. `tables` is
// declared first and the other initialisers use it, so it must stay above them in the struct.
Content::Content(const std::filesystem::path& folder)
    : tables(folder / "tables" / "UnlessLoginTpl"),
      start(Read<StartingCollection>(folder / "new_account.json", tables)),
      rivals(Read<Rivals>(folder / "rivals.json", tables)),
      draw(Read<DrawChances>(folder / "draw_chances.json", tables)),
      events(Read<EventCalendar>(folder / "events.json", tables)) {}

std::filesystem::path Content::GetBuiltFolder() {
    // With the programs in "out/bin", this is "out/server-content".
    return Platform::GetProgramFolder().parent_path() / "server-content";
}

}  // namespace selvarn::server
