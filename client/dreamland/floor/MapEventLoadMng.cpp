/*
 * Keeps one prototype event for each kind, read from the table by `Init`, and hands out copies of
 * them. Kinds of fight that have no row get their prototype on first request.
 */
#include "client/dreamland/floor/MapEventLoadMng.h"

#include "client/dreamland/floor/MapEventData.h"
#include "client/i18n/I18n.h"
#include "client/tables/TplTool.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/Log.h"

namespace selvarn {

void MapEventLoadMng::Init() {
    dicAllEvent.clear();
    InitMapEventData();
}

void MapEventLoadMng::InitMapEventData() {
    for (const auto& row : TplTool::Instance().GetTplDatas(eTplType::MapEvent)) {
        const auto event = MakeShared<MapEventData>(*row.As<TplMapEvent>());
        // `emplace` leaves an existing entry alone, so the first row of a kind wins.
        dicAllEvent.emplace(event->Type, event);
    }
}

Shared<MapEventData> MapEventLoadMng::GetDate(eMapEventType type) {
    if (!dicAllEvent.contains(type)) {
        if (!TplMapEvent::IsFighting(type)) {
            Log::Error(I18n::GetText("没有类型: ") + EnumName(type) + I18n::GetText("的事件数据"));
            return {};
        }
        dicAllEvent[type] = MakeShared<MapEventData>(TplMapEvent(ToInt(type), EnumName(type), type));
    }
    // A copy, so that what a cell does to its event leaves the prototype unchanged.
    return MakeShared<MapEventData>(*dicAllEvent.at(type));
}

}  // namespace selvarn
