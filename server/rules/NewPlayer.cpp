#include "server/rules/NewPlayer.h"

#include "server/Request.h"
#include "server/ServerOptions.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

void GiveCollection(const Context& context, Player& player) {
    const StartingCollection& start = context.start;
    Ledger ledger(context, player);
    for (const int id : start.heroes) ledger.GrantHero(id);
    for (const int id : start.weapons) ledger.SetWeapon({.Tid = id});
    ledger.Grant(ReadGoods(start.goods));
    for (const Letter& letter : start.mail) ledger.Post(letter);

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

}  // namespace selvarn::server
