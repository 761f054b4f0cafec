#pragma once

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorModel;
class SeededRandom;
class TplNpc;
class TplNpcDeck;
class TplNpcProps;
enum class eHeroFaction;
enum class eMapEventType;

/// Builds the enemies of a run from their rows. `star` is the run's difficulty, which is 1 where it changes nothing.
/// It keeps nothing of the tables, which are replaced when the language changes.
class NpcLoadMng : public Singleton<NpcLoadMng> {
public:
    /// A new enemy for a cell of that type. An `hp` above 0 takes the place of its computed health.
    /// Throws when a row that it needs is missing.
    Shared<BattleActorModel> SpawnNpcModel(eMapEventType type, int id, float star, int level, int hp) const;

    // Rows; none where the table has none.

    Shared<TplNpc> GetNpc(int id) const;
    /// Any enemy, by `random` or else by the global generator.
    Shared<TplNpc> rangeOneNpc(const Shared<SeededRandom>& random = {}) const;
    /// How the enemies of a faction grow.
    Shared<TplNpcProps> getProp(int type) const;
    Shared<TplNpcDeck> GetDeck(int level) const;

    /// The cards that an ordinary enemy draws for each round.
    int GetMaxHandCount(eHeroFaction type, int level) const;

    // Each call spreads its number by up to a tenth either way, with one draw of the global generator.

    int GetHp(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const;
    int GetDef(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const;
    int GetAtk(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const;

private:
    friend Singleton;
    NpcLoadMng() = default;
};

}  // namespace selvarn
