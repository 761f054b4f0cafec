/*
 * Fills an entry that shows a row of goods, with a text and a button to suit the kind of event.
 * UpdateView stores the place through the base class, lets the cast that fits choose one of three
 * drawing methods, and then scales the row. An event of another kind passes through all three
 * casts without being drawn. Init must run first, since it sets up both the button and the row.
 */
#include "client/services/events/EventItemBanner.h"

#include <algorithm>

#include "client/i18n/I18n.h"
#include "client/net/records/EventsModel.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {
namespace {

constexpr float kCellScale = 0.8f;

}  // namespace

SELVARN_COMPONENT(EventItemBanner);

void EventItemBanner::Init() {
    EventItemBase::Init();
    bannerTra.Init(GetGo("banner"), kCellScale);
}

void EventItemBanner::UpdateView(int place, Shared<EventModel> eventModel) {
    // Comes first because the methods below read index, which is set here.
    EventItemBase::UpdateView(place, eventModel);
    if (const auto signIn = eventModel.As<EventSignInModel>()) UpdateSignIn(*signIn);
    if (const auto topUp = eventModel.As<EventTotalTopUpModel>()) UpdateTotalTopUp(*topUp);
    if (const auto packs = eventModel.As<EventGiftPacksModel>()) UpdateGiftPacks(*packs);

    // A server may give more goods at once than the row has room for.
    const Ref<Node> row = GetGo("banner");
    // Measured after the goods are filled in. A row 400 wide whose goods want 500 shrinks to 0.8;
    // if they want 200, the ratio 2 is capped at 1.
    row->SetLocalScale(std::min(1.0f, row->GetSize().x / Layout::PreferredSize(*row, kHorizontal)));
}

void EventItemBanner::UpdateSignIn(const EventSignInModel& event) {
    descText->SetText(fmt::format("{}{}{}", I18n::GetText("第"), index + 1, I18n::GetText("天")));
    bannerTra.UpdateItems(event.Awards.at(index));
    ShowClaim(GetClaimState(event, index));
}

void EventItemBanner::UpdateTotalTopUp(const EventTotalTopUpModel& event) {
    bannerTra.UpdateItems(event.Awards.at(index));
    const ClaimState state = GetClaimState(event, index);
    ShowClaim(state);
    // Clears the line for a reached target, since the same entry may have shown a shortfall
    // earlier. With a target of 500 and a total of 320, the text names 180.
    if (state != ClaimState::NotReached) return descText->SetText("");
    const std::string shortfall = std::to_string(event.Targets.at(index) - event.Total) + I18n::GetText("金叶");
    descText->SetText(I18n::GetText("还需充值") + KExtend::ChangeStrColor(shortfall, ColorConst::Orange));
}

void EventItemBanner::UpdateGiftPacks(const EventGiftPacksModel& event) {
    const EventGiftPackModel& pack = *event.GiftPacks.at(index);
    descText->SetText(pack.Name);
    bannerTra.UpdateItems(pack.Items);
    // No price is passed for a bought pack, so the icon and the number disappear.
    if (event.Status.at(index) == 1) return UpdateGetBtn(ClaimState::Done, I18n::GetText("已购买"));
    UpdateGetBtn(ClaimState::Available, "", std::to_string(pack.Price));
}

}  // namespace selvarn
