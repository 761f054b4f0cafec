// Any text as any table, and as a deck. The first byte picks the table.

#include <set>

#include "client/tables/TplTool.h"
#include "client/tables/dreamland/TplNpc.h"
#include "engine/Engine.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

SELVARN_FUZZ(input) {
    static const Engine engine;
    static const std::vector<eTplType> types = TplTool::GetTplTypes();
    if (input.empty()) return;
    // The cast keeps bytes above 127 from becoming negative, and the remainder brings any byte
    // into the range of the types.
    const Shared<ITplList> table = TplRowClasses::MakeList(types[static_cast<unsigned char>(input[0]) % types.size()]);
    const auto rows = UnlessRejected([&] { return table->ParseRows(input.substr(1)); });
    if (!rows) return;

    table->SetDatas(*rows);
    std::set<int> seen;
    for (const auto& row : *rows) {
        // With two rows of id 7, the insertion succeeds for the first, which GetData must return,
        // and fails for the second, which it must not return.
        Insist((table->GetData(row->id) == row) == seen.insert(row->id).second, "an id finds its first row");
        if (const auto enemy = row.As<TplNpc>()) UnlessRejected([&] { return enemy->GetDeck1(); });
    }
}
