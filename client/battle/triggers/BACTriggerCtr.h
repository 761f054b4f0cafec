#pragma once

#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace selvarn {

class BattleActorCtr;
class BattleFanZhiCtr;
class BattlePetCtr;
class BattleZhenFaCtr;
class Buff;
class CardModel;
class IOtherCard;
class JsonCardModel;
class TplCardFormation;
class TplCardSummon;
enum class eAnimState;

/// Owns all that lingers on one side of a battle and reacts to its timings: buffs, summons ("Pet"), formations
/// ("ZhenFa") and counter cards ("FanZhi"). Any of them may be added or removed from inside a timing.
class BACTriggerCtr : public Component {
public:
    /// As a buff type: all of them.
    static constexpr int kAnyBuff = -1;

    void Init(bool left);
    void End();
    Ref<BattleActorCtr> GetActor() const;

    /// Offers a timing to the buffs, summons, formations and counters, in that order. `source` is `Self` when it
    /// happened to this side.
    void TriggerInfo(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    // Buffs. Questions see only the live ones: those with stacks left that are not on their way out.

    /// Fires `GetBuff`, then merges the buff into the first that accepts it, or else keeps it.
    void AddBuff(const Shared<Buff>& buff, const TriggerChain& chain);
    /// Hides it at once; it leaves the list at the end of the next outermost pass.
    void RemoveBuff(const Shared<Buff>& buff);
    /// Takes stacks off every buff of the type. False when there is none.
    bool RemoveBuff(int type, int count);
    /// Uses every buff of the type `count` times.
    void DealBuff(int type, int count);
    /// Cleanses: all buffs go, and what they would have undone stays.
    void ClearInfo();
    std::vector<Shared<Buff>> GetBuffs(int type) const;
    /// Of the first buff of the type.
    int GetBuffStack(int type) const;
    bool IsHaveBuff(int type) const;
    /// Summed over the buffs of the type.
    float GetBuffNowValue(int type, int mode);
    /// The kind of damage that the side's hits turn into, or `None`. `calcul` is for a preview.
    eHurtType GetHurtChangeBuff(bool calcul);

    // Summons: at most three, one for each card id.

    void AddPet(int tid, int star, bool haveLevel);
    /// The card of a summon that is alive only adds its rounds. One that has no summon adds nothing.
    void AddPet(const Shared<JsonCardModel>& card);
    void RemovePet(int index, int id);
    /// The ids of the live ones.
    std::vector<int> getPetList() const;
    /// The lowest free slot; 0 when there is none.
    int getSuitPetIndex() const;
    void RangeKillPet();
    void PetAddRound(int count);
    void AllHeroPlayAnim(eAnimState state);
    void ResetAnimState();

    // Formations. "Range" means random.

    /// A start count of 0 fires at once.
    void AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num);
    /// Copies up to `count` different formations. A copy is never copied.
    void RangeCopyZhenFa(int count);
    void CopyAllZhenFa();
    /// False when the side doesn't hold it.
    bool RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation);
    void RangeKillZhenFa();
    std::vector<Shared<BattleZhenFaCtr>> GetNoCopyZhenFa() const;
    /// A snapshot, which is safe to walk while they fire.
    std::vector<Shared<BattleZhenFaCtr>> GetNewAllZhenFa() const;
    const std::vector<Shared<BattleZhenFaCtr>>& GetAllZhenFa() const;

    // Counters: one for each card id, until the side's next round starts.

    void AddFanZhi(const Shared<JsonCardModel>& card);
    void RemoveFanZhi();

    // The screen. The "top cards" are its strip of formations, counters and summons.

    /// What that strip shows, in that order.
    std::vector<Shared<IOtherCard>> GetTriggerIds() const;
    void UpdateTopCard();
    /// Redraws the player's hand, whichever side this is.
    void UpdateCardNumInfo();
    void AddTopCardAnim(const Shared<IOtherCard>& card);
    /// The card flies into the strip.
    void AddTopCardAnim(const Shared<JsonCardModel>& card);
    /// `real` is false for a buff that merged into another.
    void AddTopBuffInfo(const Shared<Buff>& buff, bool real);
    void UpdateTopBuffInfo();

private:
    void BuffTrigger(eTimingType timing, eActorType source, const Value& info);
    void OfferToBuffs(eTimingType timing, eActorType source, const Value& info);
    void PetTrigger(eTimingType timing, eActorType source, const Value& info);
    void ZhenFaTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    void FanZhiTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    /// Whether it is in the list and not on its way out.
    bool Holds(const Shared<Buff>& buff) const;
    bool IsLive(const Shared<Buff>& buff, int type) const;
    std::vector<Shared<BattlePetCtr>> GetLivePets() const;
    void Summon(const Shared<JsonCardModel>& card, const Shared<TplCardSummon>& row, int rounds);
    void AddCopies(const std::vector<Shared<BattleZhenFaCtr>>& originals);

    bool isLeft = true;
    /// A summon that has left is an empty entry, so that it has its old place when it comes again.
    OrderedMap<int, Shared<BattlePetCtr>> dicPet;
    std::vector<Shared<BattleZhenFaCtr>> listZhenFa;
    OrderedMap<int, Shared<BattleFanZhiCtr>> dicFanZhi;
    /// A pass over the buffs is running.
    bool buffLock = false;
    std::vector<Shared<Buff>> listBuff;
    std::vector<Shared<Buff>> listRemoveBuff;
};

}  // namespace selvarn
