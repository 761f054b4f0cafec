#pragma once

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "tests/client/battle/support/BattleSetup.h"
#include "tests/client/battle/support/UnseenScreen.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {

/// Battles with nothing drawn, on the sample tables, for a player whose tutorial is over. No run is loaded.
///
///     Start({.hand = {kStrike}}, {.armour = 2, .hand = {kSlash}});
///     Play(kStrike);
///     EndRound();
///     EXPECT_EQ(Right().GetCurHp(), 96);
///
/// Setting up the test is dear and a battle is cheap, so walk a table of cases in one test.
class BattleTest : public PanelTest {
protected:
    BattleTest();

    /// Ends any battle, and runs a new one up to the player's first round.
    void Start(const SideSetup& left = {}, const SideSetup& right = {});
    /// Only enters `InitBattle`: the opening comes with the next frame.
    void Begin(const SideSetup& left, const SideSetup& right);
    /// Runs frames until the player may act and nothing is under way, or the battle is over. Throws when it stalls.
    void Settle();
    /// Runs frames until `done`, for five minutes of game time at most.
    void StepUntil(const Delegate<bool()>& done);

    /// The player pays for and plays the hand's first card of that id, and it settles. Throws when that is refused.
    void Play(int cardId);
    /// Without settling, and giving the refusal.
    ePlayCardErrorCode TryPlay(int cardId);
    /// The enemy plays a new card of that id at once, without an attack, also in the player's round.
    void EnemyPlays(int cardId);
    /// As the button of the player's skill at `index` does; then it settles.
    void UseSkill(int index);
    /// Ends the player's round, and runs through the enemy's.
    void EndRound();

    /// Gives the tables a card with its script. Both are JSON members without braces or id, such as
    /// `R"("effect1": 16, "target1": 2, "num1": 6)"`. Unless `card` says otherwise it is a free outer art.
    void AddCard(int id, std::string_view script, std::string_view card = "");

    static DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }
    static BattleActorCtr& Left() { return *Battle().Left(); }
    static BattleActorCtr& Right() { return *Battle().Right(); }
    /// The first of that id in the player's hand. Throws when there is none.
    static Shared<JsonCardModel> InHand(int cardId);
    static std::vector<int> Ids(const CardList& cards);

    Ref<UnseenScreen> screen;
};

}  // namespace selvarn
