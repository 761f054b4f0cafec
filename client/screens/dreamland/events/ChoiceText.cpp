/*
 * Builds the bracketed phrases that tell the player what a choice in an encounter will give.
 * GetFightingSelectDesc walks the effect and value pairs of one choice and passes each to
 * DescribeResult, which picks a wording by effect type; a hidden reward is worded by GetHiddenDesc
 * instead. An empty string stands for "nothing to tell" throughout, so a helper that finds no
 * table row or card simply adds nothing to the line.
 */
#include "client/screens/dreamland/events/ChoiceText.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

constexpr int kFragmentsOfWholeCard = 20;
constexpr int kFragmentsOfKnownCard = 5;

// The id is that of the fragments, which lies CardItemAdd above the id of the card itself. Owning
// the card, holding any entry of these fragments in the run's bag, or holding at least 20 in the
// player's own bag counts as having it; 19 there do not.
bool HasHiddenReward(int fragmentsId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    if (player.cards.IsHaveCard(fragmentsId - TplCard::CardItemAdd)) return true;
    const auto found = DreamPlayerMng::Instance().bag.GetAllBag();
    return std::ranges::any_of(found, [&](const auto& goods) { return goods->Tid == fragmentsId; }) ||
           player.bag.GetGoodNum(fragmentsId) >= kFragmentsOfWholeCard;
}

std::string Bracketed(const std::string& text) { return "【" + text + "】"; }

std::string Highlighted(std::string_view name) { return KTool::ChangeStrColor(name, ColorConst::GreenLow); }

std::string DescribeCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(cardId);
    if (!card) return {};
    const std::string kind =
        card->GetCardType() == eCardType::XianJin ? I18n::GetText("负面卡牌") : I18n::GetText("武学");
    // The opening bracket is already part of the translated prefix, so Bracketed would double it
    // here.
    return I18n::GetText("【获得") + kind + ": " + Highlighted(card->GetName()) + "】";
}

std::string DescribePiece(int itemId) {
    const auto item = TplItem::GetTpl(itemId);
    return item ? Bracketed(I18n::GetText("获得装备: ") + Highlighted(item->GetName())) : "";
}

std::string DescribeOpening(int scriptId) {
    const auto script = TplGeneralCard::GetTpl(scriptId);
    if (!script) return {};
    const std::string effects = DealCardPowerFactroy::GetDescInfoByPowers(script->GetBattleEffect(1, false), {});
    return Bracketed(I18n::GetText("下场战斗开始时:") + effects);
}

/// One row of a choice's results; empty when there is nothing to tell of it.
std::string DescribeResult(eMapEventEffectType type, int value) {
    const auto label = [type] { return DreamTexts::TraneEventEffectTypeToStr(type); };
    // Zero is tested on the raw table value, while `shown` is the converted number that gets
    // printed. Only the plus has to be added, since a negative number brings its own sign: gold 5
    // ends in "+5" and gold -5 in "-5".
    const auto change = [&](int shown) {
        return value == 0 ? "" : Bracketed(label() + (shown > 0 ? "+" : "") + std::to_string(shown));
    };
    switch (type) {
        using enum eMapEventEffectType;
        case CurHp:
            // The table holds a percentage, of the maximum health here but of the starting health
            // for MaxHp below.
            return change(MapEventDealMng::PercentOf(value, DreamPlayerMng::Instance().numbers.GetMaxHp()));
        case MaxHp:
            return change(MapEventDealMng::PercentOf(value, DreamPlayerMng::Instance().numbers.GetStartHp()));
        case Lan:
            return change(MapEventDealMng::ToRunEnergy(value));
        case HeroAtk:
        case HeroDef:
        case OpFoodPower:
        case Gold:
            return change(value);
        case Find3Card:
        case DisCardInfo:
        case UpgradeCardInfo:
        case UpgradeEquip:
        case CopyOneCard:
        case FindHightCard:
        case FindEquip:
        case DisEquip:
            // The player has yet to pick something for these, so the label stands alone without
            // the value.
            return Bracketed(label());
        case AddEquip:
            return DescribePiece(value);
        case ConCard:
            return DescribeCard(value);
        case AddCardPower:
            return Bracketed(I18n::GetText("选择卡牌，给予") +
                             CardTexts::TranInfoToStr(static_cast<eCardSpecialPower>(value)));
        case BattlingStartPlayCard:
            return DescribeOpening(value);
        // An effect without a wording is left out of the line. HiddenEventItem ends up here when
        // there is no enemy to describe.
        default:
            return {};
    }
}

}  // namespace

std::string ChoiceText::GetHiddenDesc(const TplNpc& npc) {
    const auto item = TplItem::GetTpl(npc.hiddenCard);
    const int count = HasHiddenReward(npc.hiddenCard) ? kFragmentsOfKnownCard : kFragmentsOfWholeCard;
    // Gives "【name x 20】", or just the count in brackets when the item has no table row.
    return fmt::format("【{}{}】", item ? item->GetName() + " x " : "", count);
}

std::string ChoiceText::GetFightingSelectDesc(const Shared<TplNpc>& npc, const TplMapEvent& event, int index) {
    std::string text;
    for (const auto& [effect, value] : MapEventDealMng::GetEventSelect(event, index)) {
        const auto type = static_cast<eMapEventEffectType>(effect);
        if (type == eMapEventEffectType::OtherEvent) {
            // Assigns instead of appending, so whatever was gathered from earlier pairs is
            // dropped, as it is for a hidden reward. Gold followed by OtherEvent shows only the
            // dots, while a pair that comes after them is still appended.
            text = "......";
        } else if (type == eMapEventEffectType::HiddenEventItem && npc) {
            text = GetHiddenDesc(*npc);
        } else {
            text += DescribeResult(type, value);
        }
    }
    // Empty text is returned uncoloured, so that a caller can still test it for being empty.
    return text.empty() ? text : KTool::ChangeStrColor(text, ColorConst::Damage);
}

}  // namespace selvarn
