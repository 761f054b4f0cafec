/*
 * Takes a run from its request through loading, the server's answer and the changes of floor to
 * the return to the menu. HopeEnterDream builds a new run and Preload finds a saved one; both lead
 * to RealEnterDream, which restores the run from the texts kept in the account. The next floor
 * takes the same road: RequireEnterNextFloor sends it, and the reply comes back through
 * OpenSavedFloor. The phase tells the callbacks what a reply, a warning or a reconnection means at
 * that moment, so it has to follow the requests and replies exactly.
 */
#include "client/dreamland/DreamMapMng.h"

#include <array>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/BlackMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/GuideMap.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/json/Json.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// Of each dreamland, at one star.
constexpr std::array<float, TplDreamland::MaxDreamlandId> kEasyFactors = {0.4f, 0.6f, 0.9f, 1.2f, 1.5f, 1.8f};
constexpr int kFoodPerFloor = 4;
/// The scene's bundles fill half of the loading bar.
constexpr int kLoadingScale = 2;

/// The server's time, in tenths of a microsecond since the year 1.
std::int64_t NowInTicks() {
    constexpr std::int64_t kSecondsBefore1970 = 62'135'596'800;
    constexpr std::int64_t kTicksPerSecond = 10'000'000;
    // The offset is in seconds like the server's time, so it is added before the scaling. Unix
    // time 0 gives 621,355,968,000,000,000.
    return (KApp::GetNowTimeLong() + kSecondsBefore1970) * kTicksPerSecond;
}

// A missing or invalid cell passes, because it holds nothing to look up. A fight needs battle data
// that names an enemy in the table, and another cell needs a type that the enum has.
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
    // Loads candidates rather than the final team. A team with a free seat gets the whole huobanId
    // list, which includes the hero that HopeEnterDream may seat.
    std::vector<int> ids = GetRunHeroes(request);
    if (std::ssize(ids) < JsonTeamModel::MaxHeroCount) {
        ids.insert(ids.end(), JsonTeamModel::huobanId.begin(), JsonTeamModel::huobanId.end());
    }
    if (RunTeam::IsNeedSaveHuoBan()) ids.push_back(TplNpc::GetTpl(KGuideManager::firstFightingNpcId[0])->heroId);
    return ids;
}

/// Fills that stretch of the loading bar, whose first half is the scene's own.
Action<float> FillBar(float from, float to) {
    // Maps progress from 0 to 1 onto the stretch: from 0.5 to 0.625, a progress of 0.4 shows 0.55.
    // The callback holds only two numbers, so it needs no owner.
    return Unowned([from, to](float done) { LoadingMng::Instance().UpdateProgress(from + (to - from) * done, ""); });
}

}  // namespace

// Info is declared before the helpers, so it is already constructed, though still null, when
// RunAffixes is given it. Moving its declaration below theirs would break that.
DreamMapMng::DreamMapMng()
    : affixes(MakeShared<RunAffixes>(Info)),
      end(MakeShared<RunEnd>()),
      floor(MakeShared<RunFloor>()),
      gains(MakeShared<RunGains>()),
      team(MakeShared<RunTeam>()) {}

void DreamMapMng::Init() {
    MapEventLoadMng::Instance().Init();
    MapEventGenMng::Instance().Init();
    MapEquipGenMng::Instance().Init();
    MapFoodGenMng::Instance().Init();
    KPoolSingleton::Instance().Init();

    // The replies to entering and to saving the team carry nothing; that they arrive lifts the wait overlay.
    const KNetMng::Handler ignore(this, [](const Json&) {});
    KNetMng& net = KNetMng::Instance();
    net.OpEvent(KNetName::CallBack::EnterDreamlandRes, ignore, false);
    net.OpEvent(KNetName::CallBack::SetDreamlandPlayerInfoRes, ignore, false);
    net.OpEvent(KNetName::CallBack::InitDreamlandFloorRes, {this, &DreamMapMng::CallBackInitDreamlandFloor}, false);
    net.OpEvent(KNetName::CallBack::SetDreamlandOpInfoRes, {&*floor, &RunFloor::CallBackSetDreamlandOpInfoRes}, false);
    net.OpEvent(KNetName::CallBack::EndDreamlandRes, {&*end, &RunEnd::CallBackEndDreamlandRes}, false);
    net.OpEvent(KNetName::CallBack::WarningRes, {this, &DreamMapMng::CallBackWarning}, false);
    // LeaveRefusedRun returns at once outside MaybeRefused, so replies to other requests for the
    // time do nothing here.
    net.OpEvent(KNetName::CallBack::GetServerTimeRes, {this, &DreamMapMng::LeaveRefusedRun}, false);
    // A new login begins at the menu, and waits for nothing that was asked before it.
    net.OpEvent(KNetName::CallBack::LoginRes, {this, [this](const Json&) { end->ClearInfo(); }}, false);
}

