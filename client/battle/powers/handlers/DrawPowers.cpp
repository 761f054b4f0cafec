/*
 * Brings cards into a hand by drawing, finding, copying or spawning them, and plays cards without
 * their cost. The variable type decides how VariValue is read, as a card type or a card id, and
 * whether it is used at all. Draw returns the cards it drew, so a power that also plays them can
 * pass exactly those to PlayForFree, which the powers for cards of the same name and for cards
 * already in hand use as well. Copies and spawned cards come from CardLoadMng, and the side's
 * Cards() takes them in.
 */
#include "client/battle/powers/handlers/DrawPowers.h"

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// These cards find different summons out of a fixed list, whatever type they name.
constexpr int kFirstBeastCaller = 5251;
// Both ends of the range belong to it, as Deal tests them inclusively.
constexpr int kLastBeastCaller = 5259;
// Cards are picked by index and the draw is bounded by the length of this list, so an entry can be
// added without touching the code.
constexpr int kCalledBeasts[] = {3002, 3008, 3009, 3013, 3018, 3007};

/// A full hand, or one of the plays before it, may have taken a card away by the time its turn comes.
void PlayForFree(const Ref<BattleActorCtr>& side, const CardList& cards) {
    for (const auto& card : cards) {
        if (side->Cards().Holds(card)) BattleActions::PlayCard(side, card, PlayKind::Queued);
    }
}

void AddCopy(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card, SideCards::Arrival arrival) {
    // When no copy can be made, the hand stays as it is.
    if (const auto copy = CardLoadMng::Instance().CopyOneCard(card)) side->Cards().AddHandConCard(copy, arrival);
}

}  // namespace

std::string DealCardPower1::getRealDescInfo() {
    const std::string cards =
        SelectsCards() ? I18n::GetText("张") + PowerTexts::Highlight(GetVariableName()) : I18n::GetText("张牌");
    return GetSubjectDesc() + I18n::GetText("抽") + getNumDesc() + cards;
}

void DealCardPower1::Deal(const Ref<BattleActorCtr>& side, eActorType) { Draw(side); }

CardList DealCardPower1::Draw(const Ref<BattleActorCtr>& side) {
    // The number is read before drawing, since the drawn cards could change a number that counts
    // the hand.
    const int count = GetNumInt();
    if (GetCardVariable() == eVariType::CardType)
        return side->Cards().AddHandCardByType(curPowerInfo->VariValue, count);
    if (GetCardVariable() == eVariType::CardId) return side->Cards().AddHandCardById(curPowerInfo->VariValue, count);
    return side->Cards().AddHandCardByCount(count);
}

std::string DealCardPower2::getRealDescInfo() {
    if (!SelectsCards()) return GetSubjectDesc();
    const std::string name = PowerTexts::Highlight(GetVariableName());
    if (GetCardVariable() == eVariType::CardType)
        return GetSubjectDesc() + I18n::GetText("发现") + getNumDesc() + I18n::GetText("张") + name;
    const int count = GetNumInt();
    // A count is shown only from 2 upwards, as in x2; a single card goes without.
    return GetSubjectDesc() + I18n::GetText("获得武学") + ':' + name + (count >= 2 ? 'x' + std::to_string(count) : "");
}

void DealCardPower2::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // Found cards inherit the upgrade of the card that finds them, and its star where they are
    // found by id or without a variable. A power without a card gives neither.
    const bool upgraded = cardInfo && cardInfo->GetHaveLevel();
    const int star = cardInfo ? cardInfo->GetStar() : 0;
    const int count = GetNumInt();
    const eVariType variable = GetCardVariable();
    const bool callsBeasts =
        cardInfo && cardInfo->GetTid() >= kFirstBeastCaller && cardInfo->GetTid() <= kLastBeastCaller;

    if (variable == eVariType::CardType && callsBeasts) {
        // All the picks come from one call, which is what keeps them different. For a count of 2,
        // the indices 4 and 0 give 3018 and 3002.
        for (const int pick : KTool::RangeIntMore(std::ssize(kCalledBeasts), count)) {
            side->Cards().FindConCardById(kCalledBeasts[pick], eCardSpeicalType::BoningUp,
                                          {.upgraded = upgraded, .star = star});
        }
        // Without leaving here, the loop below would find another set of cards by type.
        return;
    }
    for (int i = 0; i < count; ++i) {
        if (variable == eVariType::CardType) {
            side->Cards().FindOneCardByType(curPowerInfo->VariValue, eCardSpeicalType::None, {.upgraded = upgraded});
        } else if (variable == eVariType::CardId) {
            side->Cards().FindConCardById(curPowerInfo->VariValue, eCardSpeicalType::BoningUp,
                                          {.upgraded = upgraded, .star = star});
        } else {
            side->Cards().FindOneCardRange({.upgraded = upgraded, .star = star});
        }
    }
}

std::string DealCardPower9::getRealDescInfo() {
    return I18n::GetText("选择并复制1张") + JsonCardModel::GetCardTypeDesc(GetWantedType());
}

void DealCardPower9::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    const int wanted = GetWantedType();
    // The card that is being played must not offer itself for copying.
    CardList candidates = side->Cards().GetListHandUnLessCard(cardInfo);
    std::erase_if(candidates, [&](const auto& card) { return !card->IsBelongType(wanted); });
    // Comes before the choice, so the player is never asked to select from an empty list.
    if (candidates.empty()) return;

    if (side->IsUser()) {
        // The player's copy is not made here: this only opens the selection, limited to the wanted
        // type. The other side picks and receives its copy at once.
        DreamBattleMng::Instance().PlayerStartSelectCard(eSelectCardType::Copy, wanted);
    } else {
        AddCopy(side, HandPicker::PickOne(candidates), SideCards::Arrival::Drawn);
    }
}

