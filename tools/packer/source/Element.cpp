/*
 * Reads XML into a tree of elements that know their file and line, and writes such a tree back as
 * XML. Reader lets pugixml parse the text, then copies the nodes depth first, turning each node's
 * offset into a line as it goes. Write can also list the place of each element in the order of its
 * output lines, so that a line of the output leads back to the source.
 */
#include "tools/packer/source/Element.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/base/LineCounter.h"
#include "engine/platform/Files.h"

namespace selvarn::packer {
namespace {

// Convert and Append call themselves for each level, so this also bounds how much stack a file can
// take.
constexpr int kMaxElementDepth = 64;

class Reader {
public:
    // Only a view of the text is kept, which must outlive the reader.
    Reader(std::string_view xml, const std::string& fileName) : xml(xml), place{fileName, 1} {}

    Element Read() {
        pugi::xml_document document;
        // With the default options pugixml drops comments, declarations and text that is only
        // whitespace, so these never become children.
        const auto result = document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
        if (!result) throw ContentError(AdvanceTo(result.offset), "{}", result.description());
        Element root = Convert(document.document_element(), 1);
        // Looked for after the root is converted, so that offsets still reach the line counter in
        // the order of the text.
        if (const pugi::xml_node second = document.document_element().next_sibling()) {
            throw ContentError(AdvanceTo(second.offset_debug()), "a file has only one root element");
        }
        return root;
    }

private:
    Element Convert(pugi::xml_node node, int depth) {
        // A run of text has no name in pugixml, which leaves the tag empty and makes IsText true.
        Element element{.tag = node.name(), .text = node.value(), .place = AdvanceTo(node.offset_debug())};
        if (depth > kMaxElementDepth)
            throw ContentError(place, "the elements are nested more than {} deep", kMaxElementDepth);
        for (const pugi::xml_attribute attribute : node.attributes()) {
            // Pugixml accepts repeated attributes, of which Find would only see the first. `place`
            // is still this element's here, as the children that move it on come later.
            if (element.Find(attribute.name())) throw ContentError(place, "{} is given twice", attribute.name());
            element.attributes.push_back({attribute.name(), attribute.value()});
        }
        for (const pugi::xml_node child : node.children()) element.children.push_back(Convert(child, depth + 1));
        return element;
    }

    const Place& AdvanceTo(std::ptrdiff_t offset) {
        place.line = lines.AdvanceTo(offset);
        return place;
    }

    std::string_view xml;
    // Must stay below `xml`, from which it is initialised.
    LineCounter lines{xml};
    Place place;
};

void AppendEscaped(std::string& xml, std::string_view text) {
    for (const char character : text) {
        if (std::string_view("<>&\"\n\r\t").find(character) == std::string_view::npos) {
            xml += character;
        } else {
            // A newline becomes &#10;. Written raw in an attribute it would be read back as a
            // space, and it would upset the line count that Write promises for `places`.
            xml += fmt::format("&#{};", static_cast<int>(character));
        }
    }
}

void Append(std::string& xml, const Element& element, std::vector<Place>* places) {
    if (element.IsText()) return AppendEscaped(xml, element.text);
    if (places) {
        if (!places->empty()) xml += '\n';
        places->push_back(element.place);
    }
    xml += '<' + element.tag;
    for (const auto& [name, value] : element.attributes) {
        xml += ' ' + name + "=\"";
        AppendEscaped(xml, value);
        xml += '"';
    }
    if (element.children.empty()) {
        xml += "/>";
        return;
    }
    xml += '>';
    for (const Element& child : element.children) Append(xml, child, places);
    xml += "</" + element.tag + '>';
}

}  // namespace

// The text from ReadFile lives until the end of this statement, which is as long as the reader
// needs it.
Element Element::Read(const std::filesystem::path& file) { return Reader(ReadFile(file), file.string()).Read(); }

// The pointer goes into `attributes` and is good only until that list changes. The same holds for
// the reference that Require returns.
const std::string* Element::Find(std::string_view name) const {
    const auto found = std::ranges::find(attributes, name, &Attribute::name);
    return found == attributes.end() ? nullptr : &found->value;
}

std::string Element::Get(std::string_view name, std::string_view fallback) const {
    const std::string* value = Find(name);
    return value ? *value : std::string(fallback);
}

const std::string& Element::Require(std::string_view name) const {
    const std::string* value = Find(name);
    if (!value) throw ContentError(place, "<{}> needs the attribute {}", tag, name);
    return *value;
}

// An existing attribute keeps its position, and a new one goes last.
void Element::Set(std::string_view name, std::string value) {
    const auto found = std::ranges::find(attributes, name, &Attribute::name);
    if (found == attributes.end()) {
        attributes.push_back({std::string(name), std::move(value)});
    } else {
        found->value = std::move(value);
    }
}

std::string Element::Take(std::string_view name, std::string_view fallback) {
    // Copied before the attribute is erased. When there is none, nothing is erased and the
    // fallback is returned.
    std::string value = Get(name, fallback);
    std::erase_if(attributes, [name](const Attribute& attribute) { return attribute.name == name; });
    return value;
}

std::string Element::Write(std::vector<Place>* places) const {
    std::string xml;
    Append(xml, *this, places);
    return xml;
}

}  // namespace selvarn::packer
