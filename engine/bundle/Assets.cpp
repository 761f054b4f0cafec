/*
 * Resolves asset names across bundles. Bundle::FromArchive registers new bundles through Add,
 * which keeps weak references; builtIn is a strong one, opened at first need. Find tries places in
 * a fixed order and takes the first asset that Bundle::Load gives, so a broken asset is passed
 * over like a missing one.
 */
#include "engine/bundle/Assets.h"

#include "engine/bundle/Bundle.h"
#include "engine/platform/Platform.h"

namespace selvarn {

Shared<Asset> Assets::LoadBuiltIn(std::string_view path, const std::type_info& type) {
    Bundle* builtIn = Get().GetBuiltIn();
    Shared<Asset> asset = builtIn ? builtIn->Load(path, type) : nullptr;
    if (!asset) throw Error("there is no built-in {} named {}", TypeName(type), path);
    return asset;
}

Shared<Asset> Assets::Find(std::string_view name, const std::type_info& type, Bundle* home) {
    const auto loadFrom = [&type](Bundle* bundle, std::string_view assetName) {
        return bundle ? bundle->Load(assetName, type) : nullptr;
    };
    // The first colon splits the name: "ui:icons/close" looks for "icons/close" in the bundle "ui"
    // and nowhere else.
    if (const std::size_t colon = name.find(':'); colon != name.npos) {
        return loadFrom(FindBundle(name.substr(0, colon)).Get(), name.substr(colon + 1));
    }
    if (home) {
        if (auto asset = home->Load(name, type)) return asset;
        for (const std::string& dependency : home->GetDependencies()) {
            if (auto asset = loadFrom(FindBundle(dependency).Get(), name)) return asset;
        }
    }
    if (auto asset = loadFrom(Get().GetBuiltIn(), name)) return asset;
    for (const Shared<Bundle>& bundle : Get().GetLoaded()) {
        if (auto asset = bundle->Load(name, type)) return asset;
    }
    return nullptr;
}

void Assets::SetVariant(std::string variant) { Get().variant = std::move(variant); }

Shared<Bundle> Assets::FindBundle(std::string_view name) {
    // Called for its effect: opening the built-in bundle puts it on the list. It must come before
    // the loop, as it adds to the vector that is walked there.
    if (name == kBuiltIn) Get().GetBuiltIn();
    for (const Weak<Bundle>& known : Get().bundles) {
        const Shared<Bundle> bundle = known.Lock();
        if (bundle && bundle->IsLoaded() && bundle->GetName() == name) return bundle;
    }
    return nullptr;
}

void Assets::Add(const Shared<Bundle>& bundle) {
    std::erase_if(bundles, [](const Weak<Bundle>& known) { return !known || !known->IsLoaded(); });
    bundles.emplace_back(bundle);
}

// The strong copies keep the caller's loop valid even if a load adds to bundles meanwhile.
std::vector<Shared<Bundle>> Assets::GetLoaded() const {
    std::vector<Shared<Bundle>> loaded;
    for (const Weak<Bundle>& known : bundles) {
        if (known && known->IsLoaded()) loaded.push_back(known.Lock());
    }
    return loaded;
}

Bundle* Assets::GetBuiltIn() {
    if (!builtIn) {
        const std::filesystem::path file = Platform::GetPackagedFolder() / kBuiltIn;
        if (std::filesystem::exists(file)) builtIn = Bundle::Open(file);
    }
    return builtIn.Get();
}

}  // namespace selvarn
