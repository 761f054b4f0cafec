#pragma once

#include <array>
#include <deque>
#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/ui/Child.h"
#include "engine/base/Value.h"

namespace selvarn {

class BattleCardUICtr;
class BattleEffectModel;
class CardUICtr;
class JsonCardModel;
class LeftWaitPlayCtr;
class MapBattlingUICtr;
class SelectCardUICtr;

/// The player's hand on the battle screen: the fan of cards, their flights in and out, the drag that plays one, the
/// choices among them, and the buttons that end the round. It holds views; the cards and the rules are the battle's.
///
/// The rules run ahead of the picture, so a card may be played or discarded before its view has arrived.
class BattleActorLeftUICtr : public KUIBase {
public:
    using View = Ref<BattleCardUICtr>;
    using Views = std::vector<View>;

    /// The pixels of an upward drag that the tutorial takes for a play.
    static constexpr int DragLength = 20;
    /// The screen height above which a touch may leave the picked card without dropping it.
    static float POSITION_CARDOUTUP();

    // Its life. (BattleActorLeftUICtr.cpp)

    /// Binds the screen's two buttons, and pulses `glow` when nothing is left to play.
    void Init(const Ref<MapBattlingUICtr>& screen, const Ref<Button>& endButton, const Ref<Button>& escapeButton,
              const Ref<Image>& glow);
    void End();
    /// Forgets the choices of the battle before.
    void InitBattle();
    void BattleStart();
    /// Shows the buttons; with `isUpdate` the fan is laid out again.
    void ReadyStartRound(bool isUpdate);
    void EndRound();
    /// Stops every flight, and gives every view back to the pool.
    void EndBattleInfo();
    void Escaping();

    /// Redraws costs, numbers and highlights.
    void UpdateCardNumInfo();
    /// Gives the view back to the pool, from wherever in the hand it is.
    void DelCard(const View& view);

    /// The fan, from left to right.
    const Views& GetFan() const;
    /// Whether no card is held or on its way in or out.
    bool IsAtRest() const;

    // Cards on their way. A `view` may be none. (BattleActorLeftUICtrFlights.cpp)

    /// A drawn card flies in, after those drawn before it.
    View AddCardAnim(const Shared<JsonCardModel>& card);
    /// With `enterWait` it pauses in the waiting row, and only then can `needRemove` make it burn.
    void PlayCardAnim(View view, bool needRemove, bool enterWait);
    /// It flies to the discard pile or, with `needRemove`, burns where it is.
    void GiveupCardAnim(View view, bool needRemove, bool enterWait);

    // Choices. One is open at a time, and the others wait. (BattleActorLeftUICtrChoices.cpp)

    /// Among the cards of the type `filter`; 0 is any.
    void StartSelectCard(eSelectCardType type, int filter);
    void SelectCardAddPower(int filter, const Shared<BattleEffectModel>& power);
    /// `None` while no choice is open.
    eSelectCardType GetSelectType() const;

    /// The run lets the player escape from this battle.
    bool canEscale = false;

protected:
    void Update() override;

private:
    /// A card that is dragged up by more than this many pixels is played on release.
    static constexpr float DISTANCE_CARDUSE = DragLength;
    /// Seconds that the cards take to their slots.
    static constexpr float adjustTime = 0.15f;
    /// Seconds of a drawn card's flight, and of a played card's stay in the waiting row.
    static constexpr float normalMoveTime = 0.1f;
    static constexpr float waitTimer = 0.5f;
    /// World units a second, on the way to where a card is held up.
    static constexpr float MoveCardSpeed = 300;
    /// How far the fan's pivot lies below its place in the template.
    static constexpr float circle = 900;
    /// Degrees between two cards at most.
    static constexpr float oneMaxAngle = 8;
    /// The degrees of the whole fan, and how far it sinks: while the player may act, and otherwise.
    static constexpr std::array<float, 2> maxAngle{40, 30};
    static constexpr std::array<float, 2> disTanceInfo{0, 40};

    /// A choice that has been asked for.
    struct Choice {
        eSelectCardType selectType = eSelectCardType::None;
        int cardType = 0;
        Shared<BattleEffectModel> addPower;
    };

