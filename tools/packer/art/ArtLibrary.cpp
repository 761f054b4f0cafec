/*
 * Turns SVG trees into pictures that are ready to render. AddDrawing and AddDefinitions fill the
 * library first, and each Draw then works on a copy of a tree. Expand fills in parameters, drops
 * what its condition rules out and replaces each include by a group, for which Include calls
 * Instantiate and so Expand again, one level deeper. Finish adds the shared definitions that are
 * referred to, resolves the colours, and works out the size in pixels.
 */
#include "tools/packer/art/ArtLibrary.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Strings.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/PlacementText.h"
#include "tools/packer/source/Palette.h"

namespace selvarn::packer {
namespace {

// A tree given to Draw has depth 0 and each include adds 1, so 16 nested includes still work and
// the next is taken for a cycle.
constexpr int kMaxIncludeDepth = 16;
/// Pixels to a canvas unit, of which a window of 1920 x 1080 shows 1.44.
constexpr std::string_view kUsualScale = "1.5";
/// In canvas units. A picture with a longer side has one pixel to each.
constexpr float kLargeSide = 1024;
constexpr std::string_view kDefaultFont = "LXGW WenKai";

/// What an `<include>` passes to its group, unless the drawing has a parameter of that name.
constexpr std::string_view kGroupAttributes[] = {"transform", "opacity", "filter", "clip-path", "mask", "id"};

// The parameters are already filled in here, so "big = big" is met and "big=small" is not. Without
// a sign, an empty text, "0" and "false" are not met and others are.
bool IsMet(std::string_view condition) {
    if (const std::size_t sign = condition.find('='); sign != condition.npos) {
        return Trim(condition.substr(0, sign)) == Trim(condition.substr(sign + 1));
    }
    return !condition.empty() && condition != "0" && condition != "false";
}

// The defaults also say which parameters exist, as Instantiate refuses any other. Of two defaults
// for a name the later counts.
Parameters ReadDefaults(const Element& svg) {
    Parameters defaults;
    for (const Element& child : svg.children) {
        if (child.tag != "params") continue;
        for (const auto& [name, value] : child.attributes) defaults[name] = value;
    }
    return defaults;
}

/// The ids that a tree defines, and those that it refers to with the place of a reference.
struct Links {
    void Collect(const Element& element) {
        for (const auto& [name, value] : element.attributes) {
            if (name == "id") defined.insert(value);
            if (name.ends_with("href") && value.starts_with('#')) used.emplace_back(value.substr(1), element.place);
            // One value may hold several. In "url(#glow)" the search stops at 0, the id starts at
            // 5 and ends before the bracket at 9.
            for (std::size_t at = 0; (at = value.find("url(#", at)) != value.npos;) {
                at += std::string_view("url(#").size();
                used.emplace_back(value.substr(at, value.find(')', at) - at), element.place);
            }
        }
        for (const Element& child : element.children) Collect(child);
    }

