// The texts of cards and battles.

#include "client/i18n/NameOf.h"
#include "client/tables/KLangeage.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"

namespace selvarn {
namespace {

// Names actors, damage types and refused cards, and builds the text that floats over a combatant
// after a battle result. `GetHudInfo` picks a colour by the kind of result and passes the value to
// `HudNumber` for amounts or to `HudWord` for events. Both signal "show nothing" with an empty
// text, so a caller needs no separate flag.
HudText HudNumber(int value, std::string_view color) {
    if (value == 0) return {"", ColorConst::White};
    // The sign is always written: 5 becomes "+5" and -3 becomes "-3". `isNum` keeps its default of
    // true.
    return {fmt::format("{:+}", value), std::string(color)};
}

HudText HudWord(bool shown, std::string_view word, std::string_view color) {
    if (!shown) return {"", ColorConst::White, false};
    return {I18n::GetText(word), std::string(color), false};
}

}  // namespace

std::string KLangeage::TranInfoToStr(eActorType type) {
    using enum eActorType;
    return NameOf(type, {{Self, "己方"}, {Other, "敌方"}, {Double, "敌我双方"}});
}

// The name and the word for damage are translated apart and joined with nothing between them. The
// colour goes on last, so for `Ptr` it covers both words.
std::string KLangeage::TranHurtTypeToStr(eHurtType type, bool haveDamage) {
    using enum eHurtType;
    std::string name = NameOf(type, {{All, "所有类型"},
                                     {Normal, "普通"},
                                     {Ice, "冰"},
                                     {Fire, "火"},
                                     {Drug, "毒"},
                                     {Ptr, "穿刺"},
                                     {YuanSu, "元素"}});
    if (haveDamage) name += I18n::GetText("伤害");
    return type == Ptr ? KExtend::ChangeStrColor(name, ColorConst::Red) : name;
}

// `isMp` matters for `PowerLimit` alone, where it chooses between inner energy and rage as what is
// lacking.
std::string KLangeage::TranInfoToStr(ePlayCardErrorCode code, bool isMp) {
    using enum ePlayCardErrorCode;
    return NameOf(code, {{PowerLimit, isMp ? "真气不足" : "怒气不足"},
                         {SummonLimit, "最多同时存在三个宠物"},
                         {IceLimit, "卡牌被冻结，无法打出"},
                         {XianJinNoPlay, "陷阱卡无法打出"}});
}

HudText KLangeage::GetHudInfo(eBattleResoultType type, int value) {
    using enum eBattleResoultType;
    switch (type) {
        case Hp:
            // A loss such as -12 takes the damage colour. Zero would too, but `HudNumber` turns it
            // into an empty text first.
            return HudNumber(value, value > 0 ? ColorConst::GreenLow : ColorConst::Damage);
        case OpExtraHp:
            return HudNumber(value, ColorConst::ExtraHp);
        case Ap:
            return HudNumber(value, ColorConst::ApColor);
        case Mp:
            return HudNumber(value, ColorConst::MpColor);
        case Atk:
            return HudNumber(value, ColorConst::AtkColor);
        case Gold:
            return HudNumber(value, ColorConst::GoldColor);
        case Def:
            return HudNumber(value, ColorConst::DefColor);
        case Dodge:
            // For this and the other words tested against 1, `value` is a flag: exactly 1 shows
            // the word, and any other number hides it.
            return HudWord(value == 1, "闪避", ColorConst::White);
        case NoEffect:
            return HudWord(value == 1, "卡牌无效", ColorConst::Damage);
        case Revolt:
            // Shown whatever the value is, unlike the other words.
            return HudWord(true, "反抗", ColorConst::Damage);
        case Immune:
            return HudWord(value == 1, "免疫", ColorConst::Damage);
        default:
            return {"", ColorConst::White};
    }
}

}  // namespace selvarn
