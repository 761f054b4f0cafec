/*
 * Implements the JSON tree, in which each value holds one of several kinds, and its compact text
 * form. The getters check the kind and throw a JsonError through ThrowNot, while Find and the
 * index operator answer a missing key without throwing. Whole numbers and fractions are separate
 * kinds, and the number getters convert between them where they can. Set and Add turn a null into
 * the container they need, so a tree can be grown from an empty value.
 */
#include "engine/json/JsonTree.h"

#include <charconv>
#include <cmath>
#include <ostream>

namespace selvarn {
namespace {

constexpr std::string_view kAText = "a text";

// Called when a value is made, so that the failure shows up there and not later in Dump, where NaN
// or infinity would come out as invalid JSON.
void RequireFinite(double number) {
    if (!std::isfinite(number)) throw JsonError(fmt::format("JSON has no way to write {}", number));
}

/// The double that is written with the same digits as the float.
double Widen(float number) {
    RequireFinite(number);
    // A plain cast would turn 0.1f into 0.10000000149011612. Its shortest digits, "0.1", read back
    // as a double, give 0.1.
    const std::string digits = fmt::format("{}", number);
    double wide = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), wide);
    return wide;
}

void AppendString(std::string& out, std::string_view text) {
    constexpr std::string_view kEscaped = "\"\\\n\r\t";
    constexpr std::string_view kEscapes = "\"\\nrt";
    out += '"';
    for (const char letter : text) {
        // The cast matters where char is signed: the bytes of a UTF-8 letter beyond ASCII are
        // negative there and would be taken for control characters.
        if (letter != '"' && letter != '\\' && static_cast<unsigned char>(letter) >= ' ') {
            out += letter;
        } else if (const std::size_t at = kEscaped.find(letter); at != std::string_view::npos) {
            // The two constants run in step: a line break is at index 2 of the first, and index 2
            // of the second is the n of its escape.
            out += {'\\', kEscapes[at]};
        } else {
            out += fmt::format("\\u{:04x}", static_cast<int>(letter));
        }
    }
    out += '"';
}

void AppendFraction(std::string& out, double number) {
    const std::string digits = fmt::format("{}", number);
    out += digits;
    // Keeps the kind across writing and reading: 3 as a fraction becomes 3.0, which does not come
    // back as an integer. An exponent already marks a fraction.
    if (digits.find_first_of(".e") == std::string::npos) out += ".0";
}

void AppendValue(std::string& out, const Json& json) {
    const char* separator = "";
    switch (json.GetKind()) {
        case Json::Kind::Null:
            out += "null";
            break;
        case Json::Kind::Bool:
            out += json.GetBool() ? "true" : "false";
            break;
        case Json::Kind::Integer:
            out += fmt::format_int(json.GetInt64()).c_str();
            break;
        case Json::Kind::Fraction:
            AppendFraction(out, json.GetDouble());
            break;
        case Json::Kind::String:
            AppendString(out, json.GetString());
            break;
        case Json::Kind::Array:
            out += '[';
            for (const Json& element : json.GetElements()) {
                // Gives nothing before the first element and a comma before the others.
                out += std::exchange(separator, ",");
                AppendValue(out, element);
            }
            out += ']';
            break;
        case Json::Kind::Object:
            out += '{';
            for (const auto& [key, value] : json.GetMembers()) {
                out += std::exchange(separator, ",");
                AppendString(out, key);
                out += ':';
                AppendValue(out, value);
            }
            out += '}';
            break;
    }
}

}  // namespace

Json::Json() = default;

Json::Json(std::nullptr_t) {}

Json::Json(int number) : content(std::int64_t{number}) {}

Json::Json(std::int64_t number) : content(number) {}

Json::Json(const char* text) : Json(std::string_view(text)) {}

Json::Json(std::string_view text) : content(std::in_place_type<std::string>, text) {}

Json::Json(std::string text) : content(std::move(text)) {}

Json::Json(Elements elements) : content(std::move(elements)) {}

Json::Json(Members members) : content(std::move(members)) {}

Json::Json(float number) : content(Widen(number)) {}

Json::Json(double number) : content(number) { RequireFinite(number); }

Json::Json(const Json& other) = default;

Json::Json(Json&& other) noexcept = default;

// The argument is a value of its own, so a tree can be assigned a copy of one of its own parts:
// the copy is made before the old content goes.
Json& Json::operator=(Json other) noexcept {
    content = std::move(other.content);
    return *this;
}

Json::~Json() = default;

