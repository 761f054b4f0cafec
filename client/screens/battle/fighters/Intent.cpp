/*
 * Turns an enemy card into the hint that the player sees. Of tests the card's effects in a fixed
 * order and keeps only the first that fits; the icon, the text and the question whether a number
 * is shown then depend on `kind` alone.
 */
#include "client/screens/battle/fighters/Intent.h"

#include "client/assets/KLoad.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/handlers/BuffPowers.h"
#include "client/battle/powers/handlers/SpecialPowers.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"

namespace selvarn {

Intent Intent::Of(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    auto numbers = CardTexts::GetLeftInfo(card, side);
    // An effect without numbers counts as 0, so the tests below need no separate check for empty
    // lists.
    const auto first = [&numbers](eCardRightType type) { return numbers[type].empty() ? 0 : numbers[type].front(); };
    // HaveDamage decides here, not the number, so a damage card whose number is 0 is still shown
    // as Damage.
    if (card->HaveDamage()) return {Kind::Damage, first(eCardRightType::damage)};
    if (first(eCardRightType::addHp) >= 1) return {Kind::Heal};
    if (first(eCardRightType::addExtraHp) >= 1) return {Kind::Armour};
    if (const Shared<TplBuff> buff = DealCardPower10::GetTplBuff(card, side))
        return {buff->isDebuff ? Kind::Debuff : Kind::Buff};
    const int count = DealCardPower101::GetNum(card);
    // A count of 3 gives Countdown with 3, while 0 or less gives Unknown.
    return count < 1 ? Intent{Kind::Unknown} : Intent{Kind::Countdown, count};
}

Shared<Sprite> Intent::GetIcon() const {
    // The enum's value is part of the sprite's name: Armour is 2 and loads "npcActionState2".
    // Reordering the kinds would change their icons.
    return KLoad::LoadSprite(eABType::DreamSprite, fmt::format("npcActionState{}", static_cast<int>(kind)));
}

std::string Intent::GetDesc() const {
    switch (kind) {
        case Kind::Damage:
            return I18n::GetText("敌人将对你造成伤害");
        case Kind::Armour:
            return I18n::GetText("敌人将获得护甲");
        case Kind::Heal:
            return I18n::GetText("敌人将恢复气血");
        case Kind::Buff:
            return I18n::GetText("敌人将施放增益效果");
        case Kind::Debuff:
            return I18n::GetText("敌人将施放减益效果");
        case Kind::Countdown:
            return I18n::GetText("在计数结束后，敌人将有特殊行动");
        case Kind::Unknown:
            return I18n::GetText("敌人的行为未知");
    }
    return {};
}

bool Intent::HasNumber() const { return kind == Kind::Damage || kind == Kind::Countdown; }

}  // namespace selvarn
