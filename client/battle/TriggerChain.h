#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

struct TriggerMarks;

/// The marks of the reactions that have fired in one chain of consequences, so that none of them fires twice.
/// Everyone in the chain shares the one list. Having no list differs from having an empty one: nobody can leave a mark.
using TriggerChain = Shared<TriggerMarks>;

}  // namespace selvarn
