#include "client/screens/tutorial/TutorialGuide.h"

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/menu/GameMng.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/screens/tutorial/KGuideUICtr.h"
#include "client/store/draw/DrawUICtr.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/bundle/Template.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// Between two looks for a target.
constexpr float speed = 0.1f;
/// After so long the log names the step. The player can go on playing, and may take his time.
constexpr float kLongSearchSeconds = 60;

/// The steps whose target has to be dragged upwards.
constexpr int kDragType = 5;

constexpr int kCityPage = 1;

/// Without a slide, as the target may be on the other page.
void TurnMainMenu(int page) {
    const Ref<MainMenuUICtr> menu = GameMng::Instance().GetUi();
    const bool wantsCity = page == kCityPage;
    if (page != 0 && menu && menu->IsLeft() != wantsCity) menu->ShowSelvarn(!wantsCity, true);
}

/// The first node of that name that shows. The rows of a list share their names, and some of them may be hidden.
Ref<Node> FindShown(const Node& parent, std::string_view name) {
    for (const Ref<Node>& child : parent.GetChildren()) {
        if (!child->IsActiveInHierarchy()) continue;
        if (child->GetName() == name) return child;
        if (const Ref<Node> found = FindShown(*child, name)) return found;
    }
    return {};
}

/// The node at that path; or a panel's node of that name at any depth, as in "MainMenuUICtr/btnHero". Several panels
/// may have nodes of one name.
Ref<Node> FindTarget(const std::string& path) {
    if (const Ref<Node> exact = KTool::FindChildRecursive(path)) return exact;
    const std::size_t slash = path.find('/');
    if (slash == std::string::npos) return {};
    const Ref<Node> panel = KTool::FindChildRecursive(path.substr(0, slash));
    if (!panel) return {};
    const std::string rest = path.substr(slash + 1);
    const Ref<Node> shown = FindShown(*panel, rest);
    return shown ? shown : panel->FindRecursive(rest);
}

/// Whether a question waits for its answer, such as the offer to reconnect, and is not what the step is about.
bool IsAsking(const TplTutorial& step) {
    const std::string dialog = EnumName(KUIName_Common::CommonSureUICtr);
    return KGuideManager::CheckIsLastPanel(dialog) && !step.path.starts_with(dialog);
}

bool IsLifting(const TplTutorial& step) { return Contains(KGuideManager::hightShowList, step.type); }

/// Whether the game is where the step needs it, but for its target.
bool IsTimeFor(const TplTutorial& step) {
    if (step.CurProgress >= 1 && step.CurProgress != KGuideManager::Instance().GetCurProgress()) return false;
    // The guide would lie over the story, whose next line nobody could reach.
    if (DialogMng::Instance().IsTelling()) return false;
    // Nor is it to begin just before one.
    const Ref<DrawUICtr> library = KUISingleton::Instance().GetCurTopPanel().As<DrawUICtr>();
    if (library && library->IsBusy()) return false;
    if (IsAsking(step)) return false;
    if (step.lastShow == 1 && !KGuideManager::CheckIsLastPanel(step.path)) return false;
    if (step.eventEventType != eMapEventType::None &&
        !DreamMapMng::Instance().GetFloor().GetItemByMapEventType(step.eventEventType))
        return false;
    const DreamBattleMng& battle = DreamBattleMng::Instance();
    if (step.winEventType != eMapEventType::None && !battle.IsWinType(step.winEventType)) return false;
    return step.fightingEvent.empty() ||
           !TutorialGuide::GetIsNeedWait(step.fightingEvent.at(0), step.fightingEvent.at(1),
                                         DreamPlayerMng::Instance().history.GetFightingCount(), battle.GetCurRound());
}

/// The table of steps that is running.
eTplType GetTable() { return KGuideManager::Instance().GetHelpInfo()->guideType; }

}  // namespace

TutorialGuide::TutorialGuide() = default;

void TutorialGuide::Prepare() {
    if (uiCtr) return;
    const Shared<Template> prefab = KLoad::LoadGo(eABType::DreamAndGamePrefab, "GuideUICtr");
    if (!prefab) return;
    uiCtr = prefab->Instantiate(KTool::GetUIParent())->GetComponent<KGuideUICtr>();
    uiCtr->Init({&KGuideManager::Instance(), &KGuideManager::SaveProfress});
}

void TutorialGuide::Lead(const Shared<TplTutorial>& step) {
    current = step;
    StartRoutine(FindUI(step));
}

