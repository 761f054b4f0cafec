#pragma once

#include <set>
#include <string>
#include <vector>

#include <boost/json/object.hpp>

#include "engine/base/Math.h"
#include "tools/packer/art/Parameters.h"
#include "tools/packer/source/Element.h"

namespace selvarn::packer {

/// Gathers the pictures of one figure on one sheet, so that it is rendered in one go and drawn in one call.
class FigureSheet {
public:
    /// `slots` are those that the figure has; `colors` fill in the pictures' parameters.
    FigureSheet(std::set<std::string> slots, Parameters colors);

    /// Takes each `<svg slots viewBox>` of the drawing, in place of what those slots had.
    void Add(const Element& drawing);
    bool IsEmpty() const { return pictures.empty(); }

    /// The SVG of the sheet. `placements` gets each slot's box and its place on the sheet.
    Element LayOut(const Place& place, boost::json::object& placements) const;
    /// A drawing that shows the picture of its parameter `slot` round the origin, and nothing for an empty slot.
    Element MakeDrawing(const Place& place) const;

private:
    struct SlotPicture {
        std::set<std::string> slots;
        /// As the SVG has it: y down.
        Rect viewBox;
        /// Applied once to all pictures that share it, which costs far less than once to each.
        std::string filter;
        Element svg;
    };

    SlotPicture ReadPicture(Element svg, const Element& drawing) const;

    std::set<std::string> slots;
    Parameters colors;
    std::vector<SlotPicture> pictures;
};

}  // namespace selvarn::packer
