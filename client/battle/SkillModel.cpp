#include "client/battle/SkillModel.h"

#include <algorithm>

#include "client/core/NotBuiltYet.h"
#include "client/tables/heroes/TplSkill.h"

namespace selvarn {

SkillModel::SkillModel(int id, int level) : id(id) { SetLevel(level); }

int SkillModel::GetLevel() const { return level; }

void SkillModel::SetLevel(int newLevel) { level = std::clamp(newLevel, 1, TplSkill::skillMaxLevel); }

int SkillModel::GetMaxCd(bool) const {
    NotBuiltYet("SkillModel::GetMaxCd");
    return 0;
}

int SkillModel::GetCurCd() const { return curCdCool; }

void SkillModel::SetCurCd(int cd) { curCdCool = cd; }

bool SkillModel::GetCanUse() const { return GetCurCd() <= 0 && GetMaxCd(true) > 0; }

bool SkillModel::Use() {
    NotBuiltYet("SkillModel::Use");
    return false;
}

std::string SkillModel::GetNormalSkillDescHaveCd(bool, bool) const {
    NotBuiltYet("SkillModel::GetNormalSkillDescHaveCd");
    return "";
}

}  // namespace selvarn
