/*
 * Looks up and words what is shown of fighting machines and their skills. Animations and effects
 * are chosen by kind, the wild beast having its own. A skill's numbers start from its row and grow
 * by upgradeNum times the level; GetGrownValue picks the one to show, and GetDesc writes it into
 * the text. The normal attack is a row built here and kept in AppState, which
 * TplRobotSkill::GetTpl puts in front of the table.
 */
#include "client/tables/robot/RobotRows.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/i18n/NameOf.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"
#include "engine/base/lifetime/AppState.h"

namespace selvarn {
namespace {

/// A skill's `upgradeType`.
enum Growth { kChance = 1, kCost, kDamage, kDuration, kValue };

constexpr int kLeastRangedDistance = 11;
constexpr int kMeleeReach = 10;
constexpr int kRangedReach = 1000;

struct NormalAttack {
    Shared<TplRobotSkill> norAtk;
};

std::string PercentOf(float fraction) { return std::to_string(KTool::FloatCelling(fraction * 100)); }

}  // namespace

SELVARN_TABLE(TplRobotProp);
SELVARN_TABLE(TplRobotSkill);
SELVARN_TABLE(TplRobotBuff);

std::string TplRobotProp::GetSkelModle(eRobotType kind) {
    switch (kind) {
        case eRobotType::Robot1:
            return "jiguanshou_SkeletonData";
        case eRobotType::Robot2:
            return "jiguanshou2_SkeletonData";
        case eRobotType::Robot3:
            return "jiguanshou3_SkeletonData";
        case eRobotType::MangHuang:
            return "diren_SkeletonData";
    }
    return {};
}

eABType TplRobotProp::GetSkelType(eRobotType kind) {
    switch (kind) {
        case eRobotType::Robot1:
            return eABType::RobotAndGameSkel;
        case eRobotType::Robot2:
        case eRobotType::Robot3:
        case eRobotType::MangHuang:
            return eABType::RobotSkel;
    }
    return eABType::None;
}

const std::string& TplRobotProp::GetName() const { return name; }

eRobotType TplRobotProp::GetRobotType() const {
    const auto kind = static_cast<eRobotType>(id);
    // Ids other than these two count as Robot1, so the result is never MangHuang.
    return kind == eRobotType::Robot2 || kind == eRobotType::Robot3 ? kind : eRobotType::Robot1;
}

int TplRobotProp::GetProperty(eRobotProperty property) const {
    switch (property) {
        case eRobotProperty::Hp:
            return hp;
        case eRobotProperty::Mp:
            return mp;
        case eRobotProperty::MinAtk:
            return minAtk;
        case eRobotProperty::MaxAtk:
            return maxAtk;
        case eRobotProperty::Speed:
            return speed;
        case eRobotProperty::Hit:
            return hit;
        case eRobotProperty::Dodge:
            return dodge;
        case eRobotProperty::Ptr:
            return ptr;
        case eRobotProperty::Def:
            return def;
        case eRobotProperty::Crit:
            return crit;
        case eRobotProperty::Resi:
            return resi;
        default:
            return 0;
    }
}

std::string TplRobotProp::GetTalengDesc(int star, bool first) const {
    // Star 1 adds nothing. With a value of 0.25 and an upgrade of 0.125, star 3 gives 0.25 + 0.125
    // * 2 = 0.5, which is written as 50.
    const float growth = (first ? talentUpgrade1 : talentUpgrade2) * static_cast<float>(star - 1);
    const std::string percent = PercentOf((first ? talentValue1 : talentValue2) + growth);
    return TplMapEvent::TranInfoStr(ReplaceAll(first ? talent1 : talent2, "1", percent), ColorConst::Red);
}

Shared<TplRobotSkill> TplRobotSkill::GetTpl(int skillId) {
    // The base class must be named here, because a plain GetTpl would call this function again
    // without end.
    return skillId == normalAtk ? GetNormalAtk() : TplRow::GetTpl(skillId);
}

Shared<TplRobotSkill> TplRobotSkill::GetNormalAtk() {
    // Taken by reference, so that the row made below stays in AppState and later calls return the
    // same one. With a copy, the slot would stay empty and each call would build a new row.
    auto& attack = AppState<NormalAttack>::Get().norAtk;
    if (!attack) {
        attack = MakeShared<TplRobotSkill>();
        attack->isNormal = true;
        attack->name = I18n::GetText("普攻");
        attack->skillId = "attack";
        attack->skillId1 = "attack2";
        attack->effectid2 = "normalatk";
    }
    return attack;
}

const std::string& TplRobotSkill::GetName() const { return name; }

int TplRobotSkill::GetUse() const { return mp; }

const std::string& TplRobotSkill::GetTimer() const { return tigger; }

std::string TplRobotSkill::GetSkillType() const {
    return NameOf<int>(type, {{1, "攻击"}, {2, "追击"}, {3, "防御"}, {4, "辅助"}, {5, "开场"}}) + I18n::GetText("技能");
}

float TplRobotSkill::GetRangeInfo(int level) const {
    // Not capped: a prob of 0.5 and an upgradeNum of 0.25 give 1.25 at level 3. GetRangeStrInfo
    // limits it to 1 for display.
    return upgradeType == kChance ? prob + upgradeNum * static_cast<float>(level) : prob;
}

int TplRobotSkill::GetmpInfo(int level) const {
    return level < 1 ? mp : mp + KTool::FloatCelling(upgradeNum * static_cast<float>(level));
}

float TplRobotSkill::GetGrownValue(int level) const {
    const float growth = upgradeNum * static_cast<float>(level);
    switch (upgradeType) {
        case kCost:
            return static_cast<float>(GetmpInfo(level));
        case kDamage:
            return static_cast<float>(damage) + growth;
        case kDuration:
            return duration + growth;
        case kValue:
            return value + growth;
        default:
            return 0;
    }
}

std::string TplRobotSkill::GetDesc(int level) const {
    const std::size_t open = desc.find('[');
    const std::size_t close = desc.find(']');
    // A bracket that isn't found is npos, the largest index. The first test catches a missing "]",
    // the second a missing "[" or brackets in the wrong order.
    if (close == std::string::npos || close < open) return desc;

    const float grown = GetGrownValue(std::max(level, 0));
    // The old value is replaced wherever it occurs in the text, not just between the brackets,
    // which stay in place for TranInfoStr. A grown value below 1 is written as a percentage, so
    // 0.5 becomes 50%; from 1 up it is a plain number.
    const std::string text = ReplaceAll(desc, desc.substr(open + 1, close - open - 1),
                                        grown < 1 ? PercentOf(grown) + "%" : FormatFloat(grown));
    return TplMapEvent::TranInfoStr(text, ColorConst::GreenHigh);
}

std::string TplRobotSkill::GetRangeStrInfo(int level) const {
    return I18n::GetText("时机:") + tigger + I18n::GetText("    发动几率:") +
           FormatFloat(std::min(GetRangeInfo(level), 1.0f) * 100) + "%" + I18n::GetText("    能量消耗:") +
           std::to_string(GetmpInfo(level));
}

const std::string& TplRobotSkill::GetAnimName(eRobotType kind) const {
    return kind == eRobotType::MangHuang ? skillId1 : skillId;
}

std::string TplRobotSkill::GetEffectName(eRobotType kind, bool withPath) const {
    const bool isBeast = kind == eRobotType::MangHuang;
    const std::string& effect = isBeast ? effectid2 : effectid;
    // No effect stays an empty string even when a path is asked for, instead of becoming a folder
    // without a name.
    if (effect.empty() || !withPath) return effect;
    // The folder robot2 is the beast's; the kind Robot2 uses robot1 like the other machines.
    return fmt::format("robot/skill/{}/{}", isBeast ? "robot2" : "robot1", effect);
}

int TplRobotSkill::GetDistance(eRobotType kind) const {
    // The beast has the long reach whatever the row says. For a machine, a distance of 10 gives 10
    // and one of 11 gives 1000.
    return kind == eRobotType::MangHuang || distance >= kLeastRangedDistance ? kRangedReach : kMeleeReach;
}

}  // namespace selvarn
