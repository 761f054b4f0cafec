#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/Value.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// A pooled particle effect, drawn over the panels. The effect `name` is the built-in template
/// "FX/Prefab/Effect/<name>", and has a pool of that name.
class KParticle : public Component {
public:
    /// Plays the effect under `parent` for that long, or with -1 until its pool ends.
    /// The first spawn of a name fixes the time for all later ones.
    static void SpawnParticle(std::string_view name, const Ref<Node>& parent, float seconds);
    /// Flies the effect from one point of the world to another, and then calls `finish` with `info`.
    static void SpawnParticle(std::string_view name, Vec2 start, Vec2 end, Value info, Action<const Value&> finish);

    void Init(std::string name);
    void SetInfo(Value value, Action<const Value&> finish);
    void Show();
    /// Calls the finish callback, if it has one, and goes back to its pool.
    void Hide();

private:
    /// Takes a copy from the effect's pool, which is made when it is missing, and puts it under `parent`.
    static Ref<KParticle> Take(std::string_view name, float seconds, const Ref<Node>& parent);
    static void SortParticle(Node& root);

    std::string poolName;
    Value info;
    Action<const Value&> delFisnh;
};

}  // namespace selvarn
