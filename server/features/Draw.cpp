// The player opens the cells of a library room with scrolls. One cell hides a hero, who leads to the next room.

#include <cmath>

#include "engine/base/Enum.h"
#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Dice.h"
#include "server/rules/Discounts.h"
#include "server/rules/Ledger.h"
#include "server/rules/NewPlayer.h"
#include "server/rules/Region.h"
#include "server/rules/TimedEvents.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

constexpr int kScroll = 11;
/// In the region CN the shop sells these, with as many scrolls as a gift.
constexpr int kBottle = 12;
/// After that many rooms without an orange hero, the next one hides one.
constexpr int kMostPlainRooms = 9;
constexpr int kKeptDraws = 50;

/// By the `quality` of a hero's row.
constexpr int kPurple = 2, kOrange = 3;
/// In `origin`: found in the library.
constexpr int kLibrary = 1;

std::vector<int> GetHeroes(const Context& context, int quality) {
    std::vector<int> ids;
    for (const Json& item : context.tables.GetAll("item")) {
        if (item.GetOr("type", 0) != ToInt(eGoodType::Hero) || !IsOpenHere(context, item.Get<int>("id"))) continue;
        const int heroId = item.Get<int>("id") - kHeroOffset;
        const bool isHere = Contains(item.Get<std::vector<int>>("origin"), kLibrary);
        if (isHere && context.tables.Get("hero", heroId).GetOr("quality", 1) == quality) ids.push_back(heroId);
    }
    return ids;
}

/// None with all his stars, unless all heroes of his quality have them.
int DrawHiddenHero(const Request& request, const Player& player, Dice& dice) {
    if (!player.Heroes.contains(kFirstFoundHero)) return kFirstFoundHero;
    const bool isOrange = player.DrawHeroInfo.PlainRooms >= kMostPlainRooms || dice.Hits(request.draw.orangeHero);
    const std::vector<int> all = GetHeroes(request, isOrange ? kOrange : kPurple);
    std::vector<int> growing = all;
    std::erase_if(growing, [&](int id) {
        const auto owned = player.Heroes.find(id);
        return owned != player.Heroes.end() && owned->second.Star >= Hero::kHighestStar;
    });
    return dice.Pick(growing.empty() ? all : growing);
}

Stack DrawOtherFind(const Request& request, Dice& dice) {
    int roll = dice.Between(1, 100);
    auto find = request.draw.otherFinds.begin();
    while (roll > find->percent) roll -= find++->percent;
    const int heroId = dice.Pick(GetHeroes(request, find->quality));
    return find->souls == 0 ? Stack{heroId + kHeroOffset, 1} : Stack{heroId + kSoulOffset, find->souls};
}

void EnterNextRoom(LibraryRoom& room, bool foundOrange) {
    room = {.RefreshNum = room.RefreshNum + 1, .PlainRooms = foundOrange ? 0 : room.PlainRooms + 1};
}

void MakeLog(Database& database) {
    database.Run("CREATE TABLE IF NOT EXISTS draws (player TEXT, time INTEGER, goods INTEGER, count INTEGER)");
}

void Log(Request& request, const Stack& found) {
    const std::string& player = request.GetPlayer().Id;
    MakeLog(request.database);
    request.database.Run("INSERT INTO draws VALUES (?, ?, ?, ?)", {player, request.now, found.Tid, found.Num});
    request.database.Run(R"(DELETE FROM draws WHERE player = ?1 AND rowid NOT IN
                            (SELECT rowid FROM draws WHERE player = ?1 ORDER BY rowid DESC LIMIT ?2))",
                         {player, kKeptDraws});
}

void OpenCell(Request& request) {
    Player& player = request.GetPlayer();
    LibraryRoom& room = player.DrawHeroInfo;
    const int cell = request.body.Get<int>("Pos");
    if (cell < 0 || cell >= LibraryRoom::kCells) throw Refusal("没有这一格");
    // Once all cells are open, any of them holds the hero who has been missed.
    const bool isAllOpen = room.Count >= LibraryRoom::kCells;
    if (!isAllOpen && room.Pos[cell] != 0) throw Refusal("这一格已经打开");

    Ledger ledger(request);
    ledger.Charge({{.Tid = kScroll, .Num = 1}});
    Dice dice(request, player, "library", {room.RefreshNum, room.Count});
    Stack found;
    if (isAllOpen || !player.Heroes.contains(kFirstFoundHero) || dice.Hits(request.draw.hiddenHero)) {
        const int heroId = DrawHiddenHero(request, player, dice);
        found = {heroId + kHeroOffset, 1};
        if (IsHeroExchangeOn(request, player)) ledger.Grant({{kDoll, isAllOpen ? 2 : 1}});
        EnterNextRoom(room, request.tables.Get("hero", heroId).GetOr("quality", 1) == kOrange);
    } else {
        found = DrawOtherFind(request, dice);
        room.Pos[cell] = 1;
        ++room.Count;
    }
    const bool becomesSouls = player.Heroes.contains(found.Tid - kHeroOffset);
    // Before the push for a new hero, so that the client reveals him only after the light of his cell.
    request.Send(
        CallBack::DrawHeroRes,
        Json::Object({{"Result", std::vector{found}}, {"DrawHeroInfo", room}, {"FragTransform", becomesSouls}}));
    ledger.Grant({found});
    Log(request, found);
}

/// In single precision and rounded up twice, as the client shows it.
int GetPrice(const Tables& tables, const Player& player, int count) {
    const float full = std::ceil(tables.Get("item", kScroll).GetOr("price", 0.0f) * static_cast<float>(count));
    return static_cast<int>(std::ceil((1 - Discounts(tables, player).drawScroll) * full));
}

void BuyScrolls(Request& request) {
    const int option = request.body.Get<int>("BuyType");
    if (option != 1 && option != 2) throw Refusal("没有这份商品");
    const int count = option == 1 ? 1 : 10;
    Ledger ledger(request);
    ledger.Charge({{.Tid = kGoldLeaves, .Num = GetPrice(request.tables, request.GetPlayer(), count)}});
    ledger.Award({{kBottle, count}, {kScroll, count}});
    request.Confirm(CallBack::BuyReelRes);
}

/// The latest first.
void TellDraws(Request& request) {
    MakeLog(request.database);
    std::vector<std::array<std::int64_t, 3>> draws;
    for (const Json& row :
         request.database.Run("SELECT * FROM draws WHERE player = ? ORDER BY rowid DESC", {request.GetPlayer().Id})) {
        draws.push_back(
            {row.Get<std::int64_t>("time"), row.Get<std::int64_t>("goods"), row.Get<std::int64_t>("count")});
    }
    request.Send(CallBack::GetDrawHeroStatRes, Json::Object({{"DrawHero", draws}}));
}

}  // namespace

void AddDrawRoutes(Routes& routes) {
    routes.On(Require::DrawReq, OpenCell);
    routes.On(Require::BuyReelReq, BuyScrolls);
    routes.On(Require::GetDrawHeroStatReq, TellDraws);
}

}  // namespace selvarn::server
