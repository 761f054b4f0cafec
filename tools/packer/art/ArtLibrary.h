#pragma once

#include <map>
#include <set>
#include <string>

#include "tools/packer/art/Parameters.h"
#include "tools/packer/art/Picture.h"
#include "tools/packer/source/Element.h"

namespace selvarn::packer {

class Palette;

/// The drawings and the shared definitions from which pictures are made.
class ArtLibrary {
public:
    explicit ArtLibrary(const Palette& palette) : palette(palette) {}

    /// Whether the SVG has a `<params>` element.
    static bool IsDrawing(const Element& svg);

    /// Makes the SVG known to sheets and includes. Those of different bundles may share a name, as long as nobody
    /// uses it.
    void AddDrawing(const std::string& name, Element svg);
    /// Makes what has an id in its `<defs>` available to every picture.
    void AddDefinitions(const Element& svg);

    /// The parameters of a drawing with their defaults. `user` is blamed when there is no such drawing.
    Parameters GetDefaults(const std::string& drawing, const Place& user) const;

    /// A drawing with the given values, all of which must be its parameters.
    Picture Draw(const std::string& drawing, const Parameters& values, const Place& user) const;
    /// An SVG that stands for itself.
    Picture Draw(const Element& svg) const;

private:
    const Element& Find(const std::string& drawing, const Place& user) const;
    Element Instantiate(const std::string& drawing, const Parameters& values, const Place& user, int depth) const;
    void Expand(Element& element, const Parameters& parameters, int depth) const;
    Element Include(Element include, int depth) const;
    void BringInDefinitions(Element& svg) const;
    Picture Finish(Element svg, const Place& user) const;

    const Palette& palette;
    std::multimap<std::string, Element> drawings;
    std::map<std::string, Element> definitions;  // By id.
};

}  // namespace selvarn::packer
