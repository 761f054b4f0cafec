/*
 * Plays an account through a number of days by calling the server's request handlers directly,
 * with `request.now` as the clock. `Live` moves the clock from visit to visit, and each visit
 * plays a run, claims rewards and then spends them. Requests go through `Ask`, which undoes a
 * refused one and books the goods that an accepted one moved. `PlayRun` instead works on the
 * record through the ledger, the loot and the settlement, and books the run as a whole.
 */
#include "tools/driver/player/ActivePlayer.h"

#include <algorithm>
#include <limits>

#include "client/net/KNetName.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/Studies.h"
#include "server/rules/Upkeep.h"
#include "server/runs/Loot.h"
#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"
#include "server/runs/Settlement.h"
#include "server/storage/Player.h"

namespace selvarn::server {
namespace {

constexpr std::int64_t kDay = 24 * 3600;
constexpr int kVisitsPerDay = 2;
constexpr int kDaysOfReport = 7;
constexpr int kScroll = 11;
constexpr std::size_t kHeroesOfStudy = 3;
/// Rewards of the tutorial: the tickets that merchants give.
constexpr int kTickets = 5;

// `ShopType`, and places there.
constexpr int kGiftPacks = 5, kDailyOffers = 6;
constexpr int kAdvertsOfStore = 4;
constexpr int kScrollPack = 7;
constexpr int kScrollOfArena = 6;

/// How many cells of each kind the automatic player finishes on ten floors.
constexpr std::pair<eMapEventType, int> kCellsOfTenFloors[] = {
    {eMapEventType::Altar, 10}, {eMapEventType::Fighting, 23},   {eMapEventType::RangeHero, 18},
    {eMapEventType::Corpse, 4}, {eMapEventType::TreasureBox, 2}, {eMapEventType::MainHero, 2},
    {eMapEventType::Drug, 1},   {eMapEventType::Ore, 4},         {eMapEventType::WeaponItem, 4}};

/// Every dreamland is climbed to its fifth step before the harder ones begin.
constexpr int kLastEasyStep = 5;

/// The newest step of the ladder, or the last one of all.
const Json& FindNewestStep(const Tables& tables, const Player& player) {
    // The last row stands unless some dreamland's recorded progress matches a row.
    const Json* newest = &tables.GetAll("dreamland_progress").back();
    int lowest = std::numeric_limits<int>::max();
    for (const Json& step : tables.GetAll("dreamland_progress")) {
        const auto open = player.Dreamlands.find(step.GetOr("dreamlandId", 0));
        const int progress = step.GetOr("progress", 0);
        if (open == player.Dreamlands.end() || open->second.Progress != progress) continue;
        // Steps up to the fifth all count as 5, and a tie keeps the earlier row. With dreamlands
        // at steps 6 and 3 the hardness is 6 and 5, so step 3 is played; with 2 and 4 the first in
        // the table is.
        const int hardness = std::max(progress, kLastEasyStep);
        if (hardness < lowest) newest = &step;
        lowest = std::min(lowest, hardness);
    }
    return *newest;
}

}  // namespace

// `body` is declared before `request`, so it exists when it is passed here. `player` refers to the
// request's own record, so whatever the handlers change shows in it at once.
ActivePlayer::ActivePlayer(Request& context)
    : request(context, body, ParseInt(context.GetPlayer().Id)), player(request.GetPlayer()) {
    AddFeatureRoutes(routes);
}

// The present is kept in `end`, because the loop uses `request.now` as its clock. The account is
// made to begin that many days ago. Ten days give twenty visits, the last one half a day before
// the end.
void ActivePlayer::Live(int days) {
    const std::int64_t end = request.now;
    player.CreateTime = end - days * kDay;
    for (request.now = player.CreateTime; request.now < end; request.now += kDay / kVisitsPerDay) {
        day = static_cast<int>((request.now - player.CreateTime) / kDay) + 1;
        // Dropping the flows here leaves only the last seven days in them. A shorter life does not
        // meet this moment and keeps its flows from the first visit.
        if (end - request.now == kDaysOfReport * kDay) {
            leaves.clear();
            goods.clear();
        }
        Visit();
    }
    request.now = end;
    CatchUp(request);
}

bool ActivePlayer::Ask(std::string_view name, Json asked) {
    // A handler may have changed part of the record before it refuses, so the whole of it is
    // copied for the way back.
    const Player before = player;
    body = std::move(asked);
    try {
        (*routes.Find(name))(request);
    } catch (const Refusal&) {
        // This overwrites the record in place, with all its lists and maps. Callers therefore loop
        // over copies of those they ask about, since even a refusal would disturb a loop over the
        // original.
        player = before;
        return false;
    }
    Count(name, before);
    return true;
}

// The range includes `last`, and refusals are ignored. Callers can offer every id without checking
// first which rewards are due; a `last` below `first` asks nothing.
void ActivePlayer::AskForEach(std::string_view name, const char* key, int first, int last) {
    for (int id = first; id <= last; ++id) Ask(name, Json::Object({{key, id}}));
}

void ActivePlayer::Count(std::string_view source, const Player& before) {
    // Gains and losses add up apart: +5 and then -3 give 5 gained and 3 spent, not 2 gained.
    const auto add = [](Flow& flow, int change) { (change > 0 ? flow.gained : flow.spent) += std::abs(change); };
    if (player.Diamond != before.Diamond) add(leaves[std::string(source)], player.Diamond - before.Diamond);
    std::map<int, int> changes;
    // Adding the new counts and subtracting the old ones covers items that are present on one side
    // only. A stack of 7 that has vanished comes out as -7.
    for (const auto& [id, stack] : player.Items) changes[id] += stack.Num;
    for (const auto& [id, stack] : before.Items) changes[id] -= stack.Num;
    for (const auto& [id, change] : changes) {
        const eGoodType type = GetGoodsType(request.tables, id);
        // Coins, normal items and drugs are listed under their own names; other goods are summed
        // by type, so all hero items share one line.
        const bool hasName = type == eGoodType::Coin || type == eGoodType::NormalItem || type == eGoodType::Drug;
        if (change != 0)
            add(goods[hasName ? request.tables.Get("item", id).Get<std::string>("name") : std::string(EnumName(type))],
                change);
    }
}

void ActivePlayer::Visit() {
    CatchUp(request);
    PlayRun();
    Claim();
    // Each visit plays one run, and the even ones are won, so goals are claimed right after a
    // victory.
    if (runs % kVisitsPerDay == 0) ClaimGoals();
    Study();
    Shop();
    VisitArena();
    // Comes last, so that it can use what the claims, the shop and the arena have brought.
    Grow();
}

void ActivePlayer::PlayRun() {
    const Json& step = FindNewestStep(request.tables, player);
    Run run{.dreamlandId = step.Get<int>("dreamlandId"),
            .step = step.GetOr("progress", 0),
            .star = step.GetOr("star", 1),
            .stamina = step.GetOr("ap", 0),
            .lastFloor = step.GetOr("floor", 1),
            .seed = request.now};
    run.weapons.assign(player.Teams.front().WeaponIds.begin(), player.Teams.front().WeaponIds.end());
    // Charged before the copy below is taken, so this step stays out of the flows of the run.
    Ledger(request).ChargeStamina(run.stamina);

    const Player before = player;
    // The first run is lost, the second won, and so on.
    const bool hasWon = ++runs % 2 == 0;
    SavedTeam team;
    // `floors` goes on across runs, so the cells of ten floors are spread evenly even when runs
    // are shorter.
    for (run.floor = 1; run.floor <= run.lastFloor; ++run.floor, ++floors) {
        run.looted.clear();
        int place = 0;
        const auto finish = [&](eMapEventType kind) {
            ++run.finished[kind];
            // Relies on the order of the enum: kinds from `Fighting` onwards are fights, and each
            // adds an entry to the team's list.
            const bool isFight = kind >= eMapEventType::Fighting;
            if (isFight) team.listWin.emplace_back();
            DropLoot(request, run, {.pos = {.X = place++}, .type = kind, .state = eMapEventState::FinishSusNoClick});
        };
        for (const auto& [kind, count] : kCellsOfTenFloors) {
            // Rounding down at both ends spreads the count without losing any. For 23 cells the
            // first four floors get 2, 2, 2 and 3, and ten floors get exactly 23. A count of 1
            // falls on the tenth floor.
            for (int i = count * floors / 10; i < count * (floors + 1) / 10; ++i) finish(kind);
        }
        // A lost run clears everything except the boss of its last floor.
        if (run.floor < run.lastFloor || hasWon) finish(eMapEventType::Boss);
    }
    // The loop leaves the floor one past the last, so it is set back before the settlement.
    run.floor = run.lastFloor;
    player.DreamlandData[1] = ToJsonText(team);
    Settle(request, run,
           {.Win = hasWon, .Heros = {player.Teams.front().HeroIds.begin(), player.Teams.front().HeroIds.end()}});
    // The saved team serves this settlement only and is cleared before the next run.
    player.DreamlandData = {};
    Count("runs", before);
}

std::string ActivePlayer::Describe() const {
    std::string text;
    for (const auto& [what, days] : reached) text += fmt::format("{}: days {}\n", what, fmt::join(days, ", "));
    for (const Flows* flows : {&goods, &leaves}) {
        for (const auto& [name, flow] : *flows) text += fmt::format("{}: +{} -{}\n", name, flow.gained, flow.spent);
    }
    const Json& step = FindNewestStep(request.tables, player);
    return text + fmt::format("{}:{}\n", step.Get<int>("dreamlandId"), step.GetOr("progress", 0));
}

void ActivePlayer::Claim() {
    // A copy, because each request may change the list of tasks or put the whole record back.
    for (const Bounty& bounty : std::vector(player.Tasks.Task))
        Ask(Require::FetchTaskReq, "FetchTaskId", bounty.TaskId);
    while (Ask(Require::FetchMailReq, "MailIndex", 0)) continue;
    // A run meets the mysterious man, who rewards the day, and the merchants who give the shop's tickets.
    Ask(Require::DreamlandSighInReq, "AwardType", 1);
    AskForEach(Require::GetGuideRewardReq, "RewardId", 1, kTickets);
}

void ActivePlayer::ClaimGoals() {
    const Tables& tables = request.tables;
    AskForEach(Require::LandAwardFetchReq, "TplId", 1, tables.GetHighestId("dreamland_progress"));
    AskForEach(Require::FetchDreamlandAwardReq, "AwardId", 1, tables.GetHighestId("dreamland_reward"));
    AskForEach(Require::FetchAchieveAwardReq, "AwardId", 1, tables.GetHighestId("achievement_awards"));
    // The highest level asked for is one less than the number of rows.
    AskForEach(Require::FetchVipGiftReq, "FetchLevel", 1, static_cast<int>(tables.GetAll("vip").size()) - 1);
    for (const auto& [id, story] : std::map(player.StoryInfo)) {
        if (story.Fetch == 0) Ask(Require::FetchStoryAwardReq, "StoryId", id);
    }
    Ask(Require::GetEventsReq);
    AskForEach(Require::SignInReq, "Day", 1, static_cast<int>(request.events.SignIn.Awards.size()));
    // These indices start at 0, unlike the days above. Without awards the range ends at -1 and
    // nothing is asked.
    AskForEach(Require::GetTotalConsumeAwardReq, "Index", 0, std::ssize(request.events.TotalConsume.Awards) - 1);
}

void ActivePlayer::Study() {
    Ask(Require::GetSteleReq);
    // The copy supplies only the places. The slot is looked up again below, after the fetch has
    // had its chance to change it.
    for (const auto& [place, before] : std::map(player.Stele)) {
        Ask(Require::FetchSteleReq, "SteleIndex", place);
        std::vector<int> free;
        const SteleSlot& slot = player.Stele.at(place);
        // The award is a card's fragment; taking the offset from its id gives the card to be
        // studied.
        const Json& card = request.tables.Get("card", slot.Award.Tid - kFragmentOffset);
        for (const auto& [heroId, hero] : player.Heroes) {
            // Looks at every slot, so heroes sent to an earlier place in this same loop are
            // already busy.
            const bool isBusy = std::ranges::any_of(
                player.Stele, [&](const auto& other) { return Contains(other.second.HeroList, heroId); });
            // Takes the first three suitable heroes in the order of the map; with fewer, the
            // request goes out with those there are.
            if (free.size() < kHeroesOfStudy && !isBusy && CanStudy(request.tables, heroId, card))
                free.push_back(heroId);
        }
        Ask(Require::StartSteleReq, Json::Object({{"SteleIndex", place}, {"HeroList", free}}));
    }
}

void ActivePlayer::Shop() {
    const auto buy = [&](int shop, int place) {
        return Ask(Require::ShopBuyReq, Json::Object({{"ShopType", shop}, {"ItemIdOrItemIndex", place}}));
    };
    // Each place is bought from until the server refuses.
    for (int advert = 0; advert < kAdvertsOfStore; ++advert) {
        while (buy(kDailyOffers, advert)) continue;
    }
    buy(kGiftPacks, kScrollPack);
    Ask(Require::GetShopInfoReq);
    // The copy keeps `offers` and `offer` valid while purchases change the shop.
    for (const auto& [counter, offers] : std::map(player.Shop.Offers)) {
        for (int place = 0; place < std::ssize(offers); ++place) {
            const Stack& offer = offers[place].BuyItem;
            const auto& heroes = player.Teams.front().HeroIds;
            const bool isFree = offers[place].IsAdds != 0;
            // Apart from free offers, only the souls of heroes in the first team are worth leaves.
            if (!isFree && !Contains(heroes, offer.Tid - kSoulOffset)) continue;
            // The price in the table is for one piece: 10 pieces at 30 cost 300.
            const int price = isFree ? 0 : offer.Num * request.tables.Get("item", offer.Tid).Get<int>("price");
            Ask(Require::ShopBuyReq, Json::Object({{"ShopType", counter},
                                                   {"ItemIdOrItemIndex", place},
                                                   {"UseItemId", kGoldLeaves},
                                                   {"UseItemNum", price}}));
        }
    }
    while (Ask(Require::BuyReelReq, "BuyType", 1)) continue;
    while (Ledger(request).Count(kScroll) > 0) {
        const std::vector<int>& cells = player.DrawHeroInfo.Pos;
        // Picks the first cell that still holds 0. From {4, 0, 0} that is position 1; with no zero
        // left it asks for position 0.
        const auto closed = std::ranges::find(cells, 0);
        Ask(Require::DrawReq, "Pos", closed == cells.end() ? 0 : static_cast<int>(closed - cells.begin()));
    }
}

void ActivePlayer::VisitArena() {
    // The opponents are refreshed before the first battle and after each accepted one, until a
    // battle is refused.
    Ask(Require::RefreshArenaInfoReq);
    while (Ask(Require::ArenaBattleReq, "TargetIndex", 0)) Ask(Require::RefreshArenaInfoReq);
    Ask(Require::ArenaShopBuyReq, "ShopId", kScrollOfArena);
}

void ActivePlayer::Grow() {
    std::array<int, 3>& worn = player.Teams.front().WeaponIds;
    for (const auto& [id, weapon] : player.Weapons) {
        if (!Contains(worn, id)) std::ranges::replace(worn, 0, id);
    }
    // Each kind of upgrade goods carries its target in its id, behind an offset. Upgrades repeat
    // until the first refusal, and each success notes the day.
    for (const auto& [id, stack] : std::map(player.Items)) {
        switch (GetGoodsType(request.tables, id)) {
            case eGoodType::HeroItem:
                while (Ask(Require::UpgradeHeroStarReq, "HeroId", id - kSoulOffset)) {
                    reached[fmt::format("hero {}", id - kSoulOffset)].push_back(day);
                }
                break;
            case eGoodType::CardItem:
                while (Ask(Require::UpgradeCardSraeReq, "CardId", id - kFragmentOffset)) {
                    reached[fmt::format("card {}", id - kFragmentOffset)].push_back(day);
                }
                break;
            case eGoodType::WeaponItem:
                while (Ask(Require::WeaponUpgradeReq, "WeaponId", id - kDrawingOffset)) {
                    reached[fmt::format("weapon {}", id - kDrawingOffset)].push_back(day);
                }
                break;
            default:
                break;
        }
    }
    for (const int heroId : player.Teams.front().HeroIds) OpenMeridians(heroId);
}

// Opens points in order until one is refused. Missing goods are crafted first, and the server
// decides whether they suffice.
void ActivePlayer::OpenMeridians(int heroId) {
    const Json& costs =
        request.tables.Get("meridian_consume", request.tables.Get("hero", heroId).Get<int>("merConsume"));
    const auto open = [&](int point) {
        // A point opened on an earlier day counts as success without a new entry, so each visit
        // passes over it and goes on where the last one stopped.
        if (player.Heroes.at(heroId).IsOpen(point)) return true;
        for (const Stack& cost : ReadGoods(costs[Hero::GetColumn(point)])) Craft(cost);
        if (!Ask(Require::ActiveMeridianReq, Json::Object({{"HeroId", heroId}, {"MeridianId", point}}))) return false;
        reached[fmt::format("meridians of {}", heroId)].push_back(day);
        return true;
    };
    // Two lines advance side by side, point `place` of the first and then its counterpart in the
    // second. A refusal in either stops both.
    int place = 0;
    while (place < Hero::kPointsOfLine && open(place) && open(place + Hero::kPointsOfLine)) ++place;
    // The last point is tried only when both lines are complete.
    if (place == Hero::kPointsOfLine) open(Hero::kLastPoint);
}

// Works down the recipes by recursion. Wanting 10 with 7 in the bag leaves 3 to make; at 2 of a
// material each, 6 are needed, and the inner call makes only what is lacking of those 6.
void ActivePlayer::Craft(const Stack& wanted) {
    const int missing = wanted.Num - Ledger(request).Count(wanted.Tid);
    const auto& recipes = request.tables.GetAll("formula");
    const auto recipe =
        std::ranges::find(recipes, wanted.Tid, [](const Json& row) { return ReadGoods(row["product"]).front().Tid; });
    // Ends the recursion, either because the bag holds enough or because no formula makes these
    // goods.
    if (missing <= 0 || recipe == recipes.end()) return;
    std::vector<std::array<int, 2>> materials;
    for (const char* column : {"material1", "material2", "material3"}) {
        for (Stack material : ReadGoods((*recipe)[column])) {
            material.Num *= missing;
            Craft(material);
            materials.push_back({material.Tid, material.Num});
        }
    }
    // Asked even when materials are still short; the refusal then leaves the bag as the inner
    // calls left it.
    Ask(Require::TransmuteReq, Json::Object({{"FormulaId", recipe->Get<int>("id")}, {"Items", materials}}));
}

}  // namespace selvarn::server
