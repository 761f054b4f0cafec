#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "client/assets/eABType.h"
#include "client/core/MonoSingleton.h"
#include "client/tables/AppEnums.h"
#include "engine/base/Asset.h"
#include "engine/base/lifetime/Event.h"

namespace selvarn {

class AudioClip;

/// Knows the file of each bundle kind and the bundles of each scene, and swaps them at a scene change.
class KResourceMng : public MonoSingleton<KResourceMng> {
public:
    using Kinds = std::vector<eABType>;

    /// Each dreamland's scenery is a bundle in there, which belongs to no kind.
    static constexpr char kSceneryFolder[] = "dream/map/";

    /// The bundle's name, such as "common/prefab". Throws for `None`.
    static std::string TranAbToStr(eABType type);

    // The sets that scenes are made of, each in loading order.

    static Kinds GetCommon();
    static Kinds GetLogin();
    static Kinds GetUnlessLogin();
    static Kinds GetRobotAndGame();
    static Kinds GetDreamAndGame();
    static Kinds GetGame();
    static Kinds GetDream();
    static Kinds GetRobot();
    static Kinds GetDraw();

    /// Releases the previous scene's bundles and loads this one's behind the loading screen, whose bar they fill up to
    /// 1 / `scale`. `finsh` runs on a later frame, or inside the call when all are loaded already.
    void LoadScenesRes(eSceneType type, Action<> finsh, int scale);
    /// Unloads what only the scene that is left needs, and destroys all that was made from its bundles.
    void ClearScenesRes(eSceneType nowType, eSceneType targetType);
    void ClearAB(const Kinds& types);
    /// The bundles of the scene that is left are about to go, and with them what was made from them. Tells the scene
    /// that is entered.
    Event<eSceneType> onSceneLeft;

    /// None when the bundle is not loaded or lacks the clip.
    Shared<AudioClip> LoadSound(eABType bundleName, const std::string& assetName);

    /// A built-in resource, such as "Prefabs/DownApp". A failure is logged and gives none.
    template <class T>
    Shared<T> LoadResource(const std::string& path) {
        return LoadBuiltIn(path, typeid(T)).template As<T>();
    }

private:
    friend MonoSingleton;
    KResourceMng();

    void ClearScenery();

    Shared<Asset> LoadBuiltIn(const std::string& path, const std::type_info& type);

    /// The scene of the last `LoadScenesRes`.
    eSceneType preType = eSceneType::None;
};

}  // namespace selvarn
