/*
 * Keeps the cells of the run's present floor in one MapGenTool, generates them from the DreamInfo
 * that DreamMapMng holds, and turns them into records for the server and the account.
 * RefreshMapData or LoadMapData has to come first, because most readers use mapTool without a
 * check. Once an event ends, FinishMapEvent sets its state and SaveCubeInfo opens the neighbours
 * and sends the changed cells. The account's own copy of the floor is replaced only when the reply
 * reaches CallBackSetDreamlandOpInfoRes.
 */
#include "client/dreamland/run/RunFloor.h"

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

/// The row of the encounter that suits the team's character; 0 for a hero who has none.
int ChooseEncounter(const TplNpc& hero) {
    const auto suits = [](int eventId) { return DreamPlayerMng::Instance().heroes.CharSuit(eventId); };
    // The hidden encounter goes before the listed ones, but only if it suits. With hiddenEvent 0
    // and events 11 and 12, of which only 12 suits, the answer is 12. If neither suits, it is 11,
    // the first of the list.
    if (hero.hiddenEvent >= 1 && suits(hero.hiddenEvent)) return hero.hiddenEvent;
    if (const auto found = std::ranges::find_if(hero.events, suits); found != hero.events.end()) return *found;
    return hero.events.empty() ? 0 : hero.events.front();
}

}  // namespace

Shared<MapGenTool> RunFloor::GenTool() const { return mapTool; }

const MapCells& RunFloor::GetMapInfo() const { return mapTool->DicMapInfo(); }

const MapCells& RunFloor::GetAllItemData() const { return GetMapInfo(); }

Shared<MapItemData> RunFloor::GetMapItemData(const MapItemPos& pos) const {
    // The test of mapTool must stay in front, since GetMapInfo dereferences it. Callers rely on
    // the null for positions off the floor.
    return mapTool && GetMapInfo().Contains(pos) ? mapTool->GetItemData(pos) : nullptr;
}

MapItemPos RunFloor::GetStartPos() const { return mapTool->GetStartPos(); }

Shared<MapItemData> RunFloor::GetEndPointData() const { return mapTool->GetEndData(); }

int RunFloor::GetTopOffset(int row) const { return MapGenTool::GetTopOffest(row); }

int RunFloor::GetBottomOffset(int row) const { return MapGenTool::GetBottomOffest(row); }

int RunFloor::GetEdgeInfo(const MapItemPos& pos, eMapDir dir) const { return mapTool->GetEdageInfo(pos, dir); }

Shared<MapItemData> RunFloor::GetItemByMapEventType(eMapEventType type) const {
    if (!DreamMapMng::Instance().GetScreen().HasMap()) return {};
    for (const auto& [pos, cell] : GetMapInfo()) {
        const Shared<MapEventData>& event = cell->EventData;
        if (!event || event->IsClosed()) continue;
        // Fighting stands for a group of types and is asked of the table, while another kind has
        // to match exactly. Closed events have been passed over by now, so a caller gets a cell
        // only once it is open.
        if (type == eMapEventType::Fighting ? TplMapEvent::IsFighting(event->Type) : event->Type == type) return cell;
    }
    return {};
}

bool RunFloor::IsLastFloor() const {
    const DreamInfo& run = *DreamMapMng::Instance().Info;
    const auto step =
        TplDreamlandProgress::GetTpl(run.Id, GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(run.Id));
    // An account without a progress row counts as being on the last floor. With a row whose floor
    // is 3, floor 2 is not the last, but 3 and 4 are.
    return !step || run.CurFloor >= step->floor;
}

bool RunFloor::IsWinDream() const { return mapTool->GetEndPointOpen() && IsLastFloor(); }

void RunFloor::RefreshMapData() {
    const DreamMapMng& run = DreamMapMng::Instance();
    const bool heroesOnly = run.GetAffixes().HaveMapAffixValue(MapAffix::kHeroesOnly);
    // The tool is reset rather than replaced, so a pointer handed out by GenTool goes on showing
    // the present floor.
    if (mapTool) return mapTool->ResetMapInfo(run.Info, heroesOnly);
    mapTool = MakeShared<MapGenTool>();
    mapTool->Init(run.Info, heroesOnly);
}

void RunFloor::LoadMapData(const Shared<CacheDreamlandMapData>& map) {
    // Info has to be replaced before RefreshMapData, which generates the floor from it. The saved
    // cells can be laid over only after that, as they are looked up by position among the
    // generated ones.
    DreamMapMng::Instance().Info = MakeShared<DreamInfo>(map);
    RefreshMapData();
    for (const Shared<CacheOpInfo>& saved : map->opInfo) {
        const Shared<MapItemData> cell = saved ? GetMapItemData(saved->pos) : nullptr;
        // A null entry, or one whose position the generated floor lacks, is skipped and the rest
        // still load.
        if (!cell) continue;
        cell->LoadData(*saved);
        // A valid altar marks the start and a valid boss the end. Both are set before DesignPath
        // runs on the finished floor.
        if (saved->valid && saved->type == eMapEventType::Altar) mapTool->SetStartPos(saved->pos);
        if (saved->valid && saved->type == eMapEventType::Boss) mapTool->SetEndPos(saved->pos);
    }
    mapTool->DesignPath();
}

