/*
 * Keeps the results of recipes as files named by their keys, so that later runs can skip the work.
 * MakeMissing has to cover a recipe before Read is called for it. A file's modification time
 * stands for its last use: Has renews it, and Prune goes by it.
 */
#include "tools/packer/RecipeCache.h"

#include <chrono>
#include <cstdlib>
#include <set>

#include "engine/platform/Files.h"
#include "tools/packer/InParallel.h"

namespace selvarn::packer {
namespace {

namespace fs = std::filesystem;

constexpr std::chrono::days kKeptFor(30);
// An MD5 in hex, as Recipe::KeyOf gives it.
constexpr std::size_t kKeyLength = 32;

}  // namespace

fs::path RecipeCache::GetDefaultFolder() {
    const char* cacheHome = std::getenv("XDG_CACHE_HOME");
    const char* home = std::getenv("HOME");
    if (cacheHome && *cacheHome) return fs::path(cacheHome) / "selvarn/pack";
    return home && *home ? fs::path(home) / ".cache/selvarn/pack" : fs::path("pack-cache");
}

RecipeCache::RecipeCache(fs::path folder) : folder(std::move(folder)) {}

int RecipeCache::MakeMissing(const std::vector<const Recipe*>& recipes, int jobs) {
    std::set<std::string_view> seen;
    std::vector<const Recipe*> missing;
    for (const Recipe* recipe : recipes) {
        // Recipes with equal keys stand for equal results, so only the first is made.
        if (seen.insert(recipe->key).second && !Has(*recipe)) missing.push_back(recipe);
    }
    InParallel(missing.size(), jobs, [&](std::size_t index) {
        const Recipe& recipe = *missing[index];
        if (Has(recipe)) return;  // Another build was quicker.
        WriteFile(folder / recipe.key, At(recipe.place, recipe.make));
    });
    return static_cast<int>(missing.size());
}

std::string RecipeCache::Read(const Recipe& recipe) const { return ReadFile(folder / recipe.key); }

// Asking counts as a use.
bool RecipeCache::Has(const Recipe& recipe) const {
    std::error_code missing;
    // Setting the time fails for a missing file, so one call both tests and renews.
    fs::last_write_time(folder / recipe.key, fs::file_time_type::clock::now(), missing);
    return !missing;
}

void RecipeCache::Prune() const {
    const auto oldest = fs::file_time_type::clock::now() - kKeptFor;
    std::error_code error;
    for (const fs::directory_entry& file : fs::directory_iterator(folder, error)) {
        const std::string name = file.path().filename().string();
        const bool isResult = name.size() == kKeyLength && name.find_first_not_of("0123456789abcdef") == name.npos;
        // On an error last_write_time gives the smallest time, which would pass for old, hence the
        // check of error.
        if (isResult && file.last_write_time(error) < oldest && !error) fs::remove(file.path(), error);
    }
}

}  // namespace selvarn::packer
