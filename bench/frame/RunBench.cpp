#include <algorithm>
#include <chrono>
#include <fstream>
#include <sstream>

#include <benchmark/benchmark.h>
#include <unistd.h>

#include "client/core/tools/KTool.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Node.h"
#include "engine/text/FontLibrary.h"
#include "server/TemporaryServer.h"
#include "server/storage/Player.h"
#include "tests/support/Heap.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

constexpr double kMegabyte = 1e6;

void Script(Driver& driver, const std::string& commands) {
    std::istringstream lines(commands);
    RunScript(driver, lines, "the benchmark");
}

/// A new account on the main menu, with stamina for many runs.
void LogIn(Driver& driver) {
    Log::SetConsoleLevel(LogLevel::Error);
    Script(driver, "login");
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.Ap.Num = 1000; });
    Script(driver, "restart\nlogin");
}

double ResidentMegabytes() {
    double pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / kMegabyte;
}

/// A cache of bounded size, which takes a page for each thousand characters that the player has not seen before.
double GlyphMegabytes() { return static_cast<double>(FontLibrary::Get().GetAtlas().CountBytes()) / kMegabyte; }

/// Every frame of three whole runs by taps, but for those behind a loading screen, up to the GL driver. The budget is
/// 2 ms for 99 % of them.
void TimeRuns(benchmark::State& state) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    LogIn(driver);

    DrawList list;
    const Ref<Node> loading = KTool::FindChildRecursive("LoadingUICtr");
    std::vector<double> costs;
    std::size_t drawCalls = 0;
    driver.SetFrame([&] {
        const bool wasLoading = loading->IsActiveSelf();
        const auto start = std::chrono::steady_clock::now();
        Engine::Get().Step();
        drawCalls = std::max(drawCalls, list.RecordScene().batches.size());
        const std::chrono::duration<double, std::milli> cost = std::chrono::steady_clock::now() - start;
        if (!wasLoading && !loading->IsActiveSelf()) costs.push_back(cost.count());
    });
    for ([[maybe_unused]] auto iteration : state) RunPlayer(driver).Play();

    std::ranges::sort(costs);
    state.counters["frames"] = static_cast<double>(costs.size());
    state.counters["median_ms"] = costs[costs.size() / 2];
    state.counters["p99_ms"] = costs[costs.size() * 99 / 100];
    state.counters["worst_ms"] = costs.back();
    state.counters["draw_calls"] = static_cast<double>(drawCalls);
}
BENCHMARK(TimeRuns)->Name("frame/run")->Iterations(3)->Unit(benchmark::kSecond);

/// The process over runs in a row, with the local server inside it and no GL driver. The budget is 200 MB, and the
/// heap, glyphs aside, is measured whenever a run begins. Run it alone: other benchmarks leave pages behind.
void WeighRuns(benchmark::State& state, const std::string& between) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    LogIn(driver);

    DrawList list;
    double peak = 0;
    driver.SetFrame([&] {
        Engine::Get().Step();
        list.RecordScene();
        peak = std::max(peak, ResidentMegabytes());
    });
    std::vector<double> heaps;
    for ([[maybe_unused]] auto iteration : state) {
        RunPlayer(driver).Play(1, 0);
        driver.GetServer().TakeRequests();  // The temporary server keeps them all for tests.
        heaps.push_back(static_cast<double>(CountHeapBytes()) / kMegabyte - GlyphMegabytes());
        RunPlayer(driver).Play();
        Script(driver, between);
    }
    state.counters["peak_resident_mb"] = peak;
    state.counters["glyphs_mb"] = GlyphMegabytes();
    for (const std::size_t run : {2U, 6U, 11U, 21U, 30U}) {
        if (run <= heaps.size()) state.counters[fmt::format("heap_{}_mb", run)] = heaps[run - 1];
    }
}
BENCHMARK_CAPTURE(WeighRuns, alone, "")->Name("memory/runs")->Iterations(11)->Unit(benchmark::kSecond);

/// With a visit to every other scene after each run.
constexpr const char* kOtherScenes = R"(
    restart
    login
    tap btnChange
    step 1
    tap btnDraw
    wait DrawUICtr/btnHero
    tap DrawUICtr/btnHero
    wait DialogUICtr
    restart
    login
    machine
    step 5
    restart
    login)";
BENCHMARK_CAPTURE(WeighRuns, scenes, kOtherScenes)->Name("memory/scenes")->Iterations(30)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace selvarn
