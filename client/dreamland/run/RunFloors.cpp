// The floor that `DreamMapMng` is on, and the change to the next.

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

constexpr int kFoodPerFloor = 4;
// The wait after each fade in IeFade, including the last one in the queue.
constexpr float kFadeStepSeconds = 1.2f;

}  // namespace

// Info doubles as the sign that a run is on, so whoever clears or sets it also switches this
// answer.
bool DreamMapMng::OnDreaming() const { return bool(Info); }

Shared<DreamInfo> DreamMapMng::GetData() const { return Info; }

int DreamMapMng::GetDreamId() const { return Info ? Info->Id : 0; }

Shared<MapGenTool> DreamMapMng::GenTool() const { return mapTool; }

const MapCells& DreamMapMng::GetMapInfo() const { return mapTool->DicMapInfo(); }

const MapCells& DreamMapMng::GetAllItemData() const { return GetMapInfo(); }

Shared<MapItemData> DreamMapMng::GetMapItemData(const MapItemPos& pos) const {
    // The position is looked up first, so a place off the floor gives null instead of reaching
    // GetItemData.
    return mapTool && GetMapInfo().Contains(pos) ? mapTool->GetItemData(pos) : nullptr;
}

MapItemPos DreamMapMng::GetStartPos() const { return mapTool->GetStartPos(); }

Shared<MapItemData> DreamMapMng::GetEndPointData() const { return mapTool->GetEndData(); }

int DreamMapMng::GetTopOffset(int row) const { return MapGenTool::GetTopOffest(row); }

int DreamMapMng::GetBottomOffset(int row) const { return MapGenTool::GetBottomOffest(row); }

int DreamMapMng::GetEdgeInfo(const MapItemPos& pos, eMapDir dir) const { return mapTool->GetEdageInfo(pos, dir); }

Shared<CacheDreamlandMapData> DreamMapMng::GetDreamMapData() const {
    std::vector<Shared<CacheOpInfo>> cells;
    for (const auto& [pos, cell] : GetMapInfo()) cells.push_back(MakeShared<CacheOpInfo>(*cell));
    const auto record = MakeShared<CacheDreamlandMapData>();
    record->SetMap(*Info);
    record->SetOp(std::move(cells));
    return record;
}

std::string DreamMapMng::GetDreamMapJsonData() const { return ToJsonText(GetDreamMapData()); }

void DreamMapMng::RefreshMapData() {
    const bool heroesOnly = HaveMapAffixValue(MapAffix::kHeroesOnly);
    // Info must already describe the floor wanted, as both branches generate from it.
    if (mapTool) return mapTool->ResetMapInfo(Info, heroesOnly);
    mapTool = MakeShared<MapGenTool>();
    mapTool->Init(Info, heroesOnly);
}

bool DreamMapMng::IsLastFloor() const {
    const auto step =
        TplDreamlandProgress::GetTpl(Info->Id, GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(Info->Id));
    // The account's progress is read anew at each call, so the answer can change while CurFloor
    // stays the same.
    return !step || Info->CurFloor >= step->floor;
}

bool DreamMapMng::IsWinDream() const { return mapTool->GetEndPointOpen() && IsLastFloor(); }

void DreamMapMng::RequireEnterNextFloor() {
    // A won run has raised the account's progress, so while its end screen waits for the loot to land, the last floor
    // may no longer look like the last.
    if (IsChangingFloor() || AwaitsEnd() || ending.reply) return;
    // The order matters: NextFloor moves Info on, RefreshMapData generates the cells from it, and
    // the request then carries that new floor. The run has thus moved on locally before the server
    // answers, while food and healing wait for RealNextFloor.
    Info->NextFloor();
    RefreshMapData();
    KNetMng::Instance().RequireInfo(KNetName::Require::InitDreamlandFloorReq,
                                    Json::Object({{"DreamInfo", GetDreamMapJsonData()}}), true);
    phase = Phase::NextFloorAsked;
}

void DreamMapMng::RealNextFloor() {
    // The gains come before SaveDreamlandPlayerJson so that the saved team includes them. An altar
    // effect limited to the current floor is dropped before the save too, or it would be stored
    // for the next floor.
    NextFloorInfoAdd();
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    if (team.effects.GetAltarArea() == ePowerArea::Cur) team.effects.SetAltarEffect(eMapEventEffectType::None);
    team.EnterDream(Info->Id);
    team.SaveDreamlandPlayerJson();
    if (uiCtr) uiCtr->EnterNextFloor();
}

void DreamMapMng::NextFloorInfoAdd() {
    // Food is given even where the affix forbids healing. A talent number of 2 makes it 4 + 2 = 6.
    ChangeFoodWithAnim(kFoodPerFloor + GamePlayerMng::Instance().talents.GetAltarEffectNum(eMapEventEffectType::Lan),
                       kFlyToMap);
    if (HaveMapAffixValue(MapAffix::kNoHealingBetweenFloors)) return;
    // FullHp is called for its effect as well as its answer, which is negated here: -30 shows as a
    // gain of 30, and 0 shows nothing. The affix has to return above this line to keep the health
    // as it was.
    const int healed = -DreamPlayerMng::Instance().numbers.FullHp();
    if (healed > 0) ChangeCurHpWithAnim(healed, kFlyToMap);
}

void DreamMapMng::TitleInfo(std::string_view) {
    if (!IsChangingFloor()) return;
    const std::string title = I18n::GetText("少年步入") + Info->GetDreamName() + I18n::GetText("第") +
                              std::to_string(Info->CurFloor) + I18n::GetText("层");
    // The action stays empty until the tutorial is over, so during it the title appears without
    // starting a fade.
    Action<> fadeIn;
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kOver) fadeIn = {this, [this] { DoFade(true); }};
    DialogMng::Instance().ShowInfo(title, fadeIn);
}

Ref<MapSelectUICtr> DreamMapMng::GetUI() const { return uiCtr; }

void DreamMapMng::UpdateUIInfo() {
    if (uiCtr) uiCtr->UpdateInfo();
}

void DreamMapMng::DoFade(bool show) {
    que.push_back(show);
    // One routine serves the whole queue. A fade asked for while it runs is only appended, and the
    // loop picks it up in its turn.
    if (!cor.IsRunning()) cor = StartRoutine(IeFade());
}

Routine DreamMapMng::IeFade() {
    // Waiting a frame lets requests made together gather first. If DoFade(false) and DoFade(true)
    // are called in one frame, the first plays in the next frame and the second 1.2 seconds later.
    co_await NextFrame();
    while (!que.empty()) {
        const bool show = que.front();
        que.pop_front();
        // Tested at each step, since the screen can go away during the wait. The queue still
        // empties without it.
        if (uiCtr) uiCtr->DoFade(show);
        co_await Seconds(kFadeStepSeconds);
    }
}

}  // namespace selvarn
