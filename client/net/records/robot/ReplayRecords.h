#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/records/JsonItemModel.h"
#include "client/net/records/robot/MachineRecords.h"

// A battle of two machines, which the server has fought and the client only replays. Side 1 is the player's.

namespace selvarn {

/// A state on one side.
class JsonBuffInfo : public Object {
public:
    static constexpr int ice = 1;
    static constexpr int stun = 5;
    /// The puppet.
    static constexpr int keleiBuffType = 7;
    /// Poison.
    static constexpr int zhongdu = 10;
    /// Bleeding.
    static constexpr int liuxie = 20;
    /// Fighting spirit, the only state that stacks.
    static constexpr int zhanyi = 22;
    /// Burning.
    static constexpr int zhuosao = 24;

    /// From the four fields in their order. A shorter entry leaves them all 0.
    explicit JsonBuffInfo(const std::vector<int>& entry);

    bool SourceIsEmeny(int side) const;
    Shared<Sprite> GetIcon() const;
    /// The count to show on the icon; mostly empty.
    std::string GetStack() const;
    /// Empty without a row.
    std::string GetDesc() const;

    int BuffId = 0;
    /// 0 ends it.
    int LeftTime = 0;
    int Addition = 0;
    /// The side that applied it.
    int Source = 0;
};

/// One action. Asking for a number that `Common` lacks throws.
class JsonActionModel : public Object {
public:
    /// The side that acts.
    int GetSide() const;
    /// The kind of action.
    int GetStatus() const;
    /// For a tick, the id of the state that acts.
    int GetSkillId() const;
    /// The results for the acting and the other side: 2 critical, 4 dodged, 5 blocked, 6 immune.
    int GetSelfDstatus() const;
    int GetEmenyDstatus() const;
    /// A tick of damage over time.
    bool IsBuffDamage() const;
    bool IsBuffChange() const;

    /// The share of the change at `position` that falls on a hit, counted from 1. The larger shares come last.
    int GetNum(int position, int hit, int hits) const;
    /// That hit's changes of hp, mp and extra hp, for the acting side and for the other.
    std::vector<int> GetSChange(int hit, int hits) const;
    std::vector<int> GetEChange(int hit, int hits) const;
    /// Always empty: the replay makes its states from `Sbuff` itself.
    std::vector<Shared<JsonBuffInfo>> GetSbuff() const;

    /// The states of the acting and of the other side afterwards, as entries for `JsonBuffInfo`.
    std::vector<std::vector<int>> Sbuff;
    std::vector<std::vector<int>> Ebuff;
    /// Side, kind, skill, the two results, and then the three changes of each side.
    std::vector<int> Common;
    /// The whole and the elapsed milliseconds of side 1's gauge, and then of side 2's.
    std::vector<int> Progress;
    /// Not 0 in an extra round, which leaves the gauges alone.
    int OtherRound = 0;
    SELVARN_JSON(Sbuff, Ebuff, Common, Progress, OtherRound);
};

/// The script of a whole battle.
class JsonMachineBattleInfo : public Object {
public:
    /// The kind of machine whose skills side 2 shows.
    eRobotType HaveMangHuang() const;

    /// 2 against the wild beast.
    int battleType = 0;
    int HeadId1 = 0, HeadId2 = 0;
    std::string Name1, Name2;
    int Level1 = 0, Level2 = 0;
    int MachineId1 = 0, MachineId2 = 0;
    /// Each entry begins with a skill's id; one without is an empty slot.
    std::vector<std::vector<int>> Skill1, Skill2;
    /// The starting numbers, by `eRobotProperty`.
    std::vector<int> Prop1, Prop2;
    /// The actions of each round.
    std::vector<std::vector<Shared<JsonActionModel>>> Info;
    int WinSide = 0;
    std::vector<Shared<JsonItemModel>> Awards;
    std::vector<Shared<JsonEquipModel>> Equips;
    /// 1 when the battle raised the machine's level.
    int LevelUp = 0;
    SELVARN_JSON(battleType, HeadId1, HeadId2, Name1, Name2, Level1, Level2, MachineId1, MachineId2, Skill1, Skill2,
                 Prop1, Prop2, Info, WinSide, Awards, Equips, LevelUp);
};

/// One of the player's recent arena battles.
class JsonReplayModel : public Object {
public:
    int MachineId1 = 0, MachineId2 = 0;
    std::vector<int> Prop1, Prop2;
    std::vector<std::vector<int>> Skill1, Skill2;
    int WinSide = 0;
    std::string EnemyName;
    /// Also the time of the battle, in Unix seconds.
    std::int64_t RandSeed = 0;
    SELVARN_JSON(MachineId1, MachineId2, Prop1, Prop2, Skill1, Skill2, WinSide, EnemyName, RandSeed);
};

}  // namespace selvarn
