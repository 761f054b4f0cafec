#pragma once

#include <string>
#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonPlayerModel;
class JsonTeamModel;

/// The teams that the account's heroes form.
class PlayerTeams {
public:
    void UpdateArmyHero(std::vector<Shared<JsonTeamModel>> teams);
    /// Fills every team that has a leader up with the companions.
    void CheckArmyInfo();
    /// By position in the record, not by `Index`. Throws beyond the end.
    Shared<JsonTeamModel> GetTeam(int position) const;
    /// The hero ids of the team with that `Index`.
    std::vector<int> GetArmyHeros(int index) const;
    /// Those of all teams that have a leader, one team after the other.
    std::vector<int> GetArmyHeroIds() const;
    /// What the player is told on giving a team the same weapon twice.
    static std::string strWarming();

private:
    friend class GamePlayerMng;
    explicit PlayerTeams(const Shared<JsonPlayerModel>& record);

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
