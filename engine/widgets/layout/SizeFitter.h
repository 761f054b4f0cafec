#pragma once

#include "engine/base/Enum.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {

SELVARN_ENUM(Fit, None, Width, Height, Both);

/// Sizes its node to its content (`Layout::PreferredSize`), about its pivot. A row, a column or a grid has this built
/// in, as a field of the same name.
///
/// Fields: `fit` (width, height or both; height by default).
class SizeFitter : public LayoutController {
public:
    explicit SizeFitter(Fit fit = Fit::Height) : fit(fit) {}

    void SetFit(Fit value);
    bool Fits(Axis axis) const;
    void Apply(Axis axis);

    void DeclareFields(Fields& fields) override;

private:
    Fit fit;
};

}  // namespace selvarn
