#pragma once

#include <any>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// Whether `T` is a `Shared` or a `Ref` of a class derived from `Object`.
template <class T>
inline constexpr bool kIsObjectHandle = false;
template <std::derived_from<Object> T>
inline constexpr bool kIsObjectHandle<Shared<T>> = !std::is_const_v<T>;
template <std::derived_from<Object> T>
inline constexpr bool kIsObjectHandle<Ref<T>> = !std::is_const_v<T>;

/// An argument of any type, or none: what panels are opened with and events carry.
/// Whole numbers, texts and objects convert as one would expect (a `Shared<Derived>` comes out as a `Shared<Base>` and
/// back); anything else comes out only as the very type that went in.
class Value {
public:
    using Content =
        std::variant<std::monostate, bool, std::int64_t, float, std::string, Shared<Object>, Ref<Object>, std::any>;

    Value() = default;
    Value(std::nullptr_t) {}
    template <class T>
        requires(!std::same_as<T, Value> && !std::same_as<T, std::nullptr_t>)
    Value(T value) : content(Wrap(std::move(value))) {}

    bool IsNone() const { return std::holds_alternative<std::monostate>(content); }
    const Content& GetContent() const { return content; }

    /// The content as a `T`, or nothing when it is of another type. None is an empty `Shared` or `Ref`.
    template <class T>
    std::optional<T> TryAs() const {
        if constexpr (kIsObjectHandle<T>) {
            if (IsNone()) return T();
            const auto* handle = std::get_if<ObjectHandle<T>>(&content);
            if (!handle) return std::nullopt;
            T typed = handle->template As<typename T::element_type>();
            return typed || !*handle ? std::optional(typed) : std::nullopt;
        } else if constexpr (std::same_as<T, bool> || std::same_as<T, std::string>) {
            return Find<T, T>();
        } else if constexpr (std::integral<T>) {
            return Find<std::int64_t, T>();
        } else if constexpr (std::floating_point<T>) {
            const auto fraction = Find<float, T>();
            return fraction ? fraction : Find<std::int64_t, T>();
        } else {
            if constexpr (std::is_constructible_v<T, std::nullptr_t>) {
                if (IsNone()) return T();
            }
            const T* held = std::any_cast<T>(std::get_if<std::any>(&content));
            return held ? std::optional(*held) : std::nullopt;
        }
    }

    /// The content as a `T`; throws when it is of another type.
    template <class T>
    T As() const {
        if (auto typed = TryAs<T>()) return *std::move(typed);
        ThrowNotA(typeid(T));
    }

private:
    template <class T>
    using ObjectHandle =
        std::conditional_t<std::same_as<T, Ref<typename T::element_type>>, Ref<Object>, Shared<Object>>;

    template <class T>
    static Content Wrap(T value) {
        if constexpr (kIsObjectHandle<T>) {
            return value ? Content(std::in_place_type<ObjectHandle<T>>, std::move(value)) : Content();
        } else if constexpr (std::convertible_to<T, Object*>) {
            return Wrap(Ref<Object>(value));
        } else if constexpr (std::same_as<T, bool>) {
            return Content(std::in_place_type<bool>, value);
        } else if constexpr (std::integral<T>) {
            return Content(std::in_place_type<std::int64_t>, static_cast<std::int64_t>(value));
        } else if constexpr (std::floating_point<T>) {
            return Content(std::in_place_type<float>, static_cast<float>(value));
        } else if constexpr (std::convertible_to<T, std::string_view>) {
            return Content(std::in_place_type<std::string>, std::move(value));
        } else {
            return Content(std::in_place_type<std::any>, std::move(value));
        }
    }

    template <class Held, class T>
    std::optional<T> Find() const {
        const Held* held = std::get_if<Held>(&content);
        return held ? std::optional(static_cast<T>(*held)) : std::nullopt;
    }

    [[noreturn]] void ThrowNotA(const std::type_info& wanted) const;

    Content content;
};

}  // namespace selvarn
