#pragma once

#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class DreamHeroModel;
class SkillModel;

/// The heroes of a run's team, and its character.
class PartyHeroes {
public:
    explicit PartyHeroes(const Shared<CacheDreamlandPlayerData>& record);

    void Clear();
    /// Those of the saved heroes whom the player still owns.
    void Restore(const CacheDreamlandPlayerData& saved);
    void Save(CacheDreamlandPlayerData& record) const;

    /// By his place in the team; none beyond its end.
    Shared<DreamHeroModel> GetHero(int index) const;
    /// The team itself, in its order.
    std::vector<Shared<DreamHeroModel>>& GetHeroes();
    const std::vector<Shared<DreamHeroModel>>& GetHeroes() const;
    int GetHeroLength() const;
    std::vector<int> GetHeroIds() const;
    Shared<DreamHeroModel> GetHeroById(int heroId) const;
    bool HaveHeroById(int heroId) const;
    /// Appends him, and nothing more. `DreamPlayerMng::AddHero` lets one join with all that he brings.
    void OpDreamHero(const Shared<DreamHeroModel>& hero);
    /// That of the team's main hero.
    eHeroFaction GetHeroFac() const;
    /// Whether the team's cards are paid with inner energy rather than rage.
    bool GetIsMpFaction() const;
    /// Whether a team of these heroes pays with inner energy, as it does under a QiZong main hero.
    static bool IsMp(const std::vector<int>& heroIds);
    /// One for each hero.
    std::vector<Shared<SkillModel>> GetSkills() const;
    void CutSkillCutCd(int battles);

    /// The team has two values of character, `which` 1 and 2, that decide what encounters a hero offers it.
    void ChangeCharacter(int which, int value, eChange how = eChange::Add);
    int GetChar1() const;
    int GetChar2() const;
    /// Whether they meet that event's conditions; false for an event without a row.
    bool CharSuit(int eventId) const;

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
    std::vector<Shared<DreamHeroModel>> listHero;
};

}  // namespace selvarn
