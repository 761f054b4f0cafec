// A table of 20,000 items: into the registry's typed and indexed rows, and into the bare library's tree.

#include <benchmark/benchmark.h>
#include <boost/json/parse.hpp>

#include "client/tables/goods/TplItem.h"

namespace selvarn {
namespace {

constexpr int kItems = 20'000;

// Ids run from 1 to `rows` without a gap, which LookUp relies on. Apart from the id, all rows are
// alike.
std::string ItemTable(int rows) {
    std::vector<TplItem> items;
    for (int id = 1; id <= rows; ++id) {
        items.emplace_back(id, "小瓶体力药水", "一口饮尽，倦意全消，可恢复体力。", eGoodType::NormalItem,
                           eFiveQuationType::Blue);
        items.back().price = 2.5f;
        items.back().origin = {2, 5, 101};
    }
    return ToJsonText(items);
}

// A list is made for each iteration, so the time includes making it as well as reading the text.
void Load(benchmark::State& state) {
    const std::string text = ItemTable(kItems);
    for (auto _ : state) TplRowClasses::MakeList(eTplType::Item)->ReadText(text);
}
BENCHMARK(Load)->Name("tables/load")->Unit(benchmark::kMillisecond);

// Reads the same text as Load, as the measure to compare it with.
void ParseBareTable(benchmark::State& state) {
    const std::string text = ItemTable(kItems);
    for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(text));
}
BENCHMARK(ParseBareTable)->Name("tables/parse_bare")->Unit(benchmark::kMillisecond);

void LookUp(benchmark::State& state) {
    const int rows = static_cast<int>(state.range());
    const Shared<ITplList> table = TplRowClasses::MakeList(eTplType::Item);
    table->ReadText(ItemTable(rows));
    int id = 0;
    // The id goes round from 1 to `rows`, so each lookup asks for a row that exists. With 200
    // rows, 199 is followed by 200, and 200 by 1.
    for (auto _ : state) benchmark::DoNotOptimize(table->GetData(id = id % rows + 1));
}
BENCHMARK(LookUp)->Name("tables/lookup")->Arg(200)->Arg(kItems);

}  // namespace
}  // namespace selvarn
