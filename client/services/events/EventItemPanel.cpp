/*
 * Fills an entry that has a name, a number and a single good, for spending events and hero
 * exchanges. UpdateView records the place in the base class, then the matching method gathers the
 * texts and goods for UpdateEvent and sets the button. Init must run first, as both the button and
 * the good's cell are found there.
 */
#include "client/services/events/EventItemPanel.h"

#include "client/i18n/I18n.h"
#include "client/net/records/EventsModel.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EventItemPanel);

void EventItemPanel::Init() {
    EventItemBase::Init();
    itemCtr = GetGo<GoodUICtr>("itemCtr");
    itemCtr->Init(&GoodUICtr::NormalShowInfo);
}

void EventItemPanel::UpdateView(int place, Shared<EventModel> eventModel) {
    EventItemBase::UpdateView(place, eventModel);
    if (const auto spending = eventModel.As<EventTotalConsumeModel>()) UpdateTotalConsume(*spending);
    if (const auto exchange = eventModel.As<EventHeroExchangeModel>()) UpdateHeroExchange(*exchange);
}

void EventItemPanel::UpdateTotalConsume(const EventTotalConsumeModel& event) {
    const JsonItemModel& target = *event.Targets.at(index);
    // The number line reads, for instance, (30/100) when 30 of the 100 wanted are spent.
    UpdateEvent(I18n::GetText("消耗") + target.GetGoodName(), event.Awards.at(index),
                fmt::format("({}/{})", event.Consume.at(index), target.Num));
    ShowClaim(GetClaimState(event, index));
}

void EventItemPanel::UpdateHeroExchange(const EventHeroExchangeModel& event) {
    const int heroId = event.Heroes.at(index);
    // A hero is drawn as a good, whose id is the hero's id plus HeroAdd.
    UpdateEvent(I18n::GetText("兑换") + TplHero::GetTpl(heroId)->GetName(),
                {MakeShared<JsonItemModel>(heroId + TplHero::HeroAdd, 1)}, "");
    // Tells the exchanged hero from those that are merely closed off. In CN, once one hero is
    // taken, the others also come out as Done below, but they keep their price and get no such
    // label.
    if (event.Status.at(index) == 1) return UpdateGetBtn(ClaimState::Done, I18n::GetText("已兑换"));
    UpdateGetBtn(GetClaimState(event, index), "", std::to_string(event.Prices.at(index)));
}

void EventItemPanel::UpdateEvent(std::string name, const std::vector<Shared<JsonItemModel>>& goods, std::string desc) {
    nameText->SetText(std::move(name));
    numText->SetText(std::move(desc));
    itemCtr->GetNode()->SetActive(!goods.empty());
    // An entry without goods hides the cell, and front() must not be called on an empty list.
    if (!goods.empty()) itemCtr->ShowInfo(goods.front(), GoodUICtr::kOwnCount);
}

}  // namespace selvarn
