/*
 * Rates cards, effects, prices and cells by the present state of the team, on a scale where a coin
 * gained is worth 1 and more is better. `OfChoice` adds up the effects of an encounter's choice
 * and takes off its prices, and an empty result means that the team cannot pay. `ChooseCell` finds
 * the way to the boss first, then looks for a cell worth a detour.
 */
#include "tools/driver/player/Judgement.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/CardTexts.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/tables/dreamland/TplMapEvent.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;
using Kind = eMapEventType;
using State = eMapEventState;

/// Below this share of its health the team looks for a doctor, and picks no fight that it can avoid.
constexpr float kHurt = 0.5f;
/// Coins are for spending: a price weighs less than the same sum as a gain.
constexpr float kPriceWeight = 0.4f;
/// A deck of more cards than this gains nothing from another common one.
constexpr int kFullDeck = 18;
constexpr int kShortOfFood = 5;
/// The coins with which a second look at the merchant's goods, or at the doctor, is of use.
constexpr int kWorthReturning = 50;

const DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }

float GetHealthShare() {
    return static_cast<float>(Team().numbers.GetCurHp()) / static_cast<float>(Team().numbers.GetMaxHp());
}

// The weight depends on the stock before the change: 3 food are worth 42 with 4 in the bag, but 18
// with 5.
float OfFood(int food) { return static_cast<float>(food) * (Team().supplies.GetFood() < kShortOfFood ? 14.f : 6.f); }

/// Health that is not missing cannot be gained, and the less there is the more it counts.
float OfHealth(int percent) {
    constexpr float kDeadly = -1000;
    const float left = GetHealthShare() * 100;
    const float change = std::min(static_cast<float>(percent), 100 - left);
    // Checked before the weighting, so a deadly loss outweighs ordinary gains. At 40% health a
    // loss of 30 rates -90, while a loss of 40 rates -1000.
    if (left + change <= 0) return kDeadly;
    return change * (GetHealthShare() < kHurt ? 3.f : 1.f);
}

float OfNewCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().GetCard(cardId);
    if (!card) return 0;
    // In a deck of 19 or more, a card of the lowest quality with damage drops from 24 to -1, so
    // leaving it is better.
    return Judgement::OfCard(*card) - (std::ssize(Team().deck.GetAllCards()) > kFullDeck ? 25.f : 0.f);
}

/// A story is worth following, unless it leads a hurt team into a fight.
float OfSequel(int eventId) {
    const Shared<TplMapEvent> next = TplMapEvent::GetTpl(eventId);
    // A battle asks for more health here than `kHurt` does, and a sequel that is not found counts
    // as peaceful.
    return next && next->isBattle != 0 && GetHealthShare() < 0.8f ? -20.f : 25.f;
}

bool IsDone(const MapItemData& cell) {
    return cell.EventData->State == State::FinishSusNoClick || cell.EventData->State == State::FinishSusCanClick;
}

/// The cells that are still to be passed, from the boss backwards along the map's lines.
std::vector<Shared<MapItemData>> FindWayToBoss() {
    const DreamMapMng& run = DreamMapMng::Instance();
    std::vector<Shared<MapItemData>> way;
    for (Shared<MapItemData> cell = run.GetFloor().GetEndPointData(); cell && !IsDone(*cell);) {
        // Moving the cell out leaves null behind, so the walk ends when no neighbour is nearer to
        // the start.
        way.push_back(std::exchange(cell, nullptr));
        // An open cell can be entered now, so it ends the list, and `ChooseCell` takes its next
        // step from the back.
        if (way.back()->EventData->State == State::Opened) break;
        for (const auto& [direction, pos] : way.back()->GetRealNeighbours()) {
            // The distance must fall with each step, which keeps the walk from going in circles.
            if (run.GetFloor().GetMapItemData(pos)->Distance < way.back()->Distance)
                cell = run.GetFloor().GetMapItemData(pos);
        }
    }
    return way;
}

