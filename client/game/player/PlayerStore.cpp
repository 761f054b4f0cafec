/*
 * Works out purchases and remaining offers from the account's shop lists, whose entries are found
 * by id through `EntryFor`. The total of money paid is added up anew on each call and feeds the
 * check for the first top-up gift. The region changes that total and also the offer that an advert
 * token belongs to.
 */
#include "client/game/player/PlayerStore.h"

#include "client/core/KApp.h"
#include "client/game/player/IdLists.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/store/StoreRows.h"

namespace selvarn {
namespace {

/// In the regions CN and SG, each of these gift packs that has been bought counts as a top-up of 1.
constexpr std::array kCountedPackIds = {2, 3, 4};

// The daily offers that give a token for an advert. The region SG has its own, further down the table.
constexpr int kTaskBallOfferId = 3;
constexpr int kSteleBallOfferId = 4;
constexpr int kOfferShiftInSG = 2;

// Days of delivery still to come or an earlier fetch both prove a purchase, so a pack whose
// deliveries have run out still counts.
bool WasBought(const Shared<GiftPackModel>& pack) { return pack && (pack->LeftDays > 0 || pack->LastFetch > 0); }

}  // namespace

PlayerStore::PlayerStore(const Shared<JsonPlayerModel>& record) : model(record) {}

float PlayerStore::GetTopUpCount() const {
    float total = 0;
    int topUpId = 0;
    for (const int times : model->TopUpInfo) {
        // The list holds purchase counts by position, the first for product 1. The id rises even
        // when a product has no row, which keeps later entries on their own products. A price of 6
        // bought 2 times adds 12.
        if (const auto product = TplTopup::GetTpl(++topUpId)) total += product->GetPrice() * static_cast<float>(times);
    }
    if (!KApp::IsRegionType(eRegionType::CN) && !KApp::IsRegionType(eRegionType::SG)) return total;
    for (const int packId : kCountedPackIds) {
        // Each pack adds 1 once, however often it was bought, so the three add at most 3.
        if (WasBought(GetGiftPack(packId))) total += 1;
    }
    return total;
}

bool PlayerStore::IsFirstTopUp(int topUpId) const { return EntryFor(model->TopUpInfo, topUpId) == 0; }

bool PlayerStore::IsFirstTopUpFetched() const {
    return WasBought(GetGiftPack(TplGiftPack::kFirstTopUpId)) && model->Statistics &&
           model->Statistics->FirstTopUpHero == 1;
}

// In CN and SG a counted pack alone lifts the total above 0, so it earns the gift as well.
bool PlayerStore::HasTopUpGift() const { return GetTopUpCount() > 0 && GetGiftPackNum(TplGiftPack::kFirstTopUpId) > 0; }

bool PlayerStore::DoesFirstTopUpHeroOpened() const { return !KApp::IsRegionType(eRegionType::SG); }

Shared<GiftPackModel> PlayerStore::GetGiftPack(int packId) const { return EntryFor(model->GiftPackShopInfo, packId); }

int PlayerStore::GetGiftPackNum(int packId) const {
    const Shared<GiftPackModel> pack = GetGiftPack(packId);
    return pack ? pack->Num : 0;
}

int PlayerStore::GetGiftPackLeftDay(int packId) const {
    const Shared<GiftPackModel> pack = GetGiftPack(packId);
    return pack ? pack->LeftDays : 0;
}

bool PlayerStore::IsGiftPackInvalid(int packId) const {
    const Shared<TplGiftPack> row = TplGiftPack::GetTpl(packId);
    // Either a remaining purchase or a remaining day keeps the pack valid. A pack without an
    // account entry has 0 of both, while an id without a table row is never reported as invalid.
    return row && row->type == TplGiftPack::kInTotal && GetGiftPackLeftDay(packId) < 1 && GetGiftPackNum(packId) < 1;
}

int PlayerStore::GetSpecialStoreWatchNum(int offerId) const { return EntryFor(model->SpecialShopInfo, offerId); }

bool PlayerStore::HasAdvertOffer() const { return GetSpecialStoreWatchNum(1) > 0 || GetSpecialStoreWatchNum(2) > 0; }

int PlayerStore::GetBallAdsCount(int goodsId) const {
    if (goodsId != TplItem::taskBall && goodsId != TplItem::shibeiBall) return 0;
    const int offerId = goodsId == TplItem::taskBall ? kTaskBallOfferId : kSteleBallOfferId;
    // In SG the task token uses offer 3 + 2 = 5 and the stele token 4 + 2 = 6; elsewhere they use
    // 3 and 4.
    return GetSpecialStoreWatchNum(KApp::IsRegionType(eRegionType::SG) ? offerId + kOfferShiftInSG : offerId);
}

}  // namespace selvarn
