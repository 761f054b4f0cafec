/*
 * Builds the loading view once from a built-in prefab, keeps references to its widgets and writes
 * progress, status and tips into them. The byte counts are turned into a fraction and a text and
 * then take the same path as plain progress. What the status line and the bar show also depends on
 * the region and on whether the game is under review.
 */
#include "client/assets/LoadingMng.h"

#include "client/assets/KResourceMng.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "engine/base/Random.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/widgets/Slider.h"

namespace selvarn {
namespace {

/// The last one is only true of the region CN.
constexpr std::string_view GameTips[] = {
    "花费300铜币在幻境商店购买【入场券】可开启【商行】。",
    "击败幻境每层的带头大哥可获得武侠碎片。",
    "武侠满星后的多余碎片可在【商行-武侠】处进行兑换。",
    "卡牌的【攻击相关】为我方攻击力减去对方的防御力。",
    "卡牌的【防御相关】为我方防御力减去对方的攻击力。",
    "每个幻境都可以在商城购买特殊【英雄令】。",
    "完成【英雄令】挑战可领取【传奇武侠】。",
    "金叶、草药、矿石、神兵图纸、武侠碎片可以在结算后带出幻境副本。",
    "幻境中获得的装备、卡牌会在结算后自动重置消失。",
    "幻境中【食物】不足时，每次探索会扣除血量上限5%的生命值。",
    "紫色武侠满星后将不会在图书馆内出现，除非所有紫色武侠都满星。",
    "橙色武侠满星后将不会在图书馆内出现，除非所有橙色武侠都满星。",
    "每个武侠的天赋不需要上阵也会生效。",
    "【狮王】天赋可以降低【武魂卷轴】出售价格，最高20%。",
    "石碑拓印后的武学才会出现在幻境中。",
    "武学可以通过碎片进行突破，提升效果。",
    "遇到无法击败的敌人，可点击【头像】-【帮助】查看游戏攻略。",
    "点击【头像】-【账号福利】，可以领取各种超值礼包码。",
};

/// While a store reviews the game, it is shown no sign of a download.
bool HidesProgress() {
    return (KApp::IsRegionType(eRegionType::SG) || KApp::IsRegionType(eRegionType::TW)) && KApp::IsReviewing();
}

}  // namespace

LoadingMng::LoadingMng() = default;

void LoadingMng::Init() {
    if (go) return;
    const auto view = KResourceMng::Instance().LoadResource<Template>("Prefabs/Loading/LoadingUICtr");
    // From here on `go` marks the view as built, so a second `Init` returns at once and the
    // widgets are looked up a single time.
    go = view->Instantiate(KTool::GetUIParent());
    sliderProgram = go->FindRecursive("sliderProgram")->GetComponent<Slider>();
    texProgram = go->FindRecursive("texProgram")->GetComponent<Text>();
    texLoading = go->FindRecursive("texLoading")->GetComponent<Text>();
    imgBg = go->FindRecursive("imgBg")->GetComponent<Image>();
    texTips = go->FindRecursive("texTips")->GetComponent<Text>();

    imgBg->GetNode()->SetLocalScale(KApp::GetSuitScale());
    // This writes to the status line and may hide the bar, so it has to follow the lookups.
    SetDescInfo(I18n::GetText("正在进入游戏，请稍候..."));
}

void LoadingMng::StartLoading(bool changeProgress) {
    go->SetActive(true);
    go->MoveToFront();
    sliderProgram->SetRange(0, 1);
    // Without `changeProgress` the bar and its text go on from where the last wait left them.
    if (changeProgress) UpdateProgress(0.0f, "0%");
    texTips->SetText(GetNextTips());
}

void LoadingMng::HideLoading() { go->SetActive(false); }

void LoadingMng::SetDescInfo(const std::string& info) {
    texLoading->SetText(HidesProgress() ? I18n::GetText("请稍候……") : info);
    // The bar's own node is switched off, and `StartLoading` activates just the root, so the bar
    // stays hidden when the view is shown again.
    if (HidesProgress()) sliderProgram->GetNode()->SetActive(false);
}

void LoadingMng::UpdateProgress(float progress, const std::string& text) {
    sliderProgram->SetValue(progress);
    // An empty text stands for the percentage: a progress of 0.5 shows as 50%.
    texProgram->SetText(text.empty() ? std::to_string(KTool::FloatFloor(progress * 100)) + "%" : text);
    // Brings the view back above siblings that were added during the wait.
    go->MoveToFront();
}

void LoadingMng::UpdateProgress(std::int64_t current, std::int64_t all) {
    const std::int64_t currentMB = KTool::TransByteToM(current);
    const std::int64_t totalMB = KTool::TransByteToM(all);
    // The fraction comes from the rounded megabytes, so that the bar agrees with the text: 3 of 12
    // gives 0.25 and "3M/12M". A total that rounds to zero gives an empty bar instead of a
    // division by zero.
    const float fraction = totalMB == 0 ? 0 : static_cast<float>(currentMB) / static_cast<float>(totalMB);
    UpdateProgress(fraction, fmt::format("{}M/{}M", currentMB, totalMB));
}

std::string LoadingMng::GetNextTips() const {
    // CN draws from all 18 tips and the other regions from the first 17, so the tip for CN has to
    // stay last in the array.
    const int count = static_cast<int>(std::size(GameTips)) - (KApp::IsRegionType(eRegionType::CN) ? 0 : 1);
    return I18n::GetText(GameTips[Random::Range(0, count)]);
}

float LoadingMng::GetSliderInfo() const { return sliderProgram->GetValue(); }

}  // namespace selvarn
