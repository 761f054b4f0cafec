#pragma once

#include <array>

#include "client/tables/RobotEnums.h"
#include "engine/json/Json.h"

namespace selvarn::server {

/// A machine's twelve properties. In JSON they are a list in the order of `eRobotProperty`.
class MachineNumbers {
public:
    int& operator[](eRobotProperty property) { return values[static_cast<std::size_t>(property)]; }
    int operator[](eRobotProperty property) const { return values[static_cast<std::size_t>(property)]; }
    bool operator==(const MachineNumbers&) const = default;

    friend void ReadJson(const Json& json, MachineNumbers& numbers) { selvarn::ReadJson(json, numbers.values); }
    friend void WriteJson(Json& json, const MachineNumbers& numbers) { selvarn::WriteJson(json, numbers.values); }

private:
    std::array<int, 12> values{};
};

/// The whole part that so many thousandths make. All rules of a fight count in these.
constexpr int Share(int number, int thousandths) {
    return static_cast<int>(static_cast<long long>(number) * thousandths / 1000);
}

}  // namespace selvarn::server