Json Json::Array(std::initializer_list<Json> elements) { return Json(Elements(elements)); }

Json Json::Object(std::initializer_list<Member> members) { return Json(Members(members)); }

Json Json::Object() { return Json(Members()); }

std::string Json::Dump() const {
    std::string text;
    AppendValue(text, *this);
    return text;
}

std::string Json::ToText() const {
    // Gives a string without quotes or escapes, as the key of a map needs it. An int key 7 becomes
    // "7".
    if (IsNull()) return "";
    return IsString() ? GetString() : Dump();
}

bool Json::GetBool() const {
    if (!IsBool()) ThrowNot("true or false");
    return std::get<bool>(content);
}

std::int64_t Json::GetInt64() const {
    if (const auto* whole = std::get_if<std::int64_t>(&content)) return *whole;
    constexpr double kExactLimit = 0x1p53;
    const auto* fraction = std::get_if<double>(&content);
    // A fraction passes if it is whole and no larger than 2 to the power of 53, up to which a
    // double holds every whole number exactly. So 3.0 reads as 3, while 3.5 and 1e300 throw.
    if (!fraction || std::trunc(*fraction) != *fraction || std::abs(*fraction) > kExactLimit) {
        ThrowNot("a whole number");
    }
    return static_cast<std::int64_t>(*fraction);
}

double Json::GetDouble() const {
    if (!IsNumber()) ThrowNot("a number");
    const auto* whole = std::get_if<std::int64_t>(&content);
    // Whole numbers beyond 2 to the power of 53 may be rounded here.
    return whole ? static_cast<double>(*whole) : std::get<double>(content);
}

const std::string& Json::GetString() const {
    if (!IsString()) ThrowNot(kAText);
    return std::get<std::string>(content);
}

const Json::Elements& Json::GetElements() const {
    if (!IsArray()) ThrowNot("a list");
    return std::get<Elements>(content);
}

// The const getter does the check. Its const may be cast away because this object is not const.
Json::Elements& Json::GetElements() { return const_cast<Elements&>(std::as_const(*this).GetElements()); }

const Json::Members& Json::GetMembers() const {
    if (!IsObject()) ThrowNot("an object");
    return std::get<Members>(content);
}

Json::Members& Json::GetMembers() { return const_cast<Members&>(std::as_const(*this).GetMembers()); }

const Json* Json::Find(std::string_view key) const {
    if (!IsObject()) return nullptr;
    const Members& members = GetMembers();
    // Duplicate keys are kept in the tree, and the search from the back lets the last one win:
    // {"a":1,"a":2} gives 2.
    for (auto member = members.rbegin(); member != members.rend(); ++member) {
        if (member->key == key) return &member->value;
    }
    return nullptr;
}

Json* Json::Find(std::string_view key) { return const_cast<Json*>(std::as_const(*this).Find(key)); }

const Json& Json::operator[](std::string_view key) const {
    // Shared by all failed lookups, so the returned reference stays valid. As a null has no
    // members either, json["a"]["b"] gives null when "a" is missing.
    static const Json kNull;
    const Json* found = Find(key);
    return found ? *found : kNull;
}

void Json::Set(std::string_view key, Json value) {
    // On a list, a text or another kind that is neither null nor an object, Find gives nothing and
    // GetMembers below throws.
    if (IsNull()) content = Members();
    // A known key keeps its place in the order; a new one goes to the end.
    if (Json* known = Find(key)) {
        *known = std::move(value);
    } else {
        GetMembers().emplace_back(std::string(key), std::move(value));
    }
}

void Json::Add(Json element) {
    // Only null becomes a list. Adding to another kind that is not a list throws in GetElements.
    if (IsNull()) content = Elements();
    GetElements().push_back(std::move(element));
}

// The kinds must match too, so the integer 3 and the fraction 3.0 are not equal.
bool Json::operator==(const Json& other) const { return content == other.content; }

void Json::ThrowNot(std::string_view expected) const {
    // What is or should be a text is never quoted here: it could be a password, and errors are logged.
    const std::string found = IsString()                         ? "a text"
                              : IsArray()                        ? "a list"
                              : IsObject()                       ? "an object"
                              : IsNumber() && expected == kAText ? "a number"
                                                                 : Dump();
    // Null, booleans and most numbers show their value: GetInt64 on 3.5 reports "expected a whole
    // number, found 3.5".
    throw JsonError(fmt::format("expected {}, found {}", expected, found));
}

std::ostream& operator<<(std::ostream& out, const Json& json) { return out << json.Dump(); }

}  // namespace selvarn
