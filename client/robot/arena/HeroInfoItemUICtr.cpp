/*
 * Shows one arena opponent and passes a click on to the arena panel. Init has to come first, as it
 * supplies the panel that BtnSureClick calls; Show then keeps the opponent whom that click
 * challenges.
 */
#include "client/robot/arena/HeroInfoItemUICtr.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/arena/RobotSportsUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(HeroInfoItemUICtr);

void HeroInfoItemUICtr::Init(Ref<RobotSportsUICtr> arena) {
    root = std::move(arena);
    InitBtnHaveSound("btnSure", {this, &HeroInfoItemUICtr::BtnSureClick});
}

void HeroInfoItemUICtr::Show(Shared<JsonArenaDataModel> opponent) {
    if (!opponent) return Hide();
    model = std::move(opponent);
    // A HeadId of 0 or less takes the icon of head 1.
    ShowAtNativeSize(imgHeroInfo, SpriteGetTool::GetHeroIcon(std::max(model->HeadId, 1), eHeroIconType::Yuan));
    texName->SetText(model->Name);
    texOrder->SetText(I18n::GetText("排名：") + std::to_string(model->Rank));
    texPower->SetText(I18n::GetText("战斗力:") + std::to_string(model->Power));
    // Brings back a place that an earlier call without an opponent has hidden.
    GetNode()->SetActive(true);
}

void HeroInfoItemUICtr::Hide() { GetNode()->SetActive(false); }

void HeroInfoItemUICtr::BtnSureClick() { root->RequreFighting(model); }

}  // namespace selvarn
