/*
 * Drives a real client through short seeded dreamland runs, mostly by taps on its screens, and can
 * compare what the game and the server then hold. `GetStages` lays out the course as steps with a
 * beginning and a test for the end, and `Play` repeats the beginning until the test holds. After
 * each beginning, `ComeToRest` steps the driver and lets `Move` answer whatever is on top, lost
 * connections included. `Play` and the stages share `cell` and `winsBattles`, so only one stage
 * can be in play at a time.
 */
#include "tests/journeys/connection/CompactRun.h"

#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Random.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tools/driver/RunShortcuts.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

/// The server's clock stands still, so that a run that is held up regains no stamina.
constexpr std::int64_t kNow = 1'800'000'000;
constexpr int kSeed = 7;
constexpr int kDreamId = 1;
constexpr int kFloors = 2;
constexpr int kMostAttempts = 12;
// At 0.45 seconds a move, 200 moves give the screens 90 seconds of game time to settle.
constexpr int kMostMoves = 200;
constexpr float kMoveSeconds = 0.45f;
/// More than the longest flight of goods, after which a screen may open by itself.
constexpr int kIdleMovesAtRest = 3;
constexpr int kPurse = 1000;
constexpr int kWantedCard = 1;

/// The screens on which the game waits, each with something that can be touched there.
constexpr std::pair<std::string_view, std::string_view> kRestingPlaces[] = {
    {"MapSelectUICtr", "BtnEquip"},
    {"MainMenuUICtr", "shaolin"},
    {"DreamModelSelectUICtr", "btnClose"},
    {"LoserSelectUICtr", "imgContentBg"},
};
/// On any other panel, the first of these that can be touched.
constexpr std::string_view kWaysOn[] = {"btnSure", "BtnSure", "BtnTwo", "btnOne", "Bottom", "imgContentBg"};

DreamMapMng& Dream() { return DreamMapMng::Instance(); }
DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }
GamePlayerMng& Account() { return GamePlayerMng::Instance(); }
// Asks the account's record, not the map: a run that waits in the menu has a record while
// `OnDreaming` is false, and `Resume` acts on just that case.
bool HasNoRun() { return !Account().dreamlands.GetDreamlandMap(); }

std::string GetTopPanel() {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    return top ? top->GetNode()->GetName() : "";
}

std::optional<Vec2> FindTouchPoint(const Sight& sight, std::string_view name) {
    for (const Ref<Node>& node : sight.Find(name)) {
        if (const auto point = Sight::FindTouchPoint(node)) return point;
    }
    return std::nullopt;
}

server::ServerOptions WithStoppedClock(server::ServerOptions options) {
    options.clock = [] { return kNow; };
    return options;
}

/// Loot reaches the run's bag in a save of its own, which can be lost after its step has been saved. The bag only
/// shows it: what a run brings home is in the server's own books. An event that is visited again tells another story.
Json WithoutByproducts(Json team) {
    // Both sides of a comparison get null under these keys, so they agree there whatever they
    // held.
    for (const char* key : {"dicItem", "maps", "toldStories"}) team.Set(key, Json());
    return team;
}

/// After a reconnection the game keeps its own, even those of a step that has been undone.
Json WithoutCooldowns(Json team) {
    for (Json& hero : team.Find("heros")->GetElements()) hero.Set("skillCd", 0);
    for (Json& weapon : team.Find("weapons")->GetElements()) weapon.Set("cd", 0);
    return team;
}

/// With the same coins, whatever a restart of the game has done to the generator since the stage began.
Shared<MapItemData> PlaceAlike(eMapEventType kind) {
    Random::Seed(kSeed);
    return PlaceEvent(kind);
}

// Replaces what the event asks for by one card, and adds that card only when the deck lacks it, so
// a repeated attempt does not pile up copies.
void WantACardOfTheTeam(MapItemPos pos) {
    if (!Team().deck.HaveCard(kWantedCard)) Team().deck.AddCard(CardLoadMng::Instance().SpawnCard(kWantedCard));
    const auto wanted = MakeShared<MapEventSelectData>();
    wanted->SetEffectType(eMapEventEffectType::ConCard, kWantedCard);
    Dream().GetFloor().GetMapItemData(pos)->EventData->ListCurSelectData = {wanted};
}

}  // namespace

bool IsOfStage(const std::string& messageName) { return !messageName.starts_with("GetServerTime"); }

