// The way through the tutorial's tables of steps.

#include <algorithm>

#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/TplTool.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/IGuide.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KUIPanel.h"
#include "client/ui/panels/KUISingleton.h"

namespace selvarn {

// Clears `current` first, so that `TriggerTutorial` no longer takes the table for busy. Works
// without a `guide` too.
void KGuideManager::StopGuide() {
    current = nullptr;
    if (guide) guide->Stop();
}

void KGuideManager::ClearScene() {
    StopGuide();
    if (guide) guide->ClearScene();
}

void KGuideManager::Next() {
    if (help->guideType == eTplType::Tutorial) {
        NextMainGuide();
    } else {
        NextTriggerGuide();
    }
}

void KGuideManager::NextMainGuide() { Advance(eTplType::Tutorial); }

void KGuideManager::NextTriggerGuide() { Advance(help->guideType); }

// Stops the step on show, takes the next id from `help` and leads that step. An id below 1 or past
// the last row marks `table` finished and saves instead. An id within the range that has no row
// shows nothing and leaves `current` null.
void KGuideManager::Advance(eTplType table) {
    if (help->GetIsFinshed(table)) return;
    StopGuide();
    const int stepId = help->GuideIdAdd();
    if (stepId < 1 || stepId > GetMaxTutorialId()) {
        help->SetIsFinshed(table, true);
        SaveProfress();
    } else if ((current = GetTutorial(stepId))) {
        if (guide) guide->Lead(current);
    }
}

// True means that nothing of `table` holds the caller up: it is finished, or must wait because the
// main tutorial is not. False means that a step is on show or has just been asked for. The main
// table is not started from here, since while it is unfinished the later check returns true.
bool KGuideManager::TriggerTutorial(eTplType table) {
    if (help->GetIsFinshed(table)) return true;
    const bool isRunning = help->guideType == table;
    if (isRunning && current) return false;
    if (!help->GetIsFinshed(eTplType::Tutorial)) return true;
    help->guideType = table;
    // `guideType` has to be set by now, because `GetMaxTutorialId` reads the table that it names.
    // A new table starts over, and so does an id past the end: 12 in a table that ends at 9
    // becomes 0, while 4 is kept and goes on.
    if (!isRunning || GetMaxTutorialId() < help->guideId) help->guideId = 0;
    Next();
    return false;
}

void KGuideManager::SaveProfress() {
    StopGuide();
    RequireSaveGuideInfo();
    KEventSingleton::Instance().RunEvent(KEventName::GuideEnd, std::vector{ToInt(help->guideType), help->guideId});
    // Looked up after the event, so a listener that has moved `guideId` to an existing step sets
    // the guide going again. For a table still marked finished `Advance` returns at once, which
    // ends the recursion.
    if (GetTutorial(help->guideId)) Next();
}

std::vector<Shared<TplTutorial>> KGuideManager::GetNowDatas() const {
    // The saved state may name any number as its table.
    if (!TplRowClasses::Has(help->guideType)) return {};
    std::vector<Shared<TplTutorial>> steps;
    for (const auto& row : TplTool::Instance().GetTplDatas(help->guideType)) {
        if (const auto step = row.As<TplTutorial>()) steps.push_back(step);
    }
    return steps;
}

// Takes the id of the last row for the highest, so the rows must be in ascending order. The 0 of
// an empty table makes `Advance` finish it on the first try.
int KGuideManager::GetMaxTutorialId() const {
    const auto steps = GetNowDatas();
    return steps.empty() ? 0 : steps.back()->id;
}

Shared<TplTutorial> KGuideManager::GetTutorial(int stepId) const {
    for (const auto& step : GetNowDatas()) {
        if (step->id == stepId) return step;
    }
    return nullptr;
}

bool KGuideManager::CheckIsLastPanel(std::string_view path) {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    // Compares only the first part of the path. The search starts at 1 to pass a leading slash:
    // "/Main/btnOk" gives "/Main", and a path without a further slash is taken whole.
    return top && top->Same(path.substr(0, path.find('/', 1)));
}

void KGuideManager::SetBossInfo(int stage) {
    if (stage != GuideStage::kFirstRun && stage != GuideStage::kSecondRun) return;
    const bool isFirstBoss = stage == GuideStage::kFirstRun;
    if (!isFirstBoss) GetGuideReward(kCompletionReward);
    help->curProgress = isFirstBoss ? GuideStage::kFirstBossBeaten : GuideStage::kOver;

    const int resumeAfter = BossIndex[isFirstBoss ? 0 : 1];
    // The guide only moves forward. With a resume point of 20, an id of 18 or 20 goes on from 20,
    // and 25 stays where it is without a new step.
    const bool moves = resumeAfter >= help->guideId;
    if (moves) help->guideId = resumeAfter;
    RequireSaveGuideInfo();
    if (moves) NextMainGuide();
}

bool KGuideManager::SeeOblivion() {
    const int seen = ++help->seeOblivionCount;
    // Saves up to the sixth view, one more than the five that are needed. Later views still count
    // in memory but cause no save here.
    if (seen <= GetSeeFinshOblivionCount() + 1) RequireSaveGuideInfo();
    if (seen < GetSeeFinshOblivionCount() || GamePlayerMng::Instance().bag.HaveGood(TplItem::obliShop)) return false;

    DialogMng::Instance().ShowInfo(I18n::GetText("炉火渐熄。趁少侠出神，老铸剑师把一张名帖悄悄塞进了行囊。"));
    GetGuideReward(kCompletionReward);
    GetGuideReward(kOblivionLetterReward);
    return true;
}

// From this view on `SeeOblivion` gives its rewards, as long as the bag lacks `obliShop`.
int KGuideManager::GetSeeFinshOblivionCount() const { return 5; }

void KGuideManager::FinishInfo() {
    StopGuide();
    help->SetIsFinshed(eTplType::Tutorial, true);
    help->SetFinshTutorial();
    help->guideId = GetMaxTutorialId();
    RequireSaveGuideInfo();
    ClaimCompletion();
}

// Unlike `FinishInfo` it leaves `guideId` alone and sets `curProgress` to the end.
void KGuideManager::FinishTutorialOnly() {
    StopGuide();
    help->SetIsFinshed(eTplType::Tutorial, true);
    help->curProgress = GuideStage::kOver;
    RequireSaveGuideInfo();
    ClaimCompletion();
}

// Asks for the reward only while the account's record shows 0 for it, so finishing again after
// that asks for nothing. Without an account it does nothing.
void KGuideManager::ClaimCompletion() {
    const Shared<JsonPlayerModel> account = GamePlayerMng::Instance().model;
    if (account && account->GuideReward == 0) GetGuideReward(kCompletionReward);
}

void KGuideManager::ClearInfo() {
    StopGuide();
    help = MakeShared<KGuideHelp>();
}

}  // namespace selvarn
