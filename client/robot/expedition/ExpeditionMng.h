#pragma once

#include "client/core/Singleton.h"
#include "client/robot/IRobotSys.h"

namespace selvarn {

class ExpeditionUICtr;
class Json;

/// What stands for the expedition. The opponents themselves are in the player's record.
class ExpeditionData : public IRobotSysData {
public:
    IRobotSys& GetSys() override;
};

/// The expedition: twelve machines, one after the other, with a chest after every third. The server owns the ladder.
class ExpeditionMng : public Singleton<ExpeditionMng>, public IRobotSys {
public:
    /// The same every time.
    Shared<ExpeditionData> GetData();

    /// Opens the screen in place of the hub.
    void SysEnter(Shared<IRobotSysData> data) override;
    void SysExit() override;

private:
    friend Singleton;
    ExpeditionMng();

    /// Of any reply that brings the whole ladder.
    void GetExpeditionRes(const Json& body);

    Ref<ExpeditionUICtr> uiCtr;
    Shared<ExpeditionData> data;
};

}  // namespace selvarn