// Descends as long as both sides are containers of the same kind and size, and otherwise reports
// the two values where it stands. {"a":[1,2]} against {"a":[1,3]} gives "/a/1 is 2, not 3", while
// arrays of different lengths are reported as a whole.
std::string FindDifference(const Json& one, const Json& other, const std::string& path) {
    if (one.Dump() == other.Dump()) return {};
    if (one.IsObject() && other.IsObject() && one.GetMembers().size() == other.GetMembers().size()) {
        for (const auto& [key, value] : one.GetMembers()) {
            if (auto found = FindDifference(value, other[key], path + "/" + key); !found.empty()) return found;
        }
        // Members are matched by key, so two objects that differ only in the order of their
        // members count as equal.
        return {};
    }
    if (one.IsArray() && other.IsArray() && one.GetElements().size() == other.GetElements().size()) {
        for (std::size_t index = 0; index < one.GetElements().size(); ++index) {
            const std::string place = fmt::format("{}/{}", path, index);
            auto found = FindDifference(one.GetElements()[index], other.GetElements()[index], place);
            if (!found.empty()) return found;
        }
        return {};
    }
    return fmt::format("{} is {:.300}, not {:.300}", path, one.Dump(), other.Dump());
}

// The driver takes its server options from the proxy, so `proxy` must be declared before `driver`.
// It is attached before the login, so that the first connection already passes through it. The
// account is then brought to the first step whose row has two floors, which the stages up to "win"
// count on.
CompactRun::CompactRun() : driver({}, output, WithStoppedClock(proxy.GetServerOptions())) {
    proxy.Attach(driver);
    Run("login");
    const auto steps = TplDreamlandProgress::GetTpls(kDreamId);
    const auto step = std::ranges::find_if(steps, [](const auto& row) { return row->floor == kFloors; });
    if (step == steps.end()) throw Error("no step has {} floors", kFloors);
    ReachStep(driver, kDreamId, (*step)->progress);
    ComeToRest();
}

std::vector<CompactRun::Stage> CompactRun::GetStages(eChapter chapter) {
    using enum eMapEventType;
    const auto goOn = [this] {
        Resume();
        Run("tap imgNextAnim");
    };
    const auto lose = [this] {
        Resume();
        // Stays false for every attempt of the stage, since only `Play` sets it back, before the
        // first one.
        winsBattles = false;
        if (Dream().OnDreaming()) RunScreen::Instance().MapEventClick(PlaceAlike(Fighting), 0);
    };
    // The question that `Resume` answers with BtnOne is answered here with BtnTwo. It is asked in
    // the menu, so an attempt that finds the game on the map leaves it first.
    const auto giveUp = [this] {
        if (Dream().OnDreaming()) Run("tap BtnResetMap");
        ComeToRest();
        Run("tap shaolin\n step 0.5\n tap CommonSureUICtr/BtnTwo");
    };
    const auto fillPurse = [](MapItemPos) {
        // An attempt that finds 500 or more leaves the purse alone, so repeating the stage does
        // not heap up gold.
        if (Team().supplies.GetGold() < kPurse / 2) Team().ChangeProperty(ePlayerProperty::Gold, kPurse);
    };
    std::vector stages{Enter("enter")};
    // `Whole` takes every part, and any other chapter only its own, after the `Enter` that they
    // all share. Each part therefore starts from a map in play, and Cells hands one on to Floors
    // through "continue".
    const auto add = [&](eChapter part, std::initializer_list<Stage> more) {
        if (chapter == part || chapter == eChapter::Whole) stages.insert(stages.end(), more);
    };
    add(eChapter::Cells, {Visit("herb", Drug),
                          Visit("fight", Fighting),
                          Visit("contract", HeTong, WantACardOfTheTeam),
                          Visit("sign-in", MysteryMan, fillPurse),
                          Leave("leave"),
                          {"continue", [this] { Resume(); }, [] { return Dream().OnDreaming(); }}});
    add(eChapter::Floors,
        {Visit("first boss", Boss),
         {"next floor", goOn, [] { return Account().dreamlands.GetDreamlandMap()->floor == kFloors; }},
         Visit("last boss", Boss),
         {"win", goOn, HasNoRun}});
    // Winning has ended the run, so the whole course needs a new one here. Defeats alone uses the
    // one from the first stage.
    if (chapter == eChapter::Whole) stages.push_back(Enter("enter to lose"));
    add(eChapter::Defeats,
        {{"lose", lose, HasNoRun}, Enter("try again"), Leave("leave to give up"), {"give up", giveUp, HasNoRun}});
    return stages;
}

