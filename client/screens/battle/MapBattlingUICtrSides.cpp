// What each side has in its corner of the battle screen: its numbers, its health bar and its strips.

#include <algorithm>
#include <cmath>

#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/Buff.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/TopCardInfoUICtr.h"
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"
#include "client/screens/battle/fighters/BuffUICtr.h"
#include "client/screens/battle/fighters/FighterPlate.h"
#include "client/screens/battle/popups/BuffConUICtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/input/EventTrigger.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

Ref<BattleActorCtr> GetSide(bool isLeft) { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

// Anything below 1 gives 0 without a division, so an empty side whose maximum is 0 is harmless
// too. 30 of 120 gives 0.25. Nothing here caps the result at 1; OpUserHp limits the number before
// it gets this far.
float GetFill(int curHp, int maxHp) { return curHp < 1 ? 0 : static_cast<float>(curHp) / static_cast<float>(maxHp); }

}  // namespace

void MapBattlingUICtr::InitLeft() {
    leftBuff = GetGo<BuffUICtr>("LeftBuffInfo");
    leftBuff->Init();
    leftTopCardInfo = GetGo<TopCardInfoUICtr>("leftAttackCard");
    leftTopCardInfo->Init();
    traLeftHeadInfo = GetLeftHead()->GetOrAddComponent<EventTrigger>();
    BindHead(traLeftHeadInfo, true);
}

void MapBattlingUICtr::InitRight() {
    rightBUff = GetGo<BuffUICtr>("RightBuffInfo");
    rightBUff->Init();
    rightTopCardInfo = GetGo<TopCardInfoUICtr>("rightCardInfo");
    rightTopCardInfo->Init();
    traRightHeadInfo = GetRightHead()->GetOrAddComponent<EventTrigger>();
    BindHead(traRightHeadInfo, false);
}

// The popup stays open only while the head is held down: press opens it, release closes it. The
// handlers capture the side's flag and not its actor, so each press looks up whoever stands on
// that side at that moment.
void MapBattlingUICtr::BindHead(const Ref<EventTrigger>& head, bool isLeft) {
    const auto press = [isLeft](const PointerEvent&) { BuffConUICtr::Open(GetSide(isLeft)); };
    const auto release = [](const PointerEvent&) {
        KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::BuffConUICtr, false);
    };
    AddEventOnTrigger(head, EventTriggerType::PointerDown, {this, press});
    AddEventOnTrigger(head, EventTriggerType::PointerUp, {this, release});
}

// Built anew on each call from this screen's own widgets. The two lists are matched to the plate
// by position, so both must keep the same order.
FighterPlate MapBattlingUICtr::GetPlate(bool isLeft) const {
    if (isLeft) {
        return {imgLeftHead,    texLeftName,    imgLeftHp,  imgLeftHp1, texLeftHp,
                imgLeftExtraHp, texLeftExtraHp, texLeftAtk, texLeftDef};
    }
    return {imgRightHead,    texRightName,    imgRightHp,  imgRightHp1, texRightHp,
            imgRightExtraHp, texRightExtraHp, texRightAtk, texRightDef};
}

// InitLeft and InitRight must have run before, as they find the buff bars and card strips that are
// used here.
void MapBattlingUICtr::ShowSides() {
    GetPlate(true).ShowSide(leftCtr());
    GetPlate(false).ShowSide(rightCtr());
    leftBuff->SetInfo(leftCtr());
    rightBUff->SetInfo(rightCtr());
    leftTopCardInfo->BattleStart();
    rightTopCardInfo->BattleStart();
}

// The numbers.

void MapBattlingUICtr::ShowAtkDef(bool show) {
    GetPlate(true).ShowAtkDef(show);
    GetPlate(false).ShowAtkDef(show);
}

void MapBattlingUICtr::UpdateUserNormalInfo() {
    UpdateCardNumInfo();
    UpdatePowerInfo();

    // One call gives the four numbers for both sides. They are bound by position, left before
    // right and attack before defence, so a change of that order would still compile and would mix
    // up the plates.
    const auto [leftAtk, leftDef, rightAtk, rightDef] = DreamBattleMng::Instance().GetCalAtkDefInfo();
    const FighterPlate left = GetPlate(true);
    left.SetAtkDef(leftAtk, leftDef);
    left.SetArmour(leftCtr()->Health().GetExtraHp());
    const FighterPlate right = GetPlate(false);
    right.SetAtkDef(rightAtk, rightDef);
    right.SetArmour(rightCtr()->Health().GetExtraHp());

    UpdateAITopNum();
}

// Health goes last because it can end in ActorDead; by then the other numbers are up to date.
void MapBattlingUICtr::UpdateAllUIInfo(BarMove move) {
    UpdateUserNormalInfo();
    UpdateCurHp(move);
}

// Health.

void MapBattlingUICtr::UpdateCurHp(BarMove move) {
    // Takes the actors' real health over whatever was shown, then passes a change of 0 so that
    // OpUserHp only limits and redraws it. The right side is handled first, so if both have fallen
    // its death is reported first.
    leftCurHp = leftCtr()->Health().GetCurHp();
    rightCurHp = rightCtr()->Health().GetCurHp();
    OpUserHp(0, false, move);
    OpUserHp(0, true, move);
}

