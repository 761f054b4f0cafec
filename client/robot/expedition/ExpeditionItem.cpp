/*
 * Serves as either a stage or a chest, as the last Show call decided. Each of those calls sets the
 * kind, the index and the greyness together, and BtnInfoClick sends the index to the matching
 * request of the screen. Stages and chests are counted separately from 0, so an index means
 * nothing without `isFighting`.
 */
#include "client/robot/expedition/ExpeditionItem.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/expedition/ExpeditionUICtr.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ExpeditionItem);

void ExpeditionItem::Init(Ref<ExpeditionUICtr> root) {
    uiCtr = std::move(root);
    KExtend::AddEventOnBtnHaveSound(GetNode()->GetComponent<Button>(), {this, &ExpeditionItem::BtnInfoClick});
}

void ExpeditionItem::ShowFightingInfo(int stage, bool isCur, const JsonEnemyModel& enemy) {
    isFighting = true;
    index = stage;
    // Being current only changes the sprite; a beaten stage goes grey either way.
    UpdateSpr(isCur ? "dangqian" : "yuan", enemy.Status == JsonEnemyModel::kBeaten);
}

void ExpeditionItem::ShowRewardInfo(int chest, int state) {
    isFighting = false;
    index = chest;
    UpdateSpr("baoxiang", state == 1);
}

void ExpeditionItem::UpdateSpr(const std::string& sprite, bool grey) {
    noColor = grey;
    const Ref<Image> image = GetNode()->GetComponent<Image>();
    ShowAtNativeSize(image, KLoad::LoadSprite(eABType::RobotSpriteCommon, sprite));
    // Set on both paths, since the item is reused and would otherwise stay grey after a reset.
    image->SetMaterial(MaterialTool::GetMaterial(grey ? eCustomMaterial::Mat_NoColor : eCustomMaterial::None));
}

void ExpeditionItem::BtnInfoClick() {
    // Greyness also locks the button, so a beaten stage or an opened chest sends nothing.
    if (noColor) return;
    isFighting ? uiCtr->ExpeditionBattleReq(index) : uiCtr->GetExpeditionAwardReq(index);
}

}  // namespace selvarn
