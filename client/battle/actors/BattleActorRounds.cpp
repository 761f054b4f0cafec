// The start and end of a side's round, its energy, and the records of what it has played.

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/HeroEnums.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

/// The hand of an extra round is this much smaller.
constexpr int kExtraRoundPenalty = 2;

// The cap comes before the floor and holds in both cases. With a cap of 10, 8 + 5 gives 10; 1 - 3
// gives -2 with `canLessZero` and 0 without.
int ChangedEnergy(int energy, int change, bool canLessZero) {
    const int capped = std::min(energy + change, DreamPlayerMng::LanMaxValue);
    return canLessZero ? capped : std::max(capped, 0);
}

// Uses find, because operator[] would add an entry and does not work on a const map. An area
// without plays gives the one static empty list, so the returned reference stays valid.
const std::vector<int>& GetPlays(const std::map<ePowerArea, std::vector<int>>& records, ePowerArea area) {
    static const std::vector<int> kNoPlays;
    const auto found = records.find(area);
    return found == records.end() ? kNoPlays : found->second;
}

}  // namespace

bool BattleActorCtr::StartRound(bool clear) {
    model->curRoundAttackDamage = 0;
    model->curRoundUsePower = 0;
    // The sides clear the damage they took at different moments, the enemy here and the player in
    // EndRound. The player's count thus spans the enemy's round and the player's own round after
    // it.
    if (!IsUser()) model->curRoundGetDamage = 0;
    triggerCtr->RemoveFanZhi();

    // The armour and the stun are both read before the RoundStart timing, which may change them.
    // The cut and the stun check below need the old values.
    const int oldArmour = GetExtraHp();
    const bool wasStunned = HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    Trigger(eTimingType::RoundStart, eActorType::Self, TimingInfo::RoundStart(oldArmour, clear), true);
    // Only the old armour goes: what the timing has brought stays.
    if (clear) CutExtraHp(oldArmour, false);
    // With 5 old armour and 3 gained in the timing, 3 are left after the cut and nothing breaks.
    // With nothing gained it falls to 0 and ExtraHpZero is fired. A side that began the round
    // without armour does not report it here.
    if (oldArmour >= 1 && GetExtraHp() == 0) {
        PlayFigureEffect(eBuffType::pojia);
        Trigger(eTimingType::ExtraHpZero, eActorType::Self, {}, true);
    }

    GetNode()->MoveToFront();
    GuideUpdate();
    StartRoundAdd();

    // An enemy that was stunned only now has already begun to act, and stops when that attack is over.
    const bool isStunned = HaveSpecialEffect(eBattleSpecialType::EndRoundNow);
    if (isStunned && (wasStunned || IsUser())) EndRoundNow();
    // Also true for an enemy whose round is still running because the stun is new; AttackEnd then
    // ends that round through CheckEndRoundNow.
    return isStunned;
}

// A place for a side's own work at the start of its round. It runs after the armour is settled and
// before StartRound reads the stun again.
void BattleActorCtr::StartRoundAdd() {}

// Drops the stun and the free play and empties this round's records before RoundEndFont, and
// refills energy and hand after it. Listeners to that timing therefore see the old hand and
// energy, but play records that are already empty.
void BattleActorCtr::EndRound(bool isExtraRound) {
    if (const auto figure = GetFirstOne()) figure->StopStunAnim();
    OpSpecialEffect(eBattleSpecialType::EndRoundNow, true);
    OpSpecialEffect(eBattleSpecialType::NextNoUse, true);
    dicNormalPlayCards[ePowerArea::Cur].clear();
    dicSpecialPlayCards[ePowerArea::Cur].clear();
    cards->ClearCounts();
    if (IsUser()) model->curRoundGetDamage = 0;
    Trigger(eTimingType::RoundEndFont, eActorType::Self, {}, true);

    if (!GetIsMpFaction()) RefillAp();

    // The sum may be negative: no addHandCount, one extra card and an extra round give -1, and
    // RenewHand then gets 0.
    const int nextHand = model->addHandCount + GetExtraCardNum() - (isExtraRound ? kExtraRoundPenalty : 0);
    cards->RenewHand(std::max(nextHand, 0));
    preCardModel = nullptr;
}

void BattleActorCtr::RefillAp() {
    // Rage left over is lost, but a debt is paid from the refill.
    const int left = model->CurAp;
    // With a MaxAp of 3 and 1 left, the change is +2, plus what suit62Deal returns for the
    // leftover. From -2 the full 3 lead to 1. From -5 they would lead to -2, but this call stops
    // at 0, so the rest of such a debt is forgiven.
    OpCurAp(left >= 1 ? model->MaxAp - left + BattleSuitEffectCtr::suit62Deal(IsUser(), left) : model->MaxAp, false);
}

