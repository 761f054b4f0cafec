#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/skeleton/FigureData.h"

namespace selvarn {

/// A bone as it stands now, in pixels from its figure's origin.
struct Bone {
    Affine toFigure;
    float alpha = 1;

    Vec2 GetPosition() const { return toFigure.origin; }
};

/// The bones of one figure: turns a pose into places, bends limbs to their targets and lets cloth trail.
class Skeleton {
public:
    /// Stands in the setup pose. `data` must outlive it.
    explicit Skeleton(const FigureData& data);

    /// In the order of the data. They keep their addresses.
    std::span<const Bone> GetBones() const { return bones; }

    /// Takes the pose. Swaying bones move on by `seconds`, during which the whole figure has moved by `travel`.
    void Apply(const Pose& pose, float seconds = 0, Vec2 travel = {});

    /// Where a vertex of the slot's grid is now.
    Vec2 GetVertex(const SlotData& slot, size_t index) const;

private:
    /// The free end of a swaying bone, in the figure's space.
    struct LooseEnd {
        Vec2 position;
        Vec2 velocity;
    };

    /// The space that the bone turns in, with its origin at the bone.
    Affine GetFrame(const BoneData& bone, Vec2 move) const;
    float GetAimedTurn(const BoneData& bone, const Affine& frame) const;
    float GetSwayedTurn(size_t index, const Affine& frame, float restTurn, float seconds, Vec2 travel);

    const FigureData& data;
    std::vector<Bone> bones;
    std::vector<std::optional<LooseEnd>> looseEnds;  // By bone; none until time has passed.
    float windPhase = 0;
};

}  // namespace selvarn
