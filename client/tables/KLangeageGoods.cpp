// The texts of goods and heroes.

#include "client/i18n/NameOf.h"
#include "client/tables/KLangeage.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// Names goods, bag tabs, qualities, factions and properties, colours a text by its quality, and
// fills level-dependent numbers into descriptions. The naming operations pair values with source
// texts and keep no state. `TranStr` is the only one that parses its input, and it throws when the
// brackets or the level do not fit.
constexpr char kQualityBlue[] = "#185DFFFF";

}  // namespace

// `None` and `Coin` are both 0 in `eGoodType`, so `None` comes out as "货币" as well.
std::string KLangeage::TranGoodTypeToStr(eGoodType type) {
    using enum eGoodType;
    return NameOf(type, {{Coin, "货币"},
                         {NormalItem, "普通道具"},
                         {Are, "矿石"},
                         {WeaponItem, "神兵图纸"},
                         {Drug, "丹药"},
                         {DreamEquip, "幻境中的装备"},
                         {DreamItem, "幻境中的道具"},
                         {HeroItem, "武魂"},
                         {Hero, "武侠"},
                         {CardItem, "残章"},
                         {Card, "秘籍"},
                         {TreasureMap, "藏宝图"}});
}

std::string KLangeage::TraneBagTypeToStr(eBagType type) {
    using enum eBagType;
    return NameOf(type, {{Item, "道具"}, {Hero, "武魂"}, {Card, "秘籍"}, {Drug, "丹药"}, {Weapon, "神兵"}});
}

std::string KLangeage::TranItemSelectTypeToStr(eItemSelectType type) {
    using enum eItemSelectType;
    return NameOf(type, {{Weapon, "神兵"}, {Maps, "藏宝图"}, {HeroSkin, "易容"}});
}

std::string KLangeage::TranFiveQuationTypeToStr(eFiveQuationType type) {
    using enum eFiveQuationType;
    return NameOf(type, {{White, "普通"}, {Green, "优秀"}, {Blue, "稀有"}, {Purple, "史诗"}, {Orange, "传奇"}});
}

std::string KLangeage::TranInfoToStr(eFiveQuationType quality) {
    using enum eFiveQuationType;
    return NameOf(quality, {{White, "白色"}, {Green, "绿色"}, {Blue, "蓝色"}, {Purple, "紫色"}, {Orange, "橙色"}});
}

// The three-grade scale has its own numbers: `Blue` is 1 here but 3 among the five grades. Pass
// the value in its own type, or add `kFiveQuationAdd` before casting it to the other.
std::string KLangeage::TranInfoToStr(eThreeQuationType quality) {
    using enum eThreeQuationType;
    return NameOf(quality, {{Blue, "蓝色"}, {Purple, "紫色"}, {Orange, "橙色"}});
}

// A quality outside the five, `None` included, returns the text as it came, without any colour.
std::string KLangeage::AddQuaColor(const std::string& text, eFiveQuationType quality) {
    switch (quality) {
        case eFiveQuationType::White:
            return KExtend::ChangeStrColor(text, ColorConst::White);
        case eFiveQuationType::Green:
            return KExtend::ChangeStrColor(text, ColorConst::GreenHigh);
        case eFiveQuationType::Blue:
            return KExtend::ChangeStrColor(text, kQualityBlue);
        case eFiveQuationType::Purple:
            return KExtend::ChangeStrColor(text, ColorConst::Purple);
        case eFiveQuationType::Orange:
            return KExtend::ChangeStrColor(text, ColorConst::Orange);
        default:
            return text;
    }
}

std::string KLangeage::TranHeroFactionToStr(eHeroFaction type) {
    using enum eHeroFaction;
    return NameOf(
        type, {{ZhongLi, "中立"}, {HaoXia, "豪侠"}, {CiKe, "刺客"}, {YouXia, "游侠"}, {QiZong, "气宗"}, {All, "武侠"}});
}

std::string KLangeage::TranInfoToStr(ePlayerProperty type) {
    using enum ePlayerProperty;
    return NameOf(
        type, {{Hp, "气血"}, {Ap, "怒气"}, {Atk, "攻击"}, {Def, "防御"}, {Food, "食物"}, {Gold, "铜钱"}, {Mp, "真气"}});
}

// Any type but `NoSameFaction` is reported as the same hero chosen twice, even `Sus` and `None`,
// so call this only after a check has failed.
std::string KLangeage::TranArmyFailResToStr(eArmyFailType type) {
    return I18n::GetText("选择阵容错误，原因: ") +
           I18n::GetText(type == eArmyFailType::NoSameFaction ? "不是同阵营" : "相同武侠");
}

std::string KLangeage::TranStr(const std::string& text, int level) {
    const std::size_t open = text.find('[');
    // A text without a list returns before the level is checked, so any level will do for it, even
    // 0.
    if (open == std::string::npos) return text;
    const std::size_t close = text.find(']');
    if (close == std::string::npos || close < open) throw Error("the brackets of \"{}\" do not match", text);
    if (level < 1) throw Error("the level {} is out of range for \"{}\"", level, text);

    // The group keeps both brackets, so replacing it removes them too. A second list with other
    // numbers is a different group and stays in the text.
    const std::string group = text.substr(open, close - open + 1);
    const auto values = Split(ReplaceAll(text.substr(open, close - open), "[", ""), ",");
    // For "[10,20,30]", level 2 gives "20", while level 4 is beyond the list and gives "10", the
    // first value and not the last.
    return ReplaceAll(text, group, level <= std::ssize(values) ? values[level - 1] : values.front());
}

}  // namespace selvarn
