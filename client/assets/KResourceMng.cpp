/*
 * Translates bundle kinds into names and decides which bundles come and go at a scene change.
 * `LoadScenesRes` drives it: it has `ClearScenesRes` release what the scene in `preType` leaves
 * behind, then passes the names of the common set and the new scene's sets to `KNormalAssetMng`,
 * and calls back when they are in. What to load and what to release come from two separate
 * switches, `GetSceneKinds` and `GetReleasedKinds`, so a set added to one needs a decision in the
 * other. The common kinds are in no set that a scene change releases, and so stay loaded.
 */
#include "client/assets/KResourceMng.h"

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/LoadAssetBundleHelp.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/KApp.h"
#include "client/i18n/I18n.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/bundle/Assets.h"

namespace selvarn {
namespace {

using Kinds = KResourceMng::Kinds;

/// The files of the kinds, from the first after `None`. content/bundles.xml tells the packer the same.
constexpr std::string_view abStr[] = {
    "login/prefab",
    "login/sprite",
    "login/skel",
    "dream/prefab",
    "dream/sprite/common",
    "dream/sprite/eventicon",
    "dream/sprite/buff",
    "dream/sprite/texanim",
    "dream/skel",
    "dreamandgame/sprite/bullet",
    "dreamandgame/sprite/hit",
    "game/prefab",
    "game/sprite/common",
    "game/sprite/event",
    "unlesslogin/sprite/deng",
    "game/sprite/robotanim",
    "unlesslogin/sprite/topup",
    "dreamandgame/sprite/heromai",
    "game/commonskel",
    "dreamandgame/prefab",
    "dreamandgame/sprite/common",
    "dreamandgame/skel/common",
    "unlesslogin/sprite/hero/fang",
    "unlesslogin/sprite/hero/yuan",
    "unlesslogin/sprite/hero/buou",
    "unlesslogin/sprite/item",
    "dreamandgame/sprite/weapon",
    "dreamandgame/sprite/heroshow",
    "dreamandgame/sprite/card",
    "unlesslogin/tpl",
    "guide/data",
    "common/prefab",
    "common/sprite",
    "common/font",
    "common/hotfix",
    "robot/prefab",
    "robot/sprite/common",
    "robot/sprite/buff",
    "robot/sprite/rorateanim",
    "robotandgame/sprite/skill",
    "robot/sprite/specialanim",
    "robot/skel/common",
    "sound",
    "draw/prefab",
    "draw/skel",
    "draw/sprite",
    "robotandgame/prefab",
    "robotandgame/skel/common",
    "robotandgame/sprite/common",
    "unlesslogin/prefab",
    "unlesslogin/skel",
    "unlesslogin/sprite/common",
    "unlesslogin/sprite/texanim",
    "unlesslogin/tpl_tw",
};

// Appends the sets in the order given and keeps duplicates, so the order of the arguments becomes
// the loading order.
Kinds Join(std::initializer_list<Kinds> sets) {
    Kinds all;
    for (const Kinds& set : sets) all.insert(all.end(), set.begin(), set.end());
    return all;
}

/// What a scene needs beside the common set.
Kinds GetSceneKinds(eSceneType scene) {
    using Sets = KResourceMng;
    // Draw, for example, gets the six kinds of `GetUnlessLogin` and the three of `GetDraw`; with
    // the five common ones, `LoadScenesRes` asks for 14 bundles.
    switch (scene) {
        case eSceneType::Login:
            return Sets::GetLogin();
        case eSceneType::Game:
            return Join({Sets::GetUnlessLogin(), Sets::GetRobotAndGame(), Sets::GetDreamAndGame(), Sets::GetGame()});
        case eSceneType::Dream:
            return Join({Sets::GetUnlessLogin(), Sets::GetDreamAndGame(), Sets::GetDream()});
        case eSceneType::Robot:
            return Join({Sets::GetUnlessLogin(), Sets::GetRobotAndGame(), Sets::GetRobot()});
        case eSceneType::Draw:
            return Join({Sets::GetUnlessLogin(), Sets::GetDraw()});
        default:
            return Sets::GetUnlessLogin();
    }
}

/// Not the mirror of `GetSceneKinds`: Draw and Robot show goods and portraits of the DreamAndGame set, which Game
/// leaves loaded.
Kinds GetReleasedKinds(eSceneType left, eSceneType entered) {
    using Sets = KResourceMng;
    switch (left) {
        case eSceneType::Login:
            return Sets::GetLogin();
        case eSceneType::Game:
            // Dream does not use the RobotAndGame set, so it goes as well. On the way to Robot,
            // which does, or to Draw, it stays loaded.
            if (entered == eSceneType::Dream) return Join({Sets::GetGame(), Sets::GetRobotAndGame()});
            return Sets::GetGame();
        case eSceneType::Dream:
            return Sets::GetDream();
        case eSceneType::Robot:
            return Sets::GetRobot();
        case eSceneType::Draw:
            // Draw does not load the RobotAndGame set itself, but may have inherited it from Game,
            // which keeps it on the way here. It is released now; if it was not loaded, `Unload`
            // skips it.
            return Join({Sets::GetDraw(), Sets::GetRobotAndGame()});
        default:
            return {};
    }
}

}  // namespace

KResourceMng::KResourceMng() = default;

std::string KResourceMng::TranAbToStr(eABType type) {
    // The first kind after `None` has the value 1 and so row 0, "login/prefab"; `None` itself
    // gives row -1, which the next line rejects. The rows must stay in the order of the enum,
    // because a row inserted in only one of the two shifts all the names after it without any
    // error.
    const int row = ToInt(type) - 1;
    if (!HasIndex(abStr, row)) throw Error("the bundle kind {} names no bundle", EnumName(type));
    return std::string(abStr[row]);
}

Kinds KResourceMng::GetCommon() {
    using enum eABType;
    return {CommonFont, CommonSprite, Sound, CommonPrefab, CommonHotfix};
}

Kinds KResourceMng::GetLogin() {
    using enum eABType;
    return {LoginSprite, LoginSkel, LoginPrefab};
}

Kinds KResourceMng::GetUnlessLogin() {
    using enum eABType;
    return {UnlessLoginSpriteTexAnim, UnlessLoginSpriteCommon, UnlessLoginSpriteDeng,
            UnLessLoginTopup,         UnlessLoginSkel,         UnlessLoginPrefab};
}

Kinds KResourceMng::GetRobotAndGame() {
    using enum eABType;
    return {RobotAndGameSpriteSkill, RobotAndGameSprite, RobotAndGameSkel, RobotAndGamePrefab};
}

Kinds KResourceMng::GetDreamAndGame() {
    using enum eABType;
    // Membership in a set, not the prefix of a kind's name, decides when its bundle is loaded.
    // `UnlessLoginSpriteItem`, for one, is asked for by Game and Dream but not by Robot or Draw,
    // which rely on what is still loaded.
    return {DreamAndGameSpriteCommon, DreamAndGameSpriteHeroFang, UnlessLoginSpriteHeroYuan, UnlessLoginSpriteItem,
            DreamAndGameSpriteWeapon, DreamAndGameSpriteHeroShow, DreamAndGameCard,          UnlessLoginTpl,
            DreamAndGameEffectHit,    DreamAndGameSpriteBullet,   DreamAndGameSkelCommon,    Guide,
            GameSpriteRobot,          GameSpriteHeroMai,          DreamAndGamePrefab,        UnlessLoginTpl_TW};
}

Kinds KResourceMng::GetGame() {
    using enum eABType;
    return {GameSprite, GameSkelCommon, GamePrefab, GameSpriteEvent};
}

Kinds KResourceMng::GetDream() {
    using enum eABType;
    return {DreamSprite, DreamSpriteAnim, DreamSpriteEventIcon, DreamSpriteBuff, DreamSkel, DreamPrefab};
}

Kinds KResourceMng::GetRobot() {
    using enum eABType;
    return {RobotSpriteCommon, RobotSpriteRotate, RobotSpriteSpecialAnim, RobotSkel, RobotPrefab};
}

Kinds KResourceMng::GetDraw() {
    using enum eABType;
    return {DrawSkel, DrawSprite, DrawPrefab};
}

void KResourceMng::LoadScenesRes(eSceneType type, Action<> finsh, int scale) {
    // Comes before `preType` is overwritten, since the release depends on both the old scene and
    // the new one. At the first call there is no old scene, and nothing to release.
    if (preType != eSceneType::None) ClearScenesRes(preType, type);
    preType = type;
    LoadingMng::Instance().StartLoading(true);

    std::vector<std::string> names;
    // The common set goes first, so its bundles head the list.
    for (const eABType kind : Join({GetCommon(), GetSceneKinds(type)})) names.push_back(TranAbToStr(kind));
    const auto showProgress = [scale](float progress) {
        // With a `scale` of 2, a finished load (progress 1) puts the bar at 0.5 and leaves the
        // rest to the caller.
        LoadingMng::Instance().UpdateProgress(progress / static_cast<float>(scale), "");
    };
    const auto finish = [finsh, type] {
        // The caller's code runs before the glow and stun frames are prepared. If it asks `KLoad`
        // for them, they are collected then, and `Load` finds them ready.
        finsh();
        KLoad::Load(type);
    };
    KNormalAssetMng::Instance().LoadAssetBundles(std::move(names), {this, showProgress}, {this, finish});
}

// The order matters: the remembered assets are dropped and the listeners told while the bundles
// are still loaded, then the bundles go, and the collection comes last, when those references have
// been given up.
void KResourceMng::ClearScenesRes(eSceneType nowType, eSceneType targetType) {
    KLoad::Clear(nowType, targetType);
    onSceneLeft.Raise(targetType);

    Kinds released = GetReleasedKinds(nowType, targetType);
    if (targetType == eSceneType::Login) {
        // On the way to Login the shared sets go too, as Login uses none of them. A kind may be
        // listed twice, such as the RobotAndGame set when Draw is left; the second `Unload` finds
        // nothing and returns.
        released = Join({released, GetUnlessLogin(), GetDreamAndGame(), GetRobotAndGame()});
        KPoolSingleton::Instance().End();
    }
    ClearAB(released);
    ClearScenery();

    KAudioSingleton::Instance().ClearScene(nowType);
    KApp::Instance().SelfGCCollect();
}

void KResourceMng::ClearScenery() {
    // The names are copied out first, because `Unload` erases from the very registry that this
    // loop walks through.
    std::vector<std::string> names;
    for (const auto& [name, bundle] : LoadAssetBundleHelp::mLoadedAssetBundles()) {
        if (name.starts_with(kSceneryFolder)) names.push_back(name);
    }
    for (const std::string& name : names) KNormalAssetMng::Instance().Unload(name);
}

void KResourceMng::ClearAB(const Kinds& types) {
    for (const eABType type : types) KNormalAssetMng::Instance().Unload(TranAbToStr(type));
}

Shared<AudioClip> KResourceMng::LoadSound(eABType bundleName, const std::string& assetName) {
    // Goes straight to the registry, so unlike the tables of `KLoad` it remembers nothing, and a
    // clip missed now can be found once its bundle is loaded.
    return KNormalAssetMng::Instance().LoadAsset(TranAbToStr(bundleName), assetName, typeid(AudioClip)).As<AudioClip>();
}

Shared<Asset> KResourceMng::LoadBuiltIn(const std::string& path, const std::type_info& type) {
    try {
        return Assets::LoadBuiltIn(path, type);
    } catch (const Error& error) {
        Log::Error(I18n::GetText("加载错误:") + error.what());
        return nullptr;
    }
}

}  // namespace selvarn
