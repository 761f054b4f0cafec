/*
 * Shows the arena's rank, power, attempts and opponents, and sends the requests for new opponents
 * and for a fight. Enter draws the stored record at once and asks for a fresh one; the reply is
 * stored in GamePlayerMng and drawn from there through UpdateInfo. A challenge goes through
 * RequreFighting, which leaves the wait for the script to RobotBattlingMng.
 */
#include "client/robot/arena/RobotSportsUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/arena/HeroInfoItemUICtr.h"
#include "client/robot/arena/RobotRecordUICtr.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/shop/RobotShopUICtr.h"
#include "client/tables/RobotEnums.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotSportsUICtr);

void RobotSportsUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnRefresh", {this, &RobotSportsUICtr::BtnRefreshClick});
    InitBtnHaveSound("btnRecord", {this, &RobotSportsUICtr::BtnRecordClick});
    InitBtnHaveSound("btnOrder", {this, &RobotSportsUICtr::BtnOrderClick});
    InitBtnHaveSound("btnShop", {this, &RobotSportsUICtr::BtnShopClick});
    KExtend::GetCom(traMiddle, heros);
    for (const auto& hero : heros) hero->Init(Ref(this));
    Hear(KNetName::CallBack::RefreshArenaInfoRes, {this, &RobotSportsUICtr::RefreshArenaInfoRes});
}

void RobotSportsUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ShowAtNativeSize(imgHeadInfo, GamePlayerMng::Instance().GetHeadIcon());
    UpdateInfo(GamePlayerMng::Instance().robots.GetArenaInfo());
    BtnRefreshClick();
}

void RobotSportsUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    UpdateInfo(GamePlayerMng::Instance().robots.GetArenaInfo());
}

void RobotSportsUICtr::UpdateInfo(Shared<JsonArenaInfoModel> arena) {
    info = std::move(arena);
    for (std::size_t place = 0; place < heros.size(); ++place) {
        // A place without an opponent gets null: with five cells and three enemies, cells 3 and 4
        // do. Enemies beyond the last cell are not shown.
        heros[place]->Show(info && place < info->Enemy.size() ? info->Enemy[place] : nullptr);
    }
    // After the loop, so that the layout is worked out from what the cells show now.
    KExtend::ForceRebuildLayoutImmediate(traMiddle);
    // Without a record the cells have been given null, but the texts keep what they said before.
    if (!info) return;

    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    texRank->SetText(I18n::GetText("我的排名:") + std::to_string(info->MyRank));
    if (machine) texPower->SetText(I18n::GetText("战斗力:") + std::to_string(machine->power));
    if (!info->ArenaNum) return;
    texCount->SetText(fmt::format("{}{}/{}", I18n::GetText("挑战次数:"), info->ArenaNum->Num, info->ArenaNum->MaxNum));
}

void RobotSportsUICtr::RequreFighting(const Shared<JsonArenaDataModel>& opponent) {
    // A record that is missing or has no count doesn't hold the request back.
    if (info && info->ArenaNum && !info->ArenaNum->HaveNum()) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("挑战次数已达上线"));
    }
    const Shared<JsonArenaInfoModel> arena = GamePlayerMng::Instance().robots.GetArenaInfo();
    // The order of the stored record gives TargetIndex: the first opponent is 0, the second 1.
    const auto found = std::ranges::find(arena->Enemy, opponent);
    const auto index = found == arena->Enemy.end() ? 0 : static_cast<int>(found - arena->Enemy.begin());
    // Covers the screen and listens for a refusal before the request goes out.
    RobotBattlingMng::Instance().HopeBattling(eRobotSys::Arena);
    KNetMng::Instance().RequireInfo(KNetName::Require::ArenaBattleReq, Json::Object({{"TargetIndex", index}}), true);
}

void RobotSportsUICtr::BtnRefreshClick() {
    KNetMng::Instance().RequireInfo(KNetName::Require::RefreshArenaInfoReq, {}, true);
}

void RobotSportsUICtr::RefreshArenaInfoRes(const Json& body) {
    // Stored first, since the next line draws from the store, as Enter and UpdatePanel do.
    GamePlayerMng::Instance().robots.UpdateArenaInfo(body.Get<Shared<JsonArenaInfoModel>>("ArenaInfo"));
    UpdateInfo(GamePlayerMng::Instance().robots.GetArenaInfo());
}

void RobotSportsUICtr::BtnRecordClick() { RobotRecordUICtr::Show(); }

void RobotSportsUICtr::BtnOrderClick() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotOrderUICtr); }

void RobotSportsUICtr::BtnShopClick() { RobotShopUICtr::Show(); }

}  // namespace selvarn