    // The fan.
    void UpdateCardStateInfo();
    /// Works out the slots of a fan with that many cards more.
    void CalculPosInfo(int extraCount);
    /// Appends the slot that is turned that many degrees clockwise round `pivot`.
    void CalculCardPosInfo(Vec2 pivot, float angle);
    /// With `updateName` the views are called "CardItem_1" and so on, by which the tutorial finds them.
    void UpdatePosInfo(bool updateName);
    /// Towards a slot, at an even pace.
    static void MoveCard(const Ref<Node>& card, Vec2 position, float seconds);
    static void RotateCard(const Ref<Node>& card, float rotation, float seconds);
    /// Appends the view unless it is listed, or with `remove` takes it out and resets its name.
    static void OpListCardUI(Views& cards, View view, bool remove);
    /// Takes the view out of the fan, the choice and the player's fingers, and stops it where it is.
    void TakeOut(const View& view);

    // The drag.
    void OnCardTouched(const View& view);
    void OnCardLeft(const View& view);
    /// None drops the picked card back into the fan.
    void SetCardSelect(const View& view);
    void FollowTouch(Vec2 position);
    /// False when the rules refuse it.
    bool PlayCardUI(const View& view);

    // The buttons.
    void CheckHaveImgEffect();
    /// Starts the endless pulse of the glow.
    void ImgAnimInfo();
    void ShowImgEffect(bool have);
    void ShowEndRound(bool show);
    void ShowBtnEndRoundInfo(bool nothingToPlay);
    bool CanLeaveRound() const;
    void BtnEndCurRoundClick();
    void BtnEscapeClick();
    void WantToEndRound(bool checkSaveCard);

    // The flights.
    Routine DrawCards();
    /// A drawn card flies to the last slot but one, and slides out from there when the fan opens.
    int GetCurIndex() const;
    Vec2 GetCurTargetPos() const;
    /// It turns as the last slot does.
    int GetNexIndex() const;
    float GetCurTarAngle() const;
    void Arrive(const View& view);
    void waitPlay(const View& view, bool needRemove);
    void MoveToPool(const View& view);
    void RemovePlayCard(const View& view);
    Routine ShowAndBurnCards();
    void RemoveCardEffect(const View& view);
    void BornFinsh(const View& view);

    // The choices.
    void RequestChoice(const Choice& request);
    void SelectHandCard(const Value& info);
    /// Makes a touch choose the card while a choice is open, and else pick it up.
    void CheckSelectCardEvent(const View& view);
    void ClickHandCard(Ref<CardUICtr> face);
    bool CheckClickCardIsOk(const JsonCardModel& card) const;
    void ClickSelectCard(const Views& chosen);
    void ApplyChoice(const Views& chosen);
    void ReturnChosenCards();
    void EndSelectCard();
    /// Without carrying it out, and without those that wait.
    void CloseChoice();

    // What each kind of choice does to the chosen cards.

    void SureSelectGiveUpCard(const Views& chosen);
    void SureSelectSave(const Views& chosen);
    void CopyOneHand(const Views& chosen);
    void GiveupCardAndAddOneHand(const Views& chosen);
    void AddPower(const Views& chosen);
    void CardUpgrade(const Views& chosen);
    void CardPlayCount(const Views& chosen);
    void SureSelectRemoveCard(const Views& chosen);
    void SureEndRoundSelectRemoveCard(const Views& chosen);

    Ref<MapBattlingUICtr> root;
    Child<Node> traHandCardInfo{this, "HandCardInfo"};
    /// The fan's pivot.
    Child<Node> rotatePoint{this, "traRoundPoint"};
    Ref<Button> btnEndRound;
    Ref<Button> btnEscape;
    Ref<Image> imgEffect;
    Ref<SelectCardUICtr> select;
    Ref<LeftWaitPlayCtr> waitCtr;

    /// Every view that it has from the pool, but for those in the waiting row.
    Views borrowed;
    /// The fan.
    Views listNow;
    /// Drawn and not yet arrived, in their order.
    Views listMove;
    /// Waiting to be held up and burnt.
    std::deque<View> que;
    RoutineHandle corAddCardInfo;
    RoutineHandle cor;

    /// How far the fan has sunk, and the degrees that it may spread over.
    float downDistance = 0;
    float allMaxAngle = 0;
    /// The slots, in the space of `traHandCardInfo`.
    std::vector<Vec2> allPos;
    std::vector<float> allAngle;

    /// The picked card, and the screen height at which it was picked.
    View cardSelect;
    float position_down_y = 0;
    bool isDragOut = false;

    /// The open choice, the type of card that it takes, and the power that it gives.
    eSelectCardType selectType = eSelectCardType::None;
    int cardType = 0;
    Shared<BattleEffectModel> addPower;
    /// Those that wait their turn.
    std::deque<Choice> queWaitTypeInfo;
    /// The choice at the end of the round has been asked for; the round ends after the last one that waits.
    bool endsRoundAfterChoices = false;
};

}  // namespace selvarn
