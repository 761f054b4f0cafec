#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iosfwd>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/json/JsonError.h"

namespace selvarn {

/// A JSON value with everything below it. Objects keep the order of their members, and whole numbers all 64 bits.
/// Asking for what a value is not throws a `JsonError`. Include "engine/json/Json.h" to convert to and from records.
class Json {
public:
    enum class Kind { Null, Bool, Integer, Fraction, String, Array, Object };
    struct Member;
    using Elements = std::vector<Json>;
    using Members = std::vector<Member>;

    Json();
    Json(std::nullptr_t);
    template <std::same_as<bool> Bool>  // A template, so that no pointer turns into a flag.
    Json(Bool flag) : content(flag) {}
    Json(int number);
    Json(std::int64_t number);
    /// 0.1f is written as 0.1.
    Json(float number);
    Json(double number);
    Json(const char* text);
    Json(std::string_view text);
    Json(std::string text);
    explicit Json(Elements elements);
    explicit Json(Members members);

    Json(const Json& other);
    Json(Json&& other) noexcept;
    Json& operator=(Json other) noexcept;
    ~Json();

    static Json Array(std::initializer_list<Json> elements = {});
    /// `Json::Object({{"Id", 7}, {"Team", teams}})`: a value is anything that can be written as JSON.
    static Json Object(std::initializer_list<Member> members);
    static Json Object();

    /// Throws a `JsonError` that names the line and column. A byte-order mark is skipped.
    static Json Parse(std::string_view text);
    /// Parses a text that is one array, and hands over its elements one by one without ever holding them all.
    static void ParseEach(std::string_view text, const std::function<void(const Json&)>& take);

    /// The compact JSON text.
    std::string Dump() const;
    /// A string's own characters, the empty text for null, and the JSON text of anything else.
    std::string ToText() const;

    Kind GetKind() const { return static_cast<Kind>(content.index()); }
    bool IsNull() const { return GetKind() == Kind::Null; }
    bool IsBool() const { return GetKind() == Kind::Bool; }
    bool IsNumber() const { return GetKind() == Kind::Integer || GetKind() == Kind::Fraction; }
    bool IsString() const { return GetKind() == Kind::String; }
    bool IsArray() const { return GetKind() == Kind::Array; }
    bool IsObject() const { return GetKind() == Kind::Object; }

    bool GetBool() const;
    /// 3.0 counts as a whole number; 3.5 does not.
    std::int64_t GetInt64() const;
    double GetDouble() const;
    const std::string& GetString() const;
    const Elements& GetElements() const;
    Elements& GetElements();
    const Members& GetMembers() const;
    Members& GetMembers();

    /// The last member with exactly this key; null when there is none or this is no object.
    const Json* Find(std::string_view key) const;
    Json* Find(std::string_view key);
    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    /// Likewise, with the JSON null for what is not there.
    const Json& operator[](std::string_view key) const;

    /// This value as a number, text, list, map or record.
    template <class T>
    T As() const {
        T value{};
        ReadJson(*this, value);
        return value;
    }

    /// A member as a `T`. A missing one reads as null: an empty text, list or handle, but an error for a number.
    template <class T>
    T Get(std::string_view key) const {
        try {
            return (*this)[key].As<T>();
        } catch (const JsonError& error) {
            throw error.Inside(key);
        }
    }

    /// A member as a `T`, or the fallback when it is missing or null.
    template <class T>
    T GetOr(std::string_view key, T fallback) const {
        return (*this)[key].IsNull() ? std::move(fallback) : Get<T>(key);
    }

    /// Replaces a member in its place, or adds it at the end. Null first becomes an object.
    void Set(std::string_view key, Json value);
    /// Adds an element at the end. Null first becomes an array.
    void Add(Json element);

    /// Objects are equal when their members are, in the same order.
    bool operator==(const Json& other) const;

    /// Reports that this value is not what was `expected`, such as "a number".
    [[noreturn]] void ThrowNot(std::string_view expected) const;

private:
    std::variant<std::monostate, bool, std::int64_t, double, std::string, Elements, Members> content;
};

/// Anything that can be written as JSON, as a tree.
template <class T>
Json ToJson(const T& value) {
    Json json;
    WriteJson(json, value);
    return json;
}

struct Json::Member {
    Member(std::string key, Json value) : key(std::move(key)), value(std::move(value)) {}
    template <class T>
        requires(!std::is_convertible_v<const T&, Json>)
    Member(std::string key, const T& value) : key(std::move(key)), value(ToJson(value)) {}

    bool operator==(const Member&) const = default;

    std::string key;
    Json value;
};

std::ostream& operator<<(std::ostream& out, const Json& json);

}  // namespace selvarn
