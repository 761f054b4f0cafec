/*
 * Runs studies in which a player's heroes earn fragments of a card over time. A slot goes round in
 * a circle: it holds an offer, StartStudy gives it heroes and a finish time, and FetchStudy pays
 * the award and puts a new offer in its place. RefreshStudy skips to a new offer for gold leaves.
 * Each handler ends by sending the client all slots and the daily limit.
 */
#include <algorithm>

#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/rules/Studies.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

constexpr int kMostHeroes = 3;
/// Ends a study at once.
constexpr int kSteleBall = 17;
/// In gold leaves.
constexpr int kRefreshPrice = 10;
/// The client's countdown may be that many seconds ahead.
constexpr int kCountdownError = 1;

void SendStele(Request& request, const char* name) {
    const Player& player = request.GetPlayer();
    request.Send(name, Json::Object({{"Stele", player.Stele}, {"MaxSteleNum", player.SteleMaxNum}}));
}

// The reference points into the player's own data, so what callers write to it stays. A slot whose
// award has id 0 counts as absent.
SteleSlot& GetSlot(Request& request) {
    auto& slots = request.GetPlayer().Stele;
    const auto found = slots.find(request.body.Get<int>("SteleIndex"));
    if (found == slots.end() || found->second.Award.Tid == 0) throw Refusal("石碑上没有这一处");
    return found->second;
}

/// A new card takes the place of the last. The day's count stays.
void ReplaceStudy(Request& request, SteleSlot& slot) {
    // OfferStudy's result overwrites the whole slot, and StartStudy adds up these counts against
    // the limit.
    const int finished = slot.FinishNum;
    slot = OfferStudy(request, request.GetPlayer(), request.body.Get<int>("SteleIndex"));
    slot.FinishNum = finished;
}

bool IsStudying(const Player& player, int heroId) {
    return std::ranges::any_of(player.Stele,
                               [heroId](const auto& slot) { return Contains(slot.second.HeroList, heroId); });
}

void GetStele(Request& request) {
    CatchUp(request);
    SendStele(request, CallBack::GetSteleRes);
}

void StartStudy(Request& request) {
    CatchUp(request);
    const Player& player = request.GetPlayer();
    SteleSlot& slot = GetSlot(request);
    if (slot.IsBusy()) throw Refusal("正在参悟中");
    int studies = 0;
    // Running studies count as well as finished ones, so starting several at once cannot pass the
    // limit. With a limit of 3, two finished and one running already refuse a fourth.
    for (const auto& [place, each] : player.Stele) studies += each.FinishNum + (each.IsBusy() ? 1 : 0);
    if (studies >= player.SteleMaxNum) throw Refusal("今日参悟次数已用完");

    const auto heroes = request.body.Get<std::vector<int>>("HeroList");
    if (heroes.empty() || std::ssize(heroes) > kMostHeroes) throw Refusal("请选择武侠");
    const Json& card = request.tables.Get("card", slot.Award.Tid - kFragmentOffset);
    for (const int heroId : heroes) {
        if (!player.Heroes.contains(heroId)) throw Refusal("未拥有武侠");
        if (IsStudying(player, heroId)) throw Refusal("武侠正在参悟中");
        if (!CanStudy(request.tables, heroId, card)) throw Refusal("这位武侠无法参悟");
        // Entered at once, so that a hero named twice in the request is caught by IsStudying on
        // the second pass.
        slot.HeroList.push_back(heroId);
    }
    slot.Award.Num = kFragmentsPerHero * static_cast<int>(heroes.size());
    slot.Status = 1;
    slot.FinishTime = request.now + slot.SteleTime;
    SendStele(request, CallBack::StartSteleRes);
}

void FetchStudy(Request& request) {
    CatchUp(request);
    SteleSlot& slot = GetSlot(request);
    if (!slot.IsBusy()) throw Refusal("尚未开始参悟");
    Ledger ledger(request);
    // If the study ends at 1000, a fetch at 999 is free, while one at 998 needs the ball.
    if (slot.FinishTime > request.now + kCountdownError) {
        if (request.body.GetOr("FastFetch", 0) != 1) throw Refusal("尚未参悟完成");
        ledger.Charge({{.Tid = kSteleBall, .Num = 1}});
    }
    ledger.Award({slot.Award});
    // Must come before ReplaceStudy, which carries this count over and discards the award.
    ++slot.FinishNum;
    Raise(request.GetPlayer(), Achievement::SteleStudies, 1);
    ReplaceStudy(request, slot);
    SendStele(request, CallBack::FetchSteleRes);
}

void RefreshStudy(Request& request) {
    SteleSlot& slot = GetSlot(request);
    // A new offer would wipe out the heroes and finish time of a running study.
    if (slot.IsBusy()) throw Refusal("正在参悟，无法刷新");
    Ledger(request).Charge({{.Tid = kGoldLeaves, .Num = kRefreshPrice}});
    ReplaceStudy(request, slot);
    SendStele(request, CallBack::RefreshSteleRes);
}

}  // namespace

void AddSteleRoutes(Routes& routes) {
    routes.On(Require::GetSteleReq, GetStele);
    routes.On(Require::StartSteleReq, StartStudy);
    routes.On(Require::FetchSteleReq, FetchStudy);
    routes.On(Require::RefreshSteleReq, RefreshStudy);
}

}  // namespace selvarn::server
