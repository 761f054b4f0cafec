/*
 * Checks how the client's settings file is read and how its mistakes are reported. LoadWith takes
 * the shipped settings, replaces one entry, writes the result to a temporary folder and loads it
 * from there, so a failure can only come from that entry.
 */
#include "client/core/settings/AppSettings.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class AppSettingsTest : public testing::Test {
protected:
    // A null value stands for an entry that is left out: RegionType then falls back to CN, while
    // localServerPort is reported as an error.
    AppSettings LoadWith(std::string_view key, const Json& value) {
        Json json = Json::Parse(ReadFile(AppSettings::GetShippedPath()));
        json.Set(key, value);
        WriteFile(folder / "mine.json", json.Dump());
        return AppSettings::Load(folder / "mine.json");
    }

    TemporaryFolder folder;
};

TEST_F(AppSettingsTest, TheRegionIsNamedAndIsCnWhenLeftOut) {
    EXPECT_EQ(LoadWith("RegionType", "TW").GetHosts().servicePort, 3598);
    EXPECT_EQ(LoadWith("RegionType", nullptr).region, eRegionType::CN);
}

TEST_F(AppSettingsTest, ABadEntryIsNamed) {
    // Builds a region's entry in which only the host or the port under test is wrong. 70000 lies
    // above 65535, the highest port there is.
    const auto hosts = [](const char* host, int port) {
        return Json::Object({{"serviceHost", host}, {"servicePort", port}, {"updateHost", "example.org"}});
    };
    const std::tuple<const char*, Json, const char*> cases[] = {
        {"RegionType", "Mars", "RegionType: expected one of CN, TW, SG, JP"},
        {"DelogNetInfo", "yes", "DelogNetInfo: expected"},
        {"TW", hosts("example.org", 70000), "TW.servicePort: expected a port"},
        {"CN", hosts("http://example.org", 80), "CN.serviceHost: expected a host"},
        {"SG", nullptr, "SG.serviceHost"},
        {"localServerPort", nullptr, "localServerPort: expected"},
        {"frameSalt", "salt", "frameSalt: expected 6 letters"},
        {"codeSalt", "abc", "codeSalt: expected"},
        {"scriptPublicKey", "c2hvcnQ=", "scriptPublicKey: expected 32 bytes"},
        {"crashReporterAppId", "ABCDEF0123", "crashReporterAppId: expected"},
        {"Sdk", Json::Object(), "Sdk.cnProductPrefix: expected a value"},
        {"Region", "TW", "Region: there is no such setting"},
    };
    // The load happens inside the lambda, so that the matcher can catch what it throws. The
    // message has to begin with the file's name, followed by the path of the bad entry.
    for (const auto& [key, value, message] : cases) {
        EXPECT_THAT(([this, key = key, value = value] { LoadWith(key, value); }),
                    FailsWith(std::string("mine.json: ") + message));
    }
}

}  // namespace
}  // namespace selvarn
