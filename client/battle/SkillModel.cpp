/*
 * Keeps the state of one skill, its level, cooldown and counters, and reads everything else from
 * table rows that are fetched on first use. A skill with a cooldown is dormant until `Use` starts
 * the cooldown and arms it, and `ExitBattling` disarms it; one without a cooldown can react at any
 * time. `AutoDeal` is told of the moments of a battle and answers whether the skill fires, but
 * carries out no effect itself. The descriptions combine the table's text with the level, the
 * cooldown and the damage.
 */
#include "client/battle/SkillModel.h"

#include <algorithm>
#include <cmath>

#include "client/assets/SpriteGetTool.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/CardEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/heroes/TplSkill.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Error.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

constexpr char strDamage[] = "[damage]";

/// Whether the player has lost that share of the highest health in this round.
bool PlayerHasLost(float share) {
    const BattleActorModel& player = *DreamBattleMng::Instance().GetActorCtr(true)->Model();
    // Reaching the threshold is enough: with a share of 0.25 and a highest health of 80, it holds
    // from 20 damage on.
    return player.curRoundGetDamage >= KTool::FloatCelling(share * static_cast<float>(player.MaxHp));
}

std::string DescribeCooldown(const std::string& battles) { return "(" + battles + I18n::GetText("场战斗冷却)"); }

}  // namespace

SkillModel::SkillModel(int id, int level) : id(id) { SetLevel(level); }

// A missing row isn't remembered: the result is null and the next call looks again, so callers
// must check it.
Shared<TplSkill> SkillModel::Tpl() const {
    if (!tpl) tpl = TplSkill::GetTpl(id);
    return tpl;
}

// The script is found by the row's `cardId`; a skill without a row uses its own id instead.
Shared<TplGeneralCard> SkillModel::TplGen() const {
    if (!tplGen) tplGen = TplGeneralCard::GetTpl(Tpl() ? Tpl()->cardId : id);
    return tplGen;
}

PowerList SkillModel::ListPower() const { return TplGen() ? TplGen()->GetBattleEffect(level, false) : PowerList(); }

// The first power's value at the present level. The skills with an action of their own use it as a
// share, and the 0 for an empty list makes that share nothing.
float SkillModel::GetScale() const {
    const PowerList powers = ListPower();
    return powers.empty() ? 0 : powers.front()->NowEffectValue;
}

bool SkillModel::HaveDamage() const { return BattleEffectModel::GetHaveDamage(ListPower()); }

bool SkillModel::ToOtherDamge() const { return BattleEffectModel::ToOtherDamage(ListPower()); }

// The call to `TplGen` in the condition also fills `tplGen`, which is what makes the dereference
// below valid. A missing script throws, so the timing checks and `AutoDeal` need no null check.
const TplGeneralCard& SkillModel::GetScript() const {
    if (!tplGen && !TplGen()) throw Error("Skill {} has no effect script", id);
    return *tplGen;
}

eTimingType SkillModel::GetTiming() const { return GetScript().timing; }

bool SkillModel::GetIsNormal() const { return GetTiming() == eTimingType::Normal; }

int SkillModel::GetLevel() const { return level; }

Shared<Sprite> SkillModel::GetIcon() const { return SpriteGetTool::GetSkillSpr(id); }

void SkillModel::SetLevel(int newLevel) { level = std::clamp(newLevel, 1, TplSkill::skillMaxLevel); }

int SkillModel::GetMaxCd(bool isReal) const {
    const Shared<TplSkill> row = Tpl();
    if (!row || row->cd.empty()) return 0;
    // There is one entry per level, and levels past the end use the last: with {5, 4, 3}, level 5
    // gets 3. A value below 1 skips the adjustment, so an affix can't give a cooldown to a skill
    // that has none.
    const int cd = row->cd[std::min(level, static_cast<int>(row->cd.size())) - 1];
    return cd < 1 || isReal ? cd : SkillExtraCd(cd);
}

int SkillModel::GetCurCd() const { return curCdCool; }

void SkillModel::SetCurCd(int cd) { curCdCool = cd; }

void SkillModel::CutCurCd(int length) { curCdCool = std::max(curCdCool - length, 0); }

void SkillModel::ResetCd() { curCdCool = GetMaxCd(false); }

// The blessing takes one off before the affix adds its part: 3 becomes 2, and an affix of 1 makes
// it 3 again. A cooldown of 1 can drop to 0, but not below.
int SkillModel::SkillExtraCd(int cd) const {
    if (DreamPlayerMng::Instance().effects.GetAltarEffect() == eMapEventEffectType::SkillCdCut) --cd;
    const float longer = DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kSkillCooldown);
    if (longer > 0) cd += KTool::FloatCelling(longer);
    return std::max(cd, 0);
}

