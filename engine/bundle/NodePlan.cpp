/*
 * Turns a template's XML into a tree of NodePlan values. Parser walks the elements depth first;
 * for each, ReadElement settles the components, then sorts the attributes into the node's own
 * properties and fields for components. Fields may refer to a component by index, which holds
 * because components are only appended. An Error from an attribute gains its name, and ReadTree
 * adds the template and line.
 */
#include "engine/bundle/NodePlan.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/base/LineCounter.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/PlacementText.h"

namespace selvarn {
namespace {

// Bounds the recursion of ReadTree. The root counts as 1, so the 65th level throws.
constexpr int kMaxDepth = 64;
constexpr int kMaxNodes = 20'000;

/// What is drawn or hit on a node whose own component is no graphic.
enum class Ground { Never, WhenAsked, Always };

// What an element name stands for: the component it brings, empty for none, and when a ground is
// added.
struct Tag {
    std::string_view name;
    std::string_view className;
    Ground ground;
};

constexpr Tag kTags[] = {
    {"node", "", Ground::WhenAsked},           {"panel", "", Ground::WhenAsked},
    {"image", "Image", Ground::Never},         {"box", "RawImage", Ground::Never},
    {"hit", "HitArea", Ground::Never},         {"text", "Text", Ground::Never},
    {"figure", "Figure", Ground::Never},       {"particles", "ParticleEmitter", Ground::Never},
    {"canvas", "Canvas", Ground::WhenAsked},   {"button", "Button", Ground::Always},
    {"toggle", "Toggle", Ground::Always},      {"slider", "Slider", Ground::Always},
    {"input", "InputField", Ground::Always},   {"scroll", "ScrollView", Ground::Always},
    {"row", "RowLayout", Ground::WhenAsked},   {"column", "ColumnLayout", Ground::WhenAsked},
    {"grid", "GridLayout", Ground::WhenAsked},
};

// Gives the lower and upper anchor corners. "fill-top" gives (0, 1) and (1, 1), the full width at
// the top; a named point gives the same corner twice; other text goes to ParseCorners.
std::pair<Vec2, Vec2> ReadAnchors(std::string_view text) {
    static const std::pair<std::string_view, Rect> kStretches[] = {
        {"fill", {{0, 0}, {1, 1}}},       {"fill-x", {{0, 0.5f}, {1, 0.5f}}}, {"fill-y", {{0.5f, 0}, {0.5f, 1}}},
        {"fill-top", {{0, 1}, {1, 1}}},   {"fill-bottom", {{0, 0}, {1, 0}}},  {"fill-left", {{0, 0}, {0, 1}}},
        {"fill-right", {{1, 0}, {1, 1}}},
    };
    for (const auto& [name, anchors] : kStretches) {
        if (name == text) return {anchors.min, anchors.max};
    }
    const std::optional<Vec2> point = FindNamedPoint(text);
    return point ? std::pair(*point, *point) : ParseCorners(text);
}

/// False for an attribute that is not about the node itself.
bool ReadNodeAttribute(NodePlan& plan, std::string_view name, std::string_view value) {
    if (name == "name") {
        plan.name = value;
    } else if (name == "tag") {
        plan.tag = value;
    } else if (name == "active") {
        if (value != "true" && value != "false") throw Error("\"{}\" is neither true nor false", value);
        plan.active = value == "true";
    } else if (name == "anchor") {
        std::tie(plan.anchorMin, plan.anchorMax) = ReadAnchors(value);
    } else if (name == "pivot") {
        const std::optional<Vec2> named = FindNamedPoint(value);
        plan.pivot = named ? *named : ParsePoint(value);
    } else if (name == "at") {
        plan.position = ParsePoint(value);
    } else if (name == "size") {
        plan.size = ParsePoint(value);
    } else if (name == "inset") {
        std::tie(plan.insetMin, plan.insetMax) = ParseCorners(value);
    } else if (name == "scale") {
        plan.scale = ParsePoint(value);
    } else if (name == "rotation") {
        plan.rotation = ParseNumber(value);
    } else {
        // ReadComponents has used these already; true keeps them from turning into component
        // fields.
        return name == "class" || name == "with" || name == "controller";
    }
    return true;
}

// Matches a component by its class or by the one its tag normally brings: for a button tag with
// the class BuyButton, "Button" finds it too. Without the test of factory, a name that has none
// would match a component whose baseFactory is null.
std::optional<std::size_t> FindComponent(const NodePlan& plan, std::string_view className) {
    const ComponentFactory factory = ComponentRegistry::Find(className);
    for (std::size_t i = 0; i < plan.components.size(); ++i) {
        const NodePlan::ComponentPlan& component = plan.components[i];
        if (component.className == className || (factory && component.baseFactory == factory)) return i;
    }
    return std::nullopt;
}

/// Gives its index. A class that the node has already is not added again.
std::size_t AddComponent(NodePlan& plan, std::string_view className, std::string_view baseName = "") {
    if (const auto index = FindComponent(plan, className)) return *index;
    plan.components.push_back(
        {std::string(className), ComponentRegistry::Find(className), ComponentRegistry::Find(baseName)});
    return plan.components.size() - 1;
}

// The order fixes the indices: the tag's component, its ground, those of "with", the component
// children, then the controller. As AddComponent reuses what is there, a component child can set
// fields of the tag's own component.
void ReadComponents(NodePlan& plan, pugi::xml_node element) {
    const Tag* tag = std::ranges::find(kTags, std::string_view(element.name()), &Tag::name);
    if (tag == std::end(kTags)) throw Error("there is no tag <{}>", element.name());

    // A class attribute replaces the tag's class, even when empty, which leaves the node without
    // that component.
    const std::string_view className = element.attribute("class") ? element.attribute("class").value() : tag->className;
    if (!className.empty()) AddComponent(plan, className, tag->className);

    // At most one ground is added, and a sprite wins over a color. A plain button gets a HitArea,
    // one with a color a RawImage, one with a sprite an Image; a plain node gets nothing.
    if (tag->ground != Ground::Never && element.attribute("sprite")) {
        AddComponent(plan, "Image");
    } else if (tag->ground != Ground::Never && element.attribute("color")) {
        AddComponent(plan, "RawImage");
    } else if (tag->ground == Ground::Always) {
        AddComponent(plan, "HitArea");
    }

    for (const std::string_view more : SplitFieldList(element.attribute("with").value())) AddComponent(plan, more);
    for (const pugi::xml_node component : element.children("component")) {
        if (!*component.attribute("class").value()) throw Error("a <component> needs a class");
        const std::size_t index = AddComponent(plan, component.attribute("class").value());
        for (const pugi::xml_attribute field : component.attributes()) {
            if (std::string_view(field.name()) != "class") plan.fields.push_back({field.name(), field.value(), index});
        }
    }
    if (*element.attribute("controller").value()) AddComponent(plan, element.attribute("controller").value());
}

// "Image.color" gives the field color with the index of Image; without a point the index stays
// empty. A component that the node lacks throws.
NodePlan::FieldPlan ReadField(const NodePlan& plan, std::string_view name, std::string_view value) {
    const std::size_t point = name.find('.');
    if (point == name.npos) return {std::string(name), std::string(value)};
    const auto index = FindComponent(plan, name.substr(0, point));
    if (!index) throw Error("the node has no {}", name.substr(0, point));
    return {std::string(name.substr(point + 1)), std::string(value), index};
}

void ReadElement(NodePlan& plan, pugi::xml_node element) {
    // Must come first: ReadField can resolve a prefix such as "Image." only once the components
    // are listed.
    ReadComponents(plan, element);
    for (const pugi::xml_attribute attribute : element.attributes()) {
        try {
            if (ReadNodeAttribute(plan, attribute.name(), attribute.value())) continue;
            plan.fields.push_back(ReadField(plan, attribute.name(), attribute.value()));
        } catch (const Error& error) {
            throw Error("{}: {}", attribute.name(), error.what());
        }
    }
    plan.sprite = element.attribute("sprite").value();

    std::string text;
    // Elements have an empty value(), so only text counts. Text split by child elements is joined,
    // and mere blanks add no field.
    for (const pugi::xml_node child : element.children()) text += child.value();
    if (!Trim(text).empty()) plan.fields.push_back({"text", std::string(Trim(text)), std::nullopt, true});
}

// One run over one template. It holds a reference and a view, so what they refer to must outlive
// it; lines is built from xml and has to be declared after it.
class Parser {
public:
    Parser(const std::string& templateName, std::string_view xml) : templateName(templateName), xml(xml) {}

