#pragma once

#include <string>

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that a card shows as a keyword. `GetRealInfo` is the keyword's line, whichever card has it.

/// The card leaves the battle once it is played.
class DealCardPower15 : public DealCardPower {
public:
    static std::string GetExplainInfoH();
};

/// Heals by the damage dealt.
class DealCardPower25 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card counts as every type and faction.
class DealCardPower26 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card's damage pierces.
class DealCardPower28 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// Cheaper with every card of its faction played.
class DealCardPower29 : public DealCardPower {
public:
    static std::string GetRealInfo();
    static std::string GetCutDesc();
};

/// Breaks armour.
class DealCardPower30 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card returns to the top of the draw pile.
class DealCardPower40 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card starts every battle in the hand.
class DealCardPower41 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// Doubles the damage.
class DealCardPower42 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// Draws and plays a card of the same name.
class DealCardPower47 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card is removed when it stays in the hand.
class DealCardPower51 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// The card may be paid with rage that is not there.
class DealCardPower52 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

/// Cheaper with the inner energy spent.
class DealCardPower55 : public DealCardPower {
public:
    static std::string GetRealInfo();
};

}  // namespace selvarn
