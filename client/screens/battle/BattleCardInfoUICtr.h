#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class BattleActorCtr;
class BattleZhenFaCtr;
class CardUICtr;
class JsonCardModel;

/// The popup with a card's full text.
class BattleCardInfoUICtr : public KUIPanel {
public:
    /// Grows out of a face that is on the screen.
    static Ref<BattleCardInfoUICtr> ShowInfo(const Ref<CardUICtr>& face, int showNext, bool have);
    static Ref<BattleCardInfoUICtr> ShowInfoNormal(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& actor,
                                                   int showNext, bool show, bool newCard, bool have,
                                                   const Shared<BattleZhenFaCtr>& formation);
};

}  // namespace selvarn
