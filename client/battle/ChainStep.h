#pragma once

#include <string>

namespace selvarn {

/// Counts a power, a skill or a counter for as long as it takes effect, with all that it sets off. Rows of a faulty
/// table may set each other off without end, so a chain of them is cut off before it uses up the stack.
///
///     const ChainStep step;
///     if (step.IsCutOff()) return ChainStep::LogCut(name);
class ChainStep {
public:
    ChainStep();
    ~ChainStep();
    ChainStep(const ChainStep&) = delete;
    ChainStep& operator=(const ChainStep&) = delete;

    bool IsCutOff() const;
    /// Logs only the first step that a chain is denied.
    static void LogCut(const std::string& name);

private:
    bool isFirst;
};

}  // namespace selvarn
