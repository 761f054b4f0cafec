/*
 * Opens a panel that introduces a kind of goods and fills it by guide type. `Show` opens it and
 * calls `UpdateInfo`, which takes title and sentence from the two static getters and derives the
 * names of two sprites from the type. The item type affects only the choice of the information
 * picture.
 */
#include "client/ui/dialogs/SystemShowUICtr.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/tables/GoodEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Translates the three pieces separately and colours the middle one red. Their order is fixed, so
// the translations have to read well in that order.
std::string Sentence(const char* before, const char* highlighted, const char* after = "") {
    return I18n::GetText(before) + KExtend::ChangeStrColor(I18n::GetText(highlighted), ColorConst::Red) +
           I18n::GetText(after);
}

}  // namespace

SELVARN_COMPONENT(SystemShowUICtr);

void SystemShowUICtr::Show(eTriggerGuideType type, int itemType) {
    const auto panel = KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::SystemShowUICtr).As<SystemShowUICtr>();
    // The handle is empty if the panel did not open, and there is then nothing to fill.
    if (panel) panel->UpdateInfo(type, itemType);
}

void SystemShowUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &SystemShowUICtr::CloseSelf});
    GetTex("okText")->SetText(I18n::GetText("确定"));
}

void SystemShowUICtr::UpdateInfo(eTriggerGuideType type, int itemType) {
    texName->SetText(GetName(type, itemType));
    texDesc->SetText(GetDesc(type, itemType));

    const std::string stem = "Sys" + EnumName(type);
    // Weapons have two information pictures: suffix "1" for `WeaponItem`, "2" for other item
    // types. If the type's name is "Weapon", the sprites are "SysWeaponEffect" and
    // "SysWeapon1Info" or "SysWeapon2Info"; the effect has no variants.
    const char* variant = type != eTriggerGuideType::Weapon ? "" : itemType == ToInt(eGoodType::WeaponItem) ? "1" : "2";
    imgEffect->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, stem + "Effect"));
    ShowAtNativeSize(imgInfo, KLoad::LoadSprite(eABType::DreamSprite, stem + variant + "Info"));
}

// A type added here needs its case in `GetDesc` too, or its panel shows a title without a
// sentence.
std::string SystemShowUICtr::GetName(eTriggerGuideType type, int /*itemType*/) {
    switch (type) {
        case eTriggerGuideType::Equip:
            return I18n::GetText("幻境套装");
        case eTriggerGuideType::Drug:
            return I18n::GetText("武侠经脉");
        case eTriggerGuideType::Weapon:
            return I18n::GetText("神兵利器");
        default:
            return "";
    }
}

std::string SystemShowUICtr::GetDesc(eTriggerGuideType type, int /*itemType*/) {
    switch (type) {
        case eTriggerGuideType::Equip:
            return Sentence("幻境内,集齐", "套装", "的少年会更加强大");
        case eTriggerGuideType::Drug:
            return Sentence("幻境外,草药可用于打通", "经脉");
        case eTriggerGuideType::Weapon:
            return Sentence("幻境外,矿石和神兵图纸可用于打造可以合成", "神兵");
        default:
            return "";
    }
}

}  // namespace selvarn
