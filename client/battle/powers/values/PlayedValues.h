#pragma once

#include <optional>

#include "client/battle/powers/values/CardPowerEV.h"

namespace selvarn {

// The value types that count the cards which the measured side has played. All round down.

/// In the whole battle, of the type or the id that the power's variable names. Only a card can count so.
class CardPowerEV39 : public PerUnitEV {
public:
    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
    int GetCardTypeInfo() const;
};

/// In this round, of the type or the id that the power's variable names.
class CardPowerEV33 : public PerUnitEV {
public:
    CardPowerEV33();

    std::string GetNumAboutDesc() override;
    int getCountNum(bool desc) override;
    /// What it counts, and whether that is a type or an id.
    int GetCardTypeInfo() const;
    eVariType GetVariType() const;

protected:
    /// Counts that type, sub-type or faction, whatever the variable says.
    explicit CardPowerEV33(int cardType);

private:
    std::optional<int> fixedType;
};

// In this round, each of one type, sub-type or faction: see their constructors.

class CardPowerEV2 : public CardPowerEV33 {
public:
    CardPowerEV2();
};

class CardPowerEV3 : public CardPowerEV33 {
public:
    CardPowerEV3();
};

class CardPowerEV9 : public CardPowerEV33 {
public:
    CardPowerEV9();
};

class CardPowerEV10 : public CardPowerEV33 {
public:
    CardPowerEV10();
};

class CardPowerEV11 : public CardPowerEV33 {
public:
    CardPowerEV11();
};

class CardPowerEV12 : public CardPowerEV33 {
public:
    CardPowerEV12();
};

class CardPowerEV13 : public CardPowerEV33 {
public:
    CardPowerEV13();
};

class CardPowerEV14 : public CardPowerEV33 {
public:
    CardPowerEV14();
};

class CardPowerEV15 : public CardPowerEV33 {
public:
    CardPowerEV15();
};

class CardPowerEV16 : public CardPowerEV33 {
public:
    CardPowerEV16();
};

class CardPowerEV26 : public CardPowerEV33 {
public:
    CardPowerEV26();
};

class CardPowerEV27 : public CardPowerEV33 {
public:
    CardPowerEV27();
};

class CardPowerEV28 : public CardPowerEV33 {
public:
    CardPowerEV28();
};

class CardPowerEV29 : public CardPowerEV33 {
public:
    CardPowerEV29();
};

}  // namespace selvarn
