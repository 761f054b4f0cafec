/*
 * Turns the amount in `tpl->value1` into effects on the bearer. The round-start hooks pass it,
 * rounded down, to the actor's damage, health or energy, while the two hand-size buffs change
 * nothing themselves and report it through GetNowValue.
 */
#include "client/battle/triggers/buffs/RoundBuffs.h"

#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Strings.h"

namespace selvarn {

void RoundGiftBuff::AddBuff(const Shared<Buff>& other) { tpl->value1 += other->tpl->value1; }

std::string RoundGiftBuff::GetBuffCountInfo() const { return FormatFloat(tpl->value1); }

int RoundGiftBuff::GetAmount() const { return KTool::FloatFloor(tpl->value1); }

void Buff2::RealStartRound() {
    atk += GetAmount();
    GetActor()->Damage().OpAtk(GetAmount());
    DealBuffUI();
}

// The amount can grow by merging between rounds, so the sum given is taken back, not rounds times
// amount: 2 in one round and 3 in the next leave `atk` at 5, and OpAtk gets -5.
void Buff2::removeBuff() {
    Buff::removeBuff();
    GetActor()->Damage().OpAtk(-atk);
}

void Buff15::RealStartRound() {
    GetActor()->Health().AddCurHp(GetAmount());
    DealBuff(1);
}

void Buff16::RealStartRound() {
    GetActor()->Energy().OpLan(GetAmount());
    DealBuff(1);
}

void Buff17::RealStartRound() {
    GetActor()->Health().AddExtraHp(GetAmount());
    DealBuff(1);
}

float Buff12::GetNowValue(BuffUse mode) { return PulseOnUse(tpl->value1, mode); }

std::string Buff12::GetBuffCountInfo() const { return '+' + FormatFloat(tpl->value1); }

float Buff13::GetNowValue(BuffUse mode) { return PulseOnUse(tpl->value1, mode); }

std::string Buff13::GetBuffCountInfo() const { return '-' + FormatFloat(tpl->value1); }

}  // namespace selvarn
