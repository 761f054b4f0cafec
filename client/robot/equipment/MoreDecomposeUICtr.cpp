/*
 * Lists the bag's equipment, keeps the chosen slots in selectInfos and asks the server to break
 * them up. Restart rebuilds the list, and ShowQuaInfo replaces the whole selection by what the
 * toggles say, so single ticks are lost when a toggle changes. The MoreItem rows ask IsSelected
 * when they are drawn and report ticks to SureClick. Both ways of choosing end in ShowYield.
 */
#include "client/robot/equipment/MoreDecomposeUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {
namespace {

/// The best pieces lead.
bool CompareInfo(int slotId, int otherSlotId) {
    // Both slots must hold a piece, as the results are used without a check. Equal qualities keep
    // their bag order through the stable sort.
    const GamePlayerMng& player = GamePlayerMng::Instance();
    return player.robots.GetRobotEquipBySlotId(slotId)->Quality >
           player.robots.GetRobotEquipBySlotId(otherSlotId)->Quality;
}

int CountYield(const JsonEquipModel& piece) {
    const Shared<TplRobotEquipBreakup> row = TplRobotEquipBreakup::GetTpl(piece.Tpl()->level);
    if (!row) return 0;
    // The leading 0 lets quality serve as the index: quality 3 takes quality3. A quality outside 1
    // to 4 yields nothing, like a level without a row.
    const int yields[] = {0, row->quality1, row->quality2, row->quality3, row->quality4};
    return piece.Quality > 0 && piece.Quality < std::ssize(yields) ? yields[piece.Quality] : 0;
}

}  // namespace

SELVARN_COMPONENT(MoreDecomposeUICtr);

void MoreDecomposeUICtr::Open() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::MoreDecomposeUICtr); }

void MoreDecomposeUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnSure", {this, &MoreDecomposeUICtr::BtnSureClick});
    // The order matters: ShowQuaInfo takes a toggle's index plus one as its quality, so the first
    // stands for 1.
    for (const char* name : {"togGreen", "togBlue", "togPurple"}) {
        toggles.push_back(GetGo<Toggle>(name));
        toggles.back()->onValueChanged.Add({this, [this](bool) { ShowQuaInfo(); }});
    }
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::RobotPrefab, "MoreItem", 5);
    Hear(KNetName::CallBack::EquipDecomposeRes, {this, &MoreDecomposeUICtr::EquipDecomposeRes});
}

void MoreDecomposeUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    Restart();
}

void MoreDecomposeUICtr::AccountReplaced() { Restart(); }

void MoreDecomposeUICtr::Restart() {
    // The list is ready before the toggles are reset, because a change there can run ShowQuaInfo,
    // which shows it.
    allInfos = GamePlayerMng::Instance().robots.GetRobotPageEquips(PlayerRobots::kAny);
    std::ranges::stable_sort(allInfos, CompareInfo);
    for (const Ref<Toggle>& toggle : toggles) toggle->SetOn(false);
    // Called outright as well, since toggles that were already off may report no change.
    ShowQuaInfo();
}

void MoreDecomposeUICtr::ShowQuaInfo() {
    std::vector<int> curQua;
    for (int i = 0; i < std::ssize(toggles); ++i) {
        if (toggles[i]->IsOn()) curQua.push_back(i + 1);
    }
    selectInfos = GamePlayerMng::Instance().robots.GetRobotAllPageEquips(curQua);
    // Filling again makes the rows ask for their ticks anew. MoreItem reads the two values by
    // position: the slots, then this panel.
    loop->Fill(allInfos.size(), {allInfos, Ref(this)});
    ShowYield();
}

void MoreDecomposeUICtr::ShowYield() {
    int yield = 0;
    for (const int slotId : selectInfos) {
        yield += CountYield(*GamePlayerMng::Instance().robots.GetRobotEquipBySlotId(slotId));
    }
    texHopeNum->SetText(fmt::to_string(yield));
}

bool MoreDecomposeUICtr::IsSelected(int slotId) const { return Contains(selectInfos, slotId); }

void MoreDecomposeUICtr::SureClick(int slotId, bool ticked) {
    // A row that sets its toggle while being drawn can report here too. Stopping at an unchanged
    // state also keeps a slot from being entered twice and counted double.
    if (ticked == IsSelected(slotId)) return;
    if (ticked) {
        selectInfos.push_back(slotId);
    } else {
        std::erase(selectInfos, slotId);
    }
    ShowYield();
}

void MoreDecomposeUICtr::BtnSureClick() {
    KNetMng::Instance().RequireInfo(KNetName::Require::EquipDecomposeReq, Json::Object({{"IdGroup", selectInfos}}),
                                    true);
}

void MoreDecomposeUICtr::EquipDecomposeRes(const Json&) {
    // A reply that comes while the panel is hidden closes nothing.
    if (GetNode()->IsActiveInHierarchy()) CloseNow();
}

}  // namespace selvarn
