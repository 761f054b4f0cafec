/*
 * Brings an account and a dreamland run to a wanted state without playing the way there. Account
 * changes are made in the server's record and then read into the game's model, so that the two
 * agree. A run goes from MakeRunRequest through StartRun and PassGreeting to the map, where
 * MeetEvent puts an event on a cell and opens it, and DecideBattle can end the fight that follows.
 * The steps work on the game's single instances, so an account must be loaded before a run, and a
 * run must be in progress before an event is placed.
 */
#include "tools/driver/RunShortcuts.h"

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "server/TemporaryServer.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/runs/Settlement.h"
#include "server/storage/Player.h"
#include "tools/driver/Driver.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/ActivePlayer.h"

namespace selvarn {
namespace {

constexpr float kPatience = 30;
constexpr int kOpeningLines = 2;
/// The map's corners go at once, and come back slowly.
constexpr float kCornerSeconds = 2.5f;

void Await(Driver& driver, std::string_view what, const std::function<bool()>& condition) {
    if (!driver.StepUntil(condition, kPatience)) throw Error("{} never came", what);
}

Shared<MapItemData> ChooseCell(eMapEventType kind) {
    const DreamMapMng& run = DreamMapMng::Instance();
    // The altar takes the start cell and the boss the end cell, which is why the search below
    // leaves both out.
    if (kind == eMapEventType::Altar) return run.GetFloor().GetMapItemData(run.GetFloor().GetStartPos());
    if (kind == eMapEventType::Boss) return run.GetFloor().GetEndPointData();
    Shared<MapItemData> nearest;
    for (const auto& [pos, cell] : run.GetFloor().GetMapInfo()) {
        if (!cell->Valid || pos == run.GetFloor().GetStartPos() || cell == run.GetFloor().GetEndPointData()) continue;
        if (!cell->EventData->IsClosed()) continue;
        // The comparison is strict, so of cells equally far away the first one met is kept.
        if (!nearest || cell->Distance < nearest->Distance) nearest = cell;
    }
    if (!nearest) throw Error("the floor has no closed cell left");
    return nearest;
}

int ChooseEnemy(eMapEventType kind) {
    const Shared<TplDreamland> land = DreamMapMng::Instance().Info->DreamlandInfo();
    if (kind == eMapEventType::Boss) return land->bosses.at(0);
    if (kind == eMapEventType::MainHero) return land->heroes.at(0);
    // These two lists are nested, so the first entry of the first group is taken. An empty list
    // makes at() throw.
    return (kind == eMapEventType::RangeHero ? land->randHeroes : land->minions).at(0).at(0);
}

/// The least progress, by dreamland, with which that step is open.
std::map<int, int> GetWayTo(int dreamId, int step) {
    // A normal step 2 of dreamland 3 needs only dreamlands 1 and 2 at the progress that opens the
    // next. A hard step needs that of every dreamland before the last one, and ZhuLinDiff in the
    // last.
    const bool isHard = step > TplDreamlandProgress::NormalProgress;
    const int lastId = isHard ? GamePlayerMng::Instance().dreamlands.GetMaxDreamlandId() : dreamId;
    std::map<int, int> way;
    for (int id = 1; id < lastId; ++id) way[id] = server::kProgressToOpenNext;
    if (isHard) way[lastId] = TplDreamlandProgress::ZhuLinDiff;
    // Written last, so that it replaces what the lines above gave to the same dreamland, even when
    // that is the last one.
    way[dreamId] = step;
    return way;
}

/// The menu then shows it at once.
void ReplaceAccount(const Json& account) {
    // The model is replaced before the UI is told, so that the UI finds the new account.
    GamePlayerMng::Instance().Init(account.As<Shared<JsonPlayerModel>>());
    KUISingleton::Instance().AccountReplaced();
}

}  // namespace

Shared<IDreamData> MakeRunRequest(int dreamId, int step) {
    const GamePlayerMng& account = GamePlayerMng::Instance();
    if (!account.model) throw Error("log in first");
    auto row = TplDreamlandProgress::GetTpl(
        dreamId, step == kStepReached ? account.dreamlands.GetDreamlandProgress(dreamId) : step);
    // Only a request for the step reached falls back to the dreamland's lowest one, when the
    // account's progress matches no row. A step that was asked for by number must exist.
    if (!row && step == kStepReached) row = TplDreamlandProgress::GetDreamMinProgress(dreamId);
    if (!row) throw Error("dreamland {} has no such step", dreamId);
    const int team = account.model->Teams.at(0)->Index;
    const auto request = MakeShared<IDreamData>(IDreamData::kNormalRun, dreamId, team, row->star, nullptr, false);
    request->SetProgress(row->progress);
    return request;
}

void ReachStep(Driver& driver, int dreamId, int step) {
    // Progress is never lowered. A repeated call with the same step changes nothing.
    if (GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(dreamId) >= step) return;
    Json dreamlands;
    driver.GetServer()->EditPlayer(DriverAccount::kName, [&](server::Player& player) {
        player.Dreamlands[dreamId].Tid = dreamId;
        player.Dreamlands[dreamId].Progress = step;
        // One entry for each step of the dreamland. Nothing is marked as fetched and no reward is
        // granted here, unlike in ArriveAtStep.
        player.Dreamlands[dreamId].AwardFetch.resize(TplDreamlandProgress::GetTpls(dreamId).size());
        dreamlands = ToJson(player.Dreamlands);
    });
    // Only the dreamlands are read into the model that the game already holds, so the rest of the
    // account and the menu are left alone.
    ReadJson(dreamlands, GamePlayerMng::Instance().model->Dreamlands);
}

void ArriveAtStep(Driver& driver, int dreamId, int step) {
    if (!GamePlayerMng::Instance().model) throw Error("log in first");
    // Checked before the edit, so that a wrong step leaves the account as it was.
    if (!TplDreamlandProgress::GetTpl(dreamId, step)) throw Error("dreamland {} has no such step", dreamId);
    Json account;
    driver.GetServer()->EditPlayer(DriverAccount::kName, [&](server::Player& player, server::Ledger& ledger) {
        for (const auto& [id, progress] : GetWayTo(dreamId, step)) {
            const auto steps = TplDreamlandProgress::GetTpls(id);
            server::DreamlandProgress& record = player.Dreamlands[id];
            record.Tid = id;
            // Keeps the further progress, so a dreamland that the account has already taken beyond
            // the way is not set back.
            record.Progress = std::max(record.Progress, progress);
            // Must come before the at() below, which throws for a position outside the list.
            record.AwardFetch.resize(steps.size());
            for (const auto& won : steps) {
                // Rewards stop before the step arrived at, since that one is open but not yet won:
                // progress 3 pays for 1 and 2, if NormalProgress is no lower than 3. Steps from
                // NormalProgress on are not paid. The break relies on the rows being in rising
                // order of progress.
                if (won->progress >= std::min(progress, TplDreamlandProgress::NormalProgress)) break;
                // Marks the reward as fetched and tells whether it was before, so calling this
                // again does not grant it twice.
                const bool wasFetched = std::exchange(record.AwardFetch.at(server::GetAwardPosition(id, won->id)), 1);
                if (!wasFetched && !won->reward.empty()) ledger.Grant({{won->reward.at(0), won->reward.at(1)}});
            }
        }
        // Taken after the loop, so that the game's copy includes the rewards just granted.
        account = ToJson(player);
    });
    ReplaceAccount(account);
}

std::string GrowAccount(Driver& driver, int days) {
    std::string description;
    Json account;
    driver.GetServer()->ActFor(DriverAccount::kName, [&](server::Request& request) {
        server::ActivePlayer player(request);
        player.Live(days);
        // The simulated player keeps its own record while it lives through the days, and the
        // result is put back into the request here.
        request.GetPlayer() = player.GetRecord();
        account = ToJson(player.GetRecord());
        description = player.Describe();
    });
    ReplaceAccount(account);
    return description;
}

void StartRun(Driver& driver, const Shared<IDreamData>& request) {
    // Unlocks the step before the game enters the run with it.
    ReachStep(driver, request->Id, request->progress);
    GameMng::Instance().RealEnterDream(request);
    PassGreeting(driver);
}

void PassGreeting(Driver& driver) {
    Await(driver, "the greeting", [] { return IsOnTop("MapGuideHuoBanUICtr") || IsOnTop("MapSelectUICtr"); });
    // When the map select screen is already on top there is no greeting to accept, and the
    // companion step is finished directly.
    if (IsOnTop("MapSelectUICtr")) {
        DreamMapMng::Instance().GetTeam().FinishHuoBan();
    } else {
        // The panel can be on top before its button can be touched, and a tap at that moment would
        // throw.
        Await(driver, "its button", [] {
            const auto shown = Sight().Find("btnOne");
            return !shown.empty() && Sight::FindTouchPoint(shown.front());
        });
        driver.GetFinger().Tap("btnOne");
    }
    for (int line = 0; line < kOpeningLines; ++line) DialogMng::Instance().BtnNext();
    // Lets the map's corners come back before the caller goes on.
    driver.Step(kCornerSeconds);
}

Shared<MapItemData> PlaceEvent(eMapEventType kind, int npcId, int level) {
    if (!DreamMapMng::Instance().OnDreaming()) throw Error("no run is in progress");
    const Shared<MapEventData> event = MapEventGenMng::Instance().GetEvent(kind);
    if (!event) throw Error("there is no such event");
    // Only fighting kinds get an enemy. An npcId above 0 is used as given, any other leaves the
    // choice to ChooseEnemy.
    if (TplMapEvent::IsFighting(kind)) {
        event->SetBattleInfo(MapGenTool::getBattleInfo(npcId > 0 ? npcId : ChooseEnemy(kind), level, kind));
    }
    event->SetState(eMapEventState::Opened);
    const Shared<MapItemData> cell = ChooseCell(kind);
    cell->SetEventData(event);
    // The server pays only a contract that it has heard of.
    if (kind == eMapEventType::HeTong) {
        const std::vector changed{MakeShared<CacheOpInfo>(*cell)};
        KNetMng::Instance().RequireInfo(KNetName::Require::SetDreamlandOpInfoReq,
                                        Json::Object({{"OpInfo", ToJsonText(changed)}}), true);
        DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
    }
    RunScreen::Instance().UpdateUIInfo();
    return cell;
}

Shared<MapItemData> MeetEvent(Driver& driver, eMapEventType kind, int npcId, int level) {
    const std::string panel = RunScreen::GetMapEventUIName(kind);
    // Checked before placing, so that a kind without a screen does not change the floor.
    if (panel == "None") throw Error("that kind has no screen");
    const Shared<MapItemData> cell = PlaceEvent(kind, npcId, level);
    RunScreen::Instance().MapEventClick(cell, 0);
    // Either outcome will do, since a fighting event may already have left its panel for the
    // battle.
    Await(driver, panel, [&] { return IsOnTop(panel) || DreamBattleMng::Instance().IsBattling(); });
    return cell;
}

void DecideBattle(Driver& driver, bool win) {
    DreamBattleMng& battle = DreamBattleMng::Instance();
    Await(driver, "the player's round", [&] { return battle.IsGameState(eBattleState::LeftCtr); });
    // Both calls take the side to kill, the opposite of the winner: with win true they pass false,
    // which is the enemy. Health goes to 0 before the death is reported.
    battle.GetActorCtr(!win)->Model()->CurHp = 0;
    battle.ActorDead(!win);
    driver.StepFrame();
}

}  // namespace selvarn
