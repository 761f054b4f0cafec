#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/packer/source/Element.h"

namespace selvarn::packer {

/// The styles and pieces that templates are made from.
class TemplateLibrary {
public:
    /// Takes a `<style name>` element.
    void AddStyle(Element style);
    /// Templates of different bundles may share a name; only including such a one is an error.
    void AddPiece(const std::string& name, Element root);

    /// The tree with every style, include and override worked in.
    Element Expand(const Element& root) const;

private:
    class Expander;

    std::map<std::string, Element> styles;
    std::multimap<std::string, Element> pieces;
};

}  // namespace selvarn::packer
