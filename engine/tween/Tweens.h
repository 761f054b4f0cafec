#pragma once

#include <string_view>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class CanvasGroup;
class Graphic;
class Image;
class Node;

/// Which way a rotation takes to its angle.
enum class Turn { Shortest, Full };

/// Makes and kills tweens. The first argument is the tween's target. A tween that has only a goal starts from the
/// value that the target has when the tween begins.
namespace Tweens {

/// Hands the changing number to `apply`.
Tween Number(Ref<const Object> owner, float from, float to, float seconds, Action<float> apply);
/// Changes nothing, and calls `done` at its end.
Tween Wait(Ref<const Object> owner, float seconds, Action<> done);

Tween MoveLocal(const Ref<Node>& node, Vec2 to, float seconds);
Tween MoveLocalX(const Ref<Node>& node, float to, float seconds);
Tween MoveLocalY(const Ref<Node>& node, float to, float seconds);
Tween MoveAnchored(const Ref<Node>& node, Vec2 to, float seconds);
Tween MoveAnchoredX(const Ref<Node>& node, float to, float seconds);
Tween MoveAnchoredY(const Ref<Node>& node, float to, float seconds);
Tween MoveWorld(const Ref<Node>& node, Vec2 to, float seconds);
Tween MoveWorldX(const Ref<Node>& node, float to, float seconds);
Tween MoveWorldY(const Ref<Node>& node, float to, float seconds);

Tween Scale(const Ref<Node>& node, Vec2 to, float seconds);
Tween Scale(const Ref<Node>& node, float to, float seconds);
Tween ScaleX(const Ref<Node>& node, float to, float seconds);
Tween ScaleY(const Ref<Node>& node, float to, float seconds);

/// The local rotation, in degrees. A `Full` turn goes the whole difference, also past 360.
Tween Rotate(const Ref<Node>& node, float to, float seconds, Turn turn = Turn::Shortest);

/// Throws the node to and fro, `swingsPerSecond` times a second and at most `strength` far, less and less, and ends
/// where it began. Each swing differs from the straight way back by up to `randomness` degrees.
Tween Shake(const Ref<Node>& node, Vec2 strength, float seconds, int swingsPerSecond, float randomness);

Tween Tint(const Ref<Graphic>& graphic, Color to, float seconds);
Tween Fade(const Ref<Graphic>& graphic, float alpha, float seconds);
Tween FadeGroup(const Ref<CanvasGroup>& group, float alpha, float seconds);
Tween Fill(const Ref<Image>& image, float amount, float seconds);

/// The empty id matches nothing.
void KillById(std::string_view id, Completion completion = Completion::Drop);
void KillByTarget(const Ref<const Object>& target, Completion completion = Completion::Drop);

}  // namespace Tweens
}  // namespace selvarn
