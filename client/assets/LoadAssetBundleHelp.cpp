/*
 * Expands the requested bundles into one list with all they depend on, then opens those that the
 * shared registry lacks, one a frame. `SetBaseInfo` has to come before `Init`, because the routine
 * that `Init` starts reads the manifest before its first wait. Lists that load side by side reuse
 * each other's bundles through the registry.
 */
#include "client/assets/LoadAssetBundleHelp.h"

#include <algorithm>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/NormalLoadedAssetBundle.h"
#include "engine/base/Log.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleManifest.h"

namespace selvarn {

LoadAssetBundleHelp::Registry& LoadAssetBundleHelp::mLoadedAssetBundles() { return AppState<Registry>::Get(); }

Shared<NormalLoadedAssetBundle> LoadAssetBundleHelp::AddBundle(const Shared<Bundle>& bundle) {
    // Indexing makes an empty entry for a new name, which is filled below. For a known name the
    // old entry is returned and the given bundle is not stored.
    Shared<NormalLoadedAssetBundle>& entry = mLoadedAssetBundles()[bundle->GetName()];
    if (!entry) entry = MakeShared<NormalLoadedAssetBundle>(bundle);
    return entry;
}

void LoadAssetBundleHelp::SetBaseInfo(std::string url, Shared<BundleManifest> assetBundleManifest) {
    baseUrl = std::move(url);
    manifest = std::move(assetBundleManifest);
}

void LoadAssetBundleHelp::Init(std::vector<std::string> bundles, Action<float> delProgress, Action<> delFinsh) {
    toloads = std::move(bundles);
    progress = std::move(delProgress);
    finsh = std::move(delFinsh);
    StartRoutine(Load());
}

void LoadAssetBundleHelp::Init(std::string bundle, Action<float> delProgress, Action<> delFinsh) {
    Init(std::vector{std::move(bundle)}, std::move(delProgress), std::move(delFinsh));
}

// The name is a copy, because `Load` passes an element of the very vector that grows here, and
// `push_back` may move its elements.
void LoadAssetBundleHelp::GetDependencies(std::string assetBundleName, std::vector<std::string>& allInfo) const {
    if (!manifest) return;
    for (const std::string& dependency : manifest->GetDependencies(assetBundleName)) {
        // This also ends the recursion when bundles depend on each other in a circle.
        if (std::ranges::count(allInfo, dependency)) continue;
        allInfo.push_back(dependency);
        GetDependencies(dependency, allInfo);
    }
}

Routine LoadAssetBundleHelp::Load() {
    // If a needs b and b needs c, the first round turns the list a into a, b, c, and the rounds
    // for b and c add nothing.
    for (std::size_t i = 0; i < toloads.size(); ++i) GetDependencies(toloads[i], toloads);

    for (std::size_t i = 0; i < toloads.size(); ++i) {
        if (!mLoadedAssetBundles().contains(toloads[i])) {
            // A file each frame leaves time to draw between them.
            co_await NextFrame();
            // Does nothing when another list has brought it in meanwhile.
            Guarded([&] { AddBundle(KNormalAssetMng::Instance().Open(toloads[i])); });
        }
        // Bundles that were already loaded count too, so three bundles report 1/3, 2/3 and 1.
        progress(static_cast<float>(i + 1) / static_cast<float>(toloads.size()));
    }
    co_await NextFrame();
    Destroy();
    finsh();
}

}  // namespace selvarn
