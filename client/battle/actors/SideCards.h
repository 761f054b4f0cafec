#pragma once

#include <vector>

#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/actors/SideTopic.h"

namespace selvarn {

/// Where in a pile a card goes.
enum class PileEnd { Bottom, Top };
/// Whether frozen cards are among those that are looked for.
enum class Frozen { Skip, Include };

/// What a newly made card is like.
struct CardGrade {
    bool upgraded = false;
    /// 0 leaves the one that the card is made with.
    int star = 0;
};

/// How a card leaves the hand.
struct CardRemoval {
    /// Its view flies off.
    bool isShown = true;
    /// Fires `NoHandCard` if that was the last card.
    bool mayEmptyHand = false;
    /// Fires `RemoveCard`.
    bool leavesBattle = false;
};

/// The hand, the draw pile and the discard pile of one side of a battle, and how cards move between them.
/// Every move may fire a timing, and what reacts to it may move any card.
class SideCards : public SideTopic {
public:
    // Drawing. Two empty piles give no card; one that a full hand refused is still returned.

    void InitHandCard();
    /// The regular draw, which is not counted as one; or the tutorial's fixed cards.
    void AddHandCardAddGuide(int count);
    /// How a card comes into the hand: quietly, as a draw that is counted and fires `AddHandCard`, or newly made.
    enum class Arrival { Placed, Drawn, Found };
    CardList AddHandCardByCount(int count, Arrival arrival = Arrival::Drawn);
    Shared<JsonCardModel> AddHandCard(Arrival arrival = Arrival::Drawn);
    /// Shuffles the discard pile back when the draw pile has no such card.
    CardList AddHandCardByType(int type, int count);
    /// From the draw pile alone.
    CardList AddHandCardById(int cardId, int count);
    /// Every card of the draw pile that has that power.
    void AddHandCardByEffect(int effect);
    /// While the side carries `EndRoundNow`, the card arrives in silence and none is returned.
    Shared<JsonCardModel> AddHandConCard(Shared<JsonCardModel> card, Arrival arrival);
    /// How buffs change the regular draw.
    int GetExtraCardNum();

    // Making new cards in the hand. An unknown id gives none.

    Shared<JsonCardModel> FindConCardById(int tid, eCardSpeicalType special, const CardGrade& grade = {});
    Shared<JsonCardModel> FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                     const CardGrade& grade = {});
    /// One entry for each id. One that is `BoningUp` is conjured: it leaves the battle when it leaves the hand.
    CardList FindHandCardByIds(const std::vector<int>& ids, eCardSpeicalType special);
    /// Conjured ones.
    CardList FindHandCardById(int cardId, int count);
    /// A random one of the run's card pool.
    Shared<JsonCardModel> FindOneCardByType(int type, eCardSpeicalType special, const CardGrade& grade = {});
    Shared<JsonCardModel> FindOneCardRange(const CardGrade& grade = {});

    // Discarding, and the piles.

    /// Discards random cards.
    void GiveUpCard(int count);
    /// Passes over a card that is being played, or that has left the hand.
    void GiveUpCard(Shared<JsonCardModel> card);
    /// Takes the card out of the hand and puts it nowhere.
    void RemoveHandCard(Shared<JsonCardModel> card, const CardRemoval& removal = {});
    /// On its way into the draw pile a card loses its extras.
    void MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, PileEnd end = PileEnd::Bottom);
    /// Likewise, but the card keeps them.
    void AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, PileEnd end = PileEnd::Bottom);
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
    /// The first `num` that match.
    CardList GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except, Frozen frozen) const;
    CardList GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except, Frozen frozen) const;
    int GetHandTypeCardCount(int type) const;
    int GetPoolCardCount(eCardPoolType type) const;
    /// A copy, top first.
    CardList GetPoolCard(eCardPoolType type) const;
    int GetAllCardsCount() const;

    /// Whether its cards have lost their types, so that none of them matches this one.
    bool IgnoresType(int type) const;

    /// The held cards that watch this timing count it, and passive ones play themselves.
    void HandListTiming(eTimingType timing, eActorType source, const Value& info);

    // Rounds.

    /// Discards the hand, but for the saved cards, and draws the next.
    void RenewHand(int count);
    void ClearCounts();
    /// In this round.
    int GetDiscardNum() const;
    int GetDrawCardNum() const;

private:
    int discardNum = 0;
    int drawCardNum = 0;
    /// The cards that stay in the hand at the end of this round.
    CardList listSave;
    /// The cards whose discard is setting off its reactions, which must not discard them once more.
    CardList beingDiscarded;
    bool announcingShuffle = false;
};

}  // namespace selvarn
