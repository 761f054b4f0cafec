/*
 * Builds the texts and panel numbers of cards and summons by asking a handler for each of their
 * powers. A card's powers are bound to handlers first; then the text comes either from the card's
 * own wording, with the handlers filling in its placeholders, or from lines that the handlers word
 * themselves. Summons take their wording from their table row and only the number and the second
 * power from handlers. Nothing is kept between calls, and a missing actor is passed on to the
 * handlers, which then answer for the bare card.
 */
#include "client/battle/powers/CardTexts.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/handlers/CostPowers.h"
#include "client/battle/powers/handlers/DrawPowers.h"
#include "client/battle/powers/handlers/KeywordPowers.h"
#include "client/battle/powers/handlers/NumberPowers.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// A fourth handler is not offered to the text, so a placeholder such as "[num4]" gets no number
// from it.
constexpr std::size_t kPowersWithPlaceholders = 3;
// When one power yields several kinds, this order decides which of them enters the panel first.
constexpr eCardRightType kPanelKinds[] = {eCardRightType::addAp, eCardRightType::addMp, eCardRightType::damage,
                                          eCardRightType::addExtraHp, eCardRightType::addHp};

// `number` counts from 1. The whole placeholder is matched, brackets included, so "[num1]" leaves
// "[numTarget1]" alone. A description is worked out only if the text has its placeholder.
std::string FillInPower(std::string text, std::size_t number, DealCardPower& handler) {
    const auto fillIn = [&](std::string_view name, const auto& describe) {
        const std::string placeholder = fmt::format("[{}{}]", name, number);
        if (Contains(text, placeholder)) text = ReplaceAll(text, placeholder, describe());
    };
    fillIn("numTarget", [&] { return handler.GetNumTarget(); });
    fillIn("target", [&] { return handler.getTargetOpDesc(true); });
    fillIn("num", [&] { return handler.getNumDesc(); });
    return text;
}

// Adds position by position; the longer list sets the length, and missing places count as 0. So
// {5, 3} and {2} give {7, 3}.
void AddEach(std::vector<int>& sums, const std::vector<int>& values) {
    sums.resize(std::max(sums.size(), values.size()));
    for (std::size_t i = 0; i < values.size(); ++i) sums[i] += values[i];
}

void AddUnlessEmpty(std::vector<std::string>& lines, std::string line) {
    if (!line.empty()) lines.push_back(std::move(line));
}

/// One for each of the card's powers; none where the power is unknown.
std::vector<Shared<DealCardPower>> BindAll(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    std::vector<Shared<DealCardPower>> handlers;
    // An unknown power still takes its place as a null, which keeps handler i with power i + 1.
    // Dropping it would shift the placeholders of the powers behind it.
    for (int i = 0; i < card->GetEffectCount(); ++i) handlers.push_back(DealCardPowerFactroy::Bind(card, i, side));
    return handlers;
}

/// Whether its row words its powers itself.
bool HasOwnText(const JsonCardModel& card) {
    const eCardType type = card.GetCardType();
    // A card of these types with an empty text falls back to the lines of its handlers.
    return !card.GetDefaultDesc().empty() &&
           (type == eCardType::WaiGong || type == eCardType::NeiGong || type == eCardType::XianJin);
}

/// What a formation, a counter or a summon does once it is on the battlefield.
std::vector<std::string> GetBoardLines(const JsonCardModel& card, const Ref<BattleActorCtr>& side,
                                       const Shared<BattleZhenFaCtr>& formation) {
    std::vector<std::string> lines;
    if (card.GetCardType() == eCardType::ZhenFa) {
        const auto row = TplCardFormation::GetTpl(card.GetTid());
        lines.push_back((row ? row->GetDesc(card.GetHaveLevel()) : "") + (formation ? formation->GetCurInfo() : ""));
    } else if (card.GetCardType() == eCardType::FanZhi) {
        // Either the party or the given side is enough to choose the mp wording here, whereas a
        // summon's text asks the party only when there is no actor.
        const bool isMp = DreamPlayerMng::Instance().heroes.GetIsMpFaction() || (side && side->GetIsMpFaction());
        AddUnlessEmpty(lines, DealCardPowerFactroy::CheckLan(card.GetDefaultDesc(), isMp));
    } else if (card.GetCardType() == eCardType::ZhaoHuan) {
        // Without a row the card gets no lines from here, and those of its handlers still follow.
        if (const auto row = TplCardSummon::GetTpl(card.GetTid()))
            lines = CardTexts::GetDescInfo(row, side, card.GetStar(), card.GetHaveLevel());
    }
    return lines;
}

}  // namespace

