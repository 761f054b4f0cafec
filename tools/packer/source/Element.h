#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {

/// An XML element, or a run of text, that remembers where it was written however it is copied and merged.
struct Element {
    struct Attribute {
        std::string name;
        std::string value;
    };

    /// The root of a file. Throws when that is not well-formed.
    static Element Read(const std::filesystem::path& file);

    bool IsText() const { return tag.empty(); }

    /// Null when there is no such attribute.
    const std::string* Find(std::string_view name) const;
    std::string Get(std::string_view name, std::string_view fallback = "") const;
    /// Throws when there is none.
    const std::string& Require(std::string_view name) const;
    void Set(std::string_view name, std::string value);
    /// Removes the attribute, and gives what `Get` would have.
    std::string Take(std::string_view name, std::string_view fallback = "");

    /// As XML. With `places`, each element starts a line, and is entered there under that line's number less one.
    std::string Write(std::vector<Place>* places = nullptr) const;

    std::string tag;
    std::vector<Attribute> attributes;
    std::vector<Element> children;
    /// Of a run of text.
    std::string text;
    Place place;
};

}  // namespace selvarn::packer
