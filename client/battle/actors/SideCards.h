#pragma once

#include <vector>

#include "client/battle/actors/BattleActorModel.h"
#include "engine/scene/Component.h"

namespace selvarn {

class BattleActorCtr;
class BattleCardUICtr;

/// The hand, the draw pile and the discard pile of one side of a battle, and how cards move between them.
/// Every move may fire a timing, and what reacts to it may move any card.
class SideCards : public Component {
public:
    void Init(const Ref<BattleActorCtr>& owner);

    // Drawing. Two empty piles give no card; one that a full hand refused is still returned.

    void InitHandCard();
    /// The regular draw, which is not counted as one; or the tutorial's fixed cards.
    void AddHandCardAddGuide(int count);
    /// With `trigger`, each card counts as drawn and fires `AddHandCard`.
    CardList AddHandCardByCount(int count, bool trigger);
    Shared<JsonCardModel> AddHandCard(bool trigger);
    /// Shuffles the discard pile back when the draw pile has no such card.
    CardList AddHandCardByType(int type, int count);
    /// From the draw pile alone.
    CardList AddHandCardById(int cardId, int count);
    /// Every card of the draw pile that has that power.
    void AddHandCardByEffect(int effect);
    /// How a card comes into the hand: quietly, as a counted draw, or newly made.
    static constexpr int kPlaced = 0;
    static constexpr int kDrawn = 1;
    static constexpr int kFound = 2;
    /// While the side carries `EndRoundNow`, the card arrives in silence and none is returned.
    Shared<JsonCardModel> AddHandConCard(Shared<JsonCardModel> card, int state);
    /// How buffs change the regular draw.
    int GetExtraCardNum();

    // Making new cards in the hand. An unknown id gives none.

    /// As a `star`: the one that the card is made with.
    static constexpr int kOwnStar = -1;
    Shared<JsonCardModel> FindConCardById(int tid, eCardSpeicalType special, bool haveLevel, int star);
    Shared<JsonCardModel> FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                     bool haveLevel);
    /// One entry for each id. `boingUp` makes them conjured: they leave the battle when they leave the hand.
    CardList FindHandCardByIds(const std::vector<int>& ids, bool boingUp);
    CardList FindHandCardById(int cardId, int count);
    /// A random one of the run's card pool.
    Shared<JsonCardModel> FindOneCardByType(int type, eCardSpeicalType special, bool haveLevel);
    Shared<JsonCardModel> FindOneCardRange(bool haveLevel, int star);

    // Discarding, and the piles.

    /// Discards random cards.
    void GiveUpCard(int count);
    /// Passes over a card that is being played, or that has left the hand.
    void GiveUpCard(Shared<JsonCardModel> card, bool triggerGiveUp, bool uiAnim);
    void GiveUpCard(const Ref<BattleCardUICtr>& view, bool triggerGiveUp);
    /// The bits of a `triggerType`: fire `NoHandCard` if that was the last card, and fire `RemoveCard`.
    static constexpr int kFireNothing = 0;
    static constexpr int kFireNoHandCard = 1;
    static constexpr int kFireRemoveCard = 2;
    static constexpr int kFireBoth = kFireNoHandCard | kFireRemoveCard;
    /// Takes the card out of the hand and puts it nowhere.
    void RemoveHandCard(Shared<JsonCardModel> card, bool uiAnim, int triggerType);
    /// To the top if `first`, else to the bottom. On its way into the draw pile a card loses its extras.
    void MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, bool first);
    /// Likewise, but the card keeps them.
    void AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, bool first);
    /// Refills an empty draw pile.
    void CheckPoolZero();
    void MoveCardFromGiveUpToPool();
    /// Shuffles it into the draw pile.
    void AddTrapCard(const Shared<JsonCardModel>& card);
    /// Freezes random cards of the hand.
    void IceCard(int num);
    /// Lets the card stay in the hand at the end of this round.
    void EndRoundSaveHand(const Shared<JsonCardModel>& card);

    // Questions about its cards. A real card is one with an id above 0; a `type` is a type, sub-type or faction, or 0.

    /// The hand itself: copy it before walking it with anything that can fire a timing.
    CardList& GetListHand() const;
    /// Whether the card is in the hand. What one card sets off can take another out before its turn.
    bool Holds(const Shared<JsonCardModel>& card) const;
    int GetListHandCount() const;
    /// The number of real cards.
    int GetListHaneCountNOZero() const;
    /// The real cards that are not being played.
    CardList GetListHandNotPlaying() const;
    CardList GetListHandUnLessCard(const Shared<JsonCardModel>& except) const;
    /// None outside the hand.
    Shared<JsonCardModel> GetHandCardByIndex(int index) const;
    /// As a `num`: all that match.
    static constexpr int kNoLimit = -1;
    /// The first `num` that match. Frozen cards count only with `haveSpecial`.
    CardList GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except, bool haveSpecial) const;
    CardList GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except, bool haveSpecial) const;
    int GetHandTypeCardCount(int type) const;
    int GetPoolCardCount(eCardPoolType type) const;
    /// A copy, top first.
    CardList GetPoolCard(eCardPoolType type) const;
    int GetAllCardsCount() const;

    /// Whether its cards have lost their types, so that none of them matches this one.
    bool IgnoresType(int type) const;

    // Rounds.

    /// Discards the hand, but for the saved cards, and draws the next.
    void RenewHand(int count);
    void ClearCounts();
    /// In this round.
    int GetDiscardNum() const;
    int GetDrawCardNum() const;

private:
    Ref<BattleActorCtr> side;
    int discardNum = 0;
    int drawCardNum = 0;
    /// The cards that stay in the hand at the end of this round.
    CardList listSave;
    /// The cards whose discard is setting off its reactions, which must not discard them once more.
    CardList beingDiscarded;
    bool announcingShuffle = false;
};

}  // namespace selvarn
