// Top-ups, gift packs, tasks, mail and events in `GamePlayerMng`.

#include <algorithm>

#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/player/IdLists.h"
#include "client/net/records/EventsModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/services/RewardRows.h"
#include "client/tables/store/StoreRows.h"

namespace selvarn {
namespace {

/// In the regions CN and SG, each of these gift packs that has been bought counts as a top-up of 1.
constexpr std::array kCountedPackIds = {2, 3, 4};

// The daily offers that give a token for an advert. The region SG has its own, further down the table.
constexpr int kTaskBallOfferId = 3;
constexpr int kSteleBallOfferId = 4;
constexpr int kOfferShiftInSG = 2;

constexpr int kLowestStudyLimit = 9;

// A pack whose days have run out still counts as bought if it was ever fetched from.
bool WasBought(const Shared<GiftPackModel>& pack) { return pack && (pack->LeftDays > 0 || pack->LastFetch > 0); }

// One unknown good is enough to reject the whole mail. The separate check for an empty list is
// needed because all_of is true when there is nothing to test.
bool CarriesKnownGoods(const Shared<JsonMailModel>& mail) {
    const auto isKnown = [](const Shared<JsonItemModel>& good) { return good && good->Tpl(); };
    return mail && !mail->ItemList.empty() && std::ranges::all_of(mail->ItemList, isKnown);
}

// Gives null when the server configuration is missing, so callers have a single pointer to check.
Shared<EventsModel> EventsOf(const JsonPlayerModel& account) {
    return account.ServerConfig ? account.ServerConfig->Events : nullptr;
}

}  // namespace

// The store.

float GamePlayerMng::GetTopUpCount() const {
    // The record lists the purchases by position, the first entry belonging to id 1. The id
    // advances even when a product has no table row, which keeps later entries matched to their
    // products. Prices of 5 and 10 bought 2 times and 1 time give 20.
    float total = 0;
    int topUpId = 0;
    for (const int times : model->TopUpInfo) {
        if (const auto product = TplTopup::GetTpl(++topUpId)) total += product->GetPrice() * static_cast<float>(times);
    }
    // Other regions stop here, so packs add to the total only in CN and SG.
    if (!KApp::IsRegionType(eRegionType::CN) && !KApp::IsRegionType(eRegionType::SG)) return total;
    for (const int packId : kCountedPackIds) {
        if (WasBought(GetGiftPack(packId))) total += 1;
    }
    return total;
}

bool GamePlayerMng::IsFirstTopUp(int topUpId) const { return EntryFor(model->TopUpInfo, topUpId) == 0; }

// Having the pack is not enough: the statistics must exist and carry the value 1 for the hero.
bool GamePlayerMng::IsFirstTopUpFetched() const {
    return WasBought(GetGiftPack(TplGiftPack::kFirstTopUpId)) && model->Statistics &&
           model->Statistics->FirstTopUpHero == 1;
}

bool GamePlayerMng::HasTopUpGift() const {
    // Since the total includes counted packs in CN and SG, buying one of those can satisfy the
    // first condition there.
    return GetTopUpCount() > 0 && GetGiftPackNum(TplGiftPack::kFirstTopUpId) > 0;
}

bool GamePlayerMng::DoesFirstTopUpHeroOpened() const { return !KApp::IsRegionType(eRegionType::SG); }

Shared<GiftPackModel> GamePlayerMng::GetGiftPack(int packId) const { return EntryFor(model->GiftPackShopInfo, packId); }

int GamePlayerMng::GetGiftPackNum(int packId) const {
    const Shared<GiftPackModel> pack = GetGiftPack(packId);
    // A pack without a record reads as 0, which lets the checks below compare numbers without
    // testing for null.
    return pack ? pack->Num : 0;
}

int GamePlayerMng::GetGiftPackLeftDay(int packId) const {
    const Shared<GiftPackModel> pack = GetGiftPack(packId);
    return pack ? pack->LeftDays : 0;
}

bool GamePlayerMng::IsGiftPackInvalid(int packId) const {
    const Shared<TplGiftPack> row = TplGiftPack::GetTpl(packId);
    // Only packs of the type kInTotal can become invalid, and only when neither days nor pieces
    // are left. With 0 days and 1 piece the pack is still valid, and an unknown id gives false.
    return row && row->type == TplGiftPack::kInTotal && GetGiftPackLeftDay(packId) < 1 && GetGiftPackNum(packId) < 1;
}

int GamePlayerMng::GetSpecialStoreWatchNum(int offerId) const { return EntryFor(model->SpecialShopInfo, offerId); }

bool GamePlayerMng::HasAdvertOffer() const { return GetSpecialStoreWatchNum(1) > 0 || GetSpecialStoreWatchNum(2) > 0; }

// Two goods have an advert offer, and other ids give 0. The offers are 3 and 4, which the shift
// turns into 5 and 6 in SG.
int GamePlayerMng::GetBallAdsCount(int goodsId) const {
    if (goodsId != TplItem::taskBall && goodsId != TplItem::shibeiBall) return 0;
    const int offerId = goodsId == TplItem::taskBall ? kTaskBallOfferId : kSteleBallOfferId;
    return GetSpecialStoreWatchNum(KApp::IsRegionType(eRegionType::SG) ? offerId + kOfferShiftInSG : offerId);
}

// Tasks and mail.

void GamePlayerMng::UpdateTaskInfo(Shared<JsonTaskModel> tasks) { model->Tasks = std::move(tasks); }

bool GamePlayerMng::GetTaskStates() const {
    return model->Tasks && std::ranges::any_of(model->Tasks->Task, [](const Shared<JsonMissonModel>& task) {
               // A task counts when its status is 0 and its progress has reached the row's number:
               // for a number of 10, progress 10 passes and 9 does not. The row is checked first
               // because a task can lack one.
               return task && task->Status == 0 && task->Tpl() && task->Progress >= task->Tpl()->number;
           });
}

std::vector<Shared<JsonMailModel>> GamePlayerMng::GetEmails() const {
    std::vector<Shared<JsonMailModel>> mails;
    // Mails without goods, or with an unknown good, are left out, so HaveEmailGet ignores them as
    // well.
    if (model->MailInfo) std::ranges::copy_if(model->MailInfo->Mail, std::back_inserter(mails), CarriesKnownGoods);
    return mails;
}

bool GamePlayerMng::HaveEmailGet() const { return !GetEmails().empty(); }

// Events, the broadcast and the steles.

std::vector<Shared<EventModel>> GamePlayerMng::GetEvents() const {
    const Shared<EventsModel> events = EventsOf(*model);
    return events ? events->GetEvents() : std::vector<Shared<EventModel>>();
}

bool GamePlayerMng::DoesEventExist(eEventType type) const {
    const Shared<EventsModel> events = EventsOf(*model);
    // Missing events answer false before the type is looked at, so an unsupported type throws only
    // once events are present.
    if (!events) return false;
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

Shared<RollingMsgModel> GamePlayerMng::GetRollingMsg() const {
    // Also checks the account record itself, so it can be called while there is none.
    return model && model->ServerConfig ? model->ServerConfig->RollingMsg : nullptr;
}

void GamePlayerMng::SetRollingMsg(Shared<RollingMsgModel> message) {
    // The message is dropped when there is no server configuration to hold it.
    if (model->ServerConfig) model->ServerConfig->RollingMsg = std::move(message);
}

void GamePlayerMng::UpdateSteleInfo(OrderedMap<int, Shared<JsonSteleModel>> steles, int studyLimit) {
    model->Stele = std::move(steles);
    // The limit never falls below 9: a value of 5 is stored as 9, and 12 stays 12.
    model->SteleMaxNum = std::max(studyLimit, kLowestStudyLimit);
}

}  // namespace selvarn
