/*
 * Shows a dreamland's goals and the rewards for the points they bring, on two tabs of one popup.
 * Enter sets the dreamland and opens the goals. A tab's button first switches the pages through
 * ShowItemInfo and then fills its own lists from the player's records. A claim leaves through
 * BtnRewardClick, which remembers the row and the reward, and comes back in CallBackFetchDream,
 * which marks the reward and refreshes the red dot.
 */
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"

#include <algorithm>
#include <ranges>

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/screens/dreamland/lobby/EvenItemtUICtr.h"
#include "client/screens/dreamland/lobby/EventGetItemUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Ten levels, ten points apart, give rows at 10, 20 and so on up to 100 points. UpdateReward looks
// rewards up by these figures, so they must agree with the steps in the reward table.
constexpr int kLevels = 10;
constexpr int kPointsPerLevel = 10;

}  // namespace

SELVARN_COMPONENT(DreamlandEventUICtr);

void DreamlandEventUICtr::ShowInfo(const Shared<TplDreamland>& row) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Game::DreamlandEventUICtr, {row});
}

// Needs only the player's records and the table, not an open panel, so the lobby can ask it for
// its own dot.
bool DreamlandEventUICtr::HaveInfo(int dreamId) {
    const int points = GamePlayerMng::Instance().dreamlands.GetDreamlandEventPoint(dreamId);
    return std::ranges::any_of(TplDreamlandReward::GetTpl(dreamId), [&](const Shared<TplDreamlandReward>& reward) {
        return EventGetItemUICtr::GetState(points, reward) == EventGetItemUICtr::kClaimable;
    });
}

void DreamlandEventUICtr::Init() {
    KUIPanel::Init();
    btn1 = InitBtnHaveSound("btn1", {this, &DreamlandEventUICtr::Btn1Click});
    btn2 = InitBtnHaveSound("btn2", {this, &DreamlandEventUICtr::Btn2Click});
    btnHelp = InitBtnHaveSound("btnHelp", {this, &DreamlandEventUICtr::BtnHelpClick});
    InitBtnHaveSound("btnClose", {this, &DreamlandEventUICtr::CloseSelf});
    KTool::DoImgRedPoint(imgRedPoint, false);

    rewards.Init(GetTra("Parent"), KLoad::LoadGo(eABType::GamePrefab, "eventItem"),
                 {this, [this](EventGetItemUICtr& row, int) { row.Init(this); }});

    // Both lanes of goals share one template and one way to set up a row; they differ only in the
    // goals they are filled with.
    const Shared<Template> goal = KLoad::LoadGo(eABType::GamePrefab, "DreamEventItem");
    const Action<EvenItemtUICtr&, int> init = [](EvenItemtUICtr& row, int) { row.Init(); };
    normalGoals.Init(GetTra("NormalParent"), goal, init);
    specialGoals.Init(GetTra("SpecialParent"), goal, init);

    Hear(KNetName::CallBack::FetchDreamlandAwardRes, {this, &DreamlandEventUICtr::CallBackFetchDream});
}

void DreamlandEventUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.empty()) return;
    dreamland = args[0].As<Shared<TplDreamland>>();
    // The dreamland must be set before this, because both steps of the tab change read its id.
    Btn2Click();
    UpdateRedPoint();
    UpdatePanel();
}

void DreamlandEventUICtr::AccountReplaced() {
    // Only the page on view is refreshed. The other needs nothing now, since its button fills it
    // each time it is clicked.
    goRewrad->IsActiveSelf() ? UpdateReward() : UpdateEvent();
    UpdateRedPoint();
}

void DreamlandEventUICtr::Btn1Click() {
    ShowItemInfo(true);
    UpdateReward();
}

void DreamlandEventUICtr::Btn2Click() {
    ShowItemInfo(false);
    UpdateEvent();
}

