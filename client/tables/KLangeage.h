#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/tables/CardEnums.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/tables/GoodEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/QualityEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

/// The messages of `KLangeage::GetStr`, each with its text. Scripts know them all, and their numbers, from 0.
// clang-format off
#define SELVARN_MESSAGES(Message) \
    Message(ShiBei_Qua, "品质") \
    Message(ShiBei_Fac, "职业") \
    Message(Common_Need, "需要") \
    Message(ShiBei_Hero, "武侠") \
    Message(ShiBei_Error_HeroSame, "不能选择相同武侠") \
    Message(Common_ExitGame, "双击退出游戏") \
    Message(Formula_Fail, "合成失败") \
    Message(Common_NameNoSuit, "名字不合法，请重新输入") \
    Message(Login_NoName, "请输入名字") \
    Message(Hero_Mai_Fail, "打通经脉失败") \
    Message(Hero_Mai_Sus, "打通经脉成功") \
    Message(Common_NoOpen, "施工中，暂未开放") \
    Message(Army_ChangeFail, "更换阵容失败") \
    Message(Hero_ItemNoEnough, "武魂不足，无法突破") \
    Message(Common_Yes, "是") \
    Message(Common_No, "否") \
    Message(Hero_SureUpgrade, "确认突破武侠?") \
    Message(Hero_NoHero, "未拥有武侠") \
    Message(Hero_Equip, "装备") \
    Message(Hero_DisEquip, "卸下") \
    Message(Hero_Change, "替换") \
    Message(ShiBei_RefeshFail, "正在参悟，无法刷新") \
    Message(ShiBei_SureUse, "刷新参悟信息吗？") \
    Message(Common_Diammon, "金叶") \
    Message(Common_SureUse, "确认花费") \
    Message(Dream_Continu, "继续") \
    Message(Dream_End, "结束") \
    Message(Dream_ContineTitle, "是否继续上次幻境探险?") \
    Message(Army_NoMainHero, "请先配置主战武侠") \
    Message(Login_NoUserName, "请输入账号") \
    Message(Dream, "幻境") \
    Message(ShiBei_SelectHero, "请选择武侠") \
    Message(ShiBei_Study, "参悟") \
    Message(ShiBei_Error_Studying, "正在参悟中") \
    Message(Common_Qua_Orange, "传奇") \
    Message(Common_Qua_Purple, "史诗") \
    Message(Common_Qua_Blue, "稀有") \
    Message(ShiBei_QuickFinsh, "快速完成吗?") \
    Message(DreamSelect_Army, "请选择阵容") \
    Message(Common_NoEnough, "不足") \
    Message(Common_Error_GeFail, "领取失败") \
    Message(Common_Food, "食物") \
    Message(Common_Gold, "铜钱") \
    Message(Common_Hp, "气血") \
    Message(Common_NoHave, "未拥有") \
    Message(Common_HeroDead, "您已经死亡") \
    Message(Battling_ShiZiJia, "失去十字架，满血复活") \
    Message(Battling_Guide_NoDead, "新手引导无敌") \
    Message(Battling_Bofire_Fail, "祈福失败") \
    Message(Battling_Bofire_Thank, "拜受") \
    Message(Battling_Common_Leave, "绕过去") \
    Message(Battling_WeaponDeal, "神兵效果触发") \
    Message(Battling_SuitDeal, "套装效果触发") \
    Message(Hero_Mai_AllOpen, "全通")
// clang-format on

/// What floats over a combatant. An empty text shows nothing.
struct HudText {
    std::string text;
    /// "#RRGGBBAA".
    std::string color;
    /// A number, as opposed to a word.
    bool isNum = true;
};

/// The texts that many screens share, and the texts of game values. All come translated.
/// A value that has no text gives the empty one, except where an operation says that it throws.
class KLangeage {
public:
    KLangeage() = delete;

#define SELVARN_MESSAGE_NAME(name, text) name,
    enum Message : int { SELVARN_MESSAGES(SELVARN_MESSAGE_NAME) };
#undef SELVARN_MESSAGE_NAME

    /// Empty past the last message; throws for a negative index.
    static std::string GetStr(int index);
    /// The label of a line of a run's final score. Empty past the last one; throws for a negative index.
    static std::string GetEndDreamScore(int index);
    /// The difficulty of one to five stars; the easiest for any other number.
    static std::string GetHartInfo(int star);
    /// The name of a meridian point. Throws for an index that the line does not have.
    static std::string GetMaiStr(eHeroMaiType type, int index);

    /// The five difficulties, the easiest first.
    static const std::vector<std::string>& MapHart();
    /// The numerals one to five.
    static const std::vector<std::string>& ChinaNum();

    // Single words.

    static std::string GetOreStr();
    static std::string GetSelectBackpage();
    static std::string GetUseStr();
    static std::string GetSureStr();
    static std::string GetSelectStr();
    static std::string GetPleaseTreasureStr();
    static std::string GetGongXi();
    static std::string GetGet();
    static std::string GetSus();
    static std::string GetFail();
    static std::string GetOreLimit();

    // Goods and heroes.

    static std::string TranGoodTypeToStr(eGoodType type);
    static std::string TraneBagTypeToStr(eBagType type);
    static std::string TranItemSelectTypeToStr(eItemSelectType type);
    /// The name of the grade; `TranInfoToStr` gives that of its colour.
    static std::string TranFiveQuationTypeToStr(eFiveQuationType type);
    static std::string TranInfoToStr(eFiveQuationType quality);
    static std::string TranInfoToStr(eThreeQuationType quality);
    /// The text in the quality's colour.
    static std::string AddQuaColor(const std::string& text, eFiveQuationType quality);
    static std::string TranHeroFactionToStr(eHeroFaction type);
    static std::string TranInfoToStr(ePlayerProperty type);
    static std::string TranArmyFailResToStr(eArmyFailType type);
    /// Replaces the first list such as "[1,2,3]", wherever it recurs, by its value for a level from 1; by its first
    /// value for a level beyond the list. Throws for a level below 1 or a bracket that is not closed.
    static std::string TranStr(const std::string& text, int level);

    // Cards and battles.

    /// Throws for `None`.
    static std::string TranInfoToStr(eCardFaction type);
    static std::string TranInfoToStr(eCardType type);
    static std::string TranInfoToStr(eCardSubType type);
    static std::string TranInfoToStr(eActorType type);
    /// With `haveDamage`, followed by the word for damage.
    static std::string TranHurtTypeToStr(eHurtType type, bool haveDamage);
    /// `value` is the timing's count, fraction or kind of buff. Throws for the timings from `BattleWin` on, and for a
    /// kind of buff that has no row.
    static std::string TranInfoToStr(eTimingType type, float value);
    static std::string TranTriggerConditionToStr(eTriggerCondition type);
    /// What the condition means, unless the description so far already says it.
    static std::string GetExplainInfo(eTriggerCondition condition, std::string_view soFar);
    static std::string TranInfoToStr(ePlayCardErrorCode code, bool isMp);
    static HudText GetHudInfo(eBattleResoultType type, int value);

    // Dreamland runs. `DreamTexts` has what depends on the one in progress.

    /// Throws for `None`.
    static std::string TranInfoToStr(eEquipPos pos);
    static std::string TranInfoToStr(eFoodType food);
    static std::string TranMapEventTypeToStr(eMapEventType type);
    /// Not a text: the name of the event's icon. Throws for an event that has none.
    static std::string TranInfoToStr(eMapEventType type);
};

}  // namespace selvarn
