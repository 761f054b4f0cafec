/*
 * Turns map event effects into labels, tooltips and option texts. `TransMapEventDataToStr` builds
 * on the label from `TraneEventEffectTypeToStr` and adds an amount or falls back on the option's
 * own description. Energy, food and health texts read the current `DreamPlayerMng`, so the same
 * effect can read differently from one run to the next.
 */
#include "client/dreamland/DreamTexts.h"

#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/NameOf.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

bool IsMpRun() { return DreamPlayerMng::Instance().heroes.GetIsMpFaction(); }

// Perk and note are translated apart, and only the note is coloured. A perk that ends in a line
// break puts its note on the next line; the others keep it on the same one.
std::string WithNote(std::string_view perk, std::string_view note) {
    return I18n::GetText(perk) + KExtend::ChangeStrColor(I18n::GetText(note), ColorConst::mapselectItemColor);
}

std::string ForThisFloor(std::string_view perk) { return WithNote(perk, "(限本层幻境)"); }

std::string DescribeFood() {
    using enum eFoodType;
    const DreamPlayerMng& run = DreamPlayerMng::Instance();
    const std::string text =
        NameOf(run.supplies.GetFoodType(),
               {{Meat, "食物：每走一格消耗一个食物。当食物数量为0时，进入饥饿状态；大于0则恢复。"},
                {Ice, "姜汤：每走一格消耗一碗姜汤。当姜汤数量为0时，进入饥饿状态；大于0则恢复。"},
                {Water, "水袋：每走一格消耗一个水袋。当水袋数量为0时，进入饥饿状态；大于0则恢复。"}});
    // In the desert a step takes two, and some events make it more.
    const int perStep = run.supplies.GetCutFood();
    // The texts are written for one unit a step. At 2 the phrase "消耗一个食物" becomes "消耗2个食物"; at 1
    // the text stays as it is. A reworded text must keep "消耗一" for this to work.
    return perStep > 1 ? ReplaceAll(text, "消耗一", "消耗" + std::to_string(perStep)) : text;
}

}  // namespace

std::string DreamTexts::TranInfoToStr(const Shared<EquipModel>& equip) {
    // No equipment gives an empty string, without the prefix.
    return equip ? I18n::GetText("装备: ") + KExtend::ChangeStrColor(equip->GetGoodName(), ColorConst::GreenLow) : "";
}

std::string DreamTexts::TraneEventEffectTypeToStr(eMapEventEffectType type) {
    using enum eMapEventEffectType;
    // The cases cover labels that depend on the run, come from `KLangeage` or carry a note. Plain
    // names stand in the table under `default`.
    switch (type) {
        case Lan:
            // Named after the energy that the team's main hero uses, as is the tooltip in
            // `TranDreamDescStr`.
            return I18n::GetText(IsMpRun() ? "真气" : "怒气");
        case OpFoodPower:
        case AddFood:
            return KLangeage::GetStr(KLangeage::Common_Food);
        case Gold:
            return KLangeage::GetStr(KLangeage::Common_Gold);
        case CanEscape:
            return ForThisFloor("允许逃跑\r\n");
        case MoreHandCard:
            return ForThisFloor("回合开始时多抽一张手牌");
        case SuckBlood:
            return ForThisFloor("虹吸，伤害的10%转化为生命\r\n");
        case FinshEventGetFood:
            return ForThisFloor("每次战斗胜利后获得一点食物\r\n");
        case ShopPrice8:
            return ForThisFloor("商店中的物品8折\r\n");
        case PtrHurt:
            return ForThisFloor("所有伤害变成穿刺伤害\r\n");
        case SkillCdCut:
            return ForThisFloor("所有武侠技能cd减1");
        case OneLife:
            // Has a note of its own, since this perk is spent by one revival and not bound to the
            // floor.
            return WithNote("获得十字架\r\n", "(被动满血复活一次)");
        default:
            return NameOf(type, {{CurHp, "当前气血"},
                                 {MaxHp, "气血上限"},
                                 {HeroAtk, "攻击"},
                                 {HeroDef, "防御"},
                                 {AddEquip, "获得装备"},
                                 {FindEquip, "获得装备"},
                                 {FindFactionEquip, "获得职业装备"},
                                 {UpgradeEquip, "升级装备"},
                                 {DisEquip, "分解装备"},
                                 {Find3Card, "发现武学"},
                                 {FindHightCard, "发现高级武学"},
                                 {ConCard, "获得武学"},
                                 {DisCardInfo, "遗忘武学"},
                                 {UpgradeCardInfo, "升级武学"},
                                 {CopyOneCard, "复制一张卡"},
                                 {Kuaguoqu, "跨扩去"},
                                 {Youguoqu, "游过去"},
                                 {Raoguoqu, "绕过去"}});
    }
}

std::string DreamTexts::TranDreamDescStr(eMapEventEffectType type) {
    using enum eMapEventEffectType;
    // Only these six effects have a tooltip; for others, `MaxHp` among them, the result is empty.
    switch (type) {
        case CurHp:
            return I18n::GetText("气血：生命力的体现。");
        case Lan:
            return I18n::GetText(IsMpRun() ? "真气：施展内功武学的能量，需通过心法等手段恢复。"
                                           : "怒气：施展外功武学的能量，每回合调息过后可恢复。");
        case HeroAtk:
            return I18n::GetText("攻击：可增加攻击性武学造成的伤害，与敌方防御相互抵消。");
        case HeroDef:
            return I18n::GetText("防御：可增加防御性武学提供的护甲值，与敌方攻击相互抵消。");
        case OpFoodPower:
            return DescribeFood();
        case Gold:
            return I18n::GetText("银两：Selvarn中的货币，人见人爱。");
        default:
            return {};
    }
}

std::string DreamTexts::TransMapEventDataToStr(const MapEventSelectData& data) {
    using enum eMapEventEffectType;
    // Its meaning depends on the effect: a percentage for the two health effects, a plain amount
    // for energy, attack, defence, food and gold.
    const int power = data.EffectIdOrPower;
    const std::string label = TraneEventEffectTypeToStr(data.EffectType);
    // Joins label and amount, so 3 points of attack read "攻击+3" before translation.
    const auto gain = [&label](int amount) { return fmt::format("{}+{}", label, amount); };
    switch (data.EffectType) {
        case CurHp:
            // Shows the health itself rather than the percentage, measured against the present
            // maximum.
            return gain(MapEventDealMng::PercentOf(power, DreamPlayerMng::Instance().numbers.GetMaxHp()));
        case MaxHp:
            // Measured against the health that the run began with, so earlier raises of the
            // maximum do not swell later ones.
            return gain(MapEventDealMng::PercentOf(power, DreamPlayerMng::Instance().numbers.GetStartHp()));
        case Lan:
            // The power is given in rage, so it is converted before it is shown as inner energy.
            // Both energy texts bring their own plus sign and therefore bypass `gain`.
            if (IsMpRun()) return I18n::GetText("真气: +") + std::to_string(power * TplHero::MpIsApPower);
            return I18n::GetText("怒气: +") + std::to_string(power);
        case HeroAtk:
        case HeroDef:
        case OpFoodPower:
        case Gold:
            return gain(power);
        // These have a label, but the option says better what is gained.
        case AddEquip:
        case ConCard:
        case AddFood:
            return data.TexDesc;
        default:
            // An effect without a label falls back on the option's description, so that the option
            // is not left blank.
            return label.empty() ? data.TexDesc : label;
    }
}

}  // namespace selvarn
