#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class GiftPackModel;
class JsonPlayerModel;

/// What the account has bought with real money, and the adverts that it can still watch.
class PlayerStore {
public:
    /// The money paid so far, in the region's currency.
    float GetTopUpCount() const;
    /// Whether that product has never been bought.
    bool IsFirstTopUp(int topUpId) const;
    /// Whether both the gift and the hero of the first top-up have been claimed.
    bool IsFirstTopUpFetched() const;
    /// Whether the gift of the first top-up has been earned, and not claimed.
    bool HasTopUpGift() const;
    bool DoesFirstTopUpHeroOpened() const;

    int GetGiftPackNum(int packId) const;
    int GetGiftPackLeftDay(int packId) const;
    /// Whether it is a pack of limited total with neither purchases nor deliveries left.
    bool IsGiftPackInvalid(int packId) const;

    /// The advert views that a daily offer still has; and those of the offer of a task token or a stele token.
    int GetSpecialStoreWatchNum(int offerId) const;
    int GetBallAdsCount(int goodsId) const;
    /// Whether the first two daily offers, for which the store has a red dot, have views left.
    bool HasAdvertOffer() const;

private:
    friend class GamePlayerMng;
    explicit PlayerStore(const Shared<JsonPlayerModel>& record);

    Shared<GiftPackModel> GetGiftPack(int packId) const;

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
