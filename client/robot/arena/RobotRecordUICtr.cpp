/*
 * Fills a popup with the player's stored replays and turns a tap on one into a battle. The tapped
 * record comes back through ReplayReq, which covers the screen and asks the server for the fight
 * by its place in the list. The reply reaches ReplayRes, which hands the script to
 * RobotBattlingMng.
 */
#include "client/robot/arena/RobotRecordUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/arena/ArenaMng.h"
#include "client/robot/arena/RobotRecordItem.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/tables/RobotEnums.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotRecordUICtr);

void RobotRecordUICtr::Show() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotRecordUICtr); }

void RobotRecordUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    loop->cellSource.SetInfo(eABType::RobotPrefab, "robotRecordItem", 5);
    Hear(KNetName::CallBack::ReplayRes, {this, &RobotRecordUICtr::ReplayRes});
}

void RobotRecordUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void RobotRecordUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const auto& records = GamePlayerMng::Instance().model->Replay;
    goEmpty->SetActive(records.empty());
    loop->Fill(records.size(), {records, RobotRecordItem::Callback(this, &RobotRecordUICtr::ReplayReq)});
}

void RobotRecordUICtr::ReplayReq(Shared<JsonReplayModel> record) {
    const auto& records = GamePlayerMng::Instance().model->Replay;
    const auto found = std::ranges::find(records, record);
    // The server is told a place and not a record: a tap on the third fight sends 2. A record that
    // the list lacks sends 0.
    const auto index = found == records.end() ? 0 : static_cast<int>(found - records.begin());
    // Comes before the request, so that the handlers for a refusal are in place when the answer
    // arrives.
    RobotBattlingMng::Instance().HopeBattling(eRobotSys::Arena);
    KNetMng::Instance().RequireInfo(KNetName::Require::ReplayReq, Json::Object({{"ReplayIndex", index}}), true);
}

void RobotRecordUICtr::ReplayRes(const Json& body) {
    // Throws when the reply has no script, and SetLookRecord is then skipped.
    RobotBattlingMng::Instance().EnterReply(body);
    ArenaMng::Instance().SetLookRecord();
}

}  // namespace selvarn
