#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <typeinfo>
#include <vector>

#include "tools/packer/BundleDraft.h"
#include "tools/packer/art/ArtLibrary.h"
#include "tools/packer/source/Palette.h"
#include "tools/packer/source/SourceFile.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn::packer {

/// One run of the packer as the kinds of content see it: the source files, and the bundles that they go into.
class Packing {
public:
    /// Reads bundles.xml. Where two of the folders have the same file, the later one counts.
    explicit Packing(std::vector<std::filesystem::path> contentFolders);

    /// Calls `work` for each file below content/<kind>/, in alphabetical order. A mistake in one file is noted, with
    /// that file as its place unless it has its own, and the others still get their turn.
    void ForEachFile(std::string_view kind, const std::function<void(const SourceFile&)>& work);
    /// Runs `work` in the same way.
    void Try(const Place& place, const std::function<void()>& work);
    /// Throws all the mistakes noted so far, one to a line.
    void ThrowMistakes() const;

    /// A file that lies in the content folder itself.
    std::filesystem::path FindFile(std::string_view name) const;

    /// The bundle whose folder the file lies in; for one below "heros" or "robot", that is made when it is new. Throws
    /// when there is none.
    BundleDraft& GetBundle(const SourceFile& file);
    /// The bundle of that name, which is made when bundles.xml doesn't list it: "heros/1001".
    BundleDraft& GetOrAddBundle(const std::string& name);
    /// In alphabetical order.
    std::vector<BundleDraft*> GetBundles();
    /// The bundle that holds the tables of `bundle` in traditional Chinese, or null.
    BundleDraft* FindTraditional(const BundleDraft& bundle);

    /// Makes sure that `user` finds the asset when the game runs, and notes the dependency. Throws when no bundle that
    /// is loaded with it has the asset, or more than one.
    void Link(BundleDraft& user, const std::type_info& type, std::string_view assetName);

    /// For the region that reads traditional Chinese.
    const TraditionalConverter& GetTraditionalConverter();

    Palette& GetPalette() { return palette; }
    ArtLibrary& GetArt() { return art; }

private:
    struct Listing {
        BundleDraft* bundle;
        /// The sets whose bundles are loaded whenever it is, its own first.
        std::vector<std::string> sets;
        std::string traditionalOf;
    };

    void ReadCatalog(const Element& catalog);
    const Listing& GetListing(const std::string& folder, const Place& place) const;
    bool IsLoadedWith(const BundleDraft& user, const BundleDraft& other) const;

    std::vector<std::filesystem::path> contentFolders;
    std::map<std::string, BundleDraft> bundles;  // By name.
    std::map<std::string, Listing> listings;     // By folder.
    std::vector<std::string> mistakes;
    std::optional<TraditionalConverter> converter;
    Palette palette;
    ArtLibrary art{palette};
};

}  // namespace selvarn::packer
