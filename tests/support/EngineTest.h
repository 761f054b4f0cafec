#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Math.h"
#include "tests/support/TestLog.h"

namespace selvarn {

/// A test with a running engine, no window and a seeded random generator.
class EngineTest : public testing::Test {
protected:
    explicit EngineTest(const EngineOptions& options = {});

    void StepFrames(int count = 1);
    /// As many frames as fill that much real time.
    void StepSeconds(float seconds);

    Engine engine;
};

/// Matches a `Vec2`.
testing::Matcher<Vec2> IsNear(float x, float y, float tolerance = 1e-3f);

/// Matches a lambda that throws an `Error` whose message contains `part`.
inline auto FailsWith(const std::string& part) { return testing::ThrowsMessage<Error>(testing::HasSubstr(part)); }

}  // namespace selvarn

namespace glm {
void PrintTo(const vec2& vector, std::ostream* out);
}
