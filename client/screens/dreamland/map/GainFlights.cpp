/*
 * Turns waiting gains into flights of icons, goods and cards towards their targets, each ending in
 * a pulse of the place reached. Every kind has its own routine, which waits a frame before it
 * starts, so requests made in that frame are gathered or settled first. Goods pass through the
 * reward popup: `CheckAddItemAnim` opens it, its cells come back through `GoodUIAnim`, and
 * `FlyGoods` returns them and asks for more. Known cards fly directly, while new ones are
 * introduced first. `ClearAnimInfo` resets the flights and what waits for them.
 */
#include "client/screens/dreamland/map/GainFlights.h"

#include <utility>

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/IconMoveInfoItem.h"
#include "client/ui/panels/KUIName.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

// Goods and cards lift, pause and travel. Times are in seconds, heights in canvas units.
constexpr float moveUpTimer = 0.2f;
constexpr float waitTimer = 0.1f;
constexpr float timer = 0.3f;
constexpr float kLift = 20;
constexpr float kGoodsEndScale = 0.4f;

constexpr Vec2 kCardStart = {0, 100};
/// World units a second.
constexpr float kCardSpeed = 240;
constexpr float kCardEndScale = 0.2f;
constexpr float kCardEndAngle = 60;

constexpr float kIconHeight = 100;
constexpr float kIconRise = 0.2f;
constexpr float kIconHold = 0.2f;
constexpr float kIconTravel = 0.4f;
constexpr float kIconEndScale = 0.6f;

constexpr float kPulseFactor = 1.3f;
constexpr float kPulseHalf = 0.2f;

bool MayShow(GainFlights::When when) {
    // `OnMap` holds gains back until the map is the last panel.
    return when == GainFlights::When::Now || KGuideManager::CheckIsLastPanel(EnumName(KUIName_Dream::MapSelectUICtr));
}

RunGains::Waiting& Waiting() { return DreamMapMng::Instance().GetGains().waiting; }

/// The place that something has flown to swells for a moment.
void Pulse(const Ref<Node>& target) {
    if (!target) return;
    // An earlier pulse ends first, or its swelling would be taken for the size to return to.
    const std::string id = fmt::format("gain pulse {}", fmt::ptr(&*target));
    Tweens::KillById(id, Completion::Run);
    // Read after the earlier pulse has been completed. From a rest of 0.8 the target swells to
    // 1.04 and returns within 0.4 seconds.
    const Vec2 rest = target->GetLocalScale();
    Sequence(target)
        .Append(Tweens::Scale(target, rest * kPulseFactor, kPulseHalf).SetEase(Ease::Linear))
        .Append(Tweens::Scale(target, rest, kPulseHalf).SetEase(Ease::Linear))
        .SetId(id);
}

/// Shows it upright and above everything else, wherever its last flight has left it.
void Launch(const Ref<Node>& node, Vec2 position) {
    Tweens::KillByTarget(node);
    node->SetActive(true);
    node->SetLocalScale(1);
    node->SetLocalPosition(position);
    node->SetLocalRotation(0);
    node->MoveToFront();
}

Sequence LiftAndPause(const Ref<Node>& node) {
    // The lift is relative to the node's height at this call, so the node must already be in its
    // starting place.
    return Sequence(node)
        .Append(Tweens::MoveLocalY(node, node->GetLocalPosition().y + kLift, moveUpTimer).SetEase(Ease::OutCirc))
        .AppendInterval(waitTimer);
}

void GoldFoodAnim(const Ref<Node>& icon, const Ref<Node>& target, Vec2 scale) {
    Launch(icon, {0, 0});
    // Sets the size that its panel reports for the target, which `Pulse` later reads as the size
    // to return to.
    target->SetLocalScale(scale);
    Sequence(icon)
        .Append(Tweens::MoveLocalY(icon, kIconHeight, kIconRise).SetEase(Ease::OutQuint))
        .AppendInterval(kIconHold)
        .Append(Tweens::MoveWorld(icon, target->GetWorldPosition(), kIconTravel).SetEase(Ease::Linear))
        .Join(Tweens::Scale(icon, kIconEndScale, kIconTravel).SetEase(Ease::Linear));
}

}  // namespace

