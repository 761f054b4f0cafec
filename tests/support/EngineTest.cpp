/*
 * Runs the engine frame by frame for tests and reseeds the random generator for each fixture.
 */
#include "tests/support/EngineTest.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/Time.h"

namespace selvarn {

EngineTest::EngineTest(const EngineOptions& options) : engine(options) { Random::Seed(1); }

void EngineTest::StepFrames(int count) {
    for (int i = 0; i < count; ++i) engine.Step();
}

void EngineTest::StepSeconds(float seconds) {
    // A part of a frame counts as a whole one. The tolerance comes off first, or rounding could
    // turn 6.0000001 frames into 7.
    StepFrames(static_cast<int>(std::ceil((seconds - Time::kTolerance) * Time::GetTargetFrameRate())));
}

testing::Matcher<Vec2> IsNear(float x, float y, float tolerance) {
    return testing::AllOf(testing::Field("x", &Vec2::x, testing::FloatNear(x, tolerance)),
                          testing::Field("y", &Vec2::y, testing::FloatNear(y, tolerance)));
}

}  // namespace selvarn

void glm::PrintTo(const vec2& vector, std::ostream* out) { *out << '(' << vector.x << ", " << vector.y << ')'; }
