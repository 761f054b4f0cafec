/*
 * Takes the player into robot mode, switches between its parts, and passes server replies on to
 * the records they change. Enter loads the bundles, LoadPanels the panels, and LoadFinsh opens the
 * hub, each started by the callback of the step before. OpenSys then swaps the parts, with curSys
 * as the one that is open, or null. The reply handlers do not depend on this path: Init registers
 * them, and they update the player's records with or without a hub.
 */
#include "client/robot/RobotMng.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/IRobotSys.h"
#include "client/robot/arena/ArenaMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotBullet.h"
#include "client/robot/expedition/ExpeditionMng.h"
#include "client/robot/hub/RobotMainUICtr.h"
#include "client/robot/machine/RobotLevelShow.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

RobotMng::RobotMng() = default;

void RobotMng::Enter(Shared<ISceneData>) {}

void RobotMng::Exit() {}

void RobotMng::Init() {
    // The exchange sets the flag and returns its old value, so a second call cannot register the
    // handlers twice.
    if (std::exchange(inited, true)) return;
    KNetMng& net = KNetMng::Instance();
    net.OpEvent(KNetName::CallBack::MachineBattleRes, {this, &RobotMng::CallBackMachineBattleRes}, false);
    net.OpEvent(KNetName::CallBack::EquipChangeRes, {this, &RobotMng::EquipChangeRes}, false);
    net.OpEvent(KNetName::CallBack::ChangeEnergyRes, {this, &RobotMng::ChangeEnergyRes}, false);
    net.OpEvent(KNetName::CallBack::AddExpRes, {this, &RobotMng::UpdateRobotExp}, false);
    // A new day also renews the expedition of a player who has yet to visit it.
    ExpeditionMng::Instance();
}

void RobotMng::Enter() {
    // Forgotten without a SysExit, so the OpenSys at the end of the loading does not exit a part
    // left from the last visit.
    curSys = nullptr;
    // The bundles fill the first half of the bar, and the panels the second.
    KResourceMng::Instance().LoadScenesRes(eSceneType::Robot, {this, &RobotMng::LoadPanels}, 2);
}

void RobotMng::LoadPanels() {
    LoadingMng::Instance().StartLoading(false);
    // Maps the panels' progress of 0 to 1 onto 0.5 to 1 of the bar: with half of them loaded, it
    // shows 0.75.
    const auto showProgress = [](float progress) { LoadingMng::Instance().UpdateProgress(0.5f + 0.5f * progress, ""); };
    showProgress(0);
    KUISingleton::Instance().LoadABProgrss(eSceneType::Robot, showProgress, {this, &RobotMng::LoadFinsh});
}

void RobotMng::LoadFinsh() {
    LoadingMng::Instance().HideLoading();
    RobotBullet::AddPool();
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_map_bgsound);
    OpenSys(eRobotSys::None, /*levelUp=*/false);
}

void RobotMng::End() { KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound); }

void RobotMng::OpenSys(eRobotSys system, bool levelUp) {
    // The old part leaves before the hub opens. curSys then stays null if GetData knows no part
    // for `system`, as with None, and the hub shows alone.
    if (IRobotSys* left = std::exchange(curSys, nullptr)) left->SysExit();
    KUISingleton::Instance().OpenWindow(KUIName_Robot::RobotBgUICtr);
    uiCtr = KUISingleton::Instance().OpenPopupNoMask(KUIName_Robot::RobotMainUICtr).As<RobotMainUICtr>();
    if (const Shared<IRobotSysData> data = GetData(system)) {
        curSys = &data->GetSys();
        curSys->SysEnter(data);
    }
    if (levelUp) RobotLevelShow::ShowInfo();
}

Shared<IRobotSysData> RobotMng::GetData(eRobotSys system) {
    if (system == eRobotSys::Arena) return ArenaMng::Instance().GetData();
    if (system == eRobotSys::Expedition) return ExpeditionMng::Instance().GetData();
    return nullptr;
}

Ref<RobotMainUICtr> RobotMng::GetUI() const { return uiCtr; }

void RobotMng::CallBackMachineBattleRes(const Json& body) { RobotBattlingMng::Instance().EnterReply(body); }

void RobotMng::EquipChangeRes(const Json& body) {
    GamePlayerMng::Instance().robots.UpdateRobotEquip(body.Get<OrderedMap<int, Shared<JsonEquipModel>>>("List"));
}

void RobotMng::ChangeEnergyRes(const Json& body) {
    // A reference into the player's record, so the assignment below replaces the stored energy
    // itself.
    Shared<JsonApModel>& energy = GamePlayerMng::Instance().model->Energy;
    // Read before the reply overwrites it, as the hub is given the difference: 20 before and 35 in
    // the reply make 15. With no earlier record the whole amount counts as gained.
    const int before = energy ? energy->Num : 0;
    energy = body.Get<Shared<JsonApModel>>("Energy");
    // The record is updated even when there is no hub to show it.
    if (uiCtr && energy) uiCtr->UpdateEnergy(energy, energy->Num - before);
}

void RobotMng::UpdateRobotExp(const Json& body) {
    // Without a machine there is nothing to update, and the reply is dropped.
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (machine) machine->UpdateExp(body.Get<int>("MachineLevel"), body.Get<int>("MachineExp"));
}

}  // namespace selvarn
