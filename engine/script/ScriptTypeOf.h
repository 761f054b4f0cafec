/*
 * Builds the constant ScriptType through which the script bridge handles a C++ type.
 * ScriptTypeOf<T>::kType is initialized by describe::Of, called with a null T* merely so that
 * overload resolution picks the description: containers, smart pointers, delegates and events have
 * overloads, and what matches none of them falls to the generic one. An overload sets the kind,
 * refers to the descriptions of elements and keys by address, and installs small functions that
 * cast void* back to the real type. Those casts check nothing, so the caller must pass objects of
 * exactly the described type.
 */
#pragma once

#include <array>
#include <deque>
#include <filesystem>
#include <list>
#include <map>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Event.h"
#include "engine/script/ScriptType.h"

namespace selvarn {

/// The description of `T`. A class may be incomplete, also behind a pointer, a `Ref`, a `Shared` or a `Weak`.
template <class T>
struct ScriptTypeOf {
    // Only declared here, so that kTypeOf can take its address before the Of overloads exist. The
    // definition follows them at the end.
    static const ScriptType kType;
};

/// For a container whose elements are incomplete where it is described.
template <class T>
struct ScriptOpaqueTypeOf {
    // The kind stays at its default, Class, so scripts get a handle to the container and its
    // elements are never looked at.
    static constexpr ScriptType kType{.pointerType = &typeid(T*)};
};

// Moving a trivially copyable value just copies its bytes and leaves the source as it was. So int
// is Copy and std::string is Move.
template <class T>
inline constexpr ScriptPassing kScriptByValue =
    std::is_trivially_copyable_v<T> ? ScriptPassing::Copy : ScriptPassing::Move;

namespace describe {

// Drops const, because the address identifies the type: int and const int must lead to the same
// description.
template <class T>
inline constexpr const ScriptType* kTypeOf = &ScriptTypeOf<std::remove_cv_t<T>>::kType;

template <class T>
[[gnu::cold]] void* Create() {
    // The parentheses value-initialize: a std::array<int, 3> starts as three zeros, not as
    // indeterminate numbers.
    return new T();
}

// The value must come from `new T`, as in Create. It also releases the results that
// DelegateBinding::Call puts on the heap. std::default_delete does not compile for an incomplete
// T, where a bare delete could skip the destructor.
template <class T>
[[gnu::cold]] void Destroy(const void* value) {
    std::default_delete<const T>()(static_cast<const T*>(value));
}

template <class T>
[[gnu::cold]] void Assign(void* value, void* source) {
    *static_cast<T*>(value) = std::move(*static_cast<T*>(source));
}

// For types that can be handled as raw bytes. plainSize has eight bits, and the braces reject
// narrowing, so a type above 255 bytes does not compile.
template <class T>
constexpr ScriptType Plain(ScriptKind kind) {
    return {.kind = kind, .plainSize = sizeof(T)};
}

// The three operations are set together or not at all, so a null `create` means that the bridge
// cannot make a T through this description.
template <class T>
constexpr ScriptType Managed(ScriptKind kind) {
    ScriptType type{.kind = kind};
    if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>) {
        type.create = &Create<T>;
        type.destroy = &Destroy<T>;
        type.assign = &Assign<T>;
    }
    return type;
}

// Containers.

template <class C>
[[gnu::cold]] void VisitList(const void* list, ScriptVisitor& visitor) {
    // The address is good only during Visit. For std::vector<bool> the loop yields a proxy, and
    // the reference binds to a temporary bool made from it.
    for (const typename C::value_type& element : *static_cast<const C*>(list)) visitor.Visit(nullptr, &element);
}

// Picks the way to insert by what the container offers: push_back, then insert for a set, then
// assignment by position for a std::array. Only the last uses the index, which must lie within the
// array. Nothing is moved until the chosen branch runs, since `element` is just a reference.
template <class C>
[[gnu::cold]] void InsertInList(void* address, [[maybe_unused]] int index, void*, void* source) {
    C& list = *static_cast<C*>(address);
    auto&& element = std::move(*static_cast<typename C::value_type*>(source));
    if constexpr (requires { list.push_back(std::move(element)); }) {
        list.push_back(std::move(element));
    } else if constexpr (requires { typename C::key_type; }) {
        // A set ignores an element that it already holds: inserting 1, 2, 2 leaves two elements.
        list.insert(std::move(element));
    } else {
        list[index] = std::move(element);
    }
}

template <class C>
constexpr ScriptType List() {
    ScriptType type = Managed<C>(ScriptKind::List);
    type.element = kTypeOf<typename C::value_type>;
    type.visit = &VisitList<C>;
    // With elements that cannot be moved, `insert` stays null: the list can still be visited, but
    // not filled.
    if constexpr (std::movable<typename C::value_type>) type.insert = &InsertInList<C>;
    return type;
}

template <class C>
constexpr ScriptType Map() {
    using Key = typename C::key_type;
    using Mapped = typename C::mapped_type;
    ScriptType type = Managed<C>(ScriptKind::Map);
    type.key = kTypeOf<Key>;
    type.element = kTypeOf<Mapped>;
    // Both addresses point into the map itself, so they stay valid only while the entry does.
    type.visit = [](const void* map, ScriptVisitor& visitor) {
        for (const auto& entry : *static_cast<const C*>(map)) visitor.Visit(&entry.first, &entry.second);
    };
    // operator[] first makes a default value for a new key and then assigns to it, hence the
    // demand on Mapped. The key is passed as an lvalue and copied. In a std::map a repeated key
    // overwrites: "a" with 1, then "a" with 2, leaves 2.
    if constexpr (std::movable<Mapped> && std::is_default_constructible_v<Mapped> && std::copyable<Key>) {
        type.insert = [](void* map, int, void* key, void* element) {
            (*static_cast<C*>(map))[*static_cast<Key*>(key)] = std::move(*static_cast<Mapped*>(element));
        };
    }
    return type;
}

// Pointers.

template <class T>
ScriptTarget TargetOf(const std::shared_ptr<T>& pointer) {
    // ScriptTarget has no notion of const, so it is cast away here and the pointee's constness is
    // no longer visible to the bridge.
    void* address = const_cast<std::remove_const_t<T>*>(pointer.get());
    // The aliasing constructor shares ownership with `pointer` while storing the untyped address.
    // A shared_ptr to const would not convert to shared_ptr<void> by itself.
    return {address, std::shared_ptr<void>(pointer, address)};
}
template <class T>
ScriptTarget TargetOf(const Shared<T>& pointer) {
    return TargetOf(pointer.GetPointer());
}
template <class T>
ScriptTarget TargetOf(const Weak<T>& pointer) {
    // Locking yields an owning pointer, so the target keeps the object alive for as long as the
    // target is held.
    return TargetOf(pointer.Lock());
}
template <class T>
ScriptTarget TargetOf(const Ref<T>& pointer) {
    // Only the address is filled in: a Ref gives the target no ownership, and `identity` stays
    // null.
    return {const_cast<std::remove_const_t<T>*>(pointer.Get())};
}

// The address must already be that of a T, because a cast from void* does not adjust for base
// classes. For a Ref, `identity` is dereferenced and must be set, even if the address is null.
template <class P, class T>
[[gnu::cold]] void SetTarget(void* address, const ScriptTarget& target) {
    P& pointer = *static_cast<P*>(address);
    T* pointee = static_cast<T*>(target.address);
    if constexpr (std::same_as<P, Ref<T>>) {
        pointer = Ref<T>(pointee, *target.identity);
    } else if constexpr (std::same_as<P, std::shared_ptr<T>>) {
        // Shares the owner's count but points to the pointee, which may be a base subobject of
        // what the owner manages.
        pointer = std::shared_ptr<T>(target.owner, pointee);
    } else {
        // Weak comes here too. It is assigned from a temporary Shared, so afterwards only the
        // other owners keep the object alive.
        pointer = Shared<T>(std::shared_ptr<T>(target.owner, pointee));
    }
}

template <class P>
[[gnu::cold]] ScriptTarget GetTarget(const void* pointer) {
    return TargetOf(*static_cast<const P*>(pointer));
}

template <class P, class T>
constexpr ScriptType SmartPointer(ScriptKind kind) {
    // T is used only through the address of its description and through casts from void*, so it
    // may be incomplete.
    ScriptType type = Managed<P>(kind);
    type.element = kTypeOf<T>;
    type.getTarget = &GetTarget<P>;
    type.setTarget = &SetTarget<P, T>;
    return type;
}

// Callbacks.

template <class T>
constexpr ScriptParameter Parameter() {
    using Bare = std::remove_cvref_t<T>;
    // For example, `const std::string&` gives Read, `int&` Write, `int` Copy and `std::string`
    // Move. An rvalue reference ends in the last branch and is treated like a value.
    if constexpr (std::is_void_v<T>) {
        return {};
    } else if constexpr (std::is_lvalue_reference_v<T>) {
        return {kTypeOf<Bare>,
                std::is_const_v<std::remove_reference_t<T>> ? ScriptPassing::Read : ScriptPassing::Write};
    } else {
        return {kTypeOf<Bare>, kScriptByValue<Bare>};
    }
}

// The empty entry at the end keeps the array valid when there are no parameters, as C++ has no
// arrays of length zero. It is not included in parameterCount.
template <class... Args>
inline constexpr ScriptParameter kParameters[] = {Parameter<Args>()..., {}};

template <class Result, class... Args>
constexpr ScriptMember Method(const char* name) {
    // A function type carries no default values, so all parameters are required.
    ScriptMember method{.name = name,
                        .role = ScriptRole::Method,
                        .parameterCount = sizeof...(Args),
                        .requiredCount = sizeof...(Args),
                        .parameters = kParameters<Args...>,
                        .result = Parameter<Result>()};
    // Only a result returned by value needs freeing. For void and references `release` stays null,
    // as nothing was allocated.
    if constexpr (std::is_object_v<Result>) method.release = &Destroy<Result>;
    return method;
}

// Reference collapsing gives each parameter its own form: `int` becomes int&&, so a value may be
// moved from, while `const std::string&` stays an lvalue reference. There must be an address at
// `index`.
template <class T>
T&& Argument(const ScriptCall& call, std::size_t index) {
    return static_cast<T&&>(*static_cast<std::remove_reference_t<T>*>(call.arguments[index]));
}

// Joins delegates and scripts in both directions. Set wraps a script function in CallOfScript so
// that C++ can call it, and Use lets a script call a delegate whatever it holds. Both rely on
// kCall for the types.
template <class Result, class... Args>
struct DelegateBinding {
    using Self = Delegate<Result(Args...)>;

