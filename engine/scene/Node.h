#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Which placement a node keeps when it gets another parent.
enum class Keep { Local, World };

/// Whether a search also looks at hidden nodes.
enum class Search { ActiveOnly, All };

/// A named rectangle in the scene's tree, with components. Later siblings are drawn over earlier ones.
/// The scene owns every node; hold one as a `Ref`.
///
/// Y points up. The two anchors are fractions of the parent's rectangle; the node's size is the distance between them
/// plus `sizeDelta`, and its pivot lies `anchoredPosition` away from the matching point between them. A node's own
/// space has its origin at the pivot, and its local position is where that lies in the parent's space.
class Node final : public Object {
public:
    /// A new active node, as the last child of `parent`, or at the top of the scene.
    static Ref<Node> Create(std::string name, const Ref<Node>& parent = {});

    /// A copy of this tree with the declared fields of its components, under `parent`, with the same local placement.
    Ref<Node> Clone(const Ref<Node>& parent = {}) const;

    /// Destroys this tree at the end of the frame; until then it behaves as before.
    void Destroy();
    /// Destroys it now. The memory stays until the end of the frame, so a running method of it can finish.
    void DestroyImmediate();

    const std::string& GetName() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    const std::string& GetTag() const { return tag; }
    void SetTag(std::string value) { tag = std::move(value); }
    /// The names from the top of the scene down to this node, with "/" between them.
    std::string GetPath() const;

    bool IsActiveSelf() const { return activeSelf; }
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool active);

    // The tree.

    /// Empty at the top of the scene.
    Ref<Node> GetParent() const;
    /// Makes it the last child of `parent`. Nothing changes when that already is its parent.
    void SetParent(const Ref<Node>& parent, Keep keep = Keep::Local);
    /// True for `ancestor` itself too.
    bool IsWithin(const Node& ancestor) const;

    int GetChildCount() const { return static_cast<int>(children.size()); }
    Ref<Node> GetChild(int index) const;
    /// A snapshot, safe to walk while the tree changes.
    std::vector<Ref<Node>> GetChildren() const;
    /// The list itself, for walks that run no callbacks.
    std::span<const std::unique_ptr<Node>> ViewChildren() const { return children; }

    int GetSiblingIndex() const;
    /// An index out of range means the nearest end.
    void SetSiblingIndex(int index);
    void MoveToBack() { SetSiblingIndex(0); }
    /// Makes it the last sibling, drawn over the others.
    void MoveToFront();

    /// The direct child of that name, or the node at a path such as "bar/fill". Hidden nodes count.
    Ref<Node> Find(std::string_view path) const;
    /// This node if it has the name, else `Find(name)`, else the same search in each child in turn.
    Ref<Node> FindRecursive(std::string_view name);

    // Components.

    /// Adds a component, which wakes at once.
    template <class T>
    Ref<T> AddComponent() {
        return static_cast<T*>(AddComponent(&MakeComponent<T>).Get());
    }
    Ref<Component> AddComponent(ComponentFactory factory);

    /// Adds a component that sleeps until `Wake`, so that its fields can be set first.
    Component& AddSleeping(ComponentFactory factory);
    /// Wakes every sleeping component of this tree, parents first, and then enables them.
    void Wake();

    /// The first component that is a `T`, which may be an interface; null when there is none. Not to be stored.
    template <class T>
    T* FindComponent() const {
        for (const auto& component : components) {
            if (auto* typed = dynamic_cast<T*>(component.get())) return typed;
        }
        return nullptr;
    }
    template <class T>
    Ref<T> GetComponent() const {
        return FindComponent<T>();
    }
    template <class T>
    Ref<T> GetOrAddComponent() {
        Ref<T> found = GetComponent<T>();
        return found ? found : AddComponent<T>();
    }
    /// On this node or the nearest ancestor that has one.
    template <class T>
    Ref<T> GetComponentInParent() const {
        for (const Node* node = this; node; node = node->parent) {
            if (T* found = node->FindComponent<T>()) return found;
        }
        return {};
    }
    /// On this node and below it: a node's own first, then its children's in their order.
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(Search search = Search::ActiveOnly) const {
        std::vector<Ref<T>> found;
        for (Component* component : CollectComponents(search)) {
            if (auto* typed = dynamic_cast<T*>(component)) found.emplace_back(typed);
        }
        return found;
    }
    template <class T>
    Ref<T> GetComponentInChildren(Search search = Search::ActiveOnly) const {
        const auto found = GetComponentsInChildren<T>(search);
        return found.empty() ? nullptr : found.front();
    }
    /// The list itself, for walks that run no callbacks.
    std::span<const std::unique_ptr<Component>> ViewComponents() const { return components; }

    /// Calls `Component::Receive` on every component of this node.
    void Send(std::string_view operation, const Value& argument);

    // The rectangle.

    Vec2 GetAnchorMin() const { return placement.anchorMin; }
    Vec2 GetAnchorMax() const { return placement.anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 GetPivot() const { return placement.pivot; }
    void SetPivot(Vec2 pivot);
    Vec2 GetSizeDelta() const { return placement.sizeDelta; }
    void SetSizeDelta(Vec2 sizeDelta);
    Vec2 GetSize() const { return size; }
    /// Chooses the `sizeDelta` that gives this size with the present anchors.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, size.y}); }
    void SetHeight(float height) { SetSize({size.x, height}); }
    /// In the node's own space.
    Rect GetRect() const { return {-placement.pivot * size, (1.0f - placement.pivot) * size}; }
    Rect GetWorldBounds() const { return GetLocalToWorld().Bounds(GetRect()); }

    // The placement. Rotations are degrees, counter-clockwise; a negative scale mirrors.

    Vec2 GetAnchoredPosition() const { return placement.anchoredPosition; }
    void SetAnchoredPosition(Vec2 position);
    Vec2 GetLocalPosition() const { return GetAnchorPoint() + placement.anchoredPosition; }
    void SetLocalPosition(Vec2 position) { SetAnchoredPosition(position - GetAnchorPoint()); }
    void SetLocalX(float x) { SetLocalPosition({x, GetLocalPosition().y}); }
    void SetLocalY(float y) { SetLocalPosition({GetLocalPosition().x, y}); }
    Vec2 GetWorldPosition() const { return GetLocalToWorld().origin; }
    void SetWorldPosition(Vec2 position);

    float GetLocalRotation() const { return placement.rotation; }
    void SetLocalRotation(float degrees);
    float GetWorldRotation() const;
    void SetWorldRotation(float degrees);
    /// Carries the node round a point of the world, turning it as it goes.
    void RotateAround(Vec2 worldPoint, float degrees);

    Vec2 GetLocalScale() const { return placement.scale; }
    void SetLocalScale(Vec2 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec2(scale)); }
    /// The product of the scales from here to the top.
    Vec2 GetWorldScale() const;

    const Affine& GetLocalToWorld() const {
        if (worldStale) RefreshWorld();
        return localToWorld;
    }
    Vec2 LocalToWorld(Vec2 point) const { return GetLocalToWorld().Apply(point); }
    Vec2 WorldToLocal(Vec2 point) const { return GetLocalToWorld().Inverse().Apply(point); }

