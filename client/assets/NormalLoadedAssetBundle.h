#pragma once

#include <string>
#include <typeinfo>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Bundle;

/// One loaded bundle.
class NormalLoadedAssetBundle : public Object {
public:
    explicit NormalLoadedAssetBundle(Shared<Bundle> bundle);

    /// Assets that are still in use stay valid, but no more can be loaded.
    virtual void Unload();

    /// None for an empty name, and when there is no such asset.
    template <class T>
    Shared<T> GetAsset(const std::string& name) const {
        return GetAsset(name, typeid(T)).template As<T>();
    }
    Shared<Asset> GetAsset(const std::string& name, const std::type_info& type) const;

    Shared<Bundle> m_AssetBundle;
};

}  // namespace selvarn
