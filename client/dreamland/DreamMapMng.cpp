#include "client/dreamland/DreamMapMng.h"

#include <array>

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/BlackMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// Of each dreamland, at one star.
constexpr std::array<float, TplDreamland::MaxDreamlandId> kEasyFactors = {0.4f, 0.6f, 0.9f, 1.2f, 1.5f, 1.8f};
constexpr int kDefaultBoss = 1;
/// The scene's bundles fill half of the loading bar.
constexpr int kLoadingScale = 2;

/// The server's time, in tenths of a microsecond since the year 1.
std::int64_t NowInTicks() {
    constexpr std::int64_t kSecondsBefore1970 = 62'135'596'800;
    constexpr std::int64_t kTicksPerSecond = 10'000'000;
    return (KApp::GetNowTimeLong() + kSecondsBefore1970) * kTicksPerSecond;
}

bool InTutorial() { return KGuideManager::Instance().GetCurProgress() < GuideStage::kOver; }

bool IsBossCell(const Shared<CacheOpInfo>& cell) {
    return cell && cell->valid && cell->type == eMapEventType::Boss && cell->battleInfo;
}

bool IsKnownCell(const Shared<CacheOpInfo>& cell) {
    if (!cell || !cell->valid) return true;
    if (TplMapEvent::IsFighting(cell->type)) return cell->battleInfo && TplNpc::GetTpl(cell->battleInfo->npcId);
    return Contains(EnumValues<eMapEventType>(), cell->type);
}

/// Those of a lost attempt, or else the team's without its empty seats.
std::vector<int> GetRunHeroes(const IDreamData& request) {
    if (!request.nowHeros.empty()) return request.nowHeros;
    std::vector<int> ids = GamePlayerMng::Instance().teams.GetArmyHeros(request.TeamIndex);
    std::erase(ids, 0);
    return ids;
}

/// The heroes whose figures a new run may show.
std::vector<int> GetHeroesToLoad(const IDreamData& request) {
    std::vector<int> ids = GetRunHeroes(request);
    if (std::ssize(ids) < JsonTeamModel::MaxHeroCount) {
        ids.insert(ids.end(), JsonTeamModel::huobanId.begin(), JsonTeamModel::huobanId.end());
    }
    if (DreamMapMng::IsNeedSaveHuoBan()) ids.push_back(TplNpc::GetTpl(KGuideManager::firstFightingNpcId[0])->heroId);
    return ids;
}

}  // namespace

void DreamMapMng::Init() {
    MapEventLoadMng::Instance().Init();
    MapEventGenMng::Instance().Init();
    MapEquipGenMng::Instance().Init();
    MapFoodGenMng::Instance().Init();
    KPoolSingleton::Instance().Init();
    DreamBattleMng::Instance().Init();

    // The replies to entering and to saving the team carry nothing; that they arrive lifts the wait overlay.
    const KNetMng::Handler ignore(this, [](const Json&) {});
    KNetMng& net = KNetMng::Instance();
    net.OpEvent(KNetName::CallBack::EnterDreamlandRes, ignore, false);
    net.OpEvent(KNetName::CallBack::SetDreamlandPlayerInfoRes, ignore, false);
    net.OpEvent(KNetName::CallBack::InitDreamlandFloorRes, {this, &DreamMapMng::CallBackInitDreamlandFloor}, false);
    net.OpEvent(KNetName::CallBack::SetDreamlandOpInfoRes, {this, &DreamMapMng::CallBackSetDreamlandOpInfoRes}, false);
    net.OpEvent(KNetName::CallBack::EndDreamlandRes, {this, &DreamMapMng::CallBackEndDreamlandRes}, false);
    net.OpEvent(KNetName::CallBack::WarningRes, {this, &DreamMapMng::CallBackWarning}, false);
    net.OpEvent(KNetName::CallBack::GetServerTimeRes, {this, &DreamMapMng::LeaveRefusedRun}, false);
    // A new login begins at the menu, and waits for nothing that was asked before it.
    net.OpEvent(KNetName::CallBack::LoginRes, {this, [this](const Json&) { ending = {}; }}, false);
}

void DreamMapMng::Enter(Shared<ISceneData> data) {
    ClearInfo();
    const Shared<IDreamData> request = data.As<IDreamData>();
    if (request) phase = Phase::Loading;
    KResourceMng::Instance().LoadScenesRes(eSceneType::Dream, {this, [this, request] { Preload(request); }},
                                           kLoadingScale);
}

void DreamMapMng::Preload(const Shared<IDreamData>& request) {
    if (request) {
        const Action<> start(this, [this, request] {
            LoadingMng::Instance().StartLoading(false);
            HopeEnterDream(request);
        });
        LoadDreamMap(request->Id, GetHeroesToLoad(*request), start);
    } else {
        const auto map = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
        const auto team = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
        if (!IsKnownFloor(map) || !team) return LeaveUnreadableRun();
        // Read anew, because a reconnection may replace both texts meanwhile.
        const Action<> resume(this, [this] { RealEnterDream(GamePlayerMng::Instance().dreamlands.GetDreamlandMap()); });
        LoadDreamMap(map->dreamlandId, team->GetHeros(), resume);
    }
}

