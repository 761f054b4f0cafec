/*
 * Turns the kind and number of an event's option into changes of the run. One switch sends numeric
 * gains through the run's `RunGains`, health through a helper that also checks for death, and
 * lasting effects into the team's own state. The text that comes back is empty unless a card could
 * not be made or a lasting effect has a description to show. Tickets also involve the server: it
 * is asked for one when the ticket is given, and can be asked again later from what the two bags
 * hold.
 */
#include "client/dreamland/floor/MapEventDealMng.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

/// The shops' tickets, and the numbers by which the server is asked for them.
constexpr std::pair<int, int> kTicketRewards[] = {
    {TplItem::shenmiShop, 1}, {TplItem::cardShop, 2}, {TplItem::HeroShop, 3}};

// The percentage is of the maximum health, not of what is left. `ChangeCurHp` takes the change
// with its sign reversed, while the gains take it as it is: 30 percent of 85 becomes 26, passed as
// -26 and then shown as 26.
void ChangeHealth(int percent, GainStyle style) {
    auto& team = DreamPlayerMng::Instance();
    const int change = MapEventDealMng::PercentOf(percent, team.numbers.GetMaxHp());
    const bool capped = team.numbers.ChangeCurHp(-change);
    // When `ChangeCurHp` returns true, the gains are not told of the change at all.
    if (!capped) DreamMapMng::Instance().GetGains().ChangeCurHpWithAnim(change, style);
    team.CheckDead();
}

// An empty text means that the card was handed over. For an id that spawns nothing, the text is an
// error message with that id.
std::string GiveCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(cardId);
    if (!card) return I18n::GetText("错误：获得一张Id:") + std::to_string(cardId) + I18n::GetText("的卡牌");
    DreamMapMng::Instance().GetGains().AddCardWithAnim(card);
    return {};
}

// Gives 0 for an item that is not in the table, and `GiveTicket` passes that number on unchanged.
int GetTicketReward(int itemId) {
    for (const auto& [ticketId, reward] : kTicketRewards) {
        if (ticketId == itemId) return reward;
    }
    return 0;
}

void GiveTicket(int itemId) {
    DreamPlayerMng::Instance().history.OpRuChangJuan(true);
    KGuideManager::Instance().GetGuideReward(GetTicketReward(itemId));
    DreamMapMng::Instance().GetGains().AddItemWithAnim(itemId, 1);
}

}  // namespace

int MapEventDealMng::PercentOf(int percent, int whole) {
    return KTool::FloatCelling(static_cast<float>(percent) * 0.01f * static_cast<float>(whole));
}

int MapEventDealMng::ToRunEnergy(int points) {
    return DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? points * TplHero::MpIsApPower : points;
}

// What `power` means depends on the kind: a percentage, an amount, or the id of a food, card,
// piece of equipment or ticket. `seed` matters only to equipment.
std::string MapEventDealMng::DealEventEffect(eMapEventEffectType type, int power, GainStyle style, std::int64_t seed) {
    RunGains& gains = DreamMapMng::Instance().GetGains();
    auto& team = DreamPlayerMng::Instance();
    const auto change = [&](ePlayerProperty property, int amount) {
        gains.ChangePropertyWithAnim(property, amount, style);
    };
    switch (type) {
        using enum eMapEventEffectType;
        case CurHp:
            ChangeHealth(power, style);
            break;
        case MaxHp:
            // Measured against the starting health, so repeated gains do not compound: 10 percent
            // of a start of 80 adds 8 each time, however high the maximum has grown.
            change(ePlayerProperty::Hp, PercentOf(power, team.numbers.GetStartHp()));
            team.CheckDead();
            break;
        case Lan:
            // The property and the conversion both depend on `GetIsMpFaction`, and must agree:
            // points are multiplied by `MpIsApPower` only when they go to `Mp`.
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
            // Here `power` is an item id, and the gain is that food's own amount: id 8 adds 5. An
            // unknown id changes nothing.
            if (const auto food = MapFoodGenMng::Instance().GetFood(power)) change(ePlayerProperty::Food, food->Power);
            break;
        case AddEquip:
            if (const auto piece = MapEquipGenMng::Instance().SpawnEquip(power, seed)) gains.AddEquipWithAnim(piece);
            break;
        case ConCard:
            return GiveCard(power);
        case BattlingStartPlayCard:
            team.effects.SetAutoCard(power);
            break;
        case OneLife:
            // Gives exactly one, whatever `power` says.
            gains.AddItemWithAnim(TplItem::shiziJia, 1);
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
            // These kinds are only switched on, without their `power`. Their description goes back
            // to the caller to be shown.
            team.effects.SetAltarEffect(type);
            return DreamTexts::TraneEventEffectTypeToStr(type);
        // Kinds that need a pick first end here too, without any change and with an empty text.
        default:
            break;
    }
    return {};
}

void MapEventDealMng::ClaimLostTicket() {
    const auto claim = [](int ticketId, int reward) {
        // Both conditions matter: without the first the server would be asked for tickets that the
        // run never found, and without the second for ones that the account already has.
        if (!DreamPlayerMng::Instance().bag.HaveDreamItem(ticketId) || GamePlayerMng::Instance().bag.HaveGood(ticketId))
            return;
        KGuideManager::Instance().GetGuideReward(reward);
    };
    for (const auto& [ticketId, reward] : kTicketRewards) claim(ticketId, reward);
    // This ticket is not in the table, so `GetTicketReward` does not know its number.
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

}  // namespace selvarn
