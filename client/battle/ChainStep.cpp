#include "client/battle/ChainStep.h"

#include "engine/base/Log.h"
#include "engine/base/lifetime/AppState.h"

namespace selvarn {
namespace {

/// The longest chain in the 10,000 battles of `SeededBatchTest` has 15.
constexpr int kMostSteps = 500;

/// The one that is under way.
struct EffectChain {
    int steps = 0;
};

int& Steps() { return AppState<EffectChain>::Get().steps; }

}  // namespace

ChainStep::ChainStep() : isFirst(Steps()++ == 0) {}

ChainStep::~ChainStep() {
    if (isFirst) Steps() = 0;
}

bool ChainStep::IsCutOff() const { return Steps() > kMostSteps; }

void ChainStep::LogCut(const std::string& name) {
    if (Steps() == kMostSteps + 1) Log::Error("a chain of effects that did not end was cut off at {}", name);
}

}  // namespace selvarn
