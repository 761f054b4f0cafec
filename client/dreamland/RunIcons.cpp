/*
 * Turns a player property or a map event's effect into the name of its icon, and floats such an
 * icon up with a number. Two names depend on the current run, which is read from `DreamPlayerMng`
 * at each call: the food icon and the icon of `Lan`.
 */
#include "client/dreamland/RunIcons.h"

#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/messages/IconMoveInfoItem.h"
#include "client/ui/messages/PropertyIcons.h"

namespace selvarn {
namespace {

// The name ends in the run's food type, so it can differ from run to run.
std::string FoodIconName() { return "food" + EnumName(DreamPlayerMng::Instance().supplies.GetFoodType()); }

}  // namespace

std::string RunIcons::NameOf(ePlayerProperty property) {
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

std::string RunIcons::NameOf(eMapEventEffectType type) {
    if (type == eMapEventEffectType::OpFoodPower) return FoodIconName();
    // Apart from food and `Lan`, the enumerator's own name is the icon's name, so renaming an
    // enumerator changes which icon is looked up.
    if (type != eMapEventEffectType::Lan) return EnumName(type);
    return DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? "HeroMp" : "HeroAp";
}

void RunIcons::ShowInfoByColor(eMapEventEffectType type, int num, std::string color) {
    KMoveInfoMng::Instance().ShowSprAnim({.Spr = PropertyIcons::Load(NameOf(type)),
                                          .Num = num,
                                          .Color = std::move(color),
                                          .scale = IconMoveInfoItem::kIconScale});
}

}  // namespace selvarn
