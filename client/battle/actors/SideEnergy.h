#pragma once

#include "client/battle/actors/SideTopic.h"

namespace selvarn {

/// Whether energy may fall below 0.
enum class Debt { Refused, Allowed };

/// The energy that a side pays its cards with, "Lan": inner energy ("Mp") for one of that faction, else rage ("Ap").
class SideEnergy : public SideTopic {
public:
    int GetLan() const;
    /// Fires `LanZero` when exactly nothing is left.
    void OpLan(int value, Debt debt = Debt::Refused);
    /// A gain of either energy fires the timings of both.
    void OpCurAp(int value, Debt debt = Debt::Refused);
    void OpMp(int value, Debt debt = Debt::Refused);
    /// At the end of its round. Rage left over is lost, but a debt is paid from the refill.
    void RefillAp();

    /// Counts energy as spent.
    void ActorUseLan(int power);
    void ForgetUseLan();
    int GetUseLan() const;
};

}  // namespace selvarn
