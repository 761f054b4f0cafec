#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

class IRobotSys;
class IRobotSysData;
class Json;
class RobotMainUICtr;
enum class eRobotSys;

/// Robot mode. It opens inside the Game scene, so entering and leaving it as a scene do nothing.
class RobotMng : public MonoSingleton<RobotMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// Registers the handlers of the mode's replies; once, at start-up.
    void Init();
    /// Swaps the menu's bundles for the mode's, and opens the hub.
    void Enter();
    /// Gives the menu its music back.
    void End();

    /// Opens the hub in place of all that shows, and over it that part of the mode. A new level is announced on top.
    void OpenSys(eRobotSys system, bool levelUp);
    /// The hub, or none.
    Ref<RobotMainUICtr> GetUI() const;

private:
    friend MonoSingleton;
    RobotMng();

    void LoadPanels();
    void LoadFinsh();
    static Shared<IRobotSysData> GetData(eRobotSys system);

    void CallBackMachineBattleRes(const Json& body);
    void EquipChangeRes(const Json& body);
    void ChangeEnergyRes(const Json& body);
    void UpdateRobotExp(const Json& body);

    bool inited = false;
    IRobotSys* curSys = nullptr;
    Ref<RobotMainUICtr> uiCtr;
};

}  // namespace selvarn
