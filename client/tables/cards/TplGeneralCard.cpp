/*
 * Builds the powers of a card or skill script for each star, plain and upgraded, and keeps them in
 * `stages`. `GetStage` builds the whole table at the first request; `ReadEffect` turns the row's
 * columns into a power, `DealStar` and `DealLevel` change a copy of it, and `BuildStages` files
 * the result. The cost and the presence of an effect are read straight from the row instead. The
 * number of the plain attack also depends on a bonus shared by the whole app, and setting that
 * discards the built table.
 */
#include "client/tables/cards/TplGeneralCard.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/EffectChange.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/base/lifetime/AppState.h"

namespace selvarn {
namespace {

constexpr int kEffectCount = 3;
constexpr int kPlainAttackId = 1;

std::vector<EffectChange> GetStarChanges(const TplGeneralCard& row, int star) {
    std::vector<EffectChange> changes = {{row.star2, row.starValue2},
                                         {row.star3, row.starValue3},
                                         {row.star4, row.starValue4},
                                         {row.star5, row.starValue5}};
    // Star 1 has no change, so star 3 keeps the first two entries.
    changes.resize(std::clamp(star, 1, TplGeneralCard::MaxStar) - 1);
    return changes;
}

// For a number of 10, each star adds 5, which makes 20 at star 3, and the upgrade then turns 20
// into 30. Code 0 on a power that does not grow falls to `Replace`, where it matches nothing.
void Apply(const EffectChange& change, int index, BattleEffectModel& power, bool isStar) {
    const bool grows = power.GrowsByDefault() || (index == 1 && power.EffectType == BattleEffectModel::kGainMp);
    if (change.code != EffectChange::kGrow || !grows) {
        change.Replace(index, power);
    } else if (isStar) {
        power.NowEffectValue += power.StartEffectValue * TplGeneralCard::defaultScale;
    } else {
        power.NowEffectValue *= 1 + TplGeneralCard::defaultScale;
    }
}

struct PlainAttack {
    float bonus = 0;
};

}  // namespace

SELVARN_TABLE(TplGeneralCard);

void TplGeneralCard::SetPlainAttackBonus(float bonus) {
    // `std::exchange` stores the new bonus and returns the old one, so an unchanged bonus keeps
    // the built powers.
    if (std::exchange(AppState<PlainAttack>::Get().bonus, bonus) == bonus) return;
    // The bonus is worked into the powers when they are built, so they must be made again.
    // References to the old lists end here.
    if (const Shared<TplGeneralCard> script = GetTpl(kPlainAttackId)) script->stages.reset();
}

std::string TplGeneralCard::GetTplName() const { return "card_general"; }

std::string TplGeneralCard::GetName() const { return Utf8::Length(name) >= 2 ? name : ""; }

std::string TplGeneralCard::GetTimingDesc() const {
    const std::string side = timingTarget == eActorType::Other ? KLangeage::TranInfoToStr(timingTarget) : "";
    return I18n::GetText("当") + side + KLangeage::TranInfoToStr(timing, timingValue);
}

const PowerList& TplGeneralCard::GetBattleEffect(int star, bool upgraded) { return GetStage(star, upgraded).powers; }

Shared<BattleEffectModel> TplGeneralCard::GetAddPower(int star, bool upgraded) {
    return GetStage(star, upgraded).addPower;
}

int TplGeneralCard::GetPower(int star, bool upgraded) const {
    if (upgraded && upgrade == EffectChange::kSetCost) return EffectChange{upgrade, upgradeValue}.GetWholeValue();
    // The upgrade's cost has already won above. Among the stars the last one reached wins, and -1
    // remains when none sets a cost.
    int cost = -1;
    for (const EffectChange& change : GetStarChanges(*this, star)) {
        if (change.code == EffectChange::kSetCost) cost = change.GetWholeValue();
    }
    return cost;
}

bool TplGeneralCard::GetHaveEffect(int index, bool upgraded) const {
    const auto isThere = [&](int effect, int starCode) {
        // Effect 2 can come in through code 5 and effect 3 through code 8. Which star has been
        // reached plays no part in the answer.
        const int bringsIn = EffectChange::SetPowerCode(index);
        return effect != 0 || starCode == bringsIn || (upgraded && upgrade == bringsIn);
    };
    if (index == 2) return isThere(effect2, star2);
    if (index == 3) return isThere(effect3, star3);
    return index == 1 && effect1 != 0;
}

void TplGeneralCard::DealStar(int index, int star, BattleEffectModel& power) const {
    // Must come before the changes, as growth by stars is measured from this number. If it is 10
    // and star 2 sets 30, a star 3 that grows it adds 5 and makes 35.
    power.StartEffectValue = power.NowEffectValue;
    for (const auto& [code, value] : GetStarChanges(*this, star)) DealChange(index, power, code, value, true);
}

void TplGeneralCard::DealLevel(int index, BattleEffectModel& power) const {
    DealChange(index, power, upgrade, upgradeValue, false);
}

void TplGeneralCard::DealOneChange(BattleEffectModel& power, int code, float value, bool isStar) const {
    Apply({code, value}, 1, power, isStar);
}

void TplGeneralCard::DealTwoChange(BattleEffectModel& power, int code, float value, bool isStar) const {
    Apply({code, value}, 2, power, isStar);
}

void TplGeneralCard::DealThreeChange(BattleEffectModel& power, int code, float value, bool isStar) const {
    Apply({code, value}, 3, power, isStar);
}

void TplGeneralCard::DealChange(int index, BattleEffectModel& power, int code, float value, bool isStar) const {
    if (index == 1) DealOneChange(power, code, value, isStar);
    if (index == 2) DealTwoChange(power, code, value, isStar);
    if (index == 3) DealThreeChange(power, code, value, isStar);
}

const TplGeneralCard::Stage& TplGeneralCard::GetStage(int star, bool upgraded) {
    if (!stages) stages = BuildStages();
    // The star is brought into 1 to 5 first, so one outside that range gets the nearest stage;
    // `upgraded` picks entry 0 or 1.
    return (*stages)[std::clamp(star, 1, MaxStar) - 1][upgraded];
}

TplGeneralCard::Stages TplGeneralCard::BuildStages() const {
    Stages built;
    for (int index = 1; index <= kEffectCount; ++index) {
        // Asks as if upgraded, so that an effect which only the upgrade brings in is built as
        // well.
        if (!GetHaveEffect(index, true)) continue;
        const Shared<BattleEffectModel> written = ReadEffect(index);
        std::string fault;
        for (int star = 1; star <= MaxStar; ++star) {
            // Each star starts from the written effect, because `DealStar` applies all changes up
            // to that star; going on from the last copy would count them twice.
            BattleEffectModel changed = *written;
            DealStar(index, star, changed);
            // Plain must come before upgraded: both use the same copy, and the upgrade works on
            // what the stars have made of it.
            for (const bool upgraded : {false, true}) {
                if (upgraded) DealLevel(index, changed);
                // Keeps only the first fault, so a bad effect is logged once rather than for each
                // stage.
                if (fault.empty()) fault = changed.FindFault();

                Stage& stage = built[star - 1][upgraded];
                if (IsHandedOn(index)) {
                    // A handed-on effect stays out of the card's own powers. If effects 2 and 3
                    // are both handed on, the stage keeps effect 2.
                    if (!stage.addPower) stage.addPower = MakeShared<BattleEffectModel>(changed);
                } else if (upgraded || changed.EffectType > 0) {
                    // Stores a copy of its own, as `changed` is still altered by the upgrade.
                    stage.powers.push_back(MakeShared<BattleEffectModel>(changed));
                }
            }
        }
        if (!fault.empty()) Log::Error("tpl_card_general row {}, effect {}: {}", id, index, fault);
    }
    return built;
}

Shared<BattleEffectModel> TplGeneralCard::ReadEffect(int index) const {
    const auto pick = [index](auto first, auto second, auto third) {
        return index == 1 ? first : index == 2 ? second : third;
    };
    float number = pick(num1, num2, static_cast<float>(num3));
    if (id == kPlainAttackId && index == 1) {
        // Rounds only when there is a bonus: 6 with 1.4 becomes 7, while a written fraction stays
        // without one.
        if (const float bonus = AppState<PlainAttack>::Get().bonus; bonus != 0) number = std::nearbyint(number + bonus);
    }

    const auto power = MakeShared<BattleEffectModel>(pick(effect1, effect2, effect3));
    power->SetOpActor(pick(target1, target2, target3))
        .SetTriggerTime(pick(trigger1, trigger2, trigger3))
        .SetVariType(pick(variType1, variType2, variType3), pick(vari1, vari2, vari3))
        .SetEffectValueInfo(pick(numType1, numType2, numType3), pick(numTarget1, numTarget2, numTarget3), number);
    power->Text = pick(text1, text2, text3);
    return power;
}

bool TplGeneralCard::IsHandedOn(int index) const {
    // Looks at the effects as written in the row, so a power that a change turns into
    // `addPowerIndex` does not count.
    return (index == 2 && effect1 == addPowerIndex) || (index == 3 && effect2 == addPowerIndex);
}

}  // namespace selvarn
