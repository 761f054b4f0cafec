/*
 * Sends pooled card backs flying from one pile to the other. ShuffleCardAnim sizes the pool and
 * starts Scatter, which a frame later calls Fly for each card; every card that lands hides itself
 * and tells the screen. Init must have loaded the template before the first shuffle.
 */
#include "client/screens/battle/ShuffleCardCtr.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// Each card takes that share longer than the one before, and starts turned that much further.
constexpr float kLag = 0.1f;
constexpr float kFanDegrees = 20;
constexpr float kSpinToDrawPile = 820;
constexpr float kSpinToDiscardPile = 620;
/// The corners of the box that a card flies through; x is a share of the draw pile's.
constexpr Vec2 kWaypointMin{0.65f, -250};
constexpr Vec2 kWaypointMax{0.85f, -100};
/// The share of its flight that it takes to get there.
constexpr float kWaypointTime = 0.25f;

}  // namespace

SELVARN_COMPONENT(ShuffleCardCtr);

void ShuffleCardCtr::Init(const Ref<MapBattlingUICtr>& screen) {
    root = screen;
    goCardBack = KLoad::LoadGo(eABType::DreamPrefab, "CardBack");
}

void ShuffleCardCtr::BattleStart() {
    for (const Ref<Node>& card : goInfo) {
        // Killed first, or a leftover tween would go on moving a card that is back in the pool.
        Tweens::KillByTarget(card);
        card->SetActive(false);
    }
}

void ShuffleCardCtr::BattleEnd() {}

// The pool grows but never shrinks. With 3 cards and a count of 5 two are made; a later count of 2
// hides the other three.
void ShuffleCardCtr::ShuffleCardAnim(bool normal, int count) {
    while (std::ssize(goInfo) < count) {
        goInfo.push_back(goCardBack->Instantiate(GetNode()));
        goInfo.back()->MoveToBack();
    }
    for (std::size_t i = count; i < goInfo.size(); ++i) goInfo[i]->SetActive(false);
    cor.Stop();
    cor = StartRoutine(Scatter(normal, count));
}

Routine ShuffleCardCtr::Scatter(bool normal, int count) {
    // The piles' positions are read in Fly, and so a frame after the request.
    co_await NextFrame();
    for (int i = 0; i < count; ++i) Fly(i, normal);
}

void ShuffleCardCtr::Fly(int index, bool normal) {
    const Vec2 drawPile = root->GetCardStartPoint(Space::World);
    const Vec2 discardPile = root->GetCardEndPoint(Space::World);
    const Ref<Node> card = goInfo[index];
    card->SetWorldPosition(normal ? discardPile : drawPile);
    // The second card starts upright: indices 0, 1 and 2 give -20, 0 and 20 degrees.
    card->SetLocalRotation(static_cast<float>(index - 1) * kFanDegrees);
    card->SetActive(true);

    // The first card takes 0.5 seconds, the fourth 0.5 * 1.3 = 0.65, so they land one after
    // another.
    const float seconds = timer * (1 + kLag * static_cast<float>(index));
    // In this node's own space, unlike the piles' world positions. With the draw pile at x = -600,
    // x falls between -510 and -390.
    const Vec2 waypoint{KTool::RandomNext({}, kWaypointMin.x, kWaypointMax.x) * root->GetCardStartPoint(Space::Self).x,
                        KTool::RandomNext({}, kWaypointMin.y, kWaypointMax.y)};
    // Runs once per card, so the screen hears of a shuffle of five cards five times.
    const auto land = [this, card, normal] {
        card->SetActive(false);
        root->ShuffleFinshAnim(normal);
    };
    Sequence(card)
        .Append(Tweens::MoveLocal(card, waypoint, seconds * kWaypointTime).SetEase(Ease::Linear))
        .Append(Tweens::MoveWorld(card, normal ? drawPile : discardPile, seconds * (1 - kWaypointTime))
                    .SetEase(Ease::Linear))
        .OnComplete({this, land});
    // Runs beside the flight and ends halfway through it, after 0.25 seconds for the first card.
    Tweens::Rotate(card, normal ? kSpinToDrawPile : kSpinToDiscardPile, seconds / 2, Turn::Full).SetEase(Ease::Linear);
}

}  // namespace selvarn
