#pragma once

// Poison, burn and freeze: the three buffs that lose their rounds at the end of their bearer's round.

#include "client/battle/triggers/Buff.h"

namespace selvarn {

class DealPowerResultModel;

/// Poison. Each tick deals `value1` for every stack, and spends one.
class Buff9 : public Buff {
public:
    bool IsDebuff() const override;
    std::string GetBuffCountInfo() const override;

    /// Ticks `count` times, as one hit. `result` may be none.
    void DelBuff(int count, const Shared<DealPowerResultModel>& result);
};

/// What burn and freeze have in common: they are worth a share of `value1` for each stack, and a use spends one.
class ShareDebuff : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    bool IsDebuff() const override;
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;

protected:
    /// The share, within its bounds.
    virtual float GetShare(BuffUse mode) const = 0;
};

/// Burn: its bearer takes that much more damage.
class Buff10 : public ShareDebuff {
public:
    static const float MaxInfo;

    void DealBuff(int count) override;

protected:
    float GetShare(BuffUse mode) const override;
};

/// Freeze: its bearer deals that much less damage.
class Buff11 : public ShareDebuff {
public:
    static const float MaxInfo;

    void DealBuff(int count) override;

protected:
    float GetShare(BuffUse mode) const override;
};

}  // namespace selvarn
