/*
 * Computes what a weapon is worth at its star, whether it can be used now, and the texts and icons
 * that show it. Nothing of the `TplWeapon` row is kept: methods look it up by `Tid` when they need
 * it, and values from a missing row come out as 0, false, empty or null. `GetBonus` gives the
 * property bonuses, while `GetWeaponValueFloat` gives the star's amount, which `GetMacCd` turns
 * into a cooldown. The cooldown running on a weapon is its own, but the extra set by `SetExtraCd`
 * is shared by all weapons.
 */
#include "client/net/records/JsonWeaponModel.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Strings.h"
#include "engine/base/lifetime/AppState.h"

namespace selvarn {
namespace {

// The two weapons whose amount counts as a property.
constexpr int kDefenceWeaponId = 6;
constexpr int kAttackWeaponId = 13;

struct RunCooldown {
    Delegate<int()> extra;
};

// The first star gives the base alone and each further one adds `perStar`: base 10 and 3 per star
// make 19 at star 4. A star below 1 counts as the first.
int GetBonus(const JsonWeaponModel& weapon, int TplWeapon::*base, int TplWeapon::*perStar) {
    const auto row = TplWeapon::GetTpl(weapon.Tid);
    return row ? (*row).*base + (*row).*perStar * (std::max(1, weapon.Star) - 1) : 0;
}

/// A whole number as it is, and a fraction as a percentage.
std::string DescribeAmount(float amount) {
    // 0.25 does not parse as a whole number and becomes 25%, while 3 stays 3.
    const std::string text = FormatFloat(amount);
    return ParseInt(text) ? text : FormatFloat(amount * 100) + '%';
}

}  // namespace

JsonWeaponModel::JsonWeaponModel() {}

JsonWeaponModel::JsonWeaponModel(int tid, int star, int durability)
    : Tid(tid), Star(star), Durability(std::max(0, durability)) {}

// `Tid` and the running cooldown stay as they are. A star below 1 brings a durability of 0, since
// the getter is read and not the field.
void JsonWeaponModel::UpdateInfo(const JsonWeaponModel& newer) {
    Star = newer.GetStar();
    Durability = std::max(0, newer.GetDurability());
    LastTime = newer.LastTime;
}

int JsonWeaponModel::GetId() const { return Tid; }

int JsonWeaponModel::GetStar() const { return Star; }

std::string JsonWeaponModel::GetName() const {
    const auto row = TplWeapon::GetTpl(Tid);
    return row ? row->name : "";
}

bool JsonWeaponModel::IsFull() const { return Star >= TplWeapon::MaxStar; }

std::vector<int> JsonWeaponModel::GetOre() const {
    const auto row = TplWeapon::GetTpl(Tid);
    return row ? row->ore : std::vector<int>();
}

int JsonWeaponModel::GetDurability() const { return Star < 1 ? 0 : Durability; }

bool JsonWeaponModel::isMaxDurablity() const { return Durability >= MaxDurability; }

void JsonWeaponModel::ChangeDurability(int change) { Durability = std::max(0, Durability + change); }

// Goes through `SetWeaponCd`, so a reduction larger than what is left ends at 0.
void JsonWeaponModel::ChangeWeaponCd(int change) { SetWeaponCd(curCdCool + change); }

void JsonWeaponModel::SetWeaponCd(int cd) { curCdCool = std::max(0, cd); }

bool JsonWeaponModel::HaveCd() const { return curCdCool > 0; }

bool JsonWeaponModel::CanUse() const {
    const auto row = TplWeapon::GetTpl(Tid);
    return row && row->IsBtnUse() && !HaveCd() && GetDurability() > 0;
}

float JsonWeaponModel::GetWeaponValueFloat() const {
    const auto row = TplWeapon::GetTpl(Tid);
    // The empty list must be caught first, as `std::clamp` needs an upper bound of at least 1
    // here. With 5 values, star 0 reads the first and star 7 the last.
    if (!row || row->value.empty()) return 0;
    return row->value[std::clamp(Star, 1, static_cast<int>(row->value.size())) - 1];
}

int JsonWeaponModel::GetMacCd() const {
    // The cast cuts off a fraction, so 2.9 counts as 2 before the extra is added.
    return TplWeapon::GetTpl(Tid) ? WeaponExtraCd(static_cast<int>(GetWeaponValueFloat())) : 0;
}

int JsonWeaponModel::WeaponExtraCd(int cd) const {
    const Delegate<int()>& extra = AppState<RunCooldown>::Get().extra;
    return extra ? cd + extra() : cd;
}

void JsonWeaponModel::SetExtraCd(Delegate<int()> extra) { AppState<RunCooldown>::Get().extra = std::move(extra); }

int JsonWeaponModel::GetHp() const { return GetBonus(*this, &TplWeapon::hp, &TplWeapon::hpLevel); }

int JsonWeaponModel::GetLan(bool isQiZong) const {
    // Rage and inner energy share the row's `ap` columns; only inner energy is multiplied by
    // `MpIsApPower`.
    return GetBonus(*this, &TplWeapon::ap, &TplWeapon::apLevel) * (isQiZong ? TplHero::MpIsApPower : 1);
}

int JsonWeaponModel::GetAtk() const {
    return GetBonus(*this, &TplWeapon::atk, &TplWeapon::atkLevel) + (Tid == kAttackWeaponId ? GetMacCd() : 0);
}

int JsonWeaponModel::GetDef() const {
    return GetBonus(*this, &TplWeapon::def, &TplWeapon::defLevel) + (Tid == kDefenceWeaponId ? GetMacCd() : 0);
}

int JsonWeaponModel::GetGold() const { return GetBonus(*this, &TplWeapon::gold, &TplWeapon::goldLevel); }

int JsonWeaponModel::GetFood() const { return GetBonus(*this, &TplWeapon::food, &TplWeapon::foodLevel); }

int JsonWeaponModel::GetProperty(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Hp:
            return GetHp();
        case ePlayerProperty::Ap:
            return GetLan(false);
        case ePlayerProperty::Atk:
            return GetAtk();
        case ePlayerProperty::Def:
            return GetDef();
        case ePlayerProperty::Food:
            return GetFood();
        case ePlayerProperty::Gold:
            return GetGold();
        case ePlayerProperty::Mp:
            return GetLan(true);
        default:
            return 0;
    }
}

