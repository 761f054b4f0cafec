#include "tools/driver/monkey/Patron.h"

#include "client/core/KApp.h"
#include "client/dreamland/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/panels/KUISingleton.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tools/driver/Driver.h"
#include "tools/driver/monkey/Dice.h"

namespace selvarn {
namespace {

constexpr int kLeastStamina = 20;
/// For each action. It leaves the monkey short for long enough to be offered a refill.
constexpr float kRefillChance = 0.02f;
constexpr float kHelpedShare = 0.7f;
constexpr int kGoldLeaves = 2000;

/// For each action on the map, and what the team then gains.
constexpr float kHelpChance = 0.3f;
constexpr int kAttack = 8, kHealth = 20, kFood = 5, kCoins = 20;

}  // namespace

std::string Patron::Provide() {
    switch (KApp::Instance().GetCurSceneType()) {
        case eSceneType::Game:
            helpsThisRun = dice.Chance(kHelpedShare);
            return RefillStamina();
        case eSceneType::Dream:
            return helpsThisRun ? HelpTeam() : "";
        default:
            return {};
    }
}

void Patron::Promote() {
    const Shared<JsonPlayerModel> record = GamePlayerMng::Instance().model;
    if (!record) return;
    driver.GetServer()->EditPlayer(record->Account, [this](server::Player& player) {
        player.Diamond += kGoldLeaves;
        for (int id = 1; const auto first = TplDreamlandProgress::GetDreamMinProgress(id); ++id) {
            int steps = first->progress;
            while (TplDreamlandProgress::GetTpl(id, steps)) ++steps;
            server::DreamlandProgress& reached = player.Dreamlands[id];
            reached.Tid = id;
            reached.Progress =
                std::max(reached.Progress, static_cast<int>(dice.Between(1, static_cast<float>(steps + 1))));
        }
    });
}

std::string Patron::RefillStamina() {
    const Shared<JsonPlayerModel> record = GamePlayerMng::Instance().model;
    if (!record || record->Ap->Num >= kLeastStamina || !dice.Chance(kRefillChance)) return {};

    Json stamina;
    driver.GetServer()->EditPlayer(record->Account, [&](server::Player& player) {
        player.Ap.Num = player.Ap.MaxNum;
        stamina = ToJson(player.Ap);
    });
    driver.GetServer()->Broadcast(KNetName::CallBack::ChangeAPRes, Json::Object({{"AP", stamina}}));
    return "stamina";
}

std::string Patron::HelpTeam() {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    if (!top || !top->Same(KUIName_Dream::MapSelectUICtr) || !dice.Chance(kHelpChance)) return {};
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    if (team.GetCurHp() < 1) return {};
    team.ChangeUserAtk(kAttack);
    team.ChangeUserHp(kHealth);
    team.SetCurHp(team.GetMaxHp());
    team.ChangeFood(kFood);
    team.ChangeGold(kCoins);
    return "a stronger team";
}

}  // namespace selvarn
