/*
 * Finds bundle files, opens them and serves assets out of the registry of loaded bundles, which
 * belongs to `LoadAssetBundleHelp` and is shared with it. `Init` has to come first, since it sets
 * `baseUrl` and starts loading the manifest that `LoadAssetBundles` hands to its helper. After
 * that, `LoadAsset` and `LoadAssets` only read the registry and never open a file.
 * `AsyLoadAssetBundle` is a second way into the same registry, for a bundle fetched over HTTP.
 */
#include "client/assets/KNormalAssetMng.h"

#include <algorithm>

#include "client/assets/LoadAssetBundleHelp.h"
#include "client/assets/NormalLoadedAssetBundle.h"
#include "client/assets/update/KDownHelp.h"
#include "client/core/KPlatform.h"
#include "client/core/tools/KIOHelper.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleManifest.h"
#include "engine/platform/Http.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

Shared<NormalLoadedAssetBundle> FindLoaded(const std::string& name) {
    const LoadAssetBundleHelp::Registry& registry = LoadAssetBundleHelp::mLoadedAssetBundles();
    const auto entry = registry.find(name);
    return entry == registry.end() ? nullptr : entry->second;
}

}  // namespace

KNormalAssetMng::KNormalAssetMng() = default;

void KNormalAssetMng::Init(Action<> finish) {
    baseUrl = KTool::GetPersistentPath() + "/" + KPlatform::GetPlatformName() + "/";
    // In simple mode no manifest is loaded, and `finish` runs inside the call. Otherwise it runs a
    // frame later at the earliest.
    if (KPlatform::IsSimple()) return finish();
    StartRoutine(LoadManifest(std::move(finish)));
}

Routine KNormalAssetMng::LoadManifest(Action<> finish) {
    co_await NextFrame();
    Guarded([this] {
        mAssetBundleManifest = Open(KPlatform::GetPlatformName())->Load<BundleManifest>(BundleManifest::kAssetName);
    });
    if (!mAssetBundleManifest) Log::Error("there is no bundle manifest, so bundles load without their dependencies");
    finish();
}

std::string KNormalAssetMng::GetBaseUrl() const { return baseUrl; }

std::string KNormalAssetMng::GetFilePath(const std::string& filePath) const {
    // Without a base the name would be looked for in the working directory.
    if (!baseUrl.empty() && KIOHelper::IsFileExists(baseUrl + filePath)) return baseUrl + filePath;
    return KTool::GetStreamAssetsPath(false) + "/" + filePath;
}

Shared<Bundle> KNormalAssetMng::Open(const std::string& name) const {
    const std::string file = GetFilePath(name);
    // `GetFilePath` returns only a path, so comparing it tells which of the two copies was chosen.
    const bool isDownload = file == baseUrl + name;
    try {
        // The check comes before the open, so that a copy which fails it is never opened; both
        // failures end in the same `catch`.
        if (isDownload) KDownHelp::Instance().CheckDownload(name);
        return Bundle::Open(file);
    } catch (const Error& error) {
        // A packaged file has nothing to fall back on, so its error goes to the caller.
        if (!isDownload) throw;
        Log::Warning(error.what());
    }
    KDownHelp::Instance().DropDamaged(name);
    // The path is worked out anew: with the damaged download gone, `GetFilePath` now arrives at
    // the packaged file. An error from this second attempt is not caught.
    return Bundle::Open(GetFilePath(name));
}

void KNormalAssetMng::LoadAssetBundles(std::vector<std::string> assetBundleName, Action<float> progress,
                                       Action<> finish) {
    const auto isLoaded = [](const std::string& name) { return bool(FindLoaded(name)); };
    // Also true for an empty list, which therefore reports full progress and finishes at once.
    if (KPlatform::IsSimple() || std::ranges::all_of(assetBundleName, isLoaded)) {
        progress(1);
        finish();
        return;
    }
    // Each call gets a helper of its own, so loads that overlap keep their names and callbacks
    // apart.
    const Ref<LoadAssetBundleHelp> help = GetNode()->AddComponent<LoadAssetBundleHelp>();
    help->SetBaseInfo(baseUrl, mAssetBundleManifest);
    help->Init(std::move(assetBundleName), std::move(progress), std::move(finish));
}

void KNormalAssetMng::Unload(const std::string& assetbundle) {
    const Shared<NormalLoadedAssetBundle> loaded = FindLoaded(assetbundle);
    if (!loaded || KPlatform::IsSimple()) return;
    loaded->Unload();
    // Without this, `FindLoaded` would go on returning the unloaded bundle, and `LoadAssetBundles`
    // would take it for loaded and skip it.
    LoadAssetBundleHelp::mLoadedAssetBundles().erase(assetbundle);
}

Shared<Asset> KNormalAssetMng::LoadAsset(const std::string& assetBundleName, const std::string& assetName,
                                         const std::type_info& type) const {
    const Shared<NormalLoadedAssetBundle> loaded = FindLoaded(assetBundleName);
    return loaded ? loaded->GetAsset(assetName, type) : nullptr;
}

std::optional<std::vector<Shared<Asset>>> KNormalAssetMng::LoadAssets(const std::string& assetBundleName,
                                                                      const std::type_info& type) const {
    const Shared<NormalLoadedAssetBundle> loaded = FindLoaded(assetBundleName);
    // No value means that the bundle is not loaded, while an empty list means that it is loaded
    // but has no asset of this type.
    if (!loaded) return std::nullopt;
    return loaded->m_AssetBundle->LoadAll(type);
}

void KNormalAssetMng::AsyLoadAssetBundle::Init(std::string baseUrl, std::string abType,
                                               Action<Shared<NormalLoadedAssetBundle>> del) {
    StartRoutine(Fetch(std::move(baseUrl), abType, abType, std::move(del)));
}

void KNormalAssetMng::AsyLoadAssetBundle::InitAsset(std::string baseUrl, std::string abType, std::string assetName,
                                                    const std::type_info& type, Action<Shared<Asset>> del) {
    // Captures the address of `type`, because a `std::type_info` cannot be copied. The object
    // lasts as long as the program, so the pointer is still good when the download ends frames
    // later.
    const auto takeAsset = [assetName, type = &type, del](const Shared<NormalLoadedAssetBundle>& loaded) {
        del(loaded ? loaded->GetAsset(assetName, *type) : nullptr);
    };
    StartRoutine(Fetch(std::move(baseUrl), abType, abType + "_" + assetName, {this, takeAsset}));
}

Routine KNormalAssetMng::AsyLoadAssetBundle::Fetch(std::string baseUrl, std::string abType, std::string logName,
                                                   Action<Shared<NormalLoadedAssetBundle>> del) {
    const Shared<HttpRequest> request = Http::Fetch(baseUrl + abType);
    co_await Finished(request);
    Shared<NormalLoadedAssetBundle> loaded;
    try {
        if (request->Failed()) throw Error(request->GetError());
        // Looked up only after the wait, as the same bundle may have been registered in the
        // meantime. The registered one is then used and the downloaded bytes are dropped.
        loaded = FindLoaded(abType);
        if (!loaded) loaded = LoadAssetBundleHelp::AddBundle(Bundle::FromBytes(request->GetBody()));
    } catch (const Error& error) {
        Log::Error(I18n::GetText("加载: ") + logName + I18n::GetText("错误:") + error.what());
    }
    // Only a success waits for another frame; after a failure the callback gets null straight
    // away.
    if (loaded) co_await NextFrame();
    Destroy();
    del(loaded);
}

}  // namespace selvarn
