#include "client/battle/SkillModel.h"

#include <algorithm>

#include "client/assets/figures/AnimEnums.h"
#include "client/core/NotBuiltYet.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/heroes/TplSkill.h"

namespace selvarn {
namespace {

/// The skills with an action of their own, and those of them that attack.
constexpr int extraSkillid[] = {2, 6, 17, 18, 20, 28, 37, 38, 44, 49};
constexpr int extraSkillDamge[] = {6, 20, 18};

}  // namespace

SkillModel::SkillModel(int id, int level) : id(id) { SetLevel(level); }

Shared<TplSkill> SkillModel::Tpl() const {
    if (!tpl) tpl = TplSkill::GetTpl(id);
    return tpl;
}

Shared<TplGeneralCard> SkillModel::TplGen() const {
    if (!tplGen) tplGen = TplGeneralCard::GetTpl(Tpl() ? Tpl()->cardId : id);
    return tplGen;
}

PowerList SkillModel::ListPower() const { return TplGen() ? TplGen()->GetBattleEffect(level, false) : PowerList(); }

float SkillModel::GetScale() const {
    const PowerList powers = ListPower();
    return powers.empty() ? 0 : powers.front()->NowEffectValue;
}

bool SkillModel::HaveDamage() const { return BattleEffectModel::GetHaveDamage(ListPower()); }

bool SkillModel::ToOtherDamge() const { return BattleEffectModel::ToOtherDamage(ListPower()); }

eTimingType SkillModel::GetTiming() const { return TplGen()->timing; }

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

void SkillModel::ExitBattling() { use = false; }

bool SkillModel::AutoDeal(eTimingType, eActorType, const Value&) {
    NotBuiltYet("SkillModel::AutoDeal");
    return false;
}

void SkillModel::SetTimingRecord(int value) { timingInfoRecord = value; }

int SkillModel::GetTimingRecord() const { return timingInfoRecord; }

void SkillModel::ClearTimingRecord() { timingInfoRecord = 0; }

bool SkillModel::IsSkillExtraDeal() const { return std::ranges::count(extraSkillid, id) > 0; }

eAnimState SkillModel::GetSkillAnim() const {
    return std::ranges::count(extraSkillDamge, id) > 0 ? eAnimState::SkillNormal : eAnimState::Buff;
}

void SkillModel::SkillDeal(const Ref<BattleActorCtr>&, const Shared<DealPowerResultModel>&, const Value&) {
    NotBuiltYet("SkillModel::SkillDeal");
}

std::string SkillModel::GetNormalSkillDescHaveCd(bool, bool) const {
    NotBuiltYet("SkillModel::GetNormalSkillDescHaveCd");
    return "";
}

}  // namespace selvarn
