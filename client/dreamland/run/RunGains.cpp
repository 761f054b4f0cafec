/*
 * Applies the run's gains and losses to DreamPlayerMng first and shows them afterwards, so that
 * views told to redraw find the new values. Changes of numbers end in ShowChange, which picks
 * between a silent update, a floating number and a flying icon. Goods, equipment and cards enter
 * the team's possessions at once and are also put in waiting, where the screen collects them for
 * its animation. Gold and food can be refused, and then nothing is shown.
 */
#include "client/dreamland/run/RunGains.h"

#include "client/battle/CardModel.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUIName.h"

namespace selvarn {
namespace {

DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }

}  // namespace

// Numbers.

bool RunGains::ChangePropertyWithAnim(ePlayerProperty property, int change, GainStyle style) {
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
            ChangeDefWithAnim(change, style);
            return true;
        case ePlayerProperty::Mp:
            ChangeMpWithAnim(change, style);
            return true;
        case ePlayerProperty::Food:
            // Food and gold pass on their own answer, so a caller can use this as a payment and
            // stop on false.
            return ChangeFoodWithAnim(change, style);
        case ePlayerProperty::Gold:
            return ChangeGoldWithAnim(change, style);
        default:
            // A property without a case changes nothing and still answers true.
            return true;
    }
}

// The weapon ShenHuo holds the maximum health still, and adds a point of defence to every gain of attack or defence.

void RunGains::ChangeHpWithAnim(int change, GainStyle style) {
    if (Team().weapons.HaveWeapon(eWeaponType::ShenHuo)) {
        // Losses are stopped as well as gains, and the player sees only this message.
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("圣火令效果触发"));
    }
    Team().ChangeProperty(ePlayerProperty::Hp, change);
    // This call only shows the number. The change itself was made by ChangeProperty above.
    ChangeCurHpWithAnim(change, style);
}

void RunGains::ChangeAtkWithAnim(int change, GainStyle style) {
    Team().ChangeProperty(ePlayerProperty::Atk, change);
    ShowChange(ePlayerProperty::Atk, change, style, eMapEventEffectType::HeroAtk, ColorConst::AtkColor);
    // AddDefence is called directly so that the bonus is not raised a second time. An attack gain
    // of 3 brings 1 defence, where ChangeDefWithAnim would make it 2. A loss of attack brings
    // none.
    if (change > 0 && Team().weapons.HaveWeapon(eWeaponType::ShenHuo)) AddDefence(1, style);
}

void RunGains::ChangeDefWithAnim(int change, GainStyle style) {
    // With the weapon, a gain of 2 becomes 3, while -2 and 0 pass unchanged.
    AddDefence(change > 0 && Team().weapons.HaveWeapon(eWeaponType::ShenHuo) ? change + 1 : change, style);
}

void RunGains::AddDefence(int change, GainStyle style) {
    Team().ChangeProperty(ePlayerProperty::Def, change);
    ShowChange(ePlayerProperty::Def, change, style, eMapEventEffectType::HeroDef, ColorConst::DefColor);
}

bool RunGains::ChangeGoldWithAnim(int change, GainStyle style) {
    // ChangeProperty both checks and pays, so a refusal has to return before any icon suggests
    // that gold has moved.
    if (!Team().ChangeProperty(ePlayerProperty::Gold, change)) return false;
    ShowChange(ePlayerProperty::Gold, change, style, eMapEventEffectType::Gold, ColorConst::GoldColor);
    return true;
}

bool RunGains::ChangeFoodWithAnim(int change, GainStyle style) {
    if (!Team().ChangeProperty(ePlayerProperty::Food, change)) return false;
    ChangeCurFoodOnlyAnim(change, style);
    return true;
}

void RunGains::ChangeMpWithAnim(int change, GainStyle style) {
    Team().ChangeProperty(ePlayerProperty::Mp, change);
    ShowChange(ePlayerProperty::Mp, change, style, eMapEventEffectType::Lan, ColorConst::MpColor);
}

void RunGains::ChangeApWithAnim(int change, GainStyle style) {
    Team().ChangeProperty(ePlayerProperty::Ap, change);
    ShowChange(ePlayerProperty::Ap, change, style, eMapEventEffectType::Lan, ColorConst::ApColor);
}

void RunGains::ChangeCurHpWithAnim(int change, GainStyle style) {
    ShowChange(ePlayerProperty::Hp, change, style, eMapEventEffectType::CurHp, ColorConst::Damage);
}

void RunGains::ChangeCurFoodOnlyAnim(int change, GainStyle style) {
    ShowChange(ePlayerProperty::Food, change, style, eMapEventEffectType::OpFoodPower, ColorConst::White);
}

void RunGains::ShowChange(ePlayerProperty property, int change, GainStyle style, eMapEventEffectType icon,
                          const std::string& color) {
    // This comes before the test for zero, so an unseen change of 0 still makes the views redraw.
    // With the other styles a 0 does nothing at all.
    if (style == GainStyle::Unseen) return KEventSingleton::RunEvent(property);
    if (change == 0) return;
    if (style != GainStyle::FloatNumber) {
        // No event is raised here, as the number is to be redrawn when its icon arrives. Raising
        // it now would show the new value too early.
        return DreamMapMng::Instance().GetScreen().ChangeProperty(property, change, style == GainStyle::FlyToMap);
    }
    RunIcons::ShowInfoByColor(icon, change, color);
    KEventSingleton::RunEvent(property);
}

// Goods and cards.

void RunGains::AddItemWithAnim(const Items& items, const Maps& maps) {
    // The queue is filled before the screen is asked, so that CheckAddItemAnim finds the new
    // goods. If another panel is on top, they stay in waiting, though the bag already holds them.
    waiting.items.insert(waiting.items.end(), items.begin(), items.end());
    waiting.maps.insert(waiting.maps.end(), maps.begin(), maps.end());
    Team().bag.AddDreamItem(items, maps);
    if (KGuideManager::CheckIsLastPanel(EnumName(KUIName_Dream::MapSelectUICtr)))
        DreamMapMng::Instance().GetScreen().CheckAddItemAnim();
}

void RunGains::AddItemWithAnim(int goodsId, int count) {
    if (TplItem::GetTpl(goodsId)) AddItemWithAnim(MakeShared<JsonItemModel>(goodsId, count));
}

void RunGains::AddItemWithAnim(const Shared<JsonItemModel>& item) { AddItemWithAnim(Items{item}, Maps()); }

void RunGains::AddEquipWithAnim(const Shared<EquipModel>& piece) {
    if (!piece) return;
    // Equipment goes to its own store rather than the bag, and shares only the waiting list with
    // goods. The screen is not prompted here, so the piece waits until the screen next looks.
    Team().equipment.AddEquip(piece, {.heard = true});
    waiting.items.push_back(piece);
}

void RunGains::AddCardWithAnim(const Shared<CardModel>& gained) {
    if (!gained || gained->Tid <= 0) return;
    // Asked before AddCard, so that the card being added cannot itself count as already known. A
    // Tid of 0 or less has been turned away above, leaving both the deck and waiting untouched.
    waiting.isKnownCard = KGuideManager::Instance().IsGetCard(gained->Tid);
    Team().deck.AddCard(gained);
    waiting.card = gained;
}

}  // namespace selvarn
