#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/render/Graphic.h"
#include "engine/skeleton/AnimationState.h"

namespace selvarn {

/// An animated figure, with its origin at the node's pivot. It runs on game time while it is active and enabled,
/// whether or not anything is drawn. A pointer hits it within the size of its data, whatever the node's rectangle.
///
/// Fields: `data`, `animation` and `loop` (what it starts with), `speed`, and those of `Graphic`.
class Figure : public Graphic {
public:
    const Shared<FigureData>& GetData() const { return data; }
    /// Builds the figure anew, with a new state that has no listeners, and plays the starting animation.
    void SetData(Shared<FigureData> value);
    /// What it plays whenever it is built from now on; the empty name is nothing.
    void SetStartingAnimation(std::string name, bool loop);

    /// Empty without data.
    const Shared<AnimationState>& GetState() const { return state; }
    bool HasAnimation(std::string_view name) const { return data && data->FindAnimation(name); }

    /// A factor on game time, for this figure alone.
    float GetTimeScale() const { return speed; }
    void SetTimeScale(float factor) { speed = factor; }

    /// The bone follows the animation until the figure is built anew. None when there is none of that name.
    Shared<const Bone> FindBone(std::string_view name) const;

    bool Contains(Vec2 point) override;
    void Draw(DrawList& list) override;
    void DeclareFields(Fields& fields) override;

protected:
    void Awake() override { SetData(data); }
    void OnEnable() override { lastPosition.reset(); }
    void Update() override;
    void OnDestroy() override;

private:
    /// How far the node has moved since the last frame, in its own space.
    Vec2 TakeTravel();

    Shared<FigureData> data;
    std::string startingAnimation;
    bool startingLoop = true;
    float speed = 1;

    Shared<AnimationState> state;
    std::optional<Vec2> lastPosition;  // In the world.
};

}  // namespace selvarn
