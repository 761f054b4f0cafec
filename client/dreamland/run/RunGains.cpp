// What a run gains and loses, and the flights that show it.

#include <utility>

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/IconMoveInfoItem.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUIName.h"
#include "client/widgets/GoodUICtr.h"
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

DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }

bool IsMapOnTop() { return KGuideManager::CheckIsLastPanel(EnumName(KUIName_Dream::MapSelectUICtr)); }

/// The place that something has flown to swells for a moment.
void Pulse(const Ref<Node>& target) {
    if (!target) return;
    // An earlier pulse ends first, or its swelling would be taken for the size to return to.
    const std::string id = fmt::format("gain pulse {}", fmt::ptr(&*target));
    Tweens::KillById(id, Completion::Run);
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
    return Sequence(node)
        .Append(Tweens::MoveLocalY(node, node->GetLocalPosition().y + kLift, moveUpTimer).SetEase(Ease::OutCirc))
        .AppendInterval(waitTimer);
}

void GoldFoodAnim(const Ref<Node>& icon, const Ref<Node>& target, Vec2 scale) {
    Launch(icon, {0, 0});
    target->SetLocalScale(scale);
    Sequence(icon)
        .Append(Tweens::MoveLocalY(icon, kIconHeight, kIconRise).SetEase(Ease::OutQuint))
        .AppendInterval(kIconHold)
        .Append(Tweens::MoveWorld(icon, target->GetWorldPosition(), kIconTravel).SetEase(Ease::Linear))
        .Join(Tweens::Scale(icon, kIconEndScale, kIconTravel).SetEase(Ease::Linear));
}

}  // namespace

// Numbers.

bool DreamMapMng::ChangePropertyWithAnim(ePlayerProperty property, int change, int style) {
    switch (property) {
        case ePlayerProperty::Hp:
            ChangeHpWithAnim(change, style);
            return true;
        case ePlayerProperty::Ap:
            ChangeApWithAnim(change, style);
            return true;
        case ePlayerProperty::Atk:
            ChangeAtkWithAnim(change, style);
            return true;
        case ePlayerProperty::Def:
            ChangeDefWithAnim(change, style, true);
            return true;
        case ePlayerProperty::Mp:
            ChangeMpWithAnim(change, style);
            return true;
        case ePlayerProperty::Food:
            return ChangeFoodWithAnim(change, style);
        case ePlayerProperty::Gold:
            return ChangeGoldWithAnim(change, style);
        default:
            return true;
    }
}

// The weapon ShenHuo holds the maximum health still, and adds a point of defence to every gain of attack or defence.

void DreamMapMng::ChangeHpWithAnim(int change, int style) {
    if (Team().weapons.HaveWeapon(eWeaponType::ShenHuo)) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("圣火令效果触发"));
    }
    Team().ChangeProperty(ePlayerProperty::Hp, change);
    ChangeCurHpWithAnim(change, style);
}

void DreamMapMng::ChangeAtkWithAnim(int change, int style) {
    Team().ChangeProperty(ePlayerProperty::Atk, change);
    ShowChange(ePlayerProperty::Atk, change, style, eMapEventEffectType::HeroAtk, ColorConst::AtkColor);
    if (change > 0 && Team().weapons.HaveWeapon(eWeaponType::ShenHuo)) ChangeDefWithAnim(1, style, false);
}

void DreamMapMng::ChangeDefWithAnim(int change, int style, bool haveWeapon) {
    if (haveWeapon && change > 0 && Team().weapons.HaveWeapon(eWeaponType::ShenHuo)) ++change;
    Team().ChangeProperty(ePlayerProperty::Def, change);
    ShowChange(ePlayerProperty::Def, change, style, eMapEventEffectType::HeroDef, ColorConst::DefColor);
}

bool DreamMapMng::ChangeGoldWithAnim(int change, int style) {
    if (!Team().ChangeProperty(ePlayerProperty::Gold, change)) return false;
    ShowChange(ePlayerProperty::Gold, change, style, eMapEventEffectType::Gold, ColorConst::GoldColor);
    return true;
}

bool DreamMapMng::ChangeFoodWithAnim(int change, int style) {
    if (!Team().ChangeProperty(ePlayerProperty::Food, change)) return false;
    ChangeCurFoodOnlyAnim(change, style);
    return true;
}

