/*
 * Parses a template's text once into a plan and builds trees of nodes from that plan on demand.
 * Build runs a new LoadedAssetsBuilder over the plan and leaves the components asleep; Instantiate
 * then wakes the tree, while Check destroys it at once. The builder finds assets through Assets
 * and passes labels through the translator that is kept there for all templates.
 */
#include "engine/bundle/Template.h"

#include "engine/base/Log.h"
#include "engine/bundle/AssetType.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/NodePlan.h"
#include "engine/bundle/TreeBuilder.h"

namespace selvarn {
namespace {

using Translator = Delegate<std::string(const std::string&)>;

class LoadedAssetsBuilder final : public TreeBuilder {
public:
    // Locks the template's bundle for as long as the builder lives, so that it cannot go away
    // halfway through a tree. `home` is null when nobody holds the bundle any more.
    LoadedAssetsBuilder(const Template& source, Translator translator)
        : TreeBuilder(source.GetName(), UnknownClasses::Fail),
          source(source),
          home(source.GetBundle()),
          translator(std::move(translator)) {}

    // A bundle that failed to load costs the screen a picture, not its life.
    Shared<Asset> FindAsset(std::string_view name, const std::type_info& type) override {
        Shared<Asset> asset = Assets::Find(name, type, home.Get());
        if (!asset) Log::Error("template {}: no loaded bundle has the {} {}", source.GetName(), TypeName(type), name);
        return asset;
    }

    Shared<Bundle> GetBundle() const override { return home; }

protected:
    std::string Translate(const std::string& label) override { return translator ? translator(label) : label; }

private:
    const Template& source;
    Shared<Bundle> home;
    Translator translator;
};

}  // namespace

SELVARN_ASSET(Template, "templates", [](Bundle& bundle, std::string name, std::string bytes) -> Shared<Asset> {
    return MakeShared<Template>(std::move(name), bytes, SharedFrom(&bundle));
});

// Parse gets GetName(), because `name` has already been moved into the base class by then.
Template::Template(std::string name, std::string_view xml, const Shared<Bundle>& bundle)
    : Asset(std::move(name)), root(std::make_unique<NodePlan>(NodePlan::Parse(GetName(), xml))), bundle(bundle) {}

Template::~Template() = default;

Ref<Node> Template::Instantiate(const Ref<Node>& parent) const {
    const Ref<Node> node = Build(parent);
    node->Wake();
    return node;
}

void Template::Check() const { Build(nullptr)->DestroyImmediate(); }

Ref<Node> Template::Build(const Ref<Node>& parent) const {
    return LoadedAssetsBuilder(*this, Assets::Get().translator).Build(*root, parent);
}

void Template::SetTranslator(Translator translator) { Assets::Get().translator = std::move(translator); }

}  // namespace selvarn