// A run that exists already is resumed, as may happen when a fault strikes after the start.
// Otherwise the seed is set before either way in: `AgainGame` from the screen after a defeat, or a
// new request from anywhere else.
CompactRun::Stage CompactRun::Enter(std::string name) {
    const auto begin = [this] {
        if (!HasNoRun()) return Resume();
        Dream().SetNextSeed(kSeed);
        if (GetTopPanel() == "LoserSelectUICtr") return Dream().GetEnd().AgainGame(nullptr, nullptr, 0);
        GameMng::Instance().RealEnterDream(MakeRunRequest(kDreamId));
    };
    return {std::move(name), begin, [] { return Dream().OnDreaming() && !HasNoRun(); }};
}

CompactRun::Stage CompactRun::Visit(std::string name, eMapEventType kind, std::function<void(MapItemPos)> prepare) {
    const auto isUsedUp = [this] {
        return cell && Dream().OnDreaming() &&
               Dream().GetFloor().GetMapItemData(*cell)->EventData->State == eMapEventState::FinishSusNoClick;
    };
    const auto begin = [=, this] {
        Resume();
        // The resumed run may turn out to hold the finished event already, and placing another
        // would play it twice.
        if (isUsedUp()) return;
        // A cell that has been saved with the event, or half way through it, is visited again as it is.
        const Shared<MapEventData> saved = cell ? Dream().GetFloor().GetMapItemData(*cell)->EventData : nullptr;
        // With Drug as the kind, a saved Drug cell that is still Opened is kept, an Opened cell of
        // another kind gives way to a new placement, and one in FinishSusCanClick is kept whatever
        // its kind.
        const bool waits = saved && saved->Type == kind && saved->State == eMapEventState::Opened;
        if (!saved || !(waits || saved->State == eMapEventState::FinishSusCanClick)) cell = PlaceAlike(kind)->Pos;
        // Runs on a kept cell as well as on a new one, so it must bear repetition.
        if (prepare) prepare(*cell);
        if (kind == eMapEventType::Drug) return Run(fmt::format("tap {}/btnEventType", cell->ToString()));
        RunScreen::Instance().MapEventClick(Dream().GetFloor().GetMapItemData(*cell), 0);
    };
    return {std::move(name), begin, isUsedUp};
}

CompactRun::Stage CompactRun::Leave(std::string name) {
    const auto begin = [this] {
        Resume();
        Run("tap BtnResetMap");
    };
    // Asks only about the map. The account's record has to stay, since "continue" and "give up"
    // both build on it.
    return {std::move(name), begin, [] { return !Dream().OnDreaming(); }};
}

// Does nothing on the map or without a run, so a stage can begin with it wherever the game is.
void CompactRun::Resume() {
    if (Dream().OnDreaming() || HasNoRun()) return;
    Run("tap shaolin\n step 0.5\n tap CommonSureUICtr/BtnOne");
    ComeToRest();
}

// Each attempt starts from the same seed, and `begin` runs at least once, even if `isDone` would
// hold already. `cell` outlives an attempt but not the stage, so a second attempt can find the
// event of the first.
void CompactRun::Play(const Stage& stage) {
    cell.reset();
    winsBattles = true;
    for (int attempt = 0; attempt < kMostAttempts; ++attempt) {
        Random::Seed(kSeed);
        stage.begin();
        ComeToRest();
        if (stage.isDone()) return;
    }
    throw Error("the stage \"{}\" cannot be finished", stage.name);
}

// Ends after three moves in a row with nothing to do, 1.35 seconds in all; one busy move starts
// the count again. The driver steps before each look, so `onLook` and `Move` see what the last tap
// led to.
void CompactRun::ComeToRest() {
    for (int moves = 0, idle = 0; idle < kIdleMovesAtRest; ++moves) {
        if (moves == kMostMoves) {
            throw Error("there is no way on from {}, which says \"{}\"", GetTopPanel(),
                        fmt::to_string(fmt::join(Sight().GetTexts(), "\", \"")));
        }
        driver.Step(kMoveSeconds);
        if (onLook) onLook(GetTopPanel());
        idle = Move() ? 0 : idle + 1;
    }
}

