#include "client/robot/hub/RobotMainUICtr.h"

#include "client/core/KApp.h"
#include "client/core/NotBuiltYet.h"
#include "client/net/records/JsonApModel.h"
#include "client/robot/RobotMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotMainUICtr);

void RobotMainUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &RobotMainUICtr::BtnCloseClick});
}

void RobotMainUICtr::UpdateEnergy(const Shared<JsonApModel>&, int) { NotBuiltYet("RobotMainUICtr::UpdateEnergy"); }

void RobotMainUICtr::BtnCloseClick() {
    RobotMng::Instance().End();
    KApp::Instance().EnterScene(eSceneType::Game);
}

}  // namespace selvarn