    std::set<std::string> defined;
    std::vector<std::pair<std::string, Place>> used;
};

/// Gives the ids that an included drawing defines a prefix, so that two copies of it don't share a gradient.
void PrefixIds(Element& element, const std::set<std::string>& ids, const std::string& prefix) {
    for (auto& [name, value] : element.attributes) {
        if (name == "id") value.insert(0, prefix);
        // References to ids outside the set stay as they are, so that BringInDefinitions still
        // finds the shared definitions.
        if (name.ends_with("href") && value.starts_with('#') && ids.contains(value.substr(1))) value.insert(1, prefix);
        if (!Contains(value, "url(#")) continue;
        for (const std::string& id : ids) value = ReplaceAll(value, "url(#" + id + ')', "url(#" + prefix + id + ')');
    }
    for (Element& child : element.children) PrefixIds(child, ids, prefix);
}

float ReadLength(std::string_view name, std::string_view text) {
    const std::optional<float> length = ParseFloat(text);
    if (!length || *length <= 0) throw Error("the {} must be a number above 0, not \"{}\"", name, text);
    return *length;
}

std::array<float, 4> ReadBorder(std::string_view text, float width, float height) {
    const auto [low, high] = ParseCorners(text);
    if (std::min({low.x, low.y, high.x, high.y}) < 0) throw Error("\"{}\" is no border", text);
    if (low.x + high.x > width || low.y + high.y > height) throw Error("the border is wider than the picture");
    return {low.x, low.y, high.x, high.y};
}

}  // namespace

bool ArtLibrary::IsDrawing(const Element& svg) { return std::ranges::count(svg.children, "params", &Element::tag) > 0; }

void ArtLibrary::AddDrawing(const std::string& name, Element svg) { drawings.emplace(name, std::move(svg)); }

void ArtLibrary::AddDefinitions(const Element& svg) {
    for (const Element& defs : svg.children) {
        if (defs.tag != "defs") continue;
        for (const Element& definition : defs.children) {
            const std::string* id = definition.Find("id");
            if (id && !definitions.emplace(*id, definition).second) {
                throw ContentError(definition.place, "#{} is already defined at {}", *id,
                                   definitions.at(*id).place.ToString());
            }
        }
    }
}

Parameters ArtLibrary::GetDefaults(const std::string& drawing, const Place& user) const {
    return ReadDefaults(Find(drawing, user));
}

Picture ArtLibrary::Draw(const std::string& drawing, const Parameters& values, const Place& user) const {
    return Finish(Instantiate(drawing, values, user, 0), user);
}

Picture ArtLibrary::Draw(const Element& svg) const {
    Element expanded = svg;
    Expand(expanded, {}, 0);
    return Finish(std::move(expanded), svg.place);
}

const Element& ArtLibrary::Find(const std::string& drawing, const Place& user) const {
    const std::size_t count = drawings.count(drawing);
    if (count != 1) throw ContentError(user, "there is {} drawing {}", count ? "more than one" : "no", drawing);
    return drawings.find(drawing)->second;
}

Element ArtLibrary::Instantiate(const std::string& drawing, const Parameters& values, const Place& user,
                                int depth) const {
    if (depth > kMaxIncludeDepth) throw ContentError(user, "the drawing {} includes itself", drawing);
    Element svg = Find(drawing, user);
    Parameters parameters = ReadDefaults(svg);
    for (const auto& [name, value] : values) {
        if (!parameters.contains(name)) throw ContentError(user, "the drawing {} has no parameter {}", drawing, name);
        At(user, [&] { palette.Resolve(value); });  // A misspelt colour is the user's mistake, not the drawing's.
        parameters[name] = value;
    }
    std::erase_if(svg.children, [](const Element& child) { return child.tag == "params"; });
    Expand(svg, parameters, depth);
    return svg;
}

void ArtLibrary::Expand(Element& element, const Parameters& parameters, int depth) const {
    if (element.tag == "style") return;  // Its braces are its own.
    FillIn(element, parameters);
    // Done before the children are expanded, so an include that is ruled out is not followed, and
    // a drawing may include itself under a condition that ends.
    std::erase_if(element.children, [&](const Element& child) {
        return At(child.place, [&] { return !IsMet(FillIn(child.Get("if", "true"), parameters)); });
    });
    for (Element& child : element.children) {
        // Taken off so that it is neither written out nor passed to an included drawing as a
        // parameter.
        child.Take("if");
        // Comes before Include, so that an include's attributes have the outer values when they
        // are passed on. The group that replaces it is not expanded again, since Instantiate did
        // that with the drawing's own parameters.
        Expand(child, parameters, depth);
        if (child.tag == "include") child = Include(std::move(child), depth + 1);
    }
}

Element ArtLibrary::Include(Element include, int depth) const {
    const std::string drawing = include.Require("drawing");
    include.Take("drawing");
    const Parameters defaults = GetDefaults(drawing, include.place);

    Element group{.tag = "g", .place = include.place};
    Parameters values;
    for (const auto& [name, value] : include.attributes) {
        // With a drawing that has only the parameter size, size="3" goes to the drawing and
        // opacity="0.5" to the group. Any other name goes to the drawing too, where Instantiate
        // throws for it.
        if (!defaults.contains(name) && std::ranges::count(kGroupAttributes, name)) {
            group.Set(name, value);
        } else {
            values[name] = value;
        }
    }

    Element body = Instantiate(drawing, values, include.place, depth);
    for (const char* name : {"width", "height", "viewBox", "border", "scale", "xmlns", "xmlns:xlink"}) body.Take(name);
    body.tag = "g";
    Links links;
    links.Collect(body);
    // The hash comes from the expanded content, so the same input gives the same ids in every run,
    // and a copy with other values gets others. It may start with a digit, which an XML id may
    // not, hence the letter.
    if (!links.defined.empty()) PrefixIds(body, links.defined, 'i' + Recipe::KeyOf("ids", body.Write()).substr(0, 8));
    group.children.push_back(std::move(body));
    return group;
}

// Only what is used, so that a change to one filter renders only the pictures that have it.
void ArtLibrary::BringInDefinitions(Element& svg) const {
    Links links;
    links.Collect(svg);
    Element defs{.tag = "defs", .place = svg.place};
    // Goes by index because Collect adds what a definition itself refers to while the loop runs.
    // It also adds the definition's id to those defined, so a second reference, or a circle of
    // them, brings in no further copy.
    for (std::size_t i = 0; i < links.used.size(); ++i) {
        // Copies, as the entries may move when the list grows.
        const auto [id, place] = links.used[i];
        if (links.defined.contains(id)) continue;
        const auto definition = definitions.find(id);
        if (definition == definitions.end()) throw ContentError(place, "nothing defines #{}", id);
        Element& copy = defs.children.emplace_back(definition->second);
        Expand(copy, {}, 0);
        links.Collect(copy);
    }
    if (!defs.children.empty()) svg.children.insert(svg.children.begin(), std::move(defs));
}

Picture ArtLibrary::Finish(Element svg, const Place& user) const {
    if (svg.tag != "svg") throw ContentError(svg.place, "the root of a picture is <svg>");
    // Comes before the colours are resolved, so that those in the definitions are resolved too.
    BringInDefinitions(svg);
    palette.Resolve(svg);
    return At(svg.place, [&] {
        const float width = ReadLength("width", svg.Require("width"));
        const float height = ReadLength("height", svg.Require("height"));
        // Without a scale of its own, a picture of 200 x 100 gets 300 x 150 pixels, while 1600 x
        // 900 stays as it is. Scale and border are taken off the root because they are not SVG
        // attributes.
        const float scale =
            ReadLength("scale", svg.Take("scale", std::max(width, height) > kLargeSide ? "1" : kUsualScale));
        if (std::max(width, height) * scale > Texture::kMaxSide) {
            throw Error("a side has over {} pixels", Texture::kMaxSide);
        }
        const auto border = ReadBorder(svg.Take("border", "0"), width, height);

        svg.Set("xmlns", "http://www.w3.org/2000/svg");
        svg.Set("xmlns:xlink", "http://www.w3.org/1999/xlink");
        svg.Set("font-family", svg.Get("font-family", kDefaultFont));
        const auto pixels = [scale](float length) {
            // A side of 0.3 at a scale of 1.5 rounds to 0, but a picture has at least one pixel.
            return std::max(1, static_cast<int>(std::lround(length * scale)));
        };
        return Picture{svg.Write(), user, pixels(width), pixels(height), scale, border};
    });
}

}  // namespace selvarn::packer
