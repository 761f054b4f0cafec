/*
 * Asks the server for the arena's ranking at each opening and shows the reply. Init prepares the
 * list and registers the handler, Enter sends the request, and GetArenaRankRes fills the list and
 * then the player's own row. That row comes from the local records of the player, not from the
 * "TopRank" of the reply.
 */
#include "client/robot/arena/RobotOrderUICtr.h"

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// As [id, level], in the order of their war souls.
std::vector<std::vector<int>> ListOwnSkills() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    std::vector<std::vector<int>> skills;
    if (!player.robots.GetMachine()) return skills;
    for (const int id : player.robots.GetMachine()->Hero1) {
        const Shared<GameHeroModel> hero = player.heroes.GetHero(id);
        const Shared<TplHero> row = hero ? hero->GetTplHero() : nullptr;
        // Heroes that are missing, have no table row or have no robot skill are passed over, and
        // later skills move up: if the second of three heroes has none, the third one's skill
        // takes the second button.
        if (row && row->robotSkill > 0) skills.push_back({row->robotSkill, hero->GetRobotLevel()});
    }
    return skills;
}

}  // namespace

SELVARN_COMPONENT(RobotOrderUICtr);

void RobotOrderUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    // This row is no cell of the list, so no ScrollCellInit finds its buttons; they must be there
    // before ShowOwnRank fills it.
    item->Init();
    loop->cellSource.SetInfo(eABType::RobotPrefab, "robotOrderItem", 5);
    Hear(KNetName::CallBack::GetArenaRankRes, {this, &RobotOrderUICtr::GetArenaRankRes});
}

void RobotOrderUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    KNetMng::Instance().RequireInfo(KNetName::Require::GetArenaRankReq, {}, true);
}

void RobotOrderUICtr::GetArenaRankRes(const Json& body) {
    const auto ranking = body.Get<RobotOrderItem::Ranking>("TopRank");
    // The whole ranking is the cells' first argument, which ScrollCellInit reads back as a
    // Ranking; with another type here the rows would find an empty one.
    loop->Fill(ranking.size(), {ranking});
    ShowOwnRank();
}

void RobotOrderUICtr::ShowOwnRank() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Without arena info the rank is 0: the name text says 0, and the row shows neither medal nor
    // number.
    const int rank = player.robots.GetArenaInfo() ? player.robots.GetArenaInfo()->MyRank : 0;
    item->UpdateInfo(player.model->HeadId, I18n::GetText("我的排名:") + std::to_string(rank), ListOwnSkills(), rank);
}

}  // namespace selvarn
