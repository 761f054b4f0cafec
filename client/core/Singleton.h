#pragma once

#include <memory>
#include <type_traits>

#include "engine/base/lifetime/AppState.h"
#include "engine/base/lifetime/Object.h"
#include "engine/script/ScriptSlot.h"

namespace selvarn {

/// The base of a plain manager: made at its first use, kept until the application stops. Main thread only.
///
///     class LanternMng : public Singleton<LanternMng> {
///         friend Singleton;
///         LanternMng();
///     };
template <class T>
class Singleton : public Object {
public:
    Singleton(const Singleton&) = delete;
    Singleton& operator=(const Singleton&) = delete;

    /// When the constructor throws, the next call tries again.
    static T& Instance() {
        if (instanceSlot.IsTaken()) return instanceSlot.Call<T&>();
        static_assert(!std::is_default_constructible_v<T>, "没有私有的构造方法");
        T* instance = AppState<T>::Find();
        return instance ? *instance : AppState<T>::Adopt(std::shared_ptr<T>(new T()));
    }

    /// For clean-up code, which must not bring the manager into being.
    static bool Exists() { return AppState<T>::Find() != nullptr; }

    /// Lets scripts patch `Instance` for this manager alone.
    static inline constinit ScriptSlot instanceSlot;

protected:
    Singleton() = default;
};

}  // namespace selvarn
