#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Shared.h"

/// Lets bundles hold assets of a class. One line in a .cpp file, inside the namespace:
///
///     SELVARN_ASSET(AudioClip, "clips", [](Bundle&, std::string name, std::string bytes) -> Shared<Asset> {
///         return MakeShared<AudioClip>(std::move(name), std::move(bytes));
///     });
#define SELVARN_ASSET(Class, folder, ...) \
    static const bool k##Class##Loadable = ::selvarn::AssetType::Add({&typeid(Class), folder, __VA_ARGS__})

namespace selvarn {

class Bundle;

/// How the assets of one class lie in a bundle: each is the entry "<folder>/<name>".
struct AssetType {
    const std::type_info* type;
    std::string_view folder;
    /// Makes the asset from its entry, or throws. It may load other assets of the bundle, such as its sprites.
    Shared<Asset> (*load)(Bundle& bundle, std::string name, std::string bytes);

    static bool Add(const AssetType& type);
    /// Throws for a class that bundles cannot hold.
    static const AssetType& Of(const std::type_info& type);

    std::string EntryOf(std::string_view name) const;
};

}  // namespace selvarn
