/*
 * Keeps the registered asset types and finds one by its class.
 */
#include "engine/bundle/AssetType.h"

#include <deque>

namespace selvarn {
namespace {

std::deque<AssetType>& GetTypes() {
    // Made on first use, so static initialisers of other files can register in any order. A deque
    // keeps references valid as it grows at the end.
    static std::deque<AssetType> types;
    return types;
}

}  // namespace

bool AssetType::Add(const AssetType& type) {
    GetTypes().push_back(type);
    return true;
}

const AssetType& AssetType::Of(const std::type_info& type) {
    for (const AssetType& known : GetTypes()) {
        if (*known.type == type) return known;
    }
    throw Error("a bundle cannot hold a {}", TypeName(type));
}

std::string AssetType::EntryOf(std::string_view name) const { return fmt::format("{}/{}", folder, name); }

}  // namespace selvarn
