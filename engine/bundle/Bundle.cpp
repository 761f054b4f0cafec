/*
 * Loads assets out of one zip archive and caches them by entry. Open and FromBytes both go through
 * FromArchive, which registers the bundle if the Assets service exists. Load finds the entry, lets
 * the class's AssetType make the asset and keeps the result, null included. The archive pointer
 * doubles as the loaded state: once Unload resets it, lookups come back empty.
 */
#include "engine/bundle/Bundle.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/bundle/Archive.h"
#include "engine/bundle/AssetType.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"

namespace selvarn {
namespace {

constexpr std::string_view kVariantSign = "@";

}  // namespace

Shared<Bundle> Bundle::Open(const std::filesystem::path& file) {
    try {
        return FromArchive(std::make_shared<const Archive>(file));
    } catch (const Error& error) {
        throw Error("cannot load the bundle {}: {}", file.string(), error.what());
    }
}

Shared<Bundle> Bundle::FromBytes(std::string bytes) {
    return FromArchive(std::make_shared<const Archive>(std::move(bytes)));
}

Shared<Bundle> Bundle::FromArchive(std::shared_ptr<const Archive> archive) {
    auto bundle = MakeShared<Bundle>(std::move(archive));
    if (Assets::Exists()) Assets::Get().Add(bundle);
    return bundle;
}

// Members are set in the order of their declaration, so archive is ready when name and
// dependencies read from it. A zip without either entry throws in Archive::Read, and no bundle is
// made.
Bundle::Bundle(std::shared_ptr<const Archive> content)
    : archive(std::move(content)),
      name(archive->Read(std::string(kNameEntry))),
      dependencies(Split(archive->Read(std::string(kDependenciesEntry)), " ")) {
    std::erase(dependencies, "");
}

Bundle::~Bundle() = default;

std::string Bundle::GetVariantName(std::string_view assetName, std::string_view variant) {
    return fmt::format("{}{}{}", assetName, kVariantSign, variant);
}

// With the variant "de", "hit" in the folder "clips" is looked for as "clips/hit@de", then as
// "clips/hit". Since assets is keyed by entry, the two are cached apart.
std::string Bundle::FindEntry(const AssetType& type, std::string_view assetName) const {
    if (!archive) return {};
    if (Assets::Exists() && !Assets::Get().variant.empty()) {
        const std::string variant = type.EntryOf(GetVariantName(assetName, Assets::Get().variant));
        if (archive->Has(variant)) return variant;
    }
    const std::string entry = type.EntryOf(assetName);
    return archive->Has(entry) ? entry : "";
}

Shared<Asset> Bundle::Load(std::string_view assetName, const std::type_info& type) {
    const AssetType& assetType = AssetType::Of(type);
    const std::string entry = FindEntry(assetType, assetName);
    if (entry.empty()) return nullptr;
    // Entered before it is made, so that an asset that names itself finds none instead of going on for ever.
    if (const auto [known, isNew] = assets.try_emplace(entry); !isNew) return known->second;
    try {
        // The right side is evaluated first, so assets[entry] is looked up after load, which may
        // have loaded further assets and rehashed the map. On an error the null entry stays, and
        // the asset is not tried again.
        return assets[entry] = assetType.load(*this, std::string(assetName), archive->Read(entry));
    } catch (const Error& error) {
        Log::Error("cannot load {} of the bundle {}: {}", entry, name, error.what());
        return nullptr;
    }
}

std::vector<Shared<Asset>> Bundle::LoadAll(const std::type_info& type) {
    std::vector<Shared<Asset>> all;
    for (const std::string& assetName : GetAssetNames(type)) {
        if (Shared<Asset> asset = Load(assetName, type)) all.push_back(std::move(asset));
    }
    return all;
}

std::vector<std::string> Bundle::GetAssetNames(const std::type_info& type) const {
    std::vector<std::string> names;
    if (!archive) return names;
    const std::string prefix = AssetType::Of(type).EntryOf("");
    for (const std::string& entry : archive->GetEntries()) {
        if (entry.starts_with(prefix) && !Contains(entry, kVariantSign)) names.push_back(entry.substr(prefix.size()));
    }
    return names;
}

std::function<std::string()> Bundle::GetReader(std::string_view assetName, const std::type_info& type) const {
    if (!archive) throw Error("the bundle {} has been unloaded", name);
    // The lambda shares ownership of the archive, so Unload leaves it readable. A missing entry
    // throws only when the reader is called.
    return [archive = archive, entry = AssetType::Of(type).EntryOf(assetName)] { return archive->Read(entry); };
}

bool Bundle::Verify(std::string_view publicKey) const {
    if (!archive) return false;
    try {
        std::string message;
        // The message must match the one BundleWriter::Sign built: same entries, same order,
        // without the signature itself. If there is no signature, Read throws below, which gives
        // false.
        for (const std::string& entry : archive->GetEntries()) {
            if (entry != kSignatureEntry) BundleWriter::AppendSigned(message, entry, archive->Read(entry));
        }
        return Ed25519::Verify(Base64Decode(publicKey), message, archive->Read(std::string(kSignatureEntry)));
    } catch (const Error& error) {
        Log::Warning("the bundle {} does not verify: {}", name, error.what());
        return false;
    }
}

void Bundle::Unload() {
    assets.clear();
    archive.reset();
}

}  // namespace selvarn
