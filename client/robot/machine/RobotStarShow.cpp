/*
 * Opens a window with the machine's head, its stars and its two talents at the star just reached.
 * Init gathers the star images once, and Enter fills them from the machine record. The new star
 * must therefore be in the record before ShowStar is called, as
 * MachineUICtr::UpgradeMachineStarRes sees to.
 */
#include "client/robot/machine/RobotStarShow.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotStarShow);

void RobotStarShow::ShowStar() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotStarShow); }

void RobotStarShow::Init() {
    KUIPanel::Init();
    starInfo = GetGo("StarItem")->GetComponentsInChildren<Image>(Search::All);
    KTool::DoImgRotate(GetImg("imgZhong"));
}

void RobotStarShow::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    const Shared<TplRobotProp> row = machine ? machine->GetTpl() : nullptr;
    if (!row) return;
    // The picture is chosen by the machine's id: 3 loads robothead3.
    ShowAtNativeSize(imgHead,
                     KLoad::LoadSprite(eABType::RobotSpriteCommon, fmt::format("robothead{}", machine->MainMachine)));
    const int star = machine->GetStar();
    SpriteGetTool::ShowStarInfo(starInfo, star, eThreeQuationType::Orange);
    // Three lines in one text: the heading, which alone is coloured, then the first and the second
    // talent.
    texTalent->SetText(
        fmt::format("{}\r\n{}\r\n{}", KExtend::ChangeStrColor(I18n::GetText("天赋:"), ColorConst::GreenHigh),
                    row->GetTalengDesc(star, /*first=*/true), row->GetTalengDesc(star, /*first=*/false)));
}

}  // namespace selvarn
