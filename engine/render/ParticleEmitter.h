#pragma once

#include <optional>
#include <random>
#include <span>
#include <vector>

#include "engine/render/Graphic.h"

namespace selvarn {

class Sprite;

/// Sparks that fly from the node's pivot and fade. It starts afresh whenever it is shown, and is never hit.
/// It has a generator of its own, so no effect disturbs the game's random numbers.
///
/// Fields, besides those of `Graphic`. A range is "min max", or one number.
///  - `sprite`: a spark's picture; without one it is a soft dot.
///  - `burst`: sparks at the start. `rate`: sparks a second from then on.
///  - `life`, `speed`, `angle`, `diameter`, `spin`: ranges, in seconds, canvas units and degrees.
///  - `radius`: how far from the pivot a spark may be born.
///  - `gravity`: "x y". `drag`: how quickly a spark slows; at 1 it keeps about a third of its speed after a second.
///  - `endScale`, `endColor`: a spark's size and colour as it dies; it is born with 1 and `startColor`.
///  - `trail`: sparks stay where they were born when the node moves on.
class ParticleEmitter : public Graphic {
public:
    static constexpr size_t kMostParticles = 512;

    /// In the node's own space.
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float diameter = 0;
        float rotation = 0;
        float spin = 0;
        float age = 0;
        float life = 0;
    };

    ParticleEmitter() { SetHitTarget(false); }

    std::span<const Particle> GetParticles() const { return particles; }

    void Draw(DrawList& list) override;
    void DeclareFields(Fields& fields) override;

protected:
    void OnEnable() override;
    /// After the tweens, so that a trail begins where the node is drawn.
    void LateUpdate() override;

private:
    /// Spreads them along the way from `from` to the pivot, so that a fast flight leaves no gaps.
    void Emit(int count, Vec2 from);
    float Pick(Vec2 range);

    Shared<Sprite> sprite;
    int burst = 0;
    float rate = 0;
    Vec2 life{1};
    Vec2 speed{50};
    Vec2 angle{0, 360};
    Vec2 diameter{12};
    Vec2 spin{0};
    float radius = 0;
    Vec2 gravity{0};
    float drag = 0;
    float endScale = 1;
    Color startColor = kWhite;
    Color endColor = kWhite.WithAlpha(0);
    bool trail = false;

    std::vector<Particle> particles;
    std::minstd_rand generator;
    float owed = 0;                    // The fraction of a spark that the rate has not yet made whole.
    std::optional<Vec2> lastPosition;  // In the world; none before the first frame.
};

}  // namespace selvarn
