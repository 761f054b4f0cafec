#pragma once

#include <span>

#include "engine/scene/Routine.h"
#include "engine/script/ScriptTypeOf.h"

// What the code that tools/weaver writes is made of. No other code needs this header.

namespace selvarn::woven {

/// Called while the program starts. The binding is constant data.
bool Register(const ScriptBinding& binding);
std::span<const ScriptBinding* const> GetBindings();

/// Naming this registers a binding that is declared inside a method, which is where it can reach private members,
/// whether or not that method is ever called.
template <class Local>
inline const bool kRegistered = Register(Local::Describe());

/// Also leads from an interface to the `Object` that implements it, or to null.
template <class Derived, class Base>
void* Upcast(void* derived) {
    return dynamic_cast<Base*>(static_cast<Derived*>(derived));
}

/// Adds copying to the binding of a class, as far as the class allows it.
template <class T>
constexpr ScriptBinding WithCopying(ScriptBinding binding) {
    if constexpr (std::is_copy_constructible_v<T>) {
        binding.copy = [](const void* original) -> void* { return new T(*static_cast<const T*>(original)); };
        binding.destroy = &describe::Destroy<T>;
        if constexpr (std::is_move_assignable_v<T>) binding.assign = &describe::Assign<T>;
    }
    return binding;
}

/// The constructor of a class that declares none.
template <class T>
const void* CreateIfPossible() {
    if constexpr (std::is_default_constructible_v<T>) {
        return new T();
    } else {
        throw Error("it has no constructor without arguments");
    }
}

template <class E>
Value Box(std::int64_t number) {
    return static_cast<E>(number);
}

template <class E>
bool Unbox(const Value& value, std::int64_t& number) {
    const E* held = std::any_cast<E>(std::get_if<std::any>(&value.GetContent()));
    if (held) number = static_cast<std::int64_t>(*held);
    return held != nullptr;
}

/// Runs `routine`, and lets go of `state` when that has ended.
Routine RunWith(Routine routine, std::shared_ptr<void> state);

/// A coroutine cannot simply return when its slot is taken, so its body is moved into a lambda. This starts that
/// lambda and keeps what it has captured.
template <class Body>
Routine StartCoroutine(Body body) {
    Body* kept = new Body(std::move(body));
    std::shared_ptr<void> state(static_cast<void*>(kept), &describe::Destroy<Body>);
    return RunWith((*kept)(), std::move(state));
}

}  // namespace selvarn::woven
