#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Archive;
struct AssetType;

/// A loaded zip file of assets. Each is made when it is first asked for, and kept until the bundle is unloaded.
/// The bundle keeps its file open, so replacing the file (`WriteFile`) changes nothing here.
class Bundle : public Object {
public:
    /// The entries that describe the bundle itself.
    static constexpr std::string_view kNameEntry = "name";
    static constexpr std::string_view kDependenciesEntry = "dependencies";
    static constexpr std::string_view kSignatureEntry = "signature";

    /// Throws an error that names the file when that is missing or no bundle.
    static Shared<Bundle> Open(const std::filesystem::path& file);
    static Shared<Bundle> FromBytes(std::string bytes);

    explicit Bundle(std::shared_ptr<const Archive> archive);
    ~Bundle() override;

    /// The name under which it was packed, such as "common/prefab".
    const std::string& GetName() const { return name; }
    /// The bundles whose assets its templates use.
    const std::vector<std::string>& GetDependencies() const { return dependencies; }

    /// None when there is no such asset. A broken one is logged and gives none.
    template <class T>
    Shared<T> Load(std::string_view assetName) {
        return Load(assetName, typeid(T)).template As<T>();
    }
    Shared<Asset> Load(std::string_view assetName, const std::type_info& type);

    /// Every asset of that class, in the order in which they were packed.
    template <class T>
    std::vector<Shared<T>> LoadAll() {
        std::vector<Shared<T>> typed;
        for (const Shared<Asset>& asset : LoadAll(typeid(T))) typed.push_back(asset.template As<T>());
        return typed;
    }
    std::vector<Shared<Asset>> LoadAll(const std::type_info& type);
    /// Without the variants (`Assets::SetVariant`).
    std::vector<std::string> GetAssetNames(const std::type_info& type) const;
    /// The name under which a variant of an asset is packed.
    static std::string GetVariantName(std::string_view assetName, std::string_view variant);

    /// Reads an asset's entry again, even after `Unload`: for an asset whose bytes are large and seldom needed.
    std::function<std::string()> GetReader(std::string_view assetName, const std::type_info& type) const;

    /// Whether the bundle is signed, with all that it holds, by the owner of this Ed25519 key (in Base64).
    bool Verify(std::string_view publicKey) const;

    /// Lets go of the file and forgets the assets. Those still in use stay valid; nothing more can be loaded.
    void Unload();
    bool IsLoaded() const { return archive != nullptr; }

private:
    static Shared<Bundle> FromArchive(std::shared_ptr<const Archive> archive);
    /// Empty when there is none.
    std::string FindEntry(const AssetType& type, std::string_view assetName) const;

    std::shared_ptr<const Archive> archive;
    std::string name;
    std::vector<std::string> dependencies;
    std::unordered_map<std::string, Shared<Asset>> assets;  // By entry; empty for a broken one.
};

}  // namespace selvarn
