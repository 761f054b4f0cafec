/*
 * Turns the talents of the owned heroes into lookup tables and a few plain numbers, which the
 * getters then only read. `UpdateTalent` empties them all and passes each hero's talent to
 * `AddTalent`, which hands ids that it does not list to `AddFactionTalent`. Values in the tables
 * add up across heroes, while the plain numbers are overwritten. The results therefore stay as
 * they were until `UpdateTalent` runs again after the heroes change.
 */
#include "client/game/player/PlayerTalents.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/player/PlayerHeroes.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/CardEnums.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/cards/TplGeneralCard.h"

namespace selvarn {
namespace {

/// His talent strengthens the plainest attack card.
constexpr int kTrainerHeroId = 53;

/// The ids of the talents that help the whole account.
enum Talent {
    kAttack = 1,
    kRage = 2,
    kInnerEnergy = 3,
    kProvisions = 4,
    kFoodHealth = 5,
    kCaveChoice = 6,
    kAltarChoice = 7,
    kTreasureChoice = 8,
    kBossExp = 9,
    kRepairOre1 = 12,
    kRepairOre2 = 13,
    kRepairOre3 = 14,
    kLevelUpChoice = 15,
    kMysteryShopPrice = 16,
    kDrawPrice = 17,
    kAltarHealth = 18,
    kAltarStrength = 19,
    kAltarProvisions = 20,
    kMoreProvisions = 21,
    kFloorFood = 22,
};

/// The talents that help one faction have its number times this, plus one of the values below.
constexpr int kIdsPerFaction = 100;
enum FactionTalent {
    kFactionAttack = 1,
    kFactionGold = 2,
    kFactionMoreAttack = 3,
    kFactionEnergy = 4,
    kFactionCardRange = 5,
    kFactionCardPrice = 6,
    kFactionDefence = 7,
};

}  // namespace

PlayerTalents::PlayerTalents(const PlayerHeroes& heroes) : heroes(heroes) {}

void PlayerTalents::UpdateTalent() {
    // Everything is reset before adding, as a second run would otherwise count each hero twice and
    // keep the talents of models since replaced.
    dicSelf.Clear();
    cardPriceCut.Clear();
    cardRange.Clear();
    rangeAddOne.Clear();
    altarEffect.Clear();
    bossAddExpNum = shopCutScale = drawCutNum = 0;
    foodAddHp = 0;
    dealWeaponCutNum = {};

    // By id, as on the server, which charges the same prices.
    std::vector<int> ids = heroes.GetHeros().Keys();
    // The order decides the values that are assigned rather than added. If heroes 12 and 40 both
    // have `kBossExp`, hero 40 comes last and his share stays, whatever order the map holds them
    // in.
    std::ranges::sort(ids);
    for (const int id : ids) {
        const Shared<GameHeroModel> hero = heroes.GetHero(id);
        if (hero->GetTalent()) AddTalent(hero->GetTalentId(), hero->GetTalentNum(true), hero->GetTalentNum(false));
    }
    // This bonus is set through a static method of the card table, not kept in this object. It is
    // set to 0 when the hero is not owned, so that an earlier bonus does not linger.
    const Shared<GameHeroModel> trainer = heroes.GetHero(kTrainerHeroId);
    TplGeneralCard::SetPlainAttackBonus(trainer ? trainer->GetTalentNum(true) : 0);
}

void PlayerTalents::AddTalent(int talentId, float first, float second) {
    using Property = ePlayerProperty;
    using Effect = eMapEventEffectType;
    // The cast cuts toward zero, so 2.9 counts as 2. A share such as 0.2 would become 0, which is
    // why the shares and ranges below use `first` itself.
    const int wholeFirst = static_cast<int>(first);
    const int wholeSecond = static_cast<int>(second);
    // Both values go under `All`, which `GetPlayerExtraInfo` adds for whichever faction it is
    // asked about.
    const auto raise = [&](Property byFirst, Property bySecond) {
        OpTalentSlefInfo(eHeroFaction::All, byFirst, wholeFirst);
        OpTalentSlefInfo(eHeroFaction::All, bySecond, wholeSecond);
    };
    const auto raiseAltars = [&](Effect byFirst, Effect bySecond) {
        OpTalentAltarNumInFo(byFirst, wholeFirst);
        OpTalentAltarNumInFo(bySecond, wholeSecond);
    };

    switch (talentId) {
        case kAttack:
            raise(Property::Atk, Property::Hp);
            break;
        case kRage:
            raise(Property::Ap, Property::Hp);
            break;
        case kInnerEnergy:
            raise(Property::Mp, Property::Hp);
            break;
        // Two ids with one effect: heroes with either add to the same gold and food sums.
        case kProvisions:
        case kMoreProvisions:
            raise(Property::Gold, Property::Food);
            break;
        case kFoodHealth:
            // Assigned, not added, so a later hero with this talent replaces the value.
            foodAddHp = wholeFirst;
            break;
        case kCaveChoice:
            OpTalentEventSelectRange(eMapEventType::Cave, first);
            break;
        case kAltarChoice:
            OpTalentEventSelectRange(eMapEventType::Altar, first);
            break;
        case kTreasureChoice:
            OpTalentEventSelectRange(eMapEventType::TreasureBox, first);
            break;
        case kLevelUpChoice:
            OpTalentEventSelectRange(eMapEventType::UserUpgrade, first);
            break;
        case kBossExp:
            bossAddExpNum = first;
            break;
        case kRepairOre1:
        case kRepairOre2:
        case kRepairOre3:
            // Ids 12, 13 and 14 fill entries 0, 1 and 2. The three ids must stay consecutive, and
            // the array must have room for each of them.
            dealWeaponCutNum[talentId - kRepairOre1] = first;
            break;
        case kMysteryShopPrice:
            shopCutScale = first;
            break;
        case kDrawPrice:
            drawCutNum = first;
            break;
        case kAltarHealth:
            OpTalentAltarNumInFo(Effect::MaxHp, wholeFirst);
            break;
        case kAltarStrength:
            raiseAltars(Effect::HeroAtk, Effect::HeroDef);
            break;
        case kAltarProvisions:
            raiseAltars(Effect::Gold, Effect::OpFoodPower);
            break;
        case kFloorFood:
            OpTalentAltarNumInFo(Effect::Lan, wholeFirst);
            break;
        default:
            // Takes the faction ids and also ids that nobody knows, which add nothing there.
            AddFactionTalent(talentId, first, second);
    }
}

void PlayerTalents::AddFactionTalent(int talentId, float first, float second) {
    using Property = ePlayerProperty;
    // The id splits into faction and effect: 305 gives faction 3 and effect 5,
    // `kFactionCardRange`.
    const auto faction = static_cast<eHeroFaction>(talentId / kIdsPerFaction);
    // Drops ids whose quotient is no faction from `HaoXia` to `QiZong`, so no sums are stored
    // under a meaningless key. The comparison relies on those factions having consecutive values.
    if (faction < eHeroFaction::HaoXia || faction > eHeroFaction::QiZong) return;
    const int wholeFirst = static_cast<int>(first);
    const auto raiseWithHealth = [&](Property property) {
        OpTalentSlefInfo(faction, property, wholeFirst);
        OpTalentSlefInfo(faction, Property::Hp, static_cast<int>(second));
    };

    // There is no default: a remainder without a case leaves the sums unchanged.
    switch (talentId % kIdsPerFaction) {
        case kFactionAttack:
        case kFactionMoreAttack:
            raiseWithHealth(Property::Atk);
            break;
        case kFactionGold:
            raiseWithHealth(Property::Gold);
            break;
        case kFactionEnergy:
            // `QiZong` is the one faction whose energy talent raises `Mp`; for the others it
            // raises `Ap`.
            raiseWithHealth(faction == eHeroFaction::QiZong ? Property::Mp : Property::Ap);
            break;
        case kFactionCardRange:
            OpTalentCardRange(faction, first);
            break;
        case kFactionCardPrice:
            // Discounts are kept by the card's faction, not the hero's, because `GetCardRealPrice`
            // looks them up with `GetFaction` of the card. The two enums are separate types, hence
            // the conversion.
            OpTalentCardPrice(KTool::TranFaction(faction), wholeFirst);
            break;
        case kFactionDefence:
            OpTalentSlefInfo(faction, Property::Def, wholeFirst);
            break;
    }
}

void PlayerTalents::OpTalentSlefInfo(eHeroFaction faction, ePlayerProperty property, int value) {
    dicSelf[faction][property] += value;
}

void PlayerTalents::OpTalentCardPrice(eCardFaction faction, int value) { cardPriceCut[faction] += value; }

void PlayerTalents::OpTalentCardRange(eHeroFaction faction, float value) { cardRange[faction] += value; }

void PlayerTalents::OpTalentEventSelectRange(eMapEventType type, float value) { rangeAddOne[type] += value; }

void PlayerTalents::OpTalentAltarNumInFo(eMapEventEffectType type, int value) { altarEffect[type] += value; }

int PlayerTalents::GetPlayerExtraInfo(eHeroFaction faction, ePlayerProperty property) const {
    const auto bonusOf = [&](eHeroFaction owner) {
        // `Find` is used because a const lookup must not create an entry; a faction without
        // bonuses gives 0.
        const auto* bonuses = dicSelf.Find(owner);
        return bonuses ? bonuses->GetOr(property) : 0;
    };
    // With 10 for the faction and 5 for all, the answer is 15.
    return bonusOf(faction) + bonusOf(eHeroFaction::All);
}

int PlayerTalents::GetTalentSelfInfo(eHeroFaction faction, ePlayerProperty property) const {
    return GetPlayerExtraInfo(faction, property);
}

int PlayerTalents::GetCardRealPrice(const Shared<JsonCardModel>& card, int price) const {
    // The discount is an amount, not a percentage: a price of 50 with a cut of 8 gives 42. The
    // card must not be null, and the result is not held at 0.
    return price - cardPriceCut.GetOr(card->GetFaction());
}

float PlayerTalents::GetCardExtraRange(eHeroFaction faction) const { return cardRange.GetOr(faction); }

float PlayerTalents::GetEventAddOneRange(eMapEventType type) const { return rangeAddOne.GetOr(type); }

int PlayerTalents::GetAltarEffectNum(eMapEventEffectType type) const { return altarEffect.GetOr(type); }

}  // namespace selvarn
