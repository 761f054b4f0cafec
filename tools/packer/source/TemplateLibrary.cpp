/*
 * Expands a template into a tree with its includes, styles, defaults and overrides worked in.
 * Styles and pieces must be added first, because they are looked up by name during Expand.
 * MakeNode lays layers over one node; Overlay goes on to OverlayChildren, which calls MakeNode
 * again for new children. A later layer wins, so the order of these calls decides the result.
 * Defaults stay in the tree as children while it is built and are removed at the end.
 */
#include "tools/packer/source/TemplateLibrary.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/scene/Fields.h"

namespace selvarn::packer {
namespace {

constexpr std::string_view kDefaults = "defaults";

// Looks only at the first `count` children, so a caller can leave out those that it has just
// added. A defaults element is no match even when it has a name.
Element* FindChild(Element& parent, std::string_view name, std::size_t count) {
    const auto end = parent.children.begin() + static_cast<std::ptrdiff_t>(count);
    const auto found = std::find_if(parent.children.begin(), end, [name](const Element& child) {
        return child.tag != kDefaults && child.Find("name") && *child.Find("name") == name;
    });
    return found == end ? nullptr : &*found;
}

/// At a path from `root` or, failing that, from any node below it.
Element* FindDescendant(Element& root, std::string_view path) {
    // The whole path is tried from here first, then from the children in order, depth first.
    Element* found = &root;
    for (const std::string_view name : SplitViews(path, "/")) {
        if (found) found = FindChild(*found, name, found->children.size());
    }
    for (auto child = root.children.begin(); !found && child != root.children.end(); ++child) {
        found = FindDescendant(*child, path);
    }
    return found;
}

void RemoveDefaults(Element& tree) {
    std::erase_if(tree.children, [](const Element& child) { return child.tag == kDefaults; });
    for (Element& child : tree.children) RemoveDefaults(child);
}

}  // namespace

/// Builds each node by laying one element after another over it: its piece, its parent's defaults, its styles, itself.
class TemplateLibrary::Expander {
public:
    explicit Expander(const TemplateLibrary& library) : library(library) {}

    // `parent` is the node under construction, not its source. Defaults from earlier layers
    // therefore count too, while those that stand after this child in its own layer do not yet.
    Element MakeNode(const Element& source, const Element* parent) {
        Element node = source.tag == "include" ? Include(source) : Element{.tag = source.tag, .place = source.place};
        if (parent && source.tag != "include") {
            for (const Element& defaults : parent->children) {
                if (defaults.tag == kDefaults && defaults.Require("for") == node.tag) Overlay(node, defaults, "for");
            }
        }
        Overlay(node, source, source.tag == "include" ? "piece" : "");
        return node;
    }

private:
    Element Include(const Element& include) {
        const std::string& name = include.Require("piece");
        const std::size_t count = library.pieces.count(name);
        if (count != 1) throw ContentError(include.place, "there is {} piece {}", count ? "more than one" : "no", name);
        Enter("the piece " + name, include.place);
        Element node = MakeNode(library.pieces.find(name)->second, nullptr);
        open.pop_back();
        // The include's own attributes are laid on after this, so a name given there still wins.
        if (!node.Find("name")) node.Set("name", name);
        node.place = include.place;
        return node;
    }

    /// `selector` is the attribute that only says what `layer` is or where it belongs.
    void Overlay(Element& node, const Element& layer, std::string_view selector) {
        // Styles go first, so that the layer's own attributes win. With a style of color="red"
        // with="a" and a layer of color="blue" with="b", the node gets color="blue" and with="a
        // b": `with` adds up, the others replace.
        const std::string styleNames = layer.Get("style");
        for (const std::string_view name : SplitFieldList(styleNames)) ApplyStyle(node, std::string(name), layer.place);
        for (const auto& [name, value] : layer.attributes) {
            if (name == "style" || name == selector) continue;
            node.Set(name, name == "with" && node.Find(name) ? node.Get(name) + ' ' + value : value);
        }
        OverlayChildren(node, layer);
    }

    // A style may name further styles, since Overlay reads its `style` attribute as well. Its
    // `name` is left out, or it would rename the node.
    void ApplyStyle(Element& node, const std::string& name, const Place& place) {
        const auto style = library.styles.find(name);
        if (style == library.styles.end()) throw ContentError(place, "there is no style {}", name);
        Enter("the style " + name, place);
        Overlay(node, style->second, "name");
        open.pop_back();
    }

    void OverlayChildren(Element& node, const Element& layer) {
        // New text replaces the old. This has to come before `inherited` is counted, as it
        // shortens the list.
        if (std::ranges::any_of(layer.children, &Element::IsText))
            std::erase_if(node.children, std::mem_fn(&Element::IsText));
        // Only what was there before can be overridden: one element may well have several children of one name.
        const std::size_t inherited = node.children.size();
        for (const Element& child : layer.children) {
            Element* namesake = child.Find("name") ? FindChild(node, child.Get("name"), inherited) : nullptr;
            // These are copied as they stand, without expansion, and do not merge with a namesake.
            if (child.IsText() || child.tag == kDefaults || child.tag == "component") {
                node.children.push_back(child);
            } else if (child.tag == "set") {
                Element* target = FindDescendant(node, child.Require("node"));
                if (!target) throw ContentError(child.place, "there is no node {} to set", child.Get("node"));
                Override(*target, child, "node");
            } else if (namesake && child.tag == "include") {
                *namesake = MakeNode(child, &node);
            } else if (namesake) {
                // The tag `node` keeps the tag that is there. The override is merged into the
                // namesake, whereas an include of the same name replaces it whole.
                if (child.tag != "node") namesake->tag = child.tag;
                Override(*namesake, child, "");
            } else {
                Element made = MakeNode(child, &node);
                node.children.push_back(std::move(made));
            }
        }
    }

    void Override(Element& node, const Element& layer, std::string_view selector) {
        node.place = layer.place;
        Overlay(node, layer, selector);
    }

    // Stops endless recursion. The caller pops the entry when it is done, so only nesting is an
    // error, not using one style twice in a row.
    void Enter(std::string what, const Place& place) {
        if (std::ranges::count(open, what)) throw ContentError(place, "{} contains itself", what);
        open.push_back(std::move(what));
    }

    const TemplateLibrary& library;
    std::vector<std::string> open;  // The styles and pieces that are being worked in.
};

void TemplateLibrary::AddStyle(Element style) {
    // A copy, because `style` is moved from while the name serves as its key.
    const std::string name = style.Require("name");
    if (const auto known = styles.find(name); known != styles.end()) {
        throw ContentError(style.place, "the style {} is already defined at {}", name, known->second.place.ToString());
    }
    styles.emplace(name, std::move(style));
}

void TemplateLibrary::AddPiece(const std::string& name, Element root) { pieces.emplace(name, std::move(root)); }

Element TemplateLibrary::Expand(const Element& root) const {
    Element tree = Expander(*this).MakeNode(root, nullptr);
    RemoveDefaults(tree);
    return tree;
}

}  // namespace selvarn::packer
