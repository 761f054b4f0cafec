#pragma once

#include <atomic>
#include <memory>
#include <type_traits>
#include <utility>

namespace selvarn {

struct ScriptPatch;

/// What a script function returned, already converted to the type that its caller expects.
struct ScriptResult {
    template <class T>
    T Take() const {
        if constexpr (std::is_reference_v<T>) {
            return *static_cast<std::remove_reference_t<T>*>(value);
        } else if constexpr (!std::is_void_v<T>) {
            return std::move(*static_cast<T*>(value));
        }
    }

    void* value = nullptr;
    std::shared_ptr<void> storage;
};

/// Where a script puts the function that replaces one method. The build weaves a slot into every method of the client,
/// so only a template, which is not woven, ever names one: see docs/hot-patching.md.
class ScriptSlot {
public:
    /// Whether this call goes to a script. While the slot is empty that costs one load and one branch.
    /// Any thread may ask, but only the thread that runs the scripts is ever told yes.
    bool IsTaken() { return patch.load(std::memory_order_relaxed) && Claim(); }

    /// Runs the script function. `self` is null for a static method; `arguments` holds the address of each argument.
    template <class Result>
    [[gnu::cold, gnu::noinline]] Result Call(const void* self = nullptr, const void* const* arguments = nullptr) const {
        return Run(self, arguments).Take<Result>();
    }

    /// Null empties the slot. The caller owns the patch, and its thread is the one that runs the scripts.
    void Fill(const ScriptPatch* filling);
    /// While set, the next call runs the method's own body. That is how a patch calls what it replaces.
    void SetPassedOver(bool value) { passedOver = value; }

private:
    [[gnu::cold]] bool Claim() noexcept;
    ScriptResult Run(const void* self, const void* const* arguments) const;

    std::atomic<const ScriptPatch*> patch = nullptr;
    bool passedOver = false;
};

}  // namespace selvarn
