/*
 * Finds nodes, runs the hooks of components and carries out destruction. Update first starts live
 * components that have not started, then runs their Update hooks; LateUpdate walks the same list.
 * EndFrame works in two stages: it destroys what is doomed, then frees what is buried.
 */
#include "engine/scene/Scene.h"

#include "engine/base/Log.h"

namespace selvarn {
namespace {

using Label = const std::string& (Node::*)() const;

Node* FindBelow(const Node& parent, Label label, std::string_view wanted, Search search) {
    for (const auto& child : parent.ViewChildren()) {
        // Skipping an inactive node skips everything below it, even children that are active
        // themselves.
        if (search == Search::ActiveOnly && !child->IsActiveSelf()) continue;
        if ((*child.*label)() == wanted) return child.get();
        if (Node* found = FindBelow(*child, label, wanted, search)) return found;
    }
    return nullptr;
}

}  // namespace

Scene::Scene() : root(new Node("")) { root->SetSizeDelta({}); }

Scene::~Scene() { Clear(); }

Ref<Node> Scene::FindByName(std::string_view name, Search search) {
    return FindBelow(*Get().root, &Node::GetName, name, search);
}

Ref<Node> Scene::FindByTag(std::string_view tag, Search search) {
    return FindBelow(*Get().root, &Node::GetTag, tag, search);
}

void Scene::Update() {
    // By index, so that a component enabled by another's `Start` starts in the same frame.
    for (std::size_t i = 0; i < updated.size(); ++i) {
        Component* component = updated[i].Get();
        // The exchange comes last so that only live components are marked. It marks them before
        // Start runs, so a Start that throws is not repeated.
        if (!component || !component->live || std::exchange(component->started, true)) continue;
        Guarded([component] { component->Start(); });
    }
    RunOnLive(&Component::Update);
}

void Scene::LateUpdate() { RunOnLive(&Component::LateUpdate); }

void Scene::RunOnLive(void (Component::*hook)()) {
    for (std::size_t i = 0; i < updated.size(); ++i) {
        Component* component = updated[i].Get();
        // A component first enabled by an Update hook has not started yet and waits for the next
        // frame.
        if (component && component->live && component->started) Guarded([&] { (component->*hook)(); });
    }
}

void Scene::EndFrame() {
    // Destroying one object can doom others, so this repeats until both lists are empty. The
    // exchange keeps the inner loops off a list that may grow.
    while (!doomedComponents.empty() || !doomedNodes.empty()) {
        for (const auto& component : std::exchange(doomedComponents, {})) {
            if (component) component->DestroyImmediate();
        }
        for (const auto& node : std::exchange(doomedNodes, {})) {
            if (node) node->DestroyImmediate();
        }
    }
    std::erase_if(updated, [](const Ref<Component>& component) {
        if (component) component->listed = component->live;
        return !component || !component->listed;
    });
    // Moved out first, because a destructor may destroy further nodes.
    std::exchange(buriedComponents, {}).clear();
    std::exchange(buriedNodes, {}).clear();
}

void Scene::NotifyPause(bool paused) {
    for (const auto& component : FindAll<Component>()) {
        if (component) Guarded([&] { component->OnApplicationPause(paused); });
    }
}

void Scene::NotifyQuit() {
    for (const auto& component : FindAll<Component>()) {
        if (component) Guarded([&] { component->OnApplicationQuit(); });
    }
}

void Scene::Clear() {
    // Teardown can add nodes or bury more objects, hence the repetition. One pass runs even on an
    // empty tree, to carry out pending destruction.
    do {
        while (!root->children.empty()) root->children.back()->DestroyImmediate();
        EndFrame();
    } while (!root->children.empty() || !buriedNodes.empty() || !buriedComponents.empty());
}

// An expired handle is dereferenced too, so that it raises its error instead of quietly becoming
// the root.
Node& Scene::Resolve(const Ref<Node>& parent) { return parent || parent.IsExpired() ? *parent : *root; }

}  // namespace selvarn
