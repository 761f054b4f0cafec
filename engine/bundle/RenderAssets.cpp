// How the assets of engine/render and engine/text lie in a bundle.

#include "engine/base/Strings.h"
#include "engine/bundle/AssetType.h"
#include "engine/bundle/Bundle.h"
#include "engine/render/Material.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/text/Font.h"

namespace selvarn {
namespace {

/// A PNG file.
Shared<Asset> LoadTexture(Bundle& bundle, std::string name, std::string png) {
    return MakeShared<Texture>(name, png, bundle.GetReader(name, typeid(Texture)));
}

/// "texture x y width height density left bottom right top".
Shared<Asset> LoadSprite(Bundle& bundle, std::string name, std::string text) {
    const std::vector<std::string_view> words = SplitFieldList(text);
    const auto read = [&words](std::size_t index, auto parse) {
        const auto number = index < words.size() ? parse(words[index]) : std::nullopt;
        if (!number) throw Error("word {} of the sprite is no number", index + 1);
        return *number;
    };
    const Sprite::Region region{read(1, ParseInt), read(2, ParseInt), read(3, ParseInt), read(4, ParseInt)};
    const Border border{read(6, ParseFloat), read(7, ParseFloat), read(8, ParseFloat), read(9, ParseFloat)};
    const Shared<Texture> texture = bundle.Load<Texture>(words.front());
    if (!texture) throw Error("there is no texture {}", words.front());
    return MakeShared<Sprite>(std::move(name), texture, region, read(5, ParseFloat), border);
}

/// "shading amountName"; the second may be empty.
Shared<Asset> LoadMaterial(Bundle&, std::string name, std::string text) {
    const std::vector<std::string> words = Split(text, " ");
    const auto shading = static_cast<Shading>(ParseEnumField(words.front(), EnumTable::Of<Shading>()));
    return MakeShared<Material>(std::move(name), shading, words.size() > 1 ? words[1] : "");
}

/// A font file, or the word for one weight of the shipped font.
Shared<Asset> LoadFont(Bundle&, std::string name, std::string bytes) {
    if (bytes == "regular") return MakeShared<Font>(std::move(name), Font::Weight::Regular);
    if (bytes == "bold") return MakeShared<Font>(std::move(name), Font::Weight::Bold);
    return MakeShared<Font>(std::move(name), std::move(bytes));
}

}  // namespace

SELVARN_ASSET(Texture, "textures", LoadTexture);
SELVARN_ASSET(Sprite, "sprites", LoadSprite);
SELVARN_ASSET(Material, "materials", LoadMaterial);
SELVARN_ASSET(Font, "fonts", LoadFont);

}  // namespace selvarn
