#pragma once

#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "engine/base/Asset.h"

namespace selvarn {

class Bundle;
class BundleManifest;
class NormalLoadedAssetBundle;

/// Loads and unloads bundles by name. A downloaded file takes the place of the one that shipped with the game.
class KNormalAssetMng : public MonoSingleton<KNormalAssetMng> {
public:
    /// Fetches one bundle from a web address, calls back, and removes itself. A failure is logged and gives none.
    class AsyLoadAssetBundle : public Component {
    public:
        void Init(std::string baseUrl, std::string abType, Action<Shared<NormalLoadedAssetBundle>> del);

        /// Calls back with one asset of the bundle.
        template <class T>
        void Init(std::string baseUrl, std::string abType, std::string assetName, Action<Shared<T>> del) {
            InitAsset(std::move(baseUrl), std::move(abType), std::move(assetName), typeid(T),
                      {this, [del](const Shared<Asset>& asset) { del(asset.As<T>()); }});
        }

    private:
        void InitAsset(std::string baseUrl, std::string abType, std::string assetName, const std::type_info& type,
                       Action<Shared<Asset>> del);
        /// `logName` is what a failure is logged under.
        Routine Fetch(std::string baseUrl, std::string abType, std::string logName,
                      Action<Shared<NormalLoadedAssetBundle>> del);
    };

    /// Loads the manifest, and then calls back, whether or not that worked.
    void Init(Action<> finish);

    /// The folder of downloaded bundles, ending in "/"; empty before `Init`.
    std::string GetBaseUrl() const;
    /// The downloaded copy of a file when there is one, else the packaged one.
    std::string GetFilePath(const std::string& filePath) const;
    /// Opens that file. A downloaded copy that is damaged is deleted, and gives way to the packaged one. Throws when
    /// there is none either.
    Shared<Bundle> Open(const std::string& name) const;

    /// Loads the bundles and then their dependencies; one that fails is logged and skipped. When all the named ones are
    /// loaded already, both callbacks run inside the call.
    void LoadAssetBundles(std::vector<std::string> assetBundleName, Action<float> progress, Action<> finish);
    /// Leaves the bundles that it depends on loaded.
    void Unload(const std::string& assetbundle);

    /// None when the bundle is not loaded or lacks the asset.
    Shared<Asset> LoadAsset(const std::string& assetBundleName, const std::string& assetName,
                            const std::type_info& type) const;
    /// In the bundle's own order; none when it is not loaded.
    std::optional<std::vector<Shared<Asset>>> LoadAssets(const std::string& assetBundleName,
                                                         const std::type_info& type) const;

private:
    friend MonoSingleton;
    KNormalAssetMng();

    Routine LoadManifest(Action<> finish);

    std::string baseUrl;
    Shared<BundleManifest> mAssetBundleManifest;
};

}  // namespace selvarn
