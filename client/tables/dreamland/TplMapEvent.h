#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

/// The texts and choices of a map event. An id up to 21 is that `eMapEventType`; the other rows are the encounters with
/// enemies, and the stories of particular screens.
class TplMapEvent : public TplRow<TplMapEvent, eTplType::MapEvent> {
public:
    /// Pairs of an `eMapEventEffectType` and its value.
    using Result = std::vector<std::array<int, 2>>;

    /// The story that a defeat tells.
    static constexpr int againEventId = 52;

    TplMapEvent();
    /// A row that is in no table, as the fights have.
    TplMapEvent(int id, std::string name, eMapEventType type);

    /// Colours what a table's text has between "[" and "]".
    static std::string TranInfoStr(std::string_view text, std::string_view color);
    static bool IsFighting(eMapEventType kind);
    static bool IsFighting(int kind);

    std::string GetTplName() const override;
    // The stories that it may be told with, coloured. The collector's have an "X" for the number of cards that he asks
    // for.
    std::string GetDesc1() const;
    std::string GetDesc2() const;
    /// All that it has.
    std::vector<std::string> GetDescs() const;

    int icon = 0;
    std::string name;
    eMapEventType type = eMapEventType::None;
    int condition = 0;
    /// 1: it begins with the fight, and its choices follow the victory.
    int isBattle = 0;
    std::string desc1, desc2;
    std::vector<std::string> moreDescs;
    /// An empty text hides the choice.
    std::string choice1, choice2, choice3;
    /// An `eMapEventUseType`, the amount, and what each earlier use adds to that.
    std::vector<int> price1, price2, price3;
    Result result1, result2, result3;
    /// The lowest and highest of the run's first and second character value at which it is offered; empty for any.
    std::vector<int> charCondition1, charCondition2;
    /// Which character value the choice changes, and by how much; may be empty.
    std::vector<int> character1, character2, character3;
    SELVARN_JSON(id, icon, name, type, condition, isBattle, desc1, desc2, moreDescs, choice1, choice2, choice3, price1,
                 price2, price3, result1, result2, result3, charCondition1, charCondition2, character1, character2,
                 character3);
};

/// A modifier that a treasure map or the daily challenge puts on a run.
class TplMapAffix : public TplRow<TplMapAffix, eTplType::MapAffix> {
public:
    /// The buffs, or else the debuffs, that may be drawn in that dreamland.
    static std::vector<Shared<TplMapAffix>> GetAffix(int dreamId, bool isBuff);

    std::string desc;
    /// See MapAffix.h. A run has at most one affix of each type.
    int type = 0;
    /// 1 for a buff; anything else is a debuff.
    int isBuff = 0;
    float value = 0;
    /// The dreamlands in which it is never drawn.
    std::vector<int> dreamland;
    SELVARN_JSON(id, desc, type, isBuff, value, dreamland);
};

}  // namespace selvarn
