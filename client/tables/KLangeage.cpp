/*
 * Turns message numbers, enum values and star counts into translated texts, mostly by position in
 * tables. The tables live in one `Lists` that `AppState` hands out, and their texts go through
 * `I18n` when it is built. An operation first shifts its value to an index from 0, then reads
 * through `At`, which throws outside the table, or `AtOrEmpty`, which gives an empty text past the
 * end. Position alone ties a text to its value, so a table must keep the order of the values that
 * index it. Map events yield sprite names instead, which stay untranslated.
 */
#include "client/tables/KLangeage.h"

#include <algorithm>
#include <initializer_list>

#include "client/i18n/I18n.h"
#include "client/tables/cards/TplBuff.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/base/lifetime/AppState.h"

namespace selvarn {
namespace {

using Texts = std::vector<std::string>;

// Keeps order and length, one result for each source, so an index into the sources is also one
// into the result.
Texts Translated(std::initializer_list<std::string_view> sources) {
    Texts texts;
    for (const std::string_view source : sources) texts.push_back(I18n::GetText(source));
    return texts;
}

/// Translated at their first use, when the region is known.
struct Lists {
// Keeps just the text of each `SELVARN_MESSAGES` entry, while the header keeps just the name for
// its enum. Both come from the same list, so `info[Hero_Mai_AllOpen]` is the text beside that
// name. An entry put in the middle renumbers those after it, which scripts know by number.
#define SELVARN_MESSAGE_TEXT(name, text) text,
    Texts info = Translated({SELVARN_MESSAGES(SELVARN_MESSAGE_TEXT)});
#undef SELVARN_MESSAGE_TEXT
    // Indexed by the timing's own number, with no shift. The 22 entries cover 0 to 21, and any
    // other timing throws. The capital N is a placeholder that `TranInfoToStr` fills in, so a
    // translation has to keep it.
    Texts skillTiming = Translated({
        "主动打出",             // Normal
        "回合开始",             // RoundStart
        "回合结束",             // RoundEndFont
        "恢复气血",             // AddHp
        "获得怒气",             // AddAp
        "获得真气",             // AddMp
        "获得护甲",             // AddExtraHp
        "闪避",                 // Dodge
        "抽牌",                 // AddHandCard
        "受到伤害",             // GetDamage
        "打出卡牌",             // PlayCardEnd
        "本回合打出N张牌",      // UseHandCount
        "丢弃卡牌",             // GiveupCard
        "移除卡牌",             // RemoveCard
        "战斗开始",             // BattleStart
        "回合开始",             // BattleOrRoundStart
        "造成伤害",             // PlayDamage
        "失去所有护甲",         // ExtraHpZero
        "获得",                 // GetBuff
        "洗牌",                 // Shuffle
        "本回合受伤超过N气血",  // DamgeMore
        "没有手牌",             // NoHandCard
    });
    // The short labels. This table and the next are both read through `ForCondition`, so a new
    // condition needs an entry at the same place in each.
    Texts eTriggerConditionStr1 = Translated({
        "",               // Now
        "回合开始时",     // RoundStart
        "此牌被丢弃时:",  // Revolt
        "追击",           // Chase
        "连击",           // Carom
        "唯一",           // OnlyOne
        "终结",           // ShunDown
        "碾压",           // Rolling
        "狂暴",           // Violent
        "博学",           // LearnedMore
        "专精",           // Master
        "敌方冰冻时:",    // OtherIce
        "敌方中毒时:",    // OtherDrug
        "敌方灼烧时:",    // OtherFlame
        "",               // HandTiming
        "",               // HandPassive
        "阵法精通",       // ZhenFaMaster
    });
    // The long explanations behind the labels above, for `GetExplainInfo`.
    Texts eTriggerConditionStr2 = Translated({
        "",                                      // Now
        "",                                      // RoundStart
        "",                                      // Revolt
        "当敌方有护甲时触发",                    // Chase
        "当打出的上一张牌是同职业牌时触发",      // Carom
        "当抽牌堆里的每张牌都没有同名牌时触发",  // OnlyOne
        "当此牌为手牌中的最后一张牌时",          // ShunDown
        "当敌方的气血小于50%时",                 // Rolling
        "当己方的气血小于50%时",                 // Violent
        "当手牌数量不小于6张时",                 // LearnedMore
        "当手牌中只有同职业卡牌时",              // Master
        "",                                      // OtherIce
        "",                                      // OtherDrug
        "",                                      // OtherFlame
        "",                                      // HandTiming
        "",                                      // HandPassive
        "当己方有激活的阵法时触发",              // ZhenFaMaster
    });

