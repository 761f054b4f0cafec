#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"

/// What the running test has logged. Any logged error fails the test unless the test takes it.
namespace selvarn::TestLog {

/// Whether an error containing `part` was logged since the test began. Those errors then no longer fail it.
///
///     EXPECT_TRUE(TestLog::TakeError("no such bundle"));
[[nodiscard]] bool TakeError(std::string_view part);

/// The messages of that level, oldest first.
std::vector<std::string> Messages(LogLevel level);

/// Makes the test program watch the log.
void Install();

}  // namespace selvarn::TestLog
