/*
 * Drives a row that can stand for a ladder step or a teaching battle, with isTutor choosing which
 * set of fields is valid and where a tap goes. For a step, GetDiffState combines the player's
 * progress with the account's claimed flags, and the result decides both the look and whether a
 * tap claims, does nothing or starts a run. Claims go through the owning panel, and runs go to
 * GameMng. A teaching battle depends on two separate counters: how many battles are done, and how
 * far the dreamland's ladder has been climbed.
 */
#include "client/screens/dreamland/lobby/ProgressGetItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/battle/teaching/ITutorialData.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/IDreamData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kDropNoteSize = 18;
constexpr Color kDimmed{0.7f, 0.7f, 0.7f};

// A step with star 2 gives 2 * 8 + 4 = 20 leaves per floor.
int GetDailyLeavesPerFloor(int star) { return star * 8 + 4; }

/// The harder steps of every dreamland open together, when the last one's normal steps have been cleared.
bool IsLocked(const TplDreamlandProgress& step) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Steps up to and including NormalProgress pass the first test and are not locked here,
    // whatever the player has reached.
    return step.progress > TplDreamlandProgress::NormalProgress &&
           player.dreamlands.GetDreamlandProgress(player.dreamlands.GetMaxDreamlandId()) <
               TplDreamlandProgress::ZhuLinDiff;
}

}  // namespace

SELVARN_COMPONENT(ProgressGetItemUICtr);

// A step counts as passed when its progress is strictly below the reached one: with 3 reached, a
// rewarded step at 2 goes on to the flag check, while the step at 3 has nothing to claim yet. The
// same result also covers steps without a reward and those from NormalProgress upwards, so it does
// not tell whether a step has been passed.
int ProgressGetItemUICtr::GetDiffState(int reached, const Shared<TplDreamlandProgress>& step) {
    const bool hasReward = step->progress < TplDreamlandProgress::NormalProgress && !step->reward.empty();
    if (!hasReward || step->progress >= reached) return kNothingToClaim;
    return IsClaimed(step) ? kClaimed : kClaimable;
}

bool ProgressGetItemUICtr::IsClaimed(const Shared<TplDreamlandProgress>& step) {
    const std::vector<int> flags = GamePlayerMng::Instance().dreamlands.GetDreamlandAwardFetch(step->dreamlandId);
    const int index = DreamlandProgressRewardUICtr::GetIndex(step->dreamlandId, step->id);
    // The account may hold fewer flags than the dreamland has steps; a step without a flag reads
    // as unclaimed instead of being read out of range.
    return HasIndex(flags, index) && flags[index] == 1;
}

void ProgressGetItemUICtr::Init(Ref<DreamlandProgressRewardUICtr> panel) {
    root = std::move(panel);
    KTool::DoImgFade(imgTe, 0, 1);
    KExtend::AddEventOnBtnHaveSound(GetNode()->GetComponent<Button>(), {this, &ProgressGetItemUICtr::SureClick});
    btnTe = InitBtnHaveSound("btnTe", {this, &ProgressGetItemUICtr::BtnLookTeClick});
}

void ProgressGetItemUICtr::UpdateInfo(Shared<DailyDreamlandModel> dailyRun, int reached,
                                      Shared<TplDreamlandProgress> step, int team, bool normal) {
    GetNode()->SetActive(true);
    isTutor = false;
    daily = std::move(dailyRun);
    curProgress = reached;
    progress = std::move(step);
    teamId = team;
    // This tests the member, because the parameter has been moved from. A daily run takes
    // precedence over the lane, so its rows never use the blood battle's look or multiplier. It
    // must come before UpdateStateInfo, which reads isXueZhan for the title and the cost.
    ShowBgState(!daily && !normal);
    UpdateStateInfo();
}

void ProgressGetItemUICtr::UpdateStateInfo() {
    // The format leaves its bracket open because the translated text brings the closing one, so a
    // translation must keep it.
    const std::string dropNote = fmt::format("({}{}", TplDreamlandProgress::XueZhanPower, I18n::GetText("倍掉落)"));
    texTitle->SetText(progress->name + (isXueZhan ? "\r\n" + KExtend::ChangeSize(dropNote, kDropNoteSize) : ""));

    const int state = GetDiffState(curProgress, progress);
    const bool claimed = state == kClaimed;
    const bool locked = IsLocked(*progress);
    UpdateColor(!claimed);
    ShowTe(state == kClaimable);
    texOver->GetNode()->SetActive(claimed);
    // Claimed is tested before locked, and blanks this label while texOver is shown.
    texFloor->SetText(claimed ? "" : locked ? I18n::GetText("未开启") : DescribeFloors());
    imgBg->SetColor(locked ? kDimmed : Color());

    // A daily run shows a cost of 0 rather than hiding it; the blood battle multiplies the step's
    // stamina.
    const int cost = daily ? 0 : progress->ap * (isXueZhan ? TplDreamlandProgress::XueZhanPower : 1);
    texNum->SetText(std::to_string(cost));
    ShowCost(!claimed && !locked);
}

std::string ProgressGetItemUICtr::DescribeFloors() const {
    if (!daily) return I18n::GetText("共") + std::to_string(progress->floor) + I18n::GetText("层");
    return I18n::GetText("共5层，每层") + std::to_string(GetDailyLeavesPerFloor(progress->star)) +
           I18n::GetText("个翡翠叶");
}

