/*
 * Reads and writes single fields of the saved record, so there is no second copy to keep in step.
 * The altar's effect and its area are set independently: changing one leaves the other as it was.
 */
#include "client/dreamland/party/PartyEffects.h"

#include "client/dreamland/SavedRun.h"

namespace selvarn {

PartyEffects::PartyEffects(const Shared<CacheDreamlandPlayerData>& record) : playerData(record) {}

void PartyEffects::SetAltarEffect(eMapEventEffectType effect) {
    if (playerData) playerData->baseInfo->SpeicalEffect = effect;
}

void PartyEffects::SetAltarEffect(ePowerArea area) {
    if (playerData) playerData->baseInfo->Area = area;
}

eMapEventEffectType PartyEffects::GetAltarEffect() const {
    return playerData ? playerData->baseInfo->SpeicalEffect : eMapEventEffectType::None;
}

ePowerArea PartyEffects::GetAltarArea() const { return playerData ? playerData->baseInfo->Area : ePowerArea::None; }

int PartyEffects::GetAutoCard() const { return playerData ? playerData->nexCardId : 0; }

void PartyEffects::SetAutoCard(int scriptId) {
    if (playerData) playerData->nexCardId = scriptId;
}

int PartyEffects::GetExtraBuffStack() const { return playerData ? playerData->extraBuffStack : 0; }

void PartyEffects::OpExtraBuff(int stacks, eChange how) {
    // With 2 stacks, adding 3 gives 5 and setting 3 gives 3. A negative number lowers the stacks,
    // with no floor at 0.
    if (playerData) playerData->extraBuffStack = how == eChange::Set ? stacks : GetExtraBuffStack() + stacks;
}

}  // namespace selvarn