// The offer to reconnect and the dialogs are tried before the top panel is asked for, so they are
// answered on any screen.
bool CompactRun::Move() {
    const Sight sight;
    if (FindTouchPoint(sight, "@重连")) {
        if (onBreak) onBreak();
        driver.GetFinger().TryTap("@重连");
        return true;
    }
    if (driver.GetFinger().TryTap("DialogUICtr")) return true;

    const std::string top = GetTopPanel();
    for (const auto& [panel, control] : kRestingPlaces) {
        // Without a connection `IsQuiet` is false too, so a game that has lost its own is not at
        // rest until it has another. A control that cannot be touched also counts as something to
        // wait for.
        if (top == panel) return !proxy.IsQuiet() || !FindTouchPoint(sight, fmt::format("{}/{}", panel, control));
    }
    if (top == "MapBattlingUICtr") {
        if (DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr)) DecideBattle(driver, winsBattles);
    } else if (top == "GetNormalRewardUICtr" || top == "BattleCardInfoUICtr") {
        driver.GetFinger().TapBeside();
    } else if (top == "UpgradeUICtr") {
        // The first option would ask for a card of the deck, and is there a little before the others.
        driver.GetFinger().TryTap(top + "/Bottom[2]");
    } else if (top == "MapMysteryManUICtr" && driver.GetFinger().TryTap(top + "/Bottom[2]")) {
        // His first option would do so too.
    } else if (!top.empty() && top != "CommonSureUICtr") {
        // MapMysteryManUICtr also gets here when its second option could not be tapped, since that
        // tap is part of the condition above. CommonSureUICtr is left alone: its buttons lead to
        // different ends, and the scripts choose between them.
        for (const std::string_view way : kWaysOn) {
            if (driver.GetFinger().TryTap(fmt::format("{}/{}", top, way))) break;
        }
    }
    // True even when nothing was tapped: an animation or an unknown panel is waited for, until
    // `ComeToRest` runs out of moves.
    return true;
}

void CompactRun::RestartGame() {
    Run("restart\n login");
    ComeToRest();
}

void CompactRun::RestartServer() {
    // The link must be gone before the server is, because the proxy takes a connection closed by a
    // peer for an error. The next link asks for the server's port anew.
    proxy.Cut();
    Run("server stop\n server start");
}

void CompactRun::Run(const std::string& script) {
    std::istringstream lines(script);
    RunScript(driver, lines, "script");
}

Json CompactRun::GetStoredAccount() {
    Json account;
    driver.GetServer()->EditPlayer("player", [&](const server::Player& player) {
        account = ToJson(player);
        // The tutorial's notes are no step of a run, and one that is lost is not made again.
        account.Set("Guide", Json());
        account.Set("TutorialStage", 0);
        // Added up from the rest whenever the client is told.
        account.Set("AchievePoint", 0);
        const auto& [map, team] = player.DreamlandData;
        // The saved texts become a pair of trees, the map first, or null when both are empty, by
        // which `CompareGameWithServer` knows that the server has no run.
        account.Set("DreamlandData", map.empty() && team.empty()
                                         ? Json()
                                         : Json::Array({Json::Parse(map), WithoutByproducts(Json::Parse(team))}));
    });
    return account;
}

std::string CompactRun::CompareGameWithServer() {
    const Json stored = GetStoredAccount();
    // Both go through the client's record, which has members of its own.
    Json texts = stored;
    // The run is compared by itself further down, so its trees give way to an empty array before
    // the record is read.
    texts.Set("DreamlandData", Json::Array());
    const Json expected = ToJson(texts.As<Shared<JsonPlayerModel>>());
    const Json held = ToJson(Account().model);
    for (const char* key : {"Diamond", "Gold", "Ap", "Items", "Maps", "Weapons", "Dreamlands", "DefeatBoss",
                            "DreamlandAchieve", "SevenDayLastFetch"}) {
        // The game's value comes first: in "Gold is 5, not 8" the server holds the 8.
        if (auto found = FindDifference(held[key], expected[key], key); !found.empty()) return found;
    }

    const Json& saved = stored["DreamlandData"];
    if (saved.IsNull() != HasNoRun()) return "only one of them has a run";
    if (HasNoRun()) return {};
    // On the map the run in play is compared, and otherwise the one that the account's record
    // holds.
    const bool isLive = Dream().OnDreaming();
    const Json map = ToJson(isLive ? Dream().GetFloor().GetDreamMapData() : Account().dreamlands.GetDreamlandMap());
    const Json team = ToJson(isLive ? Team().GetPlayData() : Account().dreamlands.GetDreamlandPlayer());
    // The stored team has been through `WithoutByproducts` in `GetStoredAccount`, so only the
    // game's side needs it here, while the cooldowns are evened out on both.
    return FindDifference(Json::Array({map, WithoutCooldowns(WithoutByproducts(team))}),
                          Json::Array({saved.GetElements()[0], WithoutCooldowns(saved.GetElements()[1])}), "run");
}

}  // namespace selvarn
