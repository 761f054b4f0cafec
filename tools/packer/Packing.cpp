/*
 * Decides which bundle each source file goes into and which bundles depend on which. The
 * constructor reads bundles.xml into two maps, drafts by name and listings by folder; a listing
 * points into the first map, whose entries keep their addresses as bundles are added. ForEachFile
 * and Try collect mistakes instead of stopping at the first, and ThrowMistakes throws them
 * together. Link uses the sets of the listings to check that an asset's bundle is loaded along
 * with its user.
 */
#include "tools/packer/Packing.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/bundle/Assets.h"

namespace selvarn::packer {
namespace {

namespace fs = std::filesystem;

/// Below these folders, every subfolder is a bundle of its own, named by its path.
constexpr std::string_view kBundleTrees[] = {"heros", "robot"};

std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words = Split(text, " ");
    std::erase(words, "");
    return words;
}

bool IsEditorLeftover(const fs::path& file) {
    const std::string name = file.filename().string();
    return name.starts_with('.') || name.ends_with('~');
}

}  // namespace

Packing::Packing(std::vector<fs::path> folders) : contentFolders(std::move(folders)) {
    const std::string builtIn(Assets::kBuiltIn);
    // Listed before the catalog is read, so that bundles.xml can name it under needs but cannot
    // list it again.
    listings[builtIn] = {&GetOrAddBundle(builtIn)};
    ReadCatalog(Element::Read(FindFile("bundles.xml")));
}

// All the bundles are listed before the second loop looks at their needs, so one may refer to
// another further down.
void Packing::ReadCatalog(const Element& catalog) {
    std::vector<const Element*> listed;
    const auto list = [&](const Element& element, const std::vector<std::string>& sets) {
        if (element.tag != "bundle") throw ContentError(element.place, "expected <set> or <bundle>");
        const std::string& name = element.Require("name");
        if (bundles.contains(name) || listings.contains(element.Require("folder"))) {
            throw ContentError(element.place, "the bundle {} or its folder is listed twice", name);
        }
        BundleDraft& bundle = At(element.place, [&]() -> BundleDraft& { return GetOrAddBundle(name); });
        listings[element.Get("folder")] = {&bundle, sets, element.Get("traditional")};
        listed.push_back(&element);
    };
    for (const Element& child : catalog.children) {
        if (child.tag != "set") {
            list(child, {});
            continue;
        }
        // A set named battle that sees "common ui" gives its bundles the sets battle, common and
        // ui; IsLoadedWith relies on their own being first.
        for (const Element& bundle : child.children)
            list(bundle, SplitWords(child.Require("name") + ' ' + child.Get("sees")));
    }
    for (const Element* element : listed) {
        for (const std::string& needed : SplitWords(element->Get("needs"))) {
            bundles.at(element->Get("name")).DependOn(*GetListing(needed, element->place).bundle);
        }
        // Called for its check alone; FindTraditional later looks this folder up with at() and
        // counts on it being listed.
        if (const std::string* source = element->Find("traditional")) GetListing(*source, element->place);
    }
}

void Packing::ForEachFile(std::string_view kind, const std::function<void(const SourceFile&)>& work) {
    std::map<fs::path, fs::path> files;  // By their paths below the kind's folder.
    for (const fs::path& content : contentFolders) {
        if (!fs::is_directory(content / kind)) continue;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content / kind)) {
            if (!entry.is_regular_file() || IsEditorLeftover(entry.path())) continue;
            // The files base/tables/ui/a.xml and patch/tables/ui/a.xml share the key ui/a.xml, so
            // the one from the later folder stays.
            files[entry.path().lexically_relative(content / kind)] = entry.path();
        }
    }
    for (const auto& [below, path] : files) {
        // From ui/menu/open.xml come the folder ui and the relative path menu/open.xml. A file
        // directly in the kind's folder has an empty folder and keeps its name as the path.
        const fs::path folder = below.has_parent_path() ? *below.begin() : fs::path();
        const SourceFile file{path, folder.string(), folder.empty() ? below : below.lexically_relative(folder)};
        Try(file.GetPlace(), [&] { work(file); });
    }
}

void Packing::Try(const Place& place, const std::function<void()>& work) {
    try {
        At(place, work);
    } catch (const ContentError& error) {
        // A mistake in a style or a drawing shows in everything that uses it.
        if (!Contains(mistakes, error.what())) mistakes.emplace_back(error.what());
    }
}

void Packing::ThrowMistakes() const {
    if (!mistakes.empty()) throw Error(fmt::to_string(fmt::join(mistakes, "\n")));
}

