#pragma once

#include <array>
#include <span>
#include <string>

#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Image;
class Sprite;
enum class eCardFaction;
enum class eCardSubType;
enum class eCardType;
enum class eFiveQuationType;
enum class eHeroIconType;
enum class eThreeQuationType;

/// The rules by which icons and backgrounds are named, and the bundles that they lie in. A missing sprite is none,
/// unless a fallback is mentioned.
class SpriteGetTool {
public:
    SpriteGetTool() = delete;

    static Shared<Sprite> GetItemSpr(int icon);
    static Shared<Sprite> GetWeaponSpr(int weaponId);

    /// The square portrait.
    static Shared<Sprite> GetHeroFangIcon(int heroId);
    /// A hero without a doll gets the common one.
    static Shared<Sprite> GetHeroIcon(int heroId, eHeroIconType type);
    static Shared<Sprite> GetHeroSelectBgSpr(int index);

    /// The mark on the button of a hero's skill; one that has none of its own gets the common one.
    static Shared<Sprite> GetSkillSpr(int skillId);

    /// The star of a quality; that of `None` is the empty star.
    static Shared<Sprite> GetStarBgSprGouYu(eThreeQuationType quality);
    static Shared<Sprite> GetStarBgSprGouYu(eFiveQuationType quality);
    /// Lights the first `level` stars in the quality's colour and empties the rest.
    static void ShowStarInfo(std::span<const Ref<Image>> images, int level, eThreeQuationType quality);
    /// The mark on a hero's fragments.
    static Shared<Sprite> GetStarMaskBgSpr(int quality);
    /// The ground of an item; an unknown quality gets the plainest.
    static Shared<Sprite> GetFiveQuaBgSpr(int index);

    static Shared<Sprite> GetAchieveRightBtnStateSpr(int state);

    /// A card's picture, and the ground behind it.
    static std::array<Shared<Sprite>, 2> GetCardInfo(int cardId, int cardType);
    /// A card's top and bottom frames. The third entry is always none.
    static std::array<Shared<Sprite>, 3> GetCardBgInfo(eCardType type, eCardSubType subType, eCardFaction faction);
    /// The word that the names of a card's frames begin with.
    static std::string getCardTypeStr(eCardType type, eCardSubType subType, eCardFaction faction);
};

}  // namespace selvarn