bool IsWorthReturning(const MapEventData& event) {
    // With too few coins neither the doctor nor the merchant is worth the walk.
    if (Team().supplies.GetGold() < kWorthReturning) return false;
    if (event.Type == Kind::Hospital) return GetHealthShare() < 0.7f;
    return event.Type == Kind::BusinessPeople && Team().supplies.GetFood() < kShortOfFood;
}

/// Of an open cell. What is safe comes before a fight, and a weak enemy before a strong one.
float OfVisit(const MapEventData& event) {
    // Nothing tells what a cell of the unlit tomb holds.
    if (!Team().history.GetBonfire() && event.Type != Kind::Bonfire && event.Type != Kind::Boss) return 20;
    switch (event.Type) {
        case Kind::Boss:
            return 0;
        case Kind::Fighting:
        case Kind::RangeHero: {
            // Each level of the enemy above the team costs 8: two levels up rate 9, or 4 for a
            // `RangeHero`. From four levels up the result is negative and loses even to the boss's
            // 0.
            const int lead = event.BattleInfo->level - Team().numbers.GetLevel();
            if (GetHealthShare() < kHurt) return 0;
            return static_cast<float>(25 - 8 * std::max(lead, 0) - (event.Type == Kind::RangeHero ? 5 : 0));
        }
        case Kind::Drug:
        case Kind::Ore:
        case Kind::Tent:
            return 10;
        default:
            return 40;
    }
}

}  // namespace

float Judgement::OfCard(const JsonCardModel& card) {
    if (card.GetCardType() == eCardType::XianJin) return -40;
    // Quality counts most: quality 3 with damage and a level gives 60 + 4 + 10 = 74. Qualities
    // below 1 are rated as 1.
    return static_cast<float>(20 * std::max(ToInt(card.GetQuality()), 1) + (card.HaveDamage() ? 4 : 0) +
                              (card.GetHaveLevel() ? 10 : 0));
}

float Judgement::OfPlaying(const Shared<JsonCardModel>& card) {
    constexpr float kFree = 100;
    /// What a card without numbers on its face is taken to do, in points of damage.
    constexpr float kUnknown = 6;
    const Ref<BattleActorCtr> side = DreamBattleMng::Instance().Left();
    const int cost = card->GetUseValueHaveActor(side, card->IsQiZong());
    // Also keeps the division at the end from a cost of zero.
    if (cost <= 0) return kFree;

    const auto numbers = CardTexts::GetLeftInfo(card, side);
    const auto get = [&](eCardRightType kind) {
        const std::vector<int>* values = numbers.Find(kind);
        return values && !values->empty() ? static_cast<float>(values->front()) : 0;
    };
    const float damage = get(eCardRightType::damage);
    const Ref<BattleActorCtr> enemy = DreamBattleMng::Instance().Right();
    // A card that finishes the enemy, shield included, ranks with the free ones whatever it costs.
    if (damage >= static_cast<float>(enemy->Health().GetCurHp() + enemy->Health().GetExtraHp())) return kFree;

    // Healing beyond the missing health is not counted.
    const float healing =
        std::min(get(eCardRightType::addHp), static_cast<float>(side->Health().GetMaxHp() - side->Health().GetCurHp()));
    // 12 damage and 5 extra health for a cost of 2 give (12 + 4) / 2 = 8.
    const float gain = numbers.IsEmpty() ? kUnknown : damage + healing + 0.8f * get(eCardRightType::addExtraHp);
    return gain / static_cast<float>(cost);
}

