#include <sstream>

#include <benchmark/benchmark.h>

#include "bench/frame/MeasureFrames.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

/// Less than any fight of equals takes.
constexpr int kFramesOfFight = 400;

/// The first blows of a fight between machines. The budget is 1 ms and 40 draw calls.
void DrawMachines(benchmark::State& state) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    std::istringstream script("login\nmachine");
    RunScript(driver, script, "frame/robot");
    MeasureFrames(state);
}
BENCHMARK(DrawMachines)->Name("frame/robot")->Iterations(kFramesOfFight)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
