#include "client/dreamland/floor/MapEventDealMng.h"

#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/events/SelectEquipUICtr.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

using Finish = MapEventDealMng::Finish;

/// The shops' tickets, and the numbers by which the server is asked for them.
constexpr std::pair<int, int> kTicketRewards[] = {
    {TplItem::shenmiShop, 1}, {TplItem::cardShop, 2}, {TplItem::HeroShop, 3}};

constexpr int kFragmentsOfWholeCard = 20;
constexpr int kFragmentsOfKnownCard = 5;

/// Points of rage, in the energy that the run pays with.
int ToRunEnergy(int points) {
    return DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? points * TplHero::MpIsApPower : points;
}

void ChangeHealth(int percent, int state) {
    auto& team = DreamPlayerMng::Instance();
    const int change = MapEventDealMng::PercentOf(percent, team.numbers.GetMaxHp());
    const bool capped = team.numbers.ChangeCurHp(-change);
    if (!capped) DreamMapMng::Instance().ChangeCurHpWithAnim(change, state);
    team.CheckDead();
}

std::string GiveCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(cardId);
    if (!card) return I18n::GetText("错误：获得一张Id:") + std::to_string(cardId) + I18n::GetText("的卡牌");
    DreamMapMng::Instance().AddCardWithAnim(card);
    return {};
}

int GetTicketReward(int itemId) {
    for (const auto& [ticketId, reward] : kTicketRewards) {
        if (ticketId == itemId) return reward;
    }
    return 0;
}

void GiveTicket(int itemId) {
    DreamPlayerMng::Instance().history.OpRuChangJuan(true);
    KGuideManager::Instance().GetGuideReward(GetTicketReward(itemId));
    DreamMapMng::Instance().AddItemWithAnim(itemId, 1);
}

bool HasHiddenReward(int fragmentsId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    if (player.cards.IsHaveCard(fragmentsId - TplCard::CardItemAdd)) return true;
    const auto found = DreamPlayerMng::Instance().bag.GetAllBag();
    return std::ranges::any_of(found, [&](const auto& goods) { return goods->Tid == fragmentsId; }) ||
           player.bag.GetGoodNum(fragmentsId) >= kFragmentsOfWholeCard;
}

// The pickers' answers belong to the run rather than to the screen that asked, so what is picked is always given.

void OfferCards(bool high, int count, float boost, std::int64_t seed, const Finish& finish) {
    const auto take = [finish](const Shared<CardModel>& card) {
        if (card) DreamMapMng::Instance().AddCardWithAnim(card);
        if (finish) finish("");
    };
    BattleFindCardUICtr::RealShowCardInfo({&DreamMapMng::Instance(), take}, high, seed, count, boost);
}

void OfferEquipment(eEquipmentType sets, int count, std::int64_t seed, const Finish& finish) {
    const auto take = [finish](const Shared<EquipModel>& piece) {
        if (piece) DreamMapMng::Instance().AddEquipWithAnim(piece);
        if (finish) finish("");
    };
    BattleFindCardUICtr::RealShowEquipInfo({&DreamMapMng::Instance(), take}, seed, count, sets);
}

/// For the pickers that do the work themselves, and answer with what they did it to and a text.
template <class Answer>
Answer PassTextOn(const Finish& finish) {
    return {&DreamMapMng::Instance(), [finish](const auto&, const std::string& text) {
                if (finish) finish(text);
            }};
}

void OpenDeck(eCardPageType purpose, const Finish& finish) {
    MapCardsPageUICtr::Open(purpose, PassTextOn<MapCardsPageUICtr::Answer>(finish));
}

std::string Bracketed(const std::string& text) { return "【" + text + "】"; }

std::string Highlighted(std::string_view name) { return KTool::ChangeStrColor(name, ColorConst::GreenLow); }

std::string DescribeCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(cardId);
    if (!card) return {};
    const std::string kind =
        card->GetCardType() == eCardType::XianJin ? I18n::GetText("负面卡牌") : I18n::GetText("武学");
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
    const auto change = [&](int shown) {
        return value == 0 ? "" : Bracketed(label() + (shown > 0 ? "+" : "") + std::to_string(shown));
    };
    switch (type) {
        using enum eMapEventEffectType;
        case CurHp:
            return change(MapEventDealMng::PercentOf(value, DreamPlayerMng::Instance().numbers.GetMaxHp()));
        case MaxHp:
            return change(MapEventDealMng::PercentOf(value, DreamPlayerMng::Instance().numbers.GetStartHp()));
        case Lan:
            return change(ToRunEnergy(value));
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
        default:
            return {};
    }
}

}  // namespace

int MapEventDealMng::PercentOf(int percent, int whole) {
    return KTool::FloatCelling(static_cast<float>(percent) * 0.01f * static_cast<float>(whole));
}

void MapEventDealMng::DealEventEffect(const MapEventSelectData& data, int state, const Finish& finish,
                                      std::int64_t seed, float hight) {
    if (EventTypeIsSpecial(data.EffectType)) {
        DealSpecialEventEffect(data.EffectType, finish, seed, hight);
        return;
    }
    // A copy, because a fatal effect may close the screen that keeps it.
    const Finish done = finish;
    const std::string text = DealEventEffect(data.EffectType, data.EffectIdOrPower, state, seed);
    if (done) done(text);
}

