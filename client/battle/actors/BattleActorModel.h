#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/Math.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CardModel;
class JsonCardModel;
class SkillModel;
class TplNpc;
enum class eHeroFaction;
enum class eMapEventEffectType;
enum class eMapEventType;

using CardList = std::vector<Shared<JsonCardModel>>;
/// The front is the top: the card that is drawn next.
using CardPile = std::deque<Shared<JsonCardModel>>;

/// The numbers, cards, skills and flags of one side, for one battle. It checks no limits and fires no timings: the
/// rules are its `BattleActorCtr`'s.
class BattleActorModel : public Object {
public:
    static constexpr int MaxHandCard = 10;

    BattleActorModel(std::string name, eHeroFaction faction, int level);

    // Building it.

    BattleActorModel& SetHeadId(int id);
    /// Sets how many cards it draws for each round.
    BattleActorModel& SetMaxHandCount(int count);
    BattleActorModel& SetHpInfo(int hp, int maxHp);
    BattleActorModel& SetHpInfo(int hp);
    BattleActorModel& SetApInfo(int ap);
    BattleActorModel& SetMpInfo(int mp);
    BattleActorModel& SetAtkInfo(int atk);
    BattleActorModel& SetDefInfo(int def);
    /// Adds an enemy's skill, at level 1, and says in what kind of event the enemy is met.
    void SetSkillInfo(int skillId, eMapEventType type);
    /// Adds these very skills, which keep their cooldowns from battle to battle.
    void SetSkillInfo(const std::vector<Shared<SkillModel>>& heroSkills);
    void SetNpc(const Shared<TplNpc>& row);
    /// A scripted deck, in that order. The higher the level, the more of its cards may be upgraded.
    void InitCard(const std::vector<int>& ids, int level, float star);
    /// Shuffled copies of a run's deck, so that nothing in the battle changes the deck itself.
    void InitCard(const std::vector<Shared<CardModel>>& cards);
    /// How many of an enemy's `num` cards may be upgraded at that level.
    static int GetHaveLevelNum(int num, int level);
    /// Raises the highest health by that share, and heals in full.
    void AddMaxHp(float scale);
    /// Raises the energy that it pays with by that share.
    void AddMaxPower(float scale);
    /// Takes on the flag that an altar's blessing stands for, if any.
    void SetSpecialEffect(eMapEventEffectType effect);

    /// Lets go of its cards, piles, skills and flags. It serves no second battle.
    void End();

    // Flags, skills and numbers.

    void OpSpeicalEffect(eBattleSpecialType type, bool remove);
    bool HaveSpeicalEffect(eBattleSpecialType type) const;
    /// None when it has no such skill.
    Shared<SkillModel> GetSkillInfo(int id) const;
    /// Whether its health is below that share of the highest.
    bool CurHpLesstham(float scale) const;
    /// The inner-energy shield: x is the share of a hit that it may absorb, y the damage that one point absorbs.
    Vec2 GetMpDunInfo();
    /// The share of what that shield absorbs which strikes back at the attacker.
    float GetMpDunOu() const;

    // Piles and hand. A pile is `Pool` or `Giveup`; any other throws, as do both after `End`.

    CardPile& GetPoolCard(eCardPoolType type);
    int GetPoolCardCount(eCardPoolType type) const;
    /// To the bottom.
    BattleActorModel& EnqueueCard(eCardPoolType type, const Shared<JsonCardModel>& card);
    BattleActorModel& EnqueueCard(eCardPoolType type, const CardList& cards);
    BattleActorModel& EnqueueCardOnFirst(eCardPoolType type, const Shared<JsonCardModel>& card);
    /// To a random place, but never below the bottom card.
    BattleActorModel& EnqueueCardRange(eCardPoolType type, const Shared<JsonCardModel>& card);
    /// Takes the top card; none from an empty pile.
    Shared<JsonCardModel> DequeueCard(eCardPoolType type);
    /// Takes from the draw pile its topmost card of that type, sub-type or faction (0 is any), if there is one.
    Shared<JsonCardModel> GetOneHandCardByType(int type);
    Shared<JsonCardModel> GetOneHandCardById(int id);
    /// Puts a whole pile under another, shuffled if `range`. Cards that last only one use leave the battle.
    void CardFromTo(eCardPoolType from, eCardPoolType to, bool range);
    void AddHandCard(const Shared<JsonCardModel>& card);
    /// A random card of the hand, which must not be empty.
    Shared<JsonCardModel> GetHandCardRange() const;
    /// Empties the hand and both piles.
    void ClearCardInfo();

    /// The portrait that the player has chosen, or 0; for an enemy, the hero whose look it has.
    int headIconId = 0;
    std::string Name;
    eHeroFaction faction;
    int Level;
    /// Armour.
    int ExtraHp = 0;
    int Def = 0;
    int Atk = 0;
    /// Inner energy.
    int Mp = 0;
    int CurHp = 0;
    int MaxHp = 0;
    /// Rage, and what the end of a round refills it to.
    int CurAp = 0;
    int MaxAp = 0;
    /// The cards that it draws for each round.
    int addHandCount = 0;
    int curRoundAttackDamage = 0;
    int curRoundGetDamage = 0;
    /// The energy spent in this round.
    int curRoundUsePower = 0;
    /// In the whole battle.
    int dodgeCount = 0;
    std::vector<eBattleSpecialType> listSpeical;
    /// In the order of arrival.
    CardList ListHand;
    std::map<eCardPoolType, CardPile> DicPool;
    /// The player's are in team order, one to a hero.
    std::vector<Shared<SkillModel>> skills;
    eMapEventType npcType{};
    /// See `GetMpDunInfo`.
    Vec2 normal{0.5f, 2};
    /// None for the player.
    Shared<TplNpc> npc;
};

}  // namespace selvarn
