#include "client/ui/messages/PropertyIcons.h"

#include "client/assets/KLoad.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"

namespace selvarn {
namespace {

std::string FoodIconName() { return "food" + EnumName(DreamPlayerMng::Instance().supplies.GetFoodType()); }

}  // namespace

std::string PropertyIcons::NameOf(ePlayerProperty property) {
    switch (property) {
        case ePlayerProperty::Hp:
            return "CurHp";
        case ePlayerProperty::Ap:
            return "HeroAp";
        case ePlayerProperty::Atk:
            return "HeroAtk";
        case ePlayerProperty::Def:
            return "HeroDef";
        case ePlayerProperty::Food:
            return FoodIconName();
        case ePlayerProperty::Gold:
            return "Gold";
        case ePlayerProperty::Mp:
            return "HeroMp";
        default:
            return "";
    }
}

std::string PropertyIcons::NameOf(eMapEventEffectType type) {
    if (type == eMapEventEffectType::OpFoodPower) return FoodIconName();
    if (type == eMapEventEffectType::Lan)
        return DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? "HeroMp" : "HeroAp";
    return EnumName(type);
}

Shared<Sprite> PropertyIcons::Load(const std::string& name) {
    const Shared<Sprite> shared = KLoad::FindSprite(eABType::DreamAndGameSpriteCommon, name);
    return shared ? shared : KLoad::LoadSprite(eABType::DreamSprite, name);
}

std::string PropertyIcons::SignedText(int change) { return (change > 0 ? "+" : "") + std::to_string(change); }

}  // namespace selvarn
