#pragma once

#include <memory>
#include <string_view>

#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Routine.h"

namespace selvarn {

class Component;
class Fields;
class Node;
class Value;
class Visual;

using ComponentFactory = std::unique_ptr<Component> (*)();

template <class T>
std::unique_ptr<Component> MakeComponent() {
    return std::make_unique<T>();
}

/// A behaviour or a look of a node. The node owns it; hold it as a `Ref`.
/// An exception that leaves a hook is logged, and the frame goes on.
class Component : public Object {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    /// Not available in the constructor; use `Awake`. Valid for as long as the component itself is.
    Node* GetNode() const { return node ? node : ThrowDetached(); }

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on a node that is active in the hierarchy.
    bool IsActiveAndEnabled() const { return live; }

    /// Removes the component from its node at the end of the frame.
    void Destroy();
    void DestroyImmediate();

    /// Runs the routine at once, up to its first wait. It stops for good when the node is hidden or destroyed;
    /// starting one on a hidden node is a logged error.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines() { ++routineGeneration; }

    /// Calls `action` after that much game time, also while the node is hidden.
    RoutineHandle CallAfter(float seconds, Action<> action);
    /// Likewise, and then again after every `interval`.
    RoutineHandle CallRepeating(float seconds, float interval, Action<> action);
    void CancelCalls() { ++callGeneration; }

    /// Names the fields that a template may set and that a clone copies. An override calls its base first.
    virtual void DeclareFields(Fields& fields);

    /// An operation called by name through `Node::Send`. A component ignores those that it does not have.
    virtual void Receive(std::string_view operation, const Value& argument);

    /// Itself when it takes part in drawing. This spares every frame a `dynamic_cast` of every component.
    virtual Visual* AsVisual() { return nullptr; }

protected:
    /// Once, as soon as it is on its node, hidden or not. From a template: after the whole tree has its fields.
    virtual void Awake() {}
    /// Once, before the first `Update`.
    virtual void Start() {}
    /// Whenever `IsActiveAndEnabled` changes.
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    /// Every frame while it is active and enabled; `LateUpdate` after the frame's routines and tweens.
    virtual void Update() {}
    virtual void LateUpdate() {}
    /// Just before its `Ref`s turn false.
    virtual void OnDestroy() {}

    /// The node's rectangle has a new size or pivot.
    virtual void OnRectChanged() {}
    /// A child was added, removed, moved among its siblings, shown or hidden.
    virtual void OnChildrenChanged() {}

    /// The application went to the background, or came back.
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnApplicationQuit() {}

private:
    friend class Node;
    friend class Scene;

    [[noreturn]] Node* ThrowDetached() const;
    void Wake();
    /// Brings `live` in line with the flags, through `OnEnable` or `OnDisable`.
    void RefreshLive();
    /// Runs the last hooks. False when that has already begun.
    bool Retire();

    Node* node = nullptr;
    ComponentFactory factory = nullptr;
    int routineGeneration = 0;
    int callGeneration = 0;
    bool enabled = true;
    bool awake = false;
    bool started = false;
    bool live = false;
    bool listed = false;  // In the scene's list of components to update.
    bool retired = false;
};

}  // namespace selvarn