void TutorialGuide::Stop() {
    StopAllRoutines();
    current = nullptr;
    ClearGuide();
}

void TutorialGuide::ClearScene() {
    if (uiCtr) uiCtr->GetNode()->Destroy();
    uiCtr = nullptr;
}

bool TutorialGuide::CardCanDrag() {
    const KGuideManager& tutorial = KGuideManager::Instance();
    const auto step = tutorial.GetTutorial(tutorial.GetHelpInfo()->guideId);
    if (!step || step->noDrag != 1) return true;
    // A step that waits for another battle must not make this one unwinnable.
    return step->winEventType != eMapEventType::None && !DreamBattleMng::Instance().IsWinType(step->winEventType);
}

bool TutorialGuide::CheckIsActive(const Ref<Node>& target) { return target && target->IsActiveInHierarchy(); }

bool TutorialGuide::GetIsNeedWait(int figthCount, int figthRound, int nowFightingCount, int nowRound) {
    return (figthCount != -1 && nowFightingCount < figthCount) || (figthRound != -1 && nowRound < figthRound);
}

void TutorialGuide::ClearGuide() {
    highlight.Drop();
    traCur = nullptr;
    if (uiCtr) uiCtr->Hide();
}

Routine TutorialGuide::FindUI(Shared<TplTutorial> step) {
    for (;;) {
        co_await AwaitTarget(step);
        ShowNormalGuide(step);
        Vec2 screen = Screen::Size();
        // A step that has ended meanwhile has stopped this search, which then gets no further than here.
        for (;;) {
            co_await Seconds(speed);
            if (!CheckIsActive(traCur)) break;
            if (IsLifting(*step) && IsAsking(*step)) {
                co_await MakeRoom(step);
                continue;
            }
            uiCtr->StayOver(*traCur);
            // In a window of another size the target is elsewhere.
            if (IsLifting(*step) && Screen::Size() != screen) uiCtr->PointAgain(traCur);
            screen = Screen::Size();
        }
        // After this call the next step may already show.
        if (highlight.WasTappedAway()) co_return KGuideManager::Instance().SaveProfress();
        ClearGuide();
    }
}

Routine TutorialGuide::MakeRoom(Shared<TplTutorial> step) {
    highlight.Drop();
    uiCtr->HideWidget();
    while (IsAsking(*step)) co_await Seconds(speed);
    if (!CheckIsActive(traCur)) co_return;
    uiCtr->PointAgain(traCur);
    ShowHighInfo(*step, traCur);
}

Routine TutorialGuide::AwaitTarget(Shared<TplTutorial> step) {
    const float start = Time::Now();
    bool isReported = false;
    bool hasDelay = step->waitTime > 0;
    Ref<MainMenuUICtr> turned;
    for (;;) {
        // After a login or a run there is a new one, which begins with the dreamlands.
        if (const auto menu = GameMng::Instance().GetUi(); menu != turned) {
            turned = menu;
            TurnMainMenu(step->mainisLeft);
        }
        traCur = FindTarget(step->path);
        if (CheckIsActive(traCur) && IsTimeFor(*step) && uiCtr && KApp::Instance().CheckHaveNet(0)) {
            if (!std::exchange(hasDelay, false)) co_return;
            co_await Seconds(step->waitTime);
            continue;
        }
        if (!isReported && Time::Now() - start > kLongSearchSeconds) {
            isReported = true;
            Log::Warning("step {} of {} still waits for {}", step->id, EnumName(GetTable()), step->path);
        }
        co_await Seconds(speed);
    }
}

void TutorialGuide::ShowNormalGuide(const Shared<TplTutorial>& step) {
    const eTplType table = GetTable();
    uiCtr->Show(step, traCur);
    if (table == eTplType::Tutorial) KEventSingleton::Instance().RunEvent(KEventName::GuideStart, step->id);
    if (current == step && IsLifting(*step)) ShowHighInfo(*step, traCur);
}

void TutorialGuide::ShowHighInfo(const TplTutorial& step, const Ref<Node>& target) {
    const auto gesture = step.type == kDragType ? GuideHighlight::Gesture::Drag : GuideHighlight::Gesture::Tap;
    highlight.Lift(target, gesture, {this, &TutorialGuide::PointClick});
}

void TutorialGuide::PointClick(const PointerEvent& event) {
    const bool isDrag = current->type == kDragType;
    if (!isDrag || event.position.y - event.pressPosition.y > BattleActorLeftUICtr::DragLength)
        KGuideManager::Instance().SaveProfress();
}

}  // namespace selvarn
