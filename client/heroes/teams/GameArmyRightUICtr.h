#pragma once

#include <vector>

#include "client/widgets/cards/CardBagUICtr.h"

namespace selvarn {

class ArmyCommon;

/// The main pane of the team screen: one team, above the deck that it starts a run with.
class GameArmyRightUICtr : public CardBagUICtr {
public:
    /// The heroes' own cards, and then the basic deck of the first one's faction. Only owned heroes count.
    static std::vector<Shared<CardModel>> GetStartingDeck(const std::vector<int>& heroIds);

    void Init(bool have) override;

    /// Shows the team at that position, and no team where the account has none.
    void UpdateInfo(int teamIndex);
    /// Shows no team.
    void UpdateInfo();
    /// The hero of each slot; 0 for an empty one.
    std::vector<int> GetHeroIds() const;
    /// `change` is told the slot and the hero that the player chooses for it.
    void SetHeroChange(const Action<int, int>& change);
    void BtnHelpClick();

private:
    Ref<ArmyCommon> common;
    Ref<Button> btnHelp;
};

}  // namespace selvarn
