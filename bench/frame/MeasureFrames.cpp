/*
 * Steps the engine and records its scene once per iteration, and reports the highest counts of
 * draw calls and vertices. One DrawList serves all frames. The first frame is not timed, but it
 * does count towards both maxima.
 */
#include "bench/frame/MeasureFrames.h"

#include <algorithm>

#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/render/DrawList.h"

namespace selvarn {

void MeasureFrames(benchmark::State& state) {
    DrawList list;
    std::size_t drawCalls = 0;
    std::size_t vertices = 0;
    const auto runFrame = [&] {
        Engine::Get().Step();
        const Mesh& mesh = list.RecordScene();
        drawCalls = std::max(drawCalls, mesh.batches.size());
        vertices = std::max(vertices, mesh.vertices.size());
    };

    runFrame();  // Lays out the texts and makes their glyphs, which later frames do not.
    for ([[maybe_unused]] auto iteration : state) runFrame();
    state.counters["draw_calls"] = static_cast<double>(drawCalls);
    state.counters["vertices"] = static_cast<double>(vertices);
}

}  // namespace selvarn
