/*
 * Gives the replay access to the script of a battle that is already decided. An action packs its
 * numbers into the flat list `Common`, and the getters read them by fixed position through
 * NumberAt, which throws when one is absent. GetNum splits a change over the hits of an action,
 * and GetSChange and GetEChange collect three such shares for one side.
 */
#include "client/net/records/robot/ReplayRecords.h"

#include "client/assets/KLoad.h"
#include "client/tables/robot/RobotRows.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The positions in an action's `Common`. Each side's three changes follow one another.
enum CommonPosition { kSide, kKind, kSkill, kOwnResult, kOtherResult, kOwnChanges, kOtherChanges = kOwnChanges + 3 };

constexpr int kTick = 5;
constexpr int kStateChange = 6;
constexpr int kAgainstBeast = 2;

int NumberAt(const JsonActionModel& action, int position) {
    if (!HasIndex(action.Common, position)) {
        throw Error("an action of the battle has {} numbers, and none at position {}", action.Common.size(), position);
    }
    return action.Common[position];
}

// `first` is the position of the hp change, with mp and extra hp right behind it. The other side's
// begin at 8, so a full action has 11 numbers.
std::vector<int> ChangesFrom(const JsonActionModel& action, int first, int hit, int hits) {
    return {action.GetNum(first, hit, hits), action.GetNum(first + 1, hit, hits), action.GetNum(first + 2, hit, hits)};
}

}  // namespace

JsonBuffInfo::JsonBuffInfo(const std::vector<int>& entry) {
    // Numbers after the fourth are ignored.
    if (entry.size() < 4) return;
    BuffId = entry[0];
    LeftTime = entry[1];
    Addition = entry[2];
    Source = entry[3];
}

// `side` is the one to compare with, so the answer is true when the state came from the opposite
// side.
bool JsonBuffInfo::SourceIsEmeny(int side) const { return side != Source; }

Shared<Sprite> JsonBuffInfo::GetIcon() const {
    return KLoad::LoadSprite(eABType::RobotSpriteBuff, std::to_string(BuffId));
}

std::string JsonBuffInfo::GetStack() const {
    // Other states may carry an `Addition` too, but it is not shown as a count.
    return BuffId == zhanyi && Addition > 0 ? std::to_string(Addition) : std::string();
}

std::string JsonBuffInfo::GetDesc() const {
    const auto row = TplRobotBuff::GetTpl(BuffId);
    return row ? row->name + ":" + row->desc : std::string();
}

int JsonActionModel::GetSide() const { return NumberAt(*this, kSide); }

int JsonActionModel::GetStatus() const { return NumberAt(*this, kKind); }

int JsonActionModel::GetSkillId() const { return NumberAt(*this, kSkill); }

int JsonActionModel::GetSelfDstatus() const { return NumberAt(*this, kOwnResult); }

int JsonActionModel::GetEmenyDstatus() const { return NumberAt(*this, kOtherResult); }

bool JsonActionModel::IsBuffDamage() const { return GetStatus() == kTick; }

bool JsonActionModel::IsBuffChange() const { return GetStatus() == kStateChange; }

int JsonActionModel::GetNum(int position, int hit, int hits) const {
    // This also rules out 0 hits, by which the code below would divide.
    if (hit < 1 || hit > hits) throw Error("an action of {} hits has no hit {}", hits, hit);
    int left = NumberAt(*this, position);
    // Each earlier hit takes its share and leaves one hit fewer, so the shares add up exactly: 10
    // over 3 hits gives 3, 3 and 4.
    for (int earlier = 1; earlier < hit; ++earlier) left -= left / hits--;
    return left / hits;
}

std::vector<int> JsonActionModel::GetSChange(int hit, int hits) const {
    return ChangesFrom(*this, kOwnChanges, hit, hits);
}

std::vector<int> JsonActionModel::GetEChange(int hit, int hits) const {
    return ChangesFrom(*this, kOtherChanges, hit, hits);
}

std::vector<Shared<JsonBuffInfo>> JsonActionModel::GetSbuff() const { return {}; }

eRobotType JsonMachineBattleInfo::HaveMangHuang() const {
    // Any other battle type gives `Robot1`, whatever `MachineId2` says.
    return battleType == kAgainstBeast ? eRobotType::MangHuang : eRobotType::Robot1;
}

}  // namespace selvarn
