#pragma once

#include "client/core/Singleton.h"
#include "client/game/player/PlayerAchievements.h"
#include "client/game/player/PlayerBag.h"
#include "client/game/player/PlayerCards.h"
#include "client/game/player/PlayerDreamlands.h"
#include "client/game/player/PlayerHeroes.h"
#include "client/game/player/PlayerNews.h"
#include "client/game/player/PlayerRobots.h"
#include "client/game/player/PlayerStore.h"
#include "client/game/player/PlayerTalents.h"
#include "client/game/player/PlayerTeams.h"
#include "client/game/player/PlayerVip.h"
#include "client/game/player/PlayerWeapons.h"

namespace selvarn {

class JsonApModel;
class Sprite;

enum class eHeroIconType;

/// The client's copy of the account: the server's record, and an object for each topic that reads and writes it.
///
/// The server is the authority. The handlers of its pushes and replies call the writers, which check no amounts, send
/// no requests and raise no events. Queries answer from the record each time, and what it lacks reads as none, 0, false
/// or empty. The lists that they give are new, but the records in them are the account's own.
///
/// It outlives a logout. Before the first `Init`, whatever needs the record throws.
class GamePlayerMng : public Singleton<GamePlayerMng> {
public:
    /// Builds everything anew from the record, and loads the tutorial's state from it. The tables must be loaded.
    void Init(Shared<JsonPlayerModel> record);

    const std::string& GetName() const;
    void SetName(std::string name);
    /// The player's square portrait.
    Shared<Sprite> GetHeadIcon() const;
    /// A player who has chosen no head, id 0, gets the first hero's.
    static Shared<Sprite> GetHeadIcon(eHeroIconType type, int headId);

    /// Both add a signed change. "Dammon" are the diamonds, which the screens call gold leaves.
    void OpGold(int change);
    void OpDammon(int change);
    bool HaveDammon(int amount) const;
    void SetAp(Shared<JsonApModel> ap);

    /// Does nothing for a hero that is not owned.
    void HeroUpgradeStar(int heroId, int star);
    /// A new stack of `count` for each card's fragments, or each hero's souls, of that quality that can spare so many.
    PlayerBag::Goods GetItems(eThreeQuationType quality, eGoodType kind, int count, int excludedGoodsId) const;

    /// The account record; none before the first `Init`. Other code reads and writes its members freely.
    Shared<JsonPlayerModel> model;

    PlayerBag bag{model};
    PlayerCards cards{model, bag};
    PlayerWeapons weapons{model, bag};
    PlayerHeroes heroes{model, bag};
    PlayerTalents talents{heroes};
    PlayerTeams teams{model};
    PlayerDreamlands dreamlands{model};
    PlayerAchievements achievements{*this};
    PlayerVip vip{*this};
    PlayerStore store{model};
    PlayerNews news{model};
    PlayerRobots robots{model};

private:
    friend Singleton;
    GamePlayerMng();
};

}  // namespace selvarn