    static constexpr ScriptMember kCall = Method<Result, Args...>("callback");

    struct CallOfScript {
        Result operator()(Args... args) const {
            // The closing null keeps the array from being empty when there are no arguments. For a
            // reference parameter, the address is that of the caller's object, so a script can
            // reach the original.
            const void* arguments[] = {&args..., nullptr};
            // The ScriptResult is a temporary that holds the storage. Take moves a value out of it
            // before the end of the statement destroys it.
            return callback.Call(kCall, arguments).template Take<Result>();
        }
        // Each conversion of a script function makes a new object. Comparing the callbacks still
        // makes two of them equal when they hold the same function.
        bool operator==(const CallOfScript&) const = default;

        ScriptCallback callback;
    };

    [[gnu::cold]] static void Set(void* delegate, const ScriptCallback& callback) {
        *static_cast<Self*>(delegate) = Self(callback.GetOwner(), CallOfScript{callback});
    }

    /// Null for an empty delegate.
    [[gnu::cold]] static void* Copy(const void* original) {
        const Self& delegate = *static_cast<const Self*>(original);
        return delegate ? new Self(delegate) : nullptr;
    }

    template <std::size_t... index>
    static const void* Call(const ScriptCall& call, std::index_sequence<index...>) {
        const Self& delegate = *static_cast<const Self*>(call.self);
        // What the returned address means depends on Result: null for void, the referred object
        // for a reference, which the caller must not free, and otherwise a heap copy that
        // kCall.release frees.
        if constexpr (std::is_void_v<Result>) {
            delegate(Argument<Args>(call, index)...);
            return nullptr;
        } else if constexpr (std::is_reference_v<Result>) {
            return &delegate(Argument<Args>(call, index)...);
        } else {
            return new Result(delegate(Argument<Args>(call, index)...));
        }
    }
    // There is a single member, so call.member is not consulted. The index sequence pairs each
    // parameter type with its place in `arguments`.
    [[gnu::cold]] static const void* Use(const ScriptCall& call) {
        return Call(call, std::index_sequence_for<Args...>());
    }

