#pragma once

#include <memory>

namespace selvarn {

/// Outlives its object for as long as a `Ref` asks whether that is still there. Main thread only.
struct Lifetime {
    int holders = 1;
    bool alive = true;

    void Release() {
        if (--holders == 0) Free();
    }

private:
    void Free();
};

/// Something with an identity: a `Ref` can point to it, and it can own listeners and tweens.
/// Nodes, components, managers and shared models derive from it. A copy is a new object with its own identity.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object() = default;
    Object(const Object&) : enable_shared_from_this() {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

    bool IsDestroyed() const { return lifetime && !lifetime->alive; }

protected:
    /// Makes every `Ref` to this object false, ahead of the moment when its memory is freed.
    void Expire();

private:
    template <class T>
    friend class Ref;

    Lifetime* HoldLifetime() const;

    mutable Lifetime* lifetime = nullptr;  // Made for the first `Ref`.
};

}  // namespace selvarn
