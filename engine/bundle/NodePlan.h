#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// A mistake in a template's text.
class TemplateError : public Error {
public:
    TemplateError(std::string_view templateName, int line, std::string_view reason);

    int line;
    std::string reason;
};

/// One element of a template, as far as it can be understood without making its components.
struct NodePlan {
    struct ComponentPlan {
        std::string className;
        /// Null when no class has that name.
        ComponentFactory factory = nullptr;
        /// The class of the tag, which `className` may have replaced with a subclass.
        ComponentFactory baseFactory = nullptr;
    };

    struct FieldPlan {
        std::string name;
        std::string value;
        /// An index into `components`; without one, the first that has such a field.
        std::optional<std::size_t> component;
        /// Written as the element's text, and so to be translated.
        bool isLabel = false;
    };

    /// Reads a whole template. Throws a `TemplateError`.
    static NodePlan Parse(const std::string& templateName, std::string_view xml);

    int line = 0;
    std::string name;
    std::string tag;
    bool active = true;

    Vec2 anchorMin{0.5f};
    Vec2 anchorMax{0.5f};
    Vec2 pivot{0.5f};
    Vec2 position;
    std::optional<Vec2> size;
    /// The distances from the parent's lower left and upper right corners.
    Vec2 insetMin;
    Vec2 insetMax;
    Vec2 scale{1};
    float rotation = 0;
    /// Gives the node its size when `size` does not.
    std::string sprite;

    std::vector<ComponentPlan> components;
    std::vector<FieldPlan> fields;
    std::vector<NodePlan> children;
};

}  // namespace selvarn
