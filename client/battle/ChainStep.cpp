#include "client/battle/ChainStep.h"

#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// The longest chain in twenty runs of the automatic player had 13.
constexpr int kMostSteps = 500;
int steps = 0;

}  // namespace

ChainStep::ChainStep() : isFirst(steps == 0) { ++steps; }

ChainStep::~ChainStep() {
    if (isFirst) steps = 0;
}

bool ChainStep::IsCutOff() const { return steps > kMostSteps; }

void ChainStep::LogCut(const std::string& name) {
    if (steps == kMostSteps + 1) Log::Error("a chain of effects that did not end was cut off at {}", name);
}

}  // namespace selvarn