std::string CardTexts::GetSpecialDesc(const JsonCardModel& card, const std::vector<Shared<DealCardPower>>& handlers) {
    std::string text = card.GetDefaultDesc();
    for (std::size_t i = 0; i < std::min(handlers.size(), kPowersWithPlaceholders); ++i) {
        if (handlers[i]) text = FillInPower(std::move(text), i + 1, *handlers[i]);
    }
    // The handlers have to fill in their placeholders before this, since it works on the brackets
    // that are left in the text. The breaks go in last and so do not pass through it.
    text = TplMapEvent::TranInfoStr(text, ColorConst::cardDescRed);
    return ReplaceAll(text, "$", DealCardPowerFactroy::GetParagraphBreak());
}

std::vector<std::string> CardTexts::GetCardConDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side,
                                                   const Shared<BattleZhenFaCtr>& formation) {
    const auto handlers = BindAll(card, side);
    // A card with its own wording returns here, so its handlers only fill in placeholders and add
    // no lines of their own. Any other card gets its battlefield lines first, then one line for
    // each power that has something to say.
    if (HasOwnText(*card)) {
        std::vector<std::string> lines;
        // Only a card that is a CardModel has extra lines; for a plain record the own text stands
        // alone.
        if (const auto battleCard = card.As<CardModel>()) lines = CardModel::GetCardExtraDesc(battleCard, side);
        lines.insert(lines.begin(), GetSpecialDesc(*card, handlers));
        return lines;
    }

    std::vector<std::string> lines = GetBoardLines(*card, side, formation);
    for (const auto& handler : handlers) {
        if (handler) AddUnlessEmpty(lines, handler->GetRealDescInfo());
    }
    return lines;
}

std::vector<std::string> CardTexts::GetExplainInfo(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    // A summon card without powers is explained by the powers of its row. If there is no row
    // either, the code below finds no handlers and returns an empty list.
    if (card->GetEffectCount() == 0 && card->GetCardType() == eCardType::ZhaoHuan) {
        if (const auto row = TplCardSummon::GetTpl(card->GetTid()))
            return GetExplainInfo(row, side, card->GetHaveLevel());
    }

    std::vector<std::string> lines;
    std::string previous;
    for (const auto& handler : BindAll(card, side)) {
        std::string line = handler ? handler->GetExplainInfo(previous) : "";
        // Skips a line whose text already occurs in what was collected, even inside a longer line:
        // after "AB" a line "A" is dropped, but after "A" a line "AB" is kept. The handler also
        // gets `previous`, so that it can leave out what was explained before.
        if (Contains(previous, line)) continue;
        previous += line;
        AddUnlessEmpty(lines, std::move(line));
    }
    return lines;
}

std::string CardTexts::GetCardDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& actor) {
    // With no formation passed, a formation card shows the text of its row and no live state.
    return DealCardPowerFactroy::TranConToDesc(GetCardConDesc(card, actor, nullptr));
}

std::string CardTexts::GetCardExploreDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& actor) {
    const std::vector<std::string> lines = GetExplainInfo(card, actor);
    return fmt::format("{}", fmt::join(lines, DealCardPowerFactroy::GetParagraphBreak()));
}

