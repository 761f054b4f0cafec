// 20,000 rows of a typical shape: into typed records, and into the bare library's tree.

#include <benchmark/benchmark.h>
#include <boost/json/parse.hpp>

#include "engine/json/Json.h"

namespace selvarn {
namespace {

constexpr int kRecords = 20'000;

// The defaults are the contents of a row: Table sets only the id, so the rows differ in nothing
// else.
struct Row {
    int id = 0;
    std::string name = "清风徐来";
    std::string desc = "造成[value1]点伤害，获得[value2]点护甲";
    int quality = 2;
    int cost = 3;
    float ratio = 0.25f;
    std::vector<int> values = {6, 9, 12};
    std::vector<std::vector<int>> items = {{11, 2}, {3101, 1}};
    SELVARN_JSON(id, name, desc, quality, cost, ratio, values, items);
};

std::string Table() {
    std::vector<Row> rows;
    for (int id = 1; id <= kRecords; ++id) rows.push_back({.id = id});
    return ToJsonText(rows);
}

// The text is made before the loop and is not timed. The parsed rows are a temporary, so freeing
// them is part of each iteration's time.
void ReadRows(benchmark::State& state) {
    const std::string text = Table();
    for (auto _ : state) benchmark::DoNotOptimize(ParseJson<std::vector<Shared<Row>>>(text));
}
BENCHMARK(ReadRows)->Name("json/rows")->Unit(benchmark::kMillisecond);

// Parses the same text as ReadRows, so the two results can be compared directly.
void ParseBare(benchmark::State& state) {
    const std::string text = Table();
    for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(text));
}
BENCHMARK(ParseBare)->Name("json/rows_bare")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
