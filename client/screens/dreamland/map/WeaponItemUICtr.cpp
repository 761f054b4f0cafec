/*
 * Draws one weapon of the team and applies its effect to the run when the player uses it.
 * UpdateInfo stores the id that later calls work with; a tap opens the description, which gets
 * useWeapon as its callback. useWeapon picks the effect by id, and UseWeaponFinsh then starts the
 * cooldown, saves and redraws. Effects that need a card take a detour: AskForCard opens the card
 * page, and UseWeaponFinsh runs from that page's callback instead.
 */
#include "client/screens/dreamland/map/WeaponItemUICtr.h"

#include "client/assets/MaterialTool.h"
#include "client/core/KApp.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kGiftedFood = 5;
constexpr int kGiftedGold = 30;
// Multiplied by the food in stock, so 7 food make a change of 14.
constexpr int kHealthPerFood = 2;
/// The key of the cards that a weapon draws from.
constexpr int kGiftedCardType = 1;

void OpenTreasureBox() {
    RunScreen::Instance().MapEventClick(
        MapItemData::MakeDetached(MapEventGenMng::Instance().GetEvent(eMapEventType::TreasureBox)), 0);
}

// Draws one piece from all equipment types. The gain is recorded before CheckAddItemAnim, which
// has nothing of this piece to show until then. When no piece can be drawn the run gains nothing,
// and useWeapon still goes on to UseWeaponFinsh.
void GainEquipment() {
    MapEquipGenMng& pieces = MapEquipGenMng::Instance();
    const int itemId = pieces.RangeEquip({}, eEquipmentType::All);
    if (itemId == MapEquipGenMng::kNoPiece) return;
    DreamMapMng::Instance().GetGains().AddEquipWithAnim(pieces.SpawnEquip(itemId, KApp::GetNowTime().second));
    RunScreen::Instance().CheckAddItemAnim();
}

void HealByFood() {
    const int health = kHealthPerFood * DreamPlayerMng::Instance().supplies.GetFood();
    DreamPlayerMng::Instance().numbers.ChangeCurHp(-health);
    // Without food the amount is 0, and no message appears.
    if (health > 0) RunIcons::ShowInfoByColor(eMapEventEffectType::CurHp, health, ColorConst::Damage);
}

// Works like GainEquipment, with a card: draw an id, stop if there is none, add the card, then
// start the animation.
void GainCard() {
    CardLoadMng& cards = CardLoadMng::Instance();
    const int cardId = cards.SpawnCardRangeByType(false, {}, kGiftedCardType, 0);
    if (cardId == CardLoadMng::kNoCard) return;
    DreamMapMng::Instance().GetGains().AddCardWithAnim(cards.SpawnCard(cardId));
    RunScreen::Instance().CheckAddItemAnim();
}

}  // namespace

SELVARN_COMPONENT(WeaponItemUICtr);

void WeaponItemUICtr::Init() {
    btnClick = GetNode()->GetComponent<Button>();
    KExtend::AddEventOnBtnHaveSound(btnClick, {this, &WeaponItemUICtr::BtnClick});
}

// An id of 1 or more that finds no weapon hides the widget too. Hiding leaves weaponId as it was,
// so it is only meaningful while the widget is shown.
void WeaponItemUICtr::UpdateInfo(int id) {
    const Shared<JsonWeaponModel> weapon = id >= 1 ? GamePlayerMng::Instance().weapons.GetWeapon(id) : nullptr;
    if (!weapon) return HideInfo();
    GetNode()->SetActive(true);
    weaponId = id;
    texCdCool->SetText(std::to_string(weapon->curCdCool));
    texCdCool->GetNode()->SetActive(weapon->HaveCd());
    if (weapon->CanUse()) {
        CanClick();
    } else {
        NoCanClick();
    }
    ShowAtNativeSize(imgInfo, weapon->GetItemIcon());
}

void WeaponItemUICtr::HideInfo() { GetNode()->SetActive(false); }

// The empty material takes off the one that NoCanClick sets. Widgets are redrawn in place, so a
// weapon that becomes usable again needs this to lose its grey look.
void WeaponItemUICtr::CanClick() { imgInfo->SetMaterial({}); }

void WeaponItemUICtr::NoCanClick() { imgInfo->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Mat_NoColor)); }

void WeaponItemUICtr::BtnClick() {
    SkillInfoDescUICtr::OpenInfo(weaponId, GetNode()->GetWorldPosition(), {this, &WeaponItemUICtr::useWeapon});
}

void WeaponItemUICtr::useWeapon() {
    DreamMapMng& run = DreamMapMng::Instance();
    switch (static_cast<eWeaponType>(weaponId)) {
        case eWeaponType::YiTian:
            // Returns instead of breaking, so that the cooldown does not start here: the player
            // may still leave the card page without a choice.
            return AskForCard(eCardPageType::UpgradeLevel);
        case eWeaponType::TuRong:
            return AskForCard(eCardPageType::RemoveCard);
        case eWeaponType::DaGou:
            run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Food, kGiftedFood, GainStyle::FlyToMap);
            break;
        case eWeaponType::YuXiao:
            OpenTreasureBox();
            break;
        case eWeaponType::JinLun:
            run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Gold, kGiftedGold, GainStyle::FlyToMap);
            break;
        case eWeaponType::BaWang:
            DreamPlayerMng::Instance().heroes.CutSkillCutCd(1);
            break;
        case eWeaponType::XuanTie:
            GainEquipment();
            break;
        case eWeaponType::XiuHua:
            HealByFood();
            break;
        case eWeaponType::FengHuang:
            // Runs before UseWeaponFinsh, which then sets this weapon's own cooldown to its full
            // value; the cut therefore does not shorten the cooldown that this use starts.
            DreamPlayerMng::Instance().weapons.CutWeaponCd(1);
            break;
        case eWeaponType::JinLin:
            GainCard();
            break;
        default:
            // An id without an effect here ends without a cooldown, a save or a redraw.
            return;
    }
    UseWeaponFinsh();
}

void WeaponItemUICtr::AskForCard(eCardPageType action) {
    MapCardsPageUICtr::Open(action, {this, [this](const Shared<JsonCardModel>&, const std::string& message) {
                                         KMoveInfoMng::Instance().ShowInfo(message);
                                         UseWeaponFinsh();
                                     }});
}

// The last step of each use, whether it comes straight from useWeapon or from the card page. The
// cooldown is set first, so that the redraw at the end already finds the new value. If the weapon
// can no longer be found, only the redraw happens.
void WeaponItemUICtr::UseWeaponFinsh() {
    if (const Shared<JsonWeaponModel> weapon = GamePlayerMng::Instance().weapons.GetWeapon(weaponId)) {
        GamePlayerMng::Instance().weapons.SetWeaponCd(weaponId, weapon->GetMacCd());
        DreamPlayerMng::Instance().SaveDreamlandPlayerJson(/*send=*/false);
    }
    RunScreen::Instance().UpdateUIInfo();
}

}  // namespace selvarn
