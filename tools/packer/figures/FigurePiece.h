#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include <boost/json/object.hpp>

#include "tools/packer/source/Element.h"

namespace selvarn::packer {

/// A figure, or something that figures wear: a JSON file, an SVG file, or one of each with the same stem.
class FigurePiece {
public:
    /// Throws for a file of another type, a second one of a type, or one that is not well-formed.
    void Read(const std::filesystem::path& file);

    const boost::json::object& GetJson() const { return json; }
    const std::optional<Element>& GetDrawing() const { return drawing; }
    /// The names under "wear".
    const std::vector<std::string>& GetWorn() const { return worn; }

    /// How many of the keys and indexes of `path` lead somewhere in the JSON.
    std::size_t CountSteps(std::span<const std::string> path) const;
    /// The line to which they lead.
    Place Locate(std::span<const std::string> path) const;

private:
    void ReadJson(const std::filesystem::path& file);

    std::string jsonFile;
    std::string text;
    boost::json::object json;
    std::vector<std::string> worn;
    std::optional<Element> drawing;
};

}  // namespace selvarn::packer
