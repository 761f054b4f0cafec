/*
 * Simulates sparks in the node's own space and draws them. `LateUpdate` moves and ages the living,
 * removes the dead and then lets `Emit` add new ones, which therefore start at age 0 and are not
 * shifted in their first frame. `lastPosition` serves twice: it is the start of the trail, and its
 * absence marks the first frame after `OnEnable`, when the burst is due.
 */
#include "engine/render/ParticleEmitter.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/render/DrawList.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// A solid middle with a rim that fades out.
void DrawDot(DrawList& list, Vec2 center, float radius, const Color& color) {
    constexpr int kSides = 10;
    constexpr float kSolidPart = 0.45f;
    std::array<DrawList::Vertex, 2 * kSides + 1> vertices;
    std::array<int, 9 * kSides> indices;
    // The middle is the last vertex, 20. Before it, even indices form the inner ring and odd ones
    // the rim.
    vertices.back() = {center, {}, color};
    for (int side = 0; side < kSides; ++side) {
        const Vec2 spoke = Rotated({radius, 0}, 360.0f * static_cast<float>(side) / kSides);
        const int inner = 2 * side;
        // The last side joins up with the first: from 18 it goes on to 0.
        const int next = (inner + 2) % (2 * kSides);
        vertices[inner] = {center + spoke * kSolidPart, {}, color};
        vertices[inner + 1] = {center + spoke, {}, color.WithAlpha(0)};
        // One triangle from the middle to the inner ring, then two for the strip out to the rim.
        const std::array wedge{2 * kSides, inner, next, inner, inner + 1, next + 1, inner, next + 1, next};
        std::ranges::copy(wedge, indices.begin() + 9 * side);
    }
    list.AddTriangles(nullptr, vertices, indices);
}

}  // namespace

SELVARN_COMPONENT(ParticleEmitter);

void ParticleEmitter::Draw(DrawList& list) {
    for (const Particle& particle : particles) {
        // It stays below 1, because sparks that reach their life are removed before drawing.
        const float progress = particle.age / particle.life;
        const float half = 0.5f * particle.diameter * std::lerp(1.0f, endScale, progress);
        // Squared, the colour changes late: halfway through its life a spark is a quarter of the
        // way to `endColor`.
        const Color tint = Mix(startColor, endColor, progress * progress);
        if (sprite) {
            const Affine placement = Affine::From(particle.position, particle.rotation, Vec2(half));
            list.AddSprite(*sprite, placement, {Vec2(-1), Vec2(1)}, tint);
        } else {
            DrawDot(list, particle.position, half, tint);
        }
    }
}

void ParticleEmitter::DeclareFields(Fields& fields) {
    Graphic::DeclareFields(fields);
    fields.Add("sprite", sprite);
    fields.Add("burst", burst);
    fields.Add("rate", rate);
    fields.Add("life", life);
    fields.Add("speed", speed);
    fields.Add("angle", angle);
    fields.Add("diameter", diameter);
    fields.Add("spin", spin);
    fields.Add("radius", radius);
    fields.Add("gravity", gravity);
    fields.Add("drag", drag);
    fields.Add("endScale", endScale);
    fields.Add("startColor", startColor);
    fields.Add("endColor", endColor);
    fields.Add("trail", trail);
}

void ParticleEmitter::OnEnable() {
    particles.clear();
    owed = 0;
    // Without this a trail would stretch from where the node was last shown, and the burst would
    // not come again.
    lastPosition.reset();
}

void ParticleEmitter::LateUpdate() {
    const float seconds = Time::Delta();
    // Where the node was a frame ago, seen from where it is now. If it moved 10 to the right this
    // is -10, and adding that to the sparks leaves them in place in the world.
    const Vec2 previous = trail && lastPosition ? GetNode()->WorldToLocal(*lastPosition) : Vec2(0);
    // An exponential makes the slowing depend on the time that has passed, not on the number of
    // frames.
    const float slowing = std::exp(-drag * seconds);
    for (Particle& particle : particles) {
        particle.velocity = (particle.velocity + gravity * seconds) * slowing;
        particle.position += particle.velocity * seconds + previous;
        particle.rotation += particle.spin * seconds;
        particle.age += seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });

    if (!lastPosition) Emit(burst, {});
    // At a rate of 30 and 60 frames a second, 0.5 is added each frame, so every second frame makes
    // a spark. The upper bound limits what a huge rate can ask for.
    owed = std::clamp(owed + rate * seconds, 0.0f, static_cast<float>(kMostParticles));
    const float whole = std::floor(owed);
    owed -= whole;
    Emit(static_cast<int>(whole), previous);
    lastPosition = GetNode()->GetWorldPosition();
}

void ParticleEmitter::Emit(int count, Vec2 from) {
    constexpr float kShortestLife = 0.001f;
    for (int i = 0; i < count && particles.size() < kMostParticles; ++i) {
        const Vec2 direction = Rotated({1, 0}, Pick(angle));
        // Four sparks lie at 0, 1/4, 1/2 and 3/4 of the way back; `from` itself was the pivot's
        // place a frame ago.
        const float behind = static_cast<float>(i) / static_cast<float>(count);
        particles.push_back({.position = from * behind + direction * Pick({0, radius}),
                             .velocity = direction * Pick(speed),
                             .diameter = Pick(diameter),
                             .rotation = Pick({0, 360}),
                             .spin = Pick(spin),
                             .life = std::max(Pick(life), kShortestLife)});
    }
}

float ParticleEmitter::Pick(Vec2 range) {
    return std::lerp(range.x, range.y, std::generate_canonical<float, 24>(generator));
}

}  // namespace selvarn
