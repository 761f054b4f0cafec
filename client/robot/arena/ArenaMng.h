#pragma once

#include "client/core/Singleton.h"
#include "client/robot/IRobotSys.h"

namespace selvarn {

class ArenaData : public IRobotSysData {
public:
    IRobotSys& GetSys() override;
    void SetLookRecord(bool look);

    /// The next return to the arena is from a replayed record, and so to the list of records.
    bool isLookRecord = false;
};

/// The arena, where the player's machine challenges those of others for their ranks.
class ArenaMng : public Singleton<ArenaMng>, public IRobotSys {
public:
    Shared<ArenaData> GetData();
    /// Opens the arena over the hub.
    void SysEnter(Shared<IRobotSysData> entered) override;
    void SysExit() override;
    void SetLookRecord();

private:
    friend Singleton;
    ArenaMng();

    Shared<ArenaData> data;
};

}  // namespace selvarn
