#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/tables/RobotEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonBuffInfo;
class JsonMachineBattleInfo;

/// One side of a battle that is being replayed, and the numbers that the replay changes.
class RobotBattlingModelInfo : public Object {
public:
    /// Takes over that side of the script, 1 or 2, as it enters the battle.
    void UpdateInfo(const JsonMachineBattleInfo& script, int ofSide);

    /// Whether the machine is destroyed.
    bool OpHp(int delta);
    void OpMp(int delta);
    void OpExtraHp(int delta);
    /// Takes entries for `JsonBuffInfo`. One without time left ends its state; states that have none stay.
    void BuffChange(const std::vector<std::vector<int>>& changes);

    bool HaveBuff(int id) const;
    /// 0 for one that the script lacks.
    int GetProperty(eRobotProperty property) const;
    /// Whether its figure is mirrored. The wild beast, which is always on the right, is drawn looking left.
    bool GetIsRight() const;

    int side = 0;
    int headId = 0;
    eRobotType robotType = eRobotType::Robot1;
    int level = 0;
    std::string name;
    std::vector<std::vector<int>> skill;
    int maxHp = 0, maxMp = 0;
    int curHp = 0, curMp = 0;
    /// Takes the damage of blows before `curHp`.
    int curExtraHp = 0;
    /// From `MinAtk` on; these don't change.
    std::map<eRobotProperty, int> curInfo;
    /// By id.
    OrderedMap<int, Shared<JsonBuffInfo>> buffInfo;

private:
    static eRobotType RobotDesign(const JsonMachineBattleInfo& script, int ofSide);
};

}  // namespace selvarn
