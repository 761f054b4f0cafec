// Any text as one of the files on the device that may be damaged: the player's settings and those of an update.

#include "client/assets/update/VersionFiles.h"
#include "client/core/settings/CustomInfos.h"
#include "engine/Engine.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

namespace {

template <class File>
void TryAs(std::string_view input) {
    const auto file = UnlessRejected([&] { return ParseJson<File>(input); });
    if (!file) return;
    const Json written = ToJson(*file);
    const auto again = UnlessRejected([&] { return ParseJson<File>(written.Dump()); });
    Insist(again && ToJson(*again) == written, "a file that was written reads back the same");
}

}  // namespace

SELVARN_FUZZ(input) {
    static const Engine engine;
    TryAs<CustomInfos>(input);
    TryAs<KVersionInfo>(input);
    TryAs<KFileInfos>(input);
}
