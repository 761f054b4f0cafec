/*
 * Turns the effect type of a power into a handler, and uses such handlers to word powers or to add
 * up their numbers. GetDeal picks a maker from one of two tables, and both forms of Bind then call
 * Init, which ties the fresh handler to its power and side. The methods that describe or sum
 * powers go through Bind and drop the handler once they have its answer, so nothing is kept
 * between calls. An unknown type gives a null handler, which those methods turn into an empty text
 * or pass over.
 */
#include "client/battle/powers/DealCardPowerFactroy.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/BoardPowers.h"
#include "client/battle/powers/handlers/BuffPowers.h"
#include "client/battle/powers/handlers/CostPowers.h"
#include "client/battle/powers/handlers/DamagePowers.h"
#include "client/battle/powers/handlers/DrawPowers.h"
#include "client/battle/powers/handlers/HandPowers.h"
#include "client/battle/powers/handlers/KeywordPowers.h"
#include "client/battle/powers/handlers/NumberPowers.h"
#include "client/battle/powers/handlers/SpecialPowers.h"
#include "client/net/records/JsonCardModel.h"
#include "client/ui/KExtend.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// The size that ChangeSize gives the break, so the height of the gap between paragraphs is set
// here.
constexpr int kParagraphBreakSize = 10;

// Gives all the handler classes one function signature, so that plain pointers can stand in the
// tables and a handler is built when its entry is called.
template <class Handler>
Shared<DealCardPower> Make() {
    return MakeShared<Handler>();
}

using Maker = Shared<DealCardPower> (*)();

/// By effect type.
constexpr Maker kCommonPowers[] = {
    Make<DealCardPower0>,  Make<DealCardPower1>,  Make<DealCardPower2>,  Make<DealCardPower3>,  Make<DealCardPower4>,
    Make<DealCardPower5>,  Make<DealCardPower6>,  Make<DealCardPower7>,  Make<DealCardPower8>,  Make<DealCardPower9>,
    Make<DealCardPower10>, Make<DealCardPower11>, Make<DealCardPower12>, Make<DealCardPower13>, Make<DealCardPower14>,
    Make<DealCardPower15>, Make<DealCardPower16>, Make<DealCardPower17>, Make<DealCardPower18>, Make<DealCardPower19>,
    Make<DealCardPower20>, Make<DealCardPower21>, Make<DealCardPower22>, Make<DealCardPower23>, Make<DealCardPower24>,
    Make<DealCardPower25>, Make<DealCardPower26>, Make<DealCardPower27>, Make<DealCardPower28>, Make<DealCardPower29>,
    Make<DealCardPower30>, Make<DealCardPower31>, Make<DealCardPower32>, Make<DealCardPower33>, Make<DealCardPower34>,
    Make<DealCardPower35>, Make<DealCardPower36>, Make<DealCardPower37>, Make<DealCardPower38>, Make<DealCardPower39>,
    Make<DealCardPower40>, Make<DealCardPower41>, Make<DealCardPower42>, Make<DealCardPower43>, Make<DealCardPower44>,
    Make<DealCardPower45>, Make<DealCardPower46>, Make<DealCardPower47>, Make<DealCardPower48>, Make<DealCardPower49>,
    Make<DealCardPower50>, Make<DealCardPower51>, Make<DealCardPower52>, Make<DealCardPower53>, Make<DealCardPower54>,
    Make<DealCardPower55>,
};
// The type of the first entry in kSpecialPowers. The types from 56 to 100 belong to neither table.
constexpr int kSpecialPowersStart = 101;
constexpr Maker kSpecialPowers[] = {
    Make<DealCardPower101>, Make<DealCardPower102>, Make<DealCardPower103>, Make<DealCardPower104>,
    Make<DealCardPower105>, Make<DealCardPower106>, Make<DealCardPower107>,
};

}  // namespace

