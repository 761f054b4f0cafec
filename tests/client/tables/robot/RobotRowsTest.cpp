/*
 * Checks the texts and figures that robot rows work out from their columns. Most rows are parsed
 * straight from small JSON snippets, so each expected string can be traced to the numbers beside
 * it. The shipped tables are loaded just for the experience rows at the end, and the normal attack
 * is asked for before any table is set.
 */
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tables/robot/RobotRows.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using RobotRowsTest = ClientTest;

std::string Green(const std::string& text) { return "<color=#06742BFF>" + text + "</color>"; }

// In single precision 0.15 × 100 comes out just above 15 and is taken up to 16, where double
// precision would give 15. The first talent is 0.1 + 0.05 × (3 - 1) = 20%.
TEST_F(RobotRowsTest, ATalentIsRoundedUpInSinglePrecision) {
    const auto machine = ParseJson<TplRobotProp>(R"({"talent1": "提升[1%]", "talentValue1": 0.1,
        "talentUpgrade1": 0.05, "talent2": "1", "talentValue2": 0.15})");
    EXPECT_EQ(machine.GetTalengDesc(3, true), "提升<color=#BC0303FF>20%</color>");
    EXPECT_EQ(machine.GetTalengDesc(1, false), "16");
}

TEST_F(RobotRowsTest, ASkillsTextGrowsInTheWayThatItsRowNames) {
    auto skill = ParseJson<TplRobotSkill>(R"({"desc": "得[X]", "mp": 20, "damage": 7, "duration": 2, "value": 0.25,
        "upgradeNum": 0.25, "prob": 0.3, "tigger": "开场"})");
    // At level 2 the named figure gains 0.25 × 2: damage 7 becomes 7.5, duration 2 becomes 2.5 and
    // value 0.25 becomes 75%.
    for (const auto& [type, text] : {std::pair{1, "0%"}, {2, "21"}, {3, "7.5"}, {4, "2.5"}, {5, "75%"}}) {
        skill.upgradeType = type;
        EXPECT_EQ(skill.GetDesc(2), "得" + Green(text));
    }
    // A negative level counts as level 0, leaving the value at 25%.
    EXPECT_EQ(skill.GetDesc(-1), "得" + Green("25%"));
    EXPECT_EQ(skill.GetRangeStrInfo(10), "时机:开场    发动几率:30%    能量消耗:23");
    // Type 1 raises the chance instead: 0.3 + 0.25 × 10 is far above 1, so it is capped at 100%.
    skill.upgradeType = 1;
    EXPECT_EQ(skill.GetRangeStrInfo(10), "时机:开场    发动几率:100%    能量消耗:23");
    // Without a "[" that is followed by a "]" the text comes back unchanged.
    for (const char* plain : {"无", "无]", "[无", "]无["}) {
        skill.desc = plain;
        EXPECT_EQ(skill.GetDesc(1), plain);
    }
}

TEST_F(RobotRowsTest, TheNormalAttackNeedsNoTable) {
    const auto attack = TplRobotSkill::GetTpl(0);
    EXPECT_EQ(attack, TplRobotSkill::GetNormalAtk());
    EXPECT_EQ(attack->GetSkillType(), "技能");
    EXPECT_EQ(attack->GetAnimName(eRobotType::MangHuang), "attack2");
    EXPECT_EQ(attack->GetEffectName(eRobotType::MangHuang, true), "robot/skill/robot2/normalatk");
    EXPECT_EQ(attack->GetEffectName(eRobotType::Robot2, true), "");
    EXPECT_EQ(attack->GetDistance(eRobotType::Robot2), 10);
    EXPECT_EQ(attack->GetDistance(eRobotType::MangHuang), 1000);
}

TEST_F(RobotRowsTest, AStrengthenedSlotAddsWhatItsSystemGives) {
    const auto level = ParseJson<TplRobotEquipUpgrade>(
        R"({"value1": 200, "value2": 9, "value3": 300, "value4": 0.5, "value5": 0.25})");
    const auto piece = ParseJson<Shared<TplRobotEquip>>(R"({"basicProp": 50})");
    const std::string texts[] = {"防御+50" + Green("\r\n生命+200"),
                                 "防御+50" + Green("\r\n攻击+9"),
                                 "防御+50" + Green("\r\n生命+300"),
                                 Green("攻击+75"),
                                 Green("防御+63"),
                                 "+50"};
    for (const std::string& text : texts) {
        // The JSON gives no type, so this walks types 1 to 6. The first three add a flat bonus,
        // type 4 gives 50 × 1.5 = 75, and type 5 gives 62.5, shown as 63.
        ++piece->type;
        EXPECT_EQ(level.GetRealInfo(piece, 1), text);
    }
    piece->type = 4;
    // Passing 0 drops the colour but keeps the bonus.
    EXPECT_EQ(level.GetRealInfo(piece, 0), "攻击+75");

    for (const auto& [required, stone] : {std::pair{3, 30004}, {4, 30005}, {6, 30005}, {7, 30006}, {10, 30004}}) {
        piece->levelReq = required;
        EXPECT_EQ(piece->GetXiLianId(), stone);
    }
    LoadTables();
    EXPECT_EQ(TplRobotExp::GetNexExp(0)->level, 1);
    // Level 60 answers with itself, not null.
    EXPECT_EQ(TplRobotExp::GetNexExp(60)->level, 60);
}

}  // namespace
}  // namespace selvarn
