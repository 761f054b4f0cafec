#include "tools/driver/player/Pupil.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Lists.h"
#include "engine/scene/Node.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

/// Until the companion has come and said what he has to say.
constexpr float kReadingSeconds = 3;
constexpr float kPauseSeconds = 0.5f;
/// Without a step, outside a run. A player soon does what he would do anyway.
constexpr int kMostPauses = 60;
constexpr int kPausesBeforeRun = 16;

KGuideManager& Guide() { return KGuideManager::Instance(); }

/// What leads on: a button of the overlay, or the step's target, or a tap that hurries the text.
std::string FindNext(const TplTutorial& step) {
    for (const char* button : {"GuideUICtr/btnOneClick", "GuideUICtr/btn1", "GuideUICtr/btnLeave"}) {
        if (!Sight().Find(button).empty()) return button;
    }
    const bool endsAtTarget = Contains(KGuideManager::hightShowList, step.type) && step.maskCanClick == 0;
    return endsAtTarget ? step.path : "GuideUICtr/mask";
}

/// Taps away a story, a new hero or a reward, and takes the first hero where the choice is his.
void ActAlone(Driver& driver) {
    Finger& finger = driver.GetFinger();
    if (finger.TryTap("DialogUICtr") || finger.TryTap("HeroShowUICtr/btnSure")) return;
    if (IsOnTop("GetNormalRewardUICtr")) finger.TapBeside();
    if (IsOnTop("AllHeroUICtr")) finger.Tap("HeroItem[1]");
}

/// Towards the menu, where the tutorial goes on after a reconnection. The library lets go whoever has found hero 30.
void GoBack(Driver& driver) {
    for (const char* button : {"btnLeave", "btnClose", "BtnClose", "DrawUICtr/btnHero", "DrawUICtr/cell1"}) {
        if (driver.GetFinger().TryTap(button)) return;
    }
    ActAlone(driver);
}

}  // namespace

bool Pupil::IsTaught() {
    const Ref<Node> canvas = KTool::GetUIParent();
    const Ref<Node> overlay = canvas ? canvas->Find("GuideUICtr") : nullptr;
    return overlay && overlay->IsActiveInHierarchy();
}

bool Pupil::Obey() {
    if (!IsTaught()) return false;
    driver.Step(kReadingSeconds);
    const Shared<TplTutorial> step = Guide().GetTutorial(Guide().GetHelpInfo()->guideId);
    if (!IsTaught() || !step || Answer()) return true;

    driver.GetAlbum().Take(fmt::format("step-{}", step->id));
    constexpr int kDragType = 5;
    Finger& finger = driver.GetFinger();
    finger.Press(FindNext(*step));
    if (step->type == kDragType) finger.DragOut();
    finger.Release();
    return true;
}

bool Pupil::Answer() { return driver.GetFinger().TryTap("@重连") || driver.GetFinger().TryTap("DialogUICtr"); }

void Pupil::Play(int lastStep) {
    RunPlayer runner(driver);
    for (int pauses = 0; !Guide().GetIsFinshed(eTplType::Tutorial); ++pauses) {
        if (pauses > kMostPauses) {
            driver.GetAlbum().Take("stuck");
            throw Error("nothing leads on to step {}", Guide().GetHelpInfo()->guideId);
        }
        driver.Step(kPauseSeconds);
        if (IsTaught() && Guide().GetHelpInfo()->guideId >= lastStep) return;
        if (Obey() || Answer()) {
            pauses = 0;
        } else if (DreamMapMng::Instance().OnDreaming() || GamePlayerMng::Instance().dreamlands.GetDreamlandMap() ||
                   (pauses > kPausesBeforeRun && Guide().GetCurProgress() < GuideStage::kOver)) {
            runner.Play();
            pauses = 0;
        } else if (pauses <= kPausesBeforeRun) {
            ActAlone(driver);
        } else {
            GoBack(driver);
        }
    }
}

}  // namespace selvarn
