/*
 * Picks kinds of events by weight and makes the events themselves. `Init` sets the base weights,
 * `Reset` copies them for a floor and adds the main heroes, and every successful draw then lowers
 * the weight of its kind in that copy. `Reset` must therefore come before a floor's draws, or they
 * go on from the weights of the last one.
 */
#include "client/dreamland/floor/MapEventGenMng.h"

#include <algorithm>

#include "client/core/tools/SeededRandom.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace selvarn {
namespace {

constexpr float kWeightPerMainHero = 0.5f;

}  // namespace

void MapEventGenMng::Init() {
    dicNowRangeInfo.Clear();
    InitBaseRange();
}

void MapEventGenMng::InitBaseRange() {
    using enum eMapEventType;
    dicBaseRange = {{Fighting, 1.0f},   {RangeHero, 1.0f},   {BusinessPeople, 1.0f}, {Corpse, 2.0f},
                    {Tent, 1.0f},       {TreasureBox, 1.5f}, {ForgetWater, 1.0f},    {Cave, 2.0f},
                    {MysteryMan, 1.0f}, {Oblivion, 1.0f},    {HeTong, 1.0f}};
}

void MapEventGenMng::Reset(int heroLength) {
    dicNowRangeInfo = dicBaseRange;
    // The base weights lack this kind, so it is set here: three main heroes weigh 1.5.
    dicNowRangeInfo.Set(eMapEventType::MainHero, static_cast<float>(heroLength) * kWeightPerMainHero);
}

eMapEventType MapEventGenMng::RangeEvent(const Shared<SeededRandom>& random) {
    float sum = 0;
    for (const auto& [type, weight] : dicNowRangeInfo) sum += weight;
    const float point =
        random ? static_cast<float>(random->NextDouble() * static_cast<double>(sum)) : sum * Random::Range(0.0f, 1.0f);

    float total = 0;
    for (auto& [type, weight] : dicNowRangeInfo) {
        total += weight;
        // Equality moves on, so a kind of weight 0 is never picked. With fresh weights the first
        // sums are 1, 2, 3 and 5, so a point of 3.2 picks `Corpse`, whose weight then falls from 2
        // to 1.
        if (point >= total) continue;
        // The floor of 0 keeps the sums from falling: `TreasureBox` goes from 1.5 to 0.5 and then
        // to 0.
        weight = std::max(weight - 1, 0.0f);
        return type;
    }
    Log::Error(I18n::GetText("没有随机到事件"));
    return eMapEventType::None;
}

Shared<MapEventData> MapEventGenMng::RangeEventInfo(const Shared<SeededRandom>& random) {
    eMapEventType type = RangeEvent(random);
    // The rejected draw has already taken this kind's weight from 1 to 0, so it cannot come up
    // again before the next `Reset`.
    while (type == eMapEventType::HeTong && DreamPlayerMng::Instance().history.ShowedHeTong())
        type = RangeEvent(random);
    return GetEvent(type);
}

Shared<MapEventData> MapEventGenMng::GetEvent(eMapEventType type) const {
    if (type == eMapEventType::Altar) return getAltarEvent();
    if (TplMapEvent::IsFighting(type)) {
        // Fights are built here without asking the catalogue, which gives them their translated
        // name.
        return MakeShared<MapEventData>(TplMapEvent(ToInt(type), KLangeage::TranMapEventTypeToStr(type), type));
    }
    const auto event = MapEventLoadMng::Instance().GetDate(type);
    if (event) event->SetAllSelect();
    return event;
}

Shared<MapEventData> MapEventGenMng::getAltarEvent() const {
    return MapEventLoadMng::Instance().GetDate(eMapEventType::Altar);
}

}  // namespace selvarn
