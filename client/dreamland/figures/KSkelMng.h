#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class FigureData;
class KSkelNormalCtr;
class KSkelPeopleCtr;
class SkelLoadedAssetBundle;
class TplHero;
enum class eABType;
enum class eSceneType;

/// Makes the animated views, and owns the heroes' bundles, "heros/<model>". Those belong to no scene's set: each is
/// loaded when it is first needed, at once, and goes with its last user. Every callback runs inside the call.
class KSkelMng : public MonoSingleton<KSkelMng> {
public:
    bool HaveAB(const std::string& bundleName) const;
    Shared<SkelLoadedAssetBundle> GetAB(const std::string& bundleName) const;
    /// Adds a user. `loaded` gets none when the file could not be loaded, which is not tried again in this scene.
    void LoadAb(const std::string& bundleName, Action<Shared<SkelLoadedAssetBundle>> loaded = {});
    /// Adds a user to each, which only `ClearScene` takes away again.
    void LoadAbs(std::vector<std::string> bundleNames, Action<float> progress, Action<> finish);
    /// Adds a user, whom the caller gives back with `Unload`. `loaded` gets none when there is no such skeleton.
    void LoadSkelByName(eSceneType scene, const std::string& bundleName, const std::string& name,
                        Action<Shared<FigureData>> loaded);
    /// Takes one user away.
    void Unload(const std::string& bundleName);
    /// Unloads them all, whatever users they have. Views keep their skeletons.
    void ClearScene();

    /// What a hero's view has besides his body.
    struct Extras {
        /// The frames of being hit.
        bool attacked = false;
        bool shadow = false;
        /// The skeletons of the buff effects.
        bool buffs = false;
    };
    static constexpr Extras kFighter{.attacked = true, .shadow = true, .buffs = true};

    /// A view of the hero in the model `skin`, under the UI root; none without a hero.
    Ref<KSkelPeopleCtr> GetPeopleAnimObj(const Shared<TplHero>& hero, const std::string& skin, Extras extras);
    /// `finish` gets the view once it is built, before it has its hit frames.
    void GetPeopleAnimObjSys(const Shared<TplHero>& hero, const std::string& skin, Extras extras,
                             Action<Ref<KSkelPeopleCtr>> finish);

    /// A view of one skeleton, as the last child of `parent` or of the UI root. Without data its node is hidden.
    Ref<KSkelNormalCtr> GetNormalAnimObj(Shared<FigureData> data, const Ref<Node>& parent, float scale);
    /// Of a hero's body, or else of its effect skeleton; none when its bundle is not loaded or lacks that.
    Ref<KSkelNormalCtr> GetNormalAnimObj(const Shared<TplHero>& hero, const std::string& skin, bool isPeople,
                                         const Ref<Node>& parent);
    /// None when there is no such skeleton.
    Ref<KSkelNormalCtr> GetNormalAnimObj(eABType bundle, const std::string& assetName, const Ref<Node>& parent);

private:
    friend MonoSingleton;
    KSkelMng();

    Ref<KSkelPeopleCtr> InsOneAnim(const Shared<TplHero>& hero, const std::string& model, Extras extras,
                                   Action<Ref<KSkelPeopleCtr>> finish);

    /// None for a file that failed to load.
    std::map<std::string, Shared<SkelLoadedAssetBundle>> dicInfo;
};

}  // namespace selvarn