    // The type's description points back here through builtIn. The circle is harmless, as each
    // side needs only the other's address.
    static constexpr ScriptBinding kBinding{.name = "Delegate",
                                            .type = &ScriptTypeOf<Self>::kType,
                                            .members = &kCall,
                                            .memberCount = 1,
                                            .use = &Use,
                                            .copy = &Copy};
};

template <class... Args>
struct EventBinding {
    using Self = Event<Args...>;
    using Listener = typename Self::Listener;

    // The order is fixed by Use, which selects by position: 0 is Add, 1 Remove, 2 Clear and 3
    // Raise. Change both together.
    static constexpr ScriptMember kMembers[] = {Method<void, const Listener&>("Add"),
                                                Method<void, const Listener&>("Remove"), Method<void>("Clear"),
                                                Method<void, Args...>("Raise")};

    template <std::size_t... index>
    static void Raise(const Self& event, [[maybe_unused]] const ScriptCall& call, std::index_sequence<index...>) {
        event.Raise(Argument<Args>(call, index)...);
    }

    [[gnu::cold]] static const void* Use(const ScriptCall& call) {
        Self& event = *static_cast<Self*>(call.self);
        if (call.member == 0) event.Add(Argument<const Listener&>(call, 0));
        if (call.member == 1) event.Remove(Argument<const Listener&>(call, 0));
        if (call.member == 2) event.Clear();
        if (call.member == 3) Raise(event, call, std::index_sequence_for<Args...>());
        // All four members return void, so there is never a result to hand over.
        return nullptr;
    }

