/*
 * Drives a component through its life: `Wake`, then `RefreshLive` whenever a flag changes, and
 * `Retire` at the end. The node and the scene call these, and `live` is derived from the other
 * flags in one place. Routines and delayed calls go to the scheduler with separate generation
 * counters, so hiding a node ends the routines and leaves the calls running.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Node.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/Scene.h"

namespace selvarn {
namespace {

Routine CallOnce(float seconds, Action<> action) {
    co_await Seconds(seconds);
    action();
}

Routine CallForever(float seconds, float interval, Action<> action) {
    co_await Seconds(seconds);
    while (action) {
        // Guarded, so that one failing call does not end the repetition.
        Guarded(action);
        co_await Seconds(interval);
    }
}

}  // namespace

void Component::SetEnabled(bool value) {
    enabled = value;
    RefreshLive();
}

void Component::Destroy() { Scene::Get().doomedComponents.push_back(this); }

void Component::DestroyImmediate() {
    // `Retire` runs the last hooks while the `Ref`s still hold. A second call, such as one from
    // `OnDestroy`, stops here.
    if (!Retire()) return;
    Expire();
    // The scene takes over ownership, because a method of this component may still be running.
    Scene::Get().buriedComponents.push_back(GetNode()->Detach(*this));
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!GetNode()->IsActiveInHierarchy()) {
        Log::Error("a routine of {} cannot start, because {} is hidden", TypeName(typeid(*this)), node->GetPath());
        return {};
    }
    return RoutineScheduler::Get().Start(std::move(routine), this, &routineGeneration);
}

RoutineHandle Component::CallAfter(float seconds, Action<> action) {
    return RoutineScheduler::Get().Start(CallOnce(seconds, std::move(action)), this, &callGeneration);
}

RoutineHandle Component::CallRepeating(float seconds, float interval, Action<> action) {
    return RoutineScheduler::Get().Start(CallForever(seconds, interval, std::move(action)), this, &callGeneration);
}

void Component::DeclareFields(Fields& fields) { fields.Add("enabled", enabled); }

void Component::Receive(std::string_view, const Value&) {}

Node* Component::ThrowDetached() const { throw Error("this {} is not on a node yet", TypeName(typeid(*this))); }

void Component::Wake() {
    if (awake || retired) return;
    awake = true;
    Guarded([this] { Awake(); });
}

void Component::RefreshLive() {
    // `awake` and `retired` are tested before `node` is used, so a component without a node gets
    // through.
    const bool shouldLive = awake && enabled && !retired && node->IsActiveInHierarchy();
    if (live == shouldLive) return;
    live = shouldLive;
    // `listed` outlasts a disable, so enabling again does not enter the component twice.
    if (live && !std::exchange(listed, true)) Scene::Get().updated.push_back(this);
    Guarded([this] { live ? OnEnable() : OnDisable(); });
}

bool Component::Retire() {
    if (std::exchange(retired, true)) return false;
    // `retired` is already set, so this turns a live component off: `OnDisable` comes before
    // `OnDestroy`.
    RefreshLive();
    if (awake) Guarded([this] { OnDestroy(); });
    return true;
}

}  // namespace selvarn
