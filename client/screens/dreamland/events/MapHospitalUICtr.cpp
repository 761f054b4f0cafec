/*
 * Sells treatments and keeps the cell open after each one. Init builds the options once,
 * SelectClick leaves or passes the choice through DealSus to Apply, and FinishTreatment shows the
 * same options again.
 */
#include "client/screens/dreamland/events/MapHospitalUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

}  // namespace

SELVARN_COMPONENT(MapHospitalUICtr);

void MapHospitalUICtr::Init() {
    MapEventUICtr::Init();
    const auto map = GetEventRow(eMapEventType::Hospital);
    datas = {GetSelecData(map->choice1, map->price1, map->result1, ""), GetSelecData("", map->price2, map->result2, ""),
             MakeOption(Effect::Raoguoqu, map->choice3)};
}

void MapHospitalUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    UpdateSelectItem(datas);
}

void MapHospitalUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::Raoguoqu) return LeaveCell(false);
    // DealSus decides whether the treatment goes ahead. If it refuses, nothing is applied and no
    // use is counted.
    if (DealSus(option)) Apply(option, GainStyle::FlyToStrip, {this, &MapHospitalUICtr::FinishTreatment});
}

void MapHospitalUICtr::FinishTreatment(const std::string& message) {
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_addhp);
    // Counted before the options are shown again, so that they are drawn with this treatment
    // already included and not with the state before it.
    CountUse();
    KMoveInfoMng::Instance().ShowInfo(message);
    UpdateSelectItem(datas);
}

}  // namespace selvarn