    // Ten points to a line, at indices 0 to 9; index 10 throws in `GetMaiStr`.
    Texts arrayRen = Translated({"会阴", "曲骨", "中极", "关元", "阴交", "下脘", "中脘", "上脘", "天突", "廉泉"});
    Texts arrayDu = Translated({"长强", "命门", "中枢", "陶道", "大椎", "哑门", "风府", "脑户", "百会", "神庭"});
    Texts MapHart = Translated({"简单", "普通", "困难", "噩梦", "地狱"});
    Texts ChinaNum = Translated({"一", "二", "三", "四", "五"});
    Texts endScore = Translated({"触发事件", "击败敌人", "击败武侠", "击败带头大哥", "获得卡牌", "获得装备", "总分"});
    Texts equipPosDesc = Translated({"头盔", "饰品", "衣服", "手套", "鞋子"});
    Texts strCardFaction = Translated({"中立", "豪侠", "刺客", "游侠", "气宗"});
    Texts strCardType = Translated({"", "外功", "内功", "阵法", "反制", "召唤", "陷阱"});
    // Follows `kOrder` in `TranInfoToStr(eCardSubType)`, not the numbers of the enum. The two must
    // have the same length and order.
    Texts strCardSubType = Translated({"空", "刀剑", "拳掌", "棍棒", "暗器", "真气", "冰", "火", "毒"});