fs::path Packing::FindFile(std::string_view name) const {
    for (auto content = contentFolders.rbegin(); content != contentFolders.rend(); ++content) {
        if (fs::exists(*content / name)) return *content / name;
    }
    throw Error("no content folder has a {}", name);
}

BundleDraft& Packing::GetBundle(const SourceFile& file) {
    if (!Contains(kBundleTrees, file.folder)) return *GetListing(file.folder, file.GetPlace()).bundle;
    if (!file.relative.has_parent_path()) throw Error("what is in {} lies in a subfolder, its bundle", file.folder);
    // A file heros/1001/body.png goes into the bundle heros/1001, and heros/1001/extra/a.png into
    // heros/1001/extra.
    return GetOrAddBundle((file.folder / file.relative).parent_path().generic_string());
}

const Packing::Listing& Packing::GetListing(const std::string& folder, const Place& place) const {
    const auto listing = listings.find(folder);
    if (listing == listings.end()) throw ContentError(place, "\"{}\" is not a folder of bundles.xml", folder);
    return listing->second;
}

BundleDraft& Packing::GetOrAddBundle(const std::string& name) {
    // Spaces and line breaks part the names in the manifest, and a colon parts bundle from asset
    // in Link. Names also become paths below the output folder, so a leading slash or ".." must
    // not occur, and without a dot none can collide with versionInfo.txt or fileInfo.txt.
    if (name.empty() || name.starts_with('/') || name.find_first_of(" :.\n") != name.npos) {
        throw Error("\"{}\" cannot be the name of a bundle", name);
    }
    return bundles.try_emplace(name, name).first->second;
}

std::vector<BundleDraft*> Packing::GetBundles() {
    std::vector<BundleDraft*> all;
    for (auto& [name, bundle] : bundles) all.push_back(&bundle);
    return all;
}

BundleDraft* Packing::FindTraditional(const BundleDraft& bundle) {
    for (const auto& [folder, listing] : listings) {
        if (!listing.traditionalOf.empty() && listings.at(listing.traditionalOf).bundle == &bundle)
            return listing.bundle;
    }
    return nullptr;
}

const TraditionalConverter& Packing::GetTraditionalConverter() {
    if (!converter) converter.emplace(TranslationRows::Load(FindFile("translations.xml")));
    return *converter;
}

// A bundle in a set is loaded with the user when the user's sets include that one. If battle sees
// common, a battle bundle finds assets in common, but not the other way round unless common sees
// battle too. A bundle outside the sets, such as one made for a hero folder, counts only once the
// user depends on it.
bool Packing::IsLoadedWith(const BundleDraft& user, const BundleDraft& other) const {
    const auto setsOf = [this](const BundleDraft& bundle) {
        for (const auto& [folder, listing] : listings) {
            if (listing.bundle == &bundle) return listing.sets;
        }
        return std::vector<std::string>();
    };
    if (&user == &other || other.GetName() == Assets::kBuiltIn) return true;
    const std::vector<std::string> otherSets = setsOf(other);
    if (otherSets.empty()) return Contains(user.GetDependencies(), other.GetName());
    return Contains(setsOf(user), otherSets.front());
}

void Packing::Link(BundleDraft& user, const std::type_info& type, std::string_view assetName) {
    const std::size_t colon = assetName.find(':');
    // An asset of its own comes first and needs no dependency, even if other bundles have one of
    // that name.
    if (colon == assetName.npos && user.Has(type, assetName)) return;

    std::vector<std::string> loaded;
    std::vector<std::string> elsewhere;
    for (const auto& [name, bundle] : bundles) {
        if (colon != assetName.npos && name != assetName.substr(0, colon)) continue;
        // Without a colon this is npos + 1, which wraps to 0 and leaves the whole name.
        if (bundle.Has(type, assetName.substr(colon + 1)))
            (IsLoadedWith(user, bundle) ? loaded : elsewhere).push_back(name);
    }
    if (loaded.size() == 1) return user.DependOn(bundles.at(loaded.front()));
    if (loaded.size() > 1) {
        throw Error("the {} {} is in {}; say which, as in \"{}:{}\"", TypeName(type), assetName,
                    fmt::to_string(fmt::join(loaded, " and ")), loaded.front(), assetName);
    }
    if (elsewhere.empty()) throw Error("there is no {} named {}", TypeName(type), assetName);
    throw Error("the {} {} is in {}, which is not always loaded with {}", TypeName(type), assetName, elsewhere.front(),
                user.GetName());
}

}  // namespace selvarn::packer