// Asks for the table's cooldown, not the adjusted one: a skill whose cooldown was cut to 0 must
// still count as one that can be used, while a skill without any is never used by hand.
bool SkillModel::GetCanUse() const { return GetCurCd() <= 0 && GetMaxCd(true) > 0; }

// `use` must be set before `AutoDeal`, which refuses a skill with a cooldown that isn't armed. The
// result is true if the script fires at the start of the own round; otherwise the skill is armed
// and waits for its own moment.
bool SkillModel::Use() {
    ResetCd();
    use = true;
    return AutoDeal(eTimingType::RoundStart, eActorType::Self, {});
}

void SkillModel::ExitBattling() { use = false; }

bool SkillModel::AutoDeal(eTimingType timing, eActorType actor, const Value& info) {
    const TplGeneralCard& script = GetScript();
    // A script with `DamgeMore` also listens to `GetDamage`, and the loss of the round so far then
    // decides whether it fires.
    const bool watchesLoss = timing == eTimingType::GetDamage && script.timing == eTimingType::DamgeMore;
    if (actor != script.timingTarget || (timing != script.timing && !watchesLoss)) return false;
    if (!use && GetMaxCd(true) > 0) return false;

    // Every moment that passes the filters is counted and its value recorded, even if the answer
    // below is false. The interval depends on this.
    ++dealCount;
    timingInfoRecord += KTool::TranToInt(info);
    if (watchesLoss) return PlayerHasLost(script.timingValue);
    if (timing == eTimingType::PlayCardEnd && script.timingValue > 0) {
        // Fires on every n-th card: with a value of 3, on counts 3, 6 and 9. A value of 0 skips
        // this test and fires each time.
        return std::fmod(static_cast<float>(dealCount), script.timingValue) == 0;
    }
    return true;
}

void SkillModel::SetTimingRecord(int value) { timingInfoRecord = value; }

int SkillModel::GetTimingRecord() const { return timingInfoRecord; }

void SkillModel::ClearTimingRecord() { timingInfoRecord = 0; }

std::string SkillModel::GetSkillName() const { return Tpl() ? Tpl()->hero : ""; }

std::string SkillModel::GetNormalSkillDesc(bool isMp) const {
    if (!Tpl()) return "";
    std::string text = Tpl()->desc;
    // The first companion's skill has his id, and gives the energy that the team pays with.
    if (isMp && id == JsonTeamModel::huobanId[0]) {
        text = ReplaceAll(text, I18n::GetText("2点怒气"), I18n::GetText("8点真气"));
    }
    if (Contains(text, strDamage)) {
        const Ref<BattleActorCtr> player = DreamBattleMng::Instance().GetActorCtr(true);
        // Worked out just for texts with the placeholder. Outside a battle there is no player's
        // side, and `player` is none. A negative result is shown as 0.
        const int damage = DealCardPowerFactroy::GetCardLeftInfo(ListPower(), player, eCardRightType::damage);
        text = ReplaceAll(text, strDamage, std::to_string(std::max(damage, 0)));
    }
    return KLangeage::TranStr(text, level);
}

std::string SkillModel::GetNormalSkillDescHaveCd(bool isMp, bool haveColor) const {
    std::string text = GetNormalSkillDesc(isMp);
    // This is the adjusted cooldown, so one that was cut to 0 hides both the note and the
    // remaining time. With a cooldown of 3 and 2 left, the note says 3 and a second line says 2.
    // `haveColor` affects just the note; the second line is coloured either way.
    const int maxCd = GetMaxCd(false);
    if (maxCd < 1) return text;
    text += DescribeCooldown(haveColor ? KTool::ChangeStrColor(maxCd, ColorConst::White) : std::to_string(maxCd));
    if (curCdCool < 1) return text;
    return text + "\r\n" + KTool::ChangeStrColor(I18n::GetText("冷却时间:"), ColorConst::White) +
           KTool::ChangeStrColor(curCdCool, ColorConst::GreenLow) +
           KTool::ChangeStrColor(I18n::GetText("场战斗"), ColorConst::White);
}

// Follows the same rules as `GetNormalSkillDescHaveCd`, but the note stays plain and the whole
// second line has one colour.
std::string SkillModel::GetPageDesc(bool isMp) const {
    std::string text = GetNormalSkillDesc(isMp);
    const int maxCd = GetMaxCd(false);
    if (maxCd < 1) return text;
    text += DescribeCooldown(std::to_string(maxCd));
    if (curCdCool < 1) return text;
    const std::string left = I18n::GetText("冷却时间:") + std::to_string(curCdCool) + I18n::GetText("场战斗");
    return text + "\r\n" + KTool::ChangeStrColor(left, ColorConst::heroSkillColor);
}

}  // namespace selvarn
