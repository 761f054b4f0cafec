#pragma once

#include "engine/base/Error.h"

namespace selvarn {

/// A part of the engine of which one exists at a time. `Engine` owns it; everyone else reaches it through `Get`.
template <class T>
class Service {
public:
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;

    static bool Exists() { return current != nullptr; }

    /// Throws when no engine is running.
    static T& Get() {
        if (!current) ThrowNullAccess(typeid(T*));
        return static_cast<T&>(*current);
    }

protected:
    Service() {
        if (current) throw Error("there already is a {}", TypeName(typeid(T)));
        current = this;
    }
    ~Service() { current = nullptr; }

private:
    static inline Service* current = nullptr;
};

}  // namespace selvarn
