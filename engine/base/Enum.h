#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

/// Declares an `enum class` of `int` whose member names are known at run time:
///
///     SELVARN_ENUM(Season, Spring = 1, Summer, Autumn, Winter);
///
/// Values are whole-number literals or left out. Elsewhere `enum class Season;` declares it ahead.
#define SELVARN_ENUM(Name, ...) SELVARN_ENUM_WITH(inline, Name, __VA_ARGS__)

/// The same inside a class.
#define SELVARN_NESTED_ENUM(Name, ...) SELVARN_ENUM_WITH(friend, Name, __VA_ARGS__)

#define SELVARN_ENUM_WITH(specifier, Name, ...)                                           \
    enum class Name { __VA_ARGS__ };                                                      \
    [[maybe_unused]] specifier const char* EnumDeclaration(Name) { return #__VA_ARGS__; } \
    static_assert(true)

namespace selvarn {

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { EnumDeclaration(value); };

/// The members of one enumeration, in declared order.
class EnumTable {
public:
    struct Member {
        std::string_view name;
        int value;
    };

    explicit EnumTable(std::string_view declaration);

    template <NamedEnum E>
    static const EnumTable& Of() {
        static const EnumTable table(EnumDeclaration(E()));
        return table;
    }

    std::span<const Member> GetMembers() const { return members; }
    const Member* Find(int value) const;
    const Member* Find(std::string_view name) const;
    std::string NameOf(int value) const;
    /// All names with commas between them, for error messages.
    std::string ListNames() const;

private:
    std::vector<Member> members;
};

/// The name of the first member with that value, or the decimal number when no member has it.
template <NamedEnum E>
std::string EnumName(E value) {
    return EnumTable::Of<E>().NameOf(static_cast<int>(value));
}

template <NamedEnum E>
std::optional<E> EnumFromName(std::string_view name) {
    const auto* member = EnumTable::Of<E>().Find(name);
    return member ? std::optional(static_cast<E>(member->value)) : std::nullopt;
}

template <NamedEnum E>
bool IsEnumMember(int value) {
    return EnumTable::Of<E>().Find(value) != nullptr;
}

/// All members in declared order.
template <NamedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const auto& member : EnumTable::Of<E>().GetMembers()) values.push_back(static_cast<E>(member.value));
    return values;
}

/// The number of an enumeration value.
template <class E>
    requires std::is_enum_v<E>
constexpr int ToInt(E value) {
    return static_cast<int>(value);
}

}  // namespace selvarn
