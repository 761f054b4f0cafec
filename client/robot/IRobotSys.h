#pragma once

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class IRobotSysData;

/// A part of robot mode with a panel of its own over the hub. Its manager implements this, and lives as long as the
/// game.
class IRobotSys {
public:
    virtual ~IRobotSys() = default;

    virtual void SysEnter(Shared<IRobotSysData> data) = 0;
    virtual void SysExit() = 0;
};

/// What such a part shows.
class IRobotSysData : public Object {
public:
    virtual IRobotSys& GetSys() = 0;
};

}  // namespace selvarn
