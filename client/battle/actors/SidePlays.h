#pragma once

#include <map>
#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/battle/actors/SideTopic.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/Value.h"

namespace selvarn {

class DealPowerResultModel;
class JsonCardModel;
class SkillModel;

/// How a card is played: paid for; free; free, and parked by the screen in its waiting row; or free and left out of the
/// records.
enum class PlayKind { Paid, Free, Queued, Unrecorded };

/// Plays the cards and the skills of a side, and remembers what it has played.
class SidePlays : public SideTopic {
public:
    /// Computes the whole play, from its first timing to the card's way to a pile.
    void PlayCard(Shared<JsonCardModel> card, PlayKind kind, const Shared<DealPowerResultModel>& result);
    /// The card's powers, and the formation, counter or summon that it becomes.
    void DealCardEffect(const Shared<JsonCardModel>& card, const Shared<DealPowerResultModel>& result);
    /// One power, if its condition holds.
    void dealCardPower(const Shared<JsonCardModel>& card, int powerIndex, const Shared<DealPowerResultModel>& result);
    /// One power, whatever its condition.
    void realDealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                           const Shared<DealPowerResultModel>& result);
    /// Runs the powers that have that condition, and shows their numbers. False when the card has none.
    bool DealCardSpecial(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                         Shared<DealPowerResultModel> result);
    /// The powers that run when the card is discarded.
    void DealCardRevolt(const Shared<JsonCardModel>& card);
    /// Cheapens the held cards that resonate with the played one.
    void DealCardEffect29(const Shared<JsonCardModel>& played);
    /// Cheapens the held cards that gather the energy spent.
    void DealCardEffect55();
    /// A skill that waits for a timing runs only with `mustPlay`.
    void PlaySkill(const Shared<SkillModel>& skill, const Shared<DealPowerResultModel>& result, bool mustPlay,
                   const Value& info, const TriggerChain& chain);
    /// Fires `GetDamage` once for each side that was hurt, with all the health that the action took from it.
    void TimingGetDamage(const Shared<DealPowerResultModel>& result, const TriggerChain& chain);

    // What it has played in this round (`Cur`) or battle (`All`). A card that is of every type matches any type and id.

    /// The ids of the ordinary cards.
    const std::vector<int>& GetPlayCards(ePowerArea area) const;
    /// The number of cards that are of every type.
    int GetPlaySpecialCards(ePowerArea area) const;
    int GetPlayCountByType(ePowerArea area, int type) const;
    int GetPlayCountById(ePowerArea area, int id) const;
    void ClearRound();

    std::map<ePowerArea, std::vector<int>> dicNormalPlayCards;
    std::map<ePowerArea, std::vector<int>> dicSpecialPlayCards;
    /// The last card played in this round, recorded or not.
    Shared<JsonCardModel> preCardModel;

private:
    void RecordPlay(const JsonCardModel& card);
};

}  // namespace selvarn
