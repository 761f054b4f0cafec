/*
 * Collects the pictures for a figure's slots and puts them out in two forms. Add reads them and
 * lets later ones replace earlier ones slot by slot, so the order of calls matters. LayOut then
 * arranges what is left on one sheet and notes where each slot's picture lies, while MakeDrawing
 * makes a drawing with one conditional group per slot.
 */
#include "tools/packer/figures/FigureSheet.h"

#include <algorithm>
#include <cmath>

#include <boost/json.hpp>

#include "engine/base/Strings.h"
#include "engine/scene/Fields.h"

namespace selvarn::packer {
namespace {

/// Clear canvas units around each picture, for what filters and shrinking smear across its edge.
constexpr float kMargin = 4;

Rect ReadViewBox(std::string_view text) {
    std::vector<float> numbers;
    for (const std::string_view word : SplitFieldList(text)) numbers.push_back(ParseFloat(word).value_or(NAN));
    // The sum is NaN if either coordinate is, and the negated comparison refuses NaN along with
    // zero and negative sizes.
    if (numbers.size() != 4 || std::isnan(numbers[0] + numbers[1]) || !(numbers[2] > 0 && numbers[3] > 0)) {
        throw Error("a viewBox is x, y, width and height, not \"{}\"", text);
    }
    return {{numbers[0], numbers[1]}, {numbers[0] + numbers[2], numbers[1] + numbers[3]}};
}

void FillInTree(Element& element, const Parameters& parameters) {
    FillIn(element, parameters);
    for (Element& child : element.children) FillInTree(child, parameters);
}

void SetRect(Element& element, Vec2 corner, Vec2 size) {
    element.Set("x", FormatFloat(corner.x));
    element.Set("y", FormatFloat(corner.y));
    element.Set("width", FormatFloat(size.x));
    element.Set("height", FormatFloat(size.y));
}

boost::json::array ToJson(Vec2 corner, Vec2 size) { return {corner.x, corner.y, size.x, size.y}; }

}  // namespace

FigureSheet::FigureSheet(std::set<std::string> slots, Parameters colors)
    : slots(std::move(slots)), colors(std::move(colors)) {}

void FigureSheet::Add(const Element& drawing) {
    for (const Element& child : drawing.children) {
        SlotPicture picture = At(child.place, [&] { return ReadPicture(child, drawing); });
        // An earlier picture for hat and hair keeps only hair once a new one claims hat. Thus a
        // slot belongs to at most one picture.
        for (SlotPicture& earlier : pictures) {
            for (const std::string& slot : picture.slots) earlier.slots.erase(slot);
        }
        pictures.push_back(std::move(picture));
    }
    std::erase_if(pictures, [](const SlotPicture& picture) { return picture.slots.empty(); });
}

FigureSheet::SlotPicture FigureSheet::ReadPicture(Element svg, const Element& drawing) const {
    if (svg.tag != "svg") throw Error("expected <svg slots=\"...\" viewBox=\"...\">");
    // The picture's own attributes win over those of the drawing. This comes before the colours
    // are filled in, so that inherited values get them too.
    for (const auto& [name, value] : drawing.attributes) {
        if (!svg.Find(name)) svg.Set(name, value);
    }
    FillInTree(svg, colors);

    SlotPicture picture;
    for (const std::string_view slot : SplitFieldList(svg.Require("slots"))) {
        if (!slots.contains(std::string(slot))) throw Error("the figure has no slot {}", slot);
        picture.slots.emplace(slot);
    }
    // The slots are kept in the picture from here on. The viewBox stays in the SVG, because LayOut
    // nests it as an <svg> that needs one.
    svg.Take("slots");
    picture.viewBox = ReadViewBox(svg.Require("viewBox"));
    // Taken off the picture, as LayOut sets it on a whole band instead.
    picture.filter = svg.Take("filter");
    picture.svg = std::move(svg);
    return picture;
}

Element FigureSheet::LayOut(const Place& place, boost::json::object& placements) const {
    std::vector<const SlotPicture*> sorted;
    float area = 0;
    float width = 0;
    for (const SlotPicture& picture : pictures) {
        sorted.push_back(&picture);
        const Vec2 room = picture.viewBox.Size() + 2 * kMargin;
        area += room.x * room.y;
        width = std::max(width, room.x);
    }
    // Aims at a square, but never narrower than the widest picture. Four pictures of 92 by 92 need
    // 100 by 100 each with margins, so the width is 200 and they fill two shelves.
    width = std::ceil(std::max(width, std::sqrt(area)));
    // Equal filters come together, which lets one band hold them all, and within a band the
    // tallest come first, so shelves waste little height.
    std::ranges::stable_sort(
        sorted, {}, [](const SlotPicture* picture) { return std::pair(picture->filter, -picture->viewBox.Size().y); });

    // Shelves from the top down, and a band of shelves for each filter.
    Element sheet{.tag = "svg", .place = place};
    std::vector<Vec2> corners;
    Vec2 next{0};
    float bandTop = 0;
    float height = 0;
    for (const SlotPicture* picture : sorted) {
        // Rounding up keeps the corners on whole units. The sheet's width is rounded up as well,
        // so a picture still fits on an empty shelf.
        const Vec2 room = glm::ceil(picture->viewBox.Size()) + 2 * kMargin;
        const bool startsBand = sheet.children.empty() || sheet.children.back().Get("filter") != picture->filter;
        // A new shelf starts below everything placed so far, so bands never overlap.
        if (startsBand || next.x + room.x > width) next = {0, height};
        if (startsBand) {
            bandTop = height;
            Element& band = sheet.children.emplace_back(Element{.tag = "g", .place = picture->svg.place});
            if (!picture->filter.empty()) band.Set("filter", picture->filter);
            band.children.push_back({.tag = "rect", .attributes = {{"fill-opacity", "0"}}, .place = place});
        }
        corners.push_back(next + kMargin);
        next.x += room.x;
        height = std::max(height, next.y + room.y);

        // The clear rectangle makes the filter cover the whole band.
        Element& band = sheet.children.back();
        // Set again after each picture, because the band may have grown.
        SetRect(band.children.front(), {0, bandTop}, {width, height - bandTop});
        // The size equals that of the viewBox, so the picture is neither stretched nor shrunk.
        SetRect(band.children.emplace_back(picture->svg), corners.back(), picture->viewBox.Size());
    }

    const Vec2 sheetSize{width, height};
    for (std::size_t i = 0; i < sorted.size(); ++i) {
        const Rect& box = sorted[i]->viewBox;
        for (const std::string& slot : sorted[i]->slots) {
            // The box has y pointing up, unlike SVG: a viewBox of 0 10 20 30 gives 0, -40, 20, 30.
            // The uv values are fractions of the sheet and still count from its top: a corner at
            // 4, 4 on a sheet of 200 by 200 gives 0.02, 0.02.
            placements[slot] = {{"box", ToJson({box.min.x, -box.max.y}, box.Size())},
                                {"uv", ToJson(corners[i] / sheetSize, box.Size() / sheetSize)}};
        }
    }
    sheet.Set("width", FormatFloat(width));
    sheet.Set("height", FormatFloat(height));
    return sheet;
}

Element FigureSheet::MakeDrawing(const Place& place) const {
    Element drawing{.tag = "svg", .place = place};
    drawing.children.push_back({.tag = "params", .attributes = {{"slot", ""}}, .place = place});
    for (const SlotPicture& picture : pictures) {
        for (const std::string& slot : picture.slots) {
            // A picture with several slots is copied for each of them. As a plain group without a
            // viewBox it keeps the coordinates in which it was drawn.
            Element& group = drawing.children.emplace_back(picture.svg);
            group.tag = "g";
            group.Take("viewBox");
            // FillIn later replaces the braces: with the value hat, the condition for the slot hat
            // reads "hat=hat".
            group.Set("if", "{slot}=" + slot);
        }
    }
    return drawing;
}

}  // namespace selvarn::packer
