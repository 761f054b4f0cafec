/*
 * Holds a share in one bundle and forwards loading and unloading to it, except that an empty name
 * is answered without asking the bundle.
 */
#include "client/assets/NormalLoadedAssetBundle.h"

#include "engine/bundle/Bundle.h"

namespace selvarn {

NormalLoadedAssetBundle::NormalLoadedAssetBundle(Shared<Bundle> bundle) : m_AssetBundle(std::move(bundle)) {}

void NormalLoadedAssetBundle::Unload() { m_AssetBundle->Unload(); }

Shared<Asset> NormalLoadedAssetBundle::GetAsset(const std::string& name, const std::type_info& type) const {
    return name.empty() ? nullptr : m_AssetBundle->Load(name, type);
}

}  // namespace selvarn
