#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Service.h"
#include "engine/scene/Node.h"

namespace selvarn {

/// Owns every node and runs the hooks of their components.
class Scene : public Service<Scene> {
public:
    Scene();
    ~Scene();

    /// The first node of that name or tag, parents before children; empty when there is none.
    static Ref<Node> FindByName(std::string_view name, Search search = Search::All);
    static Ref<Node> FindByTag(std::string_view tag, Search search = Search::All);

    /// The components of that class on all active nodes.
    template <class T>
    static std::vector<Ref<T>> FindAll() {
        return Get().root->GetComponentsInChildren<T>();
    }

    /// The nameless parent of the nodes at the top, for walks over the whole scene.
    const Node& GetRoot() const { return *root; }

    void Update();
    void LateUpdate();
    /// Carries out this frame's `Destroy` calls and frees what was destroyed.
    void EndFrame();

    void NotifyPause(bool paused);
    void NotifyQuit();
    /// Destroys every node, the latest first.
    void Clear();

private:
    friend class Component;
    friend class Node;

    /// The node, or the root for an empty handle. An expired one is an error.
    Node& Resolve(const Ref<Node>& parent);
    void RunOnLive(void (Component::*hook)());

    std::unique_ptr<Node> root;
    std::vector<Ref<Component>> updated;  // In the order in which they were enabled.

    std::vector<Ref<Node>> doomedNodes;
    std::vector<Ref<Component>> doomedComponents;
    std::vector<std::unique_ptr<Node>> buriedNodes;
    std::vector<std::unique_ptr<Component>> buriedComponents;
};

}  // namespace selvarn
