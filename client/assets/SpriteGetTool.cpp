#include "client/assets/SpriteGetTool.h"

#include "client/assets/KLoad.h"
#include "client/tables/CardEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/QualityEnums.h"
#include "engine/render/Image.h"

namespace selvarn {
namespace {

constexpr int kEnemyCardsPerPicture = 10;
constexpr int kEnemyPictureCount = 6;

/// Enemy cards share a picture in tens: 5001 to 5009 have 5001, 5011 to 5019 have 5002. The rest have the first.
int GetCardArtId(int cardId) {
    // Both bounds are exclusive: the ids `kMin` and `kMax` themselves keep their own picture.
    if (cardId <= EnemyCardIds::kMin || cardId >= EnemyCardIds::kMax) return cardId;
    const int offset = cardId - EnemyCardIds::kMin;
    const int group = offset / kEnemyCardsPerPicture;
    // With `kMin` at 5000, card 5023 has offset 23, group 2 and remainder 3, which gives 5003.
    // Card 5020 has remainder 0 and card 5063 has group 6, so both fall back to 5001.
    const bool inGroup = offset % kEnemyCardsPerPicture != 0 && group < kEnemyPictureCount;
    return EnemyCardIds::kMin + 1 + (inGroup ? group : 0);
}

Shared<Sprite> LoadWithFallback(eABType type, const std::string& name, const std::string& fallback) {
    // The specific name is merely searched for, and the fallback is loaded when that finds none.
    const Shared<Sprite> sprite = KLoad::FindSprite(type, name);
    return sprite ? sprite : KLoad::LoadSprite(type, fallback);
}

}  // namespace

Shared<Sprite> SpriteGetTool::GetItemSpr(int icon) {
    return KLoad::LoadSprite(eABType::UnlessLoginSpriteItem, std::to_string(icon));
}

Shared<Sprite> SpriteGetTool::GetWeaponSpr(int weaponId) {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteWeapon, std::to_string(weaponId));
}

Shared<Sprite> SpriteGetTool::GetHeroFangIcon(int heroId) {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteHeroFang, std::to_string(heroId));
}

Shared<Sprite> SpriteGetTool::GetHeroIcon(int heroId, eHeroIconType type) {
    switch (type) {
        case eHeroIconType::Fang:
            return GetHeroFangIcon(heroId);
        case eHeroIconType::Yuan:
            return KLoad::LoadSprite(eABType::UnlessLoginSpriteHeroYuan, std::to_string(heroId));
        case eHeroIconType::BuOu:
            return LoadWithFallback(eABType::UnlessLoginSpriteHeroBuOu, std::to_string(heroId), "other");
        // A type without a case of its own gives no sprite.
        default:
            return nullptr;
    }
}

Shared<Sprite> SpriteGetTool::GetHeroSelectBgSpr(int index) {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "heroSelectBg" + std::to_string(index));
}

Shared<Sprite> SpriteGetTool::GetSkillSpr(int skillId) {
    return LoadWithFallback(eABType::DreamAndGameSpriteCommon, "skill-" + std::to_string(skillId), "skill-ready");
}

Shared<Sprite> SpriteGetTool::GetStarBgSprGouYu(eThreeQuationType quality) {
    // The sprite is named after the enum member, so renaming a member breaks the lookup.
    return KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, EnumName(quality));
}

Shared<Sprite> SpriteGetTool::GetStarBgSprGouYu(eFiveQuationType quality) {
    return KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, EnumName(quality));
}

// With five images and level 3, images 0 to 2 get the quality's star and 3 and 4 the empty one. A
// level of zero or less empties them all, and one above the count lights them all. Every image is
// set, so a reused row keeps nothing of its former state.
void SpriteGetTool::ShowStarInfo(std::span<const Ref<Image>> images, int level, eThreeQuationType quality) {
    for (int i = 0; i < std::ssize(images); ++i)
        images[i]->SetSprite(GetStarBgSprGouYu(i < level ? quality : eThreeQuationType::None));
}

Shared<Sprite> SpriteGetTool::GetStarMaskBgSpr(int quality) {
    // Any quality other than 4 and 5 gets the mark of 3.
    const char* name = quality == 5 ? "herosuipian5" : quality == 4 ? "herosuipian4" : "herosuipian3";
    return KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, name);
}

Shared<Sprite> SpriteGetTool::GetFiveQuaBgSpr(int index) {
    return LoadWithFallback(eABType::UnlessLoginSpriteCommon, "itemBg" + std::to_string(index), "itemBg1");
}

Shared<Sprite> SpriteGetTool::GetAchieveRightBtnStateSpr(int state) {
    return KLoad::LoadSprite(eABType::GameSprite, state != 0 ? "achieveBtnPress" : "achieveBtnNormal");
}

std::array<Shared<Sprite>, 2> SpriteGetTool::GetCardInfo(int cardId, int cardType) {
    const std::string art = std::to_string(GetCardArtId(cardId));
    // Cards of the type `ZhenFa` share one ground. The others use the folded picture id, so enemy
    // card 5023 gets "5003" and "b5003".
    const std::string ground = cardType == ToInt(eCardType::ZhenFa) ? "b1001" : "b" + art;
    return {KLoad::LoadSprite(eABType::DreamAndGameCard, art), KLoad::LoadSprite(eABType::DreamAndGameCard, ground)};
}

std::array<Shared<Sprite>, 3> SpriteGetTool::GetCardBgInfo(eCardType type, eCardSubType subType, eCardFaction faction) {
    // One word names both frames: "ZhongLi" leads to "ZhongLiFrame1" and "ZhongLiFrame2".
    const std::string kind = getCardTypeStr(type, subType, faction);
    return {KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, kind + "Frame1"),
            KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, kind + "Frame2"), nullptr};
}

std::string SpriteGetTool::getCardTypeStr(eCardType type, eCardSubType subType, eCardFaction faction) {
    // This test comes first, so for `NeiGong` the subtype decides and the faction is ignored.
    if (type == eCardType::NeiGong) return EnumName(subType);
    // Cards of the type `ZhenFa` and cards without a faction share the neutral frames, so the name
    // of the member `None` never becomes part of a sprite name.
    if (type == eCardType::ZhenFa || faction == eCardFaction::None) return "ZhongLi";
    return EnumName(faction);
}

}  // namespace selvarn
