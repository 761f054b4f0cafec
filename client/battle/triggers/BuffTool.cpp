/*
 * Turns a buff id or a row into a running buff on one side. The id calls end in `AddBuffPower`,
 * which looks the row up, copies it and scales its stacks; the row call then builds the class for
 * the row's type, equips it and hands it to that side's `Buffs()`, which may merge or refuse it.
 * The chain is passed along untouched.
 */
#include "client/battle/triggers/BuffTool.h"

#include <array>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/buffs/CardBuffs.h"
#include "client/battle/triggers/buffs/DamageBuffs.h"
#include "client/battle/triggers/buffs/Debuffs.h"
#include "client/battle/triggers/buffs/RoundBuffs.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

template <class T>
Shared<Buff> Make() {
    return MakeShared<T>();
}

/// By type, from 1.
constexpr std::array kFactories = {
    Make<Buff1>,  Make<Buff2>,  Make<Buff3>,  Make<Buff4>,  Make<Buff5>,  Make<Buff6>,  Make<Buff7>,
    Make<Buff8>,  Make<Buff9>,  Make<Buff10>, Make<Buff11>, Make<Buff12>, Make<Buff13>, Make<Buff14>,
    Make<Buff15>, Make<Buff16>, Make<Buff17>, Make<Buff18>, Make<Buff19>, Make<Buff20>, Make<Buff21>,
    Make<Buff22>, Make<Buff23>, Make<Buff24>, Make<Buff25>, Make<Buff26>, Make<Buff27>,
};

}  // namespace

Shared<Buff> BuffTool::GetBuffInfo(int type) {
    // The array starts at type 1, so type 9 reads slot 8; 0 and 28 give null.
    return type >= 1 && type <= std::ssize(kFactories) ? kFactories[type - 1]() : nullptr;
}

void BuffTool::AddBuff(int buffId, bool isLeft, const TriggerChain& chain) { AddBuffPower(buffId, isLeft, 1, chain); }

void BuffTool::AddBuff(const Shared<TplBuff>& row, bool isLeft, const TriggerChain& chain) {
    if (row->stack == 0) return;
    const Shared<Buff> buff = GetBuffInfo(row->type);
    if (!buff) return;
    // The row and the side come before `Init`, so that it can read both.
    buff->SetBuff(row);
    buff->SetActor(isLeft);
    buff->Init();
    DreamBattleMng::Instance().GetActorCtr(isLeft)->Buffs().AddBuff(buff, chain);
}

void BuffTool::AddBuffPower(int buffId, bool isLeft, int stackPower, const TriggerChain& chain) {
    const Shared<TplBuff> row = TplBuff::GetTplById(buffId);
    if (!row) {
        Log::Error("{}{}", I18n::GetText("找不到buff: "), buffId);
        return;
    }
    // The buff writes its rounds and stacks into its row, so it gets one of its own rather than
    // the looked-up one.
    const auto copy = MakeShared<TplBuff>(*row);
    if (copy->stack != TplBuff::kUnlimited) copy->SetStack(stackPower);
    AddBuff(copy, isLeft, chain);
}

}  // namespace selvarn
