#pragma once

#include "client/tables/BattleEnums.h"
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;
class BattleInitData;
class BattleZhenFaCtr;
class Buff;
class CardModel;
class ICardView;
class JsonCardModel;
class Node;

/// How a health bar takes its new length.
enum class BarMove { Slide, Jump };

/// All that the rules of a battle know of its screen. They tell it what has happened, and it moves the battle on at the
/// pace of its animations: the operations that must be answered say so. `isLeft` means the player's side.
class IBattleScreen {
public:
    virtual ~IBattleScreen() = default;

    /// The layer of both sides' figures.
    virtual Ref<Node> GetActorParent() const = 0;
    /// The rows that the enemy's intent takes up over its head.
    virtual int GetActionHeight() const = 0;

    // The phases.

    /// Answered, after any opening animation, with `DreamBattleMng::RealStart`.
    virtual void InitBattleInfo(const Shared<BattleInitData>& data) = 0;
    virtual void LeftBattleStart() = 0;
    virtual void RightBattleStart() = 0;
    virtual void LeftStartRound(bool isFirst) = 0;
    /// The player may act.
    virtual void LeftCtr() = 0;
    virtual void LeftEndRound() = 0;
    /// The banner of the side that acts next. Answered with `finish`, on a later frame.
    virtual void StartRoundAnim(bool isLeft, Action<> finish) = 0;
    virtual void RightStartRound() = 0;
    virtual void RightPlayCard() = 0;
    virtual void RightEndRound() = 0;
    virtual void LeftReviving() = 0;
    /// The player has lost for good.
    virtual void ShowDefeat() = 0;
    /// When it is the player who escapes, this comes after `EndUIInfo`, and the sides are gone.
    virtual void Escaping() = 0;
    virtual void EndUIInfo() = 0;

    // Numbers.

    /// Moves the health that is shown. When that is 0 and the real health is below 1, it is answered at once with
    /// `DreamBattleMng::ActorDead`: the rules never notice a death by themselves.
    virtual void OpUserHp(int hp, bool isLeft, BarMove move) = 0;
    /// Also sets the health shown to the real one.
    virtual void UpdateAllUIInfo(BarMove move) = 0;
    /// Energy, attack, defence, armour, the hand's faces and the enemy's intent.
    virtual void UpdateUserNormalInfo() = 0;
    virtual void UpdatePowerInfo() = 0;
    /// The faces of the player's hand.
    virtual void UpdateCardNumInfo() = 0;
    /// The enemy's intent.
    virtual void UpdateAITopNum() = 0;
    /// The last hit of an action has been shown.
    virtual void OnePlayCardEnd(const Ref<BattleActorCtr>& side, bool isPlayCard) = 0;

    // Cards on their way. A `view` may be none.

    virtual void StartPlayCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card,
                               const Ref<ICardView>& view, bool needRemove, bool enterWait) = 0;
    virtual void AddCardAnim(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) = 0;
    virtual void GiveupCardAnim(const Ref<BattleActorCtr>& side, const Ref<ICardView>& view, bool remove) = 0;
    virtual void AddTrapAnim(bool isLeft, const Shared<JsonCardModel>& card) = 0;
    virtual void ShuffleCard(bool normal) = 0;
    /// The card of a formation leaves the field.
    virtual void AddZhenFaAnim(const Shared<BattleZhenFaCtr>& formation) = 0;

    // The strips: of formations, counters and summons ("BuffCard"), and of buffs.

    virtual void UpdateTopBuffCard(bool isLeft) = 0;
    virtual void AddTopBuffCardAnim(bool isLeft, const Shared<JsonCardModel>& card) = 0;
    virtual void UpdateTopBuffInfo(bool isLeft) = 0;
    /// `real` is false for a buff that was merged into one already there.
    virtual void AddTopBuffInfo(bool isLeft, const Shared<Buff>& buff, bool real) = 0;

    // Choices. The screen applies what the player picks, on a later frame.

    /// Among the cards of that type in the hand; 0 is any.
    virtual void PlayerStartSelectCard(eSelectCardType type, int cardType) = 0;
    virtual void PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) = 0;
    /// The count that a formation starts from. Answered with the side's `AddZhenFa`.
    virtual void OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) = 0;
};

}  // namespace selvarn