private:
    friend class Component;
    friend class Scene;

    struct Placement {
        Vec2 anchorMin{0.5f};
        Vec2 anchorMax{0.5f};
        Vec2 pivot{0.5f};
        Vec2 sizeDelta{100};
        Vec2 anchoredPosition;
        Vec2 scale{1};
        float rotation = 0;
    };
    class Cloner;

    explicit Node(std::string name) : name(std::move(name)) {}

    std::unique_ptr<Component> Detach(const Component& component);
    std::unique_ptr<Node> DetachFromParent();
    std::vector<Component*> CollectComponents(Search search) const;
    void CollectComponents(Search search, std::vector<Component*>& found) const;
    void Notify(void (Component::*hook)());

    void RefreshActive();
    void RefreshActiveFlags(std::vector<Component*>& affected);
    void ExpireTree();

    Vec2 GetAnchorPoint() const;
    Vec2 GetAnchorSpan() const;
    void RefreshRect(bool pivotChanged = false);
    void InvalidateWorld();
    void RefreshWorld() const;

    std::string name;
    std::string tag;
    Node* parent = nullptr;  // The scene's hidden root for a node at the top.
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Component>> components;

    Placement placement;
    Vec2 size = placement.sizeDelta;
    mutable Affine localToWorld;
    mutable bool worldStale = true;  // When set, it is set on all descendants too.

    bool activeSelf = true;
    bool activeInHierarchy = true;
    bool dying = false;
};

}  // namespace selvarn
