#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "client/assets/eABType.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Asset;
class AudioClip;
class FigureData;
class Font;
class Node;
class Sprite;
class Template;
class TextAsset;
enum class eSceneType;
enum class eThreeQuationType;

/// Assets by bundle and name. Nothing here loads a bundle: one that is not loaded, like a missing asset, gives none.
/// Only a missing picture is reported, as a screen would merely have a hole.
class KLoad {
public:
    using Sprites = std::vector<Shared<Sprite>>;

    KLoad() = delete;

    // Remembered until the next scene change, found or not.

    static Shared<Template> LoadGo(eABType type, const std::string& name);
    static Shared<Template> LoadGo(const std::string& bundle, const std::string& name);
    /// Logs an error when there is none.
    static Shared<Sprite> LoadSprite(eABType type, const std::string& name);
    static Shared<Sprite> LoadSprite(const std::string& bundle, const std::string& name);
    /// For a picture that may be missing.
    static Shared<Sprite> FindSprite(eABType type, const std::string& name);
    static Shared<Sprite> FindSprite(const std::string& bundle, const std::string& name);
    /// Every sprite of the bundle, in its own order.
    static Sprites LoadSprites(eABType type);
    static Sprites LoadSprites(const std::string& bundle, bool remember);

    /// Skeleton data. A miss is not remembered, because the heroes' bundles load on demand.
    static Shared<FigureData> LoadSDA(eABType type, const std::string& name);
    static Shared<FigureData> LoadSDA(const std::string& bundle, const std::string& name);
    /// Forgets the skeleton data `names[i]` of `bundles[i]`.
    static void RobotExitBattling(const std::vector<std::string>& bundles, const std::vector<std::string>& names);

    // Not remembered.

    /// A new empty node under the UI root.
    static Ref<Node> GetNoneUIGo(std::string name);
    static Shared<Asset> LoadResource(eABType type, const std::string& name, const std::type_info& assetType);
    static Shared<Asset> LoadResource(const std::string& bundle, const std::string& name,
                                      const std::type_info& assetType);
    /// A text asset, not a texture.
    static Shared<TextAsset> LoadTex(eABType type, const std::string& name);
    static Shared<AudioClip> LoadAudioClicp(const std::string& bundle, const std::string& name);

    /// The font for numbers, or that for words. Remembered for the whole run, found or not.
    static Shared<Font> LoadFont(bool isNum);

    /// The frames of a quality's glow; empty for a quality without any.
    static Sprites LoadDengSprites(eThreeQuationType quality);
    /// The frames that circle over a stunned figure.
    static Sprites LoadTurnSprites();

    /// After a scene's bundles have loaded: prepares the glow and the stun frames, unless it is Login.
    static void Load(eSceneType scene);
    /// As a scene's bundles are released. The glow and the stun frames go only on the way to Login.
    static void Clear(eSceneType current, eSceneType target);

    /// The key under which an asset is remembered.
    static std::string GetUUid(const std::string& bundle, const std::string& name);

private:
    static void OpSpr(eThreeQuationType quality, Shared<Sprite> sprite);
};

}  // namespace selvarn
