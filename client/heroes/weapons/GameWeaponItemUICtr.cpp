/*
 * Draws one card of the weapon list with one of two faces, and passes a tap on the found face to
 * the callback. Init has to run before a tap, since BtnClick calls what it stored. OpenWeapon and
 * CloseWeapon can follow each other in any order, because both set the model, the face and the red
 * point.
 */
#include "client/heroes/weapons/GameWeaponItemUICtr.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/heroes/weapons/GameWeaponInfoUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameWeaponItemUICtr);

void GameWeaponItemUICtr::Init(Click click) {
    delClick = std::move(click);
    InitBtnHaveSound("goOpen", {this, &GameWeaponItemUICtr::BtnClick});
}

void GameWeaponItemUICtr::OpenWeapon(Shared<JsonWeaponModel> weapon) {
    model = std::move(weapon);
    ShowFace(true);
    const std::string durability = fmt::format("{}/{}", model->GetDurability(), JsonWeaponModel::MaxDurability);
    // Star 0 means a record without a forged weapon, so durability gives way to a notice.
    texPower->SetText(model->GetStar() < 1 ? I18n::GetText("尚未打造") : I18n::GetText("耐久度:") + durability);
    texName->SetText(model->GetName());
    ShowAtNativeSize(imgIcon, model->GetNormalIcon());
    const bool canUpgrade = GameWeaponInfoUICtr::CanUpgrade(model->GetId());
    imgRedPoint->GetNode()->SetActive(canUpgrade);
    if (canUpgrade) KTool::DoImgRedPoint(imgRedPoint, true);
}

void GameWeaponItemUICtr::CloseWeapon(int weaponId) {
    model = nullptr;
    ShowFace(false);
    ShowAtNativeSize(imgNoIcon, SpriteGetTool::GetWeaponSpr(weaponId));
    imgRedPoint->GetNode()->SetActive(false);
}

void GameWeaponItemUICtr::ShowFace(bool isFound) {
    goOpen->SetActive(isFound);
    goNoOpen->SetActive(!isFound);
}

void GameWeaponItemUICtr::BtnClick() { delClick(model); }

}  // namespace selvarn