void DreamMapMng::ChangeMpWithAnim(int change, int style) {
    Team().ChangeProperty(ePlayerProperty::Mp, change);
    ShowChange(ePlayerProperty::Mp, change, style, eMapEventEffectType::Lan, ColorConst::MpColor);
}

void DreamMapMng::ChangeApWithAnim(int change, int style) {
    Team().ChangeProperty(ePlayerProperty::Ap, change);
    ShowChange(ePlayerProperty::Ap, change, style, eMapEventEffectType::Lan, ColorConst::ApColor);
}

void DreamMapMng::ChangeCurHpWithAnim(int change, int style) {
    ShowChange(ePlayerProperty::Hp, change, style, eMapEventEffectType::CurHp, ColorConst::Damage);
}

void DreamMapMng::ChangeCurFoodOnlyAnim(int change, int style) {
    ShowChange(ePlayerProperty::Food, change, style, eMapEventEffectType::OpFoodPower, ColorConst::White);
}

void DreamMapMng::ShowChange(ePlayerProperty property, int change, int style, eMapEventEffectType icon,
                             const std::string& color) {
    if (style == kUnseen) return KEventSingleton::RunEvent(property);
    if (change == 0) return;
    if (style != kFloatNumber) return ChangeProperty(property, change, style == kFlyToMap);
    RunIcons::ShowInfoByColor(icon, change, color);
    KEventSingleton::RunEvent(property);
}

void DreamMapMng::ChangeProperty(ePlayerProperty property, int change, bool mapSelect) {
    if (flights.iconRoutines[property].IsRunning()) return;
    flights.iconRoutines[property] = StartRoutine(FlyIcon(property, change, mapSelect));
}

Routine DreamMapMng::FlyIcon(ePlayerProperty property, int change, bool mapSelect) {
    co_await NextFrame();
    const bool toStrip = !mapSelect && commonUICtr;
    Ref<Node> target;
    if (toStrip || uiCtr) target = toStrip ? commonUICtr->GetPlayerProPos(property) : uiCtr->GetPlayerProPos(property);
    if (target) {
        const Ref<IconMoveInfoItem> icon = GetIcon(property);
        icon->UpdateInfo(change);
        GoldFoodAnim(icon->GetNode(), target,
                     toStrip ? commonUICtr->GetCurScale(property) : uiCtr->GetCurScale(property));
        co_await Seconds(kIconRise + kIconHold + kIconTravel);
        if (icon) icon->GetNode()->SetActive(false);
        Pulse(target);
    }
    KEventSingleton::RunEvent(property);
}

Ref<IconMoveInfoItem> DreamMapMng::GetIcon(ePlayerProperty property) {
    Ref<IconMoveInfoItem>& icon = flights.icons[property];
    if (icon) return icon;
    const Ref<Node> node = KLoad::LoadGo(eABType::UnlessLoginPrefab, "IconMoveItem")->Instantiate(KTool::GetUIParent());
    icon = node->AddComponent<IconMoveInfoItem>();
    icon->Init(RunIcons::NameOf(property));
    return icon;
}

// Goods.

void DreamMapMng::AddItemWithAnim(const std::vector<Shared<JsonItemModel>>& items,
                                  const std::vector<Shared<JsonMapModel>>& maps) {
    gains.items.insert(gains.items.end(), items.begin(), items.end());
    gains.maps.insert(gains.maps.end(), maps.begin(), maps.end());
    Team().bag.AddDreamItem(items, maps);
    if (IsMapOnTop()) CheckAddItemAnim();
}

void DreamMapMng::AddItemWithAnim(int goodsId, int count) {
    if (TplItem::GetTpl(goodsId)) AddItemWithAnim(MakeShared<JsonItemModel>(goodsId, count));
}

void DreamMapMng::AddItemWithAnim(const Shared<JsonItemModel>& item) {
    AddItemWithAnim(std::vector{item}, std::vector<Shared<JsonMapModel>>());
}

void DreamMapMng::AddEquipWithAnim(const Shared<EquipModel>& piece) {
    if (!piece) return;
    Team().equipment.AddEquip(piece, {.heard = true});
    gains.items.push_back(piece);
}

void DreamMapMng::CheckAddItemAnim() {
    if (!uiCtr) return CheckShowEndDreamland();
    uiCtr->CheckGetRewardAnim();
}

