#pragma once

#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/QualityEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class GameHeroModel;
class JsonHeroModel;
class JsonPlayerModel;
class JsonStoryModel;
class PlayerBag;
class TplHero;

/// The souls of a hero that the bag holds, and those that his next step takes.
struct SoulCount {
    int owned = 0;
    int needed = 0;
};

/// Which heroes a list shows.
struct HeroFilter {
    eHeroFaction faction = eHeroFaction::All;
    eThreeQuationType minQuality = eThreeQuationType::Default;
    /// The neutral ones too, whatever the faction.
    bool withNeutral = false;

    bool Fits(const GameHeroModel& hero) const;
};

/// The account's heroes, each a model of the server's record, and their stories.
class PlayerHeroes {
public:
    using ById = OrderedMap<int, Shared<GameHeroModel>>;

    /// Makes a new model, in place of any earlier one. After a new hero the caller calls `UpdateTalent`.
    /// A hero that the table lacks is logged and left out.
    void UpdateHero(Shared<JsonHeroModel> hero);
    /// Does nothing for a hero that is not owned. "Hun" is the war soul.
    void HeroUpgradeHun(int heroId, int level);
    Shared<GameHeroModel> GetHero(int heroId) const;
    bool HaveHero(int heroId) const;
    /// 1 for a hero that is not owned.
    int GetHeroStar(int heroId) const;
    int GetHaveHeroCount() const;
    const ById& GetHeros() const;
    ById GetHeros(const HeroFilter& filter) const;
    /// Those that do not belong to the faction.
    ById GetHerosUnLess(eHeroFaction faction) const;
    /// A model of every collectable hero as he is before the player owns him. Always the same models.
    const ById& GetTpls();

    /// Whether this region and build offer them.
    bool DoesFactionOpened(eHeroFaction faction) const;
    bool DoesSkinOpened() const;
    /// The same of the hero's faction.
    bool OpenFaction(int heroId) const;

    // Growth.

    /// For the next star; for a hero that is not owned, to recruit him.
    SoulCount GetHeroUpgrade(int heroId) const;
    bool HeroCanUpgrade(int heroId) const;
    /// For his next war-soul level; at the highest, for that one.
    SoulCount GetZhanUpgradeInfo(int heroId) const;
    /// The souls beyond those that the remaining stars will take; negative for too few, and 0 when not owned.
    int HeroItemIsEnough(int heroId) const;

    // Stories.

    void UpdateStroy(OrderedMap<int, Shared<JsonStoryModel>> stories);
    /// Marks a story's reward as taken.
    void FetchStoryStroy(int storyId);
    Shared<JsonStoryModel> GetStroyModel(int storyId) const;
    /// 0 under way, 1 its reward is waiting, 2 finished.
    int GetStroyStatus(int storyId) const;
    /// Whether the player owns the hero, and the reward of one of his stories is waiting.
    bool StroyCanGet(int heroId) const;
    /// Whether he has stories and has finished them all, which robot mode asks of its heroes. True for an unknown id.
    bool HeroOpenAnim(int heroId) const;
    /// The number of owned heroes who have.
    int GetHeroFinshStoryCount() const;

private:
    friend class GamePlayerMng;
    PlayerHeroes(const Shared<JsonPlayerModel>& record, const PlayerBag& bag);

    /// Makes all models anew.
    void Rebuild();
    std::ptrdiff_t CountStories(const TplHero& hero, int status) const;

    const Shared<JsonPlayerModel>& model;
    const PlayerBag& bag;
    ById dicHeroModel;
    /// The rows that `collectable` was made from.
    std::vector<Shared<TplHero>> rows;
    ById collectable;
};

}  // namespace selvarn
