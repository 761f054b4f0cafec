// What an empty script slot adds to a call.

#include <benchmark/benchmark.h>

#include "bench/slots/Tally.h"

namespace selvarn {
namespace {

template <class Tally>
void CallSmallMethod(benchmark::State& state) {
    Tally tally;
    for (auto _ : state) benchmark::DoNotOptimize(tally.Add(1));
}

BENCHMARK(CallSmallMethod<BareTally>)->Name("slots/bare");
#ifdef SELVARN_WOVEN
BENCHMARK(CallSmallMethod<WovenTally>)->Name("slots/empty");
#endif

}  // namespace
}  // namespace selvarn
