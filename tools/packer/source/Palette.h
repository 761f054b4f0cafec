#pragma once

#include <map>
#include <string>
#include <string_view>

#include "tools/packer/source/Element.h"

namespace selvarn::packer {

/// The named colours, which templates and art share.
class Palette {
public:
    /// Takes a `<color name value>` element.
    void Add(const Element& color);

    /// With each "$name" and "$name/percent" written out as "#RRGGBB" or "#RRGGBBAA". Throws for an unknown name.
    std::string Resolve(std::string_view text) const;
    /// The same for every attribute of a tree.
    void Resolve(Element& tree) const;

private:
    std::map<std::string, std::string, std::less<>> colors;
};

}  // namespace selvarn::packer
