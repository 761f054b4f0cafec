#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Asset.h"

namespace selvarn {

/// Which bundles there are, and which others each needs. Its text has a line for each: the name, then the needed
/// ones, with blanks between them.
class BundleManifest : public Asset {
public:
    /// Its name in the bundle that is named after the platform.
    static constexpr std::string_view kAssetName = "AssetBundleManifest";

    BundleManifest(std::string name, std::string_view text);

    /// The direct ones; none for an unknown bundle.
    std::vector<std::string> GetDependencies(const std::string& bundle) const;

private:
    std::map<std::string, std::vector<std::string>> dependencies;
};

}  // namespace selvarn
