/*
 * Flies a card to the discard pile in one sequence of two steps. It rises for 0.15 seconds while
 * turning and shrinking, then shrinks further on its 0.5 second way to the pile, and landed runs
 * at the end.
 */
#include "client/screens/battle/hand/DiscardFlight.h"

#include <cmath>

#include <glm/trigonometric.hpp>

#include "client/screens/battle/MapBattlingUICtr.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kStartRotation = 50;
constexpr float kTossSeconds = 0.15f;
constexpr float kTossScale = 0.3f;
/// Seconds of the fall.
constexpr float shortTime2 = 0.5f;
constexpr float kFallScale = 0.15f;

/// From 0 to 180.
float DegreesBetween(Vec2 a, Vec2 b) {
    // The absolute value drops the side: from (1, 0), both (0, 1) and (0, -1) give 90.
    return glm::degrees(std::atan2(std::abs(a.x * b.y - a.y * b.x), glm::dot(a, b)));
}

}  // namespace

void FlyToDiscardPile(const MapBattlingUICtr& screen, const Ref<Node>& card, bool tossLeft, Action<> landed) {
    card->SetLocalRotation(kStartRotation);
    const Vec2 top = screen.GetTraTop(card, tossLeft);
    const Vec2 pile = screen.GetCardEndPoint(Space::Self);
    // Lies between 90, for an angle of 0, and -90, for an angle of 180.
    const float rotation = 90 - DegreesBetween(top - Vec2(pile.y, top.x), top - pile);
    Sequence(card)
        .Append(Tweens::MoveLocal(card, top, kTossSeconds).SetEase(Ease::Linear))
        .Join(Tweens::Rotate(card, rotation, kTossSeconds, Turn::Full).SetEase(Ease::Linear))
        .Join(Tweens::Scale(card, kTossScale, kTossSeconds).SetEase(Ease::Linear))
        .Append(Tweens::Scale(card, kFallScale, shortTime2).SetEase(Ease::Linear))
        .Join(Tweens::MoveWorld(card, screen.GetCardEndPoint(Space::World), shortTime2).SetEase(Ease::Linear))
        .OnComplete(std::move(landed));
}

}  // namespace selvarn