    NodePlan Parse() {
        pugi::xml_document document;
        const auto result = document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
        if (!result) throw TemplateError(templateName, lines.AdvanceTo(result.offset), result.description());
        // "Prefabs/DownApp" gives "DownApp". Without a slash, npos + 1 wraps to 0, which keeps the
        // whole name.
        const std::string_view lastName = std::string_view(templateName).substr(templateName.rfind('/') + 1);
        return ReadTree(document.document_element(), lastName, 1);
    }

private:
    NodePlan ReadTree(pugi::xml_node element, std::string_view defaultName, int depth) {
        NodePlan plan;
        // Taken before the children are read, so the offsets given to the counter grow in document
        // order.
        plan.line = lines.AdvanceTo(element.offset_debug());
        plan.name = defaultName;
        try {
            if (depth > kMaxDepth) throw Error("the nodes are nested more than {} deep", kMaxDepth);
            if (++nodeCount > kMaxNodes) throw Error("there are more than {} nodes", kMaxNodes);
            ReadElement(plan, element);
        } catch (const Error& error) {
            throw TemplateError(templateName, plan.line, error.what());
        }
        // Outside the try, so that a child's TemplateError, which already has its line, is not
        // wrapped again with the parent's.
        for (const pugi::xml_node child : element.children()) {
            if (child.type() != pugi::node_element || std::string_view(child.name()) == "component") continue;
            plan.children.push_back(ReadTree(child, child.name(), depth + 1));
        }
        return plan;
    }

    const std::string& templateName;
    std::string_view xml;
    LineCounter lines{xml};
    int nodeCount = 0;
};

}  // namespace

TemplateError::TemplateError(std::string_view templateName, int line, std::string_view reason)
    : Error("template {}, line {}: {}", templateName, line, reason), line(line), reason(reason) {}

NodePlan NodePlan::Parse(const std::string& templateName, std::string_view xml) {
    return Parser(templateName, xml).Parse();
}

}  // namespace selvarn