float Judgement::OfEffect(eMapEventEffectType effect, int value) {
    const auto amount = static_cast<float>(value);
    switch (effect) {
        using enum eMapEventEffectType;
        case None:
        case Kuaguoqu:
        case Youguoqu:
        case Raoguoqu:
            return 0;
        case Gold:
            return amount;
        case OpFoodPower:
            return OfFood(value);
        case AddFood:
            // The value is the id of a food here, not an amount, so its power is looked up first.
            return OfFood(MapFoodGenMng::Instance().GetFood(value)->Power);
        case foodDouble:
            // The added 1 keeps the rating above zero when there is no food to double.
            return OfFood(Team().supplies.GetFood()) + 1;
        case CurHp:
            return OfHealth(value);
        case MaxHp:
            return 4 * amount;
        case Lan:
            return 120 * amount;
        case HeroAtk:
            return 70 * amount;
        case HeroDef:
            return 55 * amount;
        case ConCard:
            return OfNewCard(value);
        case AddEquip:
        case FindEquip:
        case FindFactionEquip:
        case FindHightCard:
        case OneLife:
        case MoreHandCard:
        case SuckBlood:
            return 50;
        case UpgradeCardInfo:
            // With nothing to upgrade the rating is just below 0, so that doing nothing wins.
            return Team().deck.HaveNoUpgradeCard() ? 35.f : -1.f;
        case UpgradeEquip:
            return Team().equipment.GetUpgradable().empty() ? -1.f : 30.f;
        case DisEquip:
            return -40;
        case OtherEvent:
            return OfSequel(value);
        case TentSure:
        case RangeGold:
        case ruchangquan:
            return 5;
        default:
            return 25;
    }
}

std::optional<float> Judgement::OfPrice(eMapEventUseType currency, int price) {
    if (currency == eMapEventUseType::Food)
        return Team().supplies.EnoughFood(price) ? std::optional(OfFood(price)) : std::nullopt;
    // A price of 50 coins weighs 20, while gaining 50 counts in full.
    return Team().supplies.EnoughGold(price) ? std::optional(kPriceWeight * static_cast<float>(price)) : std::nullopt;
}

std::optional<float> Judgement::OfChoice(const TplMapEvent& encounter, int choice) {
    float worth = 0;
    for (const auto& [code, value] : MapEventDealMng::GetEventSelect(encounter, choice)) {
        const auto effect = static_cast<Effect>(code);
        // Only negative coins and food are prices. Other negative values, such as lost health, go
        // to `OfEffect`, which rates them as they are.
        if (value >= 0 || (effect != Effect::Gold && effect != Effect::OpFoodPower)) {
            worth += OfEffect(effect, value);
            continue;
        }
        const auto cost = OfPrice(effect == Effect::Gold ? eMapEventUseType::Gold : eMapEventUseType::Food, -value);
        // One price that cannot be paid rules out the whole choice, whatever else it brings.
        if (!cost) return std::nullopt;
        worth -= *cost;
    }
    return worth;
}

MapItemPos Judgement::ChooseCell(bool mayReturn) {
    const DreamMapMng& run = DreamMapMng::Instance();
    const std::vector<Shared<MapItemData>> way = FindWayToBoss();
    // Once the end cell is done there is no way left to walk, and the answer is that cell.
    if (way.empty()) return run.GetFloor().GetEndPointData()->Pos;

    // Six cells at 2 food each need 12, so a detour is allowed from 13 on.
    const bool hasFoodToSpare = Team().supplies.GetFood() > std::ssize(way) * Team().supplies.GetCutFood();
    MapItemPos best = way.back()->Pos;
    // Starts from the next cell on the way and from at least 0, so a detour must be strictly
    // better than both.
    float most = std::max(OfVisit(*way.back()->EventData), 0.f);
    for (const auto& [pos, cell] : run.GetFloor().GetMapInfo()) {
        if (!cell->Valid || !cell->EventData) continue;
        const MapEventData& event = *cell->EventData;
        // Returns at once and before the food is considered, so the first cell worth returning to
        // wins over any open one.
        if (mayReturn && event.State == State::FinishSusCanClick && IsWorthReturning(event)) return pos;
        if (!hasFoodToSpare || event.State != State::Opened || OfVisit(event) <= most) continue;
        best = pos;
        most = OfVisit(event);
    }
    return best;
}

}  // namespace selvarn