void DreamlandEventUICtr::ShowItemInfo(bool rewards) {
    // AccountReplaced reads this node's state to tell which tab is open, so the two pages must
    // always be switched together.
    goRewrad->SetActive(rewards);
    goEvent->SetActive(!rewards);
    tabs.Choose(rewards ? btn1 : btn2);

    const Shared<Sprite> emblem = KLoad::LoadSprite(eABType::GameSprite, fmt::format("tiaozhan{}", dreamland->id));
    // Dreamland 3, for instance, takes the sprite "tiaozhan3" and the item tiaozhanlin + 3. If the
    // table has no such item, the name stays blank. Both pages get their emblem and names here,
    // whichever is on view.
    const Shared<TplItem> token = TplItem::GetTpl(TplItem::tiaozhanlin + dreamland->id);
    for (const Ref<Image>& image : {imgSpecialInfo, imgTiaoZhanInfo}) image->SetSprite(emblem);
    for (const Ref<Text>& name : {texSpecialInfo, texTiaoZhanInfo}) name->SetText(token ? token->GetName() : "");
    for (const Ref<Text>& name : {texNormalInfo, texNormalTiaoZhanInfo}) name->SetText(GetNormalInfo());
}

std::string DreamlandEventUICtr::GetNormalInfo() { return I18n::GetText("挑战令"); }

void DreamlandEventUICtr::UpdateEvent() {
    using Lane = PlayerDreamlands::GoalLane;
    const PlayerDreamlands& progress = GamePlayerMng::Instance().dreamlands;
    nowPoint = progress.GetDreamlandEventPoint(dreamland->id);
    texNexPoint->SetText(std::to_string(nowPoint));
    const auto show = [](EvenItemtUICtr& row, const Shared<TplDreamlandEvent>& goal) { row.UpdateInfo(goal); };
    normalGoals.Fill(progress.GetTplsInfo(dreamland->id, Lane::Normal), show);
    specialGoals.Fill(progress.GetTplsInfo(dreamland->id, Lane::Special), show);
    // The lists are reused from one opening to the next, so each fill also undoes any earlier
    // scrolling.
    normalGoals.ScrollToStart();
    specialGoals.ScrollToStart();
}

void DreamlandEventUICtr::UpdateReward() {
    nowPoint = GamePlayerMng::Instance().dreamlands.GetDreamlandEventPoint(dreamland->id);
    texNowPoint->SetText(std::to_string(nowPoint));
    // The upper end of the range is left out, hence the + 1: the levels run from 1 to 10. Level 3
    // asks for 30 points, and its row holds the normal and the special reward of that step.
    rewards.Fill(std::views::iota(1, kLevels + 1), [this](EventGetItemUICtr& row, int level) {
        const int points = level * kPointsPerLevel;
        const auto [normal, special] = TplDreamlandReward::GetTpl(dreamland->id, points);
        row.UpdateInfo(nowPoint, points, normal, special);
    });
    rewards.ScrollToStart();
}

void DreamlandEventUICtr::UpdateRedPoint() { imgRedPoint->GetNode()->SetActive(HaveInfo(dreamland->id)); }

// The reply handler reads only a result from the server, not which reward it concerns. The row and
// the reward are therefore kept here before the request goes out.
void DreamlandEventUICtr::BtnRewardClick(Ref<EventGetItemUICtr> row, Shared<TplDreamlandReward> reward) {
    itemUICtr = std::move(row);
    reawrd = std::move(reward);
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchDreamlandAwardReq, Json::Object({{"AwardId", reawrd->id}}),
                                    true);
}

void DreamlandEventUICtr::CallBackFetchDream(const Json& body) {
    // A reply without a result reads as 0 and counts as a failure. The reward is not marked, and
    // the player gets a message.
    if (body.GetOr("Result", 0) != 1) {
        KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_Error_GeFail));
        return;
    }
    // Without a remembered claim there is no reward to mark and no row to update.
    if (!reawrd) return;
    // The record is marked before the dot is refreshed below, because HaveInfo judges every reward
    // afresh.
    GamePlayerMng::Instance().dreamlands.SetDreamlandEventState(reawrd->id);
    // One row holds a reward from each lane, so it is told the type of the one just claimed.
    itemUICtr->ShowSus(reawrd->type);
    UpdateRedPoint();
}

void DreamlandEventUICtr::BtnHelpClick() {
    const std::string text = KExtend::ChangeStrColor(GetNormalInfo(), ColorConst::cardDescRed) +
                             I18n::GetText("：完成挑战后可获得挑战点，满足一定数量的挑战点后可领取奖励。");
    SkillInfoDescUICtr::OpenInfo(text, btnHelp->GetNode()->GetWorldPosition(), Vec2());
}

}  // namespace selvarn
