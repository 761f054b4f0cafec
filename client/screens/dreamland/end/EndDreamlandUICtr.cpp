/*
 * Leads the player through the close of a run: the scores, the events page by page, the goods, and
 * last the callback that came with the result. `Enter` starts at the scores or, for a skipped
 * ending, goes straight to `RealEnd`. After that each click of the button picks the next stage and
 * leaves out those with nothing to show. The stages share one button and one routine handle, and
 * the row animations hide the button until they are through.
 */
#include "client/screens/dreamland/end/EndDreamlandUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/screens/dreamland/end/EndRows.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/ui/KeepWidgets.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/InventoryUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// The last is the total of the others.
constexpr int kScoreRows = 7;
constexpr int kGoodsInRow = 5;

/// The total takes its time.
constexpr float kTotalFadeSeconds = 1;
constexpr float kTotalPauseSeconds = 0.6f;

Shared<Template> LoadRow(const std::string& name) { return KLoad::LoadGo(eABType::DreamAndGamePrefab, name); }

}  // namespace

SELVARN_COMPONENT(EndDreamlandUICtr);

Ref<EndDreamlandUICtr> EndDreamlandUICtr::Open(RunResult result) {
    return KUISingleton::Instance()
        .OpenPopupNormal(KUIName_DreamAndGame::EndDreamlandUICtr, {std::move(result)})
        .As<EndDreamlandUICtr>();
}

void EndDreamlandUICtr::Init() {
    KUIPanel::Init();
    btnSure = InitBtnHaveSound("btnSure", {this, &EndDreamlandUICtr::BtnSureClick});

    inventory = GetNode()->AddComponent<InventoryUICtr>();
    inventory->Init(&GoodUICtr::NormalShowInfo, kGoodsInRow);
    inventory->SetNoChangeParent();
    InitScore();
}

void EndDreamlandUICtr::InitScore() {
    const Ref<Node> parent = GetGo("goScoreParent");
    // Two calls fill one list: the first brings it to six rows, and the second adds the seventh
    // from the template of the total. Their order puts the total last, where `ShowScores` expects
    // it.
    KeepWidgets(scores, kScoreRows - 1, LoadRow("scoreItem"), parent);
    KeepWidgets(scores, kScoreRows, LoadRow("scoreTotalItem"), parent);
}

void EndDreamlandUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    run = args.at(0).As<RunResult>();
    if (run.isSkip) return RealEnd();

    titleWinner->SetActive(run.isWinner);
    titleLoser->SetActive(!run.isWinner);
    ShowScores();
}

bool EndDreamlandUICtr::GetCanClose() const { return false; }

void EndDreamlandUICtr::ShowOrHideBtn(bool show) { btnSure->GetNode()->SetActive(show); }

void EndDreamlandUICtr::ShowStage(Stage stage, const std::string& caption) {
    // Stops the old stage's animation, which might otherwise bring the button back too early. The
    // callers start their own routine only after this call.
    cor.Stop();
    curInfo = stage;
    scoreUI->SetActive(stage == Stage::Scores);
    eventUI->SetActive(stage == Stage::Goals);
    goodUI->SetActive(stage == Stage::Goods);
    texBtnInfo->SetText(caption);
}

void EndDreamlandUICtr::ShowScores() {
    ShowStage(Stage::Scores, I18n::GetText("确定"));
    const Shared<CacheDreamlandPlayerData> team = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    int total = 0;
    // Runs over rows 0 to 5 and adds them up; row 6 takes the sum. Without a cached team each
    // score is 0.
    for (int row = 0; row + 1 < kScoreRows; ++row) {
        const int value = team ? team->GetEndDreamScore(row) : 0;
        total += value;
        scores[row]->Show(KLangeage::GetEndDreamScore(row), value);
    }
    scores.back()->Show(KLangeage::GetEndDreamScore(kScoreRows - 1), total);
    cor = StartRoutine(IeScoreAnim());
}

