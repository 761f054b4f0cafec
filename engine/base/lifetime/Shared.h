#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <utility>

#include "engine/base/Error.h"

namespace selvarn {

/// Shared ownership of a record, row, model or asset. Using an empty one throws. Equal means the same object.
template <class T>
class Shared {
public:
    using element_type = T;

    Shared() = default;
    Shared(std::nullptr_t) {}
    explicit Shared(std::shared_ptr<T> pointer) : pointer(std::move(pointer)) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Shared(Shared<U> other) : pointer(std::move(other.pointer)) {}

    explicit operator bool() const { return pointer != nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!pointer) ThrowNullAccess(typeid(T*));
        return pointer.get();
    }

    /// The object, or null.
    T* Get() const { return pointer.get(); }
    const std::shared_ptr<T>& GetPointer() const { return pointer; }

    /// The same object as a `U`; empty when it is of another class.
    template <class U>
    Shared<U> As() const {
        return Shared<U>(std::dynamic_pointer_cast<U>(pointer));
    }

    template <class U>
    bool operator==(const Shared<U>& other) const {
        return pointer == other.pointer;
    }
    bool operator==(std::nullptr_t) const { return !pointer; }

private:
    template <class U>
    friend class Shared;

    std::shared_ptr<T> pointer;
};

template <class T, class... Args>
Shared<T> MakeShared(Args&&... args) {
    return Shared<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

/// Ownership of an `Object` that `MakeShared` made. Not available inside its constructor.
template <class T>
Shared<T> SharedFrom(T* object) {
    auto owner = object->weak_from_this().lock();
    if (!owner) throw Error("this {} is not shared", TypeName(typeid(T)));
    return Shared<T>(std::shared_ptr<T>(std::move(owner), object));
}

/// The way back from a shared object to its shared owner. Using it after the owner has gone throws.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Weak(const Shared<U>& target) : pointer(target.GetPointer()) {}

    explicit operator bool() const { return !pointer.expired(); }
    /// Keeps the target alive until the call through it has returned.
    Shared<T> operator->() const { return Lock(); }
    Shared<T> Lock() const { return Shared<T>(pointer.lock()); }

private:
    std::weak_ptr<T> pointer;
};

}  // namespace selvarn
