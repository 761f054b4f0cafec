#include <sstream>

#include <benchmark/benchmark.h>

#include "bench/frame/MeasureFrames.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

/// The main menu of a new account, after a real login. The budget is 1 ms and 30 draw calls.
void DrawMenu(benchmark::State& state) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    std::istringstream script("login");
    RunScript(driver, script, "frame/menu");
    MeasureFrames(state);
}
BENCHMARK(DrawMenu)->Name("frame/menu")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