Shared<CacheDreamlandMapData> RunFloor::GetDreamMapData() const {
    std::vector<Shared<CacheOpInfo>> cells;
    for (const auto& [pos, cell] : GetMapInfo()) cells.push_back(MakeShared<CacheOpInfo>(*cell));
    const auto record = MakeShared<CacheDreamlandMapData>();
    record->SetMap(*DreamMapMng::Instance().Info);
    record->SetOp(std::move(cells));
    return record;
}

std::string RunFloor::GetDreamMapJsonData() const { return ToJsonText(GetDreamMapData()); }

void RunFloor::SettleEncounter(const MapEventData& event) {
    const Shared<MapBattteInfo>& battle = event.BattleInfo;
    // An encounter once chosen stays, even if the team has changed by the next visit. When no row
    // is found, EventMap stays unset and the next call tries again.
    if (!battle || battle->EventMap) return;
    Shared<TplMapEvent> row;
    if (event.Type == eMapEventType::MainHero)
        row = TplMapEvent::GetTpl(ChooseEncounter(*TplNpc::GetTpl(battle->npcId)));
    if (event.Type == eMapEventType::RangeHero) row = TplMapEvent::GetTpl(static_cast<int>(eMapEventType::RangeHero));
    if (row) battle->SetEventMap(row);
}

void RunFloor::FinishMapEvent(const MapItemPos& pos, eMapEventState state, EventEnd end) {
    const Shared<MapItemData> cell = GetMapItemData(pos);
    // The state must be set before SaveCubeInfo, which copies the cell into the request. Without a
    // cell, nothing is sent for the map, but the team is still saved.
    if (cell && cell->EventData) end.addCount ? cell->EventData->FinshEvent(state) : cell->EventData->SetState(state);
    SaveCubeInfo(cell);
    DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    const DreamMapMng& run = DreamMapMng::Instance();
    if (end.quit && run.OnDreaming()) run.GetScreen().CancelMapEvent();
}

void RunFloor::SaveCubeInfo(const Shared<MapItemData>& cell) {
    // For a cell without IsSendServer the neighbours stay closed too, as the opening happens only
    // on the way to the request.
    if (!cell || !cell->IsSendServer) return;
    std::vector changed{MakeShared<CacheOpInfo>(*cell)};
    for (const auto& [dir, pos] : cell->GetRealNeighbours()) {
        const Shared<MapItemData> neighbour = mapTool->GetItemData(pos);
        if (!neighbour->EventData || !neighbour->EventData->IsClosed()) continue;
        // The state changes before the copy is made, so that the server receives the neighbour as
        // opened. With three neighbours, one closed, one open and one without an event, two
        // records go out: the cell itself and the one just opened.
        neighbour->SetEventState(eMapEventState::Opened);
        changed.push_back(MakeShared<CacheOpInfo>(*neighbour));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::SetDreamlandOpInfoReq,
                                    Json::Object({{"OpInfo", ToJsonText(changed)}}), true);
}

void RunFloor::CallBackSetDreamlandOpInfoRes(const Json& reply) {
    // A reply without a Result reads as 0 and so counts as a failure. A reply that arrives after
    // the run has ended is dropped, because writing the floor needs Info.
    if (!DreamMapMng::Instance().OnDreaming() || reply.GetOr("Result", 0) != 1) return;
    // The whole floor is written as it stands now, including what has changed since the request
    // was sent.
    GamePlayerMng::Instance().dreamlands.SetDreamlandMap(GetDreamMapJsonData());
}

void RunFloor::BattleWin(const Shared<MapItemData>& cell, int curHp) {
    if (!cell || !cell->EventData || !cell->EventData->BattleInfo) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，少侠试试重启Selvarn？"));
    }
    const Shared<MapBattteInfo> battle = cell->EventData->BattleInfo;
    // Health is stored before the victory is shown. The event's state is not touched here, so the
    // cell is finished and saved only by a separate call of FinishMapEvent.
    DreamPlayerMng::Instance().numbers.SetCurHp(curHp);
    DreamMapMng::Instance().GetScreen().ShowVictory(cell);
    if (DreamPlayerMng::Instance().effects.GetAltarEffect() == eMapEventEffectType::FinshEventGetFood)
        DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Food, 1, GainStyle::FloatNumber);
    DreamPlayerMng::Instance().history.DefeatNpc(battle);
}

}  // namespace selvarn
