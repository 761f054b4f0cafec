#include "client/dreamland/DreamMapMng.h"

#include "client/battle/BattleActorModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/floor/MapGenTool.h"

namespace selvarn {

void DreamMapMng::Init() {
    DreamBattleMng::Instance().Init();
    NotBuiltYet("the rest of DreamMapMng::Init");
}

bool DreamMapMng::OnDreaming() const { return bool(Info); }

void DreamMapMng::SetChangeAp(int ap) { changeAp = ap; }

int DreamMapMng::GetDreamId() const { return Info ? Info->Id : 0; }

void DreamMapMng::SetWantDreamId(int id) { wantId = id; }

void DreamMapMng::Enter(Shared<ISceneData>) { NotBuiltYet("DreamMapMng::Enter"); }

void DreamMapMng::Exit() { NotBuiltYet("DreamMapMng::Exit"); }

float DreamMapMng::GetDreamlandStar(int, int) {
    NotBuiltYet("DreamMapMng::GetDreamlandStar");
    return {};
}

void DreamMapMng::HopeEnterDream(const Shared<IDreamData>&) { NotBuiltYet("DreamMapMng::HopeEnterDream"); }

void DreamMapMng::CallBackInitDreamlandFloor(const Json&) { NotBuiltYet("DreamMapMng::CallBackInitDreamlandFloor"); }

void DreamMapMng::RealEnterDream(const Shared<CacheDreamlandMapData>&) { NotBuiltYet("DreamMapMng::RealEnterDream"); }

void DreamMapMng::LoadMapData(const Shared<CacheDreamlandMapData>&) { NotBuiltYet("DreamMapMng::LoadMapData"); }

void DreamMapMng::RefreshInfo() { NotBuiltYet("DreamMapMng::RefreshInfo"); }

void DreamMapMng::EnterMapSelect() { NotBuiltYet("DreamMapMng::EnterMapSelect"); }

void DreamMapMng::ClearInfo() { NotBuiltYet("DreamMapMng::ClearInfo"); }

void DreamMapMng::EnterDreamUpdateInfo() { NotBuiltYet("DreamMapMng::EnterDreamUpdateInfo"); }

void DreamMapMng::ShowApChange() { NotBuiltYet("DreamMapMng::ShowApChange"); }

std::string DreamMapMng::CheckGuideInfo(const std::string&) {
    NotBuiltYet("DreamMapMng::CheckGuideInfo");
    return {};
}

void DreamMapMng::CheckGuideBossId(const Shared<CacheDreamlandMapData>&) {
    NotBuiltYet("DreamMapMng::CheckGuideBossId");
}

int DreamMapMng::GetNpcBossId(std::string_view) {
    NotBuiltYet("DreamMapMng::GetNpcBossId");
    return {};
}

void DreamMapMng::SetNpcBossId(const Shared<CacheDreamlandMapData>&, int) { NotBuiltYet("DreamMapMng::SetNpcBossId"); }

Shared<DreamInfo> DreamMapMng::GetData() const {
    NotBuiltYet("DreamMapMng::GetData");
    return {};
}

Shared<MapGenTool> DreamMapMng::GenTool() const {
    NotBuiltYet("DreamMapMng::GenTool");
    return {};
}

const MapCells& DreamMapMng::GetMapInfo() const { return mapTool->DicMapInfo(); }

const MapCells& DreamMapMng::GetAllItemData() const { return mapTool->DicMapInfo(); }

Shared<MapItemData> DreamMapMng::GetMapItemData(const MapItemPos&) const {
    NotBuiltYet("DreamMapMng::GetMapItemData");
    return {};
}

MapItemPos DreamMapMng::GetStartPos() const {
    NotBuiltYet("DreamMapMng::GetStartPos");
    return {};
}

Shared<MapItemData> DreamMapMng::GetEndPointData() const {
    NotBuiltYet("DreamMapMng::GetEndPointData");
    return {};
}

int DreamMapMng::GetTopOffset(int) const {
    NotBuiltYet("DreamMapMng::GetTopOffset");
    return {};
}

int DreamMapMng::GetBottomOffset(int) const {
    NotBuiltYet("DreamMapMng::GetBottomOffset");
    return {};
}

int DreamMapMng::GetEdgeInfo(const MapItemPos&, eMapDir) const {
    NotBuiltYet("DreamMapMng::GetEdgeInfo");
    return {};
}

Shared<CacheDreamlandMapData> DreamMapMng::GetDreamMapData() const {
    NotBuiltYet("DreamMapMng::GetDreamMapData");
    return {};
}

std::string DreamMapMng::GetDreamMapJsonData() const {
    NotBuiltYet("DreamMapMng::GetDreamMapJsonData");
    return {};
}

void DreamMapMng::RefreshMapData() { NotBuiltYet("DreamMapMng::RefreshMapData"); }

bool DreamMapMng::IsLastFloor() const {
    NotBuiltYet("DreamMapMng::IsLastFloor");
    return {};
}

bool DreamMapMng::IsWinDream() const {
    NotBuiltYet("DreamMapMng::IsWinDream");
    return {};
}

void DreamMapMng::RequireEnterNextFloor() { NotBuiltYet("DreamMapMng::RequireEnterNextFloor"); }

void DreamMapMng::RealNextFloor() { NotBuiltYet("DreamMapMng::RealNextFloor"); }

void DreamMapMng::NextFloorInfoAdd() { NotBuiltYet("DreamMapMng::NextFloorInfoAdd"); }

void DreamMapMng::TitleInfo(std::string_view) { NotBuiltYet("DreamMapMng::TitleInfo"); }

Ref<MapSelectUICtr> DreamMapMng::GetUI() const {
    NotBuiltYet("DreamMapMng::GetUI");
    return {};
}

void DreamMapMng::UpdateUIInfo() { NotBuiltYet("DreamMapMng::UpdateUIInfo"); }

void DreamMapMng::DoFade(bool) { NotBuiltYet("DreamMapMng::DoFade"); }

void DreamMapMng::MapEventClick(const Shared<MapItemData>&, int) { NotBuiltYet("DreamMapMng::MapEventClick"); }

void DreamMapMng::EventClick(eMapEventType) { NotBuiltYet("DreamMapMng::EventClick"); }

void DreamMapMng::MoveDreamlandUICtr() { NotBuiltYet("DreamMapMng::MoveDreamlandUICtr"); }

void DreamMapMng::DreamlandMoveEnd() { NotBuiltYet("DreamMapMng::DreamlandMoveEnd"); }

void DreamMapMng::EventStart(eMapEventType) { NotBuiltYet("DreamMapMng::EventStart"); }

std::string DreamMapMng::GetMapEventUIName(eMapEventType) {
    NotBuiltYet("DreamMapMng::GetMapEventUIName");
    return {};
}

void DreamMapMng::CancelMapEvent() { NotBuiltYet("DreamMapMng::CancelMapEvent"); }

void DreamMapMng::FinishMapEvent(const MapItemPos&, eMapEventState, bool, bool) {
    NotBuiltYet("DreamMapMng::FinishMapEvent");
}

void DreamMapMng::SaveCubeInfo(const Shared<MapItemData>&) { NotBuiltYet("DreamMapMng::SaveCubeInfo"); }

void DreamMapMng::CallBackSetDreamlandOpInfoRes(const Json&) {
    NotBuiltYet("DreamMapMng::CallBackSetDreamlandOpInfoRes");
}

Ref<MapItemUICtr> DreamMapMng::GetItemByMapEventType(eMapEventType) const {
    NotBuiltYet("DreamMapMng::GetItemByMapEventType");
    return {};
}

Shared<BattleInitData> DreamMapMng::StartBattling(const Shared<MapItemData>&) {
    NotBuiltYet("DreamMapMng::StartBattling");
    return {};
}

void DreamMapMng::NpcDealMapAffix(const Shared<BattleActorModel>& npc) const { npc->AddMaxHp(GetMapAffixValue(1)); }

void DreamMapMng::BattleWin(const Shared<MapItemData>&, int) { NotBuiltYet("DreamMapMng::BattleWin"); }

Ref<KSkelNormalCtr> DreamMapMng::InsTaskPeople(std::string_view) const {
    NotBuiltYet("DreamMapMng::InsTaskPeople");
    return {};
}

void DreamMapMng::AddSkel(const Shared<TplHero>&) { NotBuiltYet("DreamMapMng::AddSkel"); }

void DreamMapMng::AddSkel(const Shared<DreamHeroModel>&) { NotBuiltYet("DreamMapMng::AddSkel"); }

void DreamMapMng::AddSkel(const Ref<KSkelPeopleCtr>&) { NotBuiltYet("DreamMapMng::AddSkel"); }

void DreamMapMng::UpdateSkelPos() { NotBuiltYet("DreamMapMng::UpdateSkelPos"); }

void DreamMapMng::ShowOrHideSkel(bool) { NotBuiltYet("DreamMapMng::ShowOrHideSkel"); }

void DreamMapMng::ClearSkel() { NotBuiltYet("DreamMapMng::ClearSkel"); }

Vec2 DreamMapMng::GetBBPos(bool, int) const {
    if (OnDreaming()) NotBuiltYet("DreamMapMng::GetBBPos");
    return {};
}

bool DreamMapMng::IsNeedSaveHuoBan() {
    NotBuiltYet("DreamMapMng::IsNeedSaveHuoBan");
    return {};
}

void DreamMapMng::CheckSaveHuoBan() { NotBuiltYet("DreamMapMng::CheckSaveHuoBan"); }

void DreamMapMng::MeetHuoBan() { NotBuiltYet("DreamMapMng::MeetHuoBan"); }

void DreamMapMng::FinishHuoBan() { NotBuiltYet("DreamMapMng::FinishHuoBan"); }

std::vector<int> DreamMapMng::AddHuoBan() {
    NotBuiltYet("DreamMapMng::AddHuoBan");
    return {};
}

void DreamMapMng::HuoBanAnimInfo(const std::vector<int>&) { NotBuiltYet("DreamMapMng::HuoBanAnimInfo"); }

std::string DreamMapMng::GetAddHuoBanInfo() {
    NotBuiltYet("DreamMapMng::GetAddHuoBanInfo");
    return {};
}

void DreamMapMng::EndDreamGame(bool, bool) { NotBuiltYet("DreamMapMng::EndDreamGame"); }

void DreamMapMng::CallBackEndDreamlandRes(const Json&) { NotBuiltYet("DreamMapMng::CallBackEndDreamlandRes"); }

void DreamMapMng::CheckShowEndDreamland() { NotBuiltYet("DreamMapMng::CheckShowEndDreamland"); }

void DreamMapMng::AddExtraItem(const Shared<JosnDreamlandReward>&) { NotBuiltYet("DreamMapMng::AddExtraItem"); }

void DreamMapMng::EndDreamland(const Shared<CacheDreamlandMapData>&) { NotBuiltYet("DreamMapMng::EndDreamland"); }

void DreamMapMng::CheckDreamTutorial(int) { NotBuiltYet("DreamMapMng::CheckDreamTutorial"); }

eTplType DreamMapMng::GetTutorialType(int) {
    NotBuiltYet("DreamMapMng::GetTutorialType");
    return {};
}

void DreamMapMng::RealBackGame(int) { NotBuiltYet("DreamMapMng::RealBackGame"); }

void DreamMapMng::DealAgainGame(const Shared<CacheDreamlandMapData>&) { NotBuiltYet("DreamMapMng::DealAgainGame"); }

void DreamMapMng::AgainGame(const Shared<CardModel>&, const Shared<EquipModel>&, int) {
    NotBuiltYet("DreamMapMng::AgainGame");
}

}  // namespace selvarn
