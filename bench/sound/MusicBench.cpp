/*
 * Times the call that switches between the battle music and the map music, beginning with the
 * battle. The setup and the pause before each switch are not timed. The device is opened after the
 * sounds are loaded.
 */
#include <chrono>
#include <cstdlib>
#include <thread>

#include <benchmark/benchmark.h>

#include "bench/PrepareForRuns.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/Application.h"
#include "engine/Engine.h"
#include "engine/audio/Audio.h"

namespace selvarn {
namespace {

/// How long a frame waits when the music changes.
void ChangeMusic(benchmark::State& state) {
    // SDL's dummy driver needs no sound hardware. It is chosen before the device is opened, and
    // the 1 replaces a value that the environment already has.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Engine engine;
    Application application(AppSettings::Load(AppSettings::GetShippedPath()));
    application.BuildMainScene();
    PrepareForRuns();
    Audio::Get().OpenDevice();

    bool isBattle = false;
    for (auto _ : state) {
        state.PauseTiming();
        std::this_thread::sleep_for(std::chrono::milliseconds(100));  // The last one has begun by now.
        isBattle = !isBattle;
        state.ResumeTiming();
        KAudioSingleton::Instance().PlayMusicAudio(isBattle ? KAudioName::dream_battling_bgsound
                                                            : KAudioName::dream_map_bgsound);
    }
}
BENCHMARK(ChangeMusic)->Name("sound/music")->Unit(benchmark::kMillisecond)->Iterations(20);

}  // namespace
}  // namespace selvarn
