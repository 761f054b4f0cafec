#pragma once

#include <array>
#include <string>

#include "client/assets/eABType.h"
#include "client/tables/RobotEnums.h"
#include "client/tables/TplRow.h"

// Fighting machines, their skills and their states. The server fights the battles: these numbers are only shown.

namespace selvarn {

/// A machine.
class TplRobotProp : public TplRow<TplRobotProp, eTplType::RobotProp> {
public:
    /// Turns a machine's id into the goods id of what raises its star.
    static constexpr int itemAdd = 32000;

    /// The name of the kind's figure, and the bundle that holds it.
    static std::string GetSkelModle(eRobotType kind);
    static eABType GetSkelType(eRobotType kind);

    const std::string& GetName() const;
    eRobotType GetRobotType() const;
    int GetProperty(eRobotProperty property) const;
    /// The first or the second talent, with its percentage at that star.
    std::string GetTalengDesc(int star, bool first) const;

    std::string name;
    int hp = 0, mp = 0, minAtk = 0, maxAtk = 0, speed = 0, hit = 0, dodge = 0, def = 0, ptr = 0, crit = 0, resi = 0;
    /// Every "1" in the text stands for the value, which is a fraction at star 1 and grows with each further star.
    std::string talent1, talent2;
    float talentValue1 = 0, talentValue2 = 0;
    float talentUpgrade1 = 0, talentUpgrade2 = 0;
    SELVARN_JSON(id, name, hp, mp, minAtk, maxAtk, speed, hit, dodge, def, ptr, crit, resi, talent1, talentValue1,
                 talentUpgrade1, talent2, talentValue2, talentUpgrade2);
};

/// What a hero's war soul teaches the machine. Levels count from 0.
class TplRobotSkill : public TplRow<TplRobotSkill, eTplType::RobotSkill> {
public:
    /// The id of the normal attack, which is in no table.
    static constexpr int normalAtk = 0;
    /// The skill that puts a puppet on the other side.
    static constexpr int kuiLeiId = 11;
    /// Rebirth, which changes both machines' numbers as soon as it begins.
    static constexpr int chongsheng = 24;
    /// The skills that the wild beast fires as a projectile.
    static constexpr std::array<int, 3> robot2DanDao = {normalAtk, 9, 30};

    /// Also knows the normal attack.
    static Shared<TplRobotSkill> GetTpl(int skillId);
    static Shared<TplRobotSkill> GetNormalAtk();

    const std::string& GetName() const;
    /// The energy cost at level 0.
    int GetUse() const;
    /// When it may happen, in words.
    const std::string& GetTimer() const;
    std::string GetSkillType() const;

    /// The chance that it happens, which may exceed 1.
    float GetRangeInfo(int level) const;
    /// The energy cost. It grows by `upgradeNum` whatever the `upgradeType`.
    int GetmpInfo(int level) const;
    std::string GetDesc(int level) const;
    /// Timing, chance and cost in one line.
    std::string GetRangeStrInfo(int level) const;

    const std::string& GetAnimName(eRobotType kind) const;
    /// The effect's name, or the path of its bundle; empty for no effect.
    std::string GetEffectName(eRobotType kind, bool withPath) const;
    /// How near the machine must be to use it.
    int GetDistance(eRobotType kind) const;

    std::string name;
    /// 1 attack, 2 pursuit, 3 defence, 4 support, 5 opening.
    int type = 0;
    std::string tigger;
    float prob = 0;
    int mp = 0;
    /// What stands between its first "[" and "]" is the value that grows.
    std::string desc;
    int damType = 0;
    int damage = 0;
    float duration = 0;
    /// Ranged from 11.
    int distance = 0;
    float value = 0;
    /// What grows by `upgradeNum` with each level: 1 `prob`, 2 `mp`, 3 `damage`, 4 `duration`, 5 `value`.
    int upgradeType = 0;
    float upgradeNum = 0;
    /// The names of the animation and the effect on a machine, and then on the wild beast.
    std::string skillId, effectid;
    std::string skillId1, effectid2;
    SELVARN_JSON(id, name, type, tigger, prob, mp, desc, damType, damage, duration, distance, value, upgradeType,
                 upgradeNum, skillId, effectid, skillId1, effectid2);

    bool isNormal = false;

private:
    float GetGrownValue(int level) const;
};

/// A state that a replay shows on a machine.
class TplRobotBuff : public TplRow<TplRobotBuff, eTplType::RobotBuff> {
public:
    std::string name;
    std::string desc;
    SELVARN_JSON(id, name, desc);
};

}  // namespace selvarn
