/*
 * Runs the event screen: a row of tabs, and one view that depends on the chosen event's kind. A
 * tap on a tab, an opening or a change of the events leads to UpdateView, which settles lastIndex,
 * redraws the tabs and passes the event to ShowKind. From there one method per kind turns on its
 * part of the screen and fills its entries. The events are read anew from GamePlayerMng each time,
 * and just the place is remembered between calls. Init must come first, as it prepares the lists
 * that are filled later.
 */
#include "client/services/events/EventUICtr.h"

#include <ranges>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/EventsModel.h"
#include "client/services/events/EventClaims.h"
#include "client/services/events/EventItemBanner.h"
#include "client/services/events/EventItemPanel.h"
#include "client/services/events/EventTab.h"
#include "client/ui/KButton.h"
#include "engine/platform/Platform.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// Where a notice may lead in place of a web page.
constexpr std::string_view kLibraryLink = "selvarn://library";

// Gives each row its place and the whole event, from which the row picks its own entry: a count of
// 3 yields places 0, 1 and 2.
template <class Row>
void FillEntries(RowList<Row>& rows, std::size_t count, const Shared<EventModel>& event) {
    rows.Fill(std::views::iota(0, static_cast<int>(count)), [&](Row& row, int place) { row.UpdateView(place, event); });
}

}  // namespace

SELVARN_COMPONENT(EventUICtr);

void EventUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("closeBtn", {this, &KUIPanel::CloseSelf});
    gotoBtn = InitBtnHaveSound("gotoBtn", {this, &EventUICtr::GotoBtnClick});
    tabBtns.Init(GetGo("tabScrollView/Viewport/Content"), KLoad::LoadGo(eABType::GamePrefab, "EventTab"),
                 {this, [this](EventTab& tab, int) {
                      // The tab's callback is UpdateView itself, so the place a tab reports is
                      // used as an index into the running events.
                      tab.Init({this, &EventUICtr::UpdateView});
                  }});
    // The sign-in days are already in the scene, so they are collected and initialised here
    // instead of being made from a prefab like the other entries.
    signInTra = GetGo("signInGrid")->GetComponentsInChildren<EventItemBanner>(Search::All);
    for (const auto& day : signInTra) day->Init();
    // A template, because the four lists have two different row types but need the same setup.
    const auto initList = [this]<class Row>(RowList<Row>& rows, const char* grid, const char* pattern) {
        rows.Init(GetGo(grid), KLoad::LoadGo(eABType::GamePrefab, pattern), {this, [](Row& row, int) { row.Init(); }});
    };
    initList(totalTopUpTra, "totalTopUpGrid", "EventItemBanner");
    initList(totalConsumeTra, "totalConsumeGrid", "EventItemPanel");
    initList(giftPackTra, "giftPackGrid", "EventItemBanner");
    initList(heroExchangeTra, "heroExchangeGrid", "EventItemPanel");
    HearEvent(KEventName::UpdateEvents, Action<>(this, [this] {
                  // A hidden screen can skip the change, since Enter draws everything when it
                  // opens.
                  if (GetNode()->IsActiveInHierarchy()) UpdatePanel();
              }));
}

void EventUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void EventUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const int count = static_cast<int>(GamePlayerMng::Instance().news.GetEvents().size());
    // Must come before the place is used, as no place is valid in an empty list.
    if (count == 0) return CloseNow();
    if (lastIndex == -1) lastIndex = 0;
    // With lastIndex 2 and 3 events, the view is redrawn. If one goes and 2 are left, place 2 is
    // past the end, so just the tabs are filled, none of them selected, and the view stays.
    lastIndex < count ? UpdateView(lastIndex) : FillTabs(lastIndex);
}

// Goes through UpdateView because that falls back to the first event when lastIndex is past the
// end, where UpdatePanel would keep the old view.
void EventUICtr::AccountReplaced() {
    // Also when the list has become shorter, as the view's event is the old account's.
    UpdateView(lastIndex);
    KUIPanel::AccountReplaced();
}

void EventUICtr::UpdateView(int eventIndex) {
    const auto events = GamePlayerMng::Instance().news.GetEvents();
    if (events.empty()) return;
    // A place past the end becomes 0: place 4 among 3 events shows the first. The list is known
    // not to be empty here.
    lastIndex = eventIndex < std::ssize(events) ? eventIndex : 0;
    FillTabs(lastIndex);
    // Set before ShowKind, which switches on it. GotoBtnClick reads it later too.
    currentType = events[lastIndex]->Type;
    ShowKind(events[lastIndex]);
}

void EventUICtr::FillTabs(int chosen) {
    int place = 0;
    tabBtns.Fill(GamePlayerMng::Instance().news.GetEvents(), [&](EventTab& tab, const auto& event) {
        tab.UpdateView(place, event);
        // The place is raised here, after UpdateView has used it, so each tab gets its own number.
        // A chosen place past the end selects no tab.
        tab.SetSelected(place++ == chosen);
    });
}

