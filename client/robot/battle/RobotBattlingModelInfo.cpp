/*
 * Keeps the running state of one side during a replay. UpdateInfo resets it from the script; the
 * Op methods and BuffChange then apply what the actions change and hold the numbers within their
 * limits.
 */
#include "client/robot/battle/RobotBattlingModelInfo.h"

#include <algorithm>

#include "client/net/records/robot/ReplayRecords.h"

namespace selvarn {

void RobotBattlingModelInfo::UpdateInfo(const JsonMachineBattleInfo& script, int ofSide) {
    using enum eRobotProperty;
    const bool isFirst = ofSide == 1;
    side = ofSide;
    robotType = RobotDesign(script, side);
    headId = isFirst ? script.HeadId1 : script.HeadId2;
    name = isFirst ? script.Name1 : script.Name2;
    level = isFirst ? script.Level1 : script.Level2;
    skill = isFirst ? script.Skill1 : script.Skill2;
    buffInfo = {};

    curInfo.clear();
    const std::vector<int>& numbers = isFirst ? script.Prop1 : script.Prop2;
    // A number's place in the script is the value of its eRobotProperty. Since the map was
    // cleared, a short list leaves the rest at 0 for GetProperty.
    for (std::size_t i = 0; i < numbers.size(); ++i) curInfo[static_cast<eRobotProperty>(i)] = numbers[i];
    curHp = maxHp = GetProperty(Hp);
    curMp = maxMp = GetProperty(Mp);
    curExtraHp = GetProperty(ExtraHp);
}

eRobotType RobotBattlingModelInfo::RobotDesign(const JsonMachineBattleInfo& script, int ofSide) {
    if (ofSide == 2 && script.HaveMangHuang() == eRobotType::MangHuang) return eRobotType::MangHuang;
    const auto design = static_cast<eRobotType>(ofSide == 1 ? script.MachineId1 : script.MachineId2);
    // An id other than these two, unknown ones included, gets the design of Robot1.
    return design == eRobotType::Robot2 || design == eRobotType::Robot3 ? design : eRobotType::Robot1;
}

bool RobotBattlingModelInfo::OpHp(int delta) {
    // With 30 of 100 left, -50 gives 0 and returns true, while +90 gives 100. The inner max is
    // there because clamp needs an upper bound that isn't below the lower one.
    curHp = std::clamp(curHp + delta, 0, std::max(maxHp, 0));
    return curHp == 0;
}

void RobotBattlingModelInfo::OpMp(int delta) { curMp = std::clamp(curMp + delta, 0, std::max(maxMp, 0)); }

// Has no upper limit, unlike the other two.
void RobotBattlingModelInfo::OpExtraHp(int delta) { curExtraHp = std::max(curExtraHp + delta, 0); }

void RobotBattlingModelInfo::BuffChange(const std::vector<std::vector<int>>& changes) {
    for (const std::vector<int>& entry : changes) {
        const auto buff = MakeShared<JsonBuffInfo>(entry);
        if (buff->LeftTime == 0) {
            buffInfo.Remove(buff->BuffId);
        } else {
            buffInfo.Set(buff->BuffId, buff);
        }
    }
}

bool RobotBattlingModelInfo::HaveBuff(int id) const { return buffInfo.Contains(id); }

int RobotBattlingModelInfo::GetProperty(eRobotProperty property) const {
    const auto found = curInfo.find(property);
    return found == curInfo.end() ? 0 : found->second;
}

bool RobotBattlingModelInfo::GetIsRight() const { return side != 1 && robotType != eRobotType::MangHuang; }

}  // namespace selvarn
