#include "tools/driver/player/Pupil.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Sight.h"
#include "tools/driver/player/RunPlayer.h"

namespace selvarn {
namespace {

/// Until the companion has come and said what he has to say.
constexpr float kReadingSeconds = 3;
constexpr float kPauseSeconds = 0.5f;
/// Without a step, outside a run.
constexpr int kMostPauses = 60;
constexpr float kDragSeconds = 0.1f;
/// As a part of the screen's height.
constexpr float kDragHeight = 0.3f;

KGuideManager& Guide() { return KGuideManager::Instance(); }

/// What leads on: a button of the overlay, or the step's target, or a tap that hurries the text.
std::string FindNext(const TplTutorial& step) {
    for (const char* button : {"GuideUICtr/btnOneClick", "GuideUICtr/btn1", "GuideUICtr/btnLeave"}) {
        if (!Sight().Find(button).empty()) return button;
    }
    const bool endsAtTarget = std::ranges::count(KGuideManager::hightShowList, step.type) > 0 && step.maskCanClick == 0;
    return endsAtTarget ? step.path : "GuideUICtr/mask";
}

/// Taps away a story, a new hero or a reward, and takes the first hero where the choice is his.
void ActAlone(Driver& driver) {
    for (const char* news : {"DialogUICtr", "HeroShowUICtr/btnSure"}) {
        for (const Ref<Node>& node : Sight().Find(news)) {
            if (const auto point = Sight::FindTouchPoint(node)) return driver.GetFinger().TapAt(*point);
        }
    }
    if (IsOnTop("GetNormalRewardUICtr")) driver.GetFinger().TapAt({1, Screen::Size().y / 2});
    if (IsOnTop("AllHeroUICtr")) driver.GetFinger().Tap("HeroItem[1]");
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
    if (!IsTaught() || !step) return true;

    driver.GetAlbum().Take(fmt::format("step-{}", step->id));
    constexpr int kDragType = 5;
    Finger& finger = driver.GetFinger();
    finger.Press(FindNext(*step));
    if (step->type == kDragType) finger.Slide({0, Screen::Size().y * kDragHeight}, kDragSeconds);
    finger.Release();
    return true;
}

void Pupil::Play(int lastStep) {
    RunPlayer runner(driver);
    for (int pauses = 0; !Guide().GetIsFinshed(eTplType::Tutorial); ++pauses) {
        if (pauses > kMostPauses) {
            driver.GetAlbum().Take("stuck");
            throw Error("nothing leads on to step {}", Guide().GetHelpInfo()->guideId);
        }
        driver.Step(kPauseSeconds);
        if (IsTaught() && Guide().GetHelpInfo()->guideId >= lastStep) return;
        if (Obey()) {
            pauses = 0;
        } else if (DreamMapMng::Instance().OnDreaming() || GamePlayerMng::Instance().GetDreamlandMap()) {
            runner.Play();
            pauses = 0;
        } else {
            ActAlone(driver);
        }
    }
}

}  // namespace selvarn
