// The pass that offers a timing to a side, and the side's buffs, formations and summons.

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/DreamBuff.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/battle/triggers/buffs/Debuffs.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/dreamland/TplDreamland.h"

namespace selvarn {
namespace {

// Self and Other change places when the opponent looks at the same event; another source means the
// same to both and passes unchanged.
eActorType SeenFromOtherSide(eActorType source) {
    if (source == eActorType::Self) return eActorType::Other;
    return source == eActorType::Other ? eActorType::Self : source;
}

/// The status that stands for the rule of the run's dreamland.
eDreamBuffType GetClimate() {
    switch (DreamMapMng::Instance().GetDreamId()) {
        case TplDreamland::HuaShan:
            return eDreamBuffType::HuaShan;
        case TplDreamland::DaMo:
            return eDreamBuffType::DaMo;
        case TplDreamland::BingHuoDao:
            // This land shows its status only while the party has extra stacks, the same number
            // that ExtraBuffTiming adds to fire and ice.
            return DreamPlayerMng::Instance().GetExtraBuffStack() >= 1 ? eDreamBuffType::BingHuoDao
                                                                       : eDreamBuffType::None;
        case TplDreamland::ZhuLin:
            return eDreamBuffType::ZhuLin;
        default:
            return eDreamBuffType::None;
    }
}

}  // namespace

Ref<BattleActorCtr> BattleActorCtr::GetOpponent() { return DreamBattleMng::Instance().GetAnotherCtr(this); }

// Asks this side's listeners in a fixed order: triggerCtr, set bonuses, skills, hand, extra
// stacks. The opponent then goes through the same pass with the source turned round. The calls
// nest, so whatever a listener fires runs to its end before the next listener is asked, and state
// read before a Trigger may be out of date after it.
void BattleActorCtr::Trigger(eTimingType timing, eActorType source, const Value& info, bool bothSides,
                             const TriggerChain& chain) {
    triggerCtr->TriggerInfo(timing, source, info, chain);
    SuitEffectTrigger(timing, source, info, chain);
    SkillTimming(timing, source, info, chain);
    HandListTiming(timing, source, info);
    ExtraBuffTiming(timing, source, info, {});
    if (!bothSides) return;
    // `bothSides` goes on as false; with true the two sides would hand the timing back and forth
    // without end. A missing opponent simply ends the pass.
    if (const auto opponent = GetOpponent()) opponent->Trigger(timing, SeenFromOtherSide(source), info, false, chain);
}

// Empty for a side that has no set bonuses, like SkillTimming below for skills; LeftBAC overrides
// both.
void BattleActorCtr::SuitEffectTrigger(eTimingType, eActorType, const Value&, const TriggerChain&) {}

void BattleActorCtr::SkillTimming(eTimingType, eActorType, const Value&, const TriggerChain&) {}

void BattleActorCtr::HandListTiming(eTimingType timing, eActorType source, const Value& info) {
    // Backwards and by index, because a card that plays itself changes the hand.
    for (int i = GetListHandCount() - 1; i >= 0; --i) {
        const Shared<JsonCardModel> card = GetHandCardByIndex(i);
        const Shared<TplGeneralCard> script = card ? card->Gen() : nullptr;
        // The target is compared with the source as this side sees it, so a card that watches
        // Other reacts when the opponent's Trigger passes the event across. A null card or script
        // is passed over, as the hand may have changed since the loop began.
        if (!script || script->timing != timing || script->timingTarget != source) continue;
        // The card is told of the timing even while its own powers are running; only a second play
        // is held back below.
        card->TimingCard(info);

        // A card stays in the hand while its powers run, and those may fire the very timing that it watches.
        if (card->isPlaying || !card->HaveSpeicalEffect(eTriggerCondition::HandPassive)) continue;
        card->isPlaying = true;
        // kUnrecordedPlay asks for a play that costs no energy and stays out of the records.
        // `card` is a shared pointer held by this loop, so the flag can still be cleared after the
        // play has taken the card out of the hand.
        DreamBattleMng::Instance().PlayCardOnData(this, card, nullptr, kUnrecordedPlay, true, false);
        card->isPlaying = false;
    }
}

// Raises a fire or ice buff that this side has just got by the party's extra stacks: 2 stacks with
// an extra of 3 become 5. Only the source Self counts, so when both sides are offered the same
// GetBuff the buff grows once.
void BattleActorCtr::ExtraBuffTiming(eTimingType timing, eActorType source, const Value& info,
                                     const TriggerChain& chain) {
    if (timing != eTimingType::GetBuff || source != eActorType::Self) return;
    const int stacks = DreamPlayerMng::Instance().GetExtraBuffStack();
    if (stacks <= 0 || !TriggerInfo::HaveTrigger(chain, TriggerInfo::kExtraStacks, 1)) return;
    const Shared<Buff> buff = TimingInfo::BuffOf(info);
    if (buff && (buff->GetBuffType() == TplBuff::fireType || buff->GetBuffType() == TplBuff::iceType)) {
        buff->AddStack(stacks);
    }
}

// The immunities are tested before triggerCtr hears of the buff, so a refused fire or ice is
// dropped whole. The caller is not told, and must not assume that the buff is there afterwards.
void BattleActorCtr::AddBuff(const Shared<Buff>& buff, const TriggerChain& chain) {
    if (buff->GetBuffType() == TplBuff::fireType && HaveSpecialEffect(eBattleSpecialType::NoFire)) return;
    if (buff->GetBuffType() == TplBuff::iceType && HaveSpecialEffect(eBattleSpecialType::NoIce)) return;
    triggerCtr->AddBuff(buff, chain);
}

void BattleActorCtr::RemoveBuff(const Shared<Buff>& buff) { triggerCtr->RemoveBuff(buff); }

bool BattleActorCtr::RemoveBuffByType(int type, int stack) { return triggerCtr->RemoveBuff(type, stack); }

void BattleActorCtr::ClearBuffInfo() { triggerCtr->ClearInfo(); }

void BattleActorCtr::DealBuff(int type, int count) { triggerCtr->DealBuff(type, count); }

// GetBuffs returns a vector of its own, so a poison that leaves the side during DelBuff does not
// upset the loop. The cast relies on buffs of drugType being Buff9 objects. DealCardEffect calls
// this with 1 between a card's armour and its other powers.
void BattleActorCtr::DealDrugBuff(int num, const Shared<DealPowerResultModel>& result) {
    for (const Shared<Buff>& poison : GetBuffs(TplBuff::drugType)) poison.As<Buff9>()->DelBuff(num, result);
}

// Not const, unlike the reads below it, and the mode goes on as given: GetAtk asks with kPeek,
// PlayCard asks for a cancel with kUse.
float BattleActorCtr::GetBuffNowValue(int buffType, int mode) { return triggerCtr->GetBuffNowValue(buffType, mode); }

int BattleActorCtr::GetBuffStack(int buffType) const { return triggerCtr->GetBuffStack(buffType); }

bool BattleActorCtr::IsHaveBuff(int buffType) const { return triggerCtr->IsHaveBuff(buffType); }

std::vector<Shared<Buff>> BattleActorCtr::GetBuffs(int buffType) const { return triggerCtr->GetBuffs(buffType); }

// Builds a list for showing. The player's side gets the statuses of the run first and the real
// buffs after them; an enemy gets the real ones alone. The statuses are new objects on each call
// and are not put into triggerCtr, so GetBuffs does not find them, and two calls cannot be
// compared by pointer.
std::vector<Shared<Buff>> BattleActorCtr::GetBuffAddSpecial(bool haveAffix) const {
    std::vector<Shared<Buff>> shown;
    if (IsUser()) {
        const auto show = [&](eDreamBuffType status) { shown.push_back(MakeShared<DreamBuff>(status)); };
        if (haveAffix && DreamMapMng::Instance().GetAffixes().HaveMapAffix()) show(eDreamBuffType::Affix);
        if (const eDreamBuffType climate = GetClimate(); climate != eDreamBuffType::None) show(climate);
        if (DreamPlayerMng::Instance().GetFoodState() != 0) show(eDreamBuffType::FoodZero);
    }
    // The loop walks a temporary vector, so moving the pointers out of it takes nothing away from
    // triggerCtr.
    for (Shared<Buff>& buff : GetBuffs(BACTriggerCtr::kAnyBuff)) shown.push_back(std::move(buff));
    return shown;
}

// Formations and summons are kept in triggerCtr, and this side holds no copy of them. A count is
// therefore true at the moment of the call and may change with the next Trigger.
int BattleActorCtr::GetZhenFaCount() const { return static_cast<int>(triggerCtr->GetAllZhenFa().size()); }

std::vector<Shared<BattleZhenFaCtr>> BattleActorCtr::GetZhenFa() const { return triggerCtr->GetNewAllZhenFa(); }

void BattleActorCtr::AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num) {
    triggerCtr->AddZhenFa(card, formation, num);
}

void BattleActorCtr::RangeCopyZhenFa(int num) { triggerCtr->RangeCopyZhenFa(num); }

void BattleActorCtr::CopyAllZhenFa() { triggerCtr->CopyAllZhenFa(); }

void BattleActorCtr::RangeKillZhenFa() { triggerCtr->RangeKillZhenFa(); }

// Names the formation by its object and not by its place, so the call still means the same one
// after others have come or gone.
bool BattleActorCtr::RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation) {
    return triggerCtr->RemoveZhenFa(formation);
}

// Counted from the list that GetPets returns, so the two cannot disagree.
int BattleActorCtr::GetPetCount() const { return static_cast<int>(GetPets().size()); }

std::vector<int> BattleActorCtr::GetPets() const { return triggerCtr->getPetList(); }

void BattleActorCtr::RemovePet(int index, int id) { triggerCtr->RemovePet(index, id); }

void BattleActorCtr::RangeKillPet() { triggerCtr->RangeKillPet(); }

void BattleActorCtr::PetAddRound(int count) { triggerCtr->PetAddRound(count); }

std::vector<Shared<IOtherCard>> BattleActorCtr::GetTriggerIds() const { return triggerCtr->GetTriggerIds(); }

}  // namespace selvarn
