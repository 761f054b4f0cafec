#pragma once

#include <array>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonCardModel;
class JsonPlayerModel;
class JsonSteleModel;
class PlayerBag;

/// The account's cards, and the stele on which they grow.
class PlayerCards {
public:
    /// The milestones of the star total. The first opens robot mode.
    static constexpr std::array<int, 3> allNum = {150, 300, 450};

    /// A card that is owned already keeps its record.
    void AddCard(Shared<JsonCardModel> card);
    bool IsHaveCard(int cardId) const;
    Shared<JsonCardModel> GetCard(int cardId) const;
    std::vector<Shared<JsonCardModel>> GetCards() const;
    /// The stars of all cards together; 0 before the first login.
    int GetNowStarNum() const;

    /// The card's fragments in the bag.
    int GetItemNum(int cardId) const;
    /// Those beyond what the remaining stars will take; negative for too few, and 0 when the card is not owned.
    int CardItemIsEnough(int cardId) const;
    /// Whether they raise the card, which need not be owned, by a star.
    bool CanUpgradeStar(const JsonCardModel& card) const;

    void UpdateSteleInfo(OrderedMap<int, Shared<JsonSteleModel>> steles, int studyLimit);

private:
    friend class GamePlayerMng;
    PlayerCards(const Shared<JsonPlayerModel>& record, const PlayerBag& bag);

    const Shared<JsonPlayerModel>& model;
    const PlayerBag& bag;
};

}  // namespace selvarn
