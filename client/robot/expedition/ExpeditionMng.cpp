/*
 * Keeps the player's ladder up to date from server replies and opens the screen that shows it. The
 * handlers are registered when the singleton is first built, so a reply updates the record even
 * with no screen open. The screen reads the ladder from the player's record and not from here.
 */
#include "client/robot/expedition/ExpeditionMng.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/expedition/ExpeditionUICtr.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

IRobotSys& ExpeditionData::GetSys() { return ExpeditionMng::Instance(); }

ExpeditionMng::ExpeditionMng() {
    // These three replies carry the full ladder, so one handler serves them.
    for (const char* reply : {KNetName::CallBack::GetExpeditionRes, KNetName::CallBack::ExpeditionBattleRes,
                              KNetName::CallBack::ResetExpeditionRes}) {
        KNetMng::Instance().OpEvent(reply, {this, &ExpeditionMng::GetExpeditionRes}, false);
    }
}

Shared<ExpeditionData> ExpeditionMng::GetData() {
    if (!data) data = MakeShared<ExpeditionData>();
    return data;
}

void ExpeditionMng::SysEnter(Shared<IRobotSysData>) {
    // Clears the popup in front before the new one opens; the other way round it could close the
    // new screen.
    KUISingleton::Instance().ClosePopupPanel(/*update=*/false);
    uiCtr = KUISingleton::Instance().OpenPopupNoMask(KUIName_Robot::ExpeditionUICtr).As<ExpeditionUICtr>();
    if (uiCtr) uiCtr->ShowLadder();
}

void ExpeditionMng::SysExit() {}

void ExpeditionMng::GetExpeditionRes(const Json& body) {
    // Stored before the redraw, because UpdatePanel reads it back from the player's record.
    GamePlayerMng::Instance().model->Expedition = body.Get<Shared<JsonExpeditionModel>>("Expedition");
    if (uiCtr) uiCtr->UpdatePanel();
}

}  // namespace selvarn
