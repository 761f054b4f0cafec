#pragma once

#include <deque>
#include <vector>

#include "client/battle/IBattleScreen.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/scene/Space.h"

namespace selvarn {

class AITopAttackInfoUICtr;
class AddTrapCardHelp;
class BattleActorLeftUICtr;
class BattleCardUIPool;
class BuffUICtr;
class FighterPlate;
class KSkelPeopleCtr;
class RoundAnimCtr;
class ShuffleCardCtr;
class StartAnimCtr;
class TopCardInfoUICtr;
class ZhenFaWaitUICtr;
enum class eMapEventEffectType;

/// The screen of a card battle, laid over the stage. One panel serves every battle of the scene. It hands what the
/// rules tell it on to its widgets, and lends those its layers, its piles' places and its pool of card views.
class MapBattlingUICtr : public KUIPanel, public IBattleScreen {
public:
    void Init() override;
    void End() override;
    /// Applies the stored speed.
    void Enter(const PanelArgs& args) override;
    /// Never: its mask shows at the screen's very edge, and whenever the screen shakes.
    bool GetCanClose() const override;

    // What the rules call; see `IBattleScreen`.

    Ref<Node> GetActorParent() const override;
    int GetActionHeight() const override;

    void InitBattleInfo(const Shared<BattleInitData>& data) override;
    void LeftBattleStart() override;
    void RightBattleStart() override;
    void LeftStartRound(bool isFirst) override;
    void LeftCtr() override;
    void LeftEndRound() override;
    void StartRoundAnim(bool isLeft, Action<> finish) override;
    void RightStartRound() override;
    void RightPlayCard() override;
    void RightEndRound() override;
    void LeftReviving() override;
    void Escaping() override;
    void EndUIInfo() override;

    void OpUserHp(int hp, bool isLeft, bool now) override;
    void UpdateAllUIInfo(bool now) override;
    void UpdateUserNormalInfo() override;
    void UpdatePowerInfo() override;
    void UpdateCardNumInfo() override;
    void UpdateAITopNum() override;
    void OnePlayCardEnd(const Ref<BattleActorCtr>& side, bool isPlayCard) override;

    void StartPlayCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card,
                       const Ref<BattleCardUICtr>& view, bool needRemove, bool enterWait) override;
    void AddCardAnim(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) override;
    void GiveupCardAnim(const Ref<BattleActorCtr>& side, const Ref<BattleCardUICtr>& view, bool remove) override;
    void AddTrapAnim(bool isLeft, const Shared<JsonCardModel>& card) override;
    void ShuffleCard(bool normal) override;
    void AddZhenFaAnim(const Shared<BattleZhenFaCtr>& formation) override;

    void UpdateTopBuffCard(bool isLeft) override;
    void AddTopBuffCardAnim(bool isLeft, const Shared<JsonCardModel>& card) override;
    void UpdateTopBuffInfo(bool isLeft) override;
    void AddTopBuffInfo(bool isLeft, const Shared<Buff>& buff, bool real) override;

    void PlayerStartSelectCard(eSelectCardType type, int cardType) override;
    void PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) override;
    void OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) override;

    // What its widgets use.

    /// The player's side, and the enemy's; none outside a battle.
    Ref<BattleActorCtr> leftCtr() const;
    Ref<BattleActorCtr> rightCtr() const;

    /// Lends a card view.
    Ref<BattleCardUICtr> PoolSpawn();
    /// Takes one back. Nothing happens for none.
    void PoolDisSpawn(const Ref<BattleCardUICtr>& view);
    void ClearCardUI(const std::vector<Ref<BattleCardUICtr>>& views);

    Ref<Node> GetDragParent() const;
    /// Where the scenery's foreground hangs during a battle.
    Ref<Node> GetMapFont() const;
    Ref<Node> GetLeftHead() const;
    Ref<Node> GetRightHead() const;
    /// Where a card is held up to be seen.
    Ref<Node> GetCardShowTra() const;
    /// The draw pile, and the discard pile. `Self` is the screen's own space.
    Vec2 GetCardStartPoint(Space space) const;
    Vec2 GetCardEndPoint(Space space) const;
    /// The top of a discarded card's arc, a little different each time, in the space of the card's parent.
    Vec2 GetTraTop(const Ref<Node>& card, bool left) const;
    Ref<AITopAttackInfoUICtr> GetAiAction() const;

    void UpdatePoolCount();
    /// A card has reached the draw pile (`isStart`) or the discard pile.
    void ShuffleFinshAnim(bool isStart);
    /// The stage has slid to that side's turn.
    void ReadyStartRound(bool isLeft, bool anim);

    /// The tutorial's rescue: a stranger steps in, the hero falls, and the guide takes over.
    void SaveHuoBanPlayAnim();
    /// Not during the rescue.
    bool CanEndRound() const;

