#pragma once

#include "client/core/Singleton.h"
#include "client/dreamland/DreamEnums.h"

namespace selvarn {

/// The hero team while a dreamland run is in progress.
class DreamPlayerMng : public Singleton<DreamPlayerMng> {
public:
    /// The fights that this run has finished.
    int GetFightingCount() const;
    eFoodType GetFoodType() const;
    /// Whether the team's cards are paid with inner energy rather than rage.
    bool GetIsMpFaction() const;
    int GetMaxHp() const;
    /// The health that the run began with.
    int GetStartHp() const;

    /// What one point of rage is worth in inner energy.
    static constexpr int MpIsApPower = 4;

private:
    friend Singleton;
    DreamPlayerMng() = default;
};

}  // namespace selvarn
