#pragma once

#include <array>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/tables/BattleEnums.h"
#include "engine/base/Value.h"

namespace selvarn {

class BattleActorCtr;
class BattleActorModel;
class BattleEffectModel;
class IBattleScreen;
class KSkelPeopleCtr;
class MapItemData;
enum class eMapEventType;

/// Runs one card battle at a time, between the player on the left and an enemy on the right. A battle begins with the
/// state `InitBattle`, whose argument is a `BattleInitData`, and ends with `ExitBattle` or an escape.
///
/// States nest: a handler may change the state again before it returns. The whole effect of an action is computed when
/// it starts; its animation only shows it, hit by hit, and the screen reports a death when a health bar has run out.
class DreamBattleMng : public MonoSingleton<DreamBattleMng> {
public:
    /// The player's attack and defence, then the enemy's.
    using AtkDefInfo = std::array<int, 4>;

    /// Puts the handlers of the states on the event bus. Once in the application's life.
    void Init();
    /// While `screen` lives, battles use it in place of the battle panel.
    void UseScreen(const Ref<IBattleScreen>& screen);

    // The states. (DreamBattleMng.cpp)

    /// Runs the state's handler at once. Ignored during an escape or the revive dialog, outside a battle unless it
    /// begins one, and after the result unless it is `ExitBattle`.
    void ChangeGameState(eBattleState gameState, const Value& model = {});
    bool IsGameState(eBattleState state) const;
    eBattleState GetGameState() const;
    eBattleState GetCurState() const;
    /// The rounds begun so far, of both sides together.
    int GetCurRound() const;
    bool IsBattling() const;
    bool IsReviving() const;
    /// Also while a revive runs.
    bool BattleIsOver() const;

    /// The player's side; none outside a battle.
    const Ref<BattleActorCtr>& Left() const;
    const Ref<BattleActorCtr>& Right() const;
    const Ref<BattleActorCtr>& GetActorCtr(bool isLeft) const;
    /// None for none.
    Ref<BattleActorCtr> GetAnotherCtr(const Ref<BattleActorCtr>& self) const;
    /// It stays after the battle.
    const Ref<IBattleScreen>& UICtr() const;
    /// The map cell of the fight; none in the tutorial's battle.
    const Shared<MapItemData>& MapEventData() const;
    /// Whether the fight's cell holds that kind of event.
    bool IsWinType(eMapEventType type) const;
    /// Whether this is the fight in which a partner comes to the rescue; with `needRound`, and that round has come.
    bool IsHuoBanSave(bool needRound) const;

    /// The screen's opening is over.
    void RealStart();
    /// The seconds that the screen needs to deal the player's hand.
    float GetWaitTimerByHandCard() const;
    /// Whether the round of that side ends without an attack that comes back: the player can always end his, and an
    /// enemy that began its round stunned does nothing else.
    bool RoundEndsAnyway(const Ref<BattleActorCtr>& side) const;
    /// Ends the acting side's round, or begins the player's escape. False, and nothing changes, while that side is
    /// still attacking or the battle is over.
    bool ChangeCtr();
    /// The acting side gets another round after this one.
    void SetExtraRound();
    void StartRoundAnim();
    void AnotherStartRound();
    /// The health bar of the player (`left`) or the enemy has run out.
    void ActorDead(bool left);
    /// The player has read the line of the revive.
    void DialogFinish();
    /// Unless `exitDream`, the map's music returns.
    void End(bool exitDream);

    void PlayerStartSelectCard(eSelectCardType type, int cardType);
    void PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power);

    /// Without buffs.
    AtkDefInfo GetRealAtkDefInfo() const;
    /// Each less the number that it is up against, and at least 0.
    AtkDefInfo GetCalAtkDefInfo() const;

    bool IsHaveExtraRound = false;

private:
    friend MonoSingleton;
    DreamBattleMng() = default;

    void InitBattleInfo(const Value& data);
    void OnLeftBattleStart(const Value&);
    void OnRightBattleStart(const Value&);
    void OnLeftStartRound(const Value& isFirst);
    void OnLeftCtr(const Value&);
    void OnLeftEndRound(const Value& isExtraRound);
    void OnRightStartRound(const Value&);
    void OnRightCtr(const Value&);
    void OnRightEndRound(const Value& isExtraRound);
    void OnBattleResult(const Value& playerDied);
    void OnExitBattle(const Value& exitDream);
    void OnEscaping(const Value& playerEscapes);
    void OnStartRevive(const Value& kind);
    void OnLeftReviving(const Value&);

    Ref<BattleActorCtr> GenerateBattleActor(bool isLeft, const Shared<BattleActorModel>& model,
                                            const std::vector<Ref<KSkelPeopleCtr>>& skels);
    Ref<IBattleScreen> OpenScreen() const;
    /// Waits, and then acts unless the battle has ended or a revive has begun meanwhile.
    void ContinueAfter(float seconds, Action<> action);
    /// An action that a death cuts short isn't shown to its end, but what it has taken is.
    void ShowLosses();
    void ResumeAfterRevive();
    void BattleWon();
    void BattleLost();
    void LeaveByEscape(bool playerEscapes);

    Shared<MapItemData> mapEventData;
    Ref<IBattleScreen> uiCtr;
    Ref<IBattleScreen> otherScreen;
    Ref<BattleActorCtr> leftCtr;
    Ref<BattleActorCtr> rightCtr;
    eBattleState curState = eBattleState::None;
    int curRound = 0;
    /// The kind of the revive in progress.
    int revivingState = 0;
    /// The enemy carried `EndRoundNow` when its present round began.
    bool rightBeganStunned = false;
    /// Grows with each end and each revive, so that a wait can tell that what it was to continue is over.
    int epoch = 0;
};

}  // namespace selvarn
