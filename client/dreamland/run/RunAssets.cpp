// What `DreamMapMng` loads for a run.

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/assets/figures/KSkelMng.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {
namespace {

/// Fills that stretch of the loading bar, whose first half is the scene's own.
Action<float> FillBar(float from, float to) {
    // Maps a step's own 0 to 1 onto its stretch: halfway through 0.625 to 0.75 shows 0.625 + 0.125
    // * 0.5 = 0.6875.
    return Unowned([from, to](float done) { LoadingMng::Instance().UpdateProgress(from + (to - from) * done, ""); });
}

}  // namespace

// Loads in a chain, each step being handed the next: scenery up to 0.625 of the bar, hero figures
// to 0.75, panels to 1, then `done` and the music. The steps copy what they capture, since they
// may run after this function has returned.
void DreamMapMng::LoadDreamMap(int dreamId, const std::vector<int>& heroIds, Action<> done) {
    constexpr float kSceneryFrom = 0.5f, kHeroesFrom = 0.625f, kPanelsFrom = 0.75f;
    const Shared<TplDreamland> dreamland = TplDreamland::GetTpl(dreamId);
    // Thrown before any loading starts; the row is dereferenced further down.
    if (!dreamland) throw Error("there is no dreamland {}", dreamId);

    BulletCtr::AddPool();
    EffectFrames& effects = EffectFrames::Instance();
    effects.LoadSkillBtn();
    effects.LoadPetAnim();
    effects.LoadBossAnim();
    effects.LoadNextAnim();
    LoadingMng::Instance().StartLoading(false);

    std::vector<std::string> heroBundles;
    for (const int id : heroIds) {
        // An id without a hero row is skipped, not treated as an error.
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
    // Starts the chain; until this call the steps above are only prepared.
    KNormalAssetMng::Instance().LoadAssetBundles({dreamland->GetAssetBundleName()}, FillBar(kSceneryFrom, kHeroesFrom),
                                                 loadHeroes);
}

}  // namespace selvarn
