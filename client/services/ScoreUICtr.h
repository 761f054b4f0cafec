#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The players' reviews of a hero or a card.
class ScoreUICtr : public KUIPanel {
public:
    static void OpenHero(int heroId);
    static void OpenCard(int cardId);
};

}  // namespace selvarn
