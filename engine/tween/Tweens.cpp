/*
 * Builds each kind of tween from a function that runs when the tween's turn comes and returns the
 * curve to play. Most go through Property, which reads the start value at that moment and then
 * writes a blend of start and goal at each step; NodeVector supplies it with a node's getters and
 * setters, for a whole vector or one axis. Rotate and Shake build their own curves, and Wait has
 * none. Play hands everything to the TweenPlayer, and the two kill functions choose among the
 * tweens it holds.
 */
#include "engine/tween/Tweens.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "engine/render/Image.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "engine/tween/Playback.h"
#include "engine/tween/TweenPlayer.h"

namespace selvarn::Tweens {
namespace {

using Curve = CurvePlayback::Curve;

// Indices into a Vec2, for NodeVector::Axis.
constexpr int kX = 0;
constexpr int kY = 1;

// Nothing is read from the target here: `begin` is only stored, and first called when the tween is
// first shown.
Tween Play(Ref<const Object> target, float seconds, std::function<Curve()> begin) {
    return TweenPlayer::Get().Play(std::make_shared<CurvePlayback>(std::move(target), seconds, std::move(begin)));
}

// These end exactly on their goal.
float Between(float from, float to, float progress) { return std::lerp(from, to, progress); }
Vec2 Between(Vec2 from, Vec2 to, float progress) {
    return {Between(from.x, to.x, progress), Between(from.y, to.y, progress)};
}
Color Between(const Color& from, const Color& to, float progress) { return Mix(from, to, progress); }

/// Tweens what `get` reads from the target and `set` writes to it.
template <class Target, class Get, class Set, class T>
Tween Property(const Ref<Target>& target, Get get, Set set, T to, float seconds) {
    // Everything is captured by copy, as the lambdas outlive this call. The target can be
    // dereferenced without a check, because ShowAt calls them only while it is alive.
    return Play(target, seconds, [=]() -> Curve {
        // Converted to the type of `to`, so that both ends pick the same Between.
        return [=, from = T(std::invoke(get, *target))](float progress) {
            std::invoke(set, *target, Between(from, to, progress));
        };
    });
}

/// One of a node's vectors.
struct NodeVector {
    // Both must belong to the same quantity, since Axis writes back the vector that it has just
    // read.
    Vec2 (Node::*get)() const;
    void (Node::*set)(Vec2);

    Tween Both(const Ref<Node>& node, Vec2 to, float seconds) const { return Property(node, get, set, to, seconds); }

