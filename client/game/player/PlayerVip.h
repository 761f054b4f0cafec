#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class GamePlayerMng;
class TplVip;

/// The VIP level, which every call works out from the whole account.
class PlayerVip {
public:
    /// The state of a level's gift.
    enum VipGift { kNoVipGift, kVipGiftWaits, kVipGiftTaken };

    /// The player's amount of what a row of `TplVipExp` counts.
    int GetVipExp(int source) const;
    int GetVipAllExp() const;
    /// None only when the table is empty. The last level is its own next.
    Shared<TplVip> GetCurVip() const;
    Shared<TplVip> GetNextVip() const;
    /// A `VipGift` for each level. Empty until the server has sent the VIP record.
    std::vector<int> GetVipState() const;

private:
    friend GamePlayerMng;
    explicit PlayerVip(const GamePlayerMng& player);

    const GamePlayerMng& player;
};

}  // namespace selvarn
