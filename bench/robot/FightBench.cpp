// A whole fight of two well-built machines with six skills each, and its script.

#include <benchmark/benchmark.h>

#include "server/content/Content.h"
#include "server/robot/Rivals.h"

namespace selvarn::server {
namespace {

void FightMachines(benchmark::State& state) {
    const Content content(Content::GetBuiltFolder());
    const SkillBook book(content.tables);
    const Contestant one = MakeContestant(content.tables, {.machine = 1, .level = 30});
    const Contestant two = MakeContestant(content.tables, {.headId = 30, .machine = 2, .level = 30});
    std::int64_t seed = 0;
    for (auto _ : state) benchmark::DoNotOptimize(FightOut(book, one, two, ++seed));
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(FightMachines)->Name("robot/battle")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace selvarn::server