// Tells the caller whether it ended the round, so AttackEnd runs one of the two endings and not
// both.
bool BattleActorCtr::CheckEndRoundNow() {
    if (!HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return false;
    EndRoundNow();
    return true;
}

void BattleActorCtr::EndRoundNow() {}

void BattleActorCtr::AttackEnd() {
    if (!CheckEndRoundNow()) NormalAttackEnd();
}

void BattleActorCtr::NormalAttackEnd() {}

// Decides which energy the side lives on: Mp for QiZong, CurAp for the others. Without a model the
// answer is false.
bool BattleActorCtr::GetIsMpFaction() const { return model && model->faction == eHeroFaction::QiZong; }

int BattleActorCtr::GetLan() const { return GetIsMpFaction() ? model->Mp : model->CurAp; }

void BattleActorCtr::OpLan(int value, bool canLessZero) {
    if (GetIsMpFaction()) {
        OpMp(value, canLessZero);
    } else {
        OpCurAp(value, canLessZero);
    }
    // Read after the change, so the timing is fired when the energy stands at exactly 0; a debt of
    // -1 does not fire it.
    if (GetLan() == 0) Trigger(eTimingType::LanZero, eActorType::Self, {}, true);
}

// Both gain timings are fired whichever energy grew, its own kind first, so a listener to either
// one hears of it. They carry the value asked for, not the part that fitted under the cap. A loss
// fires neither.
void BattleActorCtr::OpCurAp(int value, bool canLessZero) {
    if (value == 0) return;
    model->CurAp = ChangedEnergy(model->CurAp, value, canLessZero);
    if (value < 1) return;
    Trigger(eTimingType::AddAp, eActorType::Self, value, true);
    Trigger(eTimingType::AddMp, eActorType::Self, value, true);
}

void BattleActorCtr::OpMp(int value, bool canLessZero) {
    if (value == 0) return;
    model->Mp = ChangedEnergy(model->Mp, value, canLessZero);
    if (value < 1) return;
    Trigger(eTimingType::AddMp, eActorType::Self, value, true);
    Trigger(eTimingType::AddAp, eActorType::Self, value, true);
}

// With `reset` the power is ignored and the count goes to 0. DealCardEffect55 uses that after
// turning the count into a discount.
void BattleActorCtr::ActorUseLan(int power, bool reset) {
    if (model) model->curRoundUsePower = reset ? 0 : model->curRoundUsePower + power;
}

int BattleActorCtr::GetUseLan() const { return model ? model->curRoundUsePower : 0; }

// The buff is read with kPeek, not with the kUse that PlayCard takes for a cancel. Its value is
// made whole before it is added, so 10 with a buff of 2.7 gives 12, and the sum does not fall
// below 0.
int BattleActorCtr::GetAtk(bool haveBuff) {
    if (!haveBuff) return model->Atk;
    return std::max(model->Atk + KTool::FloatFloor(GetBuffNowValue(BuffType::kAttack, kPeek)), 0);
}

int BattleActorCtr::GetDef() const { return model->Def; }

// What falls below zero is lost for good: 3 with -5 gives 0, and a later +5 gives 5, not 3. OpDef
// follows the same rule.
void BattleActorCtr::OpAtk(int value) {
    if (value != 0) model->Atk = std::max(model->Atk + value, 0);
}

void BattleActorCtr::OpDef(int value) {
    if (value != 0) model->Def = std::max(model->Def + value, 0);
}

// IsAllType plays get records of their own because the counts below add them to whatever type or
// id is asked for. Each play is written under both Cur and All, and EndRound empties Cur alone.
void BattleActorCtr::RecordPlay(const JsonCardModel& card) {
    auto& records =
        card.HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType) ? dicSpecialPlayCards : dicNormalPlayCards;
    records[ePowerArea::Cur].push_back(card.GetTid());
    records[ePowerArea::All].push_back(card.GetTid());
}

const std::vector<int>& BattleActorCtr::GetPlayCards(ePowerArea area) const {
    return GetPlays(dicNormalPlayCards, area);
}

int BattleActorCtr::GetPlaySpecialCards(ePowerArea area) const {
    return static_cast<int>(GetPlays(dicSpecialPlayCards, area).size());
}

// Take three normal plays, one of them of the type asked for, and one IsAllType play: type 0 gives
// 4 and that type gives 2. For a type that `cards` ignores only the IsAllType plays count. An id
// without a card in CardLoadMng is skipped.
int BattleActorCtr::GetPlayCountByType(ePowerArea area, int type) const {
    const std::vector<int>& ids = GetPlayCards(area);
    int count = GetPlaySpecialCards(area);
    if (type == 0) return count + static_cast<int>(ids.size());
    if (cards->IgnoresType(type)) return count;
    for (const int id : ids) {
        const Shared<CardModel> card = CardLoadMng::Instance().GetCard(id);
        if (card && card->IsBelongType(type)) ++count;
    }
    return count;
}

// The IsAllType plays are added for every id, so a result above 0 does not prove that this very
// card was played.
int BattleActorCtr::GetPlayCountById(ePowerArea area, int id) const {
    const std::vector<int>& ids = GetPlayCards(area);
    return static_cast<int>(std::count(ids.begin(), ids.end(), id)) + GetPlaySpecialCards(area);
}

int BattleActorCtr::GetDiscardNum() const { return cards->GetDiscardNum(); }

int BattleActorCtr::GetDrawCardNum() const { return cards->GetDrawCardNum(); }

}  // namespace selvarn