std::string MapEventDealMng::DealEventEffect(eMapEventEffectType type, int power, int state, std::int64_t seed) {
    auto& run = DreamMapMng::Instance();
    auto& team = DreamPlayerMng::Instance();
    const auto change = [&](ePlayerProperty property, int amount) {
        run.ChangePropertyWithAnim(property, amount, state);
    };
    switch (type) {
        using enum eMapEventEffectType;
        case CurHp:
            ChangeHealth(power, state);
            break;
        case MaxHp:
            change(ePlayerProperty::Hp, PercentOf(power, team.numbers.GetStartHp()));
            team.CheckDead();
            break;
        case Lan:
            change(team.heroes.GetIsMpFaction() ? ePlayerProperty::Mp : ePlayerProperty::Ap, ToRunEnergy(power));
            break;
        case HeroAtk:
            change(ePlayerProperty::Atk, power);
            break;
        case HeroDef:
            change(ePlayerProperty::Def, power);
            break;
        case OpFoodPower:
            change(ePlayerProperty::Food, power);
            break;
        case Gold:
            change(ePlayerProperty::Gold, power);
            break;
        case AddFood:
            if (const auto food = MapFoodGenMng::Instance().GetFood(power)) change(ePlayerProperty::Food, food->Power);
            break;
        case AddEquip:
            if (const auto piece = MapEquipGenMng::Instance().SpawnEquip(power, seed)) run.AddEquipWithAnim(piece);
            break;
        case ConCard:
            return GiveCard(power);
        case BattlingStartPlayCard:
            team.effects.SetAutoCard(power);
            break;
        case OneLife:
            run.AddItemWithAnim(TplItem::shiziJia, 1);
            break;
        case ruchangquan:
            GiveTicket(power);
            break;
        case CanEscape:
        case MoreHandCard:
        case SuckBlood:
        case FinshEventGetFood:
        case ShopPrice8:
        case PtrHurt:
        case SkillCdCut:
            team.effects.SetAltarEffect(type);
            return DreamTexts::TraneEventEffectTypeToStr(type);
        default:
            break;
    }
    return {};
}

void MapEventDealMng::DealSpecialEventEffect(eMapEventEffectType type, const Finish& finish, std::int64_t seed,
                                             float hight) {
    const int fewer = static_cast<int>(DreamMapMng::Instance().GetMapAffixValue(MapAffix::kFewerChoices));
    const int cards = SelectCardNum - fewer;
    const int pieces = SelectEquipNum - fewer;
    switch (type) {
        using enum eMapEventEffectType;
        case Find3Card:
            return OfferCards(false, cards, hight, seed, finish);
        case FindHightCard:
            return OfferCards(true, cards, 0, seed, finish);
        case FindCaveCard: {
            const float talent = GamePlayerMng::Instance().talents.GetEventAddOneRange(eMapEventType::Cave);
            return OfferCards(false, talent > 0 ? cards + 1 : cards, talent, seed, finish);
        }
        case FindEquip:
            return OfferEquipment(eEquipmentType::All, pieces, seed, finish);
        case FindFactionEquip:
            return OfferEquipment(eEquipmentType::Faction, pieces, seed, finish);
        case DisCardInfo:
            return OpenDeck(eCardPageType::RemoveCard, finish);
        case UpgradeCardInfo:
            return OpenDeck(eCardPageType::UpgradeLevel, finish);
        case CopyOneCard:
            return OpenDeck(eCardPageType::CopyCard, finish);
        case ChangeCard:
            return OpenDeck(eCardPageType::ChangeCard, finish);
        case UpgradeEquip:
            return SelectEquipUICtr::UpgeadeEquip(true, PassTextOn<SelectEquipUICtr::Callback>(finish));
        default:
            return;
    }
}

void MapEventDealMng::ClaimLostTicket() {
    const auto claim = [](int ticketId, int reward) {
        if (!DreamPlayerMng::Instance().bag.HaveDreamItem(ticketId) || GamePlayerMng::Instance().bag.HaveGood(ticketId))
            return;
        KGuideManager::Instance().GetGuideReward(reward);
    };
    for (const auto& [ticketId, reward] : kTicketRewards) claim(ticketId, reward);
    claim(TplItem::hetongShop, KGuideManager::kHeTongReward);
}

bool MapEventDealMng::EventTypeIsSpecial(eMapEventEffectType type) {
    using enum eMapEventEffectType;
    switch (type) {
        case Find3Card:
        case DisCardInfo:
        case UpgradeCardInfo:
        case UpgradeEquip:
        case CopyOneCard:
        case FindHightCard:
        case FindEquip:
        case ChangeCard:
        case AddCardPower:
        case FindFactionEquip:
        case FindCaveCard:
            return true;
        default:
            return false;
    }
}

const TplMapEvent::Result& MapEventDealMng::GetEventSelect(const TplMapEvent& event, int index) {
    return index == 1 ? event.result1 : index == 2 ? event.result2 : event.result3;
}

std::string MapEventDealMng::GetEventNormalSelectDesc(const TplMapEvent& event, int index) {
    return index == 1 ? event.choice1 : index == 2 ? event.choice2 : event.choice3;
}

std::string MapEventDealMng::GetHiddenDesc(const TplNpc& npc) {
    const auto item = TplItem::GetTpl(npc.hiddenCard);
    const int count = HasHiddenReward(npc.hiddenCard) ? kFragmentsOfKnownCard : kFragmentsOfWholeCard;
    return fmt::format("【{}{}】", item ? item->GetName() + " x " : "", count);
}

std::string MapEventDealMng::GetFightingSelectDesc(const Shared<TplNpc>& npc, const TplMapEvent& event, int index) {
    std::string text;
    for (const auto& [effect, value] : GetEventSelect(event, index)) {
        const auto type = static_cast<eMapEventEffectType>(effect);
        if (type == eMapEventEffectType::OtherEvent) {
            text = "......";
        } else if (type == eMapEventEffectType::HiddenEventItem && npc) {
            text = GetHiddenDesc(*npc);
        } else {
            text += DescribeResult(type, value);
        }
    }
    return text.empty() ? text : KTool::ChangeStrColor(text, ColorConst::Damage);
}

}  // namespace selvarn