void GainFlights::ChangeProperty(ePlayerProperty property, int change, bool mapSelect) {
    if (iconRoutines[property].IsRunning()) return;
    iconRoutines[property] = StartRoutine(FlyIcon(property, change, mapSelect));
}

Routine GainFlights::FlyIcon(ePlayerProperty property, int change, bool mapSelect) {
    co_await NextFrame();
    const Ref<MapSelectUICtr> map = RunScreen::Instance().GetUI();
    const Ref<MapCommonUICtr> strip = RunScreen::Instance().GetStrip();
    // The strip is used when the caller did not ask for the map and a strip exists. Otherwise the
    // map is tried, and with neither there is no flight.
    const bool toStrip = !mapSelect && strip;
    Ref<Node> target;
    if (toStrip || map) target = toStrip ? strip->GetPlayerProPos(property) : map->GetPlayerProPos(property);
    if (target) {
        const Ref<IconMoveInfoItem> icon = GetIcon(property);
        icon->UpdateInfo(change);
        GoldFoodAnim(icon->GetNode(), target, toStrip ? strip->GetCurScale(property) : map->GetCurScale(property));
        // Matches the tween: 0.2 + 0.2 + 0.4 = 0.8 seconds. The icon is tested again afterwards,
        // because it can be destroyed during the wait.
        co_await Seconds(kIconRise + kIconHold + kIconTravel);
        if (icon) icon->GetNode()->SetActive(false);
        Pulse(target);
    }
    // Runs with or without a flight, so listeners hear of the change even when there is no target.
    // After a flight, it comes once the icon has arrived.
    KEventSingleton::RunEvent(property);
}

Ref<IconMoveInfoItem> GainFlights::GetIcon(ePlayerProperty property) {
    // A reference into the map, so the new icon is stored by the assignment below. An icon that
    // has been destroyed is made anew.
    Ref<IconMoveInfoItem>& icon = icons[property];
    if (icon) return icon;
    const Ref<Node> node = KLoad::LoadGo(eABType::UnlessLoginPrefab, "IconMoveItem")->Instantiate(KTool::GetUIParent());
    icon = node->AddComponent<IconMoveInfoItem>();
    icon->Init(RunIcons::NameOf(property));
    return icon;
}

void GainFlights::CheckAddItemAnim(const Ref<Node>& target, When when) {
    // The flight asks again when it is over.
    if (isShowing) return;
    if (MayShow(when)) {
        goodsTarget = target;
        RunGains::Waiting& waiting = Waiting();
        // Stays false when nothing waits, so the next request is not turned away. Once the popup
        // opens, it blocks further requests until the goods have landed.
        isShowing = !waiting.items.empty() || !waiting.maps.empty();
        if (isShowing)
            GetNormalRewardUICtr::DreamShowInfo(std::exchange(waiting.items, {}), std::exchange(waiting.maps, {}));
    }
    DreamMapMng::Instance().GetEnd().CheckShowEndDreamland();
}

bool GainFlights::IsShowing() const { return isShowing; }

void GainFlights::GoodUIAnim(const Ref<Node>& cell, const Ref<Node>& parent) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    goods.push_back(cell);
    goodsParent = parent;
    // Keeping the world position lets the flight begin where the popup showed the cell.
    cell->SetParent(KTool::GetUIParent(), Keep::World);
    cell->MoveToFront();
    // The first cell starts the routine; cells handed over before its first frame has passed join
    // the same flight.
    if (!goodsRoutine.IsRunning()) goodsRoutine = StartRoutine(FlyGoods());
}

Routine GainFlights::FlyGoods() {
    co_await NextFrame();
    while (!goods.empty()) {
        // Cells may be added at the back during the wait below. If three are flying and two more
        // arrive, the first three are returned and the loop flies the other two.
        const std::size_t flying = goods.size();
        for (const Ref<Node>& node : goods) {
            // A cell that is gone, or a missing target, means no tween, but the cell still counts
            // towards `flying` and is taken off the queue afterwards.
            if (!node || !goodsTarget) continue;
            LiftAndPause(node)
                .Append(Tweens::MoveWorld(node, goodsTarget->GetWorldPosition(), timer).SetEase(Ease::Linear))
                .Join(Tweens::Scale(node, kGoodsEndScale, timer).SetEase(Ease::InCirc));
        }
        co_await Seconds(GetCardAnimTimer());
        PutGoodsBack(flying);
        Pulse(goodsTarget);
    }
    // Both must be reset before the last call: `CheckAddItemAnim` returns early while `isShowing`
    // is set, and an empty handle lets new goods start their own routine.
    isShowing = false;
    goodsRoutine = {};
    RunScreen::Instance().CheckAddItemAnim();
}

