#pragma once

// How each type is read from JSON and written to it.
//
//   bool, int, std::int64_t, float, double    null and numbers that do not fit are errors
//   enumerations                              their numbers, also those that no member has
//   std::string, std::vector, std::array      null reads as empty
//   OrderedMap, std::map                      objects whose keys are texts, or decimal ints or enumerations
//   std::optional, Shared                     null is "none": use these where null must differ from empty
//   Json                                      the tree as it stands
//
// Any other type joins in with two functions in its own namespace:
//
//     void ReadJson(const Json& json, Counter& counter) { counter = json.Get<int>("value"); }
//     void WriteJson(Json& json, const Counter& counter) { json = Json::Object({{"value", int(counter)}}); }

#include <array>
#include <concepts>
#include <optional>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"
#include "engine/json/JsonTree.h"

namespace selvarn {

void ReadJson(const Json& json, bool& value);
void ReadJson(const Json& json, int& value);
void ReadJson(const Json& json, std::int64_t& value);
void ReadJson(const Json& json, float& value);
void ReadJson(const Json& json, double& value);
void ReadJson(const Json& json, std::string& value);
void ReadJson(const Json& json, Json& value);

/// Also serves the types that convert to a `Json` by themselves.
void WriteJson(Json& json, Json value);

template <class E>
    requires std::is_enum_v<E>
void ReadJson(const Json& json, E& value) {
    value = static_cast<E>(json.As<int>());
}
template <class E>
    requires std::is_enum_v<E>
void WriteJson(Json& json, const E& value) {
    json = static_cast<int>(value);
}

template <class T>
void ReadJson(const Json& json, std::optional<T>& value) {
    value.reset();
    if (!json.IsNull()) value = json.As<T>();
}
template <class T>
void WriteJson(Json& json, const std::optional<T>& value) {
    if (value) WriteJson(json, *value);
}

/// Always makes a new object: whoever shares the old one keeps it unchanged.
template <class T>
void ReadJson(const Json& json, Shared<T>& value) {
    const auto made = json.IsNull() ? nullptr : MakeShared<std::remove_const_t<T>>();
    if (made) ReadJson(json, *made);
    value = made;
}
template <class T>
void WriteJson(Json& json, const Shared<T>& value) {
    if (value) WriteJson(json, *value);
}

template <class T>
void ReadJson(const Json& json, std::vector<T>& list) {
    list.clear();
    if (json.IsNull()) return;
    const Json::Elements& elements = json.GetElements();
    list.reserve(elements.size());
    try {
        for (const Json& element : elements) list.push_back(element.As<T>());
    } catch (const JsonError& error) {
        throw error.Inside(list.size());
    }
}
template <class T>
void WriteJson(Json& json, const std::vector<T>& list) {
    json = Json::Array();
    for (const T& element : list) json.Add(ToJson(element));
}

template <class T, std::size_t kSize>
void ReadJson(const Json& json, std::array<T, kSize>& array) {
    array = {};
    if (json.IsNull()) return;
    auto list = json.As<std::vector<T>>();
    if (list.size() != kSize) throw JsonError(fmt::format("expected {} entries, found {}", kSize, list.size()));
    for (std::size_t i = 0; i < kSize; ++i) array[i] = std::move(list[i]);
}
template <class T, std::size_t kSize>
void WriteJson(Json& json, const std::array<T, kSize>& array) {
    json = Json::Array();
    for (const T& element : array) json.Add(ToJson(element));
}

/// The number in the key of a map with int keys.
int ParseJsonKey(std::string_view key);

template <class Map>
concept JsonMap = requires {
    typename Map::key_type;
    typename Map::mapped_type;
};

template <JsonMap Map>
void ReadJson(const Json& json, Map& map) {
    using Key = typename Map::key_type;
    map = Map();
    if (json.IsNull()) return;
    for (const auto& [key, value] : json.GetMembers()) {
        try {
            if constexpr (std::same_as<Key, std::string>) {
                ReadJson(value, map[key]);
            } else {
                ReadJson(value, map[static_cast<Key>(ParseJsonKey(key))]);
            }
        } catch (const JsonError& error) {
            throw error.Inside(key);
        }
    }
}
template <JsonMap Map>
void WriteJson(Json& json, const Map& map) {
    json = Json::Object();
    for (const auto& [key, value] : map) json.GetMembers().emplace_back(ToJson(key).ToText(), ToJson(value));
}

/// Reads a JSON text as a `T`. A text that is one long list, such as a table, is read an element at a time, and must
/// then be a list: null will not do.
template <class T>
T ParseJson(std::string_view text) {
    if constexpr (requires { requires std::same_as<T, std::vector<typename T::value_type>>; }) {
        T list;
        Json::ParseEach(text, [&list](const Json& element) { list.push_back(element.As<typename T::value_type>()); });
        return list;
    } else {
        return Json::Parse(text).As<T>();
    }
}

template <class T>
std::string ToJsonText(const T& value) {
    return ToJson(value).Dump();
}

}  // namespace selvarn
