/*
 * Reads tasks, mail, events and the broadcast straight out of the account record on each call.
 * Nothing is cached here, so an answer follows the record at once. Events and the broadcast both
 * hang from `ServerConfig` and count as absent while that is null.
 */
#include "client/game/player/PlayerNews.h"

#include <algorithm>

#include "client/net/records/EventsModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/tables/services/RewardRows.h"

namespace selvarn {
namespace {

// An empty mail is ruled out first, because `all_of` is true for an empty list. One good that is
// null or has no table row hides the whole mail, even when its other goods are known.
bool CarriesKnownGoods(const Shared<JsonMailModel>& mail) {
    const auto isKnown = [](const Shared<JsonItemModel>& good) { return good && good->Tpl(); };
    return mail && !mail->ItemList.empty() && std::ranges::all_of(mail->ItemList, isKnown);
}

Shared<EventsModel> EventsOf(const JsonPlayerModel& account) {
    return account.ServerConfig ? account.ServerConfig->Events : nullptr;
}

}  // namespace

PlayerNews::PlayerNews(const Shared<JsonPlayerModel>& record) : model(record) {}

void PlayerNews::UpdateTaskInfo(Shared<JsonTaskModel> tasks) { model->Tasks = std::move(tasks); }

bool PlayerNews::GetTaskStates() const {
    // With a row's `number` of 10, a progress of 9 does not count, while 10 or 12 does as long as
    // `Status` is 0. The row is tested before `number` is read, so a task without one is passed
    // over.
    return model->Tasks && std::ranges::any_of(model->Tasks->Task, [](const Shared<JsonMissonModel>& task) {
               return task && task->Status == 0 && task->Tpl() && task->Progress >= task->Tpl()->number;
           });
}

std::vector<Shared<JsonMailModel>> PlayerNews::GetEmails() const {
    std::vector<Shared<JsonMailModel>> mails;
    if (model->MailInfo) std::ranges::copy_if(model->MailInfo->Mail, std::back_inserter(mails), CarriesKnownGoods);
    return mails;
}

bool PlayerNews::HaveEmailGet() const { return !GetEmails().empty(); }

std::vector<Shared<EventModel>> PlayerNews::GetEvents() const {
    const Shared<EventsModel> events = EventsOf(*model);
    return events ? events->GetEvents() : std::vector<Shared<EventModel>>();
}

bool PlayerNews::DoesEventExist(eEventType type) const {
    const Shared<EventsModel> events = EventsOf(*model);
    if (!events) return false;
    // Reached only when the account has events, as the check above answers false first.
    switch (type) {
        case eEventType::Picture:
            return !events->GetPicture().empty();
        case eEventType::SignIn:
            return bool(events->GetSignIn());
        case eEventType::TotalTopUp:
            return bool(events->GetTotalTopUp());
        case eEventType::TotalConsume:
            return bool(events->GetTotalConsume());
        case eEventType::GiftPacks:
            return bool(events->GetGiftPacks());
        case eEventType::HeroExchange:
            return bool(events->GetHeroExchange());
        default:
            throw Error("there are no events of the type {}", EnumName(type));
    }
}

Shared<RollingMsgModel> PlayerNews::GetRollingMsg() const {
    // The broadcast may be asked for before there is a record, so `model` itself is tested too.
    return model && model->ServerConfig ? model->ServerConfig->RollingMsg : nullptr;
}

void PlayerNews::SetRollingMsg(Shared<RollingMsgModel> message) {
    // Without a `ServerConfig` there is no place to keep the message, and it is dropped.
    if (model->ServerConfig) model->ServerConfig->RollingMsg = std::move(message);
}

}  // namespace selvarn
