/*
 * Builds the record of a new account and later completes it. A beginner starts with a few heroes,
 * one team and the tutorial ahead; anyone else gets the whole starting collection at once and a
 * tutorial marked as done. What a beginner lacks is handed over in a second step, which the
 * IsBeginner flag lets happen once. Both ways share the helpers that give heroes, goods and teams.
 */
#include "server/rules/NewPlayer.h"

#include "client/net/KNetName.h"
#include "client/tables/GuideEnums.h"
#include "engine/base/Lists.h"
#include "server/Request.h"
#include "server/ServerOptions.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

constexpr Stack kScroll = {11, 1};

void GiveHeroes(const std::vector<int>& ids, Ledger& ledger) {
    for (const int id : ids) ledger.GrantHero(id, Ledger::Arrival::Quiet);
}

void GiveGoods(const StartingCollection& start, Ledger& ledger) {
    for (const int id : start.weapons) ledger.SetWeapon({.Tid = id});
    ledger.Grant(ReadGoods(start.goods));
    for (const Letter& letter : start.mail) ledger.Post(letter);
}

void GiveCardsAndDreamlands(const Context& context, Player& player) {
    const StartingCollection& start = context.start;
    std::vector<int> cards = start.cards;
    for (const Json& row : context.tables.GetAll("card")) {
        // Cards of origin 1 belong to every new account, whether or not the starting collection
        // lists them.
        if (row.GetOr("origin", 0) == 1) cards.push_back(row.GetOr("id", 0));
    }
    // Keyed by id, so a card that is both listed and of origin 1 is still entered once.
    for (const int id : cards) player.Cards[id] = {.Tid = id};
    for (const int id : start.dreamlands) player.Dreamlands[id] = {.Tid = id};
}

void SetTeams(Player& player, std::vector<Team> teams) {
    player.Teams = std::move(teams);
    // Fills up with empty teams or cuts off surplus ones, so that there are exactly kCount and
    // `front()` is there to use.
    player.Teams.resize(Team::kCount);
    for (int index = 0; index < std::ssize(player.Teams); ++index) player.Teams[index].Index = index;
}

/// Every card that can be learnt, as if he had met it: the client hides the text of any other, also where he has to
/// choose between cards.
std::vector<int> GetKnownCards(const Tables& tables) {
    std::vector<int> known;
    for (const Json& row : tables.GetAll("card")) {
        const int id = row.GetOr("id", 0);
        if (tables.Find("item", id + kFragmentOffset)) known.push_back(id);
    }
    return known;
}

void BeginTutorial(const Context& context, Player& player) {
    player.IsBeginner = 1;
    player.Guide = Json::Object({{"getCards", GetKnownCards(context.tables)}}).Dump();
}

void SkipTutorial(const Context& context, Player& player) {
    Json guide = context.start.guide;
    guide.Set("getCards", ToJson(GetKnownCards(context.tables)));
    player.Guide = guide.Dump();
    player.GuideReward = 1;
    for (const Json& battle : context.tables.GetAll("tutorial_event")) {
        // Dreamland ids count from 1, so dreamland 3 is at position 2. A row without a dreamland
        // gives -1.
        const int position = battle.GetOr("dreamland", 0) - 1;
        if (HasIndex(player.Teaching, position)) ++player.Teaching[position];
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
    const StartingCollection& start = context.start;
    // Without any beginners' heroes there is no one to lead the first team, so the tutorial is
    // skipped.
    const bool isBeginner = context.options.hasTutorial && !start.beginners.empty();
    Ledger ledger(context, player);
    GiveCardsAndDreamlands(context, player);
    // These go to everybody, also to those who skip the tutorial.
    ledger.Grant(ReadGoods(start.beginnersGoods));
    GiveHeroes(isBeginner ? start.beginners : start.heroes, ledger);
    if (isBeginner) {
        SetTeams(player, {{.HeroIds = {start.beginners.front()}}});
    } else {
        SetTeams(player, start.teams);
        GiveGoods(start, ledger);
    }
    // Has to come before the tutorial is skipped: it grows the Teaching list, and battles are only
    // counted at positions that the list has.
    BringUpToDate(context, player);
    isBeginner ? BeginTutorial(context, player) : SkipTutorial(context, player);
    return player;
}

void CompleteCollection(Request& request) {
    Player& player = request.GetPlayer();
    // Clears the flag while reading it, so a second call gives nothing.
    if (std::exchange(player.IsBeginner, 0) == 0) return;
    const StartingCollection& start = request.start;
    Ledger ledger(request);

    // He is about to look for her in the library, unless he has skipped the tutorial.
    std::vector<int> heroes = start.heroes;
    // She is held back, and the scroll given in her stead, only if the starting heroes include
    // her. With the tutorial over, she simply comes with the others.
    if (player.TutorialStage != GuideStage::kOver && std::erase(heroes, kFirstFoundHero) > 0) ledger.Grant({kScroll});
    GiveHeroes(heroes, ledger);
    GiveGoods(start, ledger);

    // A copy, as SetTeams replaces every team. The heroes he has placed in his first team so far
    // stay there.
    const std::array<int, 3> present = player.Teams.front().HeroIds;
    SetTeams(player, start.teams);
    player.Teams.front().HeroIds = present;
    request.Send(KNetName::CallBack::SetTeamRes, Json::Object({{"Team", player.Teams}}));
}

}  // namespace selvarn::server
