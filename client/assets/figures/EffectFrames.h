#pragma once

#include <map>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;
enum class eHeroSubFaction;

/// The frames of the effects that play on the figures of a run. Each is loaded at its first use, and kept until the run
/// is left.
class EffectFrames : public Singleton<EffectFrames> {
public:
    using Frames = std::vector<Shared<Sprite>>;

    /// The flash of a skill button.
    Frames LoadSkillBtn();
    /// The smoke in which a summon arrives.
    Frames LoadPetAnim();
    /// A boss's change of state.
    Frames LoadBossAnim();
    /// The way to the next floor.
    Frames LoadNextAnim();
    /// Those of being hit, by the style of the blow. These are not kept.
    static std::map<eHeroSubFaction, Frames> LoadBulletInfo();

    void Clear();

private:
    friend Singleton;
    EffectFrames() = default;

    Frames infoSkillBtn, infoPetFind, infoBossFind, infoNextFloor;
};

}  // namespace selvarn
