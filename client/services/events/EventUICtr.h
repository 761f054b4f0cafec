#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/tables/ServiceEnums.h"
#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EventGiftPacksModel;
class EventHeroExchangeModel;
class EventItemBanner;
class EventItemPanel;
class EventModel;
class EventPictureModel;
class EventSignInModel;
class EventTab;
class EventTotalConsumeModel;
class EventTotalTopUpModel;

/// The time-limited events: a tab for each that runs, and beside them the view of the chosen one. Each kind has its
/// own.
class EventUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    /// Shows the events that still run, or closes when there are none. The view stays as it is when its event was the
    /// last in the list and has gone.
    void UpdatePanel() override;
    void AccountReplaced() override;

    /// Chooses the event at that place of the running ones.
    void UpdateView(int eventIndex);
    /// Opens the web page that a notice tells of, or goes to the library.
    void GotoBtnClick();

private:
    void FillTabs(int chosen);
    void ShowKind(const Shared<EventModel>& event);
    void ShowPicture(const EventPictureModel& event);
    void ShowSignIn(const Shared<EventSignInModel>& event);
    void ShowTotalTopUp(const Shared<EventTotalTopUpModel>& event);
    void ShowTotalConsume(const Shared<EventTotalConsumeModel>& event);
    void ShowGiftPacks(const Shared<EventGiftPacksModel>& event);
    void ShowHeroExchange(const Shared<EventHeroExchangeModel>& event);
    void UpdateTime(const EventModel& event);
    /// Shows that part of the screen alone, with or without a description.
    void ShowBackground(const Ref<Node>& shown, std::string_view description = {});

    RowList<EventTab> tabBtns;
    Child<Node> picture{this, "picture"};
    Child<Node> signInBg{this, "signInBg"};
    Child<Node> totalTopUpBg{this, "totalTopUpBg"};
    Child<Node> totalConsumeBg{this, "totalConsumeBg"};
    Child<Node> giftPackBg{this, "giftPackBg"};
    Child<Node> heroExchangeBg{this, "heroExchangeBg"};
    std::vector<Ref<EventItemBanner>> signInTra;
    RowList<EventItemBanner> totalTopUpTra;
    RowList<EventItemPanel> totalConsumeTra;
    RowList<EventItemBanner> giftPackTra;
    RowList<EventItemPanel> heroExchangeTra;

    Child<Text> timeText{this, "timeText"};
    Child<Text> descText{this, "descText"};
    Child<Text> limitText{this, "limitText"};
    Child<Text> tokenNumText{this, "tokenNumText"};
    Ref<Button> gotoBtn;
    std::string redirectUrl;
    /// Kept while the panel is closed. -1 at first.
    int lastIndex = -1;
    eEventType currentType = eEventType::None;
};

}  // namespace selvarn
