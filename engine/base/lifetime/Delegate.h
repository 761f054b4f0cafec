#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

/// A capturing lambda whose author vouches that what it captures lives as long as it can be called.
template <class F>
struct Unowned {
    explicit Unowned(F function) : function(std::move(function)) {}
    F function;
};

template <class Signature>
class Delegate;

/// A callback that cannot run into freed memory. It is made from
///  - `{this, &Panel::Method}`, equal to every other delegate of that object and method;
///  - `{this, [this, id] { ... }}`, a lambda with the object that owns it, equal only to its own copies;
///  - a function, or a lambda that captures nothing;
///  - `Unowned([values] { ... })`, for a lambda that captures only values.
/// Once the owner is destroyed a call does nothing (and throws if it should give a result). A call keeps its callback
/// and a shared owner alive, so the callback may overwrite the very delegate that is running.
template <class Result, class... Args>
class Delegate<Result(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class F>
        requires(!std::same_as<F, Delegate> && std::is_invocable_r_v<Result, const F&, Args...> &&
                 (std::is_empty_v<F> || std::is_pointer_v<F>))
    Delegate(F function) : target(Make<F>(nullptr, std::move(function))) {}

    template <class F>
        requires std::is_invocable_r_v<Result, F&, Args...>
    Delegate(Unowned<F> unowned) : target(Make<F>(nullptr, std::move(unowned.function))) {}

    template <class F>
        requires(!std::is_member_pointer_v<F> && std::is_invocable_r_v<Result, F&, Args...>)
    Delegate(Ref<const Object> owner, F function) : target(Make<F>(Required(std::move(owner)), std::move(function))) {}

    template <class T, class M>
        requires(std::is_member_function_pointer_v<M> && std::is_invocable_r_v<Result, M, T*, Args...>)
    Delegate(T* object, M method) : target(Make<Method<M>>(Required(object), Method<M>{object, method})) {}

    template <class T, class M>
        requires std::is_member_function_pointer_v<M>
    Delegate(const Ref<T>& object, M method) : Delegate(&*object, method) {}

    template <class T, class M>
        requires std::is_member_function_pointer_v<M>
    Delegate(const Shared<T>& object, M method) : Delegate(&*object, method) {}

    /// True when a call would run something.
    explicit operator bool() const { return target && !target->owner.IsExpired(); }

    /// Calling an empty delegate without a result does nothing.
    Result operator()(Args... args) const {
        if (!*this) {
            if constexpr (std::is_void_v<Result>) {
                return;
            } else {
                throw Error("call of a callback that is empty or whose owner is gone");
            }
        }
        const auto running = target;
        const auto keptOwner = running->owner ? running->owner->weak_from_this().lock() : nullptr;
        return running->Call(std::forward<Args>(args)...);
    }

    bool operator==(const Delegate& other) const {
        if (target == other.target) return true;
        return target && other.target && target->owner == other.target->owner && target->RunsSameAs(*other.target);
    }

private:
    struct Target {
        explicit Target(Ref<const Object> owner) : owner(std::move(owner)) {}
        virtual ~Target() = default;
        virtual Result Call(Args... args) = 0;
        virtual bool RunsSameAs(const Target& other) const = 0;

        Ref<const Object> owner;
    };

    template <class F>
    struct Callable final : Target {
        Callable(Ref<const Object> owner, F function) : Target(std::move(owner)), function(std::move(function)) {}

        Result Call(Args... args) override { return static_cast<Result>(function(std::forward<Args>(args)...)); }
        bool RunsSameAs(const Target& other) const override {
            if constexpr (std::equality_comparable<F>) {
                const auto* same = dynamic_cast<const Callable*>(&other);
                return same && same->function == function;
            } else {
                return false;
            }
        }

        F function;
    };

    template <class M>
    struct Method;
    template <class Function, class Class>
    struct Method<Function Class::*> {
        using Receiver =
            std::conditional_t<std::is_invocable_v<Function Class::*, const Class*, Args...>, const Class, Class>;

        Receiver* object;
        Function Class::*method;

        decltype(auto) operator()(Args... args) const { return (object->*method)(std::forward<Args>(args)...); }
        bool operator==(const Method&) const = default;
    };

    // Not make_shared, whose control block the compiler would have to build anew for every lambda in the game.
    template <class F>
    static Target* Make(Ref<const Object> owner, F function) {
        return new Callable<F>(std::move(owner), std::move(function));
    }

    static Ref<const Object> Required(Ref<const Object> owner) {
        if (!owner && !owner.IsExpired()) ThrowNullAccess(typeid(Object*));
        return owner;
    }

    std::shared_ptr<Target> target;
};

/// A delegate without a result.
template <class... Args>
using Action = Delegate<void(Args...)>;

extern template class Delegate<void()>;

}  // namespace selvarn
