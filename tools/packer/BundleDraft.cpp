/*
 * Gathers a bundle's assets under keys made of class and name, each as finished bytes or as a
 * recipe whose result is made elsewhere. Once all are added, `GetRecipes` tells what has to be
 * made, and `Assemble` joins the bytes with the results from the cache. The entries are kept in
 * natural order, which is also the order of writing.
 */
#include "tools/packer/BundleDraft.h"

#include "engine/bundle/AssetType.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "tools/packer/RecipeCache.h"

namespace selvarn::packer {
namespace {

/// Takes a whole run of digits, or else one character, off a text that is not empty.
std::string_view TakeToken(std::string_view& text) {
    // A first character that is no digit gives position 0, which is raised to 1; a text of digits
    // alone gives `npos`, which takes it whole. "a10b" yields "a", "10" and "b".
    const std::string_view token = text.substr(0, std::max<std::size_t>(1, text.find_first_not_of("0123456789")));
    text.remove_prefix(token.size());
    return token;
}

}  // namespace

bool BundleDraft::NaturalOrder::operator()(std::string_view a, std::string_view b) const {
    // Numbers sort where the digit 0 would, and among themselves the shorter first.
    const auto rank = [](std::string_view token) {
        const bool isNumber = token.front() >= '0' && token.front() <= '9';
        // Length is compared before text, so "9" comes before "10", but "010" after "99". The
        // token itself comes last to keep "7" and "07" apart, as the map would otherwise take them
        // for one key.
        return std::tuple(isNumber ? std::string_view("0") : token, token.size(), token);
    };
    while (!a.empty() && !b.empty()) {
        const std::string_view first = TakeToken(a);
        const std::string_view second = TakeToken(b);
        if (first != second) return rank(first) < rank(second);
    }
    // One text is the beginning of the other, and the shorter goes first. Equal texts give false,
    // as a map's order must.
    return a.size() < b.size();
}

void BundleDraft::AddEntry(const std::type_info& type, std::string_view assetName, Entry entry) {
    const std::string key = AssetType::Of(type).EntryOf(assetName);
    // Looked up first because `emplace` would silently drop the second asset, and the error names
    // both places.
    if (const auto known = entries.find(key); known != entries.end()) {
        throw ContentError(entry.place, "{} already has a {} named {}, from {}", name, TypeName(type), assetName,
                           known->second.place.ToString());
    }
    entries.emplace(key, std::move(entry));
}

// In the form that engine/bundle/RenderAssets.cpp reads.
void BundleDraft::AddSprite(const std::string& spriteName, const Picture& picture) {
    const Recipe recipe = picture.GetRecipe();
    Add<Sprite>(spriteName,
                fmt::format("{} 0 0 {} {} {} {}", recipe.key, picture.width, picture.height, picture.scale,
                            fmt::join(picture.border, " ")),
                picture.place);
    // The texture is named by its recipe's key, so sprites with equal pictures share one. Adding
    // it twice would throw.
    if (!Has(typeid(Texture), recipe.key)) Add<Texture>(recipe.key, recipe);
}

bool BundleDraft::Has(const std::type_info& type, std::string_view assetName) const {
    return entries.contains(AssetType::Of(type).EntryOf(assetName));
}

void BundleDraft::DependOn(const BundleDraft& other) {
    if (&other != this && other.name != Assets::kBuiltIn) dependencies.insert(other.name);
}

std::vector<const Recipe*> BundleDraft::GetRecipes() const {
    std::vector<const Recipe*> recipes;
    for (const auto& [key, entry] : entries) {
        // The pointers lead into the draft's own entries; adding more assets doesn't move them,
        // but they must not outlive the draft.
        if (const Recipe* recipe = std::get_if<Recipe>(&entry.content)) recipes.push_back(recipe);
    }
    return recipes;
}

BundleWriter BundleDraft::Assemble(const RecipeCache& cache) const {
    BundleWriter writer(name, GetDependencies());
    for (const auto& [key, entry] : entries) {
        if (const Recipe* recipe = std::get_if<Recipe>(&entry.content)) {
            writer.Add(key, cache.Read(*recipe), BundleWriter::Storage::Plain);
        } else {
            writer.Add(key, std::get<std::string>(entry.content));
        }
    }
    return writer;
}

}  // namespace selvarn::packer
