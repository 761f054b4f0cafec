/*
 * Keeps templates, sprites, skeleton data and fonts in tables, so that a repeated request need not
 * go to the bundle again. The overloads that take an `eABType` turn it into a bundle name and pass
 * on to those that take a string; from there `LoadRemembering` consults a table and `LoadResource`
 * picks the bundle. The tables share ownership of what they hold, so `Clear` must run when a
 * scene's bundles go, and `Load` only after the next ones are in.
 */
#include "client/assets/KLoad.h"

#include <map>
#include <unordered_map>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/core/tools/KTool.h"
#include "client/tables/QualityEnums.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/Template.h"
#include "engine/bundle/TextAsset.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/skeleton/FigureData.h"
#include "engine/text/Font.h"

namespace selvarn {
namespace {

constexpr int kStunFrameCount = 16;
constexpr std::string_view kHeroBundlePrefix = "heros/";

template <class T>
using Table = std::unordered_map<std::string, Shared<T>>;

struct LoadedAssets {
    Table<Template> dicGo;
    Table<Sprite> dicSpr;
    std::unordered_map<std::string, KLoad::Sprites> dicSprs;
    Table<FigureData> dicInfo;
    std::map<eThreeQuationType, KLoad::Sprites> dicDeng;
    KLoad::Sprites turnInfos;
    Table<Font> dicAllFont;
};

LoadedAssets& Cache() { return AppState<LoadedAssets>::Get(); }

// A miss is stored as a null entry and returned from then on without another look. A name asked
// for before its bundle has loaded therefore stays missing until its entry is erased, as `Clear`
// does for all tables but the fonts'.
template <class T>
Shared<T> LoadRemembering(Table<T>& table, const std::string& bundle, const std::string& name) {
    const std::string key = KLoad::GetUUid(bundle, name);
    if (const auto known = table.find(key); known != table.end()) return known->second;
    return table[key] = KLoad::LoadResource(bundle, name, typeid(T)).template As<T>();
}

}  // namespace

Shared<Template> KLoad::LoadGo(eABType type, const std::string& name) {
    return LoadGo(KResourceMng::TranAbToStr(type), name);
}

Shared<Template> KLoad::LoadGo(const std::string& bundle, const std::string& name) {
    return LoadRemembering(Cache().dicGo, bundle, name);
}

Shared<Sprite> KLoad::LoadSprite(eABType type, const std::string& name) {
    return LoadSprite(KResourceMng::TranAbToStr(type), name);
}

Shared<Sprite> KLoad::LoadSprite(const std::string& bundle, const std::string& name) {
    // Must be read before `FindSprite`, which adds an entry even for a miss. That way a missing
    // picture is logged at the first request and not again at each later one.
    const bool isKnown = Cache().dicSpr.contains(GetUUid(bundle, name));
    const Shared<Sprite> sprite = FindSprite(bundle, name);
    if (!sprite && !isKnown) Log::Error("there is no picture \"{}\" in the bundle {}", name, bundle);
    return sprite;
}

Shared<Sprite> KLoad::FindSprite(eABType type, const std::string& name) {
    return FindSprite(KResourceMng::TranAbToStr(type), name);
}

Shared<Sprite> KLoad::FindSprite(const std::string& bundle, const std::string& name) {
    return LoadRemembering(Cache().dicSpr, bundle, name);
}

KLoad::Sprites KLoad::LoadSprites(eABType type) { return LoadSprites(KResourceMng::TranAbToStr(type), true); }

KLoad::Sprites KLoad::LoadSprites(const std::string& bundle, bool remember) {
    const std::string key = GetUUid(bundle, "");
    // A remembered list is returned even when `remember` is false; the flag only decides whether a
    // fresh list is stored.
    if (const auto known = Cache().dicSprs.find(key); known != Cache().dicSprs.end()) return known->second;

    Sprites sprites;
    if (const auto assets = KNormalAssetMng::Instance().LoadAssets(bundle, typeid(Sprite))) {
        for (const Shared<Asset>& asset : *assets) sprites.push_back(asset.As<Sprite>());
    }
    // An empty list is stored too, so a bundle that was not loaded at this point keeps giving no
    // sprites until `Clear`.
    if (remember) Cache().dicSprs[key] = sprites;
    return sprites;
}

Shared<FigureData> KLoad::LoadSDA(eABType type, const std::string& name) {
    return LoadSDA(KResourceMng::TranAbToStr(type), name);
}

Shared<FigureData> KLoad::LoadSDA(const std::string& bundle, const std::string& name) {
    const Shared<FigureData> data = LoadRemembering(Cache().dicInfo, bundle, name);
    // `LoadRemembering` has just stored the miss. Taking it out again lets a later call find the
    // data once the hero's bundle is there.
    if (!data) Cache().dicInfo.erase(GetUUid(bundle, name));
    return data;
}

void KLoad::RobotExitBattling(const std::vector<std::string>& bundles, const std::vector<std::string>& names) {
    // The lists run in parallel: `at` throws when `names` is the shorter one, and surplus names
    // are ignored. Keys that are not in the table do no harm.
    for (std::size_t i = 0; i < bundles.size(); ++i) Cache().dicInfo.erase(GetUUid(bundles[i], names.at(i)));
}

Ref<Node> KLoad::GetNoneUIGo(std::string name) {
    const Ref<Node> node = LoadGo(eABType::CommonPrefab, "NoneUIGo")->Instantiate(KTool::GetUIParent());
    node->SetName(std::move(name));
    return node;
}

Shared<Asset> KLoad::LoadResource(eABType type, const std::string& name, const std::type_info& assetType) {
    return LoadResource(KResourceMng::TranAbToStr(type), name, assetType);
}

Shared<Asset> KLoad::LoadResource(const std::string& bundle, const std::string& name, const std::type_info& assetType) {
    // `KSkelMng` loads the heroes' bundles itself, so the registry never has them.
    const Shared<Bundle> hero = bundle.starts_with(kHeroBundlePrefix) ? Assets::FindBundle(bundle) : nullptr;
    return hero ? hero->Load(name, assetType) : KNormalAssetMng::Instance().LoadAsset(bundle, name, assetType);
}

Shared<TextAsset> KLoad::LoadTex(eABType type, const std::string& name) {
    return LoadResource(type, name, typeid(TextAsset)).As<TextAsset>();
}

Shared<AudioClip> KLoad::LoadAudioClicp(const std::string& bundle, const std::string& name) {
    // An empty name means no sound, and gives none without a lookup.
    return name.empty() ? nullptr : LoadResource(bundle, name, typeid(AudioClip)).As<AudioClip>();
}

Shared<Font> KLoad::LoadFont(bool isNum) {
    return LoadRemembering(Cache().dicAllFont, KResourceMng::TranAbToStr(eABType::CommonFont), isNum ? "Num" : "Word");
}

// The first call sorts the frames of all three qualities, whichever one is asked for; later calls
// only look up. While no frame has matched, the table stays empty and each call goes through the
// sprites again.
KLoad::Sprites KLoad::LoadDengSprites(eThreeQuationType quality) {
    using enum eThreeQuationType;
    const auto& dicDeng = Cache().dicDeng;
    if (dicDeng.empty()) {
        for (const Shared<Sprite>& sprite : LoadSprites(eABType::UnlessLoginSpriteDeng)) {
            for (const eThreeQuationType candidate : {Blue, Purple, Orange}) {
                // The number in the sprite's name is the enum's own value, so renumbering the enum
                // would break the match. The first quality that fits takes the sprite.
                if (!Contains(sprite->GetName(), "heroItemBg_" + std::to_string(ToInt(candidate)))) continue;
                OpSpr(candidate, sprite);
                break;
            }
        }
    }
    const auto frames = dicDeng.find(quality);
    return frames == dicDeng.end() ? Sprites() : frames->second;
}

void KLoad::OpSpr(eThreeQuationType quality, Shared<Sprite> sprite) {
    Cache().dicDeng[quality].push_back(std::move(sprite));
}

KLoad::Sprites KLoad::LoadTurnSprites() {
    Sprites& frames = Cache().turnInfos;
    if (!frames.empty()) return frames;
    for (int number = 1; number <= kStunFrameCount; ++number) {
        // Asks for "xuanyun_1" to "xuanyun_16" in playing order. `FindSprite` keeps a gap out of
        // the log, and a missing frame is skipped, so the list may be shorter than 16.
        const auto frame = FindSprite(eABType::UnlessLoginSpriteTexAnim, "xuanyun_" + std::to_string(number));
        if (frame) frames.push_back(frame);
    }
    return frames;
}

void KLoad::Load(eSceneType scene) {
    if (scene == eSceneType::Login) return;
    // Any quality would do here, since one call fills the table for all of them.
    LoadDengSprites(eThreeQuationType::Blue);
    LoadTurnSprites();
}

void KLoad::Clear(eSceneType /*current*/, eSceneType target) {
    LoadedAssets& cache = Cache();
    cache.dicGo.clear();
    cache.dicSpr.clear();
    cache.dicSprs.clear();
    cache.dicInfo.clear();
    // The glow and stun tables hold their own references, so they outlast the clearing of `dicSpr`
    // and `dicSprs` above. The fonts are not cleared on any path.
    if (target != eSceneType::Login) return;
    cache.dicDeng.clear();
    cache.turnInfos.clear();
}

// For example, "common/font" and "Num" give "common/font_Num". Whoever erases an entry must build
// the key here as well.
std::string KLoad::GetUUid(const std::string& bundle, const std::string& name) { return bundle + "_" + name; }

}  // namespace selvarn
