#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The store of top-ups, gift packs, daily offers and skins.
class TopupUICtr : public KUIPanel {
public:
    static void Open(int tab = 0);
    /// Tells the player that his gold leaves do not suffice, and offers the way to the store.
    static void CheckNoEnough();
};

}  // namespace selvarn
