/*
 * Opens the arena's panel and keeps one ArenaData between visits. SetLookRecord leaves a flag in
 * it, which the next SysEnter uses up to show the list of records over the arena.
 */
#include "client/robot/arena/ArenaMng.h"

#include "client/robot/arena/RobotRecordUICtr.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

IRobotSys& ArenaData::GetSys() { return ArenaMng::Instance(); }

void ArenaData::SetLookRecord(bool look) { isLookRecord = look; }

ArenaMng::ArenaMng() = default;

Shared<ArenaData> ArenaMng::GetData() {
    // Made on first use, so SetLookRecord works even before the arena has been entered.
    if (!data) data = MakeShared<ArenaData>();
    return data;
}

void ArenaMng::SysEnter(Shared<IRobotSysData> entered) {
    data = entered.As<ArenaData>();
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotSportsUICtr);
    if (!data || !data->isLookRecord) return;
    RobotRecordUICtr::Show();
    // Cleared once used, or every later visit would open the records too.
    data->SetLookRecord(false);
}

void ArenaMng::SysExit() {}

void ArenaMng::SetLookRecord() { GetData()->SetLookRecord(true); }

}  // namespace selvarn