void DreamMapMng::Exit() {
    // The battle goes first, because it has borrowed the team's figures.
    DreamBattleMng::Instance().End(true);
    ClearInfo();
    Time::SetScale(1);
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound);
}

void DreamMapMng::ClearInfo() {
    phase = Phase::Underway;
    visit = {};
    ending = {};
    changeAp = 0;
    for (Frames* frames : {&infoSkillBtn, &infoPetFind, &infoBossFind, &infoNextFloor}) frames->clear();
    Info = nullptr;
    uiCtr = nullptr;
    ClearSkel();
    ClearAnimInfo();
    DreamPlayerMng::Instance().End();
    KPoolSingleton::Instance().End();
}

float DreamMapMng::GetDreamlandStar(int dreamId, int star) {
    if (star != 1 || dreamId < 1 || dreamId > std::ssize(kEasyFactors)) return static_cast<float>(star);
    return kEasyFactors[dreamId - 1];
}

void DreamMapMng::SetNextSeed(std::int64_t seed) { nextSeed = seed; }

void DreamMapMng::HopeEnterDream(const Shared<IDreamData>& data) {
    const float difficulty = data->Map ? static_cast<float>(data->Map->Star) : GetDreamlandStar(data->Id, data->Star);
    std::int64_t seed = nextSeed ? (*nextSeed)++ : NowInTicks();
    if (data->Map) seed = data->Map->Seed;
    if (data->Daily) seed = data->Daily->Seed;
    Info = MakeShared<DreamInfo>(data, difficulty, seed);

    GamePlayerMng& account = GamePlayerMng::Instance();
    std::vector<int> heroIds = GetRunHeroes(*data);
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun &&
        std::ssize(heroIds) < JsonTeamModel::MaxHeroCount) {
        heroIds.push_back(JsonTeamModel::huobanId[0]);
    }
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    team.Init(account.model->Name, heroIds, Info);
    team.EnterDream(data->Id);
    RefreshMapData();

    const std::string mapText = CheckGuideInfo(GetDreamMapJsonData());
    const std::string teamText = team.GetPlayerDataJson();
    account.dreamlands.SetDreamlandPlayer(teamText);
    phase = Phase::Starting;
    KNetMng::Instance().RequireInfo(KNetName::Require::EnterDreamlandReq,
                                    Json::Object({{"DreamlandType", data->Type},
                                                  {"Tid", data->Id},
                                                  {"MapIndex", std::max(account.bag.GetMapIndex(data->Map), 0)},
                                                  {"TeamIndex", data->TeamIndex},
                                                  {"DreamInfo", mapText},
                                                  {"PlayerInfo", teamText}}),
                                    true);
    // No window opens before the answer, and the loading screen has covered or closed any offer to reconnect.
    KApp::Instance().RepeatConnectionDialog();
}

void DreamMapMng::CallBackInitDreamlandFloor(const Json& reply) {
    GamePlayerMng::Instance().dreamlands.SetDreamlandMap(reply["DreamInfo"].ToText());
    if (OnDreaming()) OpenSavedFloor();
}

void DreamMapMng::CallBackWarning(const Json&) {
    // A refused floor leaves the team on the one before.
    if (phase == Phase::NextFloorAsked) return RefreshInfo();
    if (!AwaitsFloor()) return;
    // The warning may be a late answer to something that was asked in the menu. Replies come in order, so the run has
    // been refused only if the answer to one more request arrives before its floor.
    phase = Phase::MaybeRefused;
    KNetMng::Instance().RequireInfo(KNetName::Require::GetServerTimeReq, {}, false);
}

void DreamMapMng::LeaveRefusedRun(const Json&) {
    if (phase != Phase::MaybeRefused) return;
    phase = Phase::Starting;
    KApp::Instance().EnterScene(eSceneType::Game);
}

bool DreamMapMng::AwaitsFloor() const {
    return phase == Phase::Starting || phase == Phase::MaybeRefused || phase == Phase::NextFloorAsked;
}

bool DreamMapMng::IsChangingFloor() const { return phase == Phase::NextFloorAsked || phase == Phase::NextFloorOpening; }

void DreamMapMng::OpenSavedFloor() {
    if (AwaitsFloor()) phase = IsChangingFloor() ? Phase::NextFloorOpening : Phase::Greeting;
    if (IsChangingFloor()) {
        BlackMng::Instance().Show(true);
        RealNextFloor();
    }
    const Action<> covered(this, [this] {
        if (!OnDreaming()) return;
        RealEnterDream(GamePlayerMng::Instance().dreamlands.GetDreamlandMap());
        if (IsChangingFloor()) DoFade(false);
    });
    const Action<> clear(this, [this] {
        TitleInfo({});
        if (IsChangingFloor()) phase = Phase::Underway;
    });
    BlackMng::Instance().Hide(covered, clear);
}