Routine EndDreamlandUICtr::IeScoreAnim() {
    ShowOrHideBtn(false);
    // Hides the rows without a fade, and the frame after that keeps this apart from their first
    // appearance.
    for (const auto& row : scores) row->DoAnim(false, 0);
    co_await NextFrame();
    for (int row = 0; row < kScoreRows; ++row) {
        const bool isTotal = row + 1 == kScoreRows;
        // The pause comes before each row, and the total gets its own pause and a fade of one
        // second.
        co_await Seconds(isTotal ? kTotalPauseSeconds : betweenTimer);
        scores[row]->DoAnim(true, isTotal ? kTotalFadeSeconds : fadeTimr);
    }
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Gold);
    ShowOrHideBtn(true);
}

// With four events to a page and nine in all, pages 0 and 1 have a next one (4 < 9, 8 < 9) and
// page 2 has none. Eight events end on page 1, so no empty page follows.
bool EndDreamlandUICtr::HasNextPage() const { return (eventIndex + 1) * onePage < std::ssize(run.dreamEvents); }

void EndDreamlandUICtr::ShowEvents() {
    // The caption depends on `eventIndex`, so callers set that first.
    ShowStage(Stage::Goals, HasNextPage() ? I18n::GetText("下一页") : I18n::GetText("确定"));
    const int first = eventIndex * onePage;
    // The last page may be short: with nine events and four to a page, page 2 starts at 8 and
    // shows one.
    const int count = std::min(static_cast<int>(run.dreamEvents.size()) - first, onePage);
    // Fits the list to this page, because `IeEventAnim` goes through the whole list and not
    // through a count.
    KeepWidgets(events, count, LoadRow("dreamEventItem"), goEventParent);
    for (int row = 0; row < count; ++row) events[row]->ShowInfo(*run.dreamEvents[first + row]);
    cor = StartRoutine(IeEventAnim());
}

Routine EndDreamlandUICtr::IeEventAnim() {
    ShowOrHideBtn(false);
    for (const auto& row : events) row->DoAnim(false, 0);
    co_await NextFrame();
    for (std::size_t row = 0; row < events.size(); ++row) {
        events[row]->DoAnim(true, fadeTimr);
        co_await Seconds(betweenTimer);
    }
    ShowOrHideBtn(true);
}

void EndDreamlandUICtr::ShowGoods() {
    ShowStage(Stage::Goods, run.isWinner ? I18n::GetText("确定") : I18n::GetText("重生"));
    // The reward must exist here; `BtnSureClick` checks that before it calls. Items go in ahead of
    // maps, so maps are the first to be cut when there are too many.
    InventoryUICtr::Goods goods(run.reward->Items.begin(), run.reward->Items.end());
    goods.insert(goods.end(), run.reward->Maps.begin(), run.reward->Maps.end());
    if (std::ssize(goods) > maxShowConut) goods.resize(maxShowConut);
    inventory->UpdateGood(std::move(goods), {});
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Good);
}

// The conditions are tried in the order of the stages: a run without events goes from the scores
// to the goods, and one without a reward either goes straight to the end.
void EndDreamlandUICtr::BtnSureClick() {
    // `RealEnd` sets `None` first of all, so a further click cannot run the callback twice.
    if (curInfo == Stage::None) return;
    if (curInfo == Stage::Scores && !run.dreamEvents.empty()) {
        eventIndex = 0;
        ShowEvents();
    } else if (curInfo == Stage::Goals && HasNextPage()) {
        ++eventIndex;
        ShowEvents();
    } else if (curInfo != Stage::Goods && run.reward && run.reward->GetHaveReward()) {
        ShowGoods();
    } else {
        RealEnd();
    }
}

void EndDreamlandUICtr::RealEnd() {
    curInfo = Stage::None;
    GamePlayerMng::Instance().dreamlands.SetDreamlandMap("");
    GamePlayerMng::Instance().dreamlands.SetDreamlandPlayer("");
    // Copies, because the callback may change the scene and so destroy this panel.
    const Shared<CacheDreamlandMapData> map = run.dreamland;
    const auto sure = run.delSure;
    // Has to stay the last statement, since no member may be touched once the callback has run.
    sure(map);
}

}  // namespace selvarn