private:
    /// Seconds from the rescuer's entrance to the hero's fall.
    static constexpr float waitTimer1 = 0.7f;

    /// Where the tooltips hang, from their buttons: energy, the player's attack and defence, and the enemy's.
    static constexpr Vec2 info1{135, 150};
    static constexpr Vec2 info2{155, -25};
    static constexpr Vec2 info3{155, -25};
    static constexpr Vec2 info4{-150, -25};
    static constexpr Vec2 info5{-150, -25};

    /// The widgets that each side has one of.
    struct SideView {
        Ref<FighterPlate> plate;
        Ref<BuffUICtr> buffs;
        Ref<TopCardInfoUICtr> topCards;
    };

    void InitSide(bool isLeft);
    void InitButtons();
    /// The button explains that number in a tooltip.
    void BtnLookInfo(std::string_view button, eMapEventEffectType subject, Vec2 offset);
    SideView& GetSide(bool isLeft);

    /// The opening is over.
    void AnimFinshInfo();
    void StartRound();
    void UpdateRoundLine();
    void UpdateCurHp(bool now);
    /// Stops the bars, the trap cards and the rescue.
    void ClearWaitCor();

    // The speed is the engine's time scale, and outlasts the battle.
    void setSpeed(int speed);
    void readAndSetCurrentSpeed();
    void showSpeedButton();

    // Cards that fly outside the hand, and the rescue. (MapBattlingUICtrCards.cpp)

    /// A card that cannot be touched grows out of that point of the world.
    Ref<BattleCardUICtr> PresentCard(const Shared<JsonCardModel>& card, bool isLeft, Vec2 position);
    void MoveTrapCard(const Shared<JsonCardModel>& card);
    Routine IeAnimTrapInfo();
    /// The oldest of those on their way has reached the draw pile.
    void LandTrapCard();
    void MoveCardFanZhiNormal(bool isLeft, const Shared<JsonCardModel>& card, Vec2 startPos, Vec2 endPos);
    /// `info` is the table and the id of the guide's step that has ended.
    void GuideEndInfo(const Value& info);
    void FinishRescue();

    Ref<BattleActorLeftUICtr> leftUserUICtr;
    Ref<BattleCardUIPool> pool;
    Ref<ZhenFaWaitUICtr> zhenFaWait;
    Ref<StartAnimCtr> startAnim;
    Ref<RoundAnimCtr> roundAnimCtr;
    Ref<ShuffleCardCtr> shuffleCtr;
    Ref<AITopAttackInfoUICtr> rightTopCard;
    SideView player;
    SideView enemy;

    Ref<Node> traDragParent;
    Ref<Node> actorParent;
    Ref<Node> traMapFont;
    Ref<Node> traRightCardPoint;
    /// Takes every touch during the opening.
    Ref<Node> mask;

    Ref<Text> texTitleName;
    Ref<Text> texTip;
    Ref<Text> texRoundLine;
    Ref<Image> imgPower;
    Ref<Text> texPower;
    Ref<Text> texPool;
    Ref<Text> texGiveUpPool;
    Ref<Button> btnPool;
    Ref<Button> btnGiveUpPool;
    Ref<Button> btnEnd;
    Ref<Button> btnEscape;
    /// Each shows at its own speed, and switches to the other.
    Ref<Button> btnSpeed1;
    Ref<Button> btnSpeed2;

    /// The trap cards that wait for their turn, and those on their way.
    std::deque<Shared<JsonCardModel>> queTrapCard;
    std::deque<Shared<AddTrapCardHelp>> queTrapCardInfo;
    RoutineHandle corTrap;
    int curTrapCardId = 0;

    /// The rescuer, while the rescue lasts.
    Ref<KSkelPeopleCtr> saveCtr;
    RoutineHandle corInfo;
};

}  // namespace selvarn
