#pragma once

#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/battle/actors/SideTopic.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class BattleFanZhiCtr;
class BattlePetCtr;
class BattleZhenFaCtr;
class CardModel;
class IOtherCard;
class JsonCardModel;
class TplCardFormation;
class TplCardSummon;
enum class eAnimState;

/// Owns the cards that lie on one side of a battle and react to its timings: summons ("Pet"), formations ("ZhenFa") and
/// counter cards ("FanZhi"). Any of them may be added or removed from inside a timing.
class BACTriggerCtr : public SideTopic {
public:
    void End();

    /// Offers a timing to the summons, formations and counters, in that order. `source` is `Self` when it
    /// happened to this side.
    void TriggerInfo(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    // Summons: at most three, one for each card id.

    void AddPet(int tid, int star, bool haveLevel);
    /// The card of a summon that is alive only adds its rounds. One that has no summon adds nothing.
    void AddPet(const Shared<JsonCardModel>& card);
    void RemovePet(int index, int id);
    /// The live ones.
    std::vector<Shared<BattlePetCtr>> GetPets() const;
    /// Their ids.
    std::vector<int> getPetList() const;
    int GetPetCount() const;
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
    int GetZhenFaCount() const;

    // Counters: one for each card id, until the side's next round starts.

    void AddFanZhi(const Shared<JsonCardModel>& card);
    void RemoveFanZhi();

    // The screen. The "top cards" are its strip of formations, counters and summons.

    /// What that strip shows, in that order.
    std::vector<Shared<IOtherCard>> GetTriggerIds() const;
    void UpdateTopCard();
    /// Redraws the player's hand, whichever side this is.
    void UpdateCardNumInfo();
    /// The card flies into the strip.
    void AddTopCardAnim(const Shared<JsonCardModel>& card);

private:
    void PetTrigger(eTimingType timing, eActorType source, const Value& info);
    void ZhenFaTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);
    void FanZhiTrigger(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain);

    void Summon(const Shared<JsonCardModel>& card, const Shared<TplCardSummon>& row, int rounds);
    void AddCopies(const std::vector<Shared<BattleZhenFaCtr>>& originals);

    /// A summon that has left is an empty entry, so that it has its old place when it comes again.
    OrderedMap<int, Shared<BattlePetCtr>> dicPet;
    std::vector<Shared<BattleZhenFaCtr>> listZhenFa;
    OrderedMap<int, Shared<BattleFanZhiCtr>> dicFanZhi;
};

}  // namespace selvarn
