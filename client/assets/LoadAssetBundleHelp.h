#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace selvarn {

class Bundle;
class BundleManifest;
class NormalLoadedAssetBundle;

/// Loads one list of bundles with their dependencies, a file each frame, and then removes itself. The class also
/// keeps the registry of loaded bundles.
class LoadAssetBundleHelp : public Component {
public:
    using Registry = std::map<std::string, Shared<NormalLoadedAssetBundle>>;

    /// Every bundle in memory, by name; only the manifest and the heroes' bundles are kept elsewhere.
    static Registry& mLoadedAssetBundles();
    /// The entry under the bundle's own name, which is made when there is none.
    static Shared<NormalLoadedAssetBundle> AddBundle(const Shared<Bundle>& bundle);

    /// Without a manifest no bundle has dependencies.
    void SetBaseInfo(std::string url, Shared<BundleManifest> assetBundleManifest);

    /// Starts loading. `delProgress` gets the fraction done after each bundle; `delFinsh` runs a frame after the last.
    void Init(std::vector<std::string> bundles, Action<float> delProgress, Action<> delFinsh);
    void Init(std::string bundle, Action<float> delProgress, Action<> delFinsh);

    /// Appends, depth first, the dependencies that `allInfo` does not hold yet.
    void GetDependencies(std::string assetBundleName, std::vector<std::string>& allInfo) const;

private:
    Routine Load();

    Action<float> progress;
    Action<> finsh;
    std::vector<std::string> toloads;
    std::string baseUrl;
    Shared<BundleManifest> manifest;
};

}  // namespace selvarn