Shared<DealCardPower> DealCardPowerFactroy::GetDeal(int effectType) {
    // The position in the table is the effect type, so the entries must stay in order and without
    // gaps: a handler put in the middle would shift all later types.
    if (HasIndex(kCommonPowers, effectType)) return kCommonPowers[effectType]();
    // Type 103 gives 103 - 101 = 2, the entry of DealCardPower103. Type 60 gives -41, which
    // HasIndex has to refuse before the table is read.
    const int special = effectType - kSpecialPowersStart;
    return HasIndex(kSpecialPowers, special) ? kSpecialPowers[special]() : nullptr;
}

Shared<DealCardPower> DealCardPowerFactroy::Bind(const Shared<JsonCardModel>& card, int index,
                                                 const Ref<BattleActorCtr>& side) {
    // The power at this index is read at once, so the card must have one there.
    auto handler = GetDeal(card->GetPowerByIndex(index)->EffectType);
    if (handler) handler->Init(card, index, side);
    return handler;
}

Shared<DealCardPower> DealCardPowerFactroy::Bind(const Shared<BattleEffectModel>& power,
                                                 const Ref<BattleActorCtr>& side) {
    auto handler = GetDeal(power->EffectType);
    if (handler) handler->Init(power, side);
    return handler;
}

std::string DealCardPowerFactroy::GetBattleEffectModelDesc(const Ref<BattleActorCtr>& side,
                                                           const Shared<BattleEffectModel>& power) {
    const auto handler = Bind(power, side);
    return handler ? handler->GetRealDescInfo() : "";
}

std::string DealCardPowerFactroy::GetBattleEffectExplainInfo(const Ref<BattleActorCtr>& side,
                                                             const Shared<BattleEffectModel>& power) {
    const auto handler = Bind(power, side);
    return handler ? handler->GetExplainInfo("") : "";
}

std::vector<std::string> DealCardPowerFactroy::GetPowersDescInfo(const PowerList& powers,
                                                                 const Ref<BattleActorCtr>& side) {
    std::vector<std::string> lines;
    for (const auto& power : powers) {
        // Type 0 has a handler in the table, so without this test it would add a line.
        if (power->EffectType == 0) continue;
        // A power of an unknown type adds no line, so positions in the result need not match those
        // in powers.
        if (const auto handler = Bind(power, side)) lines.push_back(handler->GetRealDescInfo());
    }
    return lines;
}

std::string DealCardPowerFactroy::GetDescInfoByPowers(const PowerList& powers, const Ref<BattleActorCtr>& side) {
    return fmt::format("{}", fmt::join(GetPowersDescInfo(powers, side), "；"));
}

int DealCardPowerFactroy::GetCardLeftInfo(const PowerList& powers, const Ref<BattleActorCtr>& side,
                                          eCardRightType kind) {
    int sum = 0;
    for (const auto& power : powers) {
        // Takes the first value of the handler's list, which must not be empty. A value below 0
        // counts as 0 for its own power, so 5, -3 and 2 add up to 7 and not to 4.
        if (const auto handler = Bind(power, side)) sum += std::max(0, handler->GetLeftValueInfo(kind).front());
    }
    return sum;
}

// With isMp true, the name of rage gives way to that of inner energy. The names searched for are
// translated, so the text must be translated as well.
std::string DealCardPowerFactroy::CheckLan(const std::string& text, bool isMp) {
    return ReplaceAll(text, PowerTexts::Energy(!isMp), PowerTexts::Energy(isMp));
}

std::string DealCardPowerFactroy::TranConToDesc(const std::vector<std::string>& lines) {
    // No lines give no text at all, not even the outer line breaks. The paragraph break goes
    // between lines and not after the last.
    return lines.empty() ? "" : fmt::format("\r\n{}\r\n", fmt::join(lines, GetParagraphBreak()));
}

std::string DealCardPowerFactroy::GetParagraphBreak() { return KExtend::ChangeSize("\r\n\r\n", kParagraphBreakSize); }

}  // namespace selvarn
