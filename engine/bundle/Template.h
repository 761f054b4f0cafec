#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Bundle;
class Node;
struct NodePlan;

/// The plan of a tree of nodes, in the language of docs/content.md with its styles and pieces already resolved.
/// It is read once, and can then be made any number of times.
class Template : public Asset {
public:
    /// Throws an error with the line and the reason. The assets that it names are looked for in `bundle` first.
    Template(std::string name, std::string_view xml, const Shared<Bundle>& bundle = {});
    ~Template() override;

    /// Makes the tree as the last child of `parent`, with the placement that the template gives it. Its components
    /// wake when all of them have their fields. When it throws, nothing is left behind.
    Ref<Node> Instantiate(const Ref<Node>& parent = {}) const;

    /// Throws what `Instantiate` would, without waking any component.
    void Check() const;

    /// The bundle that it came from, for as long as anyone holds that.
    Shared<Bundle> GetBundle() const { return bundle.Lock(); }

    /// From now until the engine stops, the labels of all templates pass through `translator`.
    static void SetTranslator(Delegate<std::string(const std::string&)> translator);

private:
    Ref<Node> Build(const Ref<Node>& parent) const;

    std::unique_ptr<const NodePlan> root;
    Weak<Bundle> bundle;
};

}  // namespace selvarn