    static constexpr ScriptBinding kBinding{.name = "Event",
                                            .type = &ScriptTypeOf<Self>::kType,
                                            .members = kMembers,
                                            .memberCount = std::size(kMembers),
                                            .use = &Use};
};

// Which description a type gets.

template <class T>
constexpr ScriptType Of(T*) {
    using enum ScriptKind;
    // An enumeration is described as its underlying type: one based on std::uint8_t becomes
    // Unsigned with a size of 1.
    if constexpr (std::is_enum_v<T>) {
        return Of(static_cast<std::underlying_type_t<T>*>(nullptr));
    } else if constexpr (std::is_integral_v<T>) {
        // bool is tested first, because it is an integral type too and would otherwise count as
        // Unsigned.
        return Plain<T>(std::is_same_v<T, bool> ? Bool : std::is_signed_v<T> ? Signed : Unsigned);
    } else if constexpr (std::is_same_v<T, float> || std::is_same_v<T, double>) {
        // long double is not included and ends in the last branch as a Class.
        return Plain<T>(Fraction);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return Managed<T>(Text);
    } else if constexpr (std::is_same_v<T, std::string_view>) {
        return Plain<T>(TextView);
    } else if constexpr (std::is_same_v<T, const char*>) {
        return Plain<T>(CText);
    } else if constexpr (std::is_same_v<T, std::filesystem::path>) {
        return Managed<T>(Path);
    } else if constexpr (std::is_same_v<T, selvarn::Vec2>) {
        // The qualification is needed: `using enum ScriptKind` brings in enumerators called Vec2,
        // Color, Rect and Value, which hide the types of the same names.
        return Plain<T>(Vec2);
    } else if constexpr (std::is_same_v<T, selvarn::Color>) {
        return Plain<T>(Color);
    } else if constexpr (std::is_same_v<T, selvarn::Rect>) {
        return Plain<T>(Rect);
    } else if constexpr (std::is_same_v<T, selvarn::Value>) {
        return Managed<T>(Value);
    } else if constexpr (std::is_pointer_v<T> && std::is_class_v<std::remove_pointer_t<T>>) {
        // Only pointers to classes. An `int*` falls through to the last branch. `Node*` and `const
        // Node*` have descriptions of their own but share the element's.
        return {.kind = Pointer, .plainSize = sizeof(T), .element = kTypeOf<std::remove_pointer_t<T>>};
    } else {
        return {.pointerType = &typeid(T*)};
    }
}

template <class T>
constexpr ScriptType Of(std::optional<T>*) {
    ScriptType type = Managed<std::optional<T>>(ScriptKind::Optional);
    type.element = kTypeOf<T>;
    type.visit = [](const void* optional, ScriptVisitor& visitor) {
        // The condition tests whether a value is held, not the value itself: an optional<bool>
        // holding false is visited once, an empty one not at all.
        if (const auto& held = *static_cast<const std::optional<T>*>(optional)) visitor.Visit(nullptr, &*held);
    };
    if constexpr (std::movable<T>) {
        type.insert = [](void* optional, int, void*, void* element) {
            // emplace destroys a value already held and constructs the new one in its place. An
            // optional that gets no insert stays as it was.
            static_cast<std::optional<T>*>(optional)->emplace(std::move(*static_cast<T*>(element)));
        };
    }
    return type;
}

// A pair with a reference in it does not meet the constraint and is described by the generic Of.
template <class A, class B>
    requires(std::is_object_v<A> && std::is_object_v<B>)
constexpr ScriptType Of(std::pair<A, B>*) {
    using Pair = std::pair<A, B>;
    ScriptType type = Managed<Pair>(ScriptKind::Pair);
    type.key = kTypeOf<A>;
    type.element = kTypeOf<B>;
    type.visit = [](const void* pair, ScriptVisitor& visitor) {
        visitor.Visit(&static_cast<const Pair*>(pair)->first, &static_cast<const Pair*>(pair)->second);
    };
    // A pair with a const half cannot be assigned, so it can be visited but has no `insert`.
    if constexpr (std::movable<Pair>) {
        type.insert = [](void* pair, int, void* first, void* second) {
            *static_cast<Pair*>(pair) = {std::move(*static_cast<A*>(first)), std::move(*static_cast<B*>(second))};
        };
    }
    return type;
}

template <class T, std::size_t count>
constexpr ScriptType Of(std::array<T, count>*) {
    ScriptType type = List<std::array<T, count>>();
    // Insertion into an array goes by position, so valid indices run from 0 to fixedCount - 1.
    type.fixedCount = count;
    return type;
}

// bool is excluded, const or not, because std::vector<bool> packs its elements and cannot back a
// span of them.
template <class T>
    requires(!std::same_as<const T, const bool>)
constexpr ScriptType Of(std::span<T>*) {
    using Backing = std::vector<std::remove_const_t<T>>;
    ScriptType type = Plain<std::span<T>>(ScriptKind::Span);
    // Here the element is the vector, not T, whereas `visit` shows the single T elements. Their
    // description is the element of this element.
    type.element = kTypeOf<Backing>;
    type.visit = &VisitList<std::span<T>>;
    // Nothing is copied: the span points into the given vector, which must outlive it and must not
    // reallocate meanwhile. Placement new suits the raw bytes of a plain type, which has no
    // `create`.
    type.insert = [](void* span, int, void*, void* list) { new (span) std::span<T>(*static_cast<Backing*>(list)); };
    return type;
}

template <class T>
    requires std::is_class_v<T>
constexpr ScriptType Of(std::unique_ptr<T>*) {
    // With neither `create` nor `setTarget`, a script can reach the pointee but cannot replace it.
    // The target has no owner, so its address is valid only while the unique_ptr keeps the object.
    return {.kind = ScriptKind::Unique, .element = kTypeOf<T>, .getTarget = [](const void* pointer) {
                const T* pointee = static_cast<const std::unique_ptr<T>*>(pointer)->get();
                return ScriptTarget{const_cast<std::remove_const_t<T>*>(pointee)};
            }};
}

template <class Result, class... Args>
constexpr ScriptType Of(Delegate<Result(Args...)>*) {
    ScriptType type = Managed<Delegate<Result(Args...)>>(ScriptKind::Callback);
    // builtIn serves scripts that call a delegate, setCallback those that pass a function where a
    // delegate is expected.
    type.builtIn = &DelegateBinding<Result, Args...>::kBinding;
    type.setCallback = &DelegateBinding<Result, Args...>::Set;
    return type;
}

template <class... Args>
constexpr ScriptType Of(Event<Args...>*) {
    // An event is not converted: it keeps the kind Class, and scripts work on the original through
    // the members in builtIn.
    return {.pointerType = &typeid(Event<Args...>*), .builtIn = &EventBinding<Args...>::kBinding};
}

// clang-format off
template <class T> constexpr ScriptType Of(std::vector<T>*) { return List<std::vector<T>>(); }
// These overloads match only the default allocator, and for sets the default comparison or hash.
// Other variants become a Class. std::map alone leaves its comparison open.
template <class T> constexpr ScriptType Of(std::deque<T>*) { return List<std::deque<T>>(); }
template <class T> constexpr ScriptType Of(std::list<T>*) { return List<std::list<T>>(); }
template <class T> constexpr ScriptType Of(std::set<T>*) { return List<std::set<T>>(); }
template <class T> constexpr ScriptType Of(std::unordered_set<T>*) { return List<std::unordered_set<T>>(); }
template <class K, class T, class Less> constexpr ScriptType Of(std::map<K, T, Less>*) { return Map<std::map<K, T, Less>>(); }
template <class K, class T> constexpr ScriptType Of(std::unordered_map<K, T>*) { return Map<std::unordered_map<K, T>>(); }
template <class K, class T> constexpr ScriptType Of(OrderedMap<K, T>*) { return Map<OrderedMap<K, T>>(); }
template <class T> constexpr ScriptType Of(Ref<T>*) { return SmartPointer<Ref<T>, T>(ScriptKind::Ref); }
template <class T> constexpr ScriptType Of(Shared<T>*) { return SmartPointer<Shared<T>, T>(ScriptKind::Shared); }
// Weak shares the kind of Shared because reading it also yields an owner.
template <class T> constexpr ScriptType Of(Weak<T>*) { return SmartPointer<Weak<T>, T>(ScriptKind::Shared); }
template <class T> requires std::is_class_v<T>
constexpr ScriptType Of(std::shared_ptr<T>*) { return SmartPointer<std::shared_ptr<T>, T>(ScriptKind::Shared); }
// clang-format on

}  // namespace describe