void EventUICtr::ShowKind(const Shared<EventModel>& event) {
    switch (currentType) {
        case eEventType::Picture:
            return ShowPicture(*event.As<EventPictureModel>());
        case eEventType::SignIn:
            return ShowSignIn(event.As<EventSignInModel>());
        case eEventType::TotalTopUp:
            return ShowTotalTopUp(event.As<EventTotalTopUpModel>());
        case eEventType::TotalConsume:
            return ShowTotalConsume(event.As<EventTotalConsumeModel>());
        case eEventType::GiftPacks:
            return ShowGiftPacks(event.As<EventGiftPacksModel>());
        case eEventType::HeroExchange:
            return ShowHeroExchange(event.As<EventHeroExchangeModel>());
        default:
            // An empty Ref matches none of the six views, so an unknown kind leaves the area
            // blank.
            return ShowBackground({});
    }
}

void EventUICtr::ShowPicture(const EventPictureModel& event) {
    ShowBackground(picture);
    // Has to follow ShowBackground, which hides this button for every kind.
    gotoBtn->GetNode()->SetActive(true);
    redirectUrl = event.RedirectUrl;
}

void EventUICtr::ShowSignIn(const Shared<EventSignInModel>& event) {
    ShowBackground(signInBg);
    // The number of days comes from the scene and not from the event, so the event needs a status
    // and awards for each of them; at() throws where one is missing.
    for (int place = 0; place < std::ssize(signInTra); ++place) signInTra[place]->UpdateView(place, event);
}

void EventUICtr::ShowTotalTopUp(const Shared<EventTotalTopUpModel>& event) {
    ShowBackground(totalTopUpBg, "活动期间充值达到目标数额，即可获得奖励");
    // Turns the time line back on after ShowBackground has hidden it, so the two calls cannot
    // change places. The three methods below do the same.
    UpdateTime(*event);
    FillEntries(totalTopUpTra, event->Targets.size(), event);
}

void EventUICtr::ShowTotalConsume(const Shared<EventTotalConsumeModel>& event) {
    ShowBackground(totalConsumeBg, "活动期间消耗道具达到目标数量，即可获得奖励");
    UpdateTime(*event);
    FillEntries(totalConsumeTra, event->Targets.size(), event);
}

void EventUICtr::ShowGiftPacks(const Shared<EventGiftPacksModel>& event) {
    ShowBackground(giftPackBg, "活动期间，每种礼包可购买1次");
    UpdateTime(*event);
    FillEntries(giftPackTra, event->GiftPacks.size(), event);
}

void EventUICtr::ShowHeroExchange(const Shared<EventHeroExchangeModel>& event) {
    ShowBackground(heroExchangeBg,
                   "图书管理员在每1间房间都藏了<color=#d0c140FF>1个布偶</color>，找到<color=#d0c140FF>神秘卷轴</color>"
                   "就能找到它！");
    UpdateTime(*event);
    // The note about the limit appears under the same condition by which GetClaimState closes the
    // other heroes after one exchange.
    limitText->GetNode()->SetActive(KApp::IsRegionType(eRegionType::CN));
    FillEntries(heroExchangeTra, event->Heroes.size(), event);
    // Counts the same good that HasClaim compares with the prices, so the number shown and the red
    // dot agree.
    tokenNumText->SetText(std::to_string(GamePlayerMng::Instance().bag.GetGoodNum(kDollId)));
}

void EventUICtr::UpdateTime(const EventModel& event) {
    timeText->GetNode()->SetActive(true);
    timeText->SetText(I18n::GetText("活动时间：") + KTool::TranTimeToStr(event.BeginTime) + I18n::GetText("至") +
                      KTool::TranTimeToStr(event.EndTime));
}

// Resets the parts that the views share as well: the link button and the time go off, and the
// description is shown just when there is one. Callers turn on what they need afterwards.
void EventUICtr::ShowBackground(const Ref<Node>& shown, std::string_view description) {
    for (const Ref<Node>& view : std::initializer_list<Ref<Node>>{picture, signInBg, totalTopUpBg, totalConsumeBg,
                                                                  giftPackBg, heroExchangeBg}) {
        view->SetActive(view == shown);
    }
    gotoBtn->GetNode()->SetActive(false);
    timeText->GetNode()->SetActive(false);
    descText->GetNode()->SetActive(!description.empty());
    if (!description.empty()) descText->SetText(I18n::GetText(description));
}

void EventUICtr::GotoBtnClick() {
    // redirectUrl outlives a change of tab, so the kind is checked too, lest another event open
    // the last notice's link.
    if (currentType != eEventType::Picture || redirectUrl.empty()) return;
    // Compared before the address is handed to the platform, as this one leads to a scene of the
    // game.
    if (redirectUrl == kLibraryLink) return KApp::Instance().EnterScene(eSceneType::Draw);
    Platform::OpenUrl(redirectUrl);
}

}  // namespace selvarn
