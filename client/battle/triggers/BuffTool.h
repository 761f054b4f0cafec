#pragma once

#include "client/battle/TriggerChain.h"

namespace selvarn {

class Buff;
class TplBuff;

/// Makes buffs and hands them to a side. An id that has no row is logged, and adds nothing.
class BuffTool {
public:
    /// A new buff of the type, still without a row; none outside 1 to 27.
    static Shared<Buff> GetBuffInfo(int type);

    static void AddBuff(int buffId, bool isLeft, const TriggerChain& chain = {});
    /// The buff keeps and changes `row`, so pass a copy. A row without stacks adds nothing.
    static void AddBuff(const Shared<TplBuff>& row, bool isLeft, const TriggerChain& chain = {});
    /// With `stackPower` times the row's stacks, unless those are unlimited.
    static void AddBuffPower(int buffId, bool isLeft, int stackPower, const TriggerChain& chain = {});
};

}  // namespace selvarn
