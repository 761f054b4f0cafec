/*
 * Registers the loader for "texts", which moves the bytes of an entry unchanged into a TextAsset.
 */
#include "engine/bundle/TextAsset.h"

#include "engine/bundle/AssetType.h"

namespace selvarn {

SELVARN_ASSET(TextAsset, "texts", [](Bundle&, std::string name, std::string bytes) -> Shared<Asset> {
    return MakeShared<TextAsset>(std::move(name), std::move(bytes));
});

TextAsset::TextAsset(std::string name, std::string text) : Asset(std::move(name)), text(std::move(text)) {}

}  // namespace selvarn
