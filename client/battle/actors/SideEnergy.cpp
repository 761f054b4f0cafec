/*
 * Changes the energy that a side pays with, held in `side->model` as `Mp` or `CurAp`. `GetLan` and
 * `OpLan` choose between them by `GetIsMpFaction`, and both are bounded by `ChangedEnergy`. A
 * separate tally keeps the energy used in the round.
 */
#include "client/battle/actors/SideEnergy.h"

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BattleSuitEffectCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"

namespace selvarn {
namespace {

// From 2, a change of -5 gives -3 with `Debt::Allowed` and 0 otherwise.
int ChangedEnergy(int energy, int change, Debt debt) {
    const int capped = std::min(energy + change, DreamPlayerMng::LanMaxValue);
    return debt == Debt::Allowed ? capped : std::max(capped, 0);
}

}  // namespace

void SideEnergy::RefillAp() {
    // Rage left over is lost, but a debt is paid from the refill.
    const int left = side->model->CurAp;
    // With `MaxAp` 3, a rest of 2 adds 1 plus the suit's bonus, while a debt of -1 adds 3 and ends
    // at 2.
    OpCurAp(left >= 1 ? side->model->MaxAp - left + BattleSuitEffectCtr::suit62Deal(side->IsUser(), left)
                      : side->model->MaxAp);
}

int SideEnergy::GetLan() const { return side->GetIsMpFaction() ? side->model->Mp : side->model->CurAp; }

void SideEnergy::OpLan(int value, Debt debt) {
    if (side->GetIsMpFaction()) {
        OpMp(value, debt);
    } else {
        OpCurAp(value, debt);
    }
    // Read after the gain's reactions have run; a debt does not fire it.
    if (GetLan() == 0) side->Trigger(eTimingType::LanZero, eActorType::Self, {}, true);
}

void SideEnergy::OpCurAp(int value, Debt debt) {
    if (value == 0) return;
    side->model->CurAp = ChangedEnergy(side->model->CurAp, value, debt);
    if (value < 1) return;
    // A gain in either energy fires both timings, its own first.
    side->Trigger(eTimingType::AddAp, eActorType::Self, value, true);
    side->Trigger(eTimingType::AddMp, eActorType::Self, value, true);
}

void SideEnergy::OpMp(int value, Debt debt) {
    if (value == 0) return;
    side->model->Mp = ChangedEnergy(side->model->Mp, value, debt);
    if (value < 1) return;
    side->Trigger(eTimingType::AddMp, eActorType::Self, value, true);
    side->Trigger(eTimingType::AddAp, eActorType::Self, value, true);
}

void SideEnergy::ActorUseLan(int power) {
    if (side->model) side->model->curRoundUsePower += power;
}

void SideEnergy::ForgetUseLan() {
    if (side->model) side->model->curRoundUsePower = 0;
}

int SideEnergy::GetUseLan() const { return side->model ? side->model->curRoundUsePower : 0; }

}  // namespace selvarn
