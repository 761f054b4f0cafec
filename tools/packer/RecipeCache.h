#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/packer/Recipe.h"

namespace selvarn::packer {

/// The results of recipes, as files named by their keys. Any number of builds may share the folder at the same time.
class RecipeCache {
public:
    /// Below the user's cache folder, so that it serves every preset and checkout.
    static std::filesystem::path GetDefaultFolder();

    explicit RecipeCache(std::filesystem::path folder);

    /// Makes what is missing of these recipes, several at a time, and gives the number made.
    int MakeMissing(const std::vector<const Recipe*>& recipes, int jobs);
    /// The result of a recipe that has been made.
    std::string Read(const Recipe& recipe) const;

    /// Removes the results that no build has used for a month.
    void Prune() const;

private:
    bool Has(const Recipe& recipe) const;

    std::filesystem::path folder;
};

}  // namespace selvarn::packer
