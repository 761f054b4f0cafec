#pragma once

#include <vector>

#include "client/heroes/detail/GameHeroRightCommonUICtr.h"
#include "client/tables/HeroEnums.h"

namespace selvarn {

class KTexsCtr;
class MaiItemUICtr;
class Sprite;
class Value;

/// The tab with a hero's meridians: two lines of ten points, and the last one that joins them.
class GameHeroRightMaiUICtr : public GameHeroRightCommonUICtr {
public:
    /// Whether the player owns the hero and can open a point of his now.
    static bool HaveInfo(int heroId);
    /// The same of that one point.
    static bool HaveInfo(int heroId, eHeroMaiType line, int index);
    /// Whether he can open any, but only for a hero who stands in a team.
    static bool ArmyHaveInfo(int heroId);
    /// Whether the point is next in order, and the bag has what it takes.
    static bool CanOpen(const Shared<GameHeroModel>& hero, eHeroMaiType line, int index);

    void Init() override;
    void Enter(int shownId) override;

    void BtnMaiClick(bool open, eHeroMaiType line, int index);
    /// A point was opened. Takes a vector of the hero's id, the line and the place in it.
    void EventMaiOpen(const Value& info);

private:
    void LoadMaiSprite();

    /// The points of each line.
    OrderedMap<eHeroMaiType, std::vector<Ref<MaiItemUICtr>>> points;
    /// The three pictures of a line's points, and then the frames of their opening.
    OrderedMap<eHeroMaiType, std::vector<Shared<Sprite>>> dicMaiInfo;
    Ref<KTexsCtr> animCtr;
    int heroId = 0;
};

}  // namespace selvarn
