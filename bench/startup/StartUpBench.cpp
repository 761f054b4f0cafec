#include <optional>
#include <sstream>

#include <benchmark/benchmark.h>

#include "client/core/KApp.h"
#include "engine/scene/Scene.h"
#include "tools/driver/Driver.h"

namespace selvarn {
namespace {

bool IsAtLogin() {
    return KApp::Instance().GetCurSceneType() == eSceneType::Login &&
           !Scene::FindByName("LoadingUICtr", Search::ActiveOnly);
}

/// From nothing to the Login scene, without the logo and without sleeping between frames. Starting the server is
/// measured too. The budget is half a second.
void StartUp(benchmark::State& state) {
    std::ostringstream output;
    std::optional<Driver> driver;
    for (auto _ : state) {
        driver.emplace(DriverOptions(), output);
        if (!driver->StepUntil(&IsAtLogin, 30)) return state.SkipWithError("Login was never reached");
        state.PauseTiming();
        driver.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(StartUp)->Name("startup/login")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace selvarn
