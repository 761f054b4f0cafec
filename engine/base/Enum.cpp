/*
 * Builds a table of names and values from an enumeration's declaration text, and looks members up
 * in it by linear search.
 */
#include "engine/base/Enum.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"

namespace selvarn {

EnumTable::EnumTable(std::string_view declaration) {
    int next = 0;
    for (const std::string_view item : SplitViews(declaration, ",")) {
        const std::size_t equals = item.find('=');
        const std::string_view name = Trim(item.substr(0, equals));
        // An empty item, as after a trailing comma, declares no member.
        if (name.empty()) continue;
        if (equals != std::string_view::npos) {
            const auto given = ParseInt(item.substr(equals + 1));
            if (!given) throw Error("the value of the enumeration member {} is not a decimal number", name);
            next = *given;
        }
        // Counts on as the language does: "Spring = 1, Summer" gives 1 and 2. The name is a view
        // into the declaration, which must therefore outlive the table.
        members.push_back({name, next++});
    }
}

const EnumTable::Member* EnumTable::Find(int value) const {
    // When two members share a value, the one declared first is found.
    const auto found = std::ranges::find(members, value, &Member::value);
    return found == members.end() ? nullptr : &*found;
}

const EnumTable::Member* EnumTable::Find(std::string_view name) const {
    const auto found = std::ranges::find(members, name, &Member::name);
    return found == members.end() ? nullptr : &*found;
}

std::string EnumTable::NameOf(int value) const {
    const Member* member = Find(value);
    return member ? std::string(member->name) : std::to_string(value);
}

std::string EnumTable::ListNames() const {
    std::string names;
    for (const Member& member : members) names.append(names.empty() ? "" : ", ").append(member.name);
    return names;
}

}  // namespace selvarn