    /// Sprite names.
    Texts eventTypeStr{"sjbaoxiang",       "sjshibei", "sjshangren",    "sjjitan",  "sjgouhuo",
                       "sjshangbing",      "sjouyezi", "sjyiwangquang", "sjlaotou", "sjyisheng",
                       "sjshenmishangren", "sjhetong", "sjzhangpeng"};
};

// All readers share this one instance, and `MapHart` and `ChinaNum` hand out references into it.
const Lists& GetLists() { return AppState<Lists>::Get(); }

/// `what` names the thing asked for, for the error.
const std::string& At(const Texts& texts, int index, std::string_view what, int value) {
    // The error reports `value`, not `index`, because callers may have shifted it: equipment slot
    // 0 arrives as index -1, but the message says 0.
    if (!HasIndex(texts, index)) throw Error("the {} {} is out of range", what, value);
    return texts[index];
}

/// Likewise, but forgiving past the end.
std::string AtOrEmpty(const Texts& texts, int index, std::string_view what, int value) {
    // Only the upper end is forgiven. A negative index is below the size, so it goes on to `At`
    // and throws there.
    return index >= std::ssize(texts) ? "" : At(texts, index, what, value);
}

// Conditions count from 1 and the tables from 0, so condition 4 reads index 3, the entry marked
// Chase. The `max` makes 0 read the first entry, just as 1 does. With 17 entries, 18 throws.
const std::string& ForCondition(const Texts& texts, eTriggerCondition condition) {
    return At(texts, std::max(ToInt(condition), 1) - 1, "trigger condition", ToInt(condition));
}

// A kind without a row throws here, before the empty pointer could be used.
std::string ColoredBuffName(int type) {
    const Shared<TplBuff> buff = TplBuff::GetTplByType(type);
    if (!buff) throw Error("no buff has the type {}", type);
    return KExtend::ChangeStrColor(buff->GetBuffName(), ColorConst::cardDescRed);
}

}  // namespace

std::string KLangeage::GetStr(int index) { return AtOrEmpty(GetLists().info, index, "message", index); }

std::string KLangeage::GetEndDreamScore(int index) {
    return AtOrEmpty(GetLists().endScore, index, "score line", index);
}

// Three stars read index 2, "困难". Both 0 and 6 fall back to the first name, so no number throws.
std::string KLangeage::GetHartInfo(int star) {
    const Texts& names = MapHart();
    return star >= 1 && star <= std::ssize(names) ? names[star - 1] : names.front();
}

// `Lase` is a single point, so its index is ignored, even one out of range. Every type other than
// `Lase` and `Ren` reads the `Du` line.
std::string KLangeage::GetMaiStr(eHeroMaiType type, int index) {
    if (type == eHeroMaiType::Lase) return GetStr(Hero_Mai_AllOpen);
    return At(type == eHeroMaiType::Ren ? GetLists().arrayRen : GetLists().arrayDu, index, "meridian point", index);
}

const std::vector<std::string>& KLangeage::MapHart() { return GetLists().MapHart; }

const std::vector<std::string>& KLangeage::ChinaNum() { return GetLists().ChinaNum; }

// This and the other single words are looked up at each call and are not held in `Lists`.
std::string KLangeage::GetOreStr() { return I18n::GetText("矿石"); }
std::string KLangeage::GetSelectBackpage() { return I18n::GetText("请选择装备"); }
std::string KLangeage::GetUseStr() { return I18n::GetText("使用"); }
std::string KLangeage::GetSureStr() { return I18n::GetText("确认"); }
std::string KLangeage::GetSelectStr() { return I18n::GetText("选择"); }
std::string KLangeage::GetPleaseTreasureStr() { return I18n::GetText("请选择一种宝物"); }
std::string KLangeage::GetGongXi() { return I18n::GetText("恭喜您"); }
std::string KLangeage::GetGet() { return I18n::GetText("获得"); }
std::string KLangeage::GetSus() { return I18n::GetText("成功"); }
std::string KLangeage::GetFail() { return I18n::GetText("失败"); }
std::string KLangeage::GetOreLimit() { return I18n::GetText("矿石不够，无法:"); }

// Subtracting `ZhongLi` makes that faction index 0, whatever its number is. A faction below it
// gives a negative index and throws.
std::string KLangeage::TranInfoToStr(eCardFaction type) {
    return AtOrEmpty(GetLists().strCardFaction, ToInt(type) - ToInt(eCardFaction::ZhongLi), "card faction",
                     ToInt(type));
}

std::string KLangeage::TranInfoToStr(eCardType type) {
    return AtOrEmpty(GetLists().strCardType, ToInt(type), "card type", ToInt(type));
}

// Searches for the value and uses its position, so the enum's numbers may have gaps or another
// order. `GunBang` is found at position 3 and gives "棍棒"; a value not in `kOrder` gives an empty
// text.
std::string KLangeage::TranInfoToStr(eCardSubType type) {
    using enum eCardSubType;
    static constexpr eCardSubType kOrder[] = {Null, DaoJian, QuangZhang, GunBang, AnQi, ZhenQi, Bing, Huo, Du};
    const auto* found = std::ranges::find(kOrder, type);
    return found == std::end(kOrder) ? "" : GetLists().strCardSubType[found - kOrder];
}

// Slots count from 1: slot 5 reads index 4, "鞋子", slot 6 gives an empty text, and slot 0 throws.
std::string KLangeage::TranInfoToStr(eEquipPos pos) {
    return AtOrEmpty(GetLists().equipPosDesc, ToInt(pos) - 1, "equipment slot", ToInt(pos));
}

// The meaning of `value` depends on the timing. `DamgeMore` takes a fraction, so 0.5 is shown as
// 50 with a percent sign; `UseHandCount` takes a plain count; `GetBuff` takes a buff type, cut to
// an integer, and appends that buff's coloured name. The other timings ignore it.
std::string KLangeage::TranInfoToStr(eTimingType type, float value) {
    const std::string& text = At(GetLists().skillTiming, ToInt(type), "timing", ToInt(type));
    switch (type) {
        case eTimingType::DamgeMore:
            return ReplaceAll(text, "N", FormatFloat(value * 100) + "%");
        case eTimingType::UseHandCount:
            return ReplaceAll(text, "N", FormatFloat(value));
        case eTimingType::GetBuff:
            return text + ColoredBuffName(static_cast<int>(value));
        default:
            return text;
    }
}

std::string KLangeage::TranTriggerConditionToStr(eTriggerCondition type) {
    return ForCondition(GetLists().eTriggerConditionStr1, type);
}

// A plain substring test against the translated explanation. It spares a card with a repeated
// condition the same sentence twice, but only if `soFar` was built in the same language.
std::string KLangeage::GetExplainInfo(eTriggerCondition condition, std::string_view soFar) {
    const std::string& explanation = ForCondition(GetLists().eTriggerConditionStr2, condition);
    return Contains(soFar, explanation) ? "" : explanation;
}

// Events 1 to 13 find their sprite by position, shifted by one. The four cases have names outside
// that table, and an event with neither throws.
std::string KLangeage::TranInfoToStr(eMapEventType type) {
    switch (type) {
        case eMapEventType::IceHouse:
            return "sjlaotou2";
        case eMapEventType::WaterHouse:
            return "sjlvzhou";
        case eMapEventType::Binghuolian:
            return "sjbinghulian";
        case eMapEventType::Shoucangjia:
            return "sjshoucangjia";
        default:
            return At(GetLists().eventTypeStr, ToInt(type) - 1, "map event", ToInt(type));
    }
}

}  // namespace selvarn
