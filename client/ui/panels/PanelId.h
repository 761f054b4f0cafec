#pragma once

#include <string>

#include "client/ui/panels/KUIName.h"

namespace selvarn {

/// Names a panel: a member of one of the `KUIName_` enumerations, or a bundle kind and a template's name.
struct PanelId {
    PanelId();
    PanelId(eABType type, std::string name);
    template <NamedEnum Group>
        requires requires(Group member) { BundleOf(member); }
    PanelId(Group member) : PanelId(BundleOf(member), EnumName(member)) {}

    bool operator==(const PanelId&) const = default;

    eABType type{};
    std::string name;
};

}  // namespace selvarn
