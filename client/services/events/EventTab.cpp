#include "client/services/events/EventTab.h"

#include <array>

#include "client/i18n/I18n.h"
#include "client/net/records/EventsModel.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// From tag 1.
constexpr std::array kTagNames = {"公告", "限时", "最新"};

}  // namespace

SELVARN_COMPONENT(EventTab);

void EventTab::Init(Callback click) {
    callback = std::move(click);
    InitBtnHaveSound("eventTabBtn", {this, &EventTab::BtnClick});
}

void EventTab::UpdateView(int place, const EventModel& event) {
    index = place;
    titleText->SetText(event.Title);
    const int tag = event.Tag - 1;
    if (HasIndex(kTagNames, tag)) tagText->SetText(I18n::GetText(kTagNames[tag]));
}

void EventTab::SetSelected(bool selected) { selectImage->SetActive(selected); }

void EventTab::BtnClick() { callback(index); }

}  // namespace selvarn
