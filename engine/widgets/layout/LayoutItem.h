#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/layout/Spacing.h"

namespace selvarn {

/// Overrides what layouts and size fitters do with its node.
///
/// Fields: `ignore` (the parent's layout leaves it alone), `minSize` and `maxSize` ("width height"; 0 is no limit, and
/// equal limits fix the size), `grow` (its share of the room that is left over along a row or a column).
class LayoutItem : public Component {
public:
    /// The one that counts for the node; null when it has none that is enabled.
    static const LayoutItem* Of(const Node& node);

    bool IsIgnored() const { return ignore; }
    void SetIgnored(bool value);
    float GetGrow() const { return grow; }

    /// The nearest size within the limits.
    float Constrain(float size, Axis axis) const;

    void DeclareFields(Fields& fields) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool ignore = false;
    Vec2 minSize;
    Vec2 maxSize;
    float grow = 0;
};

}  // namespace selvarn
