#include <sstream>

#include <benchmark/benchmark.h>

#include "bench/frame/MeasureFrames.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

/// Less than any fight of equals takes.
constexpr int kFramesOfFight = 400;

void DrawAfter(benchmark::State& state, const char* commands) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    std::istringstream script(commands);
    RunScript(driver, script, "bench");
    MeasureFrames(state);
}

// The budget of both is 1 ms and 40 draw calls.

/// The first blows of a fight between machines.
void DrawMachines(benchmark::State& state) { DrawAfter(state, "login\nmachine"); }
BENCHMARK(DrawMachines)->Name("frame/robot")->Iterations(kFramesOfFight)->Unit(benchmark::kMillisecond);

/// The hub of their mode, with what the player has come upon.
void DrawHub(benchmark::State& state) {
    DrawAfter(state,
              "login\ntap btnChange\nwait btnAnim\nstep 1\ntap btnAnim\nwait btnExplore\ntap btnExplore\nstep 3");
}
BENCHMARK(DrawHub)->Name("frame/hub")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
