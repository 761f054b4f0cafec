#include <algorithm>

#include "client/net/wire/Wire.h"
#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Dice.h"
#include "server/rules/Ledger.h"
#include "server/rules/TutorialGifts.h"
#include "server/rules/Upkeep.h"
#include "server/runs/FloorLimits.h"
#include "server/runs/Loot.h"
#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"
#include "server/runs/Settlement.h"

namespace selvarn::server {
namespace {

/// The blood battle: the progress that opens it, and its factor on stamina and loot.
constexpr int kBloodBattleProgress = 6;
constexpr int kBloodBattleRatio = 3;
/// What the client writes where it leaves the boss to the server.
constexpr int kPlaceholderBossId = 1;
constexpr const char* kBadMap = "地图有误";
/// An honest player sees it too, so it is in characters of both scripts.
constexpr const char* kLeanRun = "今日加力多了，此行少得金子";
/// Three times as many as the largest floor has.
constexpr std::size_t kMostCells = 100;

std::string& MapText(Player& player) { return player.DreamlandData[0]; }
std::string& TeamText(Player& player) { return player.DreamlandData[1]; }

/// The floor as the client has it.
const std::string& CurrentMap(Request& request, const Run& run) {
    return run.heldMap ? *run.heldMap : MapText(request.GetPlayer());
}

void SaveStep(Request& request, Run& run) {
    if (run.heldMap) MapText(request.GetPlayer()) = *std::exchange(run.heldMap, std::nullopt);
    run.Save(request);
}

Json::Elements& CellsOf(Json& map) {
    Json* cells = map.Find("opInfo");
    if (!cells) map.ThrowNot("a map with cells");
    if (cells->GetElements().size() > kMostCells) throw Refusal(kBadMap);
    return cells->GetElements();
}

/// The row of the highest step up to that one, since a finished dreamland's progress lies beyond its last.
const Json& GetStep(const Tables& tables, int dreamlandId, int step) {
    const Json* found = nullptr;
    for (const Json& row : tables.GetAll("dreamland_progress")) {
        if (row.GetOr("dreamlandId", 0) == dreamlandId && row.GetOr("progress", 0) <= step) found = &row;
    }
    if (!found) throw Refusal("没有这个难度");
    return *found;
}

int GetBossId(const Tables& tables, const Run& run) {
    const auto bosses = tables.Get("dreamland", run.dreamlandId).Get<std::vector<int>>("bosses");
    if (bosses.empty()) return kPlaceholderBossId;
    if (run.floor >= run.lastFloor || bosses.size() == 1) return bosses.back();
    return bosses[(run.floor - 1) % (bosses.size() - 1)];
}

void TakeFloor(const Tables& tables, Run& run, Json map) {
    for (Json& cell : CellsOf(map)) {
        const auto saved = cell.As<SavedCell>();
        if (saved.type == eMapEventType::HeTong) run.hasContract = true;
        if (saved.type != eMapEventType::Boss || !saved.battleInfo) continue;
        Json* fight = cell.Find("battleInfo");
        if (fight && saved.battleInfo->npcId == kPlaceholderBossId) fight->Set("npcId", GetBossId(tables, run));
    }
    run.heldMap = map.Dump();
}

void SendFloor(Request& request, const Run& run) {
    request.Send(CallBack::InitDreamlandFloorRes, Json::Object({{"DreamInfo", CurrentMap(request, run)}}));
}

void TakeTeam(Request& request) {
    auto text = request.body.Get<std::string>("PlayerInfo");
    // A good text is never replaced by one that cannot be read.
    if (const Json team = Json::Parse(text); !team.IsObject()) team.ThrowNot("a saved team");
    TeamText(request.GetPlayer()) = std::move(text);
}

/// Returns the run that there was, if any.
std::optional<Run> CloseRun(Request& request, const RunReport& report) {
    const std::optional<Run> run = Run::Load(request);
    if (run) {
        Settle(request, *run, report);
        // The client adds this to the drop that it shows.
        Ledger(request).Grant(TakeTutorialEndGift(request.GetPlayer()));
    }
    Run::Forget(request);
    request.GetPlayer().DreamlandData = {};
    return run;
}

void ChooseStep(Request& request, Run& run, const Json& map, int progress) {
    run.step = map.GetOr("progress", 0);
    const Json& step = GetStep(request.tables, run.dreamlandId, run.step);
    if (run.step > progress) throw Refusal("这个难度尚未开启");
    run.star = step.GetOr("star", 1);
    if (run.type == Run::kDaily) return;

    if (map.GetOr("apRatio", 1) > 1) {
        if (progress < kBloodBattleProgress) throw Refusal("这个难度尚未开启");
        run.ratio = kBloodBattleRatio;
    }
    run.stamina = step.GetOr("ap", 0) * run.ratio;
}

void PayStamina(Request& request, Run& run) {
    if (run.stamina == 0) return;
    Player& player = request.GetPlayer();
    Ledger(request).ChargeStamina(run.stamina);
    // What has grown back keeps its worth: a run is as likely to be lean as is each of its points.
    const int leanPoints = std::max(player.LeanStamina - player.Ap.Num, 0);
    run.isLean = Dice({run.seed}).Between(1, run.stamina) <= leanPoints;
    player.LeanStamina -= leanPoints;
}

void UseMap(Request& request, Run& run) {
    const TreasureMap map = Ledger(request).ChargeMap(request.body.Get<int>("MapIndex"));
    if (map.Tid != run.dreamlandId + kMapOffset) throw Refusal("没有这张藏宝图");
    run.star = map.Star;
    run.stamina = map.Star + 1;
}

void UseDailyAttempt(Request& request, const Run& run) {
    DailyChallenge& daily = request.GetPlayer().DailyDreamland;
    const bool isOffered = request.GetPlayer().Dreamlands.at(run.dreamlandId).OffersDaily();
    if (daily.DreamlandId != run.dreamlandId || !isOffered) throw Refusal("每日挑战尚未开启");
    if (std::exchange(daily.Status, 1) != 0) throw Refusal("今日已经挑战过了");
    request.Send(CallBack::GetDailyDreamlandRes, Json::Object({{"DailyDreamland", daily}}));
}

/// Checks that the player may make the run that is asked for, and takes its price.
Run Admit(Request& request, const Json& map) {
    Player& player = request.GetPlayer();
    // The floors' own seed is the client's choice.
    Run run{.dreamlandId = request.body.Get<int>("Tid"),
            .type = request.body.Get<int>("DreamlandType"),
            .seed = Dice(request, player, "run", {++player.Draws}).DrawSeed()};
    if (run.type < Run::kNormal || run.type > Run::kDaily || map.GetOr("dreamlandId", 0) != run.dreamlandId) {
        throw Refusal("请求有误");
    }

    const auto team = std::ranges::find(player.Teams, request.body.Get<int>("TeamIndex"), &Team::Index);
    if (team == player.Teams.end() || team->HeroIds[0] == 0) throw Refusal("请选择阵容");
    run.weapons.assign(team->WeaponIds.begin(), team->WeaponIds.end());

    if (!player.Dreamlands.contains(run.dreamlandId)) throw Refusal("幻境尚未开启");
    const int progress = player.Dreamlands.at(run.dreamlandId).Progress;
    // As in the client, the account's newest step decides this, whichever step is played.
    run.lastFloor = GetStep(request.tables, run.dreamlandId, progress).GetOr("floor", 1);

    if (run.type == Run::kByMap) {
        UseMap(request, run);
    } else {
        ChooseStep(request, run, map, progress);
    }
    if (run.type == Run::kDaily) UseDailyAttempt(request, run);
    PayStamina(request, run);
    return run;
}

void Enter(Request& request) {
    Json map = Json::Parse(request.body.Get<std::string>("DreamInfo"));
    Run run = Admit(request, map);
    CloseRun(request, {});
    request.GetPlayer().ContractPaid = 0;
    TakeTeam(request);
    TakeFloor(request.tables, run, std::move(map));
    SaveStep(request, run);
    request.Confirm(CallBack::EnterDreamlandRes);
    SendFloor(request, run);
    if (run.isLean) request.Warn(kLeanRun);
}

void EnterNextFloor(Request& request) {
    std::optional<Run> run = Run::Load(request);
    if (!run) throw Refusal("不在幻境之中");
    Json map = Json::Parse(request.body.Get<std::string>("DreamInfo"));
    const int floor = map.Get<int>("floor");
    // A client that has missed the answer asks again, and must not wipe the floor.
    if (floor != run->floor) {
        if (floor != run->floor + 1 || floor > run->lastFloor) throw Refusal("幻境层数有误");
        run->floor = floor;
        run->counted.clear();
        run->looted.clear();
        TakeFloor(request.tables, *run, std::move(map));
        run->Hold(request);
    }
    SendFloor(request, *run);
}

void NoteChange(Request& request, Run& run, const SavedCell& cell) {
    if (cell.type == eMapEventType::HeTong) run.hasContract = true;
    if (cell.IsFinished() && CountCell(run, cell) && cell.IsUsedUp()) DropLoot(request, run, cell);
}

void MergeCells(Request& request, Run& run) {
    Json map = Json::Parse(CurrentMap(request, run));
    std::map<int, Json*> cells;
    for (Json& cell : CellsOf(map)) cells.emplace(cell.As<SavedCell>().GetKey(), &cell);
    const Json changes = Json::Parse(request.body.Get<std::string>("OpInfo"));
    if (changes.GetElements().size() > cells.size()) throw Refusal(kBadMap);
    for (const Json& change : changes.GetElements()) {
        const auto after = change.As<SavedCell>();
        const auto stored = cells.find(after.GetKey());
        if (stored == cells.end()) throw Refusal(kBadMap);
        NoteChange(request, run, after);
        *stored->second = change;
    }
    run.heldMap = map.Dump();
    // An honest floor came whole in one request.
    if (run.heldMap->size() > Wire::kMaxRequestSize) throw Refusal(kBadMap);
    run.Hold(request);
}

// An event that has ended the run still saves afterwards. That must not bring the run back, and is no fault to tell of.

void SaveCells(Request& request) {
    std::optional<Run> run = Run::Load(request);
    if (run) MergeCells(request, *run);
    request.Send(CallBack::SetDreamlandOpInfoRes, Json::Object({{"Result", run ? 1 : 0}}));
}

void SaveTeam(Request& request) {
    std::optional<Run> run = Run::Load(request);
    if (run) {
        TakeTeam(request);
        SaveStep(request, *run);
    }
    request.Send(CallBack::SetDreamlandPlayerInfoRes, Json::Object({{"Result", run ? 1 : 0}}));
}

/// The client cannot leave its run without this answer, so it also gets one when there is none to end.
void End(Request& request) {
    const Run run = CloseRun(request, request.body.As<RunReport>()).value_or(Run());
    request.Send(CallBack::EndDreamlandRes,
                 Json::Object({{"Drop", Json::Object({{"Items", run.goods}, {"Maps", run.maps}})},
                               {"DreamlandAchieve", request.GetPlayer().DreamlandAchieve},
                               {"LastDreamlandGold", 0}}));
}

/// Despite its name, the client sends this on meeting a boss.
void NoteBoss(Request& request) {
    const int bossId = request.body.Get<int>("BossId");
    std::vector<int>& met = request.GetPlayer().DefeatBoss;
    if (request.tables.Find("npc", bossId) && !Contains(met, bossId)) met.push_back(bossId);
    request.Send(CallBack::DefeatBoss, Json::Object({{"DefeatBoss", met}}));
}

}  // namespace

void AddRunRoutes(Routes& routes) {
    routes.On(Require::EnterDreamlandReq, Enter);
    routes.OnStep(Require::InitDreamlandFloorReq, EnterNextFloor);
    routes.OnStep(Require::SetDreamlandOpInfoReq, SaveCells);
    routes.On(Require::SetDreamlandPlayerInfoReq, SaveTeam);
    routes.On(Require::EndDreamlandReq, End);
    routes.On(Require::DefeatBoss, NoteBoss);
    // The loss is booked when the run ends. But the client now offers another try, for which it needs the true stamina.
    routes.On(Require::DreamlandDefeatReq, CatchUp);
}

}  // namespace selvarn::server
