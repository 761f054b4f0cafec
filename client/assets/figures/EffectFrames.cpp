/*
 * Loads numbered sprite sequences through `KLoad` and keeps four of them in lists that callers
 * receive as copies. An empty list means "not loaded yet", so a sequence whose sprites were all
 * missing is looked up again at the next request. `Clear` brings back that state for all four,
 * while the frames by style bypass it.
 */
#include "client/assets/figures/EffectFrames.h"

#include "client/assets/KLoad.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Strings.h"
#include "engine/render/pictures/Sprite.h"

namespace selvarn {
namespace {

/// The sprites `prefix` + "00" up to `last`, without those that are missing.
EffectFrames::Frames LoadEffect(std::string_view prefix, int last, int step = 1) {
    EffectFrames::Frames frames;
    for (int number = 0; number <= last; number += step) {
        // The number has at least two digits: "cjb_" with `last` 28 and `step` 2 asks for cjb_00,
        // cjb_02 and so on to cjb_28, which is 15 names.
        const auto frame = KLoad::LoadSprite(eABType::DreamSpriteAnim, fmt::format("{}{:02}", prefix, number));
        if (frame) frames.push_back(frame);
    }
    return frames;
}

}  // namespace

EffectFrames::Frames EffectFrames::LoadSkillBtn() {
    if (infoSkillBtn.empty()) infoSkillBtn = LoadEffect("cjb_", 28, 2);
    return infoSkillBtn;
}

EffectFrames::Frames EffectFrames::LoadPetAnim() {
    if (infoPetFind.empty()) infoPetFind = LoadEffect("yanwu_", 26);
    return infoPetFind;
}

EffectFrames::Frames EffectFrames::LoadBossAnim() {
    if (infoBossFind.empty()) infoBossFind = LoadEffect("nuqi_", 26);
    return infoBossFind;
}

EffectFrames::Frames EffectFrames::LoadNextAnim() {
    if (infoNextFloor.empty()) infoNextFloor = LoadEffect("shandian", 18);
    return infoNextFloor;
}

std::map<eHeroSubFaction, EffectFrames::Frames> EffectFrames::LoadBulletInfo() {
    std::map<eHeroSubFaction, Frames> frames;
    for (const Shared<Sprite>& sprite : KLoad::LoadSprites(eABType::DreamAndGameEffectHit)) {
        for (const eHeroSubFaction style : EnumValues<eHeroSubFaction>()) {
            // The first style in enum order whose name occurs in the sprite's name takes it, and
            // the `break` keeps it out of other lists. A sprite that matches no style is left out,
            // and a style without sprites has no key.
            if (style == eHeroSubFaction::None || !Contains(sprite->GetName(), EnumName(style))) continue;
            frames[style].push_back(sprite);
            break;
        }
    }
    return frames;
}

void EffectFrames::Clear() {
    // Lists handed out earlier are copies, so they keep their sprites.
    for (Frames* frames : {&infoSkillBtn, &infoPetFind, &infoBossFind, &infoNextFloor}) frames->clear();
}

}  // namespace selvarn
