#pragma once

#include <string>
#include <vector>

#include "client/tables/IGoodUI.h"
#include "client/tables/QualityEnums.h"
#include "client/tables/RobotEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"

// The player's fighting machine and its equipment.

namespace selvarn {

class TplRobotEquip;
class TplRobotProp;

/// One piece of a machine's equipment.
class JsonEquipModel : public Object, public IGoodUI {
public:
    /// Turns `EquipId` into a goods id.
    static constexpr int itemAdd = 31000;

    JsonEquipModel();
    /// A green piece without extra properties, to show.
    explicit JsonEquipModel(int equipId);

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    /// Its name, where other goods show their count.
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    /// Its row, or none.
    Shared<TplRobotEquip> Tpl() const;
    /// False for the record of an empty position.
    bool HaveEuqipId() const;
    eFiveQuationType GetQua() const;
    std::string GetDesc() const;
    /// A line for each extra property; only question marks while the piece is unidentified.
    std::string GetExtraPropDesc(bool unidentified) const;
    void SetIndex(int index);

    int EquipId = 0;
    /// From 0, one less than `eFiveQuationType`.
    int Quality = 0;
    /// The extra properties as [kind, value], and those that the last recast offered.
    std::vector<std::vector<float>> AddOnProp;
    std::vector<std::vector<float>> RecastProp;
    int Lock = 0;
    int Index = 0;
    SELVARN_JSON(EquipId, Quality, AddOnProp, RecastProp, Lock, Index);
};

/// The bag of equipment.
class JosnEquipListModel : public Object {
public:
    int Capacity = 0;
    /// By slot id.
    OrderedMap<int, Shared<JsonEquipModel>> SlotList;
    SELVARN_JSON(Capacity, SlotList);
};

class JsonMachineModel : public Object {
public:
    /// The row of the machine in use, or none.
    Shared<TplRobotProp> GetTpl() const;
    /// Of the machine in use; 0 when it has no entry.
    int GetStar() const;
    /// Only logs when that machine has no entry.
    void SetStar(int machineId, int star);
    /// 0 when the server sent no such value.
    int GetNumByType(eRobotProperty property) const;
    void UpdateExp(int level, int exp);

    // A position that the machine lacks has level 1 and no piece, and takes none.

    int GetLevelByPos(int position) const;
    Shared<JsonEquipModel> GetEquipByPosition(int position) const;
    void UpdateEquip(int position, Shared<JsonEquipModel> piece);

    /// The war-soul slots that are open: one for each level, the six main ones first.
    int GetCanHaveHeroNum(bool main) const;
    /// The main and the minor slots that are filled.
    int GetHero1Num() const;
    int GetHero2Num() const;

    /// The id of the machine in use.
    int MainMachine = 0;
    /// An entry for each machine, by id - 1. Its second number is the star.
    std::vector<std::vector<int>> MachineGroup;
    int Exp = 0;
    int Level = 0;
    /// Both by position.
    std::vector<int> EquipLevel;
    std::vector<Shared<JsonEquipModel>> Equip;
    /// The hero ids in the main and in the minor war-soul slots; 0 for an empty one.
    std::vector<int> Hero1;
    std::vector<int> Hero2;
    /// By `eRobotProperty`.
    std::vector<int> Prop;
    int power = 0;
    SELVARN_JSON(MainMachine, MachineGroup, Exp, Level, EquipLevel, Equip, Hero1, Hero2, Prop, power);
};

}  // namespace selvarn
