/*
 * Keeps the pools in a map and passes each request on to the pool of that name, which handles the
 * copies itself. A pool has to be added before `SpawnGo` can take from it. Methods that use
 * `RequirePool` report a missing pool in the log, while those that use `FindPool` stay quiet.
 */
#include "client/assets/pools/KPoolSingleton.h"

#include "client/assets/pools/SpawnPool.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

// "hudText" becomes "hudTextPool", which is both the key in the map and the name of the node that
// holds the copies.
std::string KeyOf(std::string_view name) { return std::string(name) + "Pool"; }

}  // namespace

KPoolSingleton::KPoolSingleton() = default;

void KPoolSingleton::Init() { End(); }

void KPoolSingleton::End() {
    // The map is emptied before any pool is cleared, so a call that comes back here meanwhile
    // finds no pool and can't disturb the loop.
    for (const auto& [key, pool] : std::exchange(dicSpawn, {})) pool->ClearPool();
}

void KPoolSingleton::AddSpawnPool(std::string_view name, Shared<Template> prefab, float seconds) {
    if (HaveSpawnPool(name)) return;
    // A missing template matters only for a new pool; when the pool exists, the argument isn't
    // looked at.
    if (!prefab) throw Error("the pool {} has no template", name);
    const Ref<Node> holder = Node::Create(KeyOf(name), GetNode());
    dicSpawn.emplace(KeyOf(name), MakeShared<SpawnPool>(std::string(name), std::move(prefab), holder, seconds));
}

bool KPoolSingleton::HaveSpawnPool(std::string_view name) const { return dicSpawn.contains(KeyOf(name)); }

void KPoolSingleton::RemoveSpawnPool(std::string_view name) {
    // The entry leaves the map before its pool is cleared, and an unknown name gives an empty
    // handle.
    if (const auto removed = dicSpawn.extract(KeyOf(name))) removed.mapped()->ClearPool();
}

Ref<Node> KPoolSingleton::SpawnGo(std::string_view name) {
    const auto pool = RequirePool(name);
    return pool ? pool->SpawnGo() : nullptr;
}

void KPoolSingleton::DisSpawnGo(std::string_view name, const Ref<Node>& copy, bool realRemove) {
    // A copy can come back after its pool has ended, as when an effect's flight finishes late, so
    // this lookup doesn't log.
    if (const auto pool = FindPool(name)) pool->DisSpawnGo(copy, realRemove);
}

void KPoolSingleton::DisSpawnGo(std::string_view name) {
    if (const auto pool = RequirePool(name)) pool->DisSpawnGo();
}

int KPoolSingleton::GetPoolActiveCount(std::string_view name) const {
    const auto pool = RequirePool(name);
    // 0 already means a pool with no copy out, so a missing pool needs another value.
    return pool ? pool->TrueCount() : -1;
}

// The result shares ownership, so a pool stays alive while a caller uses it, even if its entry is
// removed meanwhile.
Shared<KPoolSingleton::SpawnPool> KPoolSingleton::FindPool(std::string_view name) const {
    const auto found = dicSpawn.find(KeyOf(name));
    return found == dicSpawn.end() ? nullptr : found->second;
}

Shared<KPoolSingleton::SpawnPool> KPoolSingleton::RequirePool(std::string_view name) const {
    auto pool = FindPool(name);
    if (!pool) Log::Error("{}{}{}", I18n::GetText("没有叫:"), name, I18n::GetText("的对象"));
    return pool;
}

}  // namespace selvarn
