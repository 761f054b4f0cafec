/*
 * Reads the plain types through the checked getters of Json, which throw a JsonError on a wrong
 * kind, and narrows to int or float only after a range check.
 */
#include "engine/json/JsonConversions.h"

#include <cmath>
#include <limits>
#include <utility>

#include "engine/base/Strings.h"

namespace selvarn {

void ReadJson(const Json& json, bool& value) { value = json.GetBool(); }

void ReadJson(const Json& json, int& value) {
    const std::int64_t wide = json.GetInt64();
    // 2147483648 passes GetInt64 but is one too many for an int, and the cast alone would wrap it.
    if (!std::in_range<int>(wide)) json.ThrowNot("a 32-bit number");
    value = static_cast<int>(wide);
}

void ReadJson(const Json& json, std::int64_t& value) { value = json.GetInt64(); }

void ReadJson(const Json& json, float& value) {
    const double wide = json.GetDouble();
    // Only the range is checked, not the precision: 1e39 is refused, while 0.1 is rounded to the
    // nearest float.
    if (std::abs(wide) > std::numeric_limits<float>::max()) json.ThrowNot("a single-precision number");
    value = static_cast<float>(wide);
}

void ReadJson(const Json& json, double& value) { value = json.GetDouble(); }

void ReadJson(const Json& json, std::string& value) {
    if (json.IsNull()) {
        value.clear();
    } else {
        value = json.GetString();
    }
}

void ReadJson(const Json& json, Json& value) { value = json; }

void WriteJson(Json& json, Json value) { json = std::move(value); }

int ParseJsonKey(std::string_view key) {
    if (const auto number = ParseInt(key)) return *number;
    throw JsonError("expected a whole number as the key");
}

}  // namespace selvarn
