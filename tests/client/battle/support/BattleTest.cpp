/*
 * Drives single battles step by step for tests. `Begin` enters a battle, and the actions that
 * follow change it through `BattleActions` or the player's side, mostly ending in `Settle`, which
 * runs frames until the player can act again. `StepUntil` is the loop beneath it and turns a stall
 * into an error. `TryPlay` does not settle, so a test can look at the battle while a card is still
 * under way.
 */
#include "tests/client/battle/support/BattleTest.h"

#include "client/battle/BattleActions.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/triggers/BuffTool.h"
#include "engine/json/Json.h"
#include "engine/platform/Clock.h"

namespace selvarn {
namespace {

constexpr float kFrameSeconds = 0.1f;
constexpr int kMaxFrames = 3000;
/// Enough for a summon to arrive.
constexpr int kQuietFrames = 2;

}  // namespace

BattleTest::BattleTest() : PanelTest(eSceneType::Dream) {
    LoadPlayer("{}");
    // A fixed tick gives shuffles the same seed in each test.
    Clock::SetTickCount(1);
    Battle().Init();
    screen = UnseenScreen::Install();
}

void BattleTest::Start(const SideSetup& left, const SideSetup& right) {
    Begin(left, right);
    Settle();
}

void BattleTest::Begin(const SideSetup& left, const SideSetup& right) {
    if (Battle().IsBattling()) {
        Battle().End(true);
        // Gives the ended battle a frame before the next one is entered.
        StepFrames();
    }
    Battle().ChangeGameState(eBattleState::InitBattle, MakeBattle(left, right));
    // `AddBuff` is told only the side, not the battle, so the new battle has to be entered first.
    for (const int id : left.buffs) BuffTool::AddBuff(id, true);
    for (const int id : right.buffs) BuffTool::AddBuff(id, false);
}

void BattleTest::Settle() {
    int quietFrames = 0;
    StepUntil(Unowned([&] {
        if (!Battle().IsBattling() || Battle().BattleIsOver()) return true;
        const bool isQuiet = Battle().IsGameState(eBattleState::LeftCtr) && screen->IsIdle() &&
                             !Left().Figures().IsAttacking() && !Right().Figures().IsAttacking();
        // One busy frame starts the count again. With a limit of 2 it takes three quiet looks in a
        // row, and so at least two frames, before this returns.
        quietFrames = isQuiet ? quietFrames + 1 : 0;
        return quietFrames > kQuietFrames;
    }));
}

// `done` is asked before each frame, so nothing runs if it already holds, and it is asked once
// more after the last permitted frame.
void BattleTest::StepUntil(const Delegate<bool()>& done) {
    for (int frame = 0; !done(); ++frame) {
        if (frame == kMaxFrames) throw Error("the battle stalls in {}", EnumName(Battle().GetCurState()));
        engine.Step(kFrameSeconds);
    }
}

void BattleTest::Play(int cardId) {
    const ePlayCardErrorCode answer = TryPlay(cardId);
    if (answer != ePlayCardErrorCode::Sus) throw Error("card {} is refused: {}", cardId, EnumName(answer));
    Settle();
}

ePlayCardErrorCode BattleTest::TryPlay(int cardId) {
    const Shared<JsonCardModel> card = InHand(cardId);
    const ePlayCardErrorCode answer = BattleActions::CheckPlayCard(&Left(), card);
    if (answer == ePlayCardErrorCode::Sus) BattleActions::PlayCard(&Left(), card, PlayKind::Paid);
    return answer;
}

void BattleTest::EnemyPlays(int cardId) {
    const Shared<JsonCardModel> card = MakeShared<CardModel>(cardId);
    Right().Model()->AddHandCard(card);
    card->isPlaying = true;
    // Without a result there is nothing to show on the HUD.
    if (const auto result = BattleActions::PlayCardOnData(&Right(), card, PlayKind::Free))
        BattleActions::UpdateHudInfo(result, 1, 1);
    Settle();
}

void BattleTest::UseSkill(int index) {
    // Does not ask `GetCanUse`, so the test has to choose a moment when the skill may be used.
    const Shared<SkillModel> skill = Left().Model()->skills.at(index);
    if (skill->Use()) BattleActions::PlaySkillNoAnim(&Left(), skill, index, {}, {});
    BattleActions::PlaySkillHaveAnim(&Left(), skill, {.index = index});
    Settle();
}

void BattleTest::EndRound() {
    Left().WantEndRound(true);
    // The player's state may still look quiet right after the request; the frames that `Settle`
    // insists on give the round time to change.
    Settle();
}

void BattleTest::AddCard(int id, std::string_view script, std::string_view card) {
    // The outer braces are added here: `"type": 2` becomes `{"type": 2}`, and an empty `card`
    // becomes `{}`. The id is set afterwards, so it wins over one in the text.
    Json cardRow = Json::Parse(fmt::format("{{{}}}", card));
    cardRow.Set("id", id);
    if (!cardRow.Has("name")) cardRow.Set("name", fmt::format("card {}", id));
    if (!cardRow.Has("type")) cardRow.Set("type", ToInt(eCardType::WaiGong));
    AddRows(eTplType::CardInfo, fmt::format("[{}]", ToJsonText(cardRow)));
    // The comma is written only when a script follows: id 7 gives `[{"id": 7}]`, or `[{"id": 7,
    // "num1": 6}]` with the script `"num1": 6`.
    AddRows(eTplType::GeneralCard, fmt::format(R"([{{"id": {}{}{}}}])", id, script.empty() ? "" : ", ", script));
}

Shared<JsonCardModel> BattleTest::InHand(int cardId) {
    for (const Shared<JsonCardModel>& card : Left().Cards().GetListHand()) {
        if (card->GetTid() == cardId) return card;
    }
    throw Error("card {} is not in the hand", cardId);
}

// Keeps order and repeats, so a test can compare a whole pile with a list.
std::vector<int> BattleTest::Ids(const CardList& cards) {
    std::vector<int> ids;
    for (const Shared<JsonCardModel>& card : cards) ids.push_back(card->GetTid());
    return ids;
}

}  // namespace selvarn
