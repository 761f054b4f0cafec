/*
 * Presents the tutorial's steps, handing each to one of six widgets by its type, over a mask whose
 * taps go to the widget in use. `pre` is that widget and `tpl` its step; `Init` has to run before
 * the first `Show`, and `Show` before a tap can be passed on. A finishing widget comes back
 * through `BtnFinshClick`, which runs the action from `Init` unless a text is still being typed.
 * Skipping sets a team, finishes the tutorial and ends a run in progress as won.
 */
#include "client/screens/tutorial/KGuideUICtr.h"

#include "client/core/KApp.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/tutorial/GuideSixUICtr.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kMaskAlpha = 0.58f;
constexpr int kPointingType = 2;
constexpr int kTellingType = 6;

/// The team that the tutorial would have led to.
constexpr std::array<int, 3> kTeamAfterSkip = {50, 501, 502};

/// Without the heroes whom the player lacks, as the server refuses those.
void SetTeamAfterSkip() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    std::vector<int> heroes;
    std::ranges::copy_if(kTeamAfterSkip, std::back_inserter(heroes),
                         [&](int id) { return player.heroes.HaveHero(id); });
    // With none of these heroes, or no team to put them in, nothing is sent.
    if (heroes.empty() || player.model->Teams.empty()) return;
    // Brings the list to the size of a team, with 0 in the places left over. A player who has only
    // 50 and 502 gets a team that begins with those two.
    heroes.resize(JsonTeamModel::MaxHeroCount);
    player.model->Teams.front()->HeroIds = heroes;
    // The request carries all the teams, although only the first has changed.
    KNetMng::Instance().RequireInfo(KNetName::Require::SetTeamReq, Json::Object({{"Team", player.model->Teams}}), true);
}

}  // namespace

SELVARN_COMPONENT(KGuideUICtr);

void KGuideUICtr::Init(Action<> finish) {
    delFinsh = std::move(finish);
    InitBtnNoSound("mask", {this, &KGuideUICtr::BtnQuickClick});
    InitBtnHaveSound("btnSkip", {this, &KGuideUICtr::onBtnSkip});

    // Ahead of the loop, since `Init` hides each widget, and this one's `Hide` already reaches for
    // the mask.
    GetGo<GuideSixUICtr>("six")->SetMask(mask);
    constexpr std::array names = {"one", "two", "three", "four", "five", "six"};
    for (std::size_t index = 0; index < names.size(); ++index) {
        widgets[index] = GetGo<GuideUICommon>(names[index]);
        widgets[index]->Init({this, &KGuideUICtr::BtnFinshClick});
    }
    GetNode()->SetActive(false);
}

void KGuideUICtr::Show(const Shared<TplTutorial>& step, const Ref<Node>& target) {
    // Types count from 1 and the array from 0, so type 6 is `widgets[5]`. The check comes before
    // anything changes, so an unknown type leaves the former step showing.
    if (step->type < 1 || step->type > std::ssize(widgets))
        throw Error("step {} of the tutorial has the unknown type {}", step->id, step->type);
    // Before the mask is set below, as the telling widget's `Hide` stops a fade that would
    // otherwise go on changing the new shade.
    if (pre) pre->Hide();
    tpl = step;
    pre = widgets[step->type - 1];
    GetNode()->SetActive(true);
    GetNode()->MoveToFront();
    // Steps of types 2 and 6 darken the screen whatever `bgNoShow` says; for the others a 1 there
    // makes the mask transparent.
    SetMaskInfo(step->type == kPointingType || step->type == kTellingType || step->bgNoShow != 1);
    btnSkip->SetActive(KGuideManager::Instance().GetCurProgress() < GuideStage::kOver &&
                       KApp::IsGameType(eGameType::Dev));
    // Last, as a step may end while it is being shown, and the next one then shows inside this call.
    pre->Show(step, target);
}

void KGuideUICtr::Hide() {
    // Emptied first, so that a second call returns before it touches `pre`, which is null until
    // the first step. The copy still tells whether to close the card's panel.
    const Shared<TplTutorial> shown = std::exchange(tpl, nullptr);
    if (!shown) return;
    pre->Hide();
    GetNode()->SetActive(false);
    if (shown->closeCardInfo == 1)
        KUISingleton::Instance().ClosePopupPanel(KUIName_DreamAndGame::BattleCardInfoUICtr, true);
}

void KGuideUICtr::StayOver(const Node& target) {
    const Ref<Node> canvas = GetNode()->GetParent();
    for (const Ref<Node>& panel : canvas->GetChildren()) {
        // The overlay only ever moves up, and just to the place of the panel that holds the
        // target. With the overlay at 2 and that panel at 4, it takes 4; over a lower panel it
        // stays where it is.
        if (target.IsWithin(*panel) && panel->GetSiblingIndex() > GetNode()->GetSiblingIndex())
            return GetNode()->SetSiblingIndex(panel->GetSiblingIndex());
    }
}

void KGuideUICtr::HideWidget() { pre->Hide(); }

void KGuideUICtr::PointAgain(const Ref<Node>& target) {
    // Only the widget starts anew, with the same step on another node. The mask, the skip button
    // and the overlay's place among the panels stay as they are.
    pre->Hide();
    pre->Show(tpl, target);
}

void KGuideUICtr::SetMaskInfo(bool show) { mask->SetAlpha(show ? kMaskAlpha : 0); }

// Every widget's `Finsh` ends up here. The first tap during the typing completes the text, and
// only a later one runs `delFinsh`.
void KGuideUICtr::BtnFinshClick() { pre->WantClose(delFinsh); }

void KGuideUICtr::BtnQuickClick() { pre->QuickShow(); }

void KGuideUICtr::onBtnSkip() {
    // First, as the tutorial's reward completes the teams.
    SetTeamAfterSkip();
    KGuideManager::Instance().FinishTutorialOnly();
    // The panel on top may still show the state from before the skip.
    if (const auto top = KUISingleton::Instance().GetCurTopPanel()) top->UpdatePanel();
    // Also on the map, as nothing but the tutorial saves its team from the boss.
    DreamMapMng& run = DreamMapMng::Instance();
    // Outside a run there is nothing more to end.
    if (!run.OnDreaming()) return;
    run.GetEnd().isSkipNext = true;
    run.GetEnd().EndDreamGame({.isWon = true});
}

}  // namespace selvarn
