/*
 * Shows the machine's numbers, talents and progress to its next star, and asks the server for that
 * star. One table of properties drives the texts, the help buttons and their explanations, so Init
 * has to build the map of texts before UpdatePanel or a help click uses it. The star's cost is
 * worked out anew from the record and the bag on each redraw and click. Changed numbers come back
 * to this pane, while the answer to a star request is handled by MachineUICtr, which then calls
 * UpdatePanel here.
 */
#include "client/robot/machine/RobotPropertyUICtr.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/machine/MachineUICtr.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using enum eRobotProperty;

// Ties a property to its nodes and its help. The name must match the nodes in the prefab letter
// for letter, even where its spelling is odd.
struct PropertyLine {
    eRobotProperty property;
    /// In the names of its nodes.
    const char* name;
    // Passed through I18n::GetText when shown, so it is also the key of the translation.
    const char* help;
};

/// The strongest blow stands for both ends of the attack.
constexpr PropertyLine kPropertyLines[] = {
    {Hp, "Hp", "生命：机关甲的生命值，降至0时死亡。"},
    {Mp, "Mp", "能量：机关甲施放技能需要消耗能量。"},
    {MaxAtk, "Atk", "攻击：机关甲的攻击力，影响伤害值。"},
    {Speed, "Speed", "机动：机关甲的行动速度，机动越高，行动频率越快。"},
    {Hit, "Hit", "命中：战斗时可以无视敌方相等的闪避属性。"},
    {Dodge, "Doage", "闪避：影响机关甲的闪避概率，闪避成功则不受伤害。"},
    {Crit, "Crit", "暴击：影响机关甲的暴击概率，暴击成功则造成多倍伤害。"},
    {Resi, "Resi", "韧性：战斗时可以无视敌方相等的暴击属性。"},
    {Def, "Def", "装甲：受到攻击时可以减免伤害。"},
    {Ptr, "Ptr", "破甲：战斗时可以无视敌方相等的破甲属性。"},
};

// The goods that raise a machine's star have an id at a fixed distance from the machine's own, so
// another main machine needs other goods.
int GetStarItem(const JsonMachineModel& machine) { return machine.MainMachine + TplRobotProp::itemAdd; }

}  // namespace

SELVARN_COMPONENT(RobotPropertyUICtr);

bool RobotPropertyUICtr::HavePoint() {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine || !machine->GetTpl()) return false;
    // At the last star there is no row for star + 1, so the dot stays off however many goods are
    // held.
    return TplUpgradeStar::GetTpl(machine->GetStar() + 1) && GetUpgradeInfo(*machine).IsEnough();
}

void RobotPropertyUICtr::Init(Ref<MachineUICtr> root) {
    MachineRightCommon::Init(std::move(root));
    InitBtnInfo();
    InitBtnHaveSound("btnUpgrade", {this, &RobotPropertyUICtr::BtnUpgradeClick});
    btnQuaInfo = InitBtnHaveSound("imgQuaInfo", {this, &RobotPropertyUICtr::BtnLookInfo});
    KTool::DoImgRedPoint(imgUpgradePoint, false);
    Hear(KNetName::CallBack::MachinePropChangeRes, {this, &RobotPropertyUICtr::MachinePropChangeRes});
}

void RobotPropertyUICtr::InitBtnInfo() {
    for (const PropertyLine& line : kPropertyLines) {
        // The name Hp gives texHpNum for the number, and imgHpInfo and texHpName for the two
        // buttons.
        values[line.property] = GetTex(fmt::format("tex{}Num", line.name));
        for (const char* button : {"img{}Info", "tex{}Name"}) {
            // The pattern comes from a loop variable, which fmt can't check while compiling, hence
            // fmt::runtime.
            InitBtnNoSound(fmt::format(fmt::runtime(button), line.name),
                           {this, [this, property = line.property] { BtnPropertyClick(property); }});
        }
    }
}

void RobotPropertyUICtr::Show() {
    MachineRightCommon::Show();
    UpdatePanel();
}

void RobotPropertyUICtr::UpdatePanel() {
    MachineRightCommon::UpdatePanel();
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    const Shared<TplRobotProp> row = machine ? machine->GetTpl() : nullptr;
    if (!row) return;
    for (const auto& [property, text] : values) text->SetText(fmt::to_string(machine->GetNumByType(property)));
    // Has to follow the loop, which has just written the maximum alone into this text. A range of
    // 10 to 14 now reads 10-14.
    values[MaxAtk]->SetText(fmt::format("{}-{}", machine->GetNumByType(MinAtk), machine->GetNumByType(MaxAtk)));

    const int star = machine->GetStar();
    texTalent1Name->SetText(fmt::format("{}{}{}", I18n::GetText("天赋 "), star, I18n::GetText("级")));
    texTalent1Desc->SetText(row->GetTalengDesc(star, /*first=*/true));
    texTalent2Desc->SetText(row->GetTalengDesc(star, /*first=*/false));

    ShowAtNativeSize(btnQuaInfo->GetNode()->GetComponent<Image>(), SpriteGetTool::GetItemSpr(GetStarItem(*machine)));
    const StarCost cost = GetUpgradeInfo(*machine);
    texProgress->SetText(fmt::format("{}/{}", cost.held, cost.needed));
    // With 15 goods held and 20 needed, the text reads 15/20 and the bar is filled to 0.75.
    imgProgress->SetFillAmount(static_cast<float>(cost.held) / static_cast<float>(cost.needed));
    imgUpgradePoint->GetNode()->SetActive(HavePoint());
}

bool RobotPropertyUICtr::StarCost::IsEnough() const { return held >= needed; }

RobotPropertyUICtr::StarCost RobotPropertyUICtr::GetUpgradeInfo(const JsonMachineModel& machine) {
    const int star = machine.GetStar();
    return {.held = GamePlayerMng::Instance().bag.GetGoodNum(GetStarItem(machine)),
            .needed = TplUpgradeStar::GetHeroNum(star, star + 1)};
}

void RobotPropertyUICtr::BtnPropertyClick(eRobotProperty property) {
    // The result of the search is used without a test for the end, so the property must be in the
    // table. InitBtnInfo keeps to this by taking it from there.
    const auto& line = *std::ranges::find(kPropertyLines, property, &PropertyLine::property);
    SkillInfoDescUICtr::OpenInfo(I18n::GetText(line.help), values[property]->GetNode()->GetWorldPosition(), {});
}

void RobotPropertyUICtr::BtnLookInfo() {
    if (const auto machine = GamePlayerMng::Instance().robots.GetMachine()) {
        EquipItemUIMng::Instance().ShowGoods(GetStarItem(*machine));
    }
}

void RobotPropertyUICtr::BtnUpgradeClick() {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    // The button can be pressed with too few goods as well; then nothing is sent.
    if (machine && GetUpgradeInfo(*machine).IsEnough()) UpgradeMachineStar(machine->MainMachine);
}

void RobotPropertyUICtr::UpgradeMachineStar(int machineId) {
    KNetMng::Instance().RequireInfo(KNetName::Require::UpgradeMachineStarReq, Json::Object({{"MachineId", machineId}}),
                                    true);
}

void RobotPropertyUICtr::MachinePropChangeRes(const Json& body) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    // Written into the shared record, so that other screens see the new numbers too, and before
    // the redraw that reads them.
    machine->Prop = body.Get<std::vector<int>>("Prop");
    machine->power = body.Get<int>("Power");
    UpdatePanel();
}

}  // namespace selvarn
