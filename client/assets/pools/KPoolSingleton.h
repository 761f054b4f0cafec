#pragma once

#include <map>
#include <string>
#include <string_view>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class Template;

/// Keeps hidden copies of what comes and goes often: bullets, floating texts, effects. All pools end when a run is
/// cleared and on the way to Login, so a user adds its pool again before it takes from it.
class KPoolSingleton : public MonoSingleton<KPoolSingleton> {
public:
    class SpawnPool;

    /// Starts without pools.
    void Init();
    /// Destroys every pool with its copies, shown or not.
    void End();

    static constexpr float kNever = -1;

    /// Does nothing when the pool exists: the first call fixes its template and its time. A copy goes back by itself so
    /// many seconds after it was taken.
    void AddSpawnPool(std::string_view name, Shared<Template> prefab, float seconds = kNever);
    bool HaveSpawnPool(std::string_view name) const;
    void RemoveSpawnPool(std::string_view name);

    /// A shown copy, for the caller to place under a parent of its own. Without such a pool: none, and a logged error.
    Ref<Node> SpawnGo(std::string_view name);
    /// Gives a copy back; `realRemove` only strikes it off the pool's lists, because it is being destroyed.
    /// A copy that is not out, or a pool that is not there, is ignored.
    void DisSpawnGo(std::string_view name, const Ref<Node>& copy, bool realRemove = false);
    /// Gives all copies back.
    void DisSpawnGo(std::string_view name);
    /// The number of shown copies. Without such a pool: -1, and a logged error.
    int GetPoolActiveCount(std::string_view name) const;

private:
    friend MonoSingleton;
    KPoolSingleton();

    Shared<SpawnPool> FindPool(std::string_view name) const;
    /// Logs an error when there is none.
    Shared<SpawnPool> RequirePool(std::string_view name) const;

    /// By the name followed by "Pool".
    std::map<std::string, Shared<SpawnPool>> dicSpawn;
};

}  // namespace selvarn