// constinit makes the build fail if a description is not a constant. So it is ready before any
// dynamic initialization and other static objects may use it.
template <class T>
constinit const ScriptType ScriptTypeOf<T>::kType = describe::Of(static_cast<T*>(nullptr));

// Declarations suffice, since the descriptions below take only addresses and typeid of pointers to
// these classes.
class Button;
class Image;
class Node;
class Sprite;
class Template;
class Text;

// The types that most files use are compiled once.
extern template struct ScriptTypeOf<std::string>;
// Each of these lines needs a matching explicit instantiation in one source file, or linking fails
// wherever the description is used.
extern template struct ScriptTypeOf<Value>;
extern template struct ScriptTypeOf<std::vector<int>>;
extern template struct ScriptTypeOf<std::vector<std::string>>;
extern template struct ScriptTypeOf<std::vector<Value>>;
extern template struct ScriptTypeOf<Action<>>;
extern template struct ScriptTypeOf<Action<int>>;
extern template struct ScriptTypeOf<Action<bool>>;
extern template struct ScriptTypeOf<Action<float>>;
extern template struct ScriptTypeOf<Action<const std::string&>>;
extern template struct ScriptTypeOf<Event<>>;
extern template struct ScriptTypeOf<Ref<Node>>;
extern template struct ScriptTypeOf<std::vector<Ref<Node>>>;
extern template struct ScriptTypeOf<Ref<Image>>;
extern template struct ScriptTypeOf<Ref<Text>>;
extern template struct ScriptTypeOf<Ref<Button>>;
extern template struct ScriptTypeOf<Shared<Sprite>>;
extern template struct ScriptTypeOf<Shared<Template>>;

}  // namespace selvarn