void GainFlights::PutGoodsBack(std::size_t count) {
    for (; count > 0; --count) {
        const Ref<Node> node = goods.front();
        goods.pop_front();
        if (!node) continue;
        // A tween still running would go on pulling the cell away from the popup.
        Tweens::KillByTarget(node);
        if (goodsParent) node->SetParent(goodsParent);
    }
}

float GainFlights::GetCardAnimTimer() const { return moveUpTimer + waitTimer + timer; }

void GainFlights::CheckAddCardAnim(const Ref<Node>& target, When when) {
    // Stored even when no card waits, since `AddCardOnlyAnim` takes no target and its flight reads
    // this one.
    cardTarget = target;
    const RunGains::Waiting& waiting = Waiting();
    if (!waiting.card) return;
    // A known card flies whatever `when` says. A new one must pass `MayShow`, and stays waiting
    // until `AddCardOnlyAnim` clears it.
    if (waiting.isKnownCard) return AddCardOnlyAnim(waiting.card);
    if (MayShow(when)) BattleCardInfoUICtr::ShowInfoNormal(waiting.card, {.newCard = true});
}

void GainFlights::AddCardOnlyAnim(const Shared<JsonCardModel>& shown) {
    if (!cardRoutine.IsRunning()) cardRoutine = StartRoutine(FlyCard(shown));
    // Cleared after the start, because `shown` may refer to this very pointer. The routine holds
    // its own copy, so the card lives on through the flight.
    Waiting().card = nullptr;
}

Routine GainFlights::FlyCard(Shared<JsonCardModel> shown) {
    co_await NextFrame();
    const Ref<Node> target = cardTarget;
    if (!target) co_return;
    if (!cardView) {
        const auto face = KLoad::LoadGo(eABType::DreamAndGamePrefab, "MapCard");
        cardView = face->Instantiate(KTool::GetUIParent())->GetComponent<CardUICtr>();
        cardView->Init();
        // The flying card is for show, so a click on it does nothing.
        cardView->SetClickInfo([](Ref<CardUICtr>) {});
    }
    const Ref<Node> node = cardView->GetNode();
    Launch(node, kCardStart);
    cardView->ShowInfo(shown, {});

    // Measured after `Launch` has placed the card. A distance of 120 gives 0.5 seconds of travel,
    // and the turn is done in the first half of that.
    const float seconds = glm::distance(node->GetWorldPosition(), target->GetWorldPosition()) / kCardSpeed;
    LiftAndPause(node)
        .Append(Tweens::Scale(node, kCardEndScale, seconds).SetEase(Ease::OutCirc))
        .Join(Tweens::Rotate(node, kCardEndAngle, seconds / 2).SetEase(Ease::Linear))
        .Join(Tweens::MoveWorld(node, target->GetWorldPosition(), seconds).SetEase(Ease::Linear))
        .OnComplete({node, [node, target] {
                         node->SetActive(false);
                         Pulse(target);
                     }});
    co_await Seconds(GetCardAnimTimer());
}

void GainFlights::ClearAnimInfo() {
    // Stopped before the view is destroyed, so the routine cannot go on to use it.
    cardRoutine.Stop();
    if (cardView) cardView->GetNode()->Destroy();
    cardView = nullptr;
    Waiting().card = nullptr;

    // The maps are emptied first, so later changes begin with fresh handles and icons. A flight
    // stopped here does not reach its `RunEvent`.
    for (const auto& [property, flight] : std::exchange(iconRoutines, {})) flight.Stop();
    for (const auto& [property, icon] : std::exchange(icons, {})) {
        if (icon) icon->GetNode()->Destroy();
    }

    goodsRoutine.Stop();
    // Hands back every borrowed cell, whether it was flying or still queued.
    PutGoodsBack(goods.size());
    // The stopped routine can no longer reset this itself, and left set it would block later
    // goods.
    isShowing = false;
    Waiting().items.clear();
    Waiting().maps.clear();
}

}  // namespace selvarn
