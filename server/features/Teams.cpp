#include <algorithm>

#include "server/features/Features.h"

namespace selvarn::server {
namespace {

/// Whether each slot is empty, or holds something that the player owns and that no other slot holds.
template <class Slots, class Owned>
bool AreOwnedAndDistinct(const Slots& slots, const Owned& owned) {
    return std::ranges::all_of(
        slots, [&](int id) { return id == 0 || (owned.contains(id) && std::ranges::count(slots, id) == 1); });
}

bool AreValid(const std::vector<Team>& teams, const Player& player) {
    const auto isValid = [&](const Team& team) {
        return AreOwnedAndDistinct(team.HeroIds, player.Heroes) && AreOwnedAndDistinct(team.WeaponIds, player.Weapons);
    };
    return std::ranges::equal(teams, player.Teams, {}, &Team::Index, &Team::Index) &&
           std::ranges::all_of(teams, isValid);
}

/// The client has changed its own teams already, so a change that is turned down is answered with the true ones too.
void SetTeam(Request& request) {
    Player& player = request.GetPlayer();
    auto teams = request.body.Get<std::vector<Team>>("Team");
    if (AreValid(teams, player)) {
        player.Teams = std::move(teams);
    } else {
        request.Warn("队伍有误");
    }
    request.Send(CallBack::SetTeamRes, Json::Object({{"Team", player.Teams}}));
}

}  // namespace

void AddTeamRoutes(Routes& routes) { routes.On(Require::SetTeamReq, SetTeam); }

}  // namespace selvarn::server