void DreamMapMng::UseScreen(const Ref<IRunScreen>& runScreen) { screen = runScreen; }

const RunAffixes& DreamMapMng::GetAffixes() const { return *affixes; }

RunEnd& DreamMapMng::GetEnd() const { return *end; }

RunFloor& DreamMapMng::GetFloor() const { return *floor; }

RunGains& DreamMapMng::GetGains() const { return *gains; }

IRunScreen& DreamMapMng::GetScreen() const { return *screen; }

RunTeam& DreamMapMng::GetTeam() const { return *team; }

bool DreamMapMng::OnDreaming() const { return bool(Info); }

Shared<DreamInfo> DreamMapMng::GetData() const { return Info; }

int DreamMapMng::GetDreamId() const { return Info ? Info->Id : 0; }

void DreamMapMng::Enter(Shared<ISceneData> data) {
    ClearInfo();
    const Shared<IDreamData> request = data.As<IDreamData>();
    // Has to follow ClearInfo, which sets Underway. A continued run keeps Underway, and so
    // RealEnterDream does not greet it as a new one.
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
        const auto saved = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
        // Checked before loading, because the saved record itself names the dreamland and the
        // heroes whose bundles are needed.
        if (!IsKnownFloor(map) || !saved) return LeaveUnreadableRun();
        // Read anew, because a reconnection may replace both texts meanwhile.
        const Action<> resume(this, [this] { RealEnterDream(GamePlayerMng::Instance().dreamlands.GetDreamlandMap()); });
        LoadDreamMap(map->dreamlandId, saved->GetHeros(), resume);
    }
}

void DreamMapMng::LoadDreamMap(int dreamId, const std::vector<int>& heroIds, Action<> done) {
    constexpr float kSceneryFrom = 0.5f, kHeroesFrom = 0.625f, kPanelsFrom = 0.75f;
    const Shared<TplDreamland> dreamland = TplDreamland::GetTpl(dreamId);
    // Thrown before any loading begins, since the scenery bundle's name comes from this row.
    if (!dreamland) throw Error("there is no dreamland {}", dreamId);

    EffectFrames& effects = EffectFrames::Instance();
    effects.LoadSkillBtn();
    effects.LoadPetAnim();
    effects.LoadBossAnim();
    effects.LoadNextAnim();
    LoadingMng::Instance().StartLoading(false);

    std::vector<std::string> heroBundles;
    for (const int id : heroIds) {
        // An id without a hero row is skipped, so it costs its figure and not the whole loading.
        if (const auto hero = TplHero::GetTpl(id)) heroBundles.push_back(hero->GetABName());
    }

    // The steps are made from the last to the first, because each is handed the next.
    const Action<> finish(this, [done] {
        // First, because a practice battle begins at once, with its own.
        KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_map_bgsound);
        done();
    });
    const Action<> loadPanels(this, [finish] {
        LoadingMng::Instance().UpdateProgress(kPanelsFrom, "");
        KUISingleton::Instance().LoadABProgrss(eSceneType::Dream, FillBar(kPanelsFrom, 1), finish);
    });
    const Action<> loadHeroes(this, [heroBundles, loadPanels] {
        KSkelMng::Instance().LoadAbs(heroBundles, FillBar(kHeroesFrom, kPanelsFrom), loadPanels);
    });
    // Starts the chain. The scenery fills the bar from 0.5 to 0.625, the heroes fill it to 0.75
    // and the panels to 1; then finish starts the music and calls done.
    KNormalAssetMng::Instance().LoadAssetBundles({dreamland->GetAssetBundleName()}, FillBar(kSceneryFrom, kHeroesFrom),
                                                 loadHeroes);
}

void DreamMapMng::Exit() {
    // The battle goes first, because it has borrowed the team's figures.
    screen->EndBattle(true);
    ClearInfo();
    // The time scale is global, so a speed left over from the run would carry on into the menu.
    Time::SetScale(1);
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound);
}

