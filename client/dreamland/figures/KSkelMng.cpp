/*
 * Keeps the heroes' bundles by name with a count of their users, and builds animated views from
 * the skeletons. `LoadAb` opens a bundle on first use and adds a user, and `Unload` takes one away
 * and forgets the bundle after the last. The views of heroes are instantiated from a prefab and
 * load their bundle themselves in `Init`. The plain views get a ready skeleton on a new node.
 */
#include "client/dreamland/figures/KSkelMng.h"

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/SkelLoadedAssetBundle.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Log.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/Template.h"
#include "engine/skeleton/FigureData.h"

namespace selvarn {
namespace {

/// The game goes on without the figure, so a missing bundle is no error.
Shared<SkelLoadedAssetBundle> OpenBundle(const std::string& bundleName) {
    try {
        return MakeShared<SkelLoadedAssetBundle>(KNormalAssetMng::Instance().Open(bundleName));
    } catch (const Error& error) {
        Log::Warning(error.what());
        return nullptr;
    }
}

}  // namespace

KSkelMng::KSkelMng() = default;

bool KSkelMng::HaveAB(const std::string& bundleName) const { return bool(GetAB(bundleName)); }

Shared<SkelLoadedAssetBundle> KSkelMng::GetAB(const std::string& bundleName) const {
    const auto found = dicInfo.find(bundleName);
    return found == dicInfo.end() ? nullptr : found->second;
}

void KSkelMng::LoadAb(const std::string& bundleName, Action<Shared<SkelLoadedAssetBundle>> loaded) {
    // Asks whether the name is known, not whether there is a bundle: a failed load is stored as
    // null and so is not repeated. `ClearScene` forgets these nulls too, after which the file is
    // tried again.
    if (!dicInfo.contains(bundleName)) dicInfo[bundleName] = OpenBundle(bundleName);
    const Shared<SkelLoadedAssetBundle> bundle = GetAB(bundleName);
    // Every call counts as a user, also when the bundle was already open, so each call needs its
    // own `Unload`.
    if (bundle) bundle->Enter();
    loaded(bundle);
}

void KSkelMng::LoadAbs(std::vector<std::string> bundleNames, Action<float> progress, Action<> finish) {
    for (size_t i = 0; i < bundleNames.size(); ++i) {
        LoadAb(bundleNames[i]);
        // Reports the share that is done after each bundle: four names give 0.25, 0.5, 0.75 and 1.
        // A failed bundle counts as done. An empty list reports no progress and goes straight to
        // `finish`.
        progress(static_cast<float>(i + 1) / static_cast<float>(bundleNames.size()));
    }
    finish();
}

void KSkelMng::LoadSkelByName(eSceneType, const std::string& bundleName, const std::string& name,
                              Action<Shared<FigureData>> loaded) {
    // The user is added even if the bundle turns out to lack the skeleton, so the caller owes an
    // `Unload` in that case as well.
    LoadAb(bundleName);
    const Shared<SkelLoadedAssetBundle> bundle = GetAB(bundleName);
    loaded(bundle ? bundle->GetAsset<FigureData>(name) : nullptr);
}

void KSkelMng::Unload(const std::string& bundleName) {
    // The entry goes only when `Exit` returns true. The null of a failed load has no users and
    // stays.
    if (const auto bundle = GetAB(bundleName); bundle && bundle->Exit()) dicInfo.erase(bundleName);
}

void KSkelMng::ClearScene() {
    // The map is emptied before the first bundle is unloaded, so a lookup made meanwhile finds
    // none of the bundles that are going.
    for (const auto& [name, bundle] : std::exchange(dicInfo, {})) {
        if (bundle) bundle->Unload();
    }
}

Ref<KSkelPeopleCtr> KSkelMng::GetPeopleAnimObj(const Shared<TplHero>& hero, const std::string& skin, Extras extras) {
    return hero ? InsOneAnim(hero, skin, extras, {}) : nullptr;
}

void KSkelMng::GetPeopleAnimObjSys(const Shared<TplHero>& hero, const std::string& skin, Extras extras,
                                   Action<Ref<KSkelPeopleCtr>> finish) {
    // Without a hero nothing is built, and `finish` is not called either.
    if (hero) InsOneAnim(hero, skin, extras, std::move(finish));
}

Ref<KSkelPeopleCtr> KSkelMng::InsOneAnim(const Shared<TplHero>& hero, const std::string& model, Extras extras,
                                         Action<Ref<KSkelPeopleCtr>> finish) {
    const Ref<Node> root = KLoad::LoadGo(eABType::DreamAndGamePrefab, "SkelAnim")->Instantiate(KTool::GetUIParent());
    const Ref<KSkelPeopleCtr> view = root->GetComponent<KSkelPeopleCtr>();
    view->Init(hero, model, extras.shadow, extras.buffs, {view, [view, finish] { finish(view); }});
    // `finish` has already run inside `Init` and may have destroyed the view, so the view is
    // tested again before it gets its hit frames.
    if (extras.attacked && view) view->SetAttackedEffect(EffectFrames::LoadBulletInfo());
    return view;
}

Ref<KSkelNormalCtr> KSkelMng::GetNormalAnimObj(Shared<FigureData> data, const Ref<Node>& parent, float scale) {
    // The new node goes under the UI root when the caller names no parent. Position and scale are
    // set relative to that parent.
    const Ref<Node> root = Node::Create("skelPeople", parent ? parent : KTool::GetUIParent());
    root->SetLocalScale(scale);
    root->SetLocalPosition({0, 0});
    const Ref<KSkelNormalCtr> view = root->AddComponent<KSkelNormalCtr>();
    view->Init(std::move(data));
    return view;
}

Ref<KSkelNormalCtr> KSkelMng::GetNormalAnimObj(const Shared<TplHero>& hero, const std::string& skin, bool isPeople,
                                               const Ref<Node>& parent) {
    const std::string assetName = isPeople ? TplHero::GetAsset1Name(skin) : TplHero::GetAsset2Name(skin);
    // Adds no user to the bundle, so somebody else has to keep it loaded. The hero must not be
    // null here.
    const Shared<FigureData> data = KLoad::LoadSDA(hero->GetABName(), assetName);
    return data ? GetNormalAnimObj(data, parent, 1) : nullptr;
}

Ref<KSkelNormalCtr> KSkelMng::GetNormalAnimObj(eABType bundle, const std::string& assetName, const Ref<Node>& parent) {
    const Shared<FigureData> data = KLoad::LoadSDA(bundle, assetName);
    return data ? GetNormalAnimObj(data, parent, 1) : nullptr;
}

}  // namespace selvarn
