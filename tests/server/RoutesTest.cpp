/*
 * Checks that the server can answer what the client sends. It gathers the constants that the
 * client's .cpp files name after Require::, looks up their texts in the catalogue header, and
 * wants a route and a written sample for each.
 */
#include <algorithm>
#include <cctype>
#include <set>

#include <gmock/gmock.h>

#include "engine/platform/Files.h"
#include "server/features/Features.h"

namespace selvarn::server {
namespace {

const std::filesystem::path kClientFolder = CLIENT_FOLDER;

/// The identifiers that follow that text in a source file.
std::vector<std::string> FindNamesAfter(std::string_view source, std::string_view prefix) {
    // The names are copies, because the test passes the text of a file that is gone once this
    // returns.
    std::vector<std::string> names;
    for (auto at = source.find(prefix); at != source.npos; at = source.find(prefix, at + 1)) {
        const std::string_view rest = source.substr(at + prefix.size());
        // The cast matters: isalnum is undefined for negative values, which bytes beyond ASCII can
        // have as char.
        names.emplace_back(rest.begin(),
                           std::ranges::find_if_not(rest, [](unsigned char c) { return std::isalnum(c); }));
    }
    return names;
}

TEST(RoutesTest, EveryRequestThatTheClientsSourcesNameHasAHandlerAndASample) {
    const std::string catalogue = ReadFile(kClientFolder / "net/KNetName.h");
    std::set<std::string> requests;
    for (const auto& file : std::filesystem::recursive_directory_iterator(kClientFolder)) {
        if (file.path().extension() != ".cpp") continue;
        for (const std::string& constant : FindNamesAfter(ReadFile(file), "Require::")) {
            // The space before the constant keeps it from matching the end of a longer one. A
            // constant that the catalogue lacks makes at(0) throw.
            requests.insert(FindNamesAfter(catalogue, ' ' + constant + "[] = \"").at(0));
        }
    }
    // Without this, a scan that found nothing would pass, as the loop below would have nothing to
    // check.
    ASSERT_THAT(requests, testing::IsSupersetOf({"LoginReq", "CreatePlayerReq"}));

    Routes routes;
    AddFeatureRoutes(routes);
    std::string samples;
    for (const auto& file : std::filesystem::directory_iterator(REQUEST_SAMPLES)) samples += ReadFile(file);
    for (const std::string& request : requests) {
        EXPECT_TRUE(routes.Find(request)) << request;
        EXPECT_NE(samples.find(request + " {"), samples.npos) << request << " has no sample in " << REQUEST_SAMPLES;
    }
}

}  // namespace
}  // namespace selvarn::server
