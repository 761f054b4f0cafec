#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "server/robot/MachineNumbers.h"
#include "server/robot/SkillBook.h"
#include "server/storage/Possessions.h"

// What the account record holds of robot mode, under the keys that the client reads.

namespace selvarn::server {

/// A piece of a fighting machine's equipment.
struct MachinePiece {
    static constexpr int kHighestQuality = 4;

    /// 0 for an empty slot of a machine.
    int EquipId = 0;
    /// From 0, white.
    int Quality = 1;
    /// Its extra properties as [kind, value], and those that the last recast offers.
    std::vector<std::vector<float>> AddOnProp;
    std::vector<std::vector<float>> RecastProp;
    SELVARN_JSON(EquipId, Quality, AddOnProp, RecastProp);
};

struct MachineBag {
    /// With many more, a record might outgrow the frame of a login.
    static constexpr std::size_t kCapacity = 200;

    /// By slot id, from 1.
    std::map<int, MachinePiece> SlotList;
    SELVARN_JSON(SlotList);

    bool IsFull() const { return SlotList.size() >= kCapacity; }
};

struct Machine {
    static constexpr int kSlots = 11;
    static constexpr int kMainSouls = 6;
    static constexpr int kMinorSouls = 24;
    static constexpr int kHighestLevel = 60;
    static constexpr int kHighestStar = 5;

    int MainMachine = 1;
    /// The id and the star of each machine, at id - 1.
    std::vector<std::array<int, 2>> MachineGroup = {{1, 1}};
    int Exp = 0;
    int Level = 1;
    /// Of the slots; a piece has none of its own.
    std::array<int, kSlots> EquipLevel{};
    std::array<MachinePiece, kSlots> Equip{};
    /// The heroes whose war souls it carries, without gaps; then zeros.
    std::array<int, kMainSouls> Hero1{};
    std::array<int, kMinorSouls> Hero2{};
    MachineNumbers Prop;
    int power = 0;
    SELVARN_JSON(MainMachine, MachineGroup, Exp, Level, EquipLevel, Equip, Hero1, Hero2, Prop, power);

    int& GetStar() { return MachineGroup.at(MainMachine - 1)[1]; }
    int GetStar() const { return MachineGroup.at(MainMachine - 1)[1]; }
};

/// What the exploration has come upon.
struct ExploreEvent {
    static constexpr int kNone = 0, kBeast = 1, kFind = 2, kMachine = 3;

    /// It has the portrait of a wild cat.
    static ExploreEvent MakeBeast() { return {.EventType = kBeast, .HeadId = 3001, .Name = "山鬼"}; }

    int EventType = kNone;
    int HeadId = 0;
    std::string Name;
    /// The design of another player's machine.
    int MachineId = 1;
    SELVARN_JSON(EventType, HeadId, Name, MachineId);
};

/// One who may be challenged in the arena, as he was when he was offered.
struct ArenaOpponent {
    std::string Id;
    int HeadId = 0;
    std::string Name;
    int Rank = 0;
    int MachineId = 1;
    int MachineLevel = 1;
    MachineNumbers Prop;
    std::vector<SkillLevel> Skill;
    int Power = 0;
    SELVARN_JSON(Id, HeadId, Name, Rank, MachineId, MachineLevel, Prop, Skill, Power);
};

struct Arena {
    int MyRank = 0;
    std::vector<ArenaOpponent> Enemy;
    /// The challenges that are left.
    Stamina ArenaNum;
    SELVARN_JSON(MyRank, Enemy, ArenaNum);
};

struct ExpeditionEnemy {
    static constexpr int kBeaten = 2;

    std::string Name;
    int HeadId = 0;
    int MachineId = 1;
    int Level = 1;
    MachineNumbers Prop;
    int Status = 0;
    SELVARN_JSON(Name, HeadId, MachineId, Level, Prop, Status);
};

struct Expedition {
    static constexpr int kChests = 4;
    static constexpr int kResetsPerDay = 1;

    /// When the ladder was set up; 0 until the client has asked for one.
    std::int64_t RefreshTime = 0;
    int ResetNum = kResetsPerDay;
    std::vector<ExpeditionEnemy> Enemy;
    std::vector<int> AwardFetch;
    SELVARN_JSON(RefreshTime, ResetNum, Enemy, AwardFetch);
};

/// An arena fight. It is not kept: the same sides and seed fight it again.
struct Replay {
    int MachineId1 = 1, MachineId2 = 1;
    MachineNumbers Prop1, Prop2;
    std::vector<SkillLevel> Skill1, Skill2;
    int WinSide = 0;
    std::string EnemyName;
    /// The time of the fight, which the client shows.
    std::int64_t RandSeed = 0;
    std::int64_t Seed = 0;
    int Level1 = 1, Level2 = 1;
    int HeadId1 = 1, HeadId2 = 1;
    /// That of the `SkillBook` by which it was fought.
    int Edition = 0;
    SELVARN_JSON(MachineId1, MachineId2, Prop1, Prop2, Skill1, Skill2, WinSide, EnemyName, RandSeed, Seed, Level1,
                 Level2, HeadId1, HeadId2, Edition);
};

}  // namespace selvarn::server
