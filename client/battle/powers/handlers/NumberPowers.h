#pragma once

#include "client/battle/powers/DealCardPower.h"

namespace selvarn {

// The powers that change a side's numbers. They record what the screen is to show.

/// Attack.
class DealCardPower3 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Defence.
class DealCardPower43 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Changes the energy that the target pays with.
class DealCardPowerEnergy : public DealCardPower {
protected:
    void ChangeEnergy(const Ref<BattleActorCtr>& side, eActorType type, int change);
    /// A loss that is measured by `ownEnergy` is worded as a share of it.
    std::string GetEnergyDesc(eEffectValueType ownEnergy);
};

/// Rage, or its worth in inner energy.
class DealCardPower4 : public DealCardPowerEnergy {
public:
    std::vector<int> GetLeftValueInfo(eCardRightType kind) override;
    bool GetIsCardLeft(eCardRightType kind) override;
    std::string getRealDescInfo() override;
    std::string getNumDesc() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Inner energy, or its worth in whole points of rage.
class DealCardPower6 : public DealCardPowerEnergy {
public:
    bool GetIsCardLeft(eCardRightType kind) override;
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Moves energy from the target to its opponent, who gets the whole amount even when the target had less.
class DealCardPower33 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Heals.
class DealCardPower5 : public DealCardPower {
public:
    bool GetIsCardLeft(eCardRightType kind) override;
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Heals by a share of the health that the action has taken so far.
class DealCardPower25 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Armour.
class DealCardPower7 : public DealCardPower {
public:
    bool GetIsCardLeft(eCardRightType kind) override;
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// Breaks a share of the armour.
class DealCardPower30 : public DealCardPower {
public:
    static std::string GetRealInfo();
    std::string getRealDescInfo() override;
    std::string GetExplainInfo(const std::string& previous) override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

/// The run's coins, whichever side is the target.
class DealCardPower8 : public DealCardPower {
public:
    std::string getRealDescInfo() override;

protected:
    void Deal(const Ref<BattleActorCtr>& side, eActorType type) override;
};

}  // namespace selvarn
