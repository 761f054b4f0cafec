#pragma once

#include <concepts>
#include <cstddef>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// A weak handle to an `Object`: false once its target is destroyed, and it throws when used then.
/// A member of this type needs only a forward declaration of `T`. Main thread only.
template <class T>
class Ref {
public:
    using element_type = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target), lifetime(target ? static_cast<const Object*>(target)->HoldLifetime() : nullptr) {}
    /// For code that knows `T` only by name, and so has to be told where its `Object` is.
    Ref(T* target, const Object& identity) : target(target), lifetime(identity.HoldLifetime()) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : target(other.Get()), lifetime(other.lifetime) {
        if (lifetime) ++lifetime->holders;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Shared<U>& shared) : Ref(shared.Get()) {}

    Ref(const Ref& other) : target(other.target), lifetime(other.lifetime) {
        if (lifetime) ++lifetime->holders;
    }
    Ref(Ref&& other) noexcept
        : target(std::exchange(other.target, nullptr)), lifetime(std::exchange(other.lifetime, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(target, other.target);
        std::swap(lifetime, other.lifetime);
        return *this;
    }
    ~Ref() {
        if (lifetime) lifetime->Release();
    }

    explicit operator bool() const { return lifetime && lifetime->alive; }
    /// True when there was a target and it has gone, as opposed to there never having been one.
    bool IsExpired() const { return lifetime && !lifetime->alive; }

    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!*this) ThrowNullAccess(typeid(T*), IsExpired());
        return target;
    }

    /// The target, or null. Not to be stored.
    T* Get() const { return *this ? target : nullptr; }

    /// The same target as a `U`; empty when it is of another class.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(Get());
    }

    /// Identity, which outlasts the target.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return lifetime == other.lifetime;
    }
    bool operator==(const T* other) const { return Get() == other; }

private:
    template <class U>
    friend class Ref;

    T* target = nullptr;
    Lifetime* lifetime = nullptr;
};

}  // namespace selvarn