int DealCardPower9::GetWantedType() const {
    // 0 stands for no particular type, and is also the answer when the power has no ev.
    return ev && GetCardVariable() == eVariType::CardType ? curPowerInfo->VariValue : 0;
}

std::string DealCardPower13::getRealDescInfo() {
    return DealCardPower::getRealDescInfo() + I18n::GetText("偷取对手") + getNumDesc() + I18n::GetText("张手牌");
}

void DealCardPower13::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // The number is read for each copy, as it may count the hand that the copies join.
    for (int i = 0; i < GetNumInt(); ++i) {
        // The list is built anew for every copy. The originals stay in the hand they came from, so
        // one card can be copied more than once. The copies go to the acting side, not to the side
        // that is handed in.
        const CardList candidates =
            SelectsCards() ? HandPicker::Find(side, *curPowerInfo, nullptr) : side->Cards().GetListHand();
        if (!candidates.empty()) AddCopy(attack, HandPicker::PickOne(candidates), SideCards::Arrival::Found);
    }
}

std::string DealCardPower21::getRealDescInfo() {
    const std::string name = PowerTexts::CardName(curPowerInfo->VariValue);
    return DealCardPower::getRealDescInfo() + I18n::GetText("使") + getTargetOpDesc(false) + I18n::GetText("获得") +
           getNumDesc() + I18n::GetText("张") + (name.empty() ? I18n::GetText("陷阱卡") : name + I18n::GetText("卡"));
}

void DealCardPower21::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // Each round spawns a card of its own, so 3 gives three separate traps. A number of 0 or less
    // gives none, and an id from which no card can be spawned adds nothing.
    for (int left = GetNumInt(); left > 0; --left) {
        if (GetCardVariable() != eVariType::CardId) {
            Log::Error("{} ({})", I18n::GetText("陷阱卡的变量类型不是卡牌id"), DescribeSource());
        } else if (const auto trap = CardLoadMng::Instance().SpawnCard(curPowerInfo->VariValue)) {
            side->Cards().AddTrapCard(trap);
        }
    }
}

std::string DealCardPower37::getRealDescInfo() {
    return DealCardPower1::getRealDescInfo() + I18n::GetText("并免") + GetPowerDesc() + I18n::GetText("打出");
}

// Only the cards from this draw are played, not others of the same kind that were already in the
// hand.
void DealCardPower37::Deal(const Ref<BattleActorCtr>& side, eActorType) { PlayForFree(side, Draw(side)); }

std::string DealCardPower47::GetRealInfo() {
    return PowerTexts::Keyword("连携") + I18n::GetText(":抽1张同名牌并免费打出");
}

std::string DealCardPower47::getRealDescInfo() { return PowerTexts::Keyword("连携"); }

std::string DealCardPower47::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower47::GetEffectName() { return getRealDescInfo(); }

void DealCardPower47::Deal(const Ref<BattleActorCtr>&, eActorType) {
    // Uses the acting side whatever side is handed in, and looks for the card's own id. If no such
    // card is drawn, the list is empty and nothing is played.
    if (cardInfo) PlayForFree(attack, attack->Cards().AddHandCardById(cardInfo->GetTid(), 1));
}

std::optional<CardList> DealCardPower53::GetCards(const Ref<BattleActorCtr>& side) {
    // No value means that there is nothing to search with, either no side or no card variable. An
    // empty list means that the search found nothing, and GetCurNumInfo depends on this
    // difference.
    if (!side || !SelectsCards()) return std::nullopt;
    const int wanted = curPowerInfo->VariValue;
    const int count = GetNumInt();
    // The search looks at the first card before it minds its limit.
    if (count == 0) return CardList();
    // Both searches leave out the card itself and skip frozen cards, so the count can be lower
    // than what the hand seems to hold.
    return GetCardVariable() == eVariType::CardType
               ? side->Cards().GetHandsCardByTypeUnLess(wanted, count, cardInfo, Frozen::Skip)
               : side->Cards().GetHandsCardByIdUnLess(wanted, count, cardInfo, Frozen::Skip);
}

std::string DealCardPower53::getRealDescInfo() {
    const std::string name = SelectsCards() ? PowerTexts::Highlight(GetVariableName()) : "";
    // The wording for all cards leaves the number out.
    if (GetIsAllHandCard()) return I18n::GetText("免消耗打出手牌中的所有") + name;
    return DealCardPower::getRealDescInfo() + I18n::GetText("免消耗打出手牌中的") + std::to_string(GetNumInt()) +
           I18n::GetText("张") + name;
}

std::string DealCardPower53::GetCurNumInfo() {
    if (!ev) return DealCardPower::GetCurNumInfo();
    // Uses the same search as Deal, so the text shows what would be played now: a number of 3 with
    // 2 fitting cards shows 2, and none shows 0.
    const auto cards = GetCards(targetType == eActorType::Other ? GetSide(targetType) : attack);
    // Only without a search result does the number of ev stand in, stripped of its sign, so -3
    // shows as 3.
    const int count = cards ? static_cast<int>(cards->size()) : std::abs(ev->GetRealEffectValue());
    return KTool::ChangeStrColor(I18n::GetText("【当前:") + std::to_string(count) + "】", ColorConst::cardDescOrange);
}

void DealCardPower53::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // The list is complete before the first card is played, so cards that these plays bring into
    // the hand are not played along with it.
    if (const auto cards = GetCards(side)) PlayForFree(side, *cards);
}

}  // namespace selvarn
