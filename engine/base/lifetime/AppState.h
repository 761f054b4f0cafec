#pragma once

#include <memory>
#include <utility>

namespace selvarn {

/// Everything that `AppState` and `Singleton` have made since the application started.
namespace AppStateRegistry {

void Add(void (*destroy)());

/// Destroys all of it, the latest first. False when there was nothing.
bool DestroyAll();

}  // namespace AppStateRegistry

/// The one `T` of the running application: made at its first use, destroyed when the application stops.
/// A static class keeps its caches and flags in one, never in a static variable, so that every run starts afresh:
///
///     struct LanternCache { std::vector<Shared<Sprite>> frames; };
///     AppState<LanternCache>::Get().frames.clear();
///
/// Main thread only.
template <class T>
class AppState {
public:
    static T& Get() { return value ? *value : Adopt(std::make_shared<T>()); }

    /// Null before the first use.
    static T* Find() { return value.get(); }

    /// Makes `made` the state, in place of any earlier one.
    static T& Adopt(std::shared_ptr<T> made) {
        if (!value) AppStateRegistry::Add([] { value.reset(); });
        value = std::move(made);
        return *value;
    }

private:
    static inline std::shared_ptr<T> value;
};

}  // namespace selvarn
