#pragma once

// The buffs that change how their bearer's cards behave.

#include <vector>

#include "client/battle/triggers/Buff.h"

namespace selvarn {

class JsonCardModel;

/// While it lasts, one condition of its bearer's powers counts as met. Each power with that condition spends a stack.
class ConditionBuff : public Buff {
public:
    void DealTriggerCondition(eTriggerCondition condition, bool isSelf) override;

protected:
    explicit ConditionBuff(eTriggerCondition condition);

private:
    eTriggerCondition granted;
};

/// `Rolling`.
class Buff19 : public ConditionBuff {
public:
    Buff19();
};

/// `Violent`.
class Buff20 : public ConditionBuff {
public:
    Buff20();
};

/// `ShunDown`.
class Buff21 : public ConditionBuff {
public:
    Buff21();
};

/// `Chase`.
class Buff22 : public ConditionBuff {
public:
    Buff22();
};

/// Every card in its bearer's hand is of every type.
class Buff23 : public Buff {
public:
    void AddBuff(const Shared<Buff>& other) override;
    void Init() override;
    void AddHandCard(const Shared<CardModel>& card) override;
    void removeBuff() override;

private:
    void MarkCard(const Shared<JsonCardModel>& card);

    /// The cards that it has marked.
    std::vector<Shared<JsonCardModel>> ids;
};

/// Each stack plays a free copy of a card that its bearer plays.
class Buff26 : public Buff {
public:
    void PlayCard(const Shared<CardModel>& card, bool isSelf, bool isStart) override;
    std::string GetBuffCountInfo() const override;
};

/// Its bearer's cards count as having no type.
class Buff27 : public Buff {
public:
    void Init() override;
    void removeBuff() override;
};

}  // namespace selvarn
