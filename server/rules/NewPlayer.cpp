#include "server/rules/NewPlayer.h"

#include <algorithm>
#include <utility>

#include "server/Request.h"
#include "server/ServerOptions.h"
#include "server/rules/Day.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

constexpr int kGoalsPerDreamland = 21;
/// A dreamland's goals, and then the number of entries.
constexpr int kDreamlandCounters = kGoalsPerDreamland + 1;
/// It opens with the first top-up.
constexpr int kFirstTopUpPack = 1;

template <class T>
void Grow(std::vector<T>& list, int length) {
    if (std::ssize(list) < length) list.resize(length);
}

int GetLimit(const Tables& tables, std::string_view table, int id) {
    const Json* row = tables.Find(table, id);
    return row ? row->GetOr("num", 0) : 0;
}

void GrowDreamlandLists(const Tables& tables, Player& player) {
    Grow(player.Teaching, tables.GetHighestId("dreamland"));
    Grow(player.DreamlandAchieve, tables.GetHighestId("dreamland"));
    for (auto& counters : player.DreamlandAchieve) Grow(counters, kDreamlandCounters);
    Grow(player.DreamlandFetch, tables.GetHighestId("dreamland_reward"));
    for (const Json& step : tables.GetAll("dreamland_progress")) {
        const auto open = player.Dreamlands.find(step.GetOr("dreamlandId", 0));
        if (open == player.Dreamlands.end()) continue;
        Grow(open->second.AwardFetch, GetAwardPosition(open->first, step.GetOr("id", 0)) + 1);
    }
}

void GrowStoreLists(const Tables& tables, Player& player) {
    Grow(player.TopUpInfo, tables.GetHighestId("topup"));
    Grow(player.Vip.VipFetch, static_cast<int>(tables.GetAll("vip").size()));
    for (int id = static_cast<int>(player.SpecialShopInfo.size()) + 1; id <= tables.GetHighestId("store_special");
         ++id) {
        player.SpecialShopInfo.push_back(GetLimit(tables, "store_special", id));
    }
    for (int id = static_cast<int>(player.GiftPackShopInfo.size()) + 1; id <= tables.GetHighestId("giftpack"); ++id) {
        player.GiftPackShopInfo.push_back({.Num = id == kFirstTopUpPack ? 0 : GetLimit(tables, "giftpack", id)});
    }
}

void GiveCollection(const Context& context, Player& player) {
    const StartingCollection& start = context.start;
    Ledger ledger(context, player);
    for (const int id : start.heroes) ledger.GrantHero(id);
    for (const int id : start.weapons) ledger.SetWeapon({.Tid = id});
    ledger.Grant(ReadGoods(start.goods));

    std::vector<int> cards = start.cards;
    for (const Json& row : context.tables.GetAll("card")) {
        if (row.GetOr("origin", 0) == 1) cards.push_back(row.GetOr("id", 0));
    }
    for (const int id : cards) player.Cards[id] = {.Tid = id};
    for (const int id : start.dreamlands) player.Dreamlands[id] = {.Tid = id};

    player.Teams = start.teams;
    player.Teams.resize(Team::kCount);
    for (int index = 0; index < std::ssize(player.Teams); ++index) player.Teams[index].Index = index;
}

void SkipTutorial(const Context& context, Player& player) {
    player.Guide = context.start.guide.Dump();
    player.GuideReward = 1;
    for (const Json& battle : context.tables.GetAll("tutorial_event")) {
        const int position = battle.GetOr("dreamland", 0) - 1;
        if (position >= 0 && position < std::ssize(player.Teaching)) ++player.Teaching[position];
    }
}

}  // namespace

int GetAwardPosition(int dreamlandId, int rowId) { return dreamlandId == 1 ? rowId - 1 : rowId - 8 * dreamlandId + 5; }

int GetGoalPosition(int rowId) { return (rowId - 1) % kGoalsPerDreamland; }

Player MakeNewPlayer(const Context& context, AccountId id, const std::string& loginName) {
    Player player{.Id = std::to_string(id),
                  .Account = loginName,
                  .ServerId = kServerId,
                  .CreateTime = context.now,
                  .HeadId = context.start.headId,
                  .Ap = context.start.stamina};
    player.Ap.LastTime = context.now;
    GiveCollection(context, player);
    BringUpToDate(context, player);
    if (!context.start.guide.IsNull()) SkipTutorial(context, player);
    return player;
}

void BringUpToDate(const Context& context, Player& player) {
    player.Ap.Recover(context.now);
    for (auto& [id, weapon] : player.Weapons) weapon.Recover(context.now);
    std::erase_if(player.Maps, [&](const TreasureMap& map) { return map.Time < context.now; });
    Grow(player.Achievement, static_cast<int>(context.tables.GetAll("achievement").size()));
    Grow(player.AchieveFetch, context.tables.GetHighestId("achievement_awards"));
    GrowDreamlandLists(context.tables, player);
    const std::int64_t today = DayOf(context.now);
    if (std::exchange(player.SpecialShopDay, today) != today) player.SpecialShopInfo.clear();
    GrowStoreLists(context.tables, player);
    player.CanSignIn = player.SignInDay == today ? 0 : 1;
}

}  // namespace selvarn::server
