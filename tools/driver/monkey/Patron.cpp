#include "tools/driver/monkey/Patron.h"

#include "client/core/KApp.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/RollingMsgModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/menu/GameMng.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/tables/TplTool.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "engine/base/Lists.h"
#include "server/Request.h"
#include "server/TemporaryServer.h"
#include "server/robot/Pieces.h"
#include "server/rules/Ledger.h"
#include "server/storage/Player.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"
#include "tools/driver/monkey/Dice.h"
#include "tools/driver/monkey/Tastes.h"

namespace selvarn {
namespace {

constexpr int kLeastStamina = 20;
/// For each action. It leaves the monkey short for long enough to be offered a refill.
constexpr float kRefillChance = 0.01f;
constexpr float kHelpedShare = 0.5f;
constexpr int kGoldLeaves = 2000;
constexpr int kBestMap = 5;
/// For each action in the menus, while the account is still as new.
constexpr float kFirstPromotionChance = 0.03f;

/// For each action on the map, and what the team then gains.
constexpr float kHelpChance = 0.3f;
constexpr int kAttack = 8, kHealth = 20, kFood = 5, kCoins = 20;

/// Of each hero and of the machine: enough to recruit one of any quality, and for a few stars.
constexpr int kSouls = 200;
/// What the library, the town's refreshes and the machine's screens take.
constexpr server::Stack kSupplies[] = {
    {TplItem::heroReelId, 20},    {TplItem::shopBall, 5},   {TplItem::taskBall, 5},   {TplItem::shibeiBall, 5},
    {TplItem::rongLianShi, 2000}, {TplItem::wuDouBi, 500},  {TplItem::tongQian, 500}, {TplItem::lowXiLian, 20},
    {TplItem::middleXiLian, 20},  {TplItem::highXiLian, 20}};
constexpr int kHighestMachine = 20;
constexpr int kPieces = 10;
constexpr int kBlackFire = 100;
constexpr float kFinishedStories = 0.5f;
/// For each action anywhere, and for how many seconds the notice is due.
constexpr float kNoticeChance = 0.001f;
constexpr int kNoticeSeconds = 60;
/// For each action on a floor that has none.
constexpr float kSteleChance = 0.02f;

/// A logout forgets them, but not the account's record. They are there again when the main menu opens.
bool HasTables() {
    const eSceneType scene = KApp::Instance().GetCurSceneType();
    return scene != eSceneType::Login && (scene != eSceneType::Game || GameMng::Instance().GetUi());
}

void OpenDreamlands(server::Player& player, server::Ledger& ledger, Dice& dice) {
    for (int id = 1; const auto first = TplDreamlandProgress::GetDreamMinProgress(id); ++id) {
        int steps = first->progress;
        while (TplDreamlandProgress::GetTpl(id, steps)) ++steps;
        server::DreamlandProgress& reached = player.Dreamlands[id];
        reached.Tid = id;
        reached.Progress = std::max(reached.Progress, dice.From(first->progress, steps));
        ledger.GrantMaps({ledger.DrawMap(id, dice.From(1, kBestMap), 1)});
    }
}

/// Two heroes of one faction, each with a weapon. The partner stays.
void Recruit(server::Team& team, server::Ledger& ledger, Dice& dice) {
    std::vector<Shared<TplHero>> heroes;
    for (const auto& [id, model] : GamePlayerMng::Instance().heroes.GetTpls()) {
        if (!Contains(JsonTeamModel::huobanId, id)) heroes.push_back(TplHero::GetTpl(id));
    }
    const Shared<TplHero> leader = dice.Pick(heroes);
    std::erase_if(heroes,
                  [&](const auto& hero) { return hero == leader || hero->GetFaction() != leader->GetFaction(); });
    team.HeroIds[0] = leader->id;
    team.HeroIds[1] = heroes.empty() ? 0 : dice.Pick(heroes)->id;
    team.WeaponIds = {};
    for (const int slot : {0, 1}) {
        if (team.HeroIds[slot] == 0) continue;
        ledger.GrantHero(team.HeroIds[slot]);
        const int weapon = dice.From(1, TplWeapon::GetWeaponCount());
        if (weapon == team.WeaponIds[0] || Contains(TplWeapon::noUseWeaponIds, weapon)) continue;
        team.WeaponIds[slot] = weapon;
        ledger.SetWeapon({.Tid = weapon, .Star = dice.From(1, TplWeapon::MaxStar)});
    }
}

/// The hero list then offers to recruit and to strengthen them.
void GrantSouls(server::Ledger& ledger) {
    for (const auto& [id, model] : GamePlayerMng::Instance().heroes.GetTpls())
        ledger.Grant({{id + server::kSoulOffset, kSouls}});
}

/// A grown machine with a war soul, and what it takes to make more of it.
void EquipMachine(server::Player& player, server::Ledger& ledger, Dice& dice) {
    server::Machine& machine = player.Machine;
    machine.Level = std::max(machine.Level, dice.From(1, kHighestMachine));
    if (machine.Hero1[0] == 0 && machine.Hero2[0] == 0) machine.Hero1[0] = player.Heroes.begin()->first;
    ledger.Grant({{server::kStarItemOffset + machine.MainMachine, kSouls}});
    const int kinds = static_cast<int>(TplTool::Instance().GetTplDatas(eTplType::RobotEquip).size());
    for (int i = 0; i < kPieces; ++i) ledger.Grant({{server::kPieceOffset + dice.From(1, kinds), 1}});
    player.Energy.Num = kBlackFire;
}

/// Those heroes whose stories are all finished can become war souls too.
void FinishStories(server::Player& player, Dice& dice) {
    for (const auto& [heroId, hero] : player.Heroes) {
        if (!dice.Chance(kFinishedStories)) continue;
        for (const int id : TplHero::GetTpl(heroId)->story) {
            server::Story& story = player.StoryInfo[id];
            story.FinishNum = story.TargetNum;
            story.Fetch = 1;
        }
    }
}

/// The next herb, ore and piece of equipment are then explained as the first of their kind.
void ForgetFirstFinds(server::Player& player) {
    Json guide = Json::Parse(player.Guide);
    Json known = guide["guideHave"];
    for (const char* kind : {"Drug", "Equip", "Weapon"}) known.Set(kind, false);
    guide.Set("guideHave", std::move(known));
    player.Guide = guide.Dump();
}

}  // namespace

std::string Patron::Provide() {
    if (GamePlayerMng::Instance().model && dice.Chance(kNoticeChance)) return SendNotice();
    switch (KApp::Instance().GetCurSceneType()) {
        case eSceneType::Game:
            if (!hasPromoted && dice.Chance(kFirstPromotionChance) && Promote()) {
                driver.Restart();
                return "a promotion, and starts the game again";
            }
            helpsThisRun = dice.Chance(kHelpedShare);
            return RefillStamina();
        case eSceneType::Dream:
            if (!IsOnTop("MapSelectUICtr")) return {};
            if (dice.Chance(kSteleChance)) return RaiseStele();
            return helpsThisRun && dice.Chance(kHelpChance) ? HelpTeam() : "";
        default:
            return {};
    }
}

bool Patron::Promote() {
    const Shared<JsonPlayerModel> record = GamePlayerMng::Instance().model;
    if (!record || !HasTables()) return false;
    bool isReady = false;
    driver.GetServer()->EditPlayer(record->Account, [&](server::Player& player, server::Ledger& ledger) {
        // The tutorial counts on what a beginner has.
        isReady = player.IsBeginner == 0;
        if (!isReady) return;
        player.Diamond += kGoldLeaves;
        ledger.Grant({std::begin(kSupplies), std::end(kSupplies)});
        OpenDreamlands(player, ledger, dice);
        for (server::Team& team : player.Teams) Recruit(team, ledger, dice);
        GrantSouls(ledger);
        ForgetFirstFinds(player);
        EquipMachine(player, ledger, dice);
        FinishStories(player, dice);
        std::ranges::fill(player.Teaching, 0);
        for (auto& [id, hero] : player.Heroes) hero.Star = std::max(hero.Star, dice.From(1, TplHero::MaxStar));
        for (auto& [id, card] : player.Cards) card.Star = dice.From(1, TplCard::MaxStar);
        // Enough for a run or two, or none.
        player.Ap.Num = dice.From(0, kLeastStamina);
    });
    hasPromoted = hasPromoted || isReady;
    return isReady;
}

std::string Patron::RefillStamina() {
    const Shared<JsonPlayerModel> record = GamePlayerMng::Instance().model;
    if (!record || record->Ap->Num >= kLeastStamina || !dice.Chance(kRefillChance)) return {};

    driver.GetServer()->ActFor(record->Account, [](server::Request& request) {
        const server::Stamina& stamina = request.GetPlayer().Ap;
        server::Ledger(request).GrantStamina(stamina.MaxNum - stamina.Num);
    });
    return "stamina";
}

std::string Patron::SendNotice() {
    const std::int64_t now = KApp::GetNowTimeLong();
    const RollingMsgModel notice{Tastes::PickText("notice", dice), now, now + kNoticeSeconds};
    driver.GetServer()->Broadcast(KNetName::CallBack::SendRollingMsgRes,
                                  Json::Object({{"RollingMsg", ToJson(notice)}}));
    return "a rolling notice";
}

std::string Patron::RaiseStele() {
    Shared<MapItemData> site;
    for (const auto& [position, cell] : DreamMapMng::Instance().GetFloor().GetMapInfo()) {
        const Shared<MapEventData> event = cell->EventData;
        if (!event) continue;
        if (event->Type == eMapEventType::Stele) return {};
        // A cave is the commonest event, and nobody is on the way to a closed one.
        if (event->Type == eMapEventType::Cave && event->IsClosed()) site = cell;
    }
    if (!site) return {};
    const Shared<MapEventData> stele = MapEventGenMng::Instance().GetEvent(eMapEventType::Stele);
    stele->SetState(site->EventData->State);
    site->SetEventData(stele);
    RunScreen::Instance().UpdateUIInfo();
    return "a stele in place of a cave";
}

std::string Patron::HelpTeam() {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    if (team.numbers.GetCurHp() < 1) return {};
    team.numbers.ChangeUserAtk(kAttack);
    team.numbers.ChangeUserHp(kHealth);
    team.numbers.SetCurHp(team.numbers.GetMaxHp());
    team.supplies.ChangeFood(kFood);
    team.supplies.ChangeGold(kCoins);
    return "a stronger team";
}

}  // namespace selvarn
