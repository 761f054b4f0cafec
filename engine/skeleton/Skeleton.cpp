/*
 * Works out from a pose where each bone stands in the figure, and from the bones where each vertex
 * of a slot goes. Apply takes the bones in the order of the data; since they refer only to earlier
 * ones, whatever a bone depends on is already up to date. Swaying bones also carry a loose end and
 * the wind's phase from one call to the next, so their turn depends on past calls as well.
 */
#include "engine/skeleton/Skeleton.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include <glm/trigonometric.hpp>

namespace selvarn {
namespace {

constexpr float kFullTurn = 2 * std::numbers::pi_v<float>;
constexpr float kGustsPerSecond = 0.8f;
/// Radians by which each bone meets the wind after the one before it, so that a wave runs down a ribbon.
constexpr float kWindLag = 1.3f;
/// The share of the damping at which a loose end would no longer overshoot.
constexpr float kDamping = 0.42f;
/// Springs are stepped finely, and only through the end of a very long frame.
constexpr float kSpringStep = 1.0f / 120;
constexpr float kLongestSway = 0.1f;

float AngleOf(Vec2 direction) { return glm::degrees(std::atan2(direction.y, direction.x)); }

}  // namespace

Skeleton::Skeleton(const FigureData& data) : data(data), bones(data.bones.size()), looseEnds(data.bones.size()) {
    Apply(Pose(bones.size()));
}

void Skeleton::Apply(const Pose& pose, float seconds, Vec2 travel) {
    windPhase = std::fmod(windPhase + seconds * kGustsPerSecond * kFullTurn, kFullTurn);
    for (size_t i = 0; i < bones.size(); ++i) {
        const BoneData& bone = data.bones[i];
        const Affine frame = GetFrame(bone, pose[i].move);
        float turn = (bone.aim ? GetAimedTurn(bone, frame) : bone.turn) + pose[i].turn;
        if (bone.sway) turn = GetSwayedTurn(i, frame, turn, seconds, travel);
        bones[i].toFigure = frame * Affine::From({}, turn, bone.scale * pose[i].scale);
        bones[i].alpha = pose[i].alpha * (bone.parent ? bones[*bone.parent].alpha : 1);
    }
}

// The pulls lie in one flat list: with 3 bones, vertex 4 owns pulls 12 to 14.
Vec2 Skeleton::GetVertex(const SlotData& slot, size_t index) const {
    Vec2 vertex{0};
    for (size_t i = 0; i < slot.bones.size(); ++i) {
        const SlotData::Pull& pull = slot.pulls[index * slot.bones.size() + i];
        vertex += bones[slot.bones[i]].toFigure.Apply(pull.point) * pull.weight;
    }
    return vertex;
}

Affine Skeleton::GetFrame(const BoneData& bone, Vec2 move) const {
    const Affine parent = bone.parent ? bones[*bone.parent].toFigure : Affine();
    Affine frame = bone.turnsWith ? bones[*bone.turnsWith].toFigure : parent;
    frame.origin = parent.Apply(bone.at + move);
    return frame;
}

float Skeleton::GetAimedTurn(const BoneData& bone, const Affine& frame) const {
    const Vec2 target = frame.Inverse().Apply(bones[*bone.aim].GetPosition());
    const float straight = AngleOf(target) - AngleOf(bone.tip);
    const float upper = glm::length(bone.tip);
    const float distance = glm::length(target);
    if (bone.bend == 0 || upper * distance == 0) return straight;
    // The law of cosines gives the angle at the upper joint. With lengths 3 and 4 and a target 5
    // away, it is (9 + 25 - 16) / 30 = 0.6, so the bone turns about 53 degrees off the straight
    // line, to the side that the sign of `bend` picks. Beyond a distance of 7 the clamp leaves the
    // limb straight, where acos would give NaN.
    const float cosine = (upper * upper + distance * distance - bone.bend * bone.bend) / (2 * upper * distance);
    return straight + std::copysign(glm::degrees(std::acos(std::clamp(cosine, -1.0f, 1.0f))), bone.bend);
}

float Skeleton::GetSwayedTurn(size_t index, const Affine& frame, float restTurn, float seconds, Vec2 travel) {
    const BoneData& bone = data.bones[index];
    std::optional<LooseEnd>& end = looseEnds[index];
    if (!end && seconds <= 0) return restTurn;

    restTurn += bone.sway->wind * std::sin(windPhase - kWindLag * static_cast<float>(index));
    const Vec2 rest = frame.Apply(Rotated(bone.tip, restTurn));
    if (!end) end = LooseEnd{rest, {}};
    // The end is kept in the figure's space, which has itself moved by `travel`. Taking that off
    // leaves the end where it was in the world, so it trails behind.
    end->position -= travel;

    const float frequency = bone.sway->spring * kFullTurn;
    for (float left = std::min(seconds, kLongestSway); left > 0; left -= kSpringStep) {
        const float step = std::min(left, kSpringStep);
        end->velocity += ((rest - end->position) * frequency - end->velocity * (2 * kDamping)) * frequency * step;
        // Uses the velocity just updated; with the old one, each step would feed energy into the
        // swing.
        end->position += end->velocity * step;
    }

    const float freeTurn = AngleOf(frame.Inverse().Apply(end->position)) - AngleOf(bone.tip);
    // With a rest turn of 10, a free turn of 100 and a limit of 60, the difference of 90 is cut to
    // 60 and the bone turns to 70.
    const float turn = restTurn + std::clamp(ShortestTurn(restTurn, freeTurn), -bone.sway->limit, bone.sway->limit);
    // A pose that is only passed through within one frame leaves the cloth alone.
    if (seconds > 0) end->position = frame.Apply(Rotated(bone.tip, turn));
    return turn;
}

}  // namespace selvarn
