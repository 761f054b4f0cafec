#pragma once

namespace benchmark {
class State;
}

namespace selvarn {

/// The loop of every `frame/` benchmark. One iteration is one frame of the running engine: the step, and all of the
/// drawing that comes before the GL driver. The counter `draw_calls` is the most that a frame needed.
void MeasureFrames(benchmark::State& state);

}  // namespace selvarn
