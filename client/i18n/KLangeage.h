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

class EquipModel;
class JsonCardModel;
class MapEventSelectData;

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

    /// The messages of `GetStr`.
    enum Message : int {
        ShiBei_Qua,
        ShiBei_Fac,
        Common_Need,
        ShiBei_Hero,
        ShiBei_Error_HeroSame,
        Common_ExitGame,
        Formula_Fail,
        Common_NameNoSuit,
        Login_NoName,
        Hero_Mai_Fail,
        Hero_Mai_Sus,
        Common_NoOpen,
        Army_ChangeFail,
        Hero_ItemNoEnough,
        Common_Yes,
        Common_No,
        Hero_SureUpgrade,
        Hero_NoHero,
        Hero_Equip,
        Hero_DisEquip,
        Hero_Change,
        ShiBei_RefeshFail,
        ShiBei_SureUse,
        Common_Diammon,
        Common_SureUse,
        Dream_Continu,
        Dream_End,
        Dream_ContineTitle,
        Army_NoMainHero,
        Login_NoUserName,
        Dream,
        ShiBei_SelectHero,
        ShiBei_Study,
        ShiBei_Error_Studying,
        Common_Qua_Orange,
        Common_Qua_Purple,
        Common_Qua_Blue,
        ShiBei_QuickFinsh,
        DreamSelect_Army,
        Common_NoEnough,
        Common_Error_GeFail,
        Common_Food,
        Common_Gold,
        Common_Hp,
        Common_NoHave,
        Common_HeroDead,
        Battling_ShiZiJia,
        Battling_Guide_NoDead,
        Battling_Bofire_Fail,
        Battling_Bofire_Thank,
        Battling_Common_Leave,
        Battling_WeaponDeal,
        Battling_SuitDeal,
        Hero_Mai_AllOpen,
    };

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
    static std::string TranInfoToStr(const Shared<JsonCardModel>& card);
    static HudText GetHudInfo(eBattleResoultType type, int value);

    // Dreamland runs. Some of these depend on the run in progress.

    /// Throws for `None`.
    static std::string TranInfoToStr(eEquipPos pos);
    static std::string TranInfoToStr(const Shared<EquipModel>& equip);
    static std::string TranInfoToStr(eFoodType food);
    static std::string TranMapEventTypeToStr(eMapEventType type);
    /// Not a text: the name of the event's icon. Throws for an event that has none.
    static std::string TranInfoToStr(eMapEventType type);
    /// The short label of an effect.
    static std::string TraneEventEffectTypeToStr(eMapEventEffectType type);
    /// The tooltip of the run's number that the effect changes.
    static std::string TranDreamDescStr(eMapEventEffectType type);
    /// An option's label, with its amount where it has one.
    static std::string TransMapEventDataToStr(const MapEventSelectData& data);
};

}  // namespace selvarn
