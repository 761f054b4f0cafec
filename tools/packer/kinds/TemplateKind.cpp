/*
 * Takes templates from source to a tested asset in three steps. Prepare collects pieces, styles
 * and colours, Collect expands each template outside the shared folder into plain XML, and Check
 * builds every result once when all assets are known. `templates` carries the XML from Collect to
 * Check, along with the source of each line, so that a mistake in the expanded text can be
 * reported where it was written.
 */
#include "tools/packer/kinds/TemplateKind.h"

#include "engine/Engine.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/NodePlan.h"
#include "engine/bundle/Template.h"
#include "engine/bundle/TreeBuilder.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {
namespace {

/// Builds a tree only to see whether it can be built. It loads no asset, but makes sure that the game will find each.
class TrialBuilder final : public TreeBuilder {
public:
    TrialBuilder(const std::string& templateName, Packing& packing, BundleDraft& bundle)
        : TreeBuilder(templateName, UnknownClasses::Skip), packing(packing), bundle(bundle) {}

    Shared<Asset> FindAsset(std::string_view name, const std::type_info& type) override {
        // Ties the name to the bundle that uses it. The null returned below means that the tree is
        // built without its assets.
        packing.Link(bundle, type, name);
        return nullptr;
    }

private:
    Packing& packing;
    BundleDraft& bundle;
};

}  // namespace

void TemplateKind::Prepare(Packing& packing) {
    packing.ForEachFile("templates", [&](const SourceFile& file) {
        if (file.GetExtension() != ".xml") throw Error("a template is an .xml file");
        Element root = Element::Read(file.path);
        // Every template becomes a piece, not only the shared ones, so they can be used within
        // each other.
        if (root.tag != "library") return library.AddPiece(file.GetStem(), std::move(root));
        if (!file.IsShared()) throw ContentError(root.place, "a <library> belongs in templates/shared");
        for (Element& child : root.children) {
            if (child.tag == "color") {
                packing.GetPalette().Add(child);
            } else if (child.tag == "style") {
                library.AddStyle(std::move(child));
            } else {
                throw ContentError(child.place, "a <library> holds only <color> and <style>");
            }
        }
    });
}

void TemplateKind::Collect(Packing& packing) {
    packing.ForEachFile("templates", [&](const SourceFile& file) {
        if (file.IsShared()) return;
        // Read from the file again, as Prepare has moved its tree into the library.
        Element tree = library.Expand(Element::Read(file.path));
        // Has to follow Expand, since styles and pieces can bring in colour names of their own.
        packing.GetPalette().Resolve(tree);

        Packed packed{&packing.GetBundle(file), file.GetStem()};
        // Built-in templates keep their folder in the name, as in "ui/login", while others go by
        // the stem alone.
        if (file.folder == Assets::kBuiltIn) packed.name = (file.relative.parent_path() / file.GetStem()).string();
        packed.xml = tree.Write(&packed.places);
        packed.bundle->Add<Template>(packed.name, packed.xml, tree.place);
        // Must come last, as it empties `packed`.
        templates.push_back(std::move(packed));
    });
}

void TemplateKind::Check(Packing& packing) {
    // Building needs an engine. One made here lives until the end of Check, and so outlasts every
    // trial tree.
    std::optional<Engine> ownEngine;
    if (!Engine::Exists()) ownEngine.emplace();
    for (const Packed& packed : templates) {
        packing.Try(packed.places.front(), [&] {
            try {
                const NodePlan plan = NodePlan::Parse(packed.name, packed.xml);
                TrialBuilder(packed.name, packing, *packed.bundle).Build(plan, nullptr)->DestroyImmediate();
            } catch (const TemplateError& error) {
                const Place& place = packed.places.at(error.line - 1);
                // A mistake can lie in a piece from another file. The place then points there, and
                // the template's name is added to tell which use of it failed.
                const bool inOwnFile = place.file == packed.places.front().file;
                throw ContentError(place, "{}{}", error.reason, inOwnFile ? "" : " (in " + packed.name + ')');
            }
        });
    }
}

}  // namespace selvarn::packer
