#pragma once

#include <string>

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class PartyNumbers;

/// The food and the gold of a run's team.
class PartySupplies {
public:
    PartySupplies(const Shared<CacheDreamlandPlayerData>& record, PartyNumbers& numbers);

    /// Takes nothing when there is too little. Eating heals by the player's talent.
    bool ChangeFood(int change);
    /// Brings `GetFoodState` up to date.
    void CheckFoodType();
    /// A negative amount is ignored.
    void SetCurFood(int food);
    /// The sign of `amount` does not count, nor does it in `EnoughGold`.
    bool EnoughFood(int amount) const;
    int GetFood() const;
    /// What the runs of that dreamland eat.
    static eFoodType GetFoodOf(int dreamId);
    eFoodType GetFoodType() const;
    /// The name of that kind.
    std::string GetFoodDesc() const;
    /// 1 while the team is starving, else 0.
    int GetFoodState() const;
    void OpFoodState(int state);
    /// The food that a step costs.
    int GetCutFood() const;
    void OpFoodCutNum(int amount, eChange how = eChange::Add);

    /// Takes nothing when there is too little.
    bool ChangeGold(int change);
    bool EnoughGold(int amount) const;
    int GetGold() const;

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
    PartyNumbers& numbers;
};

}  // namespace selvarn
