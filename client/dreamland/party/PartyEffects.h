#pragma once

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
enum class ePowerArea;

/// What a run's events have left on its team for the battles and the events to come.
class PartyEffects {
public:
    explicit PartyEffects(const Shared<CacheDreamlandPlayerData>& record);

    /// The altar's blessing, and whether it lasts for the floor or for the run.
    void SetAltarEffect(eMapEventEffectType effect);
    void SetAltarEffect(ePowerArea area);
    eMapEventEffectType GetAltarEffect() const;
    ePowerArea GetAltarArea() const;

    /// The effect script that the next battle opens with, or 0.
    int GetAutoCard() const;
    void SetAutoCard(int scriptId);
    /// The stacks that every burn and freeze gains in this run.
    int GetExtraBuffStack() const;
    void OpExtraBuff(int stacks, eChange how = eChange::Add);

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
};

}  // namespace selvarn
