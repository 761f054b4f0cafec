#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The travel view, in which the team walks from event to event.
class DreamlandUICtr : public KUIPanel {
public:
    /// The parent of the walking figures.
    Ref<Node> GetSkelParent() const;
};

}  // namespace selvarn
