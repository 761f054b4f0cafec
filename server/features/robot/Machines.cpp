// A machine's star, and the heroes whose war souls it carries.

#include <algorithm>
#include <span>

#include "engine/base/Lists.h"
#include "server/features/robot/RobotFeatures.h"
#include "server/robot/MachineRules.h"
#include "server/robot/Pieces.h"
#include "server/rules/Ledger.h"
#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {
namespace {

// The fields of a request that places or removes a war soul.
constexpr int kPlace = 1, kRemove = 2;
constexpr int kMain = 1, kMinor = 2;

/// Costs what both the reached star and the next one take.
void RaiseStar(Request& request) {
    Machine& machine = request.GetPlayer().Machine;
    if (request.body.Get<int>("MachineId") != machine.MainMachine) throw Refusal("没有这台机关甲");
    int& star = machine.GetStar();
    if (star >= Machine::kHighestStar) throw Refusal("已达最高星级");
    int cost = 0;
    for (const int row : {star, star + 1}) cost += request.tables.Get("upgrade_star", row).GetOr("hero", 0);
    Ledger(request).Charge({{kStarItemOffset + machine.MainMachine, cost}});
    ++star;
    RenewNumbers(request);
    request.Send(CallBack::UpgradeMachineStarRes, Json::Object({{"MachineId", machine.MainMachine}, {"Star", star}}));
}

/// A hero becomes a war soul once the rewards of all his stories have been taken.
bool HasFinishedStories(const Player& player, const Json& hero) {
    const auto stories = hero.Get<std::vector<int>>("story");
    return !stories.empty() && std::ranges::all_of(stories, [&](int id) {
        const auto story = player.StoryInfo.find(id);
        return story != player.StoryInfo.end() && story->second.Fetch == 1;
    });
}

/// Into the first free slot.
void PlaceSoul(Request& request, std::span<int> open, int heroId, bool isMain) {
    const Player& player = request.GetPlayer();
    if (!player.Heroes.contains(heroId)) throw Refusal("没有这位武侠");
    const Json& hero = request.tables.Get("hero", heroId);
    if (!HasFinishedStories(player, hero)) throw Refusal("请先完成他的全部故事");
    if (isMain && hero.GetOr("robotSkill", 0) < 1) throw Refusal("他没有战魂技能");
    const Machine& machine = player.Machine;
    if (Contains(machine.Hero1, heroId) || Contains(machine.Hero2, heroId)) throw Refusal("他已经上阵");
    const auto free = std::ranges::find(open, 0);
    if (free == open.end()) throw Refusal("没有空闲的战魂位");
    *free = heroId;
}

/// The client shows no hero after an empty slot, so the others move up.
void RemoveSoul(std::span<int> slots, int heroId) {
    const auto slot = std::ranges::find(slots, heroId);
    if (heroId < 1 || slot == slots.end()) throw Refusal("他没有上阵");
    std::rotate(slot, slot + 1, slots.end());
    slots.back() = 0;
}

void ChangeSouls(Request& request) {
    Machine& machine = request.GetPlayer().Machine;
    const int heroId = request.body.Get<int>("HeroId");
    const int kind = request.body.Get<int>("HeroType");
    if (kind != kMain && kind != kMinor) throw Refusal("没有这种战魂位");
    const bool isMain = kind == kMain;
    const std::span<int> slots = isMain ? std::span<int>(machine.Hero1) : std::span<int>(machine.Hero2);
    const int change = request.body.Get<int>("SetType");
    if (change == kPlace) {
        const int open = isMain ? CountMainSouls(machine.Level) : CountMinorSouls(machine.Level);
        PlaceSoul(request, slots.first(open), heroId, isMain);
    } else if (change == kRemove) {
        RemoveSoul(slots, heroId);
    } else {
        throw Refusal("请求有误");
    }
    RenewNumbers(request);
    request.Send(CallBack::SetMachineHeroRes, Json::Object({{"Result", 1}, {"Machine", machine}}));
}

}  // namespace

void AddMachineRoutes(Routes& routes) {
    OnMachine(routes, Require::UpgradeMachineStarReq, RaiseStar);
    OnMachine(routes, Require::SetMachineHeroReq, ChangeSouls);
}

}  // namespace selvarn::server
