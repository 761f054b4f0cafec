#include "server/rules/Upkeep.h"

#include <algorithm>
#include <utility>

#include "client/net/KNetName.h"
#include "server/Request.h"
#include "server/rules/Bounties.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "server/rules/GiftPacks.h"
#include "server/rules/Ledger.h"
#include "server/rules/MachineUpkeep.h"
#include "server/rules/Points.h"
#include "server/rules/Studies.h"

namespace selvarn::server {
namespace {

/// A dreamland's goals, and then the number of entries.
constexpr int kDreamlandCounters = kGoalsPerDreamland + 1;
constexpr int kMostExpiredMaps = 50;

template <class T>
void Grow(std::vector<T>& list, int length) {
    if (std::ssize(list) < length) list.resize(length);
}

/// In a list that has the entry of id n at position n - 1.
template <class T>
int GetFirstMissingId(const std::vector<T>& list) {
    return static_cast<int>(list.size()) + 1;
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

void GrowSpecialOffers(const Tables& tables, Player& player) {
    for (int id = GetFirstMissingId(player.SpecialShopInfo); id <= tables.GetHighestId("store_special"); ++id) {
        const Json* offer = tables.Find("store_special", id);
        if (!offer) offer = tables.Find("store_special", id - kAdvertShiftInSG);
        player.SpecialShopInfo.push_back(offer ? offer->GetOr("num", 0) : 0);
    }
}

void GrowStoreLists(const Tables& tables, Player& player) {
    Grow(player.TopUpInfo, tables.GetHighestId("topup"));
    Grow(player.Vip.VipFetch, static_cast<int>(tables.GetAll("vip").size()));
    Grow(player.GiftPackShopInfo, tables.GetHighestId("giftpack"));
    GrowSpecialOffers(tables, player);
}

/// The client hides an expired map. It stays for a while even so, as the clock may have been wrong.
void DropOldMaps(Player& player, std::int64_t now) {
    const auto isExpired = [now](const TreasureMap& map) { return map.Time < now; };
    auto surplus = std::ranges::count_if(player.Maps, isExpired) - kMostExpiredMaps;
    std::erase_if(player.Maps, [&](const TreasureMap& map) { return isExpired(map) && surplus-- > 0; });
}

/// Whether it is the player's first visit today.
bool RenewDay(const Context& context, Player& player, Ledger& ledger) {
    const std::int64_t today = DayOf(context.now);
    player.CanSignIn = player.SignInDay == today ? 0 : 1;
    if (std::exchange(player.SpecialShopDay, today) == today) return false;

    player.SpecialShopInfo.clear();
    GrowSpecialOffers(context.tables, player);
    player.Ap.LeanRefill = false;
    player.PotionsToday = 0;
    player.Energy.BuyEnergyNum = 0;
    player.Expedition.ResetNum = Expedition::kResetsPerDay;
    for (auto& [place, slot] : player.Stele) slot.FinishNum = 0;
    Raise(player, Achievement::DaysPlayed, 1);
    DeliverGiftPacks(context, player, ledger);
    return true;
}

/// An account that was made while the clock was ahead ages from now on. But perhaps it is the clock that is behind:
/// once that is put right, the account must be no older for it.
void PullBackCreation(Player& player, std::int64_t now) {
    std::int64_t& ahead = player.CreateTimeAhead;
    if (player.CreateTime > now) ahead = std::max(ahead, std::exchange(player.CreateTime, now));
    if (ahead > 0 && ahead <= now) player.CreateTime = std::exchange(ahead, 0);
}

/// A clock that was ahead has left times which would keep things shut until then. None lies further ahead than it would
/// if the thing had been done now. Those of stamina and weapons are seen to by `Recover`.
void PullBackTimes(const Context& context, Player& player) {
    const auto pullBack = [](std::int64_t& time, std::int64_t latest) { time = std::min(time, latest); };
    PullBackCreation(player, context.now);
    pullBack(player.Tasks.RefreshTime, context.now);
    for (auto& [place, slot] : player.Stele) pullBack(slot.FinishTime, context.now + slot.SteleTime);
    for (const Json& pack : context.tables.GetAll("giftpack")) {
        pullBack(player.GiftPackShopInfo.at(pack.Get<int>("id") - 1).RenewalDay, GetRenewalDay(context, pack));
    }
}

bool Update(const Context& context, Player& player, Ledger ledger) {
    GrowLists(context.tables, player);
    PullBackTimes(context, player);
    RenewGiftPacks(context, player);
    const bool isNewDay = RenewDay(context, player, ledger);
    RefillBounties(context, player);
    OfferStudies(context, player);
    player.AchievePoint = CountAchievementPoints(context.tables, player);
    ledger.Recover();
    return isNewDay;
}

}  // namespace

void BringUpToDate(const Context& context, Player& player) {
    if (player.Energy.MaxNum == 0) player.Energy = context.start.energy;
    DropOldMaps(player, context.now);
    Update(context, player, Ledger(context, player));
    BringMachineUpToDate(context, player);
}

void CatchUp(Request& request) {
    const Player& player = request.GetPlayer();
    if (!Update(request, request.GetPlayer(), Ledger(request))) return;
    TellStore(request);
    request.Send(KNetName::CallBack::ChangeAPRes, Json::Object({{"AP", player.Ap}}));
    request.Send(KNetName::CallBack::ChangeEnergyRes, Json::Object({{"Energy", player.Energy}}));
    if (player.Expedition.RefreshTime > 0)
        request.Send(KNetName::CallBack::GetExpeditionRes, Json::Object({{"Expedition", player.Expedition}}));
}

bool IsNewDay(Request& request) { return request.GetPlayer().SpecialShopDay != DayOf(request.now); }

void TellStore(Request& request) {
    const Player& player = request.GetPlayer();
    request.Send(KNetName::CallBack::SpecialShopRes, Json::Object({{"Info", player.SpecialShopInfo}}));
    request.Send(KNetName::CallBack::GiftPackShopRes, Json::Object({{"Info", player.GiftPackShopInfo}}));
}

void GrowLists(const Tables& tables, Player& player) {
    Grow(player.Achievement, static_cast<int>(tables.GetAll("achievement").size()));
    Grow(player.AchieveFetch, tables.GetHighestId("achievement_awards"));
    GrowDreamlandLists(tables, player);
    GrowStoreLists(tables, player);
}

}  // namespace selvarn::server
