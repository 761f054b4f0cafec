/*
 * Shares a battle model with its owner and copies its values into labels, bars and state icons.
 * Init prepares the icon row and must run before BattlingStart, which stores the model and draws
 * everything. Later calls of UpdateHpMpExtraHp read the same object again, so the model has to be
 * changed before the call. RobotBuffConUICtr gets the model and the head through the two getters.
 */
#include "client/robot/battle/bars/RobotTopInfoUICtr.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/battle/bars/RobotBuffConUICtr.h"
#include "client/robot/battle/bars/RobotBuffItem.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/input/EventTrigger.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotTopInfoUICtr);

void RobotTopInfoUICtr::Init() {
    buffs.Init(rectBuff, KLoad::LoadGo(eABType::RobotPrefab, "robotBuffItem"), {});
    const Ref<EventTrigger> eventTrigger = imgHead->GetNode()->GetComponent<EventTrigger>();
    // The popup asks this bar for its model when it opens, so a press before BattlingStart finds
    // none and lists nothing.
    AddEventOnTrigger(eventTrigger, EventTriggerType::PointerDown,
                      {this, [this](const PointerEvent&) { RobotBuffConUICtr::Open(this); }});
    AddEventOnTrigger(eventTrigger, EventTriggerType::PointerUp, {this, [](const PointerEvent&) {
                                                                      KUISingleton::Instance().ClosePopupPanel(
                                                                          KUIName_Robot::RobotBuffConUICtr, false);
                                                                  }});
}

void RobotTopInfoUICtr::BattlingStart(Shared<RobotBattlingModelInfo> info) {
    // Stored first, because the three updates read it without a check for null.
    model = std::move(info);
    UpdateName();
    UpdateHead();
    UpdateHpMpExtraHp();
}

void RobotTopInfoUICtr::UpdateName() {
    texLevel->SetText(std::to_string(model->level) + I18n::GetText("级"));
    texName->SetText(model->name);
}

void RobotTopInfoUICtr::UpdateHead() {
    ShowAtNativeSize(imgHead, GamePlayerMng::GetHeadIcon(eHeroIconType::Fang, model->headId));
}

void RobotTopInfoUICtr::UpdateHpMpExtraHp() {
    UpdateHp();
    UpdateMp();
    UpdateExtraHp();
    // The icons are filled from the whole collection at each update, not by single changes. The id
    // in each pair is not shown.
    buffs.Fill(model->buffInfo, [](RobotBuffItem& icon, const auto& idAndBuff) { icon.ShowInfo(*idAndBuff.second); });
}

void RobotTopInfoUICtr::UpdateHp() { UpdateBar(imgHp, texHp, model->curHp, model->maxHp); }

void RobotTopInfoUICtr::UpdateMp() { UpdateBar(imgPower, texPower, model->curMp, model->maxMp); }

void RobotTopInfoUICtr::UpdateExtraHp() {
    // Extra points have no maximum here, so they are a bare number, hidden together with their
    // image at zero or below.
    imgExtraHp->GetNode()->SetActive(model->curExtraHp > 0);
    texExtraHp->GetNode()->SetActive(model->curExtraHp > 0);
    texExtraHp->SetText(std::to_string(model->curExtraHp));
}

void RobotTopInfoUICtr::UpdateBar(const Ref<Image>& bar, const Ref<Text>& text, int current, int max) {
    text->SetText(fmt::format("{}/{}", current, max));
    // The cast comes before the division: 45 of 60 gives 0.75, where whole numbers would give 0. A
    // maximum of zero leaves the bar empty instead of dividing by it.
    bar->SetFillAmount(max > 0 ? static_cast<float>(current) / static_cast<float>(max) : 0);
}

Shared<RobotBattlingModelInfo> RobotTopInfoUICtr::GetModel() const { return model; }

Ref<Image> RobotTopInfoUICtr::GetHeadIcon() const { return imgHead; }

}  // namespace selvarn
