/*
 * Times the making of one floor, with a single MapGenTool reused for all iterations. The engine,
 * the main scene, the loads and the two event managers are set up before the loop, so none of that
 * is timed.
 */
#include <benchmark/benchmark.h>

#include "bench/PrepareForRuns.h"
#include "client/core/Application.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapEventLoadMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "engine/Engine.h"

namespace selvarn {
namespace {

/// One floor with its events and enemies, each from another seed. The budget is 0.2 ms.
void GenerateFloors(benchmark::State& state) {
    Engine engine;
    Application application(AppSettings::Load(AppSettings::GetShippedPath()));
    application.BuildMainScene();
    PrepareForRuns();
    MapEventLoadMng::Instance().Init();
    MapEventGenMng::Instance().Init();

    MapGenTool tool;
    const auto request = MakeShared<IDreamData>();
    int seed = 0;
    for (auto _ : state) {
        // The remainder is taken before 1 is added, so ids stay within 1 to MaxDreamlandId. With a
        // maximum of 3, seeds 1, 2 and 3 give 2, 3 and 1.
        request->Id = ++seed % TplDreamland::MaxDreamlandId + 1;
        tool.ResetMapInfo(MakeShared<DreamInfo>(request, 1.0f, seed), false);
        benchmark::DoNotOptimize(tool.GetStartPos());
    }
}
BENCHMARK(GenerateFloors)->Name("floor/generate")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace selvarn
