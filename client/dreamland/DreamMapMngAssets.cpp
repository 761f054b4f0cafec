/*
 * Loads the sprite sequences of the dreamland screens. Four loaders fill a member on first use and
 * then return copies of it, while the hit sprites are grouped anew on each call.
 */
#include "client/assets/KLoad.h"
#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/game/HeroEnums.h"
#include "engine/base/Strings.h"
#include "engine/render/Sprite.h"

namespace selvarn {
namespace {

/// The sprites `prefix` + "00" up to `last`, without those that are missing.
DreamMapMng::Frames LoadFrames(std::string_view prefix, int last, int step = 1) {
    DreamMapMng::Frames frames;
    // `last` is included: with 28 and a step of 2 the names end in 00, 02 and so on to 28, fifteen
    // at most.
    for (int number = 0; number <= last; number += step) {
        const auto frame = KLoad::LoadSprite(eABType::DreamSpriteAnim, fmt::format("{}{:02}", prefix, number));
        // A missing sprite leaves no gap, so a frame's index need not match its number.
        if (frame) frames.push_back(frame);
    }
    return frames;
}

}  // namespace

void DreamMapMng::LoadDreamMap(int, const std::vector<int>&, Action<> done) {
    NotBuiltYet("DreamMapMng::LoadDreamMap");
    // Runs before this method returns.
    done();
}

DreamMapMng::Frames DreamMapMng::LoadSkillBtn() {
    // Empty means not loaded yet, so a load that found nothing is tried again.
    if (infoSkillBtn.empty()) infoSkillBtn = LoadFrames("cjb_", 28, 2);
    return infoSkillBtn;
}

DreamMapMng::Frames DreamMapMng::LoadPetAnim() {
    if (infoPetFind.empty()) infoPetFind = LoadFrames("yanwu_", 26);
    return infoPetFind;
}

DreamMapMng::Frames DreamMapMng::LoadBossAnim() {
    if (infoBossFind.empty()) infoBossFind = LoadFrames("nuqi_", 26);
    return infoBossFind;
}

std::map<eHeroSubFaction, DreamMapMng::Frames> DreamMapMng::LoadBulletInfo() {
    std::map<eHeroSubFaction, Frames> frames;
    for (const Shared<Sprite>& sprite : KLoad::LoadSprites(eABType::DreamAndGameEffectHit)) {
        for (const eHeroSubFaction style : EnumValues<eHeroSubFaction>()) {
            // The first style whose name occurs in the sprite's name takes it, and the break keeps
            // it out of later ones. Unmatched sprites are dropped.
            if (style == eHeroSubFaction::None || !Contains(sprite->GetName(), EnumName(style))) continue;
            frames[style].push_back(sprite);
            break;
        }
    }
    return frames;
}

DreamMapMng::Frames DreamMapMng::LoadNextAnim() {
    if (infoNextFloor.empty()) infoNextFloor = LoadFrames("shandian", 18);
    return infoNextFloor;
}

}  // namespace selvarn
