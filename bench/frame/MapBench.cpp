#include <sstream>

#include <benchmark/benchmark.h>

#include "bench/frame/MeasureFrames.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/screens/dreamland/RunScreen.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

/// The map of a real run at its fullest, with every cell open. The budget is 1 ms and 40 draw calls.
void DrawMap(benchmark::State& state) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    std::istringstream script("login\ndream 1");
    RunScript(driver, script, "frame/map");
    for (const auto& [pos, cell] : DreamMapMng::Instance().GetFloor().GetMapInfo()) {
        if (cell->Valid) cell->SetEventState(eMapEventState::Opened);
    }
    RunScreen::Instance().UpdateUIInfo();
    MeasureFrames(state);
}
BENCHMARK(DrawMap)->Name("frame/map")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