// `hp` is a signed change to the number shown, not a new total. With 30 shown of 50, +40 gives 70
// and is cut to 50, while -45 gives -15 and is raised to 0.
void MapBattlingUICtr::OpUserHp(int hp, bool isLeft, BarMove move) {
    const int maxHp = GetSide(isLeft)->Health().GetMaxHp();
    // A reference, so that the limited result is kept and the next change starts from it.
    int& shown = isLeft ? leftCurHp : rightCurHp;
    shown = std::max(std::min(shown + hp, maxHp), 0);
    GetPlate(isLeft).SetHpText(shown, maxHp);
    UpdateUserHpProgress(shown, maxHp, isLeft, move);
}

void MapBattlingUICtr::UpdateUserHpProgress(int curHp, int maxHp, bool isLeft, BarMove move) {
    const bool empty = curHp < 1;
    // The number shown can reach 0 while the actor itself still has health. Only when both are
    // below 1 does the side count as dead.
    const bool dead = empty && GetSide(isLeft)->Health().GetCurHp() < 1;
    // Has to come before either branch: an older routine or tween would otherwise go on writing to
    // the same bars.
    StopBars(isLeft);
    // An empty bar of a living side is set at once, whatever `move` says. The death of a side
    // still animates unless a jump was asked for.
    if (move == BarMove::Jump || (empty && !dead)) {
        UpdateUserHpNow(curHp, maxHp, isLeft);
    } else {
        (isLeft ? leftCor : rightCor) = StartRoutine(IeHpAnim(curHp, maxHp, isLeft));
    }

    // The death is reported right after the animation starts, without waiting for the bar to run
    // out.
    if (!dead) return;
    if (!isLeft) rightTopCard->BattleEnd();
    DreamBattleMng::Instance().ActorDead(isLeft);
}

// Two bars share one place. On a loss from 0.8 to 0.5 the health bar drops at once and the trail
// slides after it; on a gain from 0.5 to 0.8 the trail jumps ahead and the health bar climbs up to
// it.
Routine MapBattlingUICtr::IeHpAnim(int curHp, int maxHp, bool isLeft) {
    const FighterPlate plate = GetPlate(isLeft);
    const float target = GetFill(curHp, maxHp);
    // An interrupted animation can leave the bars apart, so the lower one counts. With health at
    // 0.5 and the trail still at 0.8, a rise to 0.6 is a gain; measured from the trail it would
    // pass for a loss.
    const float now = std::min(plate.imgHp->GetFillAmount(), plate.imgTrail->GetFillAmount());
    const bool gain = now < target;
    (gain ? plate.imgTrail : plate.imgHp)->SetFillAmount(target);
    co_await Seconds(waitHpTimr);

    // `hpAnimTimer` is the time for a whole bar, so a change of 0.3 takes 0.3 of it, but no less
    // than `minTimer`.
    const float seconds = std::max(std::abs(target - now) * hpAnimTimer, minTimer);
    (isLeft ? leftTws : rightTws) =
        Tweens::Fill(gain ? plate.imgHp : plate.imgTrail, target, seconds).SetEase(Ease::Linear);
}

// Sets both bars alike, leaving no trail. It stops no animation itself; UpdateUserHpProgress does
// that before it calls this.
void MapBattlingUICtr::UpdateUserHpNow(int curHp, int maxHp, bool isLeft) {
    const FighterPlate plate = GetPlate(isLeft);
    plate.imgHp->SetFillAmount(GetFill(curHp, maxHp));
    plate.imgTrail->SetFillAmount(GetFill(curHp, maxHp));
    plate.SetHpText(curHp, maxHp);
}

// Both handles are needed: during the wait in IeHpAnim only the routine exists, and afterwards the
// tween runs on without it.
void MapBattlingUICtr::StopBars(bool isLeft) {
    (isLeft ? leftCor : rightCor).Stop();
    (isLeft ? leftTws : rightTws).Kill();
}

// The strips.

void MapBattlingUICtr::UpdateTopBuffCard(bool isLeft) {
    // A card may land after the battle.
    const Ref<BattleActorCtr> side = GetSide(isLeft);
    if (side) (isLeft ? leftTopCardInfo : rightTopCardInfo)->UpdateCardBuff(side->GetTrigger().GetTriggerIds());
}

// On the left the strip is simply refreshed. On the right a card flies to the place that
// GetNextPos measures now, and the strip is not refreshed here.
void MapBattlingUICtr::AddTopBuffCardAnim(bool isLeft, const Shared<JsonCardModel>& card) {
    if (isLeft) return UpdateTopBuffCard(true);
    MoveCardFanZhiNormal(false, card, traRightCardPoint->GetWorldPosition(), rightTopCardInfo->GetNextPos());
}

void MapBattlingUICtr::UpdateTopBuffInfo(bool isLeft) {
    (isLeft ? leftBuff : rightBUff)->UpdateBuffInfo();
    UpdateAITopNum();
}

void MapBattlingUICtr::AddTopBuffInfo(bool isLeft, const Shared<Buff>& buff, bool) {
    UpdateAITopNum();
    GetSide(isLeft)->Figures().PlayBuffEffect(buff->IsDebuff());
    (isLeft ? leftBuff : rightBUff)->AddBuffInfo(buff);
}

}  // namespace selvarn