void DreamMapMng::CheckAddItemAnim(const Ref<Node>& target, bool onlyOnMap) {
    // The flight asks again when it is over.
    if (gains.isShowing) return;
    if (!onlyOnMap || IsMapOnTop()) {
        flights.goodsTarget = target;
        gains.isShowing = !gains.items.empty() || !gains.maps.empty();
        if (gains.isShowing)
            GetNormalRewardUICtr::DreamShowInfo(std::exchange(gains.items, {}), std::exchange(gains.maps, {}));
    }
    CheckShowEndDreamland();
}

void DreamMapMng::GoodUIAnim(const Ref<GoodUICtr>& cell, const Ref<Node>& parent) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    const Ref<Node> node = cell->GetNode();
    flights.goods.push_back(node);
    flights.goodsParent = parent;
    node->SetParent(KTool::GetUIParent(), Keep::World);
    node->MoveToFront();
    if (!flights.goodsRoutine.IsRunning()) flights.goodsRoutine = StartRoutine(FlyGoods());
}

Routine DreamMapMng::FlyGoods() {
    co_await NextFrame();
    while (!flights.goods.empty()) {
        const std::size_t flying = flights.goods.size();
        for (const Ref<Node>& node : flights.goods) {
            if (!node || !flights.goodsTarget) continue;
            LiftAndPause(node)
                .Append(Tweens::MoveWorld(node, flights.goodsTarget->GetWorldPosition(), timer).SetEase(Ease::Linear))
                .Join(Tweens::Scale(node, kGoodsEndScale, timer).SetEase(Ease::InCirc));
        }
        co_await Seconds(GetCardAnimTimer());
        PutGoodsBack(flying);
        Pulse(flights.goodsTarget);
    }
    gains.isShowing = false;
    flights.goodsRoutine = {};
    CheckAddItemAnim();
}

void DreamMapMng::PutGoodsBack(std::size_t count) {
    for (; count > 0; --count) {
        const Ref<Node> node = flights.goods.front();
        flights.goods.pop_front();
        if (!node) continue;
        Tweens::KillByTarget(node);
        if (flights.goodsParent) node->SetParent(flights.goodsParent);
    }
}

float DreamMapMng::GetCardAnimTimer() const { return moveUpTimer + waitTimer + timer; }

// Cards.

void DreamMapMng::AddCardWithAnim(const Shared<CardModel>& gained) {
    if (!gained || gained->Tid <= 0) return;
    gains.isKnownCard = KGuideManager::Instance().IsGetCard(gained->Tid);
    Team().deck.AddCard(gained);
    gains.card = gained;
}

void DreamMapMng::CheckAddCardAnim(const Ref<Node>& target, bool onlyOnMap) {
    flights.cardTarget = target;
    if (!gains.card) return;
    if (gains.isKnownCard) return AddCardOnlyAnim(gains.card);
    if (!onlyOnMap || IsMapOnTop()) BattleCardInfoUICtr::ShowInfoNormal(gains.card, {.newCard = true});
}

void DreamMapMng::AddCardOnlyAnim(const Shared<JsonCardModel>& shown) {
    if (!flights.cardRoutine.IsRunning()) flights.cardRoutine = StartRoutine(FlyCard(shown));
    gains.card = nullptr;
}

Routine DreamMapMng::FlyCard(Shared<JsonCardModel> shown) {
    co_await NextFrame();
    const Ref<Node> target = flights.cardTarget;
    if (!target) co_return;
    if (!flights.cardView) {
        const auto face = KLoad::LoadGo(eABType::DreamAndGamePrefab, "MapCard");
        flights.cardView = face->Instantiate(KTool::GetUIParent())->GetComponent<CardUICtr>();
        flights.cardView->Init();
        flights.cardView->SetClickInfo([](Ref<CardUICtr>) {});
    }
    const Ref<Node> node = flights.cardView->GetNode();
    Launch(node, kCardStart);
    flights.cardView->ShowInfo(shown, {});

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

void DreamMapMng::ClearAnimInfo() {
    cor.Stop();
    que.clear();

    flights.cardRoutine.Stop();
    if (flights.cardView) flights.cardView->GetNode()->Destroy();
    flights.cardView = nullptr;
    gains.card = nullptr;

    for (const auto& [property, flight] : std::exchange(flights.iconRoutines, {})) flight.Stop();
    for (const auto& [property, icon] : std::exchange(flights.icons, {})) {
        if (icon) icon->GetNode()->Destroy();
    }

    flights.goodsRoutine.Stop();
    PutGoodsBack(flights.goods.size());
    gains.isShowing = false;
    gains.items.clear();
    gains.maps.clear();
}

}  // namespace selvarn
