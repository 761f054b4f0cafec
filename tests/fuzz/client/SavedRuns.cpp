// Any text as either record of a saved run.

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/SavedRun.h"
#include "engine/Engine.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

namespace {

// Compares written forms, so differences in how the input was laid out do not matter, but a value
// lost or changed on the second reading does.
template <class Record>
void InsistOnRoundTrip(const Shared<Record>& record) {
    const Json written = ToJson(record);
    const auto again = UnlessRejected([&] { return ParseJson<Shared<Record>>(written.Dump()); });
    Insist(again && ToJson(*again) == written, "a record that was written reads back the same");
}

void TryAsMap(std::string_view input) {
    // A rejected text and a null record both become null here and are passed over.
    const auto map = UnlessRejected([&] { return ParseJson<Shared<CacheDreamlandMapData>>(input); }).value_or(nullptr);
    if (!map) return;
    InsistOnRoundTrip(map);

    // Takes the way of a continued run: the map goes through DreamInfo and back into a fresh
    // record, which must lose nothing on the way.
    const auto again = MakeShared<CacheDreamlandMapData>();
    again->SetMap(DreamInfo(map));
    again->SetOp(map->opInfo);
    Insist(ToJson(again) == ToJson(map), "a continued run is saved as the run that it was");
}

void TryAsTeam(std::string_view input) {
    const auto team = UnlessRejected([&] {
        const auto read = ParseJson<Shared<CacheDreamlandPlayerData>>(input);
        // Inside the lambda, so that a record that reads well but is unsound counts as rejected
        // and the questions below are put only to sound ones.
        read->RequireSound();
        return read;
    });
    if (!team) return;
    InsistOnRoundTrip(*team);

    // What the end of a run asks of a sound record never throws. The other questions need the tables.
    Insist((*team)->GetHeros().size() == (*team)->heros.size(), "every hero has an id");
    for (const int id : (*team)->GetAllCard()) Insist(id > 0, "no blank card is reported");
    for (const int id : (*team)->GetWeapons()) Insist(id > 0, "no empty slot is reported");
    // The scores are not looked at; it is enough that none of the calls throws.
    for (const int line : {0, 4, 5}) (*team)->GetEndDreamScore(line);
}

}  // namespace

SELVARN_FUZZ(input) {
    static const Engine engine;
    TryAsMap(input);
    TryAsTeam(input);
}