void DreamMapMng::RealEnterDream(const Shared<CacheDreamlandMapData>& map) {
    if (!RestoreRun(map)) return LeaveUnreadableRun();
    EnterMapSelect();
    EnterDreamUpdateInfo();
    LoadingMng::Instance().HideLoading();

    if (IsNeedSaveHuoBan()) {
        CheckSaveHuoBan();
    } else if (phase == Phase::Greeting) {
        MeetHuoBan();
    } else {
        if (!AddHuoBan().empty()) KEventSingleton::RunEvent(ePlayerProperty::Hp);
        ShowOrHideSkel(false);
    }
    ShowApChange();
}

bool DreamMapMng::IsKnownFloor(const Shared<CacheDreamlandMapData>& map) {
    return map && TplDreamland::GetTpl(map->dreamlandId) && TplFloor::GetTpl(map->floor) &&
           std::ranges::all_of(map->opInfo, IsKnownCell);
}

bool DreamMapMng::RestoreRun(const Shared<CacheDreamlandMapData>& map) {
    const auto saved = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    const auto isOwned = [](int heroId) { return bool(GamePlayerMng::Instance().heroes.GetHero(heroId)); };
    if (!IsKnownFloor(map) || !saved || std::ranges::none_of(saved->GetHeros(), isOwned)) return false;
    try {
        CheckGuideBossId(map);
        DreamPlayerMng::Instance().Init(saved);
        LoadMapData(map);
        return true;
    } catch (const Error& error) {
        Log::Error("the saved run cannot be restored: {}", error.what());
        return false;
    }
}

void DreamMapMng::LeaveUnreadableRun() {
    ClearInfo();
    // Not at once: the loader that has called may have more to do for this scene.
    CallAfter(0, {this, [] {
                      LoadingMng::Instance().HideLoading();
                      KApp::Instance().EnterScene(eSceneType::Game);
                      KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，请重试"));
                  }});
}

void DreamMapMng::LoadMapData(const Shared<CacheDreamlandMapData>& map) {
    Info = MakeShared<DreamInfo>(map);
    RefreshMapData();
    for (const Shared<CacheOpInfo>& saved : map->opInfo) {
        const Shared<MapItemData> cell = saved ? GetMapItemData(saved->pos) : nullptr;
        if (!cell) continue;
        cell->LoadData(*saved);
        if (saved->valid && saved->type == eMapEventType::Altar) mapTool->SetStartPos(saved->pos);
        if (saved->valid && saved->type == eMapEventType::Boss) mapTool->SetEndPos(saved->pos);
    }
    mapTool->DesignPath();
}

void DreamMapMng::OpenStage() {
    DreamlandUICtr = KUISingleton::Instance().OpenWindow(KUIName_Dream::DreamlandUICtr).As<selvarn::DreamlandUICtr>();
    DreamlandUICtr->InitMapInfo(Info->DreamlandInfo());
}

void DreamMapMng::EnterMapSelect() {
    visit.isOpen = false;
    OpenStage();
    // The map asks for itself while it opens.
    uiCtr = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapSelectUICtr).As<MapSelectUICtr>();
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::MapSelectUICtr);
}

void DreamMapMng::EnterDreamUpdateInfo() {
    using enum ePlayerProperty;
    for (const ePlayerProperty property : {Gold, Food, Ap, Mp, Atk, Def, Hp}) KEventSingleton::RunEvent(property);
}

void DreamMapMng::SetChangeAp(int ap) { changeAp = ap; }

void DreamMapMng::ShowApChange() {
    if (changeAp < 0) KMoveInfoMng::Instance().ShowApInfo(std::exchange(changeAp, 0));
}

std::string DreamMapMng::CheckGuideInfo(const std::string& map) {
    const std::string fixed = InTutorial() ? KGuideManager::Instance().GetMapData() : "";
    if (fixed.empty()) return map;
    guideNpcId = GetNpcBossId(fixed);
    return fixed;
}

void DreamMapMng::CheckGuideBossId(const Shared<CacheDreamlandMapData>& map) {
    if (!InTutorial()) return;
    guideNpcId = GetNpcBossId(KGuideManager::Instance().GetMapData());
    SetNpcBossId(map, guideNpcId);
}

int DreamMapMng::GetNpcBossId(std::string_view map) {
    const auto record = GamePlayerMng::Instance().dreamlands.TranMapInfo(map);
    if (!record) return kDefaultBoss;
    const auto last = std::find_if(record->opInfo.rbegin(), record->opInfo.rend(), IsBossCell);
    return last == record->opInfo.rend() ? kDefaultBoss : (*last)->battleInfo->npcId;
}

void DreamMapMng::SetNpcBossId(const Shared<CacheDreamlandMapData>& map, int npcId) {
    for (const Shared<CacheOpInfo>& cell : map->opInfo) {
        if (IsBossCell(cell)) cell->battleInfo->npcId = npcId;
    }
}

}  // namespace selvarn
