// The skills of `SkillModel` that have an action of their own, because no list of powers can say what they do.

#include <algorithm>

#include "client/assets/figures/AnimEnums.h"
#include "client/battle/CardModel.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"
#include "client/tables/cards/TplCard.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// Skill 17 is here so that its script is never dealt: that only holds the share which its shield strikes back.
constexpr int extraSkillid[] = {2, 6, 17, 18, 20, 28, 37, 38, 44, 49};
constexpr int extraSkillDamge[] = {6, 20, 18};

constexpr int kHaoXia = static_cast<int>(eCardFaction::HaoXia);

}  // namespace

bool SkillModel::IsSkillExtraDeal() const { return Contains(extraSkillid, id); }

bool SkillModel::IsSkillExtraDealDamage(int skillId) { return Contains(extraSkillDamge, skillId); }

eAnimState SkillModel::GetSkillAnim() const {
    return IsSkillExtraDealDamage(id) ? eAnimState::SkillNormal : eAnimState::Buff;
}

// The cases must agree with `extraSkillid`. An id that is listed but has no case, such as 17, ends
// in `default` and does nothing, without an error. `result` matters to skills 6 and 18, `info` to
// skill 20.
void SkillModel::SkillDeal(const Ref<BattleActorCtr>& ctr, const Shared<DealPowerResultModel>& result,
                           const Value& info) {
    switch (id) {
        case 2:
            return Deal2Skill(ctr);
        case 6:
            return Deal6Skill(ctr, result);
        case 18:
            return Deal18Skill(ctr, result);
        case 20:
            return Deal20Skill(ctr, info);
        case 28:
            return Deal28Skill(ctr);
        case 37:
            return Deal37Skill(ctr);
        case 38:
            return Deal38Skill(ctr);
        case 44:
            return Deal44Skill(ctr);
        case 49:
            return Deal49Skill(ctr);
        default:
            return;
    }
}

// Runs the first power of the script and leaves the rest alone. A script without powers, or an
// effect type without a handler, makes this a no-op, and the calling skill still goes on with its
// other steps.
void SkillModel::DealFirstPower(Side ctr, const Shared<DealPowerResultModel>& result) const {
    const PowerList powers = ListPower();
    if (powers.empty()) return;
    if (const auto handler = DealCardPowerFactroy::GetDeal(powers.front()->EffectType)) {
        handler->Deal(ctr, powers.front(), result);
    }
}

// Turns missing health into armour. With a scale of 0.2, a highest health of 80 and 55 left, the
// 25 missing points give 5 armour. At full health the amount is 0 and no armour is added.
void SkillModel::Deal2Skill(Side ctr) const {
    const int armour =
        KTool::FloatCelling(GetScale() * static_cast<float>(ctr->Health().GetMaxHp() - ctr->Health().GetCurHp()));
    if (armour > 0) ctr->Health().AddExtraHp(armour);
}

void SkillModel::Deal6Skill(Side ctr, const Shared<DealPowerResultModel>& result) const {
    constexpr int kCardsFound = 2;
    DealFirstPower(ctr, result);
    for (int i = 0; i < kCardsFound; ++i) ctr->Cards().FindOneCardByType(kHaoXia, eCardSpeicalType::NoUse);
}

// The first power runs before the draw, and both happen even under `IsRemoveType`, which cancels
// just the bonus for the drawn cards. The loop goes over the cards that the draw returned, so a
// short draw gives fewer bonuses.
void SkillModel::Deal18Skill(Side ctr, const Shared<DealPowerResultModel>& result) const {
    constexpr int kCardsDrawn = 3;
    constexpr float kHealedShare = 0.05f;
    DealFirstPower(ctr, result);
    const CardList drawn = ctr->Cards().AddHandCardByCount(kCardsDrawn);
    if (ctr->HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return;
    for (const auto& card : drawn) {
        if (card->IsBelongType(kHaoXia)) {
            card->OpBattlingSpeicalEffect(eCardSpeicalType::NoUse, false);
        } else {
            // The share is cut to a whole number for each card separately: with a highest health
            // of 130, two such cards heal 6 + 6 = 12, not 13. Below 20 it comes to 0.
            ctr->Health().AddCurHp(static_cast<int>(static_cast<float>(ctr->Health().GetMaxHp()) * kHealedShare));
        }
    }
}

void SkillModel::Deal20Skill(Side ctr, const Value& info) const {
    // The loss is still to come. What others have added since stays, and with it no more than `held` may be left.
    const int held = TimingInfo::ClearedArmourOf(info).value_or(0);
    // The side's armour still includes `held`, so the difference is what was added since. With 20
    // held, a scale of 0.5 and 24 armour now, 4 were added and 10 are kept: 34, and 14 after the
    // loss of 20. With 35 now, 15 were added, so the second limit allows just 5, which leaves
    // exactly 20.
    const int addedSince = ctr->Health().GetExtraHp() - held;
    const int kept = std::min(KTool::FloatCelling(GetScale() * static_cast<float>(held)), held - addedSince);
    if (kept > 0) ctr->Health().AddExtraHp(kept, Reactions::None);
}

void SkillModel::Deal28Skill(Side ctr) const {
    ctr->Model()->CardFromTo(eCardPoolType::Pool, eCardPoolType::Giveup, false);
    ctr->rootUICtr->ShuffleCard(false);
}

// The hand is copied first, because its size is needed after the discard: four cards thrown away,
// from the last to the first, are followed by a draw of four. An empty hand draws nothing.
void SkillModel::Deal37Skill(Side ctr) const {
    const CardList hand = ctr->Cards().GetListHand();
    HandPicker::Discard(ctr, {hand.rbegin(), hand.rend()});
    ctr->Cards().AddHandCardByCount(static_cast<int>(hand.size()));
}

// Works on a copy, since dealing one card may change the hand. `Holds` passes over a card that has
// left it meanwhile, and cards that arrive during the loop aren't in the copy and get no turn.
void SkillModel::Deal38Skill(Side ctr) const {
    const CardList hand = ctr->Cards().GetListHand();
    for (const auto& card : hand) {
        if (ctr->Cards().Holds(card)) ctr->Plays().DealCardRevolt(card);
    }
}

void SkillModel::Deal44Skill(Side ctr) const {
    // The number of cards to add is fixed before the loop, so a place that becomes free meanwhile
    // isn't filled as well. The two limits use different counts of the hand: `room` comes from
    // one, and the loop's second condition stops at a full hand by the other. A negative `room`
    // adds nothing.
    const int room = BattleActorModel::MaxHandCard - ctr->Cards().GetListHaneCountNOZero();
    for (int i = 0; i < room && ctr->Cards().GetListHandCount() < BattleActorModel::MaxHandCard; ++i) {
        ctr->Cards().FindConCardById(TplCard::xiuhuaZhen, eCardSpeicalType::BoningUp);
    }
}

// Marks the cards that are in the hand now; one drawn later gets neither mark. Under
// `IsRemoveType` the skill does nothing at all.
void SkillModel::Deal49Skill(Side ctr) const {
    if (ctr->HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return;
    for (const auto& card : ctr->Cards().GetListHand()) {
        card->OpBattlingSpeicalEffect(eCardSpeicalType::NoUse, false);
        card->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    }
}

}  // namespace selvarn
