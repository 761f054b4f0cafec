/*
 * Parses the manifest text into a map from each bundle to its direct dependencies, and registers
 * the class under "manifests".
 */
#include "engine/bundle/BundleManifest.h"

#include "engine/base/Strings.h"
#include "engine/bundle/AssetType.h"

namespace selvarn {

SELVARN_ASSET(BundleManifest, "manifests", [](Bundle&, std::string name, std::string bytes) -> Shared<Asset> {
    return MakeShared<BundleManifest>(std::move(name), bytes);
});

BundleManifest::BundleManifest(std::string name, std::string_view text) : Asset(std::move(name)) {
    for (const std::string_view line : SplitViews(text, "\n")) {
        std::vector<std::string> names = Split(line, " ");
        std::erase(names, "");
        // "ui common fonts" stores common and fonts under ui; a name alone stores an empty list. A
        // later line for the same bundle replaces the earlier one.
        if (!names.empty()) dependencies[names.front()].assign(names.begin() + 1, names.end());
    }
}

std::vector<std::string> BundleManifest::GetDependencies(const std::string& bundle) const {
    const auto found = dependencies.find(bundle);
    return found == dependencies.end() ? std::vector<std::string>() : found->second;
}

}  // namespace selvarn