std::string JsonWeaponModel::GetBattingDesc() const {
    const auto row = TplWeapon::GetTpl(Tid);
    if (!row) return "";
    // A weapon used by button shows its cooldown with the extra, and the others show their amount.
    const std::string value = row->IsBtnUse() ? std::to_string(GetMacCd()) : DescribeAmount(GetWeaponValueFloat());
    return ReplaceAll(KTool::ChangeStrColor(row->name + ':', ColorConst::Red) + row->skillDesc, "[value]", value);
}

std::string JsonWeaponModel::GetInfoDesc(bool isMp) const {
    std::string text = I18n::GetText("星级:") + std::to_string(GetStar()) + I18n::GetText("\r\n耐久度:") +
                       std::to_string(GetDurability()) + "\r\n";
    const auto addLine = [&text](std::string_view label, int bonus) {
        // Bonuses of 0 or less get no line.
        if (bonus > 0) text += I18n::GetText(label) + std::to_string(bonus) + "\r\n";
    };
    addLine("气血+", GetHp());
    // The flag picks the label and the scale together, so the two must stay matched.
    addLine(isMp ? "真气+" : "怒气+", GetLan(isMp));
    addLine("攻击力+", GetAtk());
    addLine("防御力+", GetDef());
    addLine("铜钱+", GetGold());
    addLine("食物+", GetFood());
    return text;
}

Shared<Sprite> JsonWeaponModel::GetNormalIcon() const {
    const auto row = TplWeapon::GetTpl(Tid);
    return row ? row->GetNormalIcon() : nullptr;
}

Shared<Sprite> JsonWeaponModel::GetItemIcon() const {
    const auto row = TplWeapon::GetTpl(Tid);
    return row ? row->GetItemIcon() : nullptr;
}

Shared<Sprite> JsonWeaponModel::GetIcon() const { return GetItemIcon(); }

std::string JsonWeaponModel::GetGoodName() const { return GetName(); }

// Shows the name where `JsonItemModel` shows a count.
std::string JsonWeaponModel::GetGoodNum() const { return GetName(); }

int JsonWeaponModel::GetBgIndex() const { return GetStar(); }

}  // namespace selvarn
