#pragma once

#include <deque>
#include <vector>

#include "client/battle/IBattleScreen.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/scene/Space.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class AITopAttackInfoUICtr;
class AddTrapCardHelp;
class BattleActorLeftUICtr;
class BattleCardUICtr;
class BattleCardUIPool;
class BuffUICtr;
class KSkelPeopleCtr;
class RoundAnimCtr;
class ShuffleCardCtr;
class StartAnimCtr;
class TopCardInfoUICtr;
class ZhenFaWaitUICtr;
struct FighterPlate;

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
    void ShowDefeat() override;
    void Escaping() override;
    void EndUIInfo() override;

    void OpUserHp(int hp, bool isLeft, BarMove move) override;
    void UpdateAllUIInfo(BarMove move) override;
    void UpdateUserNormalInfo() override;
    void UpdatePowerInfo() override;
    void UpdateCardNumInfo() override;
    void UpdateAITopNum() override;
    void OnePlayCardEnd(const Ref<BattleActorCtr>& side, bool isPlayCard) override;

    void StartPlayCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, const Ref<ICardView>& view,
                       bool needRemove, bool enterWait) override;
    void AddCardAnim(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) override;
    void GiveupCardAnim(const Ref<BattleActorCtr>& side, const Ref<ICardView>& view, bool remove) override;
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

    // For scripts, which may also fill the two empty ones. The game calls none of these.

    void NewInit();
    void NewEnd();
    /// Counts the piles anew.
    void NewRightCtr();

private:
    /// Seconds from the rescuer's entrance to the hero's fall.
    static constexpr float waitTimer1 = 0.7f;
    /// Seconds: of a change of a whole health bar, of the smallest change, and before the second bar follows.
    static constexpr float hpAnimTimer = 1;
    static constexpr float minTimer = 0.1f;
    static constexpr float waitHpTimr = 0.5f;

    /// Where the tooltips hang, from their buttons: energy, the player's attack and defence, and the enemy's.
    static constexpr Vec2 info1{135, 150};
    static constexpr Vec2 info2{155, -25};
    static constexpr Vec2 info3{155, -25};
    static constexpr Vec2 info4{-150, -25};
    static constexpr Vec2 info5{-150, -25};

    void InitButtons();
    /// Explains the number of the energy's button, or of an attack's or a defence's, in a tooltip.
    void BtnLookInfo(const Ref<Button>& button);

    /// The opening is over.
    void AnimFinshInfo();
    void StartRound();
    void UpdateRoundLine();
    /// Stops the bars, the trap cards and the rescue.
    void ClearWaitCor();

    // The speed is the engine's time scale, and outlasts the battle.
    /// Rounded. Only 1 and 2 have a button, and are stored.
    void setSpeed(float speed);
    void readAndSetCurrentSpeed();
    void showSpeedButton();

    // The two corners. (MapBattlingUICtrSides.cpp)

    void InitLeft();
    void InitRight();
    /// Lists the side's statuses while its head is held.
    void BindHead(const Ref<EventTrigger>& head, bool isLeft);
    FighterPlate GetPlate(bool isLeft) const;
    /// For one battle.
    void ShowSides();
    void ShowAtkDef(bool show);
    /// The shown health catches up with the real one.
    void UpdateCurHp(BarMove move);
    /// Takes the bars there, in place of any animation under way, and reports a side that is dead and is seen to be.
    void UpdateUserHpProgress(int curHp, int maxHp, bool isLeft, BarMove move);
    /// One bar jumps, and the other follows after a pause.
    Routine IeHpAnim(int curHp, int maxHp, bool isLeft);
    void UpdateUserHpNow(int curHp, int maxHp, bool isLeft);
    /// Leaves them as they are.
    void StopBars(bool isLeft);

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
    void TellOfRescue();
    void FinishRescue();

    Ref<BattleActorLeftUICtr> leftUserUICtr;
    Ref<BattleCardUIPool> pool;
    Ref<ZhenFaWaitUICtr> zhenFaWait;
    Ref<StartAnimCtr> startAnim;
    Ref<RoundAnimCtr> roundAnimCtr;
    Ref<ShuffleCardCtr> shuffleCtr;
    Ref<AITopAttackInfoUICtr> rightTopCard;

    // The player's corner and the enemy's; see `FighterPlate`.
    Child<Image> imgLeftHead{this, "imgLeftHead"};
    Child<Image> imgLeftHp{this, "imgLeftHp"};
    Child<Image> imgLeftHp1{this, "imgLeftHp2"};
    Child<Image> imgLeftExtraHp{this, "imgLeftExtraHp"};
    Child<Image> imgRightHead{this, "imgRightHead"};
    Child<Image> imgRightHp{this, "imgRightHp"};
    Child<Image> imgRightHp1{this, "imgRightHp2"};
    Child<Image> imgRightExtraHp{this, "imgRightExtraHp"};
    Child<Text> texLeftName{this, "texLeftName"};
    Child<Text> texLeftHp{this, "texLeftHp"};
    Child<Text> texLeftExtraHp{this, "texLeftExtraHp"};
    Child<Text> texLeftAtk{this, "texLeftAtk"};
    Child<Text> texLeftDef{this, "texLeftDef"};
    Child<Text> texRightName{this, "texRightName"};
    Child<Text> texRightHp{this, "texRightHp"};
    Child<Text> texRightExtraHp{this, "texRightExtraHp"};
    Child<Text> texRightAtk{this, "texRightAtk"};
    Child<Text> texRightDef{this, "texRightDef"};
    Ref<Button> btnLeftAtk, btnLeftDef, btnRightAtk, btnRightDef;
    Ref<EventTrigger> traLeftHeadInfo, traRightHeadInfo;
    Ref<BuffUICtr> leftBuff, rightBUff;
    Ref<TopCardInfoUICtr> leftTopCardInfo, rightTopCardInfo;

    /// The health that shows. It follows the blows as they are seen, and so lags behind the rules'.
    int leftCurHp = 0;
    int rightCurHp = 0;
    /// A bar's pause, and then its run.
    RoutineHandle leftCor, rightCor;
    Tween leftTws, rightTws;
    /// The player pays with inner energy, and not with rage.
    bool selfIsMp = false;

    Child<Node> traDragParent{this, "DragParent"};
    Child<Node> actorParent{this, "AllActor"};
    Child<Node> traMapFont{this, "mapFont"};
    Child<Node> traRightCardPoint{this, "traRightCardPoint"};
    /// Takes every touch during the opening.
    Child<Node> mask{this, "mask"};

    Child<Text> texTitleName{this, "texTitleName"};
    Child<Text> texTip{this, "texTips"};
    Child<Text> texRoundLine{this, "texRoundLine"};
    Child<Image> imgPower{this, "imgPower"};
    Child<Text> texPower{this, "texPower"};
    Child<Text> texPool{this, "texPoolCards"};
    Child<Text> texGiveUpPool{this, "texGiveUpPoolCards"};
    Ref<Button> btnPower;
    Ref<Button> btnPool;
    Ref<Button> btnGiveUpPool;
    Ref<Button> btnEnd;
    Ref<Button> btnEscape;
    /// Each shows at its own speed, and switches to the other.
    Ref<Button> btnSpeed1;
    Ref<Button> btnSpeed2;
    Ref<Button> btnGM;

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
