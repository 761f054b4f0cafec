/*
 * Sells a rest that cuts the heroes' skill cooldowns, or lets the team walk on. The two options
 * are built once from the tent's row and shown again for each cell, because the price is worked
 * out from the bound cell's own count of uses. Neither answer ends the cell for good.
 */
#include "client/screens/dreamland/events/MapEventTentUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// Longer than any skill's cooldown.
constexpr int kRestRounds = 100;

}  // namespace

SELVARN_COMPONENT(MapEventTentUICtr);

void MapEventTentUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::Tent);
    strDesc = map->choice1;
    allInfo = {MakeOption(Effect::TentSure, strDesc), MakeOption(Effect::Raoguoqu, map->choice2)};
    // The column needs at least three numbers, as at() throws on a shorter one.
    allInfo[0]->SetUseInfo(eMapEventUseType::Gold, map->price1.at(1), map->price1.at(2));
}

Ref<Node> MapEventTentUICtr::GetGoInfo() const { return goInfo; }

Ref<Node> MapEventTentUICtr::GetMoveGo() const { return goMove; }

void MapEventTentUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(allInfo);
}

void MapEventTentUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(false);
    // The price is taken here, before the rest; on a shortage the message is already shown and the
    // screen stays open.
    if (!DealSus(option)) return;
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_btnskilleffect);
    DreamPlayerMng::Instance().heroes.CutSkillCutCd(kRestRounds);
    LeaveCell(true);
    KMoveInfoMng::Instance().ShowInfo(strDesc);
}

}  // namespace selvarn
