/*
 * Holds the common workings of a buff: merging, the counts of stacks and rounds, and its entry on
 * the screen. The counts are written into the row itself, so two buffs on one row object would
 * change each other's. SetBuff and SetActor have to come before the counting methods. Stacks are
 * spent through CutStackCount and rounds through cutRoundCount; when either runs out, removeBuff
 * takes the buff off its side.
 */
#include "client/battle/triggers/Buff.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplBuff.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"

namespace selvarn {
bool Buff::CanAdd(const Shared<Buff>& other) const {
    // Rows that add rounds can merge whatever their length. Rows that add stacks need equal
    // rounds, since the merged stacks share one end. Whether both are the same type of buff is not
    // compared here.
    if (!tpl) return false;
    const int addType = tpl->GetAddType();
    return addType == TplBuff::kAddsRounds || (addType == TplBuff::kAddsStacks && RoundSame(other));
}

void Buff::AddBuff(const Shared<Buff>& other) {
    // The sum is made in 64 bits, so two large counts cannot overflow before SetStack caps them at
    // MaxStack.
    if (!IsUnlimited()) SetStack(std::int64_t{tpl->stack} + other->GetStack(BuffUse::Peek));
}

void Buff::Init() {}

bool Buff::IsDebuff() const { return false; }

void Buff::RealStartRound() {}

void Buff::RealEndRound() {}

void Buff::AddHandCard(const Shared<CardModel>&) {}

void Buff::PlayCard(const Shared<CardModel>&, bool, bool) {}

float Buff::GetNowValue(BuffUse) { return 0; }

eHurtType Buff::GetChangeHurtType() const { return eHurtType::None; }

void Buff::DealTriggerCondition(eTriggerCondition, bool) {}

void Buff::removeBuff() {
    // Cleared first, so that a screen update after the removal, as in DealBuff, does nothing.
    uiCtr = {};
    GetActor()->Buffs().RemoveBuff(SharedFrom(this));
}

std::string Buff::GetDesc() const {
    std::string note = tpl->TrimmingCutNum() ? I18n::GetText("每触发1次减1层") : "";
    if (tpl->round > 0) {
        if (!note.empty()) note += "；";
        note += I18n::GetText("剩余:") + std::to_string(tpl->round) + I18n::GetText("回合");
    }
    const std::string explanation = tpl->GetExplainInfo(1);
    return note.empty() ? explanation : explanation + '(' + note + ')';
}

std::string Buff::GetBuffCountInfo() const { return {}; }

Shared<Sprite> Buff::GetIcon() const { return KLoad::LoadSprite(eABType::DreamSpriteBuff, "buff" + GetIconStr()); }

std::string Buff::GetIconStr() const { return tpl ? std::to_string(tpl->type) : ""; }

void Buff::DealBuff(int count) {
    CutStackCount(count);
    DealBuffUI();
}

void Buff::SetBuff(Shared<TplBuff> row) { tpl = std::move(row); }

void Buff::SetActor(bool left) { isLeft = left; }

Ref<BattleActorCtr> Buff::GetActor() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

std::string Buff::GetName() const { return tpl->name; }

int Buff::GetBuffType() const { return tpl->type; }

int Buff::GetRound() const { return tpl->round; }

int Buff::GetStack(BuffUse mode) const {
    // UsedAlready adds back a stack that has just been spent: with 2 left it reports 3.
    const int stack = tpl->stack + (mode == BuffUse::UsedAlready ? 1 : 0);
    return stack < TplBuff::kUnlimited ? 0 : stack;
}

bool Buff::RoundSame(const Shared<Buff>& other) const { return GetRound() == other->GetRound(); }

bool Buff::StackSame(const Shared<Buff>& other) const {
    return GetStack(BuffUse::Peek) == other->GetStack(BuffUse::Peek);
}

void Buff::AddStack(int count) {
    if (IsUnlimited()) return;
    SetStack(std::int64_t{tpl->stack} + count);
    UpdateBuffUI();
}

void Buff::StackAddScale(float scale) {
    if (IsUnlimited()) return;
    // A scale of 0.5 on 5 stacks gives 7.5, which rounds up to 8. The cap is applied while the
    // number is still a float, before it becomes an int.
    const float scaled = (scale + 1) * static_cast<float>(tpl->stack);
    SetStack(KTool::FloatCelling(std::min(scaled, static_cast<float>(MaxStack))));
    UpdateBuffUI();
}

void Buff::CutStackCount(int count) {
    // Rows that need no cutting keep their stacks. 3 stacks cut by 5 stop at 0, and the buff is
    // then removed.
    if (tpl->stack > 0 && tpl->NeedCutStack()) {
        tpl->stack = std::max(0, tpl->stack - count);
        if (tpl->stack > 0) DreamBattleMng::Instance().UICtr()->UpdateTopBuffInfo(isLeft);
    }
    if (GetStack(BuffUse::Peek) == 0) removeBuff();
}

float Buff::SomeGetNowValue(BuffUse mode) {
    const bool counted = tpl->stack > 0;
    // Read before the cut, so a use that takes the stacks from 3 to 2 still returns 3. Without
    // stacks, the rounds left are the value.
    const int value = counted ? GetStack(mode) : std::max(0, tpl->round);
    if (mode == BuffUse::Use) {
        if (counted) CutStackCount(1);
        if (value > 0) DealBuffUI();
    }
    return static_cast<float>(value);
}

void Buff::StartRound() {
    RealStartRound();
    // Buffs lose a round here, after RealStartRound; debuffs lose theirs in EndRound, before
    // RealEndRound. While the battle's round is 0 no buff is shortened.
    if (!IsDebuff() && DreamBattleMng::Instance().GetCurRound() > 0) cutRoundCount();
}

void Buff::EndRound() {
    if (IsDebuff()) cutRoundCount();
    RealEndRound();
}

void Buff::cutRoundCount() {
    if (tpl->round > 0) --tpl->round;
    // A round of 1 falls to 0 and ends the buff, while a negative round is neither lowered nor
    // removed.
    if (tpl->round == 0) removeBuff();
}

void Buff::SetBuffUI(const Ref<IBuffEntry>& entry) { uiCtr = entry; }

void Buff::UpdateBuffUI() {
    if (uiCtr) uiCtr->UpdateUI();
}

void Buff::DealBuffUI() {
    if (!uiCtr) return;
    uiCtr->Pulse();
    uiCtr->UpdateUI();
}

void Buff::FloatName(const Ref<Node>& target, Vec2 offset) const {
    const Shared<Sprite> icon = GetIcon();
    if (!icon) return;
    KHudTextMng::Instance().ShowIconInfoByBuff(icon, target, GetName(), offset,
                                               IsDebuff() ? ColorConst::DeBuffColor : ColorConst::BuffColor);
}

bool Buff::IsUnlimited() const { return tpl->stack == TplBuff::kUnlimited; }

void Buff::AddRoundsOf(const Buff& other) {
    // One endless part makes the sum endless; otherwise 2 and 3 rounds give 5.
    const bool endless = GetRound() == TplBuff::kUnlimited || other.GetRound() == TplBuff::kUnlimited;
    tpl->round = endless ? TplBuff::kUnlimited : GetRound() + other.GetRound();
    tpl->startRount = tpl->round;
}

float Buff::PulseOnUse(float value, BuffUse mode) {
    // Other modes leave the entry still, so a value can be read without a pulse.
    if (mode == BuffUse::Use) DealBuffUI();
    return value;
}

std::string Buff::GetStackText() const { return std::to_string(GetStack(BuffUse::Peek)); }

// Rounds down, so a share of 0.256 shows as 25%.
std::string Buff::GetPercentText(float share) { return std::to_string(KTool::FloatFloor(share * 100)) + '%'; }

void Buff::SetStack(std::int64_t stack) { tpl->stack = static_cast<int>(std::min<std::int64_t>(stack, MaxStack)); }

}  // namespace selvarn