// Also runs from Enter, when there may be no run yet, so each step must bear being called with
// nothing to clear. The seed set by SetNextSeed survives it, which lets a series of runs go on
// counting.
void DreamMapMng::ClearInfo() {
    phase = Phase::Underway;
    end->ClearInfo();
    changeAp = 0;
    EffectFrames::Instance().Clear();
    Info = nullptr;
    team->ClearSkel();
    screen->ClearInfo();
    DreamPlayerMng::Instance().End();
    KPoolSingleton::Instance().End();
}

float DreamMapMng::GetDreamlandStar(int dreamId, int star) {
    // Only star 1 uses the table. Dreamland 3 gives 0.9 at star 1 and 2 at star 2; an id outside
    // the table gives 1 at star 1.
    if (star != 1 || dreamId < 1 || dreamId > std::ssize(kEasyFactors)) return static_cast<float>(star);
    return kEasyFactors[dreamId - 1];
}

void DreamMapMng::SetNextSeed(std::int64_t seed) { nextSeed = seed; }

void DreamMapMng::HopeEnterDream(const Shared<IDreamData>& data) {
    const float difficulty = data->Map ? static_cast<float>(data->Map->Star) : GetDreamlandStar(data->Id, data->Star);
    // The later assignments win: a Daily seed goes before a Map seed, and that before the counter
    // or the clock. After SetNextSeed(500), two ordinary runs in a row get 500 and 501.
    std::int64_t seed = nextSeed ? (*nextSeed)++ : NowInTicks();
    if (data->Map) seed = data->Map->Seed;
    if (data->Daily) seed = data->Daily->Seed;
    Info = MakeShared<DreamInfo>(data, difficulty, seed);

    GamePlayerMng& account = GamePlayerMng::Instance();
    std::vector<int> heroIds = GetRunHeroes(*data);
    // In the tutorial's first run, a team with a free seat takes the first hero of huobanId along
    // from the start. He must be in the list before the party is initialised from it.
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun &&
        std::ssize(heroIds) < JsonTeamModel::MaxHeroCount) {
        heroIds.push_back(JsonTeamModel::huobanId[0]);
    }
    DreamPlayerMng& party = DreamPlayerMng::Instance();
    party.Init(account.model->Name, heroIds, Info);
    party.EnterDream(data->Id);
    floor->RefreshMapData();

    // Both texts are taken only now, after EnterDream and RefreshMapData, so that they describe
    // the run as it starts.
    const std::string mapText = GuideMap::CheckGuideInfo(floor->GetDreamMapJsonData());
    const std::string teamText = party.GetPlayerDataJson();
    // The team's text is stored at once, because RestoreRun reads it when the first floor opens.
    // The floor's text is stored only when the server sends it back, in
    // CallBackInitDreamlandFloor.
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

// The floor is stored even when no run is loaded, but it is opened only for a loaded one. First
// and later floors both arrive here, and the phase tells OpenSavedFloor which it is.
void DreamMapMng::CallBackInitDreamlandFloor(const Json& reply) {
    GamePlayerMng::Instance().dreamlands.SetDreamlandMap(reply["DreamInfo"].ToText());
    if (OnDreaming()) OpenSavedFloor();
}

void DreamMapMng::CallBackWarning(const Json&) {
    // If it is the end that has been refused, the player may ask again. If not, its answer still counts.
    if (end->AwaitsEnd()) end->ForgetRequest();
    // A refused floor leaves the team on the one before.
    if (phase == Phase::NextFloorAsked) return RefreshInfo();
    // Past this line the phase is Starting or MaybeRefused, since a refused next floor has
    // returned above.
    if (!AwaitsFloor()) return;
    // The warning may be a late answer to something that was asked in the menu. Replies come in order, so the run has
    // been refused only if the answer to one more request arrives before its floor.
    phase = Phase::MaybeRefused;
    KNetMng::Instance().RequireInfo(KNetName::Require::GetServerTimeReq, {}, false);
}

void DreamMapMng::LeaveRefusedRun(const Json&) {
    // If the first floor has come before the time, OpenSavedFloor has already moved the phase to
    // Greeting, and the warning is ignored.
    if (phase != Phase::MaybeRefused) return;
    // Leaving MaybeRefused means that a second time reply, after two warnings, does not ask for
    // the menu again.
    phase = Phase::Starting;
    KApp::Instance().EnterScene(eSceneType::Game);
}

// Loading does not count, because nothing has been sent to the server by then.
bool DreamMapMng::AwaitsFloor() const {
    return phase == Phase::Starting || phase == Phase::MaybeRefused || phase == Phase::NextFloorAsked;
}

