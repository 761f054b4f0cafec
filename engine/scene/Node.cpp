// The tree, activation, components and destruction of a node. NodePlacement.cpp has its geometry.

#include "engine/scene/Node.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

namespace selvarn {
namespace {

template <class T>
auto FindOwned(std::vector<std::unique_ptr<T>>& owners, const T* item) {
    return std::ranges::find(owners, item, &std::unique_ptr<T>::get);
}

// `item` must be in the list: the search result is used without a test for the end.
template <class T>
std::unique_ptr<T> TakeOwned(std::vector<std::unique_ptr<T>>& owners, const T* item) {
    const auto place = FindOwned(owners, item);
    auto taken = std::move(*place);
    owners.erase(place);
    return taken;
}

}  // namespace

/// Copies a tree in two passes, so that a field can point at a copy that is made later than its own component.
class Node::Cloner {
public:
    Ref<Node> Clone(const Node& original, const Ref<Node>& parent) {
        // The copy is built at the top of the scene, so `original.children` does not grow under
        // the loop in `CopyTree` even when the new parent lies inside the original.
        const Ref<Node> copy = CopyTree(original, nullptr);
        // By now each node and component has its entry in `copies`, so any `Ref` into the tree can
        // be redirected. The new components still sleep, so `Awake` will see the copied values.
        for (const auto& [from, to] : components) Fields(*to).CopyFrom(Fields(*from), copies);
        copy->SetParent(parent);
        copy->Wake();
        return copy;
    }

private:
    Ref<Node> CopyTree(const Node& original, const Ref<Node>& parent) {
        const Ref<Node> copy = Create(original.name, parent);
        copies[&original] = copy.Get();
        copy->tag = original.tag;
        copy->placement = original.placement;
        copy->RefreshRect();
        copy->SetActive(original.activeSelf);
        for (const auto& component : original.components) {
            // The stored factory makes a component of the same class without knowing that class
            // here.
            Component& added = copy->AddSleeping(component->factory);
            copies[component.get()] = &added;
            components.emplace_back(component.get(), &added);
        }
        for (const auto& child : original.children) CopyTree(*child, copy);
        return copy;
    }

