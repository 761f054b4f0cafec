#include "client/services/events/EventItemBanner.h"

#include <cmath>

#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/EventsModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr float kCellScale = 0.8f;
constexpr double kDaySeconds = 24 * 60 * 60;

/// A day opens at each midnight since the account was made, whenever the event itself began. That day's own midnight
/// lies before the account's time.
int CountOpenDays() {
    const auto age = static_cast<double>(KApp::GetZeroTimeLong() - GamePlayerMng::Instance().model->CreateTime);
    return static_cast<int>(std::ceil(age / kDaySeconds)) + 1;
}

}  // namespace

SELVARN_COMPONENT(EventItemBanner);

void EventItemBanner::Init() {
    EventItemBase::Init();
    bannerTra.Init(GetGo("banner"), kCellScale);
}

void EventItemBanner::UpdateView(int place, Shared<EventModel> eventModel) {
    EventItemBase::UpdateView(place, eventModel);
    if (const auto signIn = eventModel.As<EventSignInModel>()) UpdateSignIn(*signIn);
    if (const auto topUp = eventModel.As<EventTotalTopUpModel>()) UpdateTotalTopUp(*topUp);
    if (const auto packs = eventModel.As<EventGiftPacksModel>()) UpdateGiftPacks(*packs);
}

void EventItemBanner::UpdateSignIn(const EventSignInModel& event) {
    descText->SetText(fmt::format("{}{}{}", I18n::GetText("第"), index + 1, I18n::GetText("天")));
    bannerTra.UpdateItems(event.Awards.at(index));
    if (event.Status.at(index) == 1) return UpdateGetBtn(State::Done, I18n::GetText("已领取"));
    UpdateGetBtn(index < CountOpenDays() ? State::Available : State::NotReached, I18n::GetText("领取"));
}

void EventItemBanner::UpdateTotalTopUp(const EventTotalTopUpModel& event) {
    bannerTra.UpdateItems(event.Awards.at(index));
    descText->SetText("");
    if (event.Status.at(index) == 1) return UpdateGetBtn(State::Done, I18n::GetText("已领取"));
    const int shortfall = event.Targets.at(index) - event.Total;
    if (shortfall <= 0) return UpdateGetBtn(State::Available, I18n::GetText("领取"));
    descText->SetText(I18n::GetText("还需充值") +
                      KExtend::ChangeStrColor(std::to_string(shortfall) + I18n::GetText("金叶"), ColorConst::Orange));
    UpdateGetBtn(State::NotReached, I18n::GetText("领取"));
}

void EventItemBanner::UpdateGiftPacks(const EventGiftPacksModel& event) {
    const EventGiftPackModel& pack = *event.GiftPacks.at(index);
    descText->SetText(pack.Name);
    bannerTra.UpdateItems(pack.Items);
    if (event.Status.at(index) == 1) return UpdateGetBtn(State::Done, I18n::GetText("已购买"));
    UpdateGetBtn(State::Available, "", std::to_string(pack.Price));
}

}  // namespace selvarn
