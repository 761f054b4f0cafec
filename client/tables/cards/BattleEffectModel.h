#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleEffectModel;

/// The powers of one card, skill or summon, in the order of its script.
using PowerList = std::vector<Shared<BattleEffectModel>>;

/// One power: what happens, to whom, under which condition, and how its number is found.
/// Those that come from a table are shared by every card of that id, so change only a copy.
class BattleEffectModel : public Object {
public:
    /// The five kinds of damage, and the keyword that makes damage pierce.
    static constexpr std::array<int, 6> damageEffect = {16, 17, 18, 19, 20, 28};
    /// The value types that use the variable themselves, to say what they count.
    static constexpr std::array<int, 2> canUseVari = {33, 39};
    /// Armour.
    static constexpr int hujia = 7;
    /// Piercing.
    static constexpr int neiJing = 28;
    static constexpr int kHeal = 5;
    static constexpr int kGainMp = 6;

    explicit BattleEffectModel(int effectType = 0);

    /// `None` becomes `Now`.
    BattleEffectModel& SetTriggerTime(eTriggerCondition condition);
    BattleEffectModel& SetOpActor(eActorType side);
    BattleEffectModel& SetVariType(eVariType type, int value);
    BattleEffectModel& SetEffectValueInfo(int valueType, eActorType side, float value);

    /// Unless `real`, it is `None` where the value type has taken the variable for itself.
    eVariType GetVariType(bool real) const;
    /// Swaps the target between `Self` and `Other`.
    void ChangeActor();
    /// Whether it is a damage power that is not aimed at its own side.
    bool HaveDamage() const;
    /// Damage, healing and armour: what stars and upgrades raise when a row says nothing else.
    bool GrowsByDefault() const;
    /// Whether the two differ in anything but their sides and their start value.
    bool HaveChange(const BattleEffectModel& other) const;
    /// Why no battle could carry it out; empty when it is sound.
    std::string FindFault() const;

    static bool GetHaveDamage(const Shared<BattleEffectModel>& power);
    static bool GetHaveDamage(const PowerList& powers);
    static bool ToOtherDamage(const PowerList& powers);
    static bool HavePowerInfo(const PowerList& powers, int index);
    /// The index of the first power of that type, or -1.
    static int HaveBattleEffect(const PowerList& powers, int effectType);

    /// Selects the handler: 0 to 55, and 101 to 107.
    int EffectType = 0;
    /// The target, as seen from the acting side.
    eActorType OpActor = eActorType::None;
    eVariType VariType = eVariType::None;
    int VariValue = 0;
    eTriggerCondition TriggerCon = eTriggerCondition::None;
    /// The side on which the number is measured.
    eActorType EffectValueActor = eActorType::None;
    /// How the number is computed: 0 to 41, see `eEffectValueType`.
    int EffectValueType = 0;
    /// An amount, a share or a factor, as the value type has it.
    float NowEffectValue = 0;
    /// The value at one star.
    float StartEffectValue = 0;
    /// Takes the place of the line that the fields above make; see `TplGeneralCard::text1`.
    std::string Text;
};

}  // namespace selvarn