    Fields::Copies copies;
    std::vector<std::pair<Component*, Component*>> components;
};

Ref<Node> Node::Create(std::string name, const Ref<Node>& parent) {
    Node& owner = Scene::Get().Resolve(parent);
    Node* node = owner.children.emplace_back(new Node(std::move(name))).get();
    node->parent = &owner;
    // A new node has `activeSelf` set, so its state in the hierarchy is simply that of its parent.
    node->activeInHierarchy = owner.activeInHierarchy;
    owner.Notify(&Component::OnChildrenChanged);
    return node;
}

Ref<Node> Node::Clone(const Ref<Node>& newParent) const {
    // An empty parent means the top of the scene. An expired one is an error, or the copy would
    // silently land there.
    if (newParent.IsExpired()) ThrowNullAccess(typeid(Node*), true);
    return Cloner().Clone(*this, newParent);
}

void Node::Destroy() { Scene::Get().doomedNodes.push_back(this); }

void Node::DestroyImmediate() {
    // `dying` stops a hook that destroys the same node again from starting a second round.
    if (IsDestroyed() || std::exchange(dying, true)) return;
    // With `dying` set the whole tree counts as hidden, so routines stop and `OnDisable` runs
    // before the `OnDestroy` hooks below.
    RefreshActive();
    // The last hooks may add components to the dying tree; those retire too.
    for (bool anyRetired = true; anyRetired;) {
        anyRetired = false;
        // A component retires once, so the loop ends after a pass that finds no new one. The raw
        // pointers outlast a hook that destroys a component, because the scene keeps buried ones
        // for the time being.
        for (Component* component : CollectComponents(Search::All)) {
            // An earlier hook may have moved it out, as a list does that gives its cells back to a pool.
            if (component->node->IsWithin(*this)) anyRetired |= component->Retire();
        }
    }
    if (IsDestroyed()) return;  // A hook destroyed an ancestor.
    ExpireTree();
    // Detaching clears `parent`, so it is saved for the notice at the end.
    Node* oldParent = parent;
    Scene::Get().buriedNodes.push_back(DetachFromParent());
    oldParent->Notify(&Component::OnChildrenChanged);
}

void Node::ExpireTree() {
    Expire();
    for (const auto& component : components) component->Expire();
    for (const auto& child : children) child->ExpireTree();
}

// `GetParent` is empty at the top, so the hidden root adds nothing: "fill" under a top node "bar"
// gives "bar/fill".
std::string Node::GetPath() const {
    const Ref<Node> above = GetParent();
    return above ? above->GetPath() + "/" + name : name;
}

void Node::SetActive(bool active) {
    // `exchange` returns the old flag, so setting the same value again runs no hooks.
    if (std::exchange(activeSelf, active) == active) return;
    RefreshActive();
    if (parent) parent->Notify(&Component::OnChildrenChanged);
}

// All flags are settled before the first hook runs, because hooks may show, hide and destroy nodes themselves.
void Node::RefreshActive() {
    std::vector<Component*> affected;
    RefreshActiveFlags(affected);
    // `RefreshLive` reads the flags afresh, so when an earlier hook has shown or hidden something
    // again, the later components follow the latest state.
    for (Component* component : affected) component->RefreshLive();
}

void Node::RefreshActiveFlags(std::vector<Component*>& affected) {
    // A node without a parent counts as inactive, so this must not be run on the scene's root.
    const bool active = activeSelf && !dying && parent && parent->activeInHierarchy;
    // Children depend on this flag and their own `activeSelf`, so when it stays the same nothing
    // below can change. Hiding a child of a hidden node ends here.
    if (std::exchange(activeInHierarchy, active) == active) return;
    for (const auto& component : components) {
        // Done here and not in `RefreshLive`, because a disabled component may have routines too,
        // and its `live` does not change.
        if (!active) component->StopAllRoutines();
        affected.push_back(component.get());
    }
    for (const auto& child : children) child->RefreshActiveFlags(affected);
}

// A parent that has no parent itself is the hidden root, which callers do not get to see.
Ref<Node> Node::GetParent() const { return parent && parent->parent ? parent : nullptr; }

void Node::SetParent(const Ref<Node>& newParent, Keep keep) {
    if (IsDestroyed()) ThrowNullAccess(typeid(Node*), true);
    Node& owner = Scene::Get().Resolve(newParent);
    if (&owner == parent) return;
    // Otherwise the tree would become a ring, cut off from the scene.
    if (owner.IsWithin(*this)) throw Error("{} cannot become a child of {}, which lies within it", name, owner.name);

    // Read before the move, since all of these depend on the old parent.
    const Vec2 worldPosition = GetWorldPosition();
    const float worldRotation = GetWorldRotation();
    const Vec2 worldScale = GetWorldScale();
    const Vec2 oldSize = size;

    Node* oldParent = parent;
    owner.children.push_back(DetachFromParent());
    parent = &owner;
    // The cached transform still contains the old parent's.
    InvalidateWorld();
    if (keep == Keep::World) {
        // The span is now measured in the new parent. A node 100 wide whose anchors lie 300 apart
        // there gets a `sizeDelta` of -200, and `RefreshRect` below works out the size from it.
        placement.sizeDelta = oldSize - GetAnchorSpan();
        const Vec2 above = owner.GetWorldScale();
        // A world scale of 2 under a parent of scale 4 becomes a local 0.5. Under a scale of zero
        // no local value would do, so the old one stays.
        if (above.x != 0 && above.y != 0) SetLocalScale(worldScale / above);
        SetWorldRotation(worldRotation);
        SetWorldPosition(worldPosition);
    }
    RefreshRect();
    RefreshActive();
    // Both parents are told last, when the links, the rectangle and the active flags are settled.
    oldParent->Notify(&Component::OnChildrenChanged);
    owner.Notify(&Component::OnChildrenChanged);
}

// Needs a parent. It hands ownership to the caller, who must store the node or it is deleted.
std::unique_ptr<Node> Node::DetachFromParent() { return TakeOwned(std::exchange(parent, nullptr)->children, this); }

bool Node::IsWithin(const Node& ancestor) const { return this == &ancestor || (parent && parent->IsWithin(ancestor)); }

Ref<Node> Node::GetChild(int index) const {
    if (index < 0 || index >= GetChildCount()) throw Error("{} has no child {}", GetPath(), index);
    return children[index].get();
}

std::vector<Ref<Node>> Node::GetChildren() const {
    std::vector<Ref<Node>> snapshot;
    snapshot.reserve(children.size());
    for (const auto& child : children) snapshot.emplace_back(child.get());
    return snapshot;
}

int Node::GetSiblingIndex() const {
    return parent ? static_cast<int>(FindOwned(parent->children, this) - parent->children.begin()) : 0;
}

void Node::SetSiblingIndex(int index) {
    if (!parent) return;
    auto& siblings = parent->children;
    // With three siblings, 7 becomes 2 and -1 becomes 0.
    index = std::clamp(index, 0, parent->GetChildCount() - 1);
    if (siblings[index].get() == this) return;
    auto self = TakeOwned(siblings, this);
    // The node has been taken out first, so `index` is its final place: moving A to 2 in A, B, C
    // leaves B, C, and then gives B, C, A.
    siblings.insert(siblings.begin() + index, std::move(self));
    parent->Notify(&Component::OnChildrenChanged);
}

void Node::MoveToFront() {
    if (parent) SetSiblingIndex(parent->GetChildCount() - 1);
}

Ref<Node> Node::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    for (const auto& child : children) {
        if (child->name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return child.get();
        // When several children share a name, a failure below one of them moves on to the next.
        if (Ref<Node> found = child->Find(path.substr(slash + 1))) return found;
    }
    return {};
}

Ref<Node> Node::FindRecursive(std::string_view wanted) {
    if (name == wanted) return this;
    // Direct children are tried before any branch is entered, so a direct child wins over a deeper
    // node in an earlier branch.
    if (Ref<Node> found = Find(wanted)) return found;
    for (const auto& child : children) {
        if (Ref<Node> found = child->FindRecursive(wanted)) return found;
    }
    return {};
}

Ref<Component> Node::AddComponent(ComponentFactory factory) {
    // `ComponentRegistry::Find` gives null for an unknown name, which is reported here.
    if (!factory) throw Error("templates and scripts know no such component");
    Component& component = AddSleeping(factory);
    component.Wake();
    component.RefreshLive();
    return &component;
}

Component& Node::AddSleeping(ComponentFactory factory) {
    if (IsDestroyed()) ThrowNullAccess(typeid(Node*), true);
    auto component = factory();
    component->node = this;
    // Kept so that `Cloner` can make another of the same class.
    component->factory = factory;
    return *components.emplace_back(std::move(component));
}

void Node::Wake() {
    // A snapshot, because `Awake` may add components. Those wake through `AddComponent` on their
    // own.
    const std::vector<Component*> all = CollectComponents(Search::All);
    for (Component* component : all) component->Wake();
    // A second loop, so that every `Awake` of the snapshot has run before this enables the first
    // component.
    for (Component* component : all) component->RefreshLive();
}

std::unique_ptr<Component> Node::Detach(const Component& component) { return TakeOwned(components, &component); }

std::vector<Component*> Node::CollectComponents(Search search) const {
    std::vector<Component*> found;
    CollectComponents(search, found);
    return found;
}

void Node::CollectComponents(Search search, std::vector<Component*>& found) const {
    for (const auto& component : components) found.push_back(component.get());
    for (const auto& child : children) {
        // Only the children are tested, so an `ActiveOnly` search still covers the components of a
        // hidden node it starts from. A hidden child is skipped with all that lies below it.
        if (search == Search::All || child->activeSelf) child->CollectComponents(search, found);
    }
}

void Node::Send(std::string_view operation, const Value& argument) {
    // Held as `Ref`s, so a component destroyed by an earlier receiver is passed over, and one
    // added meanwhile is not called. An exception from `Receive` is not caught here and ends the
    // round.
    std::vector<Ref<Component>> receivers;
    for (const auto& component : components) receivers.emplace_back(component.get());
    for (const auto& receiver : receivers) {
        if (receiver) receiver->Receive(operation, argument);
    }
}

void Node::Notify(void (Component::*hook)()) {
    // Walks by index and reads the size each time, because a hook may add components and make the
    // vector reallocate.
    for (std::size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        // Sleeping components are left out, as their fields may not be set yet, and so are retired
        // ones, whose last hooks have begun.
        if (component.awake && !component.retired) Guarded([&] { (component.*hook)(); });
    }
}

}  // namespace selvarn