bool DreamMapMng::IsChangingFloor() const { return phase == Phase::NextFloorAsked || phase == Phase::NextFloorOpening; }

void DreamMapMng::OpenSavedFloor() {
    // NextFloorAsked becomes NextFloorOpening, while Starting and MaybeRefused become Greeting.
    // Other phases stay, so a floor that arrives during Underway is reopened without a greeting or
    // a title.
    if (AwaitsFloor()) phase = IsChangingFloor() ? Phase::NextFloorOpening : Phase::Greeting;
    if (IsChangingFloor()) {
        BlackMng::Instance().Show(true);
        // RealEnterDream rebuilds the team from its saved text, so the new floor's food and
        // healing have to be added and saved before that.
        RealNextFloor();
    }
    const Action<> covered(this, [this] {
        // This runs later, and the run may have been cleared in the meantime.
        if (!OnDreaming()) return;
        RealEnterDream(GamePlayerMng::Instance().dreamlands.GetDreamlandMap());
        // If the floor could not be restored, ClearInfo has set the phase to Underway, and so
        // there is no fade for a run that is gone.
        if (IsChangingFloor()) screen->DoFade(false);
    });
    const Action<> clear(this, [this] {
        // The title comes before the change of phase, because TitleInfo shows nothing once the
        // floor is no longer changing.
        TitleInfo({});
        if (IsChangingFloor()) phase = Phase::Underway;
    });
    BlackMng::Instance().Hide(covered, clear);
}

void DreamMapMng::RealEnterDream(const Shared<CacheDreamlandMapData>& map) {
    // Nothing is shown until the restoring has succeeded, so the screens never open on half a run.
    if (!RestoreRun(map)) return LeaveUnreadableRun();
    screen->EnterMapSelect();
    EnterDreamUpdateInfo();
    LoadingMng::Instance().HideLoading();

    if (RunTeam::IsNeedSaveHuoBan()) {
        team->CheckSaveHuoBan();
    } else if (phase == Phase::Greeting) {
        team->MeetHuoBan();
    } else {
        // The numbers were redrawn above, before anybody joined here, so health is announced once
        // more if somebody did.
        if (!team->AddHuoBan().empty()) KEventSingleton::RunEvent(ePlayerProperty::Hp);
        team->ShowOrHideSkel(false);
    }
    ShowApChange();
}

// Gives true only to the call that ends the greeting, so whatever the caller does on true happens
// once per greeting.
bool DreamMapMng::EndGreeting() {
    if (phase != Phase::Greeting) return false;
    phase = Phase::Underway;
    return true;
}

bool DreamMapMng::IsKnownFloor(const Shared<CacheDreamlandMapData>& map) {
    // The test for null comes first, because the others read the record. A single unknown cell
    // rejects the whole floor.
    return map && TplDreamland::GetTpl(map->dreamlandId) && TplFloor::GetTpl(map->floor) &&
           std::ranges::all_of(map->opInfo, IsKnownCell);
}

bool DreamMapMng::RestoreRun(const Shared<CacheDreamlandMapData>& map) {
    const auto saved = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    const auto isOwned = [](int heroId) { return bool(GamePlayerMng::Instance().heroes.GetHero(heroId)); };
    // One hero that the account still owns is enough; a saved team without any cannot be played.
    if (!IsKnownFloor(map) || !saved || std::ranges::none_of(saved->GetHeros(), isOwned)) return false;
    try {
        GuideMap::CheckGuideBossId(map);
        DreamPlayerMng::Instance().Init(saved);
        floor->LoadMapData(map);
        return true;
    } catch (const Error& error) {
        // The team or the floor may be partly loaded by now. RealEnterDream answers false with
        // LeaveUnreadableRun, which clears them.
        Log::Error("the saved run cannot be restored: {}", error.what());
        return false;
    }
}

void DreamMapMng::LeaveUnreadableRun() {
    // Clears at once although the change of scene waits, so that OnDreaming is already false for
    // callbacks that run in between.
    ClearInfo();
    // Not at once: the loader that has called may have more to do for this scene.
    CallAfter(0, {this, [] {
                      LoadingMng::Instance().HideLoading();
                      KApp::Instance().EnterScene(eSceneType::Game);
                      KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，请重试"));
                  }});
}

