#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The popup of a lost battle.
class MapBattleLoserUICtr : public KUIPanel {
public:
    static void Open();
};

}  // namespace selvarn
