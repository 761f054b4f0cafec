/*
 * Lets the player move equipment between the chosen hero on the left and two bag lists on the
 * right. A click on a piece changes nothing yet: it opens the piece's details with one action
 * attached, to take off, put on or replace. That action changes the hero through the left side and
 * then updates the right. `Enter` fills the left side first, because a click in the bag asks for
 * the current hero.
 */
#include "client/screens/dreamland/equipment/MapEquipPageUICtr.h"

#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/equipment/MapEquipPageLeftUICtr.h"
#include "client/widgets/InventoryUICtr.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {
namespace {

constexpr int kCellsInRow = 2;

}  // namespace

SELVARN_COMPONENT(MapEquipPageUICtr);

void MapEquipPageUICtr::Init() {
    KUIPanel::Init();
    leftUICtr = GetGo<MapEquipPageLeftUICtr>("Left");
    leftUICtr->Init(this);
    dreamOut = GetGo<InventoryUICtr>("dreamOut");
    dreamOut->Init({this, &MapEquipPageUICtr::BtnRightGoodUICtr}, kCellsInRow);
    dreamOn = GetGo<InventoryUICtr>("dreamOn");
    dreamOn->Init({this, &MapEquipPageUICtr::BtnRightGoodUICtr}, kCellsInRow);

    btnHeplOut = InitBtnHaveSound("btnHelpOut", {this, &MapEquipPageUICtr::BtnHelpOutClick});
    btnHeplON = InitBtnHaveSound("btnHelpOn", {this, &MapEquipPageUICtr::BtnHelpOnClick});
    InitBtnHaveSound("BtnOther", {this, &MapEquipPageUICtr::CloseSelf});
    togAuto = GetGo<Toggle>("togAuto");
    togAuto->onValueChanged.Add({this, &MapEquipPageUICtr::BtnToggleClick});

    GetTex("texChangeEquip")->SetText(I18n::GetText("自动换装"));
    GetTex("skillText")->SetText(I18n::GetText("技能"));
}

void MapEquipPageUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    leftUICtr->UpdateInfo();
    UpdateRightBag();
    togAuto->SetOn(DreamPlayerMng::Instance().equipment.IsAutoEquip());
    DreamPlayerMng::Instance().equipment.CancelEquipTanHao();
}

void MapEquipPageUICtr::UpdateRightBag() {
    InventoryUICtr::Goods outItem;
    InventoryUICtr::Goods OnItem;
    // Each good lands in exactly one list, by `IsOnDream`. Both lists are handed over even when
    // empty, so goods that have gone do not stay on display.
    for (const Shared<JsonItemModel>& good : DreamPlayerMng::Instance().bag.GetAllBag()) {
        (good->IsOnDream() ? OnItem : outItem).push_back(good);
    }
    dreamOut->UpdateGood(std::move(outItem), {});
    dreamOn->UpdateGood(std::move(OnItem), {});
}

void MapEquipPageUICtr::Offer(const Shared<EquipModel>& piece, const std::string& label, Action<> action) {
    EquipItemUIMng::Instance().ShowInfo(piece).SetClickInfo({label, std::move(action)});
}

void MapEquipPageUICtr::BtnLeftGoodUICtr(Ref<GoodUICtr> cell) {
    const auto piece = cell->GetGood().As<EquipModel>();
    if (!piece) return;
    // Holds the piece and not the cell, since the action runs later and needs just the piece's
    // slot. The bag is rebuilt afterwards because the piece has gone back into it.
    const auto takeOff = [this, piece] {
        leftUICtr->DisDressEquip(piece->GetPosType());
        UpdateRightBag();
    };
    Offer(piece, I18n::GetText("卸下"), {this, takeOff});
}

void MapEquipPageUICtr::BtnRightGoodUICtr(Ref<GoodUICtr> cell) {
    const auto piece = cell->GetGood().As<EquipModel>();
    if (!piece) {
        // Goods that are not equipment show their details without an action; an empty cell does
        // nothing.
        if (const auto good = cell->GetGood().As<JsonItemModel>()) EquipItemUIMng::Instance().ShowInfo(good);
        return;
    }
    // The slot decides the offer: a hero who already wears a helmet is offered to replace it with
    // the clicked one, and a bare slot leads to `putOn` below.
    if (leftUICtr->CurHero()->IsExiseEquip(piece->GetPosType())) {
        return Offer(piece, I18n::GetText("替换"), {this, [this, piece, cell] { Replace(piece, cell); }});
    }
    const auto putOn = [this, piece, cell] {
        // Dressing takes the piece out of the bag, so the rebuild that follows no longer finds it
        // there.
        leftUICtr->DressEquip(piece);
        cell->RemoveGood(true);
        UpdateRightBag();
    };
    Offer(piece, I18n::GetText("装备"), {this, putOn});
}

// Offered for a filled slot, so a piece comes back, and it takes over the clicked cell. The lists
// are not rebuilt here, so the other cells keep their places.
void MapEquipPageUICtr::Replace(const Shared<EquipModel>& piece, const Ref<GoodUICtr>& cell) {
    const Shared<EquipModel> replaced = leftUICtr->DressEquip(piece);
    cell->ShowInfo(replaced, GoodUICtr::kOwnCount);
}

void MapEquipPageUICtr::BtnHelpOutClick() {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText("战利品会随少年一同离开幻境，是真实存在的物品。"),
                                 btnHeplOut->GetNode()->GetWorldPosition(), {-80, -10});
}

void MapEquipPageUICtr::BtnHelpOnClick() {
    const std::string text = I18n::GetText(
        "幻境道具（包括装备）会随着少年离开幻境而消失。少年最终会发现不是因为这些道具变强了，真正变强的是——少年自己。");
    SkillInfoDescUICtr::OpenInfo(text, btnHeplON->GetNode()->GetWorldPosition(), {0, -10});
}

void MapEquipPageUICtr::BtnToggleClick(bool on) { DreamPlayerMng::Instance().equipment.OpAutoEquip(on); }

}  // namespace selvarn