    /// Leaves the other axis to whoever else moves it.
    Tween Axis(const Ref<Node>& node, int axis, float to, float seconds) const {
        const auto getAxis = [*this, axis](const Node& target) { return (target.*get)()[axis]; };
        const auto setAxis = [*this, axis](Node& target, float value) {
            // Read afresh at each step. With a vector kept from the start, a tween of x would undo
            // what a tween of y has done since.
            Vec2 vector = (target.*get)();
            vector[axis] = value;
            (target.*set)(vector);
        };
        return Property(node, getAxis, setAxis, to, seconds);
    }
};

constexpr NodeVector kLocal{&Node::GetLocalPosition, &Node::SetLocalPosition};
constexpr NodeVector kAnchored{&Node::GetAnchoredPosition, &Node::SetAnchoredPosition};
constexpr NodeVector kWorld{&Node::GetWorldPosition, &Node::SetWorldPosition};
constexpr NodeVector kScale{&Node::GetLocalScale, &Node::SetLocalScale};

/// The turning points of a shake, from no offset to no offset.
std::vector<Vec2> MakeSwings(Vec2 strength, int count, float randomness) {
    // A generator of its own: what is only shown must not change the draws of the game.
    std::minstd_rand generator(Time::FrameCount());
    std::uniform_real_distribution<float> spread(-1, 1);

    // One more than the swings, since each swing runs between two neighbours. The loop leaves out
    // the first and the last, which stay without offset.
    std::vector<Vec2> offsets(count + 1);
    float angle = 180 * spread(generator);
    for (int i = 1; i < count; ++i) {
        // With 4 swings the three turning points get 1, 0.75 and 0.5 of the strength.
        const float remaining = 1 - static_cast<float>(i - 1) / static_cast<float>(count);
        offsets[i] = Rotated({remaining, 0}, angle) * strength;
        // Half a turn leads to the opposite side, and `randomness` bends it by at most that many
        // degrees either way.
        angle += 180 + randomness * spread(generator);
    }
    return offsets;
}

}  // namespace

// Both ends are given, so nothing is read from the owner; it only decides how long the tween
// lives.
Tween Number(Ref<const Object> owner, float from, float to, float seconds, Action<float> apply) {
    return Play(std::move(owner), seconds,
                [=]() -> Curve { return [=](float progress) { apply(Between(from, to, progress)); }; });
}

Tween Wait(Ref<const Object> owner, float seconds, Action<> done) {
    // `done` takes the tween's one completion callback, so a later OnComplete on the result
    // replaces it.
    return Play(std::move(owner), seconds, nullptr).OnComplete(std::move(done));
}

Tween MoveLocal(const Ref<Node>& node, Vec2 to, float seconds) { return kLocal.Both(node, to, seconds); }
Tween MoveLocalX(const Ref<Node>& node, float to, float seconds) { return kLocal.Axis(node, kX, to, seconds); }
Tween MoveLocalY(const Ref<Node>& node, float to, float seconds) { return kLocal.Axis(node, kY, to, seconds); }
Tween MoveAnchored(const Ref<Node>& node, Vec2 to, float seconds) { return kAnchored.Both(node, to, seconds); }
Tween MoveAnchoredX(const Ref<Node>& node, float to, float seconds) { return kAnchored.Axis(node, kX, to, seconds); }
Tween MoveAnchoredY(const Ref<Node>& node, float to, float seconds) { return kAnchored.Axis(node, kY, to, seconds); }
Tween MoveWorld(const Ref<Node>& node, Vec2 to, float seconds) { return kWorld.Both(node, to, seconds); }
Tween MoveWorldX(const Ref<Node>& node, float to, float seconds) { return kWorld.Axis(node, kX, to, seconds); }
Tween MoveWorldY(const Ref<Node>& node, float to, float seconds) { return kWorld.Axis(node, kY, to, seconds); }

Tween Scale(const Ref<Node>& node, Vec2 to, float seconds) { return kScale.Both(node, to, seconds); }
// Both axes go to the same goal, each from its own present scale.
Tween Scale(const Ref<Node>& node, float to, float seconds) { return kScale.Both(node, Vec2(to), seconds); }
Tween ScaleX(const Ref<Node>& node, float to, float seconds) { return kScale.Axis(node, kX, to, seconds); }
Tween ScaleY(const Ref<Node>& node, float to, float seconds) { return kScale.Axis(node, kY, to, seconds); }

Tween Rotate(const Ref<Node>& node, float to, float seconds, Turn turn) {
    return Play(node, seconds, [=]() -> Curve {
        const float now = node->GetLocalRotation();
        // The start is moved, not the goal, so the node ends on exactly `to`. From 350 to 10 the
        // shortest turn is 20, so the tween runs from -10 to 10; a full turn runs from 350 down to
        // 10.
        const float from = turn == Turn::Shortest ? to - ShortestTurn(now, to) : now;
        return [=](float progress) { node->SetLocalRotation(Between(from, to, progress)); };
    });
}

Tween Shake(const Ref<Node>& node, Vec2 strength, float seconds, int swingsPerSecond, float randomness) {
    return Play(node, seconds, [=]() -> Curve {
        // The fraction is dropped: 10 a second for 0.25 seconds make 2 swings. Fewer than two
        // would leave no turning point between the still ends, and the node would not move.
        const int count = std::max(2, static_cast<int>(static_cast<float>(swingsPerSecond) * seconds));
        return
            [=, home = node->GetAnchoredPosition(), swings = MakeSwings(strength, count, randomness)](float progress) {
                // The ease applies here too: with the default OutQuad, half the time is progress
                // 0.75, which is position 3 of 4 swings, so the early swings are the quicker ones.
                const float position = progress * static_cast<float>(count);
                // At progress 1 the position equals `count`, and the entry after it does not
                // exist. Held at the last swing, the blend reaches 1 and the node is back home.
                const int swing = std::min(static_cast<int>(position), count - 1);
                // Set from `home` each time, so offsets do not add up; but whatever else moves the
                // anchored position meanwhile is overwritten.
                node->SetAnchoredPosition(
                    home + Between(swings[swing], swings[swing + 1], position - static_cast<float>(swing)));
            };
    });
}

Tween Tint(const Ref<Graphic>& graphic, Color to, float seconds) {
    return Property(graphic, &Graphic::GetColor, &Graphic::SetColor, to, seconds);
}

Tween Fade(const Ref<Graphic>& graphic, float alpha, float seconds) {
    return Property(graphic, &Graphic::GetAlpha, &Graphic::SetAlpha, alpha, seconds);
}

Tween FadeGroup(const Ref<CanvasGroup>& group, float alpha, float seconds) {
    return Property(group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, alpha, seconds);
}

Tween Fill(const Ref<Image>& image, float amount, float seconds) {
    return Property(image, &Image::GetFillAmount, &Image::SetFillAmount, amount, seconds);
}

void KillById(std::string_view id, Completion completion) {
    // Tweens without an id have an empty one and would all match.
    if (id.empty()) return;
    // The id is copied because completing a tween runs callbacks, which may change the text that
    // the view points to.
    TweenPlayer::Get().KillAll([id = std::string(id)](const Playback& tween) { return tween.id == id; }, completion);
}

void KillByTarget(const Ref<const Object>& target, Completion completion) {
    // Compares the tween's own target, so a sequence is found by its owner; the player passes over
    // nested steps, whatever their target.
    TweenPlayer::Get().KillAll([target](const Playback& tween) { return tween.target == target; }, completion);
}

}  // namespace selvarn::Tweens