void ProgressGetItemUICtr::UpdateInfo(int index, Shared<TplTutorialEvent> battle) {
    GetNode()->SetActive(true);
    isTutor = true;
    daily = nullptr;
    tutorEvent = std::move(battle);
    curProgress = GamePlayerMng::Instance().dreamlands.DreamlandGetTutorialProgress(tutorEvent->dreamland);
    // With 2 battles done, the rows at index 0 and 1 turn grey and ignore taps, while index 2 and
    // later still respond. Whether those may start is decided on the tap, in SureTutor.
    tutorCanClick = curProgress <= index;

    // The same row may have shown a ladder step before, so its lane, dimming, floor text, claimed
    // mark and cost are all reset here.
    ShowBgState(false);
    imgBg->SetColor(Color());
    texTitle->SetText(tutorEvent->desc);
    texFloor->SetText("");
    texOver->GetNode()->SetActive(false);
    ShowCost(false);
    UpdateColor(tutorCanClick);
    ShowTe(true);
}

void ProgressGetItemUICtr::HideInfo() { GetNode()->SetActive(false); }

void ProgressGetItemUICtr::ShowBgState(bool xueZhan) {
    isXueZhan = xueZhan;
    imgBg->SetSprite(KLoad::LoadSprite(eABType::GameSprite, xueZhan ? "diffBg_xuezhan" : "diffBg_normal"));
}

// Greys the images by material and leaves their colours alone, so the dimming of a locked step's
// background is kept.
void ProgressGetItemUICtr::UpdateColor(bool haveColor) {
    const auto material = MaterialTool::GetMaterial(haveColor ? eCustomMaterial::None : eCustomMaterial::Mat_NoColor);
    for (const Ref<Image>& image :
         std::initializer_list<Ref<Image>>{imgAp, imgBg, imgTe, btnTe->GetNode()->GetComponent<Image>()}) {
        image->SetMaterial(material);
    }
    texNum->SetColor(haveColor ? Color() : kDimmed);
}

void ProgressGetItemUICtr::ShowTe(bool show) {
    btnTe->GetNode()->SetActive(show);
    imgTe->GetNode()->SetActive(show);
}

void ProgressGetItemUICtr::ShowCost(bool show) {
    imgAp->GetNode()->SetActive(show);
    texNum->GetNode()->SetActive(show);
}

void ProgressGetItemUICtr::SureClick() { isTutor ? SureTutor() : SureDream(); }

void ProgressGetItemUICtr::SureDream() {
    // The state is worked out again on the tap, so a reward claimed since the row was drawn is
    // noticed, although curProgress is still the value from the last fill.
    const int state = GetDiffState(curProgress, progress);
    if (state == kClaimable) return root->RequreLandAward(this, progress);
    if (state == kClaimed) return;

    KGuideManager& guide = KGuideManager::Instance();
    guide.InitGuideInfo();
    StartRun();
    // The guide advances as soon as the start has been requested, without waiting for a result.
    // Stages other than these two are left alone.
    if (guide.GetCurProgress() == GuideStage::kNotBegun) {
        guide.SetCurProgress(GuideStage::kFirstRun);
    } else if (guide.GetCurProgress() == GuideStage::kFirstBossBeaten) {
        guide.SetCurProgress(GuideStage::kSecondRun);
    }
}

void ProgressGetItemUICtr::StartRun() const {
    const int dreamId = progress->dreamlandId;
    const auto run =
        daily ? MakeShared<IDreamData>(dreamId, teamId, progress->star, daily)
              : MakeShared<IDreamData>(IDreamData::kNormalRun, dreamId, teamId, progress->star, nullptr, isXueZhan);
    // The step is set before the run is handed over. A daily run then enters directly, while the
    // others go through WantStartDream.
    run->SetProgress(progress->progress);
    if (daily) return GameMng::Instance().RealEnterDream(run);
    GameMng::Instance().WantStartDream(run);
}

void ProgressGetItemUICtr::SureTutor() {
    if (!tutorCanClick) return;
    // The comparison is strict, as in GetDiffState: a battle tied to step 3 opens once the
    // dreamland's progress is 4. Until then the message names the step to pass, or leaves the name
    // blank if the table has no such step.
    if (tutorEvent->progress < GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(tutorEvent->dreamland)) {
        return KApp::Instance().EnterScene(eSceneType::TutorialBattling, MakeShared<ITutorialData>(tutorEvent));
    }
    const auto step = TplDreamlandProgress::GetTpl(tutorEvent->dreamland, tutorEvent->progress);
    const std::string name = KExtend::ChangeStrColor(step ? step->name : "", ColorConst::Red);
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("通关") + name + I18n::GetText("后开放"));
}

void ProgressGetItemUICtr::BtnLookTeClick() {
    // On a ladder step the reward icon acts like the row itself. On a teaching battle it previews
    // the first reward and starts nothing, and it stays silent until the guide is over.
    if (!isTutor) return SureClick();
    if (KGuideManager::Instance().GetCurProgress() != GuideStage::kOver || tutorEvent->rewards.empty()) return;
    const std::vector<int>& reward = tutorEvent->rewards.front();
    KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::GoodShowUICtr,
                                             {MakeShared<JsonItemModel>(reward.at(0), reward.at(1))});
}

}  // namespace selvarn
