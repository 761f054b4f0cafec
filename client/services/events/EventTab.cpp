/*
 * Draws the tab of one event, with its title, tag and red dot, and reports taps by place.
 * UpdateView stores the place that BtnClick later hands to the callback from Init, so both must
 * have run before a tap.
 */
#include "client/services/events/EventTab.h"

#include <array>

#include "client/core/tools/KTool.h"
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
    KTool::DoImgRedPoint(imgRedPoint, false);
}

void EventTab::UpdateView(int place, const Shared<EventModel>& event) {
    index = place;
    titleText->SetText(event->Title);
    imgRedPoint->GetNode()->SetActive(HasClaim(event));
    // Tag 1 becomes index 0 and tag 3 becomes 2. A tag of 0 gives -1, which HasIndex turns away.
    const int tag = event->Tag - 1;
    if (HasIndex(kTagNames, tag)) tagText->SetText(I18n::GetText(kTagNames[tag]));
}

void EventTab::SetSelected(bool selected) { selectImage->SetActive(selected); }

void EventTab::BtnClick() { callback(index); }

}  // namespace selvarn
