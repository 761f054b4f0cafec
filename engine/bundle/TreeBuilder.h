#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fields.h"

namespace selvarn {

struct NodePlan;

/// Makes one tree from a plan, with its components still asleep. A subclass says where the assets come from.
class TreeBuilder : public FieldContext {
public:
    /// A tool that links only the engine knows none of the game's classes, and passes over them and their fields.
    enum class UnknownClasses { Fail, Skip };

    TreeBuilder(std::string templateName, UnknownClasses unknownClasses);

    /// Throws a `TemplateError`, and then leaves nothing behind.
    Ref<Node> Build(const NodePlan& plan, const Ref<Node>& parent);

    Ref<Node> FindNode(std::string_view name) final;

protected:
    virtual std::string Translate(const std::string& label) { return label; }

private:
    struct Made {
        const NodePlan* plan;
        Node* node;
        std::vector<Component*> components;  // One for each of the plan's; null for a skipped class.
    };

    void MakeTree(const NodePlan& plan, const Ref<Node>& parent);
    void Place(Node& node, const NodePlan& plan);
    void SetFields(const Made& target);

    std::string templateName;
    UnknownClasses unknownClasses;
    std::vector<Made> made;  // Parents before their children.
    const Made* current = nullptr;
    int line = 0;
};

}  // namespace selvarn
