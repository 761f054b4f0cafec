#include <algorithm>
#include <chrono>
#include <fstream>
#include <functional>
#include <sstream>
#include <unordered_map>

#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <unistd.h>

#include "client/core/tools/KTool.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"
#include "engine/render/pictures/Texture.h"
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

/// Decodes new pictures, and again those that have not been drawn for long, as a window does when memory is short.
class PictureReader {
public:
    void Read(const Mesh& mesh) {
        ++frame;
        for (const Mesh::Batch& batch : mesh.batches) {
            for (const Ref<Object>& texture : batch.textures) {
                if (const auto* picture = dynamic_cast<const Texture*>(texture.Get())) Read(*picture);
            }
        }
        double bytes = 0;
        std::erase_if(pictures, [&](const auto& entry) {
            const auto& [picture, use] = entry;
            if (!use.picture || frame - use.lastFrame > kFramesKept) return true;
            bytes += picture->GetWidth() * picture->GetHeight() * Bitmap::kChannels;
            return false;
        });
        most = std::max(most, bytes / kMegabyte);
    }

    /// The most that were in use at once, smaller copies aside.
    double GetMegabytes() const { return most; }

private:
    struct Use {
        Ref<const Texture> picture;
        int lastFrame = 0;
    };

    static constexpr int kFramesKept = 300;

    void Read(const Texture& picture) {
        Use& use = pictures[&picture];
        if (!std::exchange(use.picture, &picture)) memory = picture.Decode(std::move(memory)).bytes;
        use.lastFrame = frame;
    }

    std::unordered_map<const Texture*, Use> pictures;
    std::vector<std::uint8_t> memory;
    int frame = 0;
    double most = 0;
};

/// Every frame of the login and of three whole runs by taps. `draw` is false when it leaves the last frame in view.
/// Of those that no loading screen hides, 99 % have a budget of 2 ms up to the GL driver, and each has one of 33 ms.
void TimeRuns(benchmark::State& state, const std::function<bool()>& draw) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);

    Ref<Node> loading;
    std::vector<double> costs;
    double loadingTime = 0;
    int wait = 0;
    int longestWait = 0;
    driver.SetFrame([&] {
        if (!loading) loading = KTool::FindChildRecursive("LoadingUICtr");
        const auto isLoading = [&] { return loading && loading->IsActiveSelf(); };
        const bool wasLoading = isLoading();
        const auto start = std::chrono::steady_clock::now();
        Engine::Get().Step();
        const bool shows = draw();
        const std::chrono::duration<double, std::milli> cost = std::chrono::steady_clock::now() - start;
        // The first frame without the loading screen shows only when it is complete.
        if (wasLoading || isLoading()) {
            loadingTime += cost.count();
        } else {
            costs.push_back(cost.count());
        }
        wait = shows ? 0 : wait + 1;
        longestWait = std::max(longestWait, wait);
    });
    LogIn(driver);
    for ([[maybe_unused]] auto iteration : state) RunPlayer(driver).Play();

    std::ranges::sort(costs);
    const auto late = std::ranges::count_if(costs, [](double cost) { return cost > 33; });
    state.counters["frames"] = static_cast<double>(costs.size());
    state.counters["median_ms"] = costs[costs.size() / 2];
    state.counters["p99_ms"] = costs[costs.size() * 99 / 100];
    state.counters["worst_ms"] = costs.back();
    state.counters["over_33_ms"] = static_cast<double>(late);
    state.counters["loading_ms"] = loadingTime;
    state.counters["longest_wait"] = longestWait;
}

/// Up to the GL driver, with the decoding of the pictures: what a frame costs with a graphics card.
void TimeRunsToDriver(benchmark::State& state) {
    DrawList list;
    PictureReader pictures;
    std::size_t drawCalls = 0;
    TimeRuns(state, [&] {
        const Mesh& mesh = list.RecordScene();
        pictures.Read(mesh);
        drawCalls = std::max(drawCalls, mesh.batches.size());
        return true;
    });
    state.counters["pictures_mb"] = pictures.GetMegabytes();
    state.counters["draw_calls"] = static_cast<double>(drawCalls);
}
BENCHMARK(TimeRunsToDriver)->Name("frame/run")->Iterations(3)->Unit(benchmark::kSecond);

/// With the GL driver's part, but for the pixels themselves: the window has only one.
void TimeRunsInWindow(benchmark::State& state) {
    TimeRuns(state, [] { return Renderer::Get().Present(); });
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["peak_resident_mb"] = static_cast<double>(usage.ru_maxrss) * 1024 / kMegabyte;
}
BENCHMARK(TimeRunsInWindow)->Name("frame/window")->Iterations(3)->Unit(benchmark::kSecond);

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

/// With software GL, which keeps its pictures in the game's own memory, from the login to the first battle. The budget
/// is 350 MB.
void WeighFirstBattle(benchmark::State& state) {
    std::ostringstream output;
    Driver driver(DriverOptions(), output);
    driver.SetFrame([] {
        Engine::Get().Step();
        Renderer::Get().Present();
    });
    for ([[maybe_unused]] auto iteration : state) {
        LogIn(driver);
        RunPlayer(driver).Play(1, 0);
        Script(driver, "meet Boss 1011 3\nstep 100");
    }
    state.counters["resident_mb"] = ResidentMegabytes();
}
BENCHMARK(WeighFirstBattle)->Name("memory/battle")->Iterations(1)->Unit(benchmark::kSecond);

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
