#pragma once

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/json/JsonConversions.h"

namespace selvarn {

/// A map from an enumeration whose JSON keys are the members' names, where other maps have their numbers.
/// Reading keeps the entries that the text does not name, so a record can give it defaults.
template <NamedEnum Key, class Mapped>
class NameKeyedMap : public OrderedMap<Key, Mapped> {
public:
    using OrderedMap<Key, Mapped>::OrderedMap;
};

template <NamedEnum Key, class Mapped>
void ReadJson(const Json& json, NameKeyedMap<Key, Mapped>& map) {
    if (json.IsNull()) return;
    for (const auto& [name, value] : json.GetMembers()) {
        try {
            // A value that no member has was written as its number.
            const std::optional<Key> member = EnumFromName<Key>(name);
            ReadJson(value, map[member ? *member : static_cast<Key>(ParseJsonKey(name))]);
        } catch (const JsonError& error) {
            throw error.Inside(name);
        }
    }
}

template <NamedEnum Key, class Mapped>
void WriteJson(Json& json, const NameKeyedMap<Key, Mapped>& map) {
    json = Json::Object();
    for (const auto& [key, value] : map) json.GetMembers().emplace_back(EnumName(key), ToJson(value));
}

}  // namespace selvarn
