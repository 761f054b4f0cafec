/*
 * Builds a tree of sleeping nodes from a plan in two passes. MakeTree creates the nodes and
 * components and lists them in `made`; SetFields then walks that list and fills in the fields,
 * with the builder itself as the context that finds nodes and assets. `line` follows the element
 * being worked on, so that Build can turn an error from either pass into a TemplateError with its
 * place.
 */
#include "engine/bundle/TreeBuilder.h"

#include "engine/bundle/NodePlan.h"
#include "engine/render/pictures/Sprite.h"

namespace selvarn {
namespace {

constexpr float kDefaultSide = 100;

}  // namespace

TreeBuilder::TreeBuilder(std::string templateName, UnknownClasses unknownClasses)
    : templateName(std::move(templateName)), unknownClasses(unknownClasses) {}

Ref<Node> TreeBuilder::Build(const NodePlan& plan, const Ref<Node>& parent) {
    made.clear();
    try {
        MakeTree(plan, parent);
        // Only now, because a field may name a node that comes later.
        for (const Made& target : made) SetFields(target);
    } catch (const Error& error) {
        // `made` is empty if creating the root itself failed; otherwise its first entry is the
        // root of all that was made.
        if (!made.empty()) made.front().node->DestroyImmediate();
        throw TemplateError(templateName, line, error.what());
    }
    return made.front().node;
}

void TreeBuilder::MakeTree(const NodePlan& plan, const Ref<Node>& parent) {
    line = plan.line;
    const Ref<Node> node = Node::Create(plan.name, parent);
    // Listed before anything else can throw, so that Build finds the root to destroy. The
    // component loop below relies on made.back() being this node, which is why the children are
    // made after it.
    made.push_back({&plan, node.Get()});
    node->SetTag(plan.tag);
    node->SetActive(plan.active);
    Place(*node, plan);

    for (const NodePlan::ComponentPlan& component : plan.components) {
        if (!component.factory && unknownClasses == UnknownClasses::Fail) {
            throw Error("there is no component {}", component.className);
        }
        const ComponentFactory factory = component.factory ? component.factory : component.baseFactory;
        made.back().components.push_back(factory ? &node->AddSleeping(factory) : nullptr);
    }
    for (const NodePlan& child : plan.children) MakeTree(child, node);
}

void TreeBuilder::Place(Node& node, const NodePlan& plan) {
    const Vec2 stretched(plan.anchorMin.x != plan.anchorMax.x, plan.anchorMin.y != plan.anchorMax.y);
    Vec2 natural(kDefaultSide);
    if (!plan.size && !plan.sprite.empty()) {
        if (const auto sprite = FindAsset(plan.sprite, typeid(Sprite)).As<Sprite>()) natural = sprite->GetSize();
    }
    const Vec2 insets = (plan.insetMin + plan.insetMax) * stretched;

    node.SetAnchors(plan.anchorMin, plan.anchorMax);
    node.SetPivot(plan.pivot);
    // On a stretched axis the natural size drops out and the insets are taken off. With x
    // stretched, no size or sprite, and insets of 10 left and 20 right, the delta is (0 - 30, 100
    // - 0) = (-30, 100). With a pivot of 0.5 the x position below shifts by 10 - 30 * 0.5 = -5.
    node.SetSizeDelta(plan.size.value_or(natural * (1.0f - stretched)) - insets);
    node.SetAnchoredPosition(plan.position + plan.insetMin * stretched - insets * plan.pivot);
    node.SetLocalScale(plan.scale);
    node.SetLocalRotation(plan.rotation);
}

void TreeBuilder::SetFields(const Made& target) {
    const NodePlan& plan = *target.plan;
    if (plan.fields.empty()) return;
    current = &target;
    line = plan.line;

    std::vector<std::optional<Fields>> declared(target.components.size());
    for (std::size_t i = 0; i < declared.size(); ++i) {
        if (target.components[i]) declared[i].emplace(*target.components[i]);
    }
    for (const NodePlan::FieldPlan& field : plan.fields) {
        Fields* owner = nullptr;
        bool mayBelongToSkipped = false;
        for (std::size_t i = 0; i < declared.size() && !owner; ++i) {
            if (field.component && *field.component != i) continue;
            if (declared[i] && declared[i]->Has(field.name)) owner = &*declared[i];
            // A component whose own class is unknown may be represented by its base class, which
            // lacks the subclass's fields. Such a field is passed over instead of failing. Under
            // UnknownClasses::Fail this stays false, since MakeTree has already thrown.
            mayBelongToSkipped |= !plan.components[i].factory;
        }
        if (!owner && mayBelongToSkipped) continue;
        if (!owner) throw Error("no component of {} has a field {}", plan.name, field.name);
        try {
            owner->Set(field.name, field.isLabel ? Translate(field.value) : field.value, *this);
        } catch (const Error& error) {
            throw Error("{}: {}", field.name, error.what());
        }
    }
}

Ref<Node> TreeBuilder::FindNode(std::string_view name) {
    // Outwards, so that of several copies of a piece each finds its own parts.
    for (Ref<Node> scope = current->node;; scope = scope->GetParent()) {
        // `current` lies in the tree under construction, so the climb reaches the root at the
        // latest and never searches the nodes above it.
        if (Ref<Node> found = scope->FindRecursive(name)) return found;
        if (scope == made.front().node) throw Error("there is no node {}", name);
    }
}

}  // namespace selvarn
