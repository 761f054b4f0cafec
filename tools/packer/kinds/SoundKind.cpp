/*
 * Turns scores into clips that are synthesised later, and decides which bundles get them. Most go
 * to the bundle of their file or of the hero whose folder they are in. Those directly in the
 * heroes' folder wait in a map until all files have been seen, and then fill the gaps.
 */
#include "tools/packer/kinds/SoundKind.h"

#include "engine/audio/AudioClip.h"
#include "engine/platform/Files.h"
#include "tools/packer/Packing.h"
#include "tools/packer/sound/Score.h"
#include "tools/packer/sound/Synthesiser.h"

namespace selvarn::packer {
namespace {

constexpr std::string_view kHeroFolder = "heros";
constexpr std::string_view kHeroBundlePrefix = "heros/";

Recipe ReadScore(const SourceFile& file) {
    if (file.GetExtension() != ".score") throw Error("a sound is a .score file");
    const std::string text = ReadFile(file.path);
    // The key covers all that shapes the sound: raise the version when Synthesise changes, or the
    // key will not tell the new sound from the old.
    return {.key = Recipe::KeyOf(kSynthesiserVersion, text),
            .place = file.GetPlace(),
            .make = [score = Score::Parse(text, file.path.string())] { return Synthesise(score); }};
}

BundleDraft& FindHeroBundle(Packing& packing, const std::string& model) {
    for (BundleDraft* bundle : packing.GetBundles()) {
        if (bundle->GetName() == std::string(kHeroBundlePrefix) + model) return *bundle;
    }
    throw Error("there is no hero figure {}", model);
}

}  // namespace

void SoundKind::Collect(Packing& packing) {
    std::map<std::string, Recipe> heroDefaults;
    packing.ForEachFile("sounds", [&](const SourceFile& file) {
        Recipe clip = ReadScore(file);
        if (file.folder != kHeroFolder) {
            packing.GetBundle(file).Add<AudioClip>(file.GetStem(), std::move(clip));
        } else if (file.relative.has_parent_path()) {
            // Only the first folder picks the hero: "mira/steps/left.score" goes to "heros/mira"
            // as "left".
            FindHeroBundle(packing, file.relative.begin()->string()).Add<AudioClip>(file.GetStem(), std::move(clip));
        } else {
            heroDefaults.emplace(file.GetStem(), std::move(clip));
        }
    });

    for (BundleDraft* bundle : packing.GetBundles()) {
        if (!bundle->GetName().starts_with(kHeroBundlePrefix)) continue;
        for (const auto& [name, clip] : heroDefaults) {
            if (!bundle->Has(typeid(AudioClip), name)) bundle->Add<AudioClip>(name, clip);
        }
    }
}

}  // namespace selvarn::packer
