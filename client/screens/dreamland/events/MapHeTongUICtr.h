#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

class CardModel;

/// The contract, which asks for one card or one piece of equipment. The player hands it over now, or takes the contract
/// along as the run's task; the task's marker on the map opens this screen again.
class MapHeTongUICtr : public MapEventUICtr {
public:
    /// An account's first contract brings the item that opens the bounty board.
    void WordAnimEnd() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

    /// Whether the run holds what is wanted.
    bool IsFinshHeTong() const;
    /// The copy to give up: one that is not upgraded if there is one, and of those the highest star. None of none.
    static Shared<CardModel> SelectSuitCard(const std::vector<Shared<CardModel>>& cards);

private:
    static constexpr int kNotWanted = -1;

    Option RollWanted();
    void ReadWanted(MapEventSelectData& wanted);
    void GiveEquip();
    void GiveCard();
    void FinshHeTong();
    void CloseEvent();

    int cardId = kNotWanted;
    int equipId = kNotWanted;
};

}  // namespace selvarn
