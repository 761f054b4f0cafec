#pragma once

#include <map>
#include <set>
#include <string>
#include <typeinfo>
#include <variant>
#include <vector>

#include "tools/packer/Recipe.h"
#include "tools/packer/art/Picture.h"

namespace selvarn {
class BundleWriter;
}

namespace selvarn::packer {

class RecipeCache;

/// A bundle while it is being filled. `T` is always an asset class with a `SELVARN_ASSET`; a second asset of one class
/// and name is an error.
class BundleDraft {
public:
    explicit BundleDraft(std::string name) : name(std::move(name)) {}

    const std::string& GetName() const { return name; }

    template <class T>
    void Add(std::string_view assetName, std::string bytes, const Place& place) {
        AddEntry(typeid(T), assetName, {std::move(bytes), place});
    }
    template <class T>
    void Add(std::string_view assetName, Recipe recipe) {
        const Place place = recipe.place;
        AddEntry(typeid(T), assetName, {std::move(recipe), place});
    }
    /// With a texture of its own, so that it takes memory only while it is shown.
    void AddSprite(const std::string& spriteName, const Picture& picture);

    bool Has(const std::type_info& type, std::string_view assetName) const;

    /// Makes `other` load whenever this one does.
    void DependOn(const BundleDraft& other);
    std::vector<std::string> GetDependencies() const { return {dependencies.begin(), dependencies.end()}; }

    std::vector<const Recipe*> GetRecipes() const;
    /// The cache must have the results of all recipes.
    BundleWriter Assemble(const RecipeCache& cache) const;

private:
    struct Entry {
        std::variant<std::string, Recipe> content;
        Place place;
    };
    /// Puts "a2" before "a10".
    struct NaturalOrder {
        bool operator()(std::string_view a, std::string_view b) const;
    };

    void AddEntry(const std::type_info& type, std::string_view assetName, Entry entry);

    std::string name;
    std::map<std::string, Entry, NaturalOrder> entries;
    std::set<std::string> dependencies;
};

}  // namespace selvarn::packer
