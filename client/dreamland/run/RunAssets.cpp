// What `DreamMapMng` loads for a run.

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Strings.h"
#include "engine/render/pictures/Sprite.h"

namespace selvarn {
namespace {

/// The sprites `prefix` + "00" up to `last`, without those that are missing.
DreamMapMng::Frames LoadFrames(std::string_view prefix, int last, int step = 1) {
    DreamMapMng::Frames frames;
    for (int number = 0; number <= last; number += step) {
        const auto frame = KLoad::LoadSprite(eABType::DreamSpriteAnim, fmt::format("{}{:02}", prefix, number));
        if (frame) frames.push_back(frame);
    }
    return frames;
}

/// Fills that stretch of the loading bar, whose first half is the scene's own.
Action<float> FillBar(float from, float to) {
    return Unowned([from, to](float done) { LoadingMng::Instance().UpdateProgress(from + (to - from) * done, ""); });
}

}  // namespace

void DreamMapMng::LoadDreamMap(int dreamId, const std::vector<int>& heroIds, Action<> done) {
    constexpr float kSceneryFrom = 0.5f, kHeroesFrom = 0.625f, kPanelsFrom = 0.75f;
    const Shared<TplDreamland> dreamland = TplDreamland::GetTpl(dreamId);
    if (!dreamland) throw Error("there is no dreamland {}", dreamId);

    BulletCtr::AddPool();
    LoadSkillBtn();
    LoadPetAnim();
    LoadBossAnim();
    LoadNextAnim();
    LoadingMng::Instance().StartLoading(false);

    std::vector<std::string> heroBundles;
    for (const int id : heroIds) {
        if (const auto hero = TplHero::GetTpl(id)) heroBundles.push_back(hero->GetABName());
    }

    // The steps are made from the last to the first, because each is handed the next.
    const Action<> finish(this, [done] {
        done();
        KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_map_bgsound);
    });
    const Action<> loadPanels(this, [finish] {
        LoadingMng::Instance().UpdateProgress(kPanelsFrom, "");
        KUISingleton::Instance().LoadABProgrss(eSceneType::Dream, FillBar(kPanelsFrom, 1), finish);
    });
    const Action<> loadHeroes(this, [heroBundles, loadPanels] {
        KSkelMng::Instance().LoadAbs(heroBundles, FillBar(kHeroesFrom, kPanelsFrom), loadPanels);
    });
    KNormalAssetMng::Instance().LoadAssetBundles({dreamland->GetAssetBundleName()}, FillBar(kSceneryFrom, kHeroesFrom),
                                                 loadHeroes);
}

DreamMapMng::Frames DreamMapMng::LoadSkillBtn() {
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
