/*
 * Stores the account's teams and fills the free slots of those with a leader with companions.
 * `UpdateArmyHero` does both, so lists read afterwards can hold companion ids beside the heroes'.
 * A team counts as led when its first slot holds an id.
 */
#include "client/game/player/PlayerTeams.h"

#include <algorithm>

#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The companions take the slots from the number of heroes on, even when an empty slot lies before a hero.
void FillWithCompanions(std::vector<int>& heroIds) {
    // For {7, 0, 0} the count is 1, so the companions go into slots 1 and 2 as far as there are
    // companions and room.
    auto slot = std::ranges::count_if(heroIds, [](int id) { return id > 0; });
    for (const int companion : JsonTeamModel::huobanId) {
        if (slot >= JsonTeamModel::MaxHeroCount) return;
        // The count cannot exceed the size, so growing by one slot at a time is enough to keep the
        // write below in range.
        if (slot == std::ssize(heroIds)) heroIds.emplace_back();
        heroIds[slot++] = companion;
    }
}

}  // namespace

PlayerTeams::PlayerTeams(const Shared<JsonPlayerModel>& record) : model(record) {}

void PlayerTeams::UpdateArmyHero(std::vector<Shared<JsonTeamModel>> teams) {
    model->Teams = std::move(teams);
    CheckArmyInfo();
}

void PlayerTeams::CheckArmyInfo() {
    for (const auto& team : model->Teams) {
        if (team && !team->HeroIds.empty() && team->HeroIds.front() > 0) FillWithCompanions(team->HeroIds);
    }
}

Shared<JsonTeamModel> PlayerTeams::GetTeam(int position) const {
    const auto& teams = model->Teams;
    // Only the position is checked; the entry returned may itself be null.
    if (!HasIndex(teams, position)) {
        throw Error("the account has {} teams, and none at position {}", teams.size(), position);
    }
    return teams[position];
}

std::vector<int> PlayerTeams::GetArmyHeros(int index) const {
    for (const auto& team : model->Teams) {
        if (team && team->Index == index) return team->HeroIds;
    }
    return {};
}

std::vector<int> PlayerTeams::GetArmyHeroIds() const {
    std::vector<int> heroIds;
    for (const auto& team : model->Teams) {
        if (!team || team->HeroIds.empty() || team->HeroIds.front() == 0) continue;
        // The whole list is copied, with its companions and the zeros of its empty slots.
        std::ranges::copy(team->HeroIds, std::back_inserter(heroIds));
    }
    return heroIds;
}

std::string PlayerTeams::strWarming() { return I18n::GetText("无法携带重复神兵"); }

}  // namespace selvarn
