#include "server/content/Content.h"

#include <algorithm>

#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"

namespace selvarn::server {
namespace {

/// 0 is an empty slot.
void CheckOwned(std::string_view what, const std::array<int, 3>& slots, const std::vector<int>& owned) {
    for (const int id : slots) {
        if (id != 0 && std::ranges::count(owned, id) == 0) {
            throw Error("a team has the {} {}, which is not owned", what, id);
        }
    }
}

void CheckGoods(const Goods& goods, const Tables& tables) {
    for (const Stack& stack : goods) {
        GetGoodsType(tables, stack.Tid);
        if (stack.Num < 1) throw Error("the goods {} have the count {}", stack.Tid, stack.Num);
    }
}

void Check(const StartingCollection& start, const Tables& tables) {
    CheckGoods(ReadGoods(start.goods), tables);
    for (const Letter& letter : start.mail) {
        if (letter.ItemList.empty()) throw Error("the mail \"{}\" carries no goods", letter.Title);
        CheckGoods(letter.ItemList, tables);
    }
    tables.Get("hero", start.headId);
    for (const int id : start.heroes) tables.Get("hero", id);
    for (const int id : start.cards) tables.Get("card", id);
    for (const int id : start.weapons) tables.Get("weapon", id);
    for (const int id : start.dreamlands) tables.Get("dreamland", id);

    if (start.stamina.RecoveryTime < 1) throw Error("stamina needs a RecoveryTime of a minute or more");
    if (start.teams.empty() || start.teams.front().HeroIds[0] == 0) throw Error("the first team has no leader");
    if (start.teams.size() > Team::kCount) throw Error("there are more than {} teams", Team::kCount);
    for (const Team& team : start.teams) {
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
    for (const DrawChances::Find& find : chances.otherFinds) total += find.percent;
    if (total != 100) throw Error("the chances of the otherFinds make {} percent", total);
}

/// Errors name the file.
template <class T>
T Read(const std::filesystem::path& file, const Tables& tables) {
    const std::string text = ReadFile(file);
    try {
        T content = ParseJson<T>(text);
        Check(content, tables);
        return content;
    } catch (const Error& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

}  // namespace

Content::Content(const std::filesystem::path& folder)
    : tables(folder / "tables" / "UnlessLoginTpl"),
      start(Read<StartingCollection>(folder / "new_account.json", tables)),
      rivals(Read<Rivals>(folder / "rivals.json", tables)),
      draw(Read<DrawChances>(folder / "draw_chances.json", tables)) {}

std::filesystem::path Content::GetBuiltFolder() {
    return Platform::GetProgramFolder().parent_path() / "server-content";
}

}  // namespace selvarn::server