void DreamMapMng::RefreshInfo() {
    if (!OnDreaming()) return;
    const auto map = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    if (!IsKnownFloor(map)) return LeaveUnreadableRun();

    // No reply will come to what was asked over the old connection; the account shows whether it was done.
    if (AwaitsFloor()) {
        // CurFloor was raised when the floor was asked for. Going from 3 to 4 it is 4 already: a
        // saved 4 means that the server did it, and the floor opens. A saved 3 means that it did
        // not, and floor 3 is reloaded below.
        if (map->floor == Info->CurFloor) return OpenSavedFloor();
        phase = Phase::Underway;
    }

    // Compared before LoadMapData, because loading replaces Info with the saved floor's.
    const bool isOtherFloor = map->floor != Info->CurFloor;
    floor->LoadMapData(map);
    screen->ClearAnimInfo();
    if (!screen->HasMap()) return;
    if (isOtherFloor) screen->EnterNextFloor();
    // Whatever is open may offer what the saved team has not earned, such as the reward of a level.
    if (screen->IsBattling()) screen->EndBattle(false);
    // The result can be ignored here, since all the numbers are redrawn further down.
    team->AddHuoBan();
    screen->CancelMapEvent();
    EnterDreamUpdateInfo();
    screen->DoFade(true);
}

void DreamMapMng::EnterDreamUpdateInfo() {
    using enum ePlayerProperty;
    for (const ePlayerProperty property : {Gold, Food, Ap, Mp, Atk, Def, Hp}) KEventSingleton::RunEvent(property);
}

void DreamMapMng::SetChangeAp(int ap) { changeAp = ap; }

void DreamMapMng::ShowApChange() {
    // Taking the value sets it to 0, so a loss of 6 is told once and the next floor opens without
    // it. Gains are not shown.
    if (changeAp < 0) KMoveInfoMng::Instance().ShowApInfo(std::exchange(changeAp, 0));
}

void DreamMapMng::RequireEnterNextFloor() {
    // A won run has raised the account's progress, so while its end screen waits for the loot to land, the last floor
    // may no longer look like the last.
    if (IsChangingFloor() || end->IsUnderway()) return;
    // Raised before the server agrees, because the text that is sent describes the new floor.
    // After a refusal, RefreshInfo puts the saved floor back.
    Info->NextFloor();
    floor->RefreshMapData();
    KNetMng::Instance().RequireInfo(KNetName::Require::InitDreamlandFloorReq,
                                    Json::Object({{"DreamInfo", floor->GetDreamMapJsonData()}}), true);
    phase = Phase::NextFloorAsked;
}

void DreamMapMng::RealNextFloor() {
    NextFloorInfoAdd();
    DreamPlayerMng& party = DreamPlayerMng::Instance();
    // An altar effect that covers only the current area ends here, before the party enters the new
    // floor and is saved.
    if (party.effects.GetAltarArea() == ePowerArea::Cur) party.effects.SetAltarEffect(eMapEventEffectType::None);
    party.EnterDream(Info->Id);
    // Saved after the gains, the altar and EnterDream, so that the rebuilt team has all of them.
    party.SaveDreamlandPlayerJson();
    screen->EnterNextFloor();
}

void DreamMapMng::NextFloorInfoAdd() {
    const int more = GamePlayerMng::Instance().talents.GetAltarEffectNum(eMapEventEffectType::Lan);
    // A talent bonus of 2 makes this 6. The food is given before the affix is tested, so a run
    // without healing between floors still gets it.
    gains->ChangeFoodWithAnim(kFoodPerFloor + more, GainStyle::FlyToMap);
    if (affixes->HaveMapAffixValue(MapAffix::kNoHealingBetweenFloors)) return;
    // The result is negated: -30 becomes a healing of 30, while 0 changes nothing and shows no
    // animation.
    const int healed = -DreamPlayerMng::Instance().numbers.FullHp();
    if (healed > 0) gains->ChangeCurHpWithAnim(healed, GainStyle::FlyToMap);
}

void DreamMapMng::TitleInfo(std::string_view) {
    if (!IsChangingFloor()) return;
    const std::string title = I18n::GetText("少年步入") + Info->GetDreamName() + I18n::GetText("第") +
                              std::to_string(Info->CurFloor) + I18n::GetText("层");
    // Stays empty until the tutorial is over, so that DoFade(true) is not called from here during
    // it.
    Action<> fadeIn;
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kOver)
        fadeIn = {this, [this] { screen->DoFade(true); }};
    DialogMng::Instance().ShowInfo(title, fadeIn);
}

}  // namespace selvarn
