#include "client/battle/triggers/BuffTool.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Shared<Buff> BuffTool::GetBuffInfo(int) {
    NotBuiltYet("BuffTool::GetBuffInfo");
    return {};
}

void BuffTool::AddBuff(int, bool, const TriggerChain&) { NotBuiltYet("BuffTool::AddBuff"); }

void BuffTool::AddBuff(const Shared<TplBuff>&, bool, const TriggerChain&) { NotBuiltYet("BuffTool::AddBuff"); }

void BuffTool::AddBuffPower(int, bool, int, const TriggerChain&) { NotBuiltYet("BuffTool::AddBuffPower"); }

}  // namespace selvarn
