#pragma once

// The buffs that hold a number for the damage rules to read.

#include "client/battle/triggers/Buff.h"

namespace selvarn {

/// Dodge: each stack is a chance of one in ten to evade an attack. An unlimited one always does.
class Buff1 : public Buff {
public:
    /// The stacks that one dodge spends.
    static constexpr int power = 10;

    void AddBuff(const Shared<Buff>& other) override;
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
    /// Spends `power` stacks, whatever the count.
    void DealBuff(int count) override;

private:
    float GetChance() const;

    float scale = 0.1f;
};

/// Its bearer's damage is doubled.
class Buff3 : public Buff {
public:
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

/// A buff about the kind of damage that `value1` names. It has an icon for each kind.
class HurtTypeBuff : public Buff {
public:
    void Init() override;
    std::string GetIconStr() const override;

protected:
    eHurtType type = eHurtType::None;
};

/// Changes the damage of one kind that its bearer takes, by a share of `value2` for each stack.
class HurtShareBuff : public HurtTypeBuff {
public:
    bool CanAdd(const Shared<Buff>& other) const override;
    float GetNowValue(BuffUse mode) override;
    eHurtType GetChangeHurtType() const override;
    std::string GetBuffCountInfo() const override;

protected:
    virtual float GetShare(BuffUse mode) const;
};

/// Vulnerability.
class Buff4 : public HurtShareBuff {
public:
    void Init() override;
};

/// Its bearer's hits turn into that kind.
class Buff5 : public HurtTypeBuff {
public:
    void AddBuff(const Shared<Buff>& other) override;

    /// Pulses when it is used.
    eHurtType GetHurtType(BuffUse mode);
};

/// Resistance, up to all of the damage.
class Buff6 : public HurtShareBuff {
protected:
    float GetShare(BuffUse mode) const override;
};

/// Caps the health that one action takes: at `value1`, or at that share of the highest health when it is below 1.
class Buff7 : public Buff {
public:
    bool CanAdd(const Shared<Buff>& other) const override;
    void AddBuff(const Shared<Buff>& other) override;
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

/// Each stack cancels a card of the other side.
class Buff8 : public Buff {
public:
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

/// Thorns: an attacker takes back a share of `value1` for each stack, which spends one.
class Buff14 : public Buff {
public:
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;

    float GetValue(BuffUse mode) const;
};

/// Its bearer's attack counts `value1` higher.
class Buff18 : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

/// Life steal: its bearer heals a share of `value1` of the damage that it deals.
class Buff24 : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    float GetNowValue(BuffUse mode) override;
};

/// The inner-energy shield.
class Buff25 : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    float GetNowValue(BuffUse mode) override;
    std::string GetBuffCountInfo() const override;
};

}  // namespace selvarn
