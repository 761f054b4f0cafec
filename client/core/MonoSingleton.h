#pragma once

#include <memory>
#include <typeinfo>

#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Component.h"
#include "engine/script/ScriptSlot.h"

namespace selvarn {

/// The manager of that class on an active node; else a new one, on the node that is named after the class.
Ref<Component> FindOrCreateManager(const std::type_info& type, ComponentFactory factory);

/// The base of a manager that is a component: it has a node, per-frame hooks and routines.
/// It is made at its first use, and again if its node is destroyed. Main thread only.
///
///     class LanternMng : public MonoSingleton<LanternMng> {
///         friend MonoSingleton;
///         LanternMng();
///     };
template <class T>
class MonoSingleton : public Component {
public:
    /// A new manager's `Awake` runs inside this call.
    static T& Instance() {
        if (instanceSlot.IsTaken()) return instanceSlot.Call<T&>();
        if (!instance) instance = FindOrCreateManager(typeid(T), [] { return std::unique_ptr<Component>(new T()); });
        return static_cast<T&>(*instance);
    }

    /// Whether `Instance` has handed out one that still lives. For clean-up code, which must not make a new one.
    static bool Exists() { return bool(instance); }

    /// Lets scripts patch `Instance` for this manager alone.
    static inline constinit ScriptSlot instanceSlot;

protected:
    MonoSingleton() = default;

private:
    static inline Ref<Component> instance;  // Turns false with the scene, so it needs no reset.
};

}  // namespace selvarn
