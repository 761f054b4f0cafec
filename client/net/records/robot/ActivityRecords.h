#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/records/JsonApModel.h"

// Robot mode's arena, expedition and exploration.

namespace selvarn {

/// An opponent in the arena, or a row of its ranking.
class JsonArenaDataModel : public Object {
public:
    std::string Id;
    int HeadId = 0;
    std::string Name;
    int Rank = 0;
    int MachineId = 0;
    int MachineLevel = 0;
    std::vector<int> Prop;
    /// Pairs of a skill's id and its level.
    std::vector<std::vector<int>> Skill;
    int Power = 0;
    SELVARN_JSON(Id, HeadId, Name, Rank, MachineId, MachineLevel, Prop, Skill, Power);
};

class JsonArenaInfoModel : public Object {
public:
    int MyRank = 0;
    /// Those who may be challenged.
    std::vector<Shared<JsonArenaDataModel>> Enemy;
    /// The challenges left.
    Shared<JsonApModel> ArenaNum;
    SELVARN_JSON(MyRank, Enemy, ArenaNum);
};

/// An opponent on the expedition.
class JsonEnemyModel : public Object {
public:
    static constexpr int kBeaten = 2;

    std::string Name;
    int HeadId = 0;
    int MachineId = 0;
    int Level = 0;
    std::vector<int> Prop;
    std::vector<int> Hero1;
    std::vector<int> Hero2;
    int Status = 0;
    SELVARN_JSON(Name, HeadId, MachineId, Level, Prop, Hero1, Hero2, Status);
};

class JsonExpeditionModel : public Object {
public:
    /// The position of the first opponent who is not beaten; 0 when there is none.
    int GetFightingIndex() const;

    /// Not above 0 until the server has set the expedition up.
    std::int64_t RefreshTime = 0;
    /// The resets left.
    int ResetNum = 0;
    /// In the order of fighting.
    std::vector<Shared<JsonEnemyModel>> Enemy;
    /// 1 for each box that has been fetched.
    std::vector<int> AwardFetch;
    SELVARN_JSON(RefreshTime, ResetNum, Enemy, AwardFetch);
};

/// What the exploration has come upon.
class JsonExploreEventModel : public Object {
public:
    /// 0 nothing, 1 the wild beast, 2 a reward, 3 another machine.
    int EventType = 0;
    int DreamlandType = 0;
    int HeadId = 0;
    /// The `eRobotType` of that machine.
    int MachineId = 1;
    std::string Name;
    std::vector<int> NpcProp;
    std::vector<std::vector<int>> NpcSkill;
    SELVARN_JSON(EventType, DreamlandType, HeadId, MachineId, Name, NpcProp, NpcSkill);
};

}  // namespace selvarn