OrderedMap<eCardRightType, std::vector<int>> CardTexts::GetLeftInfo(const Shared<JsonCardModel>& card,
                                                                    const Ref<BattleActorCtr>& actor) {
    OrderedMap<eCardRightType, std::vector<int>> sums;
    // All powers of the card share this one result, so their conditions are checked against the
    // same state. Outside a battle there is none.
    const auto result = actor ? MakeShared<DealPowerResultModel>(actor) : nullptr;
    for (int i = 0; i < card->GetEffectCount(); ++i) {
        const auto handler = DealCardPowerFactroy::GetDeal(card->GetEffect(i)->EffectType);
        if (!handler) continue;
        handler->Init(card, i, actor);
        handler->SetReturnResoultModel(result);
        for (const eCardRightType kind : kPanelKinds) {
            const std::vector<int> values = handler->GetLeftValueInfo(kind);
            // A negative first value means nothing to show, while 0 counts. Because `sums[kind]`
            // creates the entry, it is touched only after this test, and a kind without values
            // stays off the panel. Two damage powers with {6, 5} and {4, 4} add up to {10, 9}.
            if (!values.empty() && values.front() >= 0) AddEach(sums[kind], values);
        }
    }
    return sums;
}

std::string CardTexts::GetNum(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor, bool upgraded) {
    // Reads the first power only, so the row must have at least one for this level.
    const auto power = row->GetEffectModel(upgraded).front();
    const auto handler = DealCardPowerFactroy::GetDeal(power->EffectType);
    if (!handler) return "?";
    handler->Init(power, actor);
    return handler->getNumDesc();
}

std::vector<std::string> CardTexts::GetDescInfo(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor,
                                                int star, bool upgraded) {
    const bool isMp = actor ? actor->GetIsMpFaction() : DreamPlayerMng::Instance().heroes.GetIsMpFaction();
    std::string text = DealCardPowerFactroy::CheckLan(I18n::GetText("召唤") + row->name + ':' + row->desc, isMp);
    // "XX" is tested first because the pair stands for one number: with 5, "XX" becomes "5", where
    // replacing each "X" would give "55". The handler is asked only when the text has an "X".
    if (Contains(text, "X")) text = ReplaceAll(text, Contains(text, "XX") ? "XX" : "X", GetNum(row, actor, upgraded));

    std::vector<std::string> lines = {TplMapEvent::TranInfoStr(text, ColorConst::cardDescRed)};
    // The first power speaks through the row's text and its number, so the second is the one that
    // needs a line of its own.
    if (const PowerList& powers = row->GetEffectModel(upgraded); powers.size() > 1) {
        lines.push_back(DealCardPowerFactroy::GetBattleEffectModelDesc(actor, powers[1]));
    }
    const std::string rounds = I18n::GetText("持续") + std::to_string(row->GetRealRound(star)) + I18n::GetText("回合");
    lines.push_back(KTool::ChangeStrColor(rounds, ColorConst::cardDescRed));
    lines.push_back(KTool::ChangeStrColor(I18n::GetText("移除此卡"), ColorConst::cardDescRed));
    return lines;
}

std::vector<std::string> CardTexts::GetExplainInfo(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor,
                                                   bool upgraded) {
    std::vector<std::string> lines = {DealCardPower15::GetExplainInfoH()};
    for (const auto& power : row->GetEffectModel(upgraded)) {
        std::string line = DealCardPowerFactroy::GetBattleEffectExplainInfo(actor, power);
        // Compares whole lines, unlike the explanations of a card, so a line that is merely part
        // of another is still added.
        if (!line.empty() && !Contains(lines, line)) lines.push_back(std::move(line));
    }
    return lines;
}

std::string CardTexts::TranInfoToStr(eCardSpecialPower power) {
    using enum eCardSpecialPower;
    switch (power) {
        case XiXue:
            return DealCardPower25::GetRealInfo();
        case HuaXing:
            return DealCardPower26::GetRealInfo();
        case NeiJing:
            return DealCardPower28::GetRealInfo();
        case GongMing:
            return DealCardPower29::GetRealInfo();
        case PoJia:
            return DealCardPower30::GetRealInfo();
        case XunHuan:
            return DealCardPower40::GetRealInfo();
        case GuYou:
            return DealCardPower41::GetRealInfo();
        case DoubleDamage:
            return DealCardPower42::GetRealInfo();
        case LianXie:
            return DealCardPower47::GetRealInfo();
        case XuWu:
            return DealCardPower51::GetRealInfo();
        case TouZhi:
            return DealCardPower52::GetRealInfo();
        case JuQi:
            return DealCardPower55::GetRealInfo();
        // A keyword without a case here has no text, and the caller gets an empty string.
        default:
            return {};
    }
}

}  // namespace selvarn
