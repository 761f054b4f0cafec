// Any text as the account record of a login.

#include "client/net/records/JsonPlayerModel.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

// Text that is turned down ends the run without a finding.
SELVARN_FUZZ(input) {
    const auto player = UnlessRejected([&] { return ParseJson<JsonPlayerModel>(input); });
    if (!player) return;

    Insist(player->MailInfo && player->DreamlandData.size() >= 2, "a mail box and a saved run's two texts are there");
    // The two written forms are compared, not the input, which may be laid out differently.
    // Failing to read its own output breaks the rule too.
    const Json written = ToJson(*player);
    const auto again = UnlessRejected([&] { return ParseJson<JsonPlayerModel>(written.Dump()); });
    Insist(again && ToJson(*again) == written, "a record that was written reads back the same");
}
