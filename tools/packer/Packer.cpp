/*
 * Builds the game's bundles from the content folders in one run of Pack. The version is read
 * first, then the kinds of content fill a Packing, and AddManifest records the dependencies that
 * resulted. Costly results are made through the RecipeCache next, bundles are assembled and, given
 * a key, signed in parallel, and a Release writes them out. The order matters: the manifest needs
 * the finished links, and assembling needs the cache filled.
 */
#include "tools/packer/Packer.h"

#include <thread>

#include "engine/bundle/Assets.h"
#include "engine/bundle/BundleManifest.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/json/Json.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "tools/packer/InParallel.h"
#include "tools/packer/Packing.h"
#include "tools/packer/RecipeCache.h"
#include "tools/packer/Release.h"
#include "tools/packer/SigningKey.h"
#include "tools/packer/kinds/ArtKind.h"
#include "tools/packer/kinds/FigureKind.h"
#include "tools/packer/kinds/PresetKind.h"
#include "tools/packer/kinds/ScriptKind.h"
#include "tools/packer/kinds/SoundKind.h"
#include "tools/packer/kinds/TableKind.h"
#include "tools/packer/kinds/TemplateKind.h"

namespace selvarn::packer {
namespace {

std::vector<std::unique_ptr<ContentKind>> MakeKinds() {
    std::vector<std::unique_ptr<ContentKind>> kinds;
    kinds.push_back(std::make_unique<TemplateKind>());
    kinds.push_back(std::make_unique<ArtKind>());
    kinds.push_back(std::make_unique<FigureKind>());
    kinds.push_back(std::make_unique<PresetKind>());
    kinds.push_back(std::make_unique<TableKind>());
    kinds.push_back(std::make_unique<ScriptKind>());
    kinds.push_back(std::make_unique<SoundKind>());
    return kinds;
}

void ReadContent(Packing& packing) {
    const auto kinds = MakeKinds();
    // Each step runs for all the kinds before the next one starts, so Collect and Check can count
    // on what any kind did before. A step that leaves mistakes stops the run, but only after every
    // kind has had its turn.
    for (const auto step : {&ContentKind::Prepare, &ContentKind::Collect, &ContentKind::Check}) {
        for (const auto& kind : kinds) std::invoke(step, kind, packing);
        packing.ThrowMistakes();
    }
}

void AddManifest(Packing& packing, const std::string& platform) {
    std::string text;
    for (const BundleDraft* bundle : packing.GetBundles()) {
        if (bundle->GetName() == Assets::kBuiltIn) continue;
        // A bundle "ui" that depends on "common" and "fonts" gives the line "ui common fonts";
        // this works because GetOrAddBundle refuses names with a space or line break.
        text += fmt::format("{} {}\n", bundle->GetName(), fmt::join(bundle->GetDependencies(), " "));
    }
    packing.GetOrAddBundle(platform).Add<BundleManifest>(BundleManifest::kAssetName, text, {});
}

Release::Version ReadVersion(const Packing& packing, const PackOptions& options) {
    const std::filesystem::path file = packing.FindFile("version.json");
    return At({file.string()}, [&] {
        const Json json = Json::Parse(ReadFile(file));
        // value_or has its argument evaluated first, so version.json is asked for all three values
        // even when the options replace them.
        return Release::Version{options.bigVersion.value_or(json.Get<int>("BigVersion")),
                                options.smallVersion.value_or(json.Get<int>("SmallVersion")),
                                options.realUrl.value_or(json.Get<std::string>("realUrl"))};
    });
}

}  // namespace

PackReport Pack(const PackOptions& options) {
    const int jobs = options.jobs > 0 ? options.jobs : static_cast<int>(std::thread::hardware_concurrency());
    Packing packing(options.contentFolders);
    const Release::Version version = ReadVersion(packing, options);
    ReadContent(packing);
    AddManifest(packing, options.platform);

    const std::vector<BundleDraft*> bundles = packing.GetBundles();
    std::vector<const Recipe*> recipes;
    for (const BundleDraft* bundle : bundles) std::ranges::copy(bundle->GetRecipes(), std::back_inserter(recipes));
    RecipeCache cache(options.cacheFolder.empty() ? RecipeCache::GetDefaultFolder() : options.cacheFolder);
    PackReport report{.made = cache.MakeMissing(recipes, jobs)};

    const std::string key = options.keyFile.empty() ? "" : ReadOrMakeSigningKey(options.keyFile);
    // Sized beforehand, so that each thread fills only its own slot without a lock and the bundles
    // keep their order.
    std::vector<Release::File> files(bundles.size());
    InParallel(bundles.size(), jobs, [&](std::size_t index) {
        BundleWriter writer = bundles[index]->Assemble(cache);
        if (!key.empty()) writer.Sign(key);
        files[index] = Release::File::Of(bundles[index]->GetName(), writer.Write());
    });

    const Release release(version, std::move(files));
    if (!options.packageFolder.empty()) report.written += release.Package(options.packageFolder);
    if (!options.publishFolder.empty()) {
        report.written += release.Publish(options.publishFolder / "AssetBundles" / options.platform);
    }
    if (!key.empty() && !options.publicKeyFile.empty()) {
        report.written += WriteIfDifferent(options.publicKeyFile, Base64Encode(Ed25519::PublicKeyOf(key)));
    }
    // The results used in this run have a fresh time by now. A run that made none added nothing to
    // the folder, so it skips the walk.
    if (report.made > 0) cache.Prune();
    return report;
}

}  // namespace selvarn::packer
