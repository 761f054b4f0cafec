/*
 * Plays battles by repeating one cycle: wait until the screen is at rest, check it, make one move.
 * Fight runs the cycle until the battle is over, Settle does the waiting and checking, and
 * MakeMove picks the first thing that calls for an answer, from tutorial and popups down to ending
 * the round. The battle's state is read afresh from its single instance each time, because it can
 * change with every frame. Random choices come from one seeded generator, and a judge, when set,
 * replaces those among skills and cards.
 */
#include "tools/driver/ScreenPlayer.h"

#include <algorithm>

#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/LeftBAC.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/net/records/JsonCardModel.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/BattleCardUIPool.h"
#include "client/screens/battle/hand/SelectCardUICtr.h"
#include "engine/scene/Screen.h"
#include "tools/driver/BattleScreenCheck.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/Pupil.h"

namespace selvarn {
namespace {

// Limits both the wait for a battle to begin and a single wait for the screen to come to rest.
constexpr float kBattlePatience = 120;
/// Longer than any pause within one action, such as that before a summon strikes.
constexpr float kQuietSeconds = 0.4f;
/// Free cards that draw each other can be played for ever.
constexpr int kMostMovesInRound = 40;
// Ends a battle that keeps moving but is never decided, which the wait for rest would not notice.
constexpr int kMostMoves = 3000;

DreamBattleMng& Battle() { return DreamBattleMng::Instance(); }

Ref<MapBattlingUICtr> GetScreen() {
    // Null before there is a battle UI, or when it is of another type.
    return Battle().UICtr() ? dynamic_cast<MapBattlingUICtr*>(Battle().UICtr().Get()) : nullptr;
}

bool IsOver() { return !Battle().IsBattling() || Battle().IsGameState(eBattleState::BattleResult); }

// The player's round alone is not enough: its end may already have been asked for, or the enemy
// may still be changing state.
bool MayAct() {
    return Battle().IsGameState(eBattleState::LeftCtr) && !Battle().Left().As<LeftBAC>()->IsWantToEnd() &&
           !Battle().Right()->IsChangingState();
}

const SelectCardUICtr::Views& GetChosen() {
    return ScreenPlayer::GetHand()->GetGo<SelectCardUICtr>("SelectCardUICtr")->GetChosen();
}

int CountHandViews() { return static_cast<int>(ScreenPlayer::GetHand()->GetFan().size() + GetChosen().size()); }

/// No trap, counter or formation card is on its way either.
bool AreCardsAtRest() {
    // Compares the cards lent by the pool with those in the fan and those chosen. With 5 in the
    // fan and 1 chosen, 6 must be lent; a seventh is still shown somewhere else.
    return ScreenPlayer::GetHand()->IsAtRest() &&
           GetScreen()->GetGo<BattleCardUIPool>("CardPool")->GetLentCount() == CountHandViews();
}

bool IsAtRest() {
    // An open choice counts as rest in the player's round even when MayAct is false, since the
    // battle waits for the answer.
    const bool asks = ScreenPlayer::GetHand()->GetSelectType() != eSelectCardType::None &&
                      Battle().IsGameState(eBattleState::LeftCtr);
    return (asks || MayAct()) && !Battle().Left()->Figures().IsAttacking() &&
           !Battle().Right()->Figures().IsAttacking() && AreCardsAtRest();
}

}  // namespace

ScreenPlayer::ScreenPlayer(Driver& driver, int seed) : driver(driver), random(seed) {}

Ref<BattleActorLeftUICtr> ScreenPlayer::GetHand() {
    const Ref<MapBattlingUICtr> screen = GetScreen();
    return screen ? screen->GetGo<BattleActorLeftUICtr>("Left") : nullptr;
}

bool ScreenPlayer::Fight(Pace pace) {
    if (!driver.StepUntil([] { return Battle().IsBattling(); }, kBattlePatience)) throw Error("no battle begins");
    round = movesInRound = 0;
    for (int moves = 0; !IsOver(); ++moves) {
        if (moves == kMostMoves) throw Error("the battle is still undecided in round {}", Battle().GetCurRound());
        // Next(3) gives 0, 1 or 2, so a hasty player skips the wait in two of three cases where it
        // may act. The screen is then not checked either.
        const bool hurries = pace == Pace::Hasty && MayAct() && random.Next(3) > 0;
        if (hurries || Settle()) MakeMove();
    }
    // A battle that was left is no win, so it must still be running, with the enemy's health used
    // up.
    return Battle().IsBattling() && Battle().Right()->Health().GetCurHp() < 1;
}

bool ScreenPlayer::Settle() {
    int quietFrames = 0;
    // Counts quiet frames in a row. Any movement starts the count again, so a short pause between
    // two effects does not pass for rest.
    for (int frame = 0; quietFrames < Driver::CountFrames(kQuietSeconds); ++frame) {
        if (IsOver()) return false;
        // The tutorial may wait for a touch before the usual rest is reached, so the move is made
        // without the wait and the check.
        if (Pupil::IsTaught()) return true;
        if (frame > Driver::CountFrames(kBattlePatience)) {
            throw Error("the battle stalls in {}", EnumName(Battle().GetCurState()));
        }
        if (Battle().IsGameState(eBattleState::StartRevive)) Dismiss();
        quietFrames = IsAtRest() ? quietFrames + 1 : 0;
        driver.StepFrame();
    }
    // The last frame stepped may have ended the battle, after which there is no screen to check.
    if (IsOver()) return false;
    CheckBattleScreen();
    return true;
}

void ScreenPlayer::MakeMove() {
    // The exchange stores the current round and hands back that of the last move, so the count
    // starts again when they differ.
    if (std::exchange(round, Battle().GetCurRound()) != Battle().GetCurRound()) movesInRound = 0;
    if (Pupil(driver).Obey()) return;
    if (IsOnTop("ZhenFaSelectUICtr")) return AnswerFormationChoice();
    if (Dismiss()) return;
    if (GetHand()->GetSelectType() != eSelectCardType::None) return AnswerHandChoice();
    // From the 41st move of a round on, skills and cards are no longer tried, and only the end of
    // the round is left.
    if (++movesInRound <= kMostMovesInRound && (TrySkill() || TryCard())) return;
    // A frame is run when the button cannot be tapped, so that time passes before Fight tries
    // again.
    if (!driver.GetFinger().TryTap("BtnEndRound")) driver.StepFrame();
}

bool ScreenPlayer::TrySkill() {
    const Ref<BattleActorCtr> player = Battle().Left();
    const auto& skills = player->Model()->skills;
    const auto tryAt = [&](int index) {
        const Ref<KSkelPeopleCtr> figure = player->Figures().GetPeopleByIndex(index);
        return figure && skills[index] && skills[index]->GetCanUse() &&
               driver.GetFinger().TryTap(figure->GetBtnSkill());
    };
    // Without a judge one random slot is tried. If it is empty or not ready the move goes to a
    // card, even when another skill is ready.
    if (!judge) return !skills.empty() && tryAt(random.Next(static_cast<int>(skills.size())));
    for (int index = 0; index < std::ssize(skills); ++index) {
        if (tryAt(index)) return true;
    }
    return false;
}

bool ScreenPlayer::TryCard() {
    BattleActorLeftUICtr::Views playable;
    for (const Ref<BattleCardUICtr>& view : GetHand()->GetFan()) {
        // The rules may allow a card that the finger cannot reach, so both are asked.
        const bool allowed = BattleActions::CheckPlayCard(Battle().Left(), view->Card()) == ePlayCardErrorCode::Sus;
        if (allowed && view->IsInHand() && Sight::FindTouchPoint(view->GetNode())) playable.push_back(view);
    }
    if (playable.empty()) return false;
    const auto worth = [this](const Ref<BattleCardUICtr>& view) { return judge(view->Card()); };
    // Of cards that the judge values equally the first in the fan is played.
    DragOut(judge ? std::ranges::max(playable, {}, worth) : playable[random.Next(static_cast<int>(playable.size()))]);
    return true;
}

void ScreenPlayer::DragOut(const Ref<BattleCardUICtr>& card) {
    const auto point = Sight::FindTouchPoint(card->GetNode());
    if (!point) throw Error(Sight::ExplainUntouchable(card->GetNode()));
    Finger& finger = driver.GetFinger();
    finger.PressAt(*point);
    finger.DragOut();
    finger.Release();
}

void ScreenPlayer::AnswerHandChoice() {
    const Ref<BattleActorLeftUICtr> hand = GetHand();
    const eSelectCardType kind = hand->GetSelectType();
    // The upper bound is exclusive, hence the 1: a choice of 1 to 3 cards gives 1, 2 or 3.
    const int wanted = random.Next(SelectCardUICtr::GetMinCount(kind), SelectCardUICtr::GetMaxCount(kind) + 1);
    // A card that does not qualify stays in the fan, and the next is tried.
    for (const Ref<BattleCardUICtr>& view : BattleActorLeftUICtr::Views(hand->GetFan())) {
        // Stops when enough are chosen, or when the choice has closed or changed during the taps.
        if (std::ssize(GetChosen()) >= wanted || hand->GetSelectType() != kind) break;
        driver.GetFinger().TryTap(view->GetNode());
    }
    if (!driver.GetFinger().TryTap("SelectCardUICtr/btnSure")) driver.StepFrame();
}

void ScreenPlayer::AnswerFormationChoice() {
    // Picks one of btn1 to btn4, as 5 is excluded.
    if (!driver.GetFinger().TryTap(fmt::format("ZhenFaSelectUICtr/btn{}", random.Next(1, 5)))) driver.StepFrame();
}

bool ScreenPlayer::Dismiss() {
    if (driver.GetFinger().TryTap("DialogUICtr")) return true;
    // Must come before the taps below, which would otherwise fall on the battle screen itself.
    if (IsOnTop("MapBattlingUICtr")) return false;
    if (driver.GetFinger().TryTap("btnClose")) return true;
    // The battle screen has nothing to tap there.
    driver.GetFinger().TapBeside();
    return true;
}

void ScreenPlayer::Fumble(int touches) {
    const auto between = [this](int min, int max) { return static_cast<float>(random.Next(min, max)) / 100; };
    Finger& finger = driver.GetFinger();
    for (int touch = 0; touch < touches && !IsOver(); ++touch) {
        const int kind = random.Next(10);
        if (kind == 0 && finger.TryTap("BtnEndRound")) continue;
        // When nothing was there to tap, this and the case above go on to a random touch.
        if (kind == 1 && (Dismiss() || finger.TryTap("SelectCardUICtr/btnSure"))) continue;

        // The top edge has the developers' button.
        const Vec2 start = kind < 4 ? Vec2(between(0, 100), between(0, 80)) : Vec2(between(25, 75), between(3, 28));
        // The start is a fraction of the screen: 0.5 and 0.1 at 1334 by 750 give the point 667,
        // 75.
        finger.PressAt(start * Screen::Size());
        for (int slides = random.Next(3); slides > 0; --slides) {
            // Each slide moves up to 15 hundredths of the width to either side and goes up more
            // often than down, as when a card is played. It lasts between 0.01 and 0.24 seconds.
            finger.Slide(Vec2(between(-15, 15), between(-10, 30)) * Screen::Size(), between(1, 25));
        }
        finger.Release();
    }
}

}  // namespace selvarn
